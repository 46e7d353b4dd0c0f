/*
 * Runs hosted games against a test server and checks when they have a code, when they are listed
 * and what the host is told. Some tests drive m_Game themselves: Play ticks its link and then the
 * game until a condition holds. The others go through CoopNetHost or CoopNetGuest. OnlineLobby and
 * OnlineServer are static and so shared by the game and the test; OnlineServer.Use points them at
 * another server. Pauses are passed by moving Time.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Server.Tests;

/// <summary>A hosted game, as friends on the internet can or cannot reach it.</summary>
public sealed class InternetGameTests : ServerTest
{
    private static readonly InternetGame.ListEntry s_Entry = new("Cellar", Password: null);

    // How the encryption says that a handshake has failed.
    private static readonly byte[] s_Failure = [21, 0xFE, 0xFD, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 2, 40];

    private readonly List<string> m_Notices = [];
    private readonly InternetGame m_Game;

    public InternetGameTests() => m_Game = new(m_Notices.Add);

    [Fact]
    public void AfterAnOutageItIsBackUnderANewCodeAndTheHostIsToldOfBoth()
    {
        m_Game.Open(s_Entry);
        Play(() => m_Game.Code is not null && OnlineLobby.Listed);
        string code = m_Game.Code!;
        Assert.Empty(m_Notices);

        Server.Stop();
        // The pauses are 5, 10 and 20 seconds. In each round a tick at half the pause starts
        // nothing and a tick at its end starts the next attempt. However many attempts fail, the
        // host gets a single notice of the outage.
        for (int pause = 5; pause <= 20; pause *= 2)
        {
            Play(() => m_Game is { Error: "ui.net.relay_offline", IsPending: false });
            Assert.Null(m_Game.Code);
            Assert.False(OnlineLobby.Listed);
            Assert.Single(m_Notices);

            // Each time it waits longer.
            Time.Advance(0.5 * pause);
            m_Game.Tick();
            Assert.False(m_Game.IsPending);
            Time.Advance(0.5 * pause);
            m_Game.Tick();
            Assert.True(m_Game.IsPending);
        }

        // The third round has left an attempt pending against the stopped server. It has to fail
        // before the client is pointed at the new one.
        Play(() => !m_Game.IsPending);
        using var server = new TestServer(Time);
        OnlineServer.Use(server.Address);
        // This leap has to be longer than the pause that follows the one of 20 seconds.
        Time.Advance(60);
        Play(() => m_Game.Code is not null && OnlineLobby.Listed);
        Assert.NotEqual(code, m_Game.Code);
        Assert.Equal(2, m_Notices.Count);
        Assert.Contains(m_Game.Code!, m_Notices[1]);
        m_Game.Close();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatCouldNotBeListedIsListedLaterOrWhenThePlayerAsks(bool asks)
    {
        // Enough for a sign-in and a code, but not for the list as well.
        using var server = new TestServer(Time, "--Limits:Questions", "27");
        OnlineServer.Use(server.Address);
        m_Game.Open(s_Entry);
        Play(() => m_Game.Code is not null && OnlineLobby.ListError is not null);

        // The server's allowance grows with its clock, so after this leap there is enough for the
        // listing.
        Time.Advance(30);
        if (asks)
            OnlineLobby.Retry();

        // The game itself stands still, or it would miss its link after this leap, and ask for another code instead.
        Until(() =>
        {
            // The lobby is ticked only where nobody asks. In the other case the listing can come
            // from Retry alone.
            if (!asks)
                OnlineLobby.Tick();
            return OnlineLobby.Listed;
        });
        Assert.Null(OnlineLobby.ListError);
        m_Game.Close();
    }

    [Fact]
    public void WhereNoDatagramsComeThroughThereIsNoCodeButAReason()
    {
        using var wall = UdpSocket.TryOpen(new UdpOptions(), out var socket, out _) ? socket : null!;
        var rooms = Server.Get<Rooms>();
        int port = rooms.UdpPort;
        // Seats now name the wall's port, so the handshake goes to a socket that only this test
        // reads. The real port is kept in a local variable for the second opening.
        rooms.UdpPort = wall.Port;
        m_Game.Open(s_Entry);
        Play(() =>
        {
            Assert.Null(m_Game.Code);
            // Each datagram is answered with a failure, which ends the attempt without waiting for
            // a timeout.
            if (wall.TryReceive(new byte[SecureLink.BufferBytes], out _, out var sender))
                wall.Send(s_Failure, sender);
            return !m_Game.IsPending;
        });
        Assert.Equal("ui.net.relay_offline", m_Game.Error);
        Assert.False(OnlineLobby.Listed);

        // It waits for the player to press "Retry".
        Time.Advance(600);
        // Ten minutes later a tick still starts nothing, unlike after an outage, where the game
        // had already had a code. This failure shows in Error alone, and m_Notices stays empty to
        // the end.
        m_Game.Tick();
        Assert.False(m_Game.IsPending);
        rooms.UdpPort = port;
        m_Game.Open(s_Entry);
        Play(() => m_Game.Code is not null);
        Assert.Empty(m_Notices);
        m_Game.Close();
    }

    [Fact]
    public void AGameThatIsNotPublicHasACodeAndStandsInNoList()
    {
        CoopNetHost.ListPublic = false;
        Assert.True(CoopNetHost.Open(out string error), error);
        CoopNetHost.Instance!.OpenInternet();
        Until(static () => CoopNetHost.Instance!.Code is not null);

        // Time enough for it to get there.
        for (int question = 0; question < 5; question++)
            Await(OnlineLobby.ListAsync());
        Assert.False(OnlineLobby.Listed);
    }

    [Fact]
    public void AGameHasRoomInTheListAgainOnceItsGuestHasGone()
    {
        Profile.Load();
        ContentDB.EnsureInitialized();
        var heroes = new PlayerFactory();
        GameServices.Register<IPlayerFactory>(heroes);
        new SceneObject("Coop").Add<CoopService>();
        heroes.Spawn("knight", Vector2.Zero, null);
        Assert.True(CoopNetHost.Open(out string error), error);
        CoopNetHost.Instance!.OpenInternet();
        Until(IsSeen);

        using var guest = new UdpTransport(NetProtocol.TransportId, maxPeers: 1);
        Assert.True(guest.StartClient(UdpAddress.Loopback((ushort)CoopNetHost.Instance.Port), out error), error);
        // The guest's transport moves only when ticked. Its first event is taken as the sign that
        // it is connected and can send its hello.
        Until(() =>
        {
            guest.Tick();
            return guest.TryDequeue(out _);
        });
        var hello = new NetWriter();
        hello.Byte((byte)CoopMessage.Hello);
        Hello.OfThisDevice().Write(hello);
        guest.Send(0, NetChannel.Reliable, hello.Written);
        // The hello makes the guest a member and the game full, which takes it off the list.
        Until(() =>
        {
            guest.Tick();
            return !IsSeen();
        });

        guest.Shutdown("left");
        Until(IsSeen);

        // The server is asked directly, under a name that is not the host's, because a host does
        // not see its own game. The version is the transport's number as eight hexadecimal digits.
        bool IsSeen() => Server.Get<Lobbies>().List("somebody else", $"{NetProtocol.TransportId:x8}").Count > 0;
    }

    [Fact]
    public void WhoeverMistypesACodeCanTryAgain()
    {
        List<string> failures = [];
        // The second try starts only after the first has reported its failure. If a failed join
        // blocked the next one, the count would never reach 2.
        for (int tries = 1; tries <= 2; tries++)
        {
            CoopNetGuest.JoinCode("66666666", failures.Add);
            Until(() => failures.Count == tries);
        }

        Assert.All(failures, static key => Assert.Equal(OnlineRelay.UnknownCodeKey, key));
    }

    /// <summary>
    /// The link is null until the game has one, so only the game is ticked at first.
    /// </summary>
    private void Play(Func<bool> isReached) => Until(() =>
    {
        m_Game.Link?.Tick();
        m_Game.Tick();
        return isReached();
    });
}
