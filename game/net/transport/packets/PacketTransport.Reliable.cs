/*
 * Carries the reliable channel over a link that loses datagrams. SendReliable queues the pieces of
 * a message, Pump sends them while fewer than 512 are unacknowledged, and Repeat sends overdue
 * ones again. On the other side HearReliable restores the order and Deliver joins the pieces into
 * one event. The acknowledgement waits for TendPeers, so one can answer all pieces of a tick;
 * HearAck then makes room for new ones.
 */
namespace Veyldrift.Net;

// Long messages are cut into numbered pieces, sent until they are acknowledged, and put together again in order.
public abstract partial class PacketTransport
{
    /// <summary>The longest reliable message. No real one comes near it; a peer that exceeds it is dropped.</summary>
    public const int MaxMessage = 8 << 20;

    private const int Window = 512;
    private const int FurthestEarly = 1024;
    private const int AckBits = 32;

    // Else a narrow line, which drops what is too much for it, would carry little but repetitions.
    private const int RetriesPerAcked = 2;
    private const int MostRetries = Window / 2;

    private const long MostQueuedBytes = 4L * MaxMessage;
    private const float AckWeight = 0.1f;

    private readonly List<ushort> m_Acked = [];

    /// <summary>Whether the first comes after the second; the numbers start again at 0 after 65,535.</summary>
    internal static bool IsNewer(ushort a, ushort b) => (short)(a - b) > 0;

    public int CountUnderWay(int peer) => Find(peer) is { } receiver ? receiver.Unacked.Count + receiver.Queue.Count : 0;

    private void SendReliable(PacketPeer peer, ReadOnlySpan<byte> message)
    {
        if (message.Length > MaxMessage)
            throw new ArgumentOutOfRangeException(nameof(message), $"A message of {message.Length} bytes is too long.");

        var flags = UnitFlags.Start;
        // Runs at least once, so an empty message still sends one piece, with both Start and End.
        // 2500 bytes become 1150 with Start, 1150 with neither and 200 with End.
        do
        {
            int length = Math.Min(message.Length, MaxUnit);
            if (length == message.Length)
                flags |= UnitFlags.End;
            peer.Queue.Enqueue(new PacketUnit(flags, message[..length].ToArray()));
            peer.QueuedBytes += length;
            message = message[length..];
            flags = UnitFlags.None;
        }
        while (message.Length > 0);

        if (peer.QueuedBytes > MostQueuedBytes)
            Drop(peer, "too slow", tell: true);
        else
            Pump(peer);
    }

    private void Pump(PacketPeer peer)
    {
        while (peer.Unacked.Count < Window && peer.Queue.TryDequeue(out var unit))
        {
            peer.QueuedBytes -= unit.Data.Length;
            var pending = new PendingUnit(peer.NextSend++, unit);
            peer.Unacked.Add(pending.Sequence, pending);
            SendUnit(peer, pending);
        }

        Repeat(peer);
    }

    /// <summary>The oldest first: of what comes long after a gap, the peer cannot yet say that it is there.</summary>
    private void Repeat(PacketPeer peer)
    {
        double now = Now;
        float retryAfter = Maths.Clamp(1.5f * peer.Rtt + 0.03f, 0.05f, 1f);
        int left = peer.Unacked.Count;
        // Pieces acknowledged early leave holes, so 512 open ones can spread over more than 512
        // numbers; the extra 32 cover that. The walk ends sooner once left has counted them all.
        for (int ahead = 1; left > 0 && peer.Retries > 0 && ahead <= Window + AckBits; ahead++)
        {
            if (!peer.Unacked.TryGetValue((ushort)(peer.Confirmed + ahead), out var pending))
                continue;

            left--;
            // The wait grows with the sends: at an Rtt of 0.1 s it is 0.18 s after each of the
            // first three, 0.36 s from the fourth and 0.72 s from the twelfth on.
            if (now - pending.LastSent < retryAfter * (Math.Min(pending.Sends / 4, 3) + 1))
                continue;

            peer.Retries--;
            SendUnit(peer, pending);
        }
    }

