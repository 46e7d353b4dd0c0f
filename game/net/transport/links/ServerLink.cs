using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Veyldrift.Net;

/// <summary>
/// This player's own encrypted way to the server, with at most one partner at its other end. Call <see cref="Update"/> every frame.
/// </summary>
public sealed class ServerLink : IDisposable
{
    private const double PingSeconds = 3;
    private const double UnansweredPingSeconds = 0.5;
    private const double SilenceSeconds = 10;
    private const int MostDatagramsPerUpdate = 4096;

    private readonly ServerWay m_Way;
    private readonly Task<SecureLink> m_Handshake;
    private readonly Queue<ServerLinkEvent> m_Events = [];
    private readonly byte[] m_Datagram = new byte[SecureLink.BufferBytes];
    private readonly byte[] m_Message = new byte[SecureLink.BufferBytes];

    private bool m_IsConnected;
    private double m_LastHeard;
    private double m_LastAsked;
    private bool m_IsAnswered;

    /// <summary>Partners are counted up, and none comes back under the number that it had.</summary>
    private ushort m_LastGone;

    /// <summary>The partner that the server is still to send away.</summary>
    private ushort? m_Dropping;

    /// <summary>The last partner that this host has let in.</summary>
    private ushort m_Admitted;

    private ServerLink(LinkSeat seat, UdpSocket socket)
    {
        m_Way = new ServerWay(seat, socket);
        m_Handshake = Task.Factory.StartNew(() => SecureLink.Call(seat, m_Way), TaskCreationOptions.LongRunning);

        // Whoever waited for it may have gone before it fails. That is no error.
        m_Handshake.ContinueWith(static failed => _ = failed.Exception, TaskContinuationOptions.OnlyOnFaulted);
    }

    /// <summary>Ends when the link stands, and fails with an <see cref="IOException"/> if it never will.</summary>
    public Task Opening => m_Handshake;

    /// <summary>The handshake is over, and nothing has ended the link since.</summary>
    public bool IsConnected => m_IsConnected && !IsLost;

    /// <summary>For good: the server is silent, has closed the link, or did not want it.</summary>
    public bool IsLost { get; private set; }

    /// <summary>The number of whoever is at the other end; none while nobody is.</summary>
    public ushort? Partner { get; private set; }

    public double PartnerSince { get; private set; }

    public bool IsPartnerAdmitted => Partner == m_Admitted;

    /// <summary>The name under which the partner talks, as it came: clean it before it is shown.</summary>
    public string PartnerName { get; private set; } = "";

    /// <summary>Something has happened that was not fetched yet.</summary>
    public bool HasEvents => m_Events.Count > 0;

    /// <summary>Begins to take the seat; the handshake has a thread of its own.</summary>
    public static bool TryOpen(LinkSeat seat, [NotNullWhen(true)] out ServerLink? link, out string error)
    {
        link = UdpSocket.TryOpen(new UdpOptions { BufferBytes = UdpTransport.SocketBufferBytes }, out var socket, out error)
            ? new ServerLink(seat, socket)
            : null;
        return link is not null;
    }

    public void Update()
    {
        if (IsLost || !m_Handshake.IsCompleted)
            return;
        if (!m_Handshake.IsCompletedSuccessfully)
        {
            Log.Warning($"[Net] No link with the server: {m_Handshake.Exception?.InnerException?.Message}");
            IsLost = true;
            return;
        }

        if (!m_IsConnected)
        {
            m_IsConnected = true;
            m_LastHeard = Clock.ProcessTime;
            Ask();
        }

        var link = m_Handshake.Result;
        for (int count = 0; count < MostDatagramsPerUpdate && m_Way.TryReceive(m_Datagram, out int length); count++)
        {
            if (link.Read(m_Datagram.AsSpan(0, length), m_Message) is { } messageLength)
                Hear(m_Message.AsSpan(0, messageLength));
        }

        double now = Clock.ProcessTime;
        if (now - m_LastAsked >= (m_IsAnswered && m_Dropping is null ? PingSeconds : UnansweredPingSeconds))
            Ask();
        IsLost = link.IsClosed || now - m_LastHeard > SilenceSeconds;
    }

