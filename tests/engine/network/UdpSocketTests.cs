/*
 * Sends real datagrams between sockets on this machine and checks what arrives, what is dropped
 * and which calls answer false instead of throwing. Each test gets its own sender and receiver,
 * opened by Open and closed by Dispose. Arrival is not immediate, so tests read through Await,
 * which polls TryReceive until a datagram is there or five seconds are over.
 */
using System.Net;

namespace Veyldrift.Engine.Tests;

public sealed class UdpSocketTests : IDisposable
{
    private readonly UdpSocket m_Sender = Open(new() { AllowsBroadcast = true });
    private readonly UdpSocket m_Receiver = Open(new() { BufferBytes = 1 << 20 });

    /// <summary>
    /// Worked out on each use from the port that the receiver was given when it opened.
    /// </summary>
    private UdpAddress Receiver => UdpAddress.Loopback(m_Receiver.Port);

    public void Dispose()
    {
        m_Sender.Dispose();
        m_Receiver.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EmptyAndOverlongDatagramsDoNotSilenceThePort(bool mayUseSystem)
    {
        // The &= can only switch the property off; where it is false to begin with, both cases run
        // the same way.
        m_Receiver.ReceivesFromSystem &= mayUseSystem;
        foreach (byte[] datagram in new byte[][] { [], new byte[3000], [1, 2, 3], new byte[1201], new byte[1200] })
            Assert.True(m_Sender.Send(datagram, Receiver));

        // The empty and the 3000-byte datagram came first but are passed over. So is the one of
        // 1201 bytes, which exceeds the 1200-byte buffer, while 1200 fits exactly.
        var (good, sender) = Await(m_Receiver);
        Assert.Equal([1, 2, 3], good);
        Assert.Equal(UdpAddress.Loopback(m_Sender.Port), sender);
        Assert.Equal($"127.0.0.1:{m_Sender.Port}", sender.ToString());
        Assert.Equal(1200, Await(m_Receiver).Datagram.Length);
        Assert.False(m_Receiver.TryReceive(new byte[1200], out _, out _));
    }

    [Fact]
    public void AnUnreachablePortDoesNotSpoilTheNextAnswer()
    {
        var gone = Open(new());
        gone.Dispose();
        // A send to a closed port can come back as an error on the sender's next receive; that
        // must not hide the datagram that follows. Port is read after Dispose and has to stay
        // known.
        m_Receiver.Send([1], UdpAddress.Loopback(gone.Port));
        m_Sender.Send([2], Receiver);

        Assert.Equal([2], Await(m_Receiver).Datagram);
        Assert.False(gone.Send([1], Receiver));
        Assert.False(gone.TryReceive(new byte[8], out _, out _));
        // More than the 65,507 bytes that a UDP datagram over IPv4 can carry.
        Assert.False(m_Sender.Send(new byte[70_000], Receiver));
    }

    [Fact]
    public void ABroadcastReachesEveryListenerOfASharedPort()
    {
        Assert.SkipUnless(LocalNetwork.SeemsToReachInternet(), "Without a gateway a broadcast has no route.");
        using var first = Open(new() { ReusesAddress = true });
        // Both sockets must ask to share the port, and the second needs the port that the first
        // was given.
        using var second = Open(new() { Port = first.Port, ReusesAddress = true });

        Assert.True(m_Sender.Send([7], UdpAddress.Broadcast(first.Port)));
        Assert.Equal([7], Await(first).Datagram);
        Assert.Contains(Await(second).Sender.HostText, LocalNetwork.ListAddresses().Select(static address => address.Text));
    }

    [Fact]
    public void TakenAndImpossiblePortsAreRefusedWithAText()
    {
        // The receiver holds the first port. Zero is refused when asked for, although a socket
        // opened without naming a port gets a free one.
        foreach (int port in new[] { m_Receiver.Port, 0, -1, 65536 })
        {
            Assert.False(UdpSocket.TryOpen(new() { Port = port }, out _, out string error));
            Assert.NotEmpty(error);
        }
    }

    [Theory]
    [InlineData(" 192.168.0.7 ", 47780, "192.168.0.7:47780")]
    [InlineData("localhost", 1, "127.0.0.1:1")]
    [InlineData("192.168.0.7", 65536, null)]
    [InlineData("::1", 1, null)]
    [InlineData("", 1, null)]
    public async Task AddressesAreResolved(string host, int port, string? expected)
    {
        var (address, error) = await UdpAddress.ResolveAsync(host, port);

        // An empty error means success. Blanks around the host are trimmed, and an IPv6 address is
        // refused.
        Assert.Equal(expected, error.Length == 0 ? address.ToString() : null);
    }

    [Fact]
    public void OwnAddressesLeaveOutLoopback() =>
        Assert.DoesNotContain(LocalNetwork.ListAddresses(), address => IPAddress.IsLoopback(IPAddress.Parse(address.Text)));

    private static UdpSocket Open(UdpOptions options)
    {
        // The error text becomes the message of the failed assertion.
        Assert.True(UdpSocket.TryOpen(options, out var socket, out string error), error);
        return socket;
    }

    private static (byte[] Datagram, UdpAddress Sender) Await(UdpSocket socket)
    {
        // The lambda writes length and sender on each poll, so after success they belong to the
        // datagram in the buffer. Slicing copies just the bytes received.
        var (buffer, length, sender) = (new byte[1200], 0, default(UdpAddress));
        Assert.True(SpinWait.SpinUntil(() => socket.TryReceive(buffer, out length, out sender), TimeSpan.FromSeconds(5)));
        return (buffer[..length], sender);
    }
}
