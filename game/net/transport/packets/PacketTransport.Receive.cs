/*
 * Turns waiting datagrams into answers, peer state and events, once per tick. Receive fills the
 * shared buffer, Handle reads the header and picks the method for the kind, and that method reads
 * on from where m_In stands, so reads must follow the order in which the sender wrote. A host adds
 * a peer on Connect and a client adds the host on Accept; from then on the peer's token must
 * match.
 */
namespace Veyldrift.Net;

// What arrives may come from anybody, and may say anything.
public abstract partial class PacketTransport
{
    private const int MostDatagramsPerTick = 4096;
    private const double LongestRttSample = 5;
    private const float PingWeight = 0.2f;

    /// <summary>
    /// A full reliable piece takes 7 + 3 + 1150 = 1160 bytes. The next datagram overwrites the
    /// buffer, so what is kept longer must be copied.
    /// </summary>
    private readonly byte[] m_ReceiveBuffer = new byte[2048];
    private readonly NetReader m_In = new();

    /// <summary>What a flood leaves over waits for the next tick.</summary>
    private void Receive()
    {
        for (int count = 0; count < MostDatagramsPerTick && LinkOpen && LinkReceive(m_ReceiveBuffer, out int length, out ulong from); count++)
        {
            if (length < HeaderBytes)
                continue;

            try
            {
                m_In.Reset(m_ReceiveBuffer, 0, length);
                Handle(from);
            }
            catch (NetReadException)
            {
                // A datagram that breaks off is as good as lost.
            }
        }
    }

    private void Handle(ulong from)
    {
        if (m_In.UShort() != Magic)
            return;

        var kind = (PacketKind)m_In.Byte();
        uint token = m_In.UInt();
        // A newcomer has no token yet, and the host is not in m_Peers until it accepts, so both
        // cases come before the token check.
        if (kind == PacketKind.Connect)
            HearConnect(from);
        else if (m_Connecting && m_Server?.Address == from && kind is PacketKind.Refuse or PacketKind.Accept)
            HearAnswer(kind, token);
        else if (At(from) is { } peer && peer.Token == token)
            HearPeer(peer, kind);
    }

    private void HearConnect(ulong from)
    {
        if (!IsHost)
            return;

        uint protocol = m_In.UInt();
        uint nonce = m_In.UInt();
        // Checked before the limit, or a full host would refuse a player it has already let in.
        // The same token goes out again, without a second Connected event.
        if (At(from) is { } known)
        {
            // Its answer was lost.
            Accept(known, nonce);
            return;
        }

        if (protocol != protocolId || m_Peers.Count >= m_MaxPeers)
        {
            Begin(PacketKind.Refuse, token: 0).String(protocol != protocolId ? "version" : "full");
            Post(from);
            return;
        }

        var peer = new PacketPeer(m_NextPeerId++, from, Now) { Token = RandomNumber(), Connected = true };
        m_Peers.Add(peer);
        Accept(peer, nonce);
        m_Events.Enqueue(new NetEvent(NetEventKind.Connected, peer.Id));
    }

    private void Accept(PacketPeer peer, uint nonce)
    {
        var answer = Begin(PacketKind.Accept, peer.Token);
        answer.UInt(protocolId);
        answer.UInt(nonce);
        answer.Byte((byte)peer.Id);
        Post(peer.Address);
    }

    /// <summary>Only while connecting: a late or forged refusal must not end a running game.</summary>
    private void HearAnswer(PacketKind kind, uint token)
    {
        if (kind == PacketKind.Refuse)
        {
            GiveUpConnecting("refused: " + m_In.String());
            LinkClose();
            return;
        }

        // The echoed nonce ties the answer to this attempt. Any other is ignored, and
        // KeepConnecting goes on asking.
        if (m_In.UInt() != protocolId || m_In.UInt() != m_Nonce)
            return;

        m_In.Skip(1);
        m_Connecting = false;
        m_Server!.Token = token;
        m_Server.Connected = true;
        // m_Server dates from BeginClient; without a fresh time, the seconds spent connecting
        // would count towards its timeout.
        m_Server.LastReceived = m_Server.LastPing = Now;
        m_Peers.Add(m_Server);
        m_Events.Enqueue(new NetEvent(NetEventKind.Connected, m_Server.Id));
    }

    private void HearPeer(PacketPeer peer, PacketKind kind)
    {
        peer.LastReceived = Now;
        switch (kind)
        {
            case PacketKind.Bye:
                // A Bye is sent in three copies. The first to arrive removes the peer, so At finds
                // nobody for the rest.
                Drop(peer, m_In.String(), tell: false);
                break;
            case PacketKind.Ping:
                float sentAt = m_In.Float();
                Begin(PacketKind.Pong, peer.Token).Float(sentAt);
                Post(peer.Address);
                break;
            case PacketKind.Pong:
                // The peer sends our own time back, so the two clocks need not agree: sent at
                // 10.00 and back at 10.08 gives 0.08 s.
                double sample = Now - m_In.Float();
                if (sample < LongestRttSample)
                    peer.LearnRtt(sample, PingWeight);
                break;
            case PacketKind.Reliable:
                HearReliable(peer);
                break;
            case PacketKind.Ack:
                HearAck(peer, last: m_In.UShort(), early: m_In.UInt());
                break;
            case PacketKind.Unreliable:
                m_Events.Enqueue(new NetEvent(NetEventKind.Message, peer.Id, NetChannel.Unreliable, m_In.Rest.ToArray()));
                break;
        }
    }
}
