using Veyldrift.Localization;

namespace Veyldrift.Net;

/// <summary>
/// The way from the internet to a hosted game: a code for friends, an entry in the list of open games, and new tries by itself when the
/// way is lost.
/// </summary>
/// <param name="tell">Shows the host a notice.</param>
internal sealed class InternetGame(Action<string> tell)
{
    private const double FirstPauseSeconds = 5;
    private const double LongestPauseSeconds = 60;
    private const string FailedKey = "ui.net.relay_failed";

    private ListEntry? m_Entry;

    /// <summary>Friends could come until the way was lost.</summary>
    private bool m_IsLost;
    private double m_PauseSeconds;
    private double m_NextTry;
    private bool m_IsClosed;

    /// <summary>Brings the guests that come by the code.</summary>
    public INetTransport? Link { get; private set; }

    /// <summary>What friends type to join; none while it would lead nowhere.</summary>
    public string? Code { get; private set; }

    public bool IsPending { get; private set; }

    /// <summary>The text key of why there is no code.</summary>
    public string? Error { get; private set; }

    /// <param name="entry">How the game stands in the list of open games; none if only the code leads to it.</param>
    public void Open(ListEntry? entry)
    {
        m_Entry = entry;
        Ask();
    }

    /// <summary>Call it every frame, after what the link has brought was fetched.</summary>
    public void Tick()
    {
        if (Link is { Running: false })
            Lose();
        else if (m_IsLost && !IsPending && Clock.ProcessTime >= m_NextTry)
            Ask();
    }

    public void Close()
    {
        m_IsClosed = true;
        OnlineLobby.Close();
        Link?.Shutdown(CoopNetHost.Farewell);
    }

    private async void Ask()
    {
        if (Link is not null || IsPending)
            return;

        Error = null;
        IsPending = true;
        var result = await OnlineRelay.HostAsync();
        if (m_IsClosed)
        {
            result.Transport?.Shutdown(CoopNetHost.Farewell);
            return;
        }

        IsPending = false;
        if (result is { Transport: { } link, Code: { } code })
            Stand(link, code);
        else
            Fail(result.ErrorKey ?? FailedKey);
    }

    private void Stand(INetTransport link, string code)
    {
        Link = link;
        Code = code;
        if (m_Entry is { } entry)
            OnlineLobby.Open(entry.Name, entry.Password, NetIdentity.PlayerName, code);
        if (m_IsLost)
            tell(Loc.T("ui.net.internet_back", code));
        m_IsLost = false;
    }

    private void Fail(string key)
    {
        Error = key;
        m_NextTry = Clock.ProcessTime + m_PauseSeconds;
        m_PauseSeconds = Math.Min(2 * m_PauseSeconds, LongestPauseSeconds);

        // If the game stands in the list, then with a code that leads nowhere any more.
        OnlineLobby.Withdraw();
    }

    private void Lose()
    {
        Link = null;
        Code = null;
        m_IsLost = true;
        m_PauseSeconds = FirstPauseSeconds;
        Log.Info("[Net] Internet code lost; asking for a new one.");
        tell(Loc.T("ui.net.internet_lost"));
        Ask();
    }

    public sealed record ListEntry(string? Name, string? Password);
}
