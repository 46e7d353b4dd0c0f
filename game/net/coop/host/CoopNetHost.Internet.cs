using Veyldrift.Contracts;

namespace Veyldrift.Net;

// A relay lets friends join from outside the local network, by a code.
public sealed partial class CoopNetHost
{
    private readonly InternetGame m_Internet = new(static notice => NetHooks.Unforwarded(() => Toast(notice)));

    /// <summary>Whether the next game that gets a code also stands in the list of open games.</summary>
    public static bool ListPublic { get; set; } = true;

    public static string? ListName { get; set; }

    public static string? ListPassword { get; set; }

    /// <summary>What friends type to join; none until <see cref="OpenInternet"/> has got one.</summary>
    public string? Code => m_Internet.Code;

    public bool CodePending => m_Internet.IsPending;

    /// <summary>The text key of why there is no code.</summary>
    public string? CodeError => m_Internet.Error;

    /// <summary>Asks for a code. The game on the local network goes on whatever comes of it.</summary>
    public void OpenInternet() => m_Internet.Open(ListPublic ? new(ListName, ListPassword) : null);

    internal static void ResetStatics()
    {
        s_Instance = null;
        ListPublic = true;
        ListName = ListPassword = null;
    }

    private void PumpInternet()
    {
        if (m_Internet.Link is { } relay)
        {
            Pump(relay);
            if (!relay.Running && m_GuestLink == relay)
                DropGuest(isHostsDoing: false, isLost: true);
        }

        m_Internet.Tick();
    }
}
