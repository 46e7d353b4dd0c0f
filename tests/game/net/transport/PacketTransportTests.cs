/*
 * Runs PacketTransport over Wires, a list of datagrams in memory, instead of sockets. Run moves
 * the shared clock by a sixtieth of a second and ticks host and clients; what they send lands in
 * Wires and is taken out by the receiver's LinkReceive. Tests read the outcome with Events, which
 * empties the queue, so an early call often just discards the Connected event. The host has room
 * for one peer, and m_Client takes that place in the first Run. TwoSocketsOfThisMachineMeet alone
 * uses real sockets and real time.
 */
using System.Runtime.InteropServices;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>A host and its clients over a link in memory that loses, doubles and shuffles, on a clock of their own.</summary>
public sealed class PacketTransportTests : GameTest
{
    private const uint Protocol = 77;

    private readonly Wires m_Wires = new();
    private readonly MemoryTransport m_Host;
    private MemoryTransport m_Client;

    public PacketTransportTests()
    {
        m_Host = new MemoryTransport(m_Wires, address: 1, Protocol).AsHost();
        m_Client = new MemoryTransport(m_Wires, address: 2, Protocol).AsClientOf(1);
    }

    [Theory]
    [InlineData(0.0)]
    [InlineData(0.3)]
    public void MessagesOfAnyLengthArriveOnceAndInOrder(double trouble)
    {
        m_Wires.Trouble = trouble;
        Run(2);
        Assert.Contains(Events(m_Client), happened => happened.Kind == NetEventKind.Connected);

        // The 3 after 900,000 bytes must wait until the long message is complete. A lost, doubled
        // or overtaking message would change the list of lengths compared below.
        int[] lengths = [0, 1, 1150, 1151, 2301, 900_000, 3];
        foreach (int length in lengths)
            m_Client.Send(0, NetChannel.Reliable, MessageOf(length));
        Run(trouble > 0 ? 40 : 5);

        var arrived = Events(m_Host).Where(happened => happened.Kind == NetEventKind.Message).Select(happened => happened.Data!).ToList();
        Assert.Equal(lengths, arrived.Select(data => data.Length));
        Assert.All(arrived, data => Assert.True(data.AsSpan().SequenceEqual(MessageOf(data.Length))));
    }

    [Fact]
    public void ANarrowLineIsNotChokedByRepetitions()
    {
        Run(0.1);
        Events(m_Client);
        // Two datagrams in each of 360 frames make about 720 in six seconds. For 300,000 bytes
        // each has to bring 417 on average, so a line filled with repetitions would not finish in
        // time.
        m_Wires.Room = 2;
        m_Host.Send(1, NetChannel.Reliable, MessageOf(300_000));
        Run(6);
        Assert.Equal(300_000, Assert.Single(Events(m_Client)).Data!.Length);
    }

    [Fact]
    public void AWrongVersionAndAFullHouseAreRefusedAndSilenceEndsATry()
    {
        Run(0.1);
        // The host is full here too, so a wrong version is judged before the lack of room.
        AssertRefused(new MemoryTransport(m_Wires, address: 3, Protocol + 1).AsClientOf(1), "refused: version");
        AssertRefused(new MemoryTransport(m_Wires, address: 4, Protocol).AsClientOf(1), "refused: full");
        AssertRefused(new MemoryTransport(m_Wires, address: 5, Protocol).AsClientOf(99), "timeout");
        Assert.True(m_Client.Running);
    }

    [Fact]
    public void NobodyElseCanSpeakForAPeerOrEndItsGame()
    {
        Run(0.1);
        Events(m_Client);
        // These bear the host's address and the opening two bytes, but the host's transport did
        // not make them; none may cause an event or end the connection.
        foreach (byte kind in new byte[] { 3, 4, 7, 9 })
            m_Wires.Send(from: 1, to: 2, [0x56, 0x44, kind, 1, 2, 3, 4, 0]);
        m_Wires.Send(from: 1, to: 2, [0x56, 0x44]);
        Run(0.1);

        Assert.Empty(Events(m_Client));
        Assert.True(m_Client.Running);
    }

