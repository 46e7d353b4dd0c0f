/*
 * Relays messages between players who are partners. One thread runs Serve, which passes each
 * datagram to Take: strangers go to Greet, datagrams for an unfinished handshake are kept, and the
 * rest go through Read to Hear, which forwards data or answers with a status. Rooms decides who is
 * whose partner and queues changes, which TellChanges reports to the players. m_Links and
 * m_Message need no lock because only that thread uses them.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Veyldrift.Server;

/// <summary>Carries the players' datagrams, with one thread for all links.</summary>
internal sealed partial class LinkServer(ServerSettings settings, Rooms rooms, Origins origins, TimeProvider time, ILogger<LinkServer> log)
    : IHostedService
{
    private static readonly TimeSpan s_Silence = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_Round = TimeSpan.FromMilliseconds(50);
    private static readonly TimeSpan s_Pause = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<SocketAddress, PlayerLink> m_Links = [];
    private readonly byte[] m_Message = new byte[SecureLink.BufferBytes];
    private LinkSockets? m_Sockets;
    private Thread? m_Thread;
    private volatile bool m_IsStopping;

    public Task StartAsync(CancellationToken cancellation)
    {
        m_Sockets = new LinkSockets(settings.Port);
        // Taken from the socket, since with port 0 the system chooses one.
        rooms.UdpPort = m_Sockets.Port;
        m_Thread = new Thread(() => Serve(m_Sockets)) { IsBackground = true, Name = "links" };
        m_Thread.Start();
        HireForHandshakes();
        return Task.CompletedTask;
    }

    /// <summary>Tells all players, who then need not wait for the silence.</summary>
    public Task StopAsync(CancellationToken cancellation)
    {
        m_IsStopping = true;
        // The thread must end first: it adds to m_Greeted, which throws after CompleteAdding, and
        // it changes m_Handshakes, which is walked through below. It also closes the links at its
        // end, for which the sockets must still be open.
        m_Thread?.Join();
        m_Greeted.CompleteAdding();
        foreach (var handshake in m_Handshakes)
            handshake.GiveUp();
        m_Sockets?.Dispose();
        return Task.CompletedTask;
    }

    private void Serve(LinkSockets sockets)
    {
        long lastRound = time.GetTimestamp();
        while (!m_IsStopping)
        {
            try
            {
                sockets.Receive(s_Pause, Take);
                TendHandshakes();
                TellChanges();
                if (time.GetElapsedTime(lastRound) >= s_Round)
                {
                    // Set before the work, so that after a fault the next try comes 50 ms later
                    // and not at once.
                    lastRound = time.GetTimestamp();
                    EndSilentLinks();
                    rooms.Expire();
                    origins.Tend();
                }
            }
            catch (Exception exception)
            {
                log.LogError(exception, "The links go on after a fault.");
            }
        }

        foreach (var link in m_Links.Values)
            link.Secure?.Close();
    }

    /// <summary>Asks for the allowance first: a forged datagram costs as much to read as a good one.</summary>
    private void Take(Socket socket, SocketAddress sender, ReadOnlySpan<byte> datagram)
    {
        // A link that has used up its own allowance does not draw on that of its address, which
        // others may share.
        if (!m_Links.TryGetValue(sender, out var link))
            Greet(socket, sender, datagram);
        else if (!link.Datagrams.TryTake() || !link.Origin.Datagrams.TryTake())
            origins.NoteRefusal("datagrams", link.Origin);
        else if (link.Place is null)
            link.Keep(datagram, time);
        else
            Read(link, datagram);
    }

    private void Read(PlayerLink link, ReadOnlySpan<byte> datagram)
    {
        // Only a datagram that yields a message counts as a sign of life; others do not put off
        // the end by silence.
        if (link.Secure!.Read(datagram, m_Message) is { } length)
        {
            link.LastHeard = time.GetTimestamp();
            Hear(link.Place!, m_Message.AsSpan(0, length));
        }

        if (link.Secure.IsClosed)
            End(link);

        // Whoever has a new partner hears of it before that one can leave.
        TellChanges();
    }

    private void Hear(Place place, Span<byte> message)
    {
        if (!LinkMessage.TryRead(message, out var head))
            return;

        if (head.Kind == LinkMessageKind.Data)
        {
            if (place.Partner is null)
                rooms.Speak(place);
            // The number must be that of the present partner, so that what was meant for an
            // earlier one does not reach the next.
            if (place.Partner is not { } partner || partner.Number != head.Partner)
                return;

            // The head named the receiver and now names the sender: when guest 3 writes to the
            // host, the host reads 3. The message is changed in place, in m_Message.
            place.LastSpoke = time.GetTimestamp();
            (head with { Partner = place.Number }).Write(message);
            // Rooms pairs only places that have a link, and a link gets a place only with Secure
            // set, so neither is null here.
            partner.Link!.Secure!.Send(message);
        }
        else if (head.Kind is LinkMessageKind.Ping or LinkMessageKind.Drop)
        {
            // A ping that names a guest is how the host lets it in; Admit ignores it from anybody
            // else or for another number.
            if (head.Kind == LinkMessageKind.Drop)
                rooms.Drop(place, head.Partner);
            else if (head.Partner != 0)
                rooms.Admit(place, head.Partner);
            Tell(place);
        }
    }

    private void Tell(Place place)
    {
        var partner = place.Partner;
        byte[] name = Encoding.UTF8.GetBytes(partner?.Name ?? "");
        // The first three bytes are room for the head. Without a partner the fourth is 0, no name
        // follows, and the head names the last partner, so the player can tell who left.
        byte[] message = [0, 0, 0, (byte)(partner is null ? 0 : 1), .. name];
        new LinkMessage(LinkMessageKind.Status, partner?.Number ?? place.LastPartner).Write(message);
        place.Link!.Secure!.Send(message);
    }

    private void TellChanges()
    {
        while (rooms.Changed.TryDequeue(out var place))
        {
            // A seat that expired before anybody took it has no link, and so nobody to tell.
            if (place.Link is not { } link)
                continue;

            // The status must go out before End closes the link.
            Tell(place);
            if (place.IsGone)
                End(link);
        }
    }

    private void EndSilentLinks()
    {
        // Links in their handshake have no place and are passed over; TendHandshakes sees to them.
        foreach (var link in m_Links.Values.Where(link => link.Place is not null && time.GetElapsedTime(link.LastHeard) >= s_Silence).ToList())
            End(link);
    }

    /// <summary>
    /// May run again for a link whose place is already gone, as from TellChanges: Leave then finds
    /// the place no longer in its room and does nothing.
    /// </summary>
    private void End(PlayerLink link)
    {
        link.Secure?.Close();

        // The same address may have come back already.
        if (m_Links.GetValueOrDefault(link.Address) == link)
            m_Links.Remove(link.Address);
        if (link.Place is { } place)
            rooms.Leave(place);
    }
}
