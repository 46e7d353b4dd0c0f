using System.Security.Cryptography;

namespace Veyldrift.Net;

/// <summary>
/// Turns a link that loses, doubles and shuffles datagrams into connections with a reliable and an unreliable channel.
/// What the link is, a socket or a relay, is up to the class that derives from it.
/// </summary>
public abstract partial class PacketTransport(uint protocolId, int maxPeers) : INetTransport
{
    /// <summary>The longest unreliable message, and the longest piece of a reliable one.</summary>
    public const int MaxUnit = 1150;

    internal const ushort Magic = 0x4456;
    internal const int HeaderBytes = 7;

    private const int HostsId = 0;
    private const int ByeCopies = 3;
    private const double ConnectRetrySeconds = 0.25;
    private const double PingSeconds = 0.5;
    private const double PeerTimeoutSeconds = 8;
    private const float UnknownRtt = 0.1f;

    private readonly int m_MaxPeers = Math.Max(1, maxPeers);
    private readonly Queue<NetEvent> m_Events = [];
    private readonly List<PacketPeer> m_Peers = [];
    private readonly NetWriter m_Out = new(1400);
    private int m_NextPeerId = 1;

    /// <summary>On a client: the host, from the first try to reach it on.</summary>
    private PacketPeer? m_Server;
    private bool m_Connecting;
    private uint m_Nonce;
    private double m_ConnectStarted;
    private double? m_LastConnect;

    public bool IsHost { get; private set; }

    public bool Running => LinkOpen && (IsHost || m_Server is not null);

    protected abstract bool LinkOpen { get; }

    protected virtual double ConnectTimeoutSeconds => 6;

    /// <summary>Wall time: a slow frame must not hide how long a peer has been silent.</summary>
    protected virtual double Now => Clock.ProcessTime;

    public void Send(int peer, NetChannel channel, ReadOnlySpan<byte> message)
    {
        if (!LinkOpen || Find(peer) is not { Connected: true } receiver)
            return;

        if (channel == NetChannel.Reliable)
        {
            SendReliable(receiver, message);
        }
        else if (message.Length > MaxUnit)
        {
            Log.Warning($"[Net] Unreliable message of {message.Length} bytes dropped (max {MaxUnit}).");
        }
        else
        {
            Begin(PacketKind.Unreliable, receiver.Token).Raw(message);
            Post(receiver.Address);
        }
    }

