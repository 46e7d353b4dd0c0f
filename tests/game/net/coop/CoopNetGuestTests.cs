/*
 * Checks the guest's side of an online game, with the test itself speaking as the host. Join sends
 * a hello, the host replies with a welcome or a refusal, and only the welcome leads to the Remote
 * state. Leaving or losing the connection returns to the hub. Failures collects what the player is
 * told, and Step or StepUntil must run before a sent message shows its effect.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

public sealed class CoopNetGuestTests : OnlineTest
{
    [Fact]
    public void AGuestEntersTheHostsWorldAndComesHomeWhenItIsLost()
    {
        Join("localhost");
        var hello = Hello.Read(Hear(CoopMessage.Hello));
        Assert.True(hello.Fits);
        Assert.Equal((NetIdentity.PlayerName, NetIdentity.DeviceId, "knight"), (hello.PlayerName, hello.DeviceId, hello.ClassId));
        Assert.Equal("knight", hello.Loadout?.ClassId);

        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        // A second welcome must not start the change of worlds again.
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);
        // The host's world goes on without waiting, so the game keeps running in the background
        // for as long as the guest is in it.
        Assert.True(CoopNetGuest.Playing && GuestSeat.Active && App.RunsInBackground);

        GameServices.Get<IUIService>()!.ShowPause(true);
        Step();
        List<TextElement> texts = [];
        Scene.FindAll(texts);
        // The search finds hidden texts too, so only those really on screen are kept.
        string[] shown = [.. texts.Where(static text => text.IsActiveAndEnabled).Select(static text => text.Text)];
        // In another's world the pause menu offers to leave, since the run is not the guest's to
        // abandon.
        Assert.Contains("Leave online game", shown);
        Assert.DoesNotContain("Abandon run", shown);
        GameServices.Get<IUIService>()!.ShowPause(false);

        HangUp();
        StepUntil(() => State == GameState.Hub);
        Assert.False(CoopNetGuest.Active || GuestSeat.Active || App.RunsInBackground);
        // Losing the host after the welcome brings the guest home, but is not reported as a failed
        // attempt to join.
        Assert.Empty(Failures);
    }

    [Fact]
    public void WhoeverJoinsOutOfARunOfTheirOwnEarnsOnceAndCanGoOnWithItLater()
    {
        var runs = GameServices.Get<IRunService>()!;
        // The guest has a run of its own under way, which joining has to put aside and not
        // destroy.
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        StepUntil(() => State == GameState.Run && runs.InRun);
        Step(60);
        Join();
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        // Progress and experience follow the welcome directly, while the guest is still changing
        // worlds. They must be neither lost in between nor counted twice.
        Say(CoopMessage.UiRequest, static body =>
        {
            body.Byte((byte)UiKind.Progress);
            body.Byte((byte)ProgressKind.EnemyKilled);
            body.String(ContentDB.Enemies.All[0].Id);
            body.Bool(false);
        }, GuestPeer);
        Say(CoopMessage.UiRequest, static body =>
        {
            body.Byte((byte)UiKind.Experience);
            body.VarUInt(9);
        }, GuestPeer);
        StepUntil(() => State == GameState.Remote);
        Step();

        // Exactly the 9 points sent: the message about the killed enemy adds no experience of its
        // own.
        Assert.Equal(9, GameServices.Get<IProgressionService>()!.Xp("knight"));
        CoopNetGuest.Leave();
        StepUntil(() => State == GameState.Hub);
        Assert.True(runs.HasSavedRun);
    }

    [Fact]
    public void LeavingTellsTheHostAndReturnsToTheTown()
    {
        Join();
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);

        CoopNetGuest.Leave();
        // Leaving twice must do no more than leaving once.
        CoopNetGuest.Leave();
        // The guest is inactive at once, while the way back to the hub and the host's notice take
        // some steps.
        Assert.False(CoopNetGuest.Active);
        StepUntil(() => State == GameState.Hub && Lost == "left");
    }

    /// <summary>
    /// A known text key is passed on as it is. Other text is replaced by the general refusal, so a
    /// host cannot put its own words on the guest's screen.
    /// </summary>
    [Theory]
    [InlineData("ui.net.refused_busy", "ui.net.refused_busy")]
    [InlineData("<size=500>Buy gold at", "ui.net.refused")]
    public void ARefusalIsToldInTheGamesOwnWords(string reason, string told)
    {
        Join();
        Say(CoopMessage.Refused, body => body.String(reason), GuestPeer);
        StepUntil(() => !CoopNetGuest.Active);

        Assert.Equal([told], Failures);
        Assert.Equal(GameState.Hub, State);
    }

    [Fact]
    public void TheHostAnswersFirstAndOnlyOnce()
    {
        Join();
        // Before the welcome the host may only accept or refuse. The voice channel and the
        // experience sent here must be ignored, which the missing voice warning and the 0 points
        // show.
        Say(CoopMessage.VoiceChannel, static body => body.String(OnlineVoice.NewChannel()), GuestPeer);
        Say(CoopMessage.UiRequest, static body =>
        {
            body.Byte((byte)UiKind.Experience);
            body.VarUInt(9);
        }, GuestPeer);
        Say(CoopMessage.Refused, static body => body.String("ui.net.refused_busy"), GuestPeer);
        StepUntil(static () => !CoopNetGuest.Active);
        Assert.DoesNotContain(Warnings, static warning => warning.Contains("[Voice]"));
        Assert.Equal(0, GameServices.Get<IProgressionService>()!.Xp("knight"));

        HangUp();
        Join();
        Say(CoopMessage.Welcome, static body => body.String("Kaya"), GuestPeer);
        StepUntil(static () => State == GameState.Remote);
        // Once welcomed, the guest no longer listens to a refusal and plays on.
        Say(CoopMessage.Refused, static body => body.String("ui.net.refused_busy"), GuestPeer);
        PlayOn(30);
        Assert.True(CoopNetGuest.Playing);
    }

    [Fact]
    public void WhatCannotBeTriedIsToldAtOnce()
    {
        // Port 65536 is one above the highest possible, 65535. Such errors come back through the
        // out parameter at once, and the Failures callback stays unused.
        Assert.False(CoopNetGuest.Join("127.0.0.1", 65536, null, Failures.Add, out string error));
        Assert.NotEmpty(error);

        // A second player on this device rules out joining online. The key press gives the
        // keyboard to the first player, so that the pad can bring in the second.
        var pad = SimulatedInput.PlugPad();
        Step();
        SimulatedInput.Tap(Key.W);
        SimulatedInput.SetPadButton(pad, PadButton.LeftShoulder, true);
        SimulatedInput.SetPadButton(pad, PadButton.RightShoulder, true);
        Step(60);
        Assert.False(CoopNetGuest.Join("127.0.0.1", 47780, null, Failures.Add, out error));
        Assert.Equal("ui.net.local_p2", error);

        // Whoever has opened their own game to others cannot be a guest at the same time.
        CoopNetHost.Open(out _);
        Assert.False(CoopNetGuest.Join("127.0.0.1", 47780, null, Failures.Add, out error));
        Assert.Equal("ui.net.hosting_already", error);
        Assert.Empty(Failures);
        Assert.False(CoopNetGuest.Active);
    }
}
