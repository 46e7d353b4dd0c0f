using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>An IPv4 datagram socket that never blocks and never throws for what a network can do.</summary>
public sealed partial class UdpSocket : IDisposable
{
    // Some systems cut a datagram that is too long for its buffer without a word; none is too long for this one.
    private const int LongestDatagram = ushort.MaxValue;

    // A flood of rubbish must not hold up the frame.
    private const int MaxSkipsInARow = 4096;

    // Tells Windows not to fail a later receive because an earlier send was answered with "port unreachable".
    private const int ReportUnreachableControl = unchecked((int)0x9800000C);

    private const int WouldBlockOnLinux = 11;

    // Where they stand in the system's form of an address, highest byte first.
    private const int PortOffset = 2;
    private const int HostOffset = 4;

    private readonly Socket m_Socket;
    private readonly byte[] m_Arrived = new byte[LongestDatagram];
    private readonly SocketAddress m_Sender = new(AddressFamily.InterNetwork);
    private readonly SocketAddress m_Receiver = new(AddressFamily.InterNetwork);

    private UdpSocket(Socket socket)
    {
        m_Socket = socket;
        Port = (ushort)((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    /// <summary>The port that it is bound to.</summary>
    public ushort Port { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Off, it takes the way that works on every system.</summary>
    internal bool ReceivesFromSystem { get; set; } = OperatingSystem.IsLinux();

    /// <summary>On failure the error is the system's message.</summary>
    public static bool TryOpen(UdpOptions options, [NotNullWhen(true)] out UdpSocket? opened, out string error)
    {
        (opened, error) = (null, "");
        if (options.Port is { } port && !UdpAddress.IsPort(port, out error))
            return false;

        Socket? socket = null;
        try
        {
            socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            SetUp(socket, options);
            opened = new UdpSocket(socket);
            return true;
        }
        catch (SocketException exception)
        {
            socket?.Dispose();
            error = exception.Message;
            return false;
        }
    }

    /// <summary>False if the system would not take the datagram, which to the receiver is just one more that was lost.</summary>
    public bool Send(ReadOnlySpan<byte> datagram, UdpAddress receiver)
    {
        BinaryPrimitives.WriteUInt16BigEndian(m_Receiver.Buffer.Span[PortOffset..], receiver.Port);
        BinaryPrimitives.WriteUInt32BigEndian(m_Receiver.Buffer.Span[HostOffset..], receiver.Host);
        try
        {
            return IsOpen && m_Socket.SendTo(datagram, SocketFlags.None, m_Receiver) == datagram.Length;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>
    /// Takes the next datagram; false when none waits. Those that are empty, failed or longer than the buffer are skipped.
    /// </summary>
    public bool TryReceive(Span<byte> buffer, out int length, out UdpAddress sender)
    {
        for (int skipped = 0; IsOpen && skipped < MaxSkipsInARow && ReceiveNext() is { } arrived; skipped++)
        {
            if (arrived == 0 || !m_Arrived.AsSpan(0, arrived).TryCopyTo(buffer))
                continue;

            uint host = BinaryPrimitives.ReadUInt32BigEndian(m_Sender.Buffer.Span[HostOffset..]);
            ushort port = BinaryPrimitives.ReadUInt16BigEndian(m_Sender.Buffer.Span[PortOffset..]);
            (length, sender) = (arrived, new UdpAddress(host, port));
            return true;
        }

        (length, sender) = (0, default);
        return false;
    }

    /// <summary>Blocks until a datagram waits or the time is up; for threads that have nothing else to do.</summary>
    public void Wait(int milliseconds)
    {
        if (IsOpen)
            m_Socket.Poll(TimeSpan.FromMilliseconds(milliseconds), SelectMode.SelectRead);
    }

    public void Dispose()
    {
        IsOpen = false;
        m_Socket.Dispose();
    }

    [LibraryImport("libc", EntryPoint = "recvfrom", SetLastError = true)]
    private static partial nint ReceiveFrom(nint socket, ref byte buffer, nint size, int flags, ref byte sender, ref int senderSize);

    private static void SetUp(Socket socket, UdpOptions options)
    {
        socket.Blocking = false;
        socket.EnableBroadcast = options.AllowsBroadcast;
        if (options.ReusesAddress)
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        if (options.BufferBytes is { } bytes)
            AskForBuffers(socket, bytes);
        if (OperatingSystem.IsWindows())
            socket.IOControl(ReportUnreachableControl, new byte[sizeof(int)], null);
        socket.Bind(new IPEndPoint(IPAddress.Any, options.Port ?? 0));
    }

    private static void AskForBuffers(Socket socket, int bytes)
    {
        try
        {
            socket.ReceiveBufferSize = socket.SendBufferSize = bytes;
        }
        catch (SocketException)
        {
            // Most systems grant less; those that refuse outright keep their own size, which works too.
        }
    }

    /// <summary>The length of the next datagram, 0 for a failed one, none when nothing waits.</summary>
    private int? ReceiveNext() => ReceivesFromSystem ? ReceiveFromSystem() : ReceiveAfterAsking();

    /// <summary>One call into the system for a datagram, where the runtime's way takes two.</summary>
    private int? ReceiveFromSystem()
    {
        int senderSize = m_Sender.Size;
        nint length = ReceiveFrom(m_Socket.Handle, ref m_Arrived[0], m_Arrived.Length, 0, ref m_Sender.Buffer.Span[0], ref senderSize);
        return length >= 0 ? (int)length : Marshal.GetLastPInvokeError() == WouldBlockOnLinux ? null : 0;
    }

    /// <summary>The runtime throws, and so allocates, when a receive would block.</summary>
    private int? ReceiveAfterAsking()
    {
        try
        {
            // Never by "bytes available": an empty datagram at the front would report 0 for good.
            return m_Socket.Poll(0, SelectMode.SelectRead) ? m_Socket.ReceiveFrom(m_Arrived, SocketFlags.None, m_Sender) : null;
        }
        catch (SocketException exception)
        {
            return exception.SocketErrorCode == SocketError.WouldBlock ? null : 0;
        }
    }
}