    [Fact]
    public void DamagedDatagramsStopNobodyFromPlaying()
    {
        const int Datagrams = 20_000;

        var random = new Random(3);
        Run(0.1);
        for (int sent = 0; sent < Datagrams; sent++)
        {
            // Damage may end the client's connection; a new one from the same address then takes
            // over, so the test goes on.
            if (!m_Client.Running)
                m_Client = new MemoryTransport(m_Wires, address: 2, Protocol).AsClientOf(1);
            m_Client.Send(0, NetChannel.Reliable, MessageOf(random.Next(3000)));
            m_Wires.Damage(random);
            Run(1.0 / 60);
            Events(m_Host);
            Events(m_Client);
        }

        m_Client.Shutdown("left");
        // Long enough for the host to drop the old peer by silence alone, as its only place must
        // be free for the next client.
        Run(9);
        Events(m_Host);
        var honest = new MemoryTransport(m_Wires, address: 8, Protocol).AsClientOf(1);
        Run(0.1, honest);
        honest.Send(0, NetChannel.Reliable, MessageOf(2000));
        Run(0.1, honest);
        Assert.Equal(MessageOf(2000), Events(m_Host)[^1].Data);
    }

    [Fact]
    public void ASilentPeerIsDroppedOnceAndAByeTellsTheOtherSide()
    {
        Run(0.1);
        Events(m_Host);
        m_Client.Disconnect(0, "left");
        Run(0.1);
        Assert.Equal("left", Assert.Single(Events(m_Host)).Reason);

        var second = new MemoryTransport(m_Wires, address: 6, Protocol).AsClientOf(1);
        Run(0.1, second);
        Events(m_Host);
        m_Wires.Trouble = 1;
        // The second client is not ticked here and every datagram is lost, so the host hears
        // nothing; it must report this once and not again in later frames.
        Run(8.2);
        Assert.Equal("timeout", Assert.Single(Events(m_Host)).Reason);
    }

    [Fact]
    public void AMessageBeyondTheLimitsIsNotSent()
    {
        Run(0.1);
        Events(m_Host);
        // A reliable message that is too long throws, while an unreliable one is dropped without
        // an exception.
        Assert.Throws<ArgumentOutOfRangeException>(() => m_Client.Send(0, NetChannel.Reliable, new byte[PacketTransport.MaxMessage + 1]));
        m_Client.Send(0, NetChannel.Unreliable, new byte[PacketTransport.MaxUnit + 1]);
        Run(0.1);
        Assert.Empty(Events(m_Host));
    }

    [Fact]
    public void TwoSocketsOfThisMachineMeet()
    {
        using var host = new UdpTransport(Protocol, maxPeers: 1);
        using var guest = new UdpTransport(Protocol, maxPeers: 1);
        Assert.True(host.StartHost(port: null, out _));
        Assert.True(guest.StartClient(UdpAddress.Loopback((ushort)host.LocalPort), out _));

        // These transports do not run on the clock of Wires, so the wait is in real time and Meets
        // ticks both on each try.
        Assert.True(SpinWait.SpinUntil(() => Meets(host, guest), TimeSpan.FromSeconds(10)));
    }

    private static bool Meets(UdpTransport host, UdpTransport guest)
    {
        guest.Tick();
        host.Tick();
        return Events(guest).Exists(happened => happened.Kind == NetEventKind.Connected);
    }

    /// <summary>
    /// The content follows from the length alone, so the expected bytes can be rebuilt from what
    /// arrived: length 3 gives 3, 4 and 5 times 31, which is 93, 124 and 155. Larger products keep
    /// their low byte.
    /// </summary>
    private static byte[] MessageOf(int length) => [.. Enumerable.Range(length, length).Select(number => (byte)(number * 31))];

    private static List<NetEvent> Events(PacketTransport transport)
    {
        var events = new List<NetEvent>();
        while (transport.TryDequeue(out var happened))
            events.Add(happened);
        return events;
    }