    private void SendUnit(PacketPeer peer, PendingUnit pending)
    {
        var datagram = Begin(PacketKind.Reliable, peer.Token);
        datagram.UShort(pending.Sequence);
        datagram.Byte((byte)pending.Unit.Flags);
        datagram.Raw(pending.Unit.Data);
        Post(peer.Address);
        pending.LastSent = Now;
        pending.Sends++;
    }

    private void SendAck(PacketPeer peer)
    {
        // Bit i stands for NextReceive + i. Waiting for 10 with 12 at hand gives a last of 9 and
        // an early of 4, which is bit 2.
        uint early = 0;
        for (int i = 0; i < AckBits; i++)
        {
            if (peer.Early.ContainsKey((ushort)(peer.NextReceive + i)))
                early |= 1u << i;
        }

        var datagram = Begin(PacketKind.Ack, peer.Token);
        datagram.UShort((ushort)(peer.NextReceive - 1));
        datagram.UInt(early);
        Post(peer.Address);
        peer.OwesAck = false;
    }

    private void HearAck(PacketPeer peer, ushort last, uint early)
    {
        m_Acked.Clear();
        foreach (ushort sequence in peer.Unacked.Keys)
        {
            int ahead = (ushort)(sequence - last);
            // Everything up to last has arrived. Beyond it the bit is ahead - 1: with a last of 9,
            // piece 12 is 3 ahead, so bit 2 answers for it.
            if (!IsNewer(sequence, last) || (ahead <= AckBits && (early >> (ahead - 1) & 1) != 0))
                m_Acked.Add(sequence);
        }

        // Acknowledgements can overtake one another, and an old one must not move back the point
        // from which Repeat starts.
        if (IsNewer(last, peer.Confirmed))
            peer.Confirmed = last;
        // Each piece that arrived pays for two repeats, with at most 256 saved up. Repeat spends
        // them.
        peer.Retries = Math.Min(peer.Retries + RetriesPerAcked * m_Acked.Count, MostRetries);
        foreach (ushort sequence in m_Acked)
        {
            // Of a piece that was sent twice, nobody knows which one was answered.
            if (peer.Unacked.Remove(sequence, out var pending) && pending.Sends == 1)
                peer.LearnRtt(Now - pending.LastSent, AckWeight);
        }
    }

    private void HearReliable(PacketPeer peer)
    {
        ushort sequence = m_In.UShort();
        var flags = (UnitFlags)m_In.Byte();
        // Set for duplicates too: the earlier acknowledgement may have been lost, and without a
        // new one the sender would go on repeating.
        peer.OwesAck = true;
        if (sequence == peer.NextReceive)
        {
            Deliver(peer, flags, m_In.Rest);
            // Steps past the piece just delivered and each early one that follows it, and stops at
            // the first number still missing.
            while (peer.Early.Remove(++peer.NextReceive, out var next))
                Deliver(peer, next.Flags, next.Data);
        }
        else if (IsNewer(sequence, peer.NextReceive) && (ushort)(sequence - peer.NextReceive) < FurthestEarly && !peer.Early.ContainsKey(sequence))
        {
            peer.Early.Add(sequence, new PacketUnit(flags, m_In.Rest.ToArray()));
        }
    }

    private void Deliver(PacketPeer peer, UnitFlags flags, ReadOnlySpan<byte> piece)
    {
        // A drop can happen inside the loop of HearReliable; the early pieces still to come must
        // not raise events for a peer that is gone.
        if (!peer.Connected)
            return;

        if (flags.HasFlag(UnitFlags.Start))
            peer.Assembly = new NetWriter(piece.Length);
        if (peer.Assembly is not { } message)
            return;

        if (message.Length + piece.Length > MaxMessage)
        {
            Drop(peer, "message too long", tell: true);
            return;
        }

        message.Raw(piece);
        if (!flags.HasFlag(UnitFlags.End))
            return;

        peer.Assembly = null;
        m_Events.Enqueue(new NetEvent(NetEventKind.Message, peer.Id, NetChannel.Reliable, message.Written.ToArray()));
    }
}
