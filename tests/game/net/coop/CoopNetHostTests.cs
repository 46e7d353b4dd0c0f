/*
 * Runs a co-op host through the comings and goings of its guest: greeting, refusal, passwords,
 * silence and closing. Each test opens the host with HostGame, joins with Connect, speaks through
 * Say and SayHello and checks what Hear brings back. Class and password are said before the hello
 * here, as the hello is what brings the welcome or the refusal. Answer packs one such attempt into
 * a single result for the password tests.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

public sealed class CoopNetHostTests : OnlineTest
{
    [Fact]
    public void AGuestGetsAHeroAndLeavesNothingBehind()
    {
        HostGame();
        // Two visits, so that anything the first guest left behind would spoil the second.
        for (int visit = 0; visit < 2; visit++)
        {
            Connect();
            Say(CoopMessage.SetClass, body => body.String("plague"));
            // Angle brackets and the line break are dropped from the name and the letters kept, so
            // this one becomes "bKaya/b".
            SayHello(Hello.OfThisDevice() with { PlayerName = "<b>Kaya</b>\n" });
            Assert.Equal(NetIdentity.PlayerName, Hear(CoopMessage.Welcome).String());
            Assert.StartsWith("vd_", Hear(CoopMessage.VoiceChannel).String());
            Assert.Equal("bKaya/b", Session.GuestName);
            Assert.Same(Session, Party.Friend.Screen);
            Assert.True(Party.IsPair && Party.Friend.IsOnline);

            Other.Shutdown("left");
            StepUntil(() => !Session.HasGuest);
            Step();
            Assert.False(Party.IsPair || Party.Friend.IsOnline);
            Assert.Null(Party.Friend.Screen);
            Assert.Null(Party.Friend.Service<IInventoryService>());
            Assert.False(NetHooks.Active);
        }
    }

    [Theory]
    [InlineData(-1, "")]
    [InlineData(1, "")]
    [InlineData(0, "X")]
    public void AnotherVersionIsRefused(int newer, string versionEnd)
    {
        HostGame();
        Connect();
        var own = Hello.OfThisDevice();
        // One protocol lower, one higher, or the same protocol with a longer app version: each is
        // refused.
        SayHello(own with { Protocol = (uint)(own.Protocol + newer), AppVersion = Device.AppVersion + versionEnd });

        Assert.Equal("ui.net.refused_version", Hear(CoopMessage.Refused).String());
        Assert.False(Party.IsPair);
    }

    [Fact]
    public void WhoeverSaysNothingMakesRoomForTheNext()
    {
        HostGame();
        Connect();
        Step(60, seconds: 0.2);
        StepUntil(() => Lost is not null);

        Connect();
        SayHello(Hello.OfThisDevice());
        Hear(CoopMessage.Welcome);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGameWithAPasswordAsksForIt(bool isListed)
    {
        CoopNetHost.ListPublic = isListed;
        HostGame("open sesame");

        Assert.Equal("ui.net.wrong_password", Answer(null));
        // Near misses: the same start, one letter too many, the end alone.
        Assert.All(["open barley", "open semsame", "sesame"], wrong => Assert.Equal("ui.net.wrong_password", Answer(wrong)));
        Assert.Null(Answer("open sesame"));
    }

    [Fact]
    public void NobodyGetsToTryManyPasswords()
    {
        HostGame("open sesame");
        // The sequence is lazy, so each try runs as the assertion asks for it; within 15 of them
        // the refusal must turn into "too often".
        Assert.Contains("ui.net.too_often", Enumerable.Range(0, 15).Select(number => Answer($"{number}")));
        // Even the right password is refused until time has passed.
        Assert.Equal("ui.net.too_often", Answer("open sesame"));

        Step(300, seconds: 0.2);
        Assert.Null(Answer("open sesame"));
    }

    [Fact]
    public void ClosingEndsEverythingOnceAndAtOnce()
    {
        bool ranInBackground = App.RunsInBackground;
        HostGame();
        int port = Session.Port;
        Connect();
        SayHello(Hello.OfThisDevice());
        Hear(CoopMessage.Welcome);
        // This hold is the test's own: closing the host must not end it, and Release brings the
        // old setting back.
        NetBackground.Hold();

        CoopNetHost.Close();
        CoopNetHost.Close();
        Assert.False(CoopNetHost.Hosting);
        // The port must be free again without a single step after Close.
        Assert.True(UdpSocket.TryOpen(new() { Port = port }, out var next, out _));
        next.Dispose();
        Step(2);

        Assert.True(App.RunsInBackground);
        NetBackground.Release();
        Assert.Equal(ranInBackground, App.RunsInBackground);
        StepUntil(() => Lost == "host left");
    }

    /// <summary>Why the host does not let in whoever knows this password; none if it does.</summary>
    private string? Answer(string? password)
    {
        // Each try is a new connection. One that succeeds leaves its guest in the game, so it
        // comes last in a test.
        Connect();
        if (password is not null)
            Say(CoopMessage.Password, body => body.Raw(GamePassword.KeyOf(password).Result));
        SayHello(Hello.OfThisDevice());
        StepUntil(() => Session.HasGuest || HasHeard(CoopMessage.Refused));
        return Session.HasGuest ? null : Hear(CoopMessage.Refused).String();
    }
}
