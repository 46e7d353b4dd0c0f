namespace Veyldrift.Net;

// A relay lets friends join from outside the local network, by a code.
public sealed partial class CoopNetHost
{
    private const string RelayFailed = "ui.net.relay_failed";

    private INetTransport? m_Relay;

    /// <summary>Whether the next game that gets a code also stands in the list of open games.</summary>
    public static bool ListPublic { get; set; } = true;

    public static string? ListName { get; set; }

    public static string? ListPassword { get; set; }

    /// <summary>What friends type to join; none until <see cref="OpenInternet"/> has got one.</summary>
    public string? Code { get; private set; }

    public bool CodePending { get; private set; }

    /// <summary>The text key of why there is no code.</summary>
    public string? CodeError { get; private set; }

    /// <summary>Asks for a code. The game on the local network goes on whatever comes of it.</summary>
    public async void OpenInternet()
    {
        if (m_Relay is not null || CodePending)
            return;

        CodeError = OnlineRelay.Supported ? null : RelayFailed;
        if (CodeError is not null)
            return;

        CodePending = true;
        var result = await OnlineRelay.HostAsync();
        if (Instance != this)
        {
            result.Transport?.Shutdown("host left");
            return;
        }

        CodePending = false;
        if (result.Transport is null)
        {
            CodeError = result.ErrorKey ?? RelayFailed;

            // If the game stands in the list, then with a code that leads nowhere any more.
            OnlineLobby.Close();
            return;
        }

        m_Relay = result.Transport;
        Code = result.Code;
        if (ListPublic)
            OnlineLobby.Open(ListName, ListPassword, NetIdentity.PlayerName, Code);
    }

    private void RenewRelay()
    {
        if (m_GuestLink == m_Relay)
            DropGuest(toast: true);
        m_Relay = null;
        Code = null;
        Log.Info("[Net] Internet code lost; asking for a new one.");
        OpenInternet();
    }

    internal static void ResetStatics()
    {
        s_Instance = null;
        ListPublic = true;
        ListName = ListPassword = null;
    }
}
