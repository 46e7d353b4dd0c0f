/*
 * Covers when the game may pause and what a single back press does, from typing and tutorial cards
 * down to the pause menu and the question before leaving. Each test brings the flow to a state
 * with Reach, arranges the fakes so that something is open or held, then presses, changes the
 * window's focus or unplugs a pad. Results are read from Flow.Paused, the time service and the
 * recorded interface calls. Back sends Escape or a pad button, and its small waits are part of the
 * timing that the tests rely on.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class PauseAndBackTests : FlowTest
{
    [Theory]
    [InlineData(GameState.Title, false)]
    [InlineData(GameState.Hub, true)]
    [InlineData(GameState.Run, true)]
    [InlineData(GameState.Results, false)]
    [InlineData(GameState.Remote, true)]
    public void APauseHoldsTimeSoundAndInputWhereItIsAllowed(GameState state, bool allowed)
    {
        Reach(state);

        Flow.SetPaused(true);
        // Where pausing is allowed this expects (true, true, false, false), and elsewhere (false,
        // false, true, false). The screen is not kept awake in either case.
        Assert.Equal((allowed, allowed, !allowed, false), (Flow.Paused, Time.IsPaused, IsInWorld, Display.KeepAwake));
        Flow.SetPaused(false);
        Assert.Equal((false, false, true), (Flow.Paused, Time.IsPaused, IsInWorld));
        // A refused pause must leave no trace: neither the menu nor the sound is told anything,
        // not even by the later SetPaused(false).
        Assert.Equal(allowed ? [true, false] : [], UI.CallsOf("ShowPause").Select(call => call[0]));
        Assert.Equal(allowed ? [true, false] : [], Audio.CallsOf("SetPaused").Select(call => call[0]));

        Flow.FadeTransition(null);
        // While a transition runs, a pause is refused even in the states that otherwise allow it.
        Flow.SetPaused(true);
        Assert.False(Flow.Paused);
    }

    [Fact]
    public void WhoLeavesTheWindowWhileAFloorLoadsFindsTheGamePaused()
    {
        Reach(GameState.Hub);
        Flow.StartRun(null);
        // Five frames in, the transition is still under way and no pause can be set. The lost
        // focus has to be remembered until the run is reached.
        Step(5);
        SimulatedWindow.SetFocus(false);
        Settle();
        Assert.Equal((GameState.Run, true), (Flow.State, Flow.Paused));
    }

    [Theory]
    [InlineData("",                    true)]
    [InlineData("took up the keys",    false)]
    [InlineData("reads a card",        true)]
    [InlineData("answers it with keys", false)]
    public void TheGameWaitsForWhoeverLosesThePadInTheirHands(string how, bool isPaused)
    {
        var pad = SimulatedInput.PlugPad();
        // A tap puts the pad in the player's hands. Unplugging one that was laid aside for the
        // keyboard is no reason to wait.
        SimulatedInput.Tap(pad, PadButton.West);
        Reach(GameState.Run);
        Step(2);
        if (how.StartsWith("took"))
            SimulatedInput.Tap(Key.W);
        Step(2);

        bool isHeld = how.Length > 0 && !how.StartsWith("took");
        if (isHeld)
            Time.PushPause(this);
        SimulatedInput.UnplugPad(pad);
        Step(2);
        // While something else holds time, the flow does not pause yet. For "reads a card" this is
        // false here and becomes true below, once that hold is gone; a key pressed in between
        // cancels it.
        Assert.Equal(isPaused && !isHeld, Flow.Paused);
        if (how.EndsWith("with keys"))
            SimulatedInput.Tap(Key.W);
        Step(2);
        Time.PopPause(this);
        Step(2);
        Assert.Equal(isPaused, Flow.Paused);
    }

    [Fact]
    public void WhatEndsTheTypingLeavesTheScreenOpen()
    {
        Reach(GameState.Title);
        TextInput.Begin(default);
        // East on the title normally asks whether to leave, but here it is used up by ending the
        // text input.
        Back(PadButton.East);
        Assert.Empty(UI.CallsOf("ShowConfirm"));
    }

    [Fact]
    public void InTheTownTheGuestWalksOnWhileTheHostIsInTheMenu()
    {
        Reach(GameState.Hub);
        Flow.SetPaused(true);
        Assert.True(Time.IsPaused);

        Party.Friend.IsOnline = true;
        Step();
        Assert.True(Flow.Paused);
        // The menu stays open for the host, but time runs again as soon as the friend is online.
        Assert.False(Time.IsPaused);
    }

    [Theory]
    [InlineData(GameState.Title, null, "ShowConfirm")]
    [InlineData(GameState.Title, PadButton.Start, "")]
    [InlineData(GameState.Title, PadButton.East, "ShowConfirm")]
    [InlineData(GameState.Hub, null, "ShowConfirm")]
    [InlineData(GameState.Hub, PadButton.Start, "ShowPause")]
    [InlineData(GameState.Hub, PadButton.East, "")]
    [InlineData(GameState.Run, null, "ShowPause")]
    [InlineData(GameState.Run, PadButton.Start, "ShowPause")]
    [InlineData(GameState.Remote, null, "ShowPause")]
    [InlineData(GameState.Results, null, "")]
    public void BackWithNothingOpen(GameState state, PadButton? button, string shown)
    {
        Reach(state);

        Back(button);

        // Joins the names of all the screens shown, so a second one opened by the same press would
        // fail too. An empty string means that none was shown.
        Assert.Equal(shown, string.Concat(UI.Calls.Select(call => call.Name).Where(name => name.StartsWith("Show"))));
    }

    [Theory]
    [InlineData(GameState.Title, true)]
    [InlineData(GameState.Hub, true)]
    [InlineData(GameState.Hub, false)]
    [InlineData(GameState.Run, true)]
    [InlineData(GameState.Remote, true)]
    public void BackClosesAnOpenPanelFirst(GameState state, bool panelGoesBack)
    {
        Reach(state);
        // False stands for a panel that cannot go back by itself. The flow then has to close all
        // panels, and in both cases the press ends there.
        UI.Answers("AnyPanelOpen", true).Answers("CloseTopPanel", panelGoesBack);

        Back();

        Assert.Single(UI.CallsOf("CloseTopPanel"));
        Assert.Equal((!panelGoesBack, false, false), (UI.CallsOf("CloseAllPanels").Any(), UI.CallsOf("ShowConfirm").Any(), Flow.Paused));
    }

    [Theory]
    [InlineData(null)]
    [InlineData(PadButton.East)]
    public void InARunBackClosesTheBagAndTheMenuOnePressEach(PadButton? button)
    {
        ExpectFault("is broken");
        Reach(GameState.Run);
        var bag = FakeCover.Lay(Cover.Menu);
        bool CloseBag()
        {
            bool wasOpen = bag.Cover != Cover.None;
            bag.Cover = Cover.None;
            // The return value tells the flow whether the press was used up. If it is false, back
            // goes on to the next thing.
            return wasOpen;
        }

        UI.Does("AnyPanelOpen", _ => bag.Cover != Cover.None).Does("CloseRunOverlay", _ => CloseBag());
        // Closing a question throws here, and the press must still get through to the bag behind
        // it.
        UI.Fails("CloseTopConfirm");

        Back(button);
        Assert.Equal((Cover.None, false), (bag.Cover, Flow.Paused));
        // Uses Escape in both cases, since East is a way back and not a way to open the menu.
        Back();
        Assert.True(Flow.Paused);
        Back(button);
        Assert.False(Flow.Paused);
    }

    [Fact]
    public void ThePressThatClosesTheMenuDoesNotOpenItAgain()
    {
        Reach(GameState.Run);
        // The fake reports the pause press in every frame from now on, including the one in which
        // the menu is closed.
        Input.Answers("Intent", new PlayerIntent { PausePressed = true });
        Step(2);
        Assert.True(Flow.Paused);

        // Its tick comes before the flow's, so the flow sees a closed menu and a pause press in
        // the same frame and must not take that press as a wish to open it.
        new SceneObject("Resume").Add<ResumeButton>();
        Step();
        Assert.False(Flow.Paused);
    }

    [Fact]
    public void TwoQuickPressesAskOnceAndAYesSaves()
    {
        Reach(GameState.Hub);

        Back();
        Back();
        // The second press follows within a few frames and is ignored. After a second of settling,
        // a new one asks again.
        Assert.Single(UI.CallsOf("ShowConfirm"));
        Settle();
        Back();
        Assert.Equal(2, UI.CallsOf("ShowConfirm").Count());

        // A write still in progress could bring the file back after it is deleted, and the last
        // assertion would then prove nothing.
        Profile.FinishWriting();
        DataFolder.Delete(SaveFiles.Main);
        Answer("ShowConfirm");
        Assert.True(DataFolder.Has(SaveFiles.Main));
    }

    [Fact]
    public void BackGoesToTheTutorialCardThenToAPauseMenuThenToTheCinematic()
    {
        Reach(GameState.Run);
        var cinematics = AddCinematics();
        var tutorials = Fake.Register<ITutorials>().Answers("IsOpen", true);
        cinematics.Rewatch(ending: false, trueEnding: false);
        StepSeconds(2);
        // Losing the focus for one frame lays the pause menu over the running cinematic, and
        // regaining it does not take the menu away. Three layers are now open for three presses.
        SimulatedWindow.SetFocus(false);
        Step();
        SimulatedWindow.SetFocus(true);

        Back();
        Assert.Equal((1, true), (tutorials.CallsOf("CloseTop").Count(), Flow.Paused));
        tutorials.Answers("IsOpen", false);
        Back();
        Assert.Equal((false, true), (Flow.Paused, cinematics.Playing));
        Back();
        // The skipped cinematic needs some time to end, so its state is read two seconds later.
        StepSeconds(2);
        Assert.Equal((false, false), (Flow.Paused, cinematics.Playing));
    }

    [Theory]
    [InlineData(GameState.Run, "", false, true)]
    [InlineData(GameState.Hub, "", false, false)]
    [InlineData(GameState.Run, "guest", false, false)]
    [InlineData(GameState.Run, "guest", true, true)]
    [InlineData(GameState.Run, "popup", false, false)]
    [InlineData(GameState.Run, "dead", true, false)]
    public void LookingAwayPausesARun(GameState state, string but, bool minimized, bool pauses)
    {
        Reach(state);
        Party.Friend.IsOnline = but == "guest";
        // Time that is already held needs no pause menu on top.
        if (but == "popup")
            Time.PushPause(this);
        if (but == "dead")
            Party.Acting.Hero!.Health.Kill();

        SimulatedWindow.SetMinimized(minimized);
        // With an online guest, lost focus alone does not pause, but a minimized window does. A
        // dead hero prevents the pause even then.
        SimulatedWindow.SetFocus(false);
        Step();

        Assert.Equal(pauses, Flow.Paused);
    }

    /// <summary>Escape, or a button of the pad.</summary>
    private void Back(PadButton? button = null)
    {
        var pad = Gamepads.Current ?? SimulatedInput.PlugPad();
        // Lets a pad that was only just plugged in be noticed, and keeps this tap apart from an
        // earlier one.
        Step(3);
        if (button is null)
            SimulatedInput.Tap(Key.Escape);
        else
            SimulatedInput.Tap(pad, button.Value);
        Step();
    }

    /// <summary>Closes the menu before the flow's tick, as a click does.</summary>
    [TickOrder(Tick = -1)]
    private sealed class ResumeButton : Component
    {
        protected override void OnTick(float deltaTime) => FlowRuntime.Flow!.SetPaused(false);
    }
}
