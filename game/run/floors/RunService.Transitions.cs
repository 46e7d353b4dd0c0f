/*
 * Takes the run from one floor to the next. AdvanceFloor chooses the way out by phase, mode and
 * floor, and an ordinary exit begins a FloorTransition. The game flow's fade is handed
 * TransitionWork, which swaps the floor, and TransitionDone, which returns to play; without a
 * flow, a timed routine makes the same two calls. m_Transition identifies the one under way, so a
 * callback that comes twice or too late does nothing.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const float TransitionWatchdogSeconds = 10f;
    private const float FallbackFadeSeconds = 0.3f;
    private const float FallbackSettleSeconds = 0.1f;

    /// <summary>The way to the next floor, until the hero plays there.</summary>
    private FloorTransition? m_Transition;

    /// <summary>The world is changing, and nothing new can begin in it.</summary>
    private bool IsBetweenFloors => Phase == RunPhase.Loading || m_Transition is not null;

    public void AdvanceFloor()
    {
        if (!InRun || IsBetweenFloors)
            IgnoreExit();
        else if (Phase == RunPhase.Transition && m_Floor is { IsBossFloor: true, IsActCompleted: true, IsActAnnounced: false })
            LeaveAct();
        else if (Phase != RunPhase.Playing)
            IgnoreExit();
        else if (HostRun.Config.Mode == RunMode.Tutorial)
            WinTutorial();
        else if (m_Floor.IsBossFloor)
            LeaveAct();
        else
            LeaveFloor();
    }

    private void IgnoreExit() => Log.Warning($"[Run] AdvanceFloor ignored (inRun={InRun}, phase={Phase}).");

    private void WinTutorial()
    {
        NotifyFloorCleared();
        FinishRun(won: true);
    }

    private void LeaveFloor()
    {
        NotifyFloorCleared();
        BeginTransition(new FloorTransition());
    }

    private void BeginTransition(FloorTransition transition)
    {
        PopPause();
        Phase = RunPhase.Transition;
        m_Transition = transition;
        m_Hero.Hold(safe: true, still: true);
        Cue.Sfx("sfx.portal");

        void Fade(IGameFlow flow) => flow.FadeTransition(() => TransitionWork(transition), () => TransitionDone(transition));
        // Tell reports whether a flow took the fade. Only then is there a callback to watch for;
        // otherwise the routine does the steps itself.
        if (RunRefs.Tell<IGameFlow>(Fade, "GameFlow.FadeTransition"))
            StartRoutine(WatchTransition(transition));
        else
            TakeStep(TransitionWithoutFlow(transition));
    }

    /// <summary>Another request to the flow can take the fade's place, and then nobody would call back.</summary>
    private IEnumerator<Wait> WatchTransition(FloorTransition transition)
    {
        yield return Wait.RealSeconds(TransitionWatchdogSeconds);
        // Compares the object, not just null: after ten seconds a later transition may be running,
        // and this watch must not finish that one.
        if (m_Transition != transition)
            yield break;

        Log.Warning("[Run] The floor fade never completed: finishing the transition without it.");
        ShowLoading(false);
        TransitionDone(transition);
    }

    private IEnumerator<Wait> TransitionWithoutFlow(FloorTransition transition)
    {
        ShowLoading(true);
        yield return Wait.RealSeconds(FallbackFadeSeconds);
        TransitionWork(transition);
        yield return Wait.NextFrame;
        yield return Wait.RealSeconds(FallbackSettleSeconds);
        ShowLoading(false);
        m_Step = null;
        TransitionDone(transition);
    }

    private void ShowLoading(bool show) =>
        RunRefs.Tell<IUIService>(ui => ui.ShowLoading(show, show ? RunText.Tip(HostRun?.Act ?? 1) : null), "ShowLoading");

    private void TransitionWork(FloorTransition transition)
    {
        if (m_Transition != transition || transition.IsWorkDone)
            return;

        // Set before the work, so that a failure halfway is not followed by a second run that
        // would advance the floor twice.
        transition.IsWorkDone = true;
        var run = HostRun!;
        // The live values must be read before the floor is torn down. The hero itself is kept for
        // the next floor.
        CaptureLiveState();
        TearDownFloor(withHero: false);

        string? closedRift = null;
        if (transition.EntersRift)
        {
            EnterRiftFloor(run);
        }
        else
        {
            closedRift = LeaveRiftBehind(run);
            MoveOn(run, transition);
        }

        BuildFloor(isResumed: false);
        m_Floor.ClosedRiftId = closedRift;
    }

    /// <summary>To the next floor of the act, or the first one of the next act.</summary>
    private static void MoveOn(RunState run, FloorTransition transition)
    {
        run.FloorInAct++;
        if (transition.NextBiome is { } next)
        {
            // The act stops at RunMath.SecretAct, and the floor raised above is set back to 1.
            run.Act = Math.Min(run.Act + 1, RunMath.SecretAct);
            run.FloorInAct = 1;
            run.BiomeId = next.Id;
            run.BiomePath.Add(next.Id);
        }

        bool isBossFloor = IsBossFloor(run, RunBiomes.ResolveOrFallback(run.BiomeId, run.Act));
        // The global floor rises by at least one: if the formula gives 7 and the run is already at
        // 7, it becomes 8. The seed below depends on it, so it must come after.
        run.GlobalFloor = Math.Max(RunMath.GlobalFloorOf(run.Act, run.FloorInAct, isBossFloor), run.GlobalFloor + 1);
        run.FloorSeed = RunMath.FloorSeed(run.Config.Seed, run.GlobalFloor);
    }

    private void TransitionDone(FloorTransition transition)
    {
        // Makes up for a fade that ended without doing the work; if it was done, this returns at
        // once.
        TransitionWork(transition);
        if (m_Transition != transition)
            return;

        // Cleared before play begins, since IsBetweenFloors holds for as long as it is set.
        m_Transition = null;
        EnterPlay(bannerDelay: 0f);
    }
}
