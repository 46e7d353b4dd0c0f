/*
 * Checks what the logs give away and when the game accepts a server. The first test walks through
 * relay, lobby and voice, with wrong answers among them, and then searches the game's log and the
 * server's for the values used. The others change the expected certificate or move the shared
 * clock, and look at what the next question brings.
 */
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>What must stand in no log, and who is not to be trusted.</summary>
public sealed class SecretTests : ServerTest
{
    [Fact]
    public void NeitherLogHoldsASecret()
    {
        var hosted = Await(OnlineRelay.HostAsync());
        using var transport = hosted.Transport!;
        OnlineLobby.Open("Cellar", "moth-and-flame", "Mara", hosted.Code);
        Until(() => OnlineLobby.Listed);
        string channel = OnlineVoice.NewChannel();
        var seat = Await(OnlineServer.JoinVoiceAsync(channel, "Mara"));
        OnlineVoice.Join(channel, "Mara");
        Until(() => OnlineVoice.InChannel);
        Await(OnlineServer.SignInAsync());
        var game = Assert.Single(Await(OnlineLobby.ListAsync()).Games);
        Await(OnlineLobby.CodeOfAsync(game, "moth-and-smoke"));
        Await(OnlineRelay.JoinAsync("BCDF6789"));
        // Gives Server.Token its value, which is searched for below.
        Server.SignIn();
        Server.Ask("POST", "voice/join", new { channel, name = 5 });
        // Stopped before the search, so that the lines of the shutdown are searched too.
        Server.Stop();

        // "moth-and" begins both the right password and the wrong one, so one entry covers the
        // two.
        string[] secrets = [hosted.Code!, "BCDF6789", "moth-and", channel, Server.Token!, Convert.ToHexString(seat.Key), seat.Identity];
        Assert.All(secrets, secret =>
        {
            Assert.DoesNotContain(Logged, line => line.Message.Contains(secret, StringComparison.OrdinalIgnoreCase));
            Assert.DoesNotContain(Server.Log.Lines, line => line.Contains(secret, StringComparison.OrdinalIgnoreCase));
        });
        Assert.DoesNotContain(Server.Log.Lines, line => line.Contains("Mara") || line.Contains("127.0.0.1"));
        // The lobby's name may be logged. This also shows that the log was really being recorded,
        // without which the searches above would prove nothing.
        Assert.Contains(Logged, line => line.Message == "[Net] Listed \"Cellar\" (password).");
    }

    [Fact]
    public void AnotherCertificateIsNoServerOfOurs()
    {
        OnlineServer.Use(Server.Address with { Fingerprint = new string('0', 64) });
        Assert.Equal("ui.net.relay_offline", Await(OnlineRelay.HostAsync()).ErrorKey);

        // This machine does not trust the certificate by itself either.
        OnlineServer.Use(Server.Address with { Fingerprint = null });
        Assert.Equal("ui.net.relay_offline", Await(OnlineLobby.ListAsync()).ErrorKey);
    }

    [Fact]
    public void ASignInThatHasRunOutIsRenewed()
    {
        Await(OnlineRelay.SignIn());
        string? before = OnlineServer.PlayerId;
        // A day, 86400 seconds, passes for game and server alike, as they share this clock.
        Time.Advance(24 * 3600);

        Assert.Null(Await(OnlineLobby.ListAsync()).ErrorKey);
        Assert.NotEqual(before, OnlineServer.PlayerId);
    }
}
