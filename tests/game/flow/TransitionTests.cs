/*
 * Checks the rules of a flow transition: fade to black, run the work, wait for the hero where one
 * is due, fade back, then run the completion. Most tests write to m_Done from the callbacks they
 * hand over and compare the order at the end. The others cover waiting requests, failing work,
 * calls from other threads, events of the run service, and what must be cleaned up on the way
 * through the states.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class TransitionTests : FlowTest
{
    private readonly List<string> m_Done = [];

    [Fact]
    public void TheWorkRunsInTheDarkWithoutInputAndTheGuestFadesAlong()
    {
        Reach(GameState.Hub);
        _ = new HeardCues { Hearing = cue => m_Done.Add($"guest dark {((FadeCue)cue).ToBlack}") };
        var loading = Overlay.SceneObject.FindChild("SafeArea")!.FindChild("Loading")!;
        // Serves as work and as completion, so the log shows the same four values once in the dark
        // and once after the fade back.
        void Look() => m_Done.Add($"alpha {Overlay.Alpha}, loading {loading.Active}, input {IsInWorld}, busy {Flow.IsTransitioning}");

        Flow.FadeTransition(Look, Look);
        Settle();

        Assert.Equal(
            [
                "guest dark True", "alpha 1, loading True, input False, busy True",
                "guest dark False", "alpha 0, loading False, input True, busy False",
            ],
            m_Done);
    }

    [Fact]
    public void OfTheRequestsDuringATransitionOnlyTheNewestRuns()
    {
        Reach(GameState.Run);
        // Reaching the run has already called the dungeon; without clearing, those calls would
        // count below.
        Dungeon.Calls.Clear();

        Flow.FadeTransition(Note("work"), Note("done"));
        // One request can wait behind the running transition. GoToHub replaces the waiting
        // GoToTitle, so Title never shows up in States.
        Flow.GoToTitle();
        Step(10);
        Flow.GoToHub();
        StepSeconds(3);

        Assert.Equal(["work", "done"], m_Done);
        Assert.Equal([GameState.Hub], States);
        Assert.Single(Dungeon.CallsOf("BuildHub"));
    }

    [Fact]
    public void AWaitingRequestLetsTheTransitionFinishThatACompletionStarts()
    {
        Reach(GameState.Hub);

        // The completion starts its own transition while another request is already waiting. The
        // new one must run to its end first, or the waiting one would cut into it.
        Flow.FadeTransition(null, () => Flow.FadeTransition(Note("second"), Note("second done")));
        Flow.FadeTransition(Note("waiting"), Note("waiting done"));
        StepSeconds(3);

        Assert.Equal(["second", "second done", "waiting", "waiting done"], m_Done);
    }

    /// <summary>
    /// With a hero after 1 second the transition ends at about 1.5. Without one it gives up waiting
    /// and ends at about 4.8, and the camera has no target.
    /// </summary>
    [Theory]
    [InlineData(1.0, 1.5)]
    [InlineData(null, 4.8)]
    public void ItWaitsForTheHeroButNotForEver(double? heroAfter, double endsAfter)
    {
        Reach(GameState.Title);
        double start = Clock.PreciseRealTime;

        Flow.FadeTransition(null);
        StepSeconds(heroAfter ?? 0);
        var hero = heroAfter is null ? null : FakeHero.SpawnHost(new(3f, 4f));
        // The ten seconds keep a transition that does not end from hanging the test; the
        // comparison below then fails.
        while (Flow.IsTransitioning && Clock.PreciseRealTime < start + 10)
            Step();

        Assert.Equal(endsAfter, Clock.PreciseRealTime - start, 0.1);
        Assert.Same(hero.Exists() ? hero.Transform : null, Rig.Target);
    }

    [Fact]
    public void WorkThatFailsIsLoggedAndTheScreenComesBack()
    {
        Reach(GameState.Hub);

        Flow.FadeTransition(() => throw new InvalidOperationException("no floor"), Note("done"));
        Settle();

        Assert.StartsWith("[Flow] Exception during flow transition: ", Assert.Single(Errors));
        // The completion still runs after failed work, and the overlay is clear again, so an
        // exception cannot leave the player in the dark.
        Assert.Equal(("done", 0f), (Assert.Single(m_Done), Overlay.Alpha));
    }

    [Fact]
    public void WithoutAnOverlayATransitionTakesOnlyItsThreeFrames()
    {
        Overlay.SceneObject.Destroy();

        Flow.GoToHub();
        // With nothing to fade, two frames leave the transition running and the third ends it.
        Step(2);
        Assert.True(Flow.IsTransitioning);
        Step();
        Assert.Equal((GameState.Hub, false), (Flow.State, Flow.IsTransitioning));
    }

    [Fact]
    public void CallsFromOtherThreadsRunInTheNextFrameInOrder()
    {
        Reach(GameState.Run);
        var other = new Thread(() =>
        {
            Flow.Dispatch(Note("first"));
            Flow.Dispatch(() => throw new InvalidOperationException("broken"));
            Flow.Dispatch(Note("second"));
            Flow.SetPaused(true);
        });
        other.Start();
        other.Join();

        // A call from the main thread runs at once, before the ones queued by the other thread,
        // although those came earlier. SetPaused from the other thread is queued as well, so
        // Paused is still false on the next line.
        Flow.Dispatch(Note("main"));
        Assert.False(Flow.Paused);
        Step(2);

        Assert.Equal(["main", "first", "second"], m_Done);
        Assert.True(Flow.Paused);
        // The throwing callback is logged and must not keep the later ones in the queue from
        // running.
        Assert.Contains("main-thread callback", Assert.Single(Errors));
    }

    [Fact]
    public void ARoundThroughAllStatesLeavesNothingPausedLockedOrFaded()
    {
        Reach(GameState.Title);
        var panel = FakeCover.Lay();
        // The cover goes away only if the flow closes the panels, which IsInWorld then shows after
        // each leg.
        UI.Does("CloseAllPanels", _ => panel.Cover = Cover.None);
        Action[] road =
        [
            Flow.GoToHub, () => Flow.StartRun(null), Flow.GoToHub, () => Flow.EnterRemote(null), Flow.GoToTitle, () => Flow.StartRun(null),
            () => { Flow.ShowResults(new RunResult()); Answer("ShowResults"); },
        ];

        foreach (var go in road)
        {
            // Before each leg the state is soiled on purpose: a pause, an open panel, a pause
            // owner that never lets go, a minute of slow motion and a zoom holder. The transition
            // has to clear them all.
            Flow.SetPaused(true);
            panel.Cover = Cover.Panel;
            Time.PushPause(new object());
            Time.SlowMo(0.2f, 60f);
            Rig.SetZoomIn(new object(), true);
            // Nothing is left behind at the title, since the hub that the first leg enters already
            // stands there and is not built again.
            if (Flow.State != GameState.Title)
                _ = new SceneObject("Leftover", Flow.WorldRoot);
            go();
            Settle();

            Assert.Equal((false, false, 0, 1f), (Flow.Paused, Flow.IsTransitioning, Time.PauseOwnerCount, Clock.TimeScale));
            Assert.Equal((true, 0f, Flow.State is GameState.Run or GameState.Remote), (IsInWorld, Overlay.Alpha, Display.KeepAwake));
            Assert.True(Flow.WorldRoot.Children.IsEmpty);
        }

        // Seven legs give eight states, because the last leg passes through Results on its way to
        // the hub.
        Assert.Equal("Hub Run Hub Remote Title Run Results Hub", string.Join(' ', States));
        Assert.Equal(1f, Rig.Zoom);
        Assert.Equal(Audio.CallsOf("SetPaused").Count(call => call[0] is true), Audio.CallsOf("SetPaused").Count(call => call[0] is false));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheRunServicesOwnEventsMoveTheStateAndTheCamera()
    {
        Reach(GameState.Hub);
        var hero = FakeHero.SpawnHost(new(50f, 50f));

        EventBus.Publish(new RunStartedEvent(new RunState()));
        // The repeated event must not enter the run a second time, so States holds Run once.
        EventBus.Publish(new RunStartedEvent(new RunState()));
        EventBus.Publish(new PlayerSpawnedEvent(hero));
        Flow.SetPaused(true);
        EventBus.Publish(new RunEndedEvent(new RunResult()));

        Assert.Equal([GameState.Run, GameState.Results], States);
        Assert.Equal((false, hero.Position), (Flow.Paused, Rig.Center));
    }

    [Fact]
    public void AFrameOfPlayAllocatesNothing()
    {
        Reach(GameState.Run);
        // A fake that records its calls would allocate by itself and spoil the count.
        GameServices.Unregister<IUIService>();
        GameServices.Unregister<IInputService>();
        SimulatedInput.PlugPad();
        Overlay.Fps.DebugForced = true;
        Overlay.SetLoading(true);
        FakeHero.SpawnFriend(new(60f, 30f));
        // Fades and first-time work have to be over before the measuring starts, as a single
        // allocation fails the test.
        Settle();

        Assert.Equal(0, Allocation.Of(() =>
        {
            Time.SlowMo(0.5f, 0.2f);
            Rig.AddShakeOffset(Vector2.One);
            Rig.Focus(Vector2.Zero, 0.5f, 1.5f);
            Step(180);
        }));
    }

    private Action Note(string what) => () => m_Done.Add(what);
}
