/*
 * Starts a relay server as a separate process and loads it with 100 games of two links each for
 * ten seconds. Carry opens the links, splits them between two threads and lets each Load send
 * timestamped datagrams and receive those of the partners. The delays and the server's processor
 * time are evaluated once both threads have ended. StartServer has to come before OpenLinks, since
 * it sets the address that the sign-in and the relay calls use.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using Veyldrift.Net;

namespace Veyldrift.Bench;

/// <summary>How much one server carries. It has a process of its own, so that its share of the machine can be told.</summary>
internal static class RelayBenchmark
{
    private const int Games = 100;
    private const int Threads = 2;
    private const int DatagramsPerLinkAndSecond = 100;
    private const int DatagramBytes = 1160;
    private const double Seconds = 10;

    [Benchmark("relay", "200 links, 20,000 datagrams a second for 10 seconds through a server")]
    private static void Carry()
    {
        string data = Directory.CreateTempSubdirectory().FullName;
        using var server = StartServer(data);
        try
        {
            var links = OpenLinks();
            // Read after the links are open, so that opening them is not charged to the load.
            var before = server.TotalProcessorTime;
            // Halving the index keeps both links of a game together: links 0 and 1 go to part 0, 2
            // and 3 to part 1, 4 and 5 to part 0. Each link and each Load's results belong to one
            // thread and need no lock.
            var loads = Enumerable.Range(0, Threads).Select(part => new Load([.. links.Where((_, index) => index / 2 % Threads == part)])).ToList();
            var threads = loads.ConvertAll(load => new Thread(load.Run));
            threads.ForEach(static thread => thread.Start());
            threads.ForEach(static thread => thread.Join());

            double sent = loads.Sum(static load => load.Sent);
            var delays = loads.SelectMany(static load => load.Delays).Order().ToList();
            Measure.Print("datagrams sent", sent / Seconds, "a second");
            // Each datagram heard adds one delay, so the missing delays are the losses: 200,000
            // sent and 199,900 heard make 0.05 %.
            Measure.Print("lost", 100 * (sent - delays.Count) / sent, "%", goal: 0.1);
            Measure.Print("median delay", delays[delays.Count / 2], "ms", goal: 1);
            Measure.Print("99 of 100 are quicker than", delays[delays.Count * 99 / 100], "ms");
            // Processor seconds for each second of load: 5 seconds over the 10 are half a core.
            Measure.Print("server", (server.TotalProcessorTime - before).TotalSeconds / Seconds, "cores", goal: 1);
        }
        finally
        {
            // The process must be gone before its folder is deleted, because files it holds open
            // can block that.
            server.Kill();
            server.WaitForExit();
            Directory.Delete(data, recursive: true);
        }
    }

    /// <summary>Ready, and the one that the game asks.</summary>
    private static Process StartServer(string data)
    {
        // Port 0 lets the system pick a free port, so the address has to be read from the server's
        // output. All 200 links come from one machine, hence the high limits.
        string[] options =
        [
            "--Port", "0", "--Data", data, "--RelayHost", "127.0.0.1",
            "--Limits:Questions", "999999", "--Limits:LinksPerAddress", "9999", "--Limits:Datagrams", "999999",
        ];
        var server = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Veyldrift.Server"), options)
        {
            RedirectStandardOutput = true,
        })!;
        // Waits for the first line, whose last word must be the address; anything else ends the
        // benchmark with an exception.
        string line = server.StandardOutput.ReadLine() ?? "";
        if (!OnlineAddress.TryParse(line.Split(' ')[^1], out var address, out string error))
            throw new InvalidOperationException(error);

        OnlineServer.Use(address);
        return server;
    }

    /// <summary>Host and guest of each game side by side.</summary>
    private static List<Player> OpenLinks()
    {
        var links = new List<Player>();
        OnlineRelay.SignIn().GetAwaiter().GetResult();
        for (int game = 0; game < Games; game++)
        {
            var (code, seat) = OnlineServer.OpenRelayAsync().GetAwaiter().GetResult();
            // The host writes to the first guest and the guest to the host. Carry relies on the
            // two standing next to each other in the list.
            links.Add(new Player(seat, partner: LinkMessage.HostNumber + 1));
            links.Add(new Player(OnlineServer.JoinRelayAsync(code).GetAwaiter().GetResult(), LinkMessage.HostNumber));
            links[^1].Greet();
        }

        return links;
    }

    private sealed class Player
    {
        private readonly ServerWay m_Way;
        private readonly byte[] m_Message = new byte[LinkMessage.HeaderBytes + DatagramBytes];

        public Player(LinkSeat seat, int partner)
        {
            if (!UdpSocket.TryOpen(new UdpOptions { BufferBytes = 1 << 20 }, out var socket, out string error))
                throw new InvalidOperationException(error);

            m_Way = new ServerWay(seat, socket);
            Link = SecureLink.Call(seat, m_Way);
            // The header is written once; Send later replaces only the eight bytes behind it.
            new LinkMessage(LinkMessageKind.Data, (ushort)partner).Write(m_Message);
        }

        public SecureLink Link { get; }

        /// <summary>
        /// A random start within the first 10 ms keeps the 200 links from sending in one burst.
        /// </summary>
        public double NextSend { get; set; } = Random.Shared.NextDouble() / DatagramsPerLinkAndSecond;

        /// <summary>The host does not hear of a guest who says nothing.</summary>
        public void Greet() => Link.Send(m_Message.AsSpan(0, LinkMessage.HeaderBytes));

        public void Send()
        {
            BinaryPrimitives.WriteInt64LittleEndian(m_Message.AsSpan(LinkMessage.HeaderBytes), Stopwatch.GetTimestamp());
            Link.Send(m_Message);
        }

        public bool TryReceive(byte[] buffer, out int length) => m_Way.TryReceive(buffer, out length);
    }

    private sealed class Load(List<Player> players)
    {
        private readonly byte[] m_Datagram = new byte[SecureLink.BufferBytes];
        private readonly byte[] m_Message = new byte[SecureLink.BufferBytes];

        public int Sent { get; private set; }

        /// <summary>
        /// Has room for all 200,000 delays, so the list does not have to grow during the run.
        /// </summary>
        public List<double> Delays { get; } = new((int)(Seconds * DatagramsPerLinkAndSecond * 2 * Games));

        public void Run()
        {
            const double LastMoments = 0.5;
            long start = Stopwatch.GetTimestamp();
            // Polls without sleeping. Sending ends after ten seconds, and the last half second
            // only collects late datagrams; what comes later counts as lost.
            for (double now = 0; now < Seconds + LastMoments; now = Stopwatch.GetElapsedTime(start).TotalSeconds)
            {
                foreach (var player in players)
                {
                    if (now >= player.NextSend && now < Seconds)
                    {
                        // Counts on from the planned time and not from now, so delays do not lower
                        // the rate: planned for 0.004 and sent at 0.006, the next is due at 0.014.
                        player.NextSend += 1.0 / DatagramsPerLinkAndSecond;
                        player.Send();
                        Sent++;
                    }

                    while (player.TryReceive(m_Datagram, out int length))
                        Hear(player, length);
                }
            }
        }

        private void Hear(Player player, int length)
        {
            // Drops what carries no data behind the header, such as the guest's greeting, which
            // has no timestamp to read.
            if (player.Link.Read(m_Datagram.AsSpan(0, length), m_Message) is not > LinkMessage.HeaderBytes || m_Message[0] != (byte)LinkMessageKind.Data)
                return;

            long sentAt = BinaryPrimitives.ReadInt64LittleEndian(m_Message.AsSpan(LinkMessage.HeaderBytes));
            // Sender and receiver share this process and so its clock. The delay includes the wait
            // until the loop polls the socket.
            Delays.Add(Stopwatch.GetElapsedTime(sentAt).TotalMilliseconds);
        }
    }
}
