using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>What strangers may try on a server that stands on the internet. Two others play on, and lose nothing.</summary>
public sealed class AttackTests : RelayTest
{
    private const int MostConnections = 100;
    private const double SecondsOfEach = 1;

    private readonly INetTransport m_Host;
    private readonly INetTransport m_Guest;
    private readonly string m_Code;
    private readonly List<LinkPlayer> m_Players = [];

    // Where the strangers share an address with the players, they have the allowance of many.
    public AttackTests() : base(
        "--Limits:Connections", $"{MostConnections}", "--Limits:Links", "100000", "--Limits:LinksPerAddress", "100000", "--Limits:Questions", "10000000",
        "--Limits:PasswordTries", "100000")
    {
        (m_Host, m_Guest, m_Code) = Meet();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    public void IdleConnectionsShutNobodyElseOut(int addresses)
    {
        var strangers = new List<Socket>();
        PlayDuring(round =>
        {
            if (round < 300)
                strangers.Add(ConnectFrom(StrangersAddress(round % addresses)));
        });

        // This is the first question of a new connection, for which there would be no room.
        Server.SignIn();
        Until(() => strangers.Count(static stranger => !IsClosed(stranger)) <= MostConnections);
        strangers.ForEach(static stranger => stranger.Dispose());
    }

    [Fact]
    public void SilentHandshakesFromEverywhereShutNobodyElseOut()
    {
        var strangers = new List<SilentStranger>();
        PlayDuring(round =>
        {
            if (round < 200)
                strangers.Add(new SilentStranger(StrangersAddress(round % 40), Server.Get<Rooms>().UdpPort));
        });

        var (host, code) = OpenGame();
        Assert.Equal(NetEventKind.Connected, Next(Join(code)).Kind);
        Assert.Equal(NetEventKind.Connected, Next(host).Kind);
        Assert.True(strangers.Count(static stranger => stranger.IsHeard) > new ServerLimits().Handshakes);
        strangers.ForEach(static stranger => stranger.Dispose());
    }

    [Fact]
    public void ManyEntriesOfOneAddressHideNobodyElsesGame()
    {
        ListGame("Mara's game", "127.0.0.2", HostFrom("127.0.0.2"));
        ListGame("Ash's game", "127.0.0.3", HostFrom("127.0.0.3"));
        string code = HostFrom("127.0.0.4");
        for (int i = 0; i < 50; i++)
            ListGame("Free gold", "127.0.0.4", code);

        Assert.Equal(["Free gold", "Ash's game", "Mara's game", "Free gold"], SeenBy("somebody else").Take(4));
    }

    [Fact]
    public void CodesThatOneDoesNotHostHideNobodysGame()
    {
        string code = HostFrom("127.0.0.2");
        ListGame("Mara's game", "127.0.0.2", code);
        for (int i = 10; i < 70; i++)
            ListGame("Free gold", $"127.0.0.{i}", i % 2 == 0 ? "XX" : code);

        Assert.Equal(["Mara's game"], SeenBy("somebody else"));
    }

    [Fact]
    public void WhereTooManyAreListedMostPlayersStillSeeAnOlderGame()
    {
        ListGame("Mara's game", "127.0.0.2", HostFrom("127.0.0.2"));
        for (int i = 10; i < 45; i++)
            ListGame("Free gold", $"127.0.0.{i}", HostFrom($"127.0.0.{i}"));

        // Five of six, in the long run.
        Assert.InRange(Enumerable.Range(0, 100).Count(player => SeenBy($"{player}").Contains("Mara's game")), 60, 99);
    }

    [Fact]
    public void WhenAllIsFullACrowdMakesRoomAlsoWhileItTalks()
    {
        using var server = new TestServer(Time, "--Limits:Links", "50");
        for (int i = 0; i < 46; i++)
            Talk(server, $"127.0.0.{10 + i / 24}", $"vd_{i / 2}");
        Talk(server, "127.0.0.2", "friends");
        Talk(server, "127.0.0.3", "friends");
        string waiting = HostFrom("127.0.0.4", server);

        var newcomers = Enumerable.Range(0, 7).Select(i => HostFrom($"127.0.0.{100 + i}", server)).ToList();
        var rooms = server.Get<Rooms>();
        Assert.Equal(2, rooms.CountSeats("friends"));
        Assert.All([waiting, .. newcomers], code => Assert.Equal(1, rooms.CountSeats(code)));
    }

    [Fact]
    public void SeatsThatNobodyTakesFillNoGame()
    {
        var (host, code) = OpenGame();
        PlayDuring(_ => AskForSeat(code));

        Assert.Equal(NetEventKind.Connected, Next(Join(code)).Kind);
        Assert.Equal(NetEventKind.Connected, Next(host).Kind);
    }

    [Fact]
    public void LinksThatOnlyPingFillNoGame()
    {
        var (host, code) = OpenGame();
        var strangers = new List<LinkPlayer>();
        PlayDuring(round =>
        {
            if (round < 5)
                strangers.Add(new LinkPlayer(AskForSeat(code)));
            strangers.ForEach(static stranger => stranger.Send(LinkMessageKind.Ping, 0));
            Thread.Sleep(10);
        });

        Assert.Equal(NetEventKind.Connected, Next(Join(code)).Kind);
        Assert.Equal(NetEventKind.Connected, Next(host).Kind);

        // Now that somebody is in, the others are told that they wait in vain.
        host.Admit(1);
        Until(() => Server.Get<Rooms>().CountSeats(code) == 2);
        strangers.ForEach(static stranger => stranger.Dispose());
    }

    [Fact]
    public void WhoeverSpeaksWithoutGettingInMakesRoomForTheNext()
    {
        var (host, code) = OpenGame();
        using var stranger = new LinkPlayer(AskForSeat(code));
        PlayDuring(_ =>
        {
            stranger.Send(LinkMessageKind.Data, LinkMessage.HostNumber, 77);
            Thread.Sleep(10);
        });

        var guest = Join(code);
        Assert.Equal(NetEventKind.Connected, Next(guest, seconds: 0.005).Kind);
        Assert.Equal(NetEventKind.Connected, Next(host).Kind);
    }

    [Fact]
    public void NobodyHidesAnOpenGameFromTheList()
    {
        OnlineLobby.Open("Cellar", null, "Mara", m_Code);
        Until(() => OnlineLobby.Listed);
        string id = Assert.Single(Listed()).Id;
        PlayDuring(_ =>
        {
            Server.SignIn();
            Assert.Equal(HttpStatusCode.OK, Server.Ask("POST", $"lobbies/{id}/join", new { password = "" }).Status);
        });

        Assert.Single(Listed());
    }

    public override void Dispose()
    {
        m_Players.ForEach(static player => player.Dispose());
        base.Dispose();
    }

    private static IPAddress StrangersAddress(int number) => new([127, 0, 1, (byte)(number + 1)]);

    private static bool IsClosed(Socket socket) => socket.Poll(0, SelectMode.SelectRead);

    private Socket ConnectFrom(IPAddress address)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(address, 0));
        socket.Connect(IPAddress.Loopback, Server.Address.Url.Port);
        return socket;
    }

    private List<ListedLobby> Listed() => Server.Get<Lobbies>().List("somebody else", $"{NetProtocol.TransportId:x8}");

    private static Visitor From(TestServer server, string address) => new(address, server.Get<Origins>().Of(IPAddress.Parse(address)), "");

    /// <summary>Somebody at this address hosts a game.</summary>
    private string HostFrom(string address, TestServer? server = null)
    {
        server ??= Server;
        var (code, seat) = server.Get<Rooms>().OpenRelay(From(server, address));
        Link(seat);
        return code;
    }

    private void Talk(TestServer server, string address, string channel)
    {
        var player = Link(server.Get<Rooms>().JoinVoice(channel, "", From(server, address) with { Id = $"{m_Players.Count}" }));
        player.Send(LinkMessageKind.Data, 1, 77);
    }

    private LinkPlayer Link(LinkSeat seat)
    {
        var player = new LinkPlayer(seat);
        player.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(player.Next(LinkMessageKind.Status));
        m_Players.Add(player);
        return player;
    }

    private void ListGame(string name, string address, string code)
    {
        var host = From(Server, address);
        Server.Get<Lobbies>().Create(host.Id, host.Origin, new NewLobby(name, "1", "host", code));
    }

    private IEnumerable<string> SeenBy(string player) => Server.Get<Lobbies>().List(player, "1").Select(static game => game.Name);

    /// <summary>A stranger asks to join.</summary>
    private LinkSeat AskForSeat(string code)
    {
        Server.SignIn();
        return Server.Ask("POST", "relay/join", new { code }).Answer.Deserialize<LinkSeat>(JsonSerializerOptions.Web)!;
    }

    /// <summary>The two send each other one number after another, each only once, while a stranger does this again and again.</summary>
    private void PlayDuring(Action<int> attack)
    {
        long start = Stopwatch.GetTimestamp();
        var stranger = Task.Run(() =>
        {
            for (int round = 0; Stopwatch.GetElapsedTime(start).TotalSeconds < SecondsOfEach; round++)
                attack(round);
        });

        for (int number = 0; !stranger.IsCompleted; number++)
        {
            m_Guest.Send(0, NetChannel.Unreliable, BitConverter.GetBytes(number));
            Assert.Equal(number, BitConverter.ToInt32(Next(m_Host).Data));
            m_Host.Send(1, NetChannel.Unreliable, BitConverter.GetBytes(number));
            Assert.Equal(number, BitConverter.ToInt32(Next(m_Guest).Data));
        }

        Await(stranger);
    }

    /// <summary>Proves its address, as anybody can, and then says no more.</summary>
    private sealed class SilentStranger : IDatagramWay, IDisposable
    {
        private readonly Socket m_Socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 20_000 };
        private int m_Hellos;

        public SilentStranger(IPAddress address, int port)
        {
            m_Socket.Bind(new IPEndPoint(address, 0));
            m_Socket.Connect(IPAddress.Loopback, port);
            Record.Exception(() => SecureLink.Call(new LinkSeat { Host = "", Port = port, Identity = "nobody", Key = new byte[32] }, this));
        }

        /// <summary>The server has begun to shake hands.</summary>
        public bool IsHeard { get; private set; }

        public void Send(ReadOnlySpan<byte> datagram)
        {
            if (m_Hellos++ < 2)
                m_Socket.Send(datagram);
        }

        public int? Wait(Span<byte> into, int milliseconds)
        {
            int length = m_Socket.Receive(into);
            IsHeard = m_Hellos == 2;
            return IsHeard ? throw new IOException() : length;
        }

        public void Dispose() => m_Socket.Dispose();
    }
}
