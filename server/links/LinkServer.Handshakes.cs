/*
 * Turns the first datagrams of strangers into player links. The links' own thread checks a hello,
 * enters a new link in m_Links and m_Handshakes and hands it to the handshake threads through
 * m_Greeted. They return it through m_Finished, whether or not it went well, and TendHandshakes
 * gives it a place or ends it. Only the two queues are made for several threads; the set and the
 * dictionary have no lock and belong to the links' thread while it runs.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Org.BouncyCastle.Security;
using Org.BouncyCastle.Tls;
using Org.BouncyCastle.Tls.Crypto.Impl.BC;

namespace Veyldrift.Server;

// Strangers: until they have proved their address they get less than they sent, and leave no trace.
internal sealed partial class LinkServer
{
    private const int HandshakeStackBytes = 1 << 18;

    /// <summary>How many datagrams take as much work.</summary>
    private const int HandshakeWeight = 50;

    /// <summary>A new floor comes in one rush.</summary>
    private const int SecondsAtOnce = 8;

    private static readonly IPEndPoint s_AnyEnd = new(IPAddress.Any, 0);

    private readonly DtlsVerifier m_Verifier = new(new BcTlsCrypto(new SecureRandom()));
    private readonly HashSet<PlayerLink> m_Handshakes = [];
    private readonly BlockingCollection<(PlayerLink Link, DtlsRequest Hello)> m_Greeted = [];
    private readonly ConcurrentQueue<PlayerLink> m_Finished = new();

    /// <summary>Each handshake blocks a thread. On a busy machine a new one for each would hold up the games.</summary>
    private void HireForHandshakes()
    {
        for (int i = 0; i < settings.Limits.Handshakes; i++)
            new Thread(ShakeHands, HandshakeStackBytes) { IsBackground = true, Name = "handshakes" }.Start();
    }

    private void Greet(Socket socket, SocketAddress sender, ReadOnlySpan<byte> datagram)
    {
        if (Verify(socket, sender, datagram) is not { } hello)
            return;

        var origin = origins.Of(((IPEndPoint)s_AnyEnd.Create(sender)).Address);
        // With 12,000 datagrams a second for an address, a weight of 50 leaves it 240 handshakes a
        // second, and fewer while its links are busy.
        if (!origin.Datagrams.TryTake(HandshakeWeight))
        {
            origins.NoteRefusal("handshakes", origin);
            return;
        }

        if (m_Handshakes.Count >= settings.Limits.Handshakes)
            GiveUp(origins.MakeRoom(m_Handshakes, "handshakes"));

        // LinkSockets may fill the same sender object again for the next datagram, so the key in
        // m_Links has to be a copy.
        var address = new SocketAddress(sender.Family, sender.Size);
        sender.Buffer.Span[..sender.Size].CopyTo(address.Buffer.Span);
        int perSecond = settings.Limits.DatagramsPerLink;
        var link = new PlayerLink(socket, address, origin, new Allowance(SecondsAtOnce * perSecond, perSecond, time)) { LastHeard = time.GetTimestamp() };
        m_Links.Add(address, link);
        m_Handshakes.Add(link);
        m_Greeted.Add((link, hello));
    }

    /// <summary>
    /// Once out of the set, the link is unwanted even if its handshake still succeeds. Once out of
    /// m_Links, it is handed no more datagrams to keep, which would throw after its queue is
    /// closed.
    /// </summary>
    private void GiveUp(PlayerLink handshake)
    {
        m_Handshakes.Remove(handshake);
        m_Links.Remove(handshake.Address);
        handshake.GiveUp();
    }

    private DtlsRequest? Verify(Socket socket, SocketAddress sender, ReadOnlySpan<byte> datagram)
    {
        try
        {
            var cookies = new CookieSender(socket, sender, datagram.Length);
            return m_Verifier.VerifyRequest(sender.Buffer.Span[..sender.Size].ToArray(), datagram.ToArray(), 0, datagram.Length, cookies);
        }
        catch (Exception)
        {
            // The parser trips over some of what is no hello.
            return null;
        }
    }

    private void ShakeHands()
    {
        foreach (var (link, hello) in m_Greeted.GetConsumingEnumerable())
        {
            try
            {
                link.ShakeHands(hello, rooms.KeyOf);
            }
            catch (Exception exception)
            {
                log.LogError(exception, "A handshake has failed by a fault.");
            }

            // Failed ones go back too, or they would hold their slot in m_Handshakes and their
            // entry in m_Links.
            m_Finished.Enqueue(link);
        }
    }

    /// <summary>Takes over the finished ones with all that has arrived for them meanwhile.</summary>
    private void TendHandshakes()
    {
        while (m_Finished.TryDequeue(out var link))
        {
            // Remove stands first so that a failed handshake frees its slot as well. It yields
            // false for a link given up meanwhile, which is then ended even if it has a key.
            bool isWanted = m_Handshakes.Remove(link) && link.Secure is not null;
            link.LastHeard = time.GetTimestamp();
            link.Place = isWanted ? rooms.Take(link.Identity, link) : null;
            if (link.Place is null)
                End(link);
            // Any kept datagram may end the link, so the place is looked at anew before each.
            while (link.Place is { IsGone: false } && link.TryTakeKept(out byte[]? datagram))
                Read(link, datagram);
        }
    }

    private sealed class CookieSender(Socket socket, SocketAddress stranger, int most) : DatagramSender
    {
        public int GetSendLimit() => most;

        public void Send(byte[] buf, int off, int len) => Send(buf.AsSpan(off, len));

        public void Send(ReadOnlySpan<byte> buffer)
        {
            // For a hello of 200 bytes, an answer of 199 goes out and one of 200 does not.
            if (buffer.Length < most)
                socket.SendTo(buffer, SocketFlags.None, stranger);
        }
    }
}
