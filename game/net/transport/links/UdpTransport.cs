namespace Veyldrift.Net;

/// <summary>Plays over one UDP socket, on the local network or with a typed address.</summary>
public sealed class UdpTransport(uint protocolId, int maxPeers) : PacketTransport(protocolId, maxPeers)
{
    public const int UsualPort = 47780;

    // Holds what arrives between two frames.
    internal const int SocketBufferBytes = 1 << 20;

    private UdpSocket? m_Socket;

    public int LocalPort => m_Socket?.Port ?? 0;

    protected override bool LinkOpen => m_Socket is not null;

    /// <param name="port">None takes any free one.</param>
    /// <param name="error">The system's own words.</param>
    public bool StartHost(int? port, out string error)
    {
        if (!TryOpen(port, out error))
            return false;

        BeginHost();
        return true;
    }

    /// <summary>Starts to call the host; whether it answers comes as an event.</summary>
    public bool StartClient(UdpAddress host, out string error)
    {
        if (!TryOpen(port: null, out error))
            return false;

        BeginClient(Pack(host));
        return true;
    }

    /// <summary>The machine from which this peer has come; see <see cref="UdpAddress.Host"/>.</summary>
    public uint HostOf(int peer) => Unpack(AddressOf(peer)).Host;

    protected override void LinkSend(ulong to, ReadOnlySpan<byte> datagram) => m_Socket?.Send(datagram, Unpack(to));

    protected override bool LinkReceive(byte[] buffer, out int length, out ulong from)
    {
        (length, from) = (0, 0);
        if (m_Socket is null || !m_Socket.TryReceive(buffer, out length, out var sender))
            return false;

        from = Pack(sender);
        return true;
    }

    protected override void LinkClose()
    {
        m_Socket?.Dispose();
        m_Socket = null;
    }

    private static ulong Pack(UdpAddress address) => (ulong)address.Host << 16 | address.Port;

    private static UdpAddress Unpack(ulong address) => new((uint)(address >> 16), (ushort)address);

    private bool TryOpen(int? port, out string error) =>
        UdpSocket.TryOpen(new UdpOptions { Port = port, BufferBytes = SocketBufferBytes }, out m_Socket, out error);
}