    private void AssertRefused(MemoryTransport client, string reason)
    {
        Run(6.2, client);
        Assert.Equal(reason, Assert.Single(Events(client)).Reason);
        Assert.False(client.Running);
    }

    private void Run(double seconds, params MemoryTransport[] others)
    {
        for (double end = m_Wires.Time + seconds; m_Wires.Time < end;)
        {
            // Time moves before the ticks, and the host goes first: the client can read what it
            // sends in the same frame, while the client's answer waits for the next.
            m_Wires.Time += 1.0 / 60;
            m_Host.Tick();
            m_Client.Tick();
            foreach (var other in others)
                other.Tick();
        }
    }

    private sealed class Wires
    {
        private readonly Random m_Random = new(5);
        private readonly List<(ulong From, ulong To, byte[] Datagram)> m_Travelling = [];

        public double Time { get; set; }

        /// <summary>How likely a datagram is to be lost, and as likely to be doubled or to overtake others.</summary>
        public double Trouble { get; set; }

        /// <summary>How many datagrams reach each side in a frame; what is more is lost.</summary>
        public int Room { get; set; } = int.MaxValue;

        public void Send(ulong from, ulong to, byte[] datagram)
        {
            // With Trouble at 0.3, three in ten datagrams vanish; of the rest, three in ten are
            // put at a random place in the queue and three in ten come twice. At 1 nothing gets
            // through, as NextDouble stays below 1.
            if (m_Random.NextDouble() < Trouble || m_Travelling.Count(travelling => travelling.To == to) >= Room)
                return;

            int place = m_Random.NextDouble() < Trouble ? m_Random.Next(m_Travelling.Count + 1) : m_Travelling.Count;
            m_Travelling.Insert(place, (from, to, datagram));
            if (m_Random.NextDouble() < Trouble)
                m_Travelling.Add((from, to, datagram));
        }

        /// <summary>Changes one byte of all that is on its way, behind what opens every datagram, or cuts it there.</summary>
        public void Damage(Random random)
        {
            // By reference, since the entries are values and a change to a copy would be lost.
            foreach (ref var travelling in CollectionsMarshal.AsSpan(m_Travelling))
            {
                // Needs a datagram of more than two bytes. With 10 the place is 2 to 9, and a cut
                // there leaves that many bytes.
                int place = random.Next(2, travelling.Datagram.Length);
                if (random.Next(4) == 0)
                    travelling.Datagram = travelling.Datagram[..place];
                else
                    travelling.Datagram[place] = (byte)random.Next(256);
            }
        }

        public bool TryTake(ulong to, out ulong from, out byte[] datagram)
        {
            // The first for this receiver, so the order in the list is the order of arrival. With
            // none, an empty array is given, which LinkReceive can copy without asking.
            int index = m_Travelling.FindIndex(entry => entry.To == to);
            (from, datagram) = index < 0 ? (0, []) : (m_Travelling[index].From, m_Travelling[index].Datagram);
            if (index >= 0)
                m_Travelling.RemoveAt(index);
            return index >= 0;
        }
    }

    private sealed class MemoryTransport(Wires wires, ulong address, uint protocol) : PacketTransport(protocol, maxPeers: 1)
    {
        private bool m_IsOpen = true;

        protected override bool LinkOpen => m_IsOpen;

        protected override double Now => wires.Time;

        public MemoryTransport AsHost()
        {
            BeginHost();
            return this;
        }

        public MemoryTransport AsClientOf(ulong host)
        {
            BeginClient(host);
            return this;
        }

        protected override void LinkSend(ulong to, ReadOnlySpan<byte> datagram) => wires.Send(address, to, datagram.ToArray());

        protected override bool LinkReceive(byte[] buffer, out int length, out ulong from)
        {
            bool found = wires.TryTake(address, out from, out byte[] datagram);
            datagram.CopyTo(buffer, 0);
            length = datagram.Length;
            return found;
        }

        protected override void LinkClose() => m_IsOpen = false;
    }
}
