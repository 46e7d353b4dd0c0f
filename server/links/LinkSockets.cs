using System.Net;
using System.Net.Sockets;

namespace Veyldrift.Server;

/// <summary>
/// The server's UDP port, at every address of the machine. Players only hear an answer from the address that they have called, so each address
/// gets a socket of its own as soon as something arrives there. The game speaks no IPv6.
/// </summary>
internal sealed class LinkSockets : IDisposable
{
    private const int BufferBytes = 1 << 22;
    private const int MostAddresses = 64;
    private const int MostInARow = 64;

    // Tells Windows not to fail a later receive because an earlier send was answered with "port unreachable".
    private const int ReportUnreachableControl = unchecked((int)0x9800000C);

    private readonly Socket m_Any;
    private readonly List<Socket> m_All;
    private readonly List<Socket> m_Ready = [];
    private readonly SocketAddress m_Sender = new(AddressFamily.InterNetwork);
    private readonly byte[] m_Datagram = new byte[SecureLink.BufferBytes];

    /// <exception cref="IOException">The port is taken.</exception>
    public LinkSockets(int port)
    {
        try
        {
            m_Any = Open(IPAddress.Any, port);
            m_Any.SetSocketOption(SocketOptionLevel.IP, SocketOptionName.PacketInformation, true);
        }
        catch (SocketException failure)
        {
            throw new IOException($"UDP port {port} cannot be had: {failure.Message}", failure);
        }

        m_All = [m_Any];
        Port = ((IPEndPoint)m_Any.LocalEndPoint!).Port;
    }

    public delegate void Taker(Socket socket, SocketAddress sender, ReadOnlySpan<byte> datagram);

    public int Port { get; }

    /// <summary>Waits for datagrams until the time is up, and hands over some of those that have arrived.</summary>
    public void Receive(TimeSpan patience, Taker take)
    {
        m_Ready.Clear();
        m_Ready.AddRange(m_All);
        Socket.Select(m_Ready, null, null, patience);
        foreach (var socket in m_Ready)
        {
            int count = 0;
            do
                ReceiveOne(socket, take);
            while (++count < MostInARow && socket.Available > 0);
        }
    }

    public void Dispose() => m_All.ForEach(static socket => socket.Dispose());

    private static Socket Open(IPAddress address, int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        try
        {
            if (OperatingSystem.IsWindows())
                socket.IOControl(ReportUnreachableControl, new byte[sizeof(int)], null);
            AskForBuffers(socket);
            if (port != 0 && !address.Equals(IPAddress.Any))
                Share(socket, true);
            socket.Bind(new IPEndPoint(address, port));
            return socket;
        }
        catch (SocketException)
        {
            socket.Dispose();
            throw;
        }
    }

    private static void AskForBuffers(Socket socket)
    {
        try
        {
            socket.ReceiveBufferSize = socket.SendBufferSize = BufferBytes;
        }
        catch (SocketException)
        {
            // Most systems grant less; those that refuse outright keep their own size.
        }
    }

    private static void Share(Socket socket, bool isShared) => socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, isShared);

    private void ReceiveOne(Socket socket, Taker take)
    {
        try
        {
            if (socket == m_Any)
            {
                ReceiveFirst(take);
                return;
            }

            int length = socket.ReceiveFrom(m_Datagram, SocketFlags.None, m_Sender);
            take(socket, m_Sender, m_Datagram.AsSpan(0, length));
        }
        catch (SocketException)
        {
            // It was broken, or too long to be one of ours.
        }
    }

    private void ReceiveFirst(Taker take)
    {
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        var flags = SocketFlags.None;
        int length = m_Any.ReceiveMessageFrom(m_Datagram, ref flags, ref sender, out var arrival);
        take(At(arrival.Address), sender.Serialize(), m_Datagram.AsSpan(0, length));
    }

    /// <summary>The socket of an address; the common one if the system gives no other.</summary>
    private Socket At(IPAddress address)
    {
        if (m_All.Find(socket => ((IPEndPoint)socket.LocalEndPoint!).Address.Equals(address)) is { } known)
            return known;
        if (m_All.Count > MostAddresses)
            return m_Any;

        // Only while the two are made may anybody share the port.
        Share(m_Any, true);
        try
        {
            var socket = Open(address, Port);
            Share(socket, false);
            m_All.Add(socket);
            return socket;
        }
        catch (SocketException)
        {
            return m_Any;
        }
        finally
        {
            Share(m_Any, false);
        }
    }
}