    public void Flush()
    {
        if (!LinkOpen)
            return;

        try
        {
            LinkFlush();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Net] Flush: {exception.Message}");
        }
    }

    public void Tick()
    {
        if (LinkOpen)
            SendDelayed(until: Now);
        if (LinkOpen)
            LinkUpdate();
        if (LinkOpen)
            Receive();
        if (LinkOpen && m_Connecting)
            KeepConnecting();
        if (LinkOpen)
            TendPeers();
    }

    public bool TryDequeue(out NetEvent happened) => m_Events.TryDequeue(out happened);

    public void Admit(int peer)
    {
        if (Find(peer) is { } known)
            LinkAdmit(known.Address);
    }

    public void Disconnect(int peer, string reason)
    {
        if (Find(peer) is { } known)
            Drop(known, reason, tell: true);
    }

    public void Shutdown(string reason)
    {
        while (m_Peers is [.., var last])
            Drop(last, reason, tell: true);
        if (m_Connecting)
            GiveUpConnecting(reason);
        m_Server = null;
        if (!LinkOpen)
            return;

        SendDelayed(until: double.PositiveInfinity);
        LinkClose();
    }

    public float Rtt(int peer) => Find(peer)?.Rtt ?? UnknownRtt;

    public void Dispose()
    {
        Shutdown("closed");
        GC.SuppressFinalize(this);
    }

    protected void BeginHost() => IsHost = true;

    /// <summary>The first request goes out with the next tick.</summary>
    protected void BeginClient(ulong host)
    {
        m_Server = new PacketPeer(HostsId, host, Now);
        m_Nonce = RandomNumber();
        m_Connecting = true;
        m_ConnectStarted = Now;
        m_LastConnect = null;
    }

    /// <summary>The link itself has found out that nobody is there any more.</summary>
    protected void LinkLost(ulong address, string reason)
    {
        if (m_Connecting && m_Server?.Address == address)
            GiveUpConnecting(reason);
        else if (At(address) is { } peer)
            Drop(peer, reason, tell: false);
    }

    /// <summary>Whoever is there has to go, be it a peer or one that has never spoken this protocol.</summary>
    protected void SendAway(ulong address, string reason)
    {
        if (At(address) is { } peer)
            Drop(peer, reason, tell: true);
        else
            LinkForget(address);
    }

    /// <summary>A datagram that the link cannot take is simply lost.</summary>
    protected abstract void LinkSend(ulong to, ReadOnlySpan<byte> datagram);

    /// <summary>False when nothing more is waiting.</summary>
    protected abstract bool LinkReceive(byte[] buffer, out int length, out ulong from);

    protected abstract void LinkClose();

    protected virtual void LinkUpdate() { }

    protected virtual void LinkFlush() { }

    protected virtual void LinkAdmit(ulong address) { }

    protected virtual void LinkForget(ulong address) { }

    /// <summary>0 for one who has left.</summary>
    protected ulong AddressOf(int peer) => Find(peer)?.Address ?? 0;

    /// <summary>Nobody can guess it, so nobody else can speak for a peer.</summary>
    private static uint RandomNumber() => (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);

    private PacketPeer? Find(int id)
    {
        foreach (var peer in m_Peers)
        {
            if (peer.Id == id)
                return peer;
        }

        return null;
    }

    private PacketPeer? At(ulong address)
    {
        foreach (var peer in m_Peers)
        {
            if (peer.Address == address)
                return peer;
        }

        return null;
    }

    private NetWriter Begin(PacketKind kind, uint token)
    {
        m_Out.Reset();
        m_Out.UShort(Magic);
        m_Out.Byte((byte)kind);
        m_Out.UInt(token);
        return m_Out;
    }

    private void KeepConnecting()
    {
        if (Now - m_ConnectStarted > ConnectTimeoutSeconds)
        {
            GiveUpConnecting("timeout");
            LinkClose();
        }
        else if (m_LastConnect is not { } last || Now - last >= ConnectRetrySeconds)
        {
            m_LastConnect = Now;
            var request = Begin(PacketKind.Connect, token: 0);
            request.UInt(protocolId);
            request.UInt(m_Nonce);
            Post(m_Server!.Address);
        }
    }

    private void GiveUpConnecting(string reason)
    {
        m_Connecting = false;
        m_Server = null;
        m_Events.Enqueue(new NetEvent(NetEventKind.Disconnected, HostsId, Reason: reason));
    }

    private void TendPeers()
    {
        double now = Now;
        for (int i = m_Peers.Count - 1; i >= 0; i--)
        {
            var peer = m_Peers[i];
            if (now - peer.LastReceived > PeerTimeoutSeconds)
            {
                Drop(peer, "timeout", tell: true);
                continue;
            }

            if (now - peer.LastPing >= PingSeconds)
            {
                peer.LastPing = now;
                Begin(PacketKind.Ping, peer.Token).Float((float)now);
                Post(peer.Address);
            }

            // It goes on, if slowly, also when nothing arrives.
            peer.Retries = Math.Max(peer.Retries, 1);
            Pump(peer);
            if (peer.OwesAck)
                SendAck(peer);
        }
    }

    private void Drop(PacketPeer peer, string reason, bool tell)
    {
        for (int copies = tell && LinkOpen ? ByeCopies : 0; copies > 0; copies--)
        {
            Begin(PacketKind.Bye, peer.Token).String(reason);
            Post(peer.Address);
        }

        m_Peers.Remove(peer);
        if (m_Server == peer)
            m_Server = null;
        if (peer.Connected)
            m_Events.Enqueue(new NetEvent(NetEventKind.Disconnected, peer.Id, Reason: reason));
        peer.Connected = false;
        LinkForget(peer.Address);
    }
}
