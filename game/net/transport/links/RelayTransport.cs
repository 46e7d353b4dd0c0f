namespace Veyldrift.Net;

/// <summary>Plays through the server, which passes on what the two players could not send each other directly.</summary>
public sealed class RelayTransport : PacketTransport
{
    // Anybody may come to a listed game. Whoever does not get in makes room for the next.
    private const double AdmissionSeconds = 10;
    private const string NotAdmitted = "not admitted";

    private readonly ServerLink m_Link;
    private bool m_IsOpen = true;
    private bool m_HasWarned;

    private RelayTransport(uint protocolId, ServerLink link) : base(protocolId, maxPeers: 1) => m_Link = link;

    /// <summary>Ends when the way to the server stands, and fails with an <see cref="IOException"/> if it never will.</summary>
    public Task Opening => m_Link.Opening;

    protected override bool LinkOpen => m_IsOpen;

    /// <summary>The handshake with the server takes its part of it.</summary>
    protected override double ConnectTimeoutSeconds => 15;

    /// <summary>Hosts at a seat that the server has given for a new game; none if the system has no socket for it.</summary>
    public static RelayTransport? Host(uint protocolId, LinkSeat seat, out string error)
    {
        var transport = Open(protocolId, seat, out error);
        transport?.BeginHost();
        return transport;
    }

    /// <summary>Calls the host of the game in which the server has given this seat; whether it answers comes as an event.</summary>
    public static RelayTransport? Join(uint protocolId, LinkSeat seat, out string error)
    {
        var transport = Open(protocolId, seat, out error);
        transport?.BeginClient(LinkMessage.HostNumber);
        return transport;
    }

    protected override void LinkUpdate()
    {
        m_Link.Update();
        if (IsHost && m_Link is { Partner: { } stranger, IsPartnerAdmitted: false } && Now - m_Link.PartnerSince > AdmissionSeconds)
            SendAway(stranger, NotAdmitted);

        // What arrived before the end, such as a farewell, is still to be heard.
        if (!m_Link.IsLost || m_Link.HasEvents)
            return;

        Log.Info("[Net] Relay allocation no longer valid.");
        Shutdown("relay lost");
    }

    protected override void LinkSend(ulong to, ReadOnlySpan<byte> datagram)
    {
        if (!m_Link.Send((ushort)to, datagram) && datagram.Length > LinkMessage.MaxPayload && !m_HasWarned)
        {
            m_HasWarned = true;
            Log.Warning($"[Net] Relay datagram of {datagram.Length} bytes over the link's {LinkMessage.MaxPayload}.");
        }
    }

    protected override bool LinkReceive(byte[] buffer, out int length, out ulong from)
    {
        (length, from) = (0, 0);
        if (!m_Link.TryTake(out var happened))
            return false;

        if (happened.Kind == ServerLinkEventKind.Left)
        {
            LinkLost(happened.Partner, IsHost ? "timeout" : "lost");
        }
        else if (happened.Data is { } data && data.Length <= buffer.Length)
        {
            data.CopyTo(buffer, 0);
            (length, from) = (data.Length, happened.Partner);
        }

        return true;
    }

    protected override void LinkAdmit(ulong address) => m_Link.Admit((ushort)address);

    protected override void LinkForget(ulong address)
    {
        if (IsHost)
            m_Link.Drop((ushort)address);
    }

    protected override void LinkClose()
    {
        m_IsOpen = false;
        m_Link.Dispose();
    }

    private static RelayTransport? Open(uint protocolId, LinkSeat seat, out string error)
    {
        if (ServerLink.TryOpen(seat, out var link, out error))
            return new RelayTransport(protocolId, link);

        Log.Warning($"[Net] Relay socket: {error}");
        error = "relay bind";
        return null;
    }
}