    /// <summary>The oldest of what has happened.</summary>
    public bool TryTake(out ServerLinkEvent happened) => m_Events.TryDequeue(out happened);

    /// <summary>False if it cannot go out, which to the partner is just one more datagram that was lost.</summary>
    public bool Send(ushort partner, ReadOnlySpan<byte> payload)
    {
        if (!IsConnected || partner <= m_LastGone || payload.Length > LinkMessage.MaxPayload)
            return false;

        Span<byte> message = stackalloc byte[LinkMessage.HeaderBytes + payload.Length];
        new LinkMessage(LinkMessageKind.Data, partner).Write(message);
        payload.CopyTo(message[LinkMessage.HeaderBytes..]);
        m_Handshake.Result.Send(message);
        return true;
    }

    /// <summary>Has the server tell the others who wait that the game is full. Only a host can.</summary>
    public void Admit(ushort guest)
    {
        m_Admitted = guest;
        if (IsConnected)
            Ask();
    }

    /// <summary>Has the server send a guest away, as often as it takes. Only a host can.</summary>
    public void Drop(ushort guest)
    {
        if (guest <= m_LastGone)
            return;

        Forget(guest);
        m_Dropping = guest;
        if (IsConnected)
            Ask();
    }

    public void Dispose()
    {
        if (m_Way.IsStopped)
            return;

        IsLost = true;
        m_Way.Stop();
        if (m_Handshake.IsCompleted)
            End(m_Handshake);
        else
            m_Handshake.ContinueWith(End, TaskScheduler.Default);
    }

    /// <summary>The socket is not closed under a thread that still reads from it.</summary>
    private void End(Task<SecureLink> handshake)
    {
        if (handshake.IsCompletedSuccessfully)
            handshake.Result.Close();
        else
            _ = handshake.Exception;
        m_Way.Dispose();
    }

    private void Ask()
    {
        m_LastAsked = Clock.ProcessTime;
        m_IsAnswered = false;
        Span<byte> message = stackalloc byte[LinkMessage.HeaderBytes];
        (m_Dropping is { } guest ? new LinkMessage(LinkMessageKind.Drop, guest) : new LinkMessage(LinkMessageKind.Ping, m_Admitted)).Write(message);
        m_Handshake.Result.Send(message);
    }

    private void Hear(ReadOnlySpan<byte> message)
    {
        m_LastHeard = Clock.ProcessTime;
        if (!LinkMessage.TryRead(message, out var head))
            return;

        var payload = message[LinkMessage.HeaderBytes..];
        if (head.Kind == LinkMessageKind.Data && head.Partner > m_LastGone)
        {
            Welcome(head.Partner);
            m_Events.Enqueue(new(ServerLinkEventKind.Data, head.Partner, payload.ToArray()));
        }
        else if (head.Kind == LinkMessageKind.Status && payload.Length > 0)
        {
            m_IsAnswered = true;
            HearStatus(head.Partner, isThere: payload[0] != 0, payload[1..]);
        }
    }

    /// <summary>One that a newer one has overtaken tells of a partner who is gone, and changes nothing.</summary>
    private void HearStatus(ushort partner, bool isThere, ReadOnlySpan<byte> name)
    {
        bool isOutdated = partner < m_Dropping;
        bool isStillThere = isThere && partner == m_Dropping;
        if (!isOutdated && !isStillThere)
            m_Dropping = null;

        if (!isThere)
        {
            Forget(partner);
        }
        else if (partner > m_LastGone)
        {
            Welcome(partner);
            PartnerName = Encoding.UTF8.GetString(name);
        }
    }

    private void Welcome(ushort partner)
    {
        if (partner == Partner)
            return;

        Forget((ushort)(partner - 1));
        Partner = partner;
        PartnerSince = Clock.ProcessTime;
        PartnerName = "";
        m_Events.Enqueue(new(ServerLinkEventKind.Joined, partner));
    }

    private void Forget(ushort partner)
    {
        m_LastGone = Math.Max(m_LastGone, partner);
        if (Partner is not { } gone || gone > partner)
            return;

        Partner = null;
        m_Events.Enqueue(new(ServerLinkEventKind.Left, gone));
    }
}
