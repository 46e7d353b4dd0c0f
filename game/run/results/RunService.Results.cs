/*
 * Ends a run, whether won, lost, abandoned or merely left. FinishRun and AbandonRun lead to
 * FinishInternal, which removes the run from the profile, has RunPayout build and pay the result,
 * closes the world and shows the results if asked. LeaveRun pays nothing and serves
 * OnGameStateChanged when the game changes to another state with a run still on. The phase stays
 * Finished while results are shown and then returns to Idle.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const float ResultsMusicFadeSeconds = 0.6f;

    public void FinishRun(bool won) => FinishInternal(won, abandoned: false, presentUi: true);

    public void AbandonRun(bool showsResults = true)
    {
        if (!InRun)
            return;

        RunRefs.Tell<IGameFlow>(flow => flow.SetPaused(false), "GameFlow.SetPaused");
        RunRefs.Tell<IUIService>(ui => ui.ShowPause(false), "ShowPause");
        FinishInternal(won: false, abandoned: true, presentUi: showsResults);
    }

    /// <summary>Leaves the run without an end: the saved one can be continued.</summary>
    private void LeaveRun()
    {
        InRun = false;
        Phase = RunPhase.Idle;
        ForgetRun();
        CatchUp();
    }

    private void OnGameStateChanged(GameStateChangedEvent change)
    {
        if (change.To is not (GameState.Title or GameState.Hub or GameState.Remote))
            return;

        // Done on each arrival in the hub, with or without a run.
        if (change.To == GameState.Hub)
            Lifeline.Reconcile();
        if (InRun)
        {
            // Whoever joins a friend's game was asked before.
            if (change.To != GameState.Remote)
                Log.Warning("[Run] Game flow left the run unexpectedly: run suspended (Continue is available).");
            LeaveRun();
        }
        else if (Phase == RunPhase.Finished)
        {
            Phase = RunPhase.Idle;
        }
    }

    private void FinishInternal(bool won, bool abandoned, bool presentUi)
    {
        // InRun is cleared below before anything is paid, so a second call cannot pay the same run
        // twice.
        if (!InRun)
            return;

        using var host = Party.Act(Party.Own);
        StopStep();
        PopPause();
        // Needs the hero and the services as they are now; CloseWorld removes the hero further
        // down.
        CaptureLiveState();
        Phase = RunPhase.Finished;
        InRun = false;

        // Out of the profile before anything is paid: no save in between may hold both the run and its payout.
        Profile.Data.ActiveRunJson = null;
        ClearDyingFlag();
        Profile.KeepFloor();
        // Must come before the payout, which expects the smith's levels to be taken back already.
        RevertSmithLevels();
        var result = RunPayout.BuildResult(HostRun!, won, abandoned);
        RunRefs.Try(() => FillDeathRecap(result, HostRun!), "Death recap");
        RunPayout.Pay(HostRun!, result);
        m_LastResult = result;
        EventBus.Publish(new RunEndedEvent(result));
        StoreRun(null);

        // Comes last because it forgets the run, which the recap and the payout above still read.
        CloseWorld();
        if (!presentUi)
        {
            Phase = RunPhase.Idle;
            return;
        }

        if (!RunRefs.Tell<IGameFlow>(flow => flow.ShowResults(result), "GameFlow.ShowResults"))
            ShowResultsWithoutFlow(result);
    }

    private void CloseWorld()
    {
        TearDownFloor(withHero: true);
        ForgetRun();
        RunRefs.Tell<IUIService>(ui => ui.CloseAllPanels(), "CloseAllPanels");
        ShowLoading(false);
        RunRefs.Tell<IUIService>(ui => ui.ShowHud(false), "ShowHud");
    }

    private void ShowResultsWithoutFlow(RunResult result)
    {
        void Leave()
        {
            // The results screen may call this late or more than once. Only the result still on
            // show may lead to the hub, or a newer run could be interrupted.
            if (m_LastResult != result || Phase != RunPhase.Finished)
                return;

            Phase = RunPhase.Idle;
            RunRefs.Tell<IGameFlow>(flow => flow.GoToHub(), "GameFlow.GoToHub");
        }

        Cue.Music(result.Won ? "music.victory" : "music.defeat", ResultsMusicFadeSeconds);
        // With no screen to call Leave, it is called here, so that the player is not stuck in a
        // finished run.
        if (!RunRefs.Tell<IUIService>(ui => ui.ShowResults(result, Leave), "ShowResults"))
            Leave();
    }
}
