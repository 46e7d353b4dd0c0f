using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.Net;

// The way into a game, and how it can fail. Every failure reaches whoever asked to join, as a text key for the player.
public sealed partial class CoopNetGuest
{
    private const string Lost = "ui.net.lost";
    private const string AlreadyHosting = "ui.net.hosting_already";
    private const string SecondPlayerHere = "ui.net.local_p2";

    /// <summary>Whoever asked to join then asks the player for the password.</summary>
    public const string WrongPassword = "ui.net.wrong_password";

    private Action<string>? m_OnFailed;
    private bool m_IsAddressTyped;
    private Task<byte[]>? m_PasswordKey;

    /// <summary>The relay service is looking for the game of a code.</summary>
    public static bool JoiningCode { get; private set; }

    /// <summary>Why this device cannot join any game now; none if it can.</summary>
    private static string? Obstacle => CoopNetHost.Hosting ? AlreadyHosting : CoopService.LocalFriendActive ? SecondPlayerHere : null;

    /// <param name="address">Numbers or a name, which is looked up while the game goes on.</param>
    /// <param name="onFailed">Hears the text key of why it came to nothing.</param>
    /// <param name="error">Why it cannot even be tried: a text key, or the system's own words.</param>
    /// <param name="isTyped">Else the player has chosen the game by its name, and knows of no address.</param>
    public static bool Join(string address, int port, string? password, Action<string>? onFailed, out string error, bool isTyped = true)
    {
        s_Instance.OrNone()?.Close(toastKey: null, home: false);
        error = Obstacle ?? "";
        if (error.Length > 0)
            return false;

        var transport = new UdpTransport(NetProtocol.TransportId, maxPeers: 1);
        var lookUp = UdpAddress.ResolveAsync(address, port);
        if (lookUp.IsCompleted && !Call(transport, lookUp.Result, out error))
            return false;

        var guest = Begin(transport, isTyped, onFailed);
        if (!string.IsNullOrEmpty(password))
            guest.m_PasswordKey = GamePassword.KeyOf(password);
        if (!lookUp.IsCompleted)
            guest.CallOnceFound(transport, lookUp);
        return true;
    }

    public static async void JoinCode(string code, Action<string>? onFailed)
    {
        if (JoiningCode)
            return;

        s_Instance.OrNone()?.Close(toastKey: null, home: false);
        if (Obstacle is { } obstacle)
        {
            onFailed?.Invoke(obstacle);
            return;
        }

        JoiningCode = true;
        Toast(Loc.T("ui.net.joining_code", code));
        var found = await OnlineRelay.JoinAsync(code);
        JoiningCode = false;
        if (found.Transport is { } transport)
        {
            if (Active || CoopNetHost.Hosting)
                transport.Shutdown(Farewell);
            else
                Begin(transport, isAddressTyped: false, onFailed);
            return;
        }

        onFailed?.Invoke(found.ErrorKey ?? "ui.net.relay_failed");
    }

    private static CoopNetGuest Begin(INetTransport transport, bool isAddressTyped, Action<string>? onFailed)
    {
        var guest = new SceneObject("[CoopNetGuest]").Add<CoopNetGuest>();
        guest.m_Transport = transport;
        guest.m_IsAddressTyped = isAddressTyped;
        guest.m_OnFailed = onFailed;
        s_Instance = guest;
        NetBackground.Hold();
        return guest;
    }

    private static bool Call(UdpTransport transport, (UdpAddress Address, string Error) host, out string error)
    {
        error = host.Error;
        return error.Length == 0 && transport.StartClient(host.Address, out error);
    }

    private async void CallOnceFound(UdpTransport transport, Task<(UdpAddress Address, string Error)> lookUp)
    {
        var host = await lookUp;
        if (!m_IsEnded && !Call(transport, host, out string error))
            OnLost(error);
    }

    private async void SendHello()
    {
        byte[]? passwordKey = m_PasswordKey is null ? null : await m_PasswordKey;
        if (m_IsEnded)
            return;

        if (passwordKey is not null)
        {
            Begin(CoopMessage.Password).Raw(passwordKey);
            Send(NetChannel.Reliable);
        }

        var hello = Hello.OfThisDevice();
        m_ClassId = hello.ClassId;
        IsNews(hello.Loadout!);
        hello.Write(Begin(CoopMessage.Hello));
        Send(NetChannel.Reliable);
    }

    /// <summary>A host may say anything, but only what this game has words for is shown.</summary>
    private void OnRefused(string key)
    {
        if (!Loc.Has(key))
            key = "ui.net.refused";
        m_OnFailed?.Invoke(key);
        Close(toastKey: null, home: false);
    }

    private void OnLost(string reason)
    {
        Log.Info($"[Net] No line to the host: {NetIdentity.Clean(reason)}");
        if (m_Welcomed)
        {
            if (reason == CoopNetHost.Farewell)
                m_Farewell = m_Run is null ? "ui.net.host_closed" : "ui.net.host_closed_run";

            // Whoever reads the results may read on.
            m_IsHostGone = m_ResultsUp;
            if (!m_IsHostGone)
                Close(m_Farewell, home: true);
            return;
        }

        string key =
            reason.EndsWith("full", StringComparison.Ordinal) ? "ui.net.refused_busy"
            : reason.StartsWith("refused", StringComparison.Ordinal) ? "ui.net.refused_version"
            : m_IsAddressTyped ? "ui.net.no_answer" : "ui.net.no_answer_code";
        m_OnFailed?.Invoke(key);
        Close(toastKey: null, home: false);
    }
}
