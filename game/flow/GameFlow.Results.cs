/*
 * Ends a run by showing its result and then leading on to the epilogue or the hub. EnterResults
 * hands the UI a callback to OnResultsContinue, and if the screen cannot be shown, AutoContinue
 * calls the same method after a short wait. Both entry points go through Dispatch, so they may be
 * called from any thread.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    // A results screen that cannot be shown must not trap the player.
    private const float ContinueSecondsWithoutUI = 2f;
    private const float ContinueSecondsAfterFailure = 1f;

    /// <summary>
    /// Lets only the first continue through. A screen that throws after taking its callback could
    /// otherwise continue twice, once by itself and once through AutoContinue.
    /// </summary>
    private bool m_ResultsContinueConsumed;

    /// <summary>The results appear over the world as it stands, without a fade and without waiting for one.</summary>
    public void ShowResults(RunResult? result) => Dispatch(() =>
    {
        if (result is not null)
        {
            EnterResults(result);
            return;
        }

        FlowLog.WarnOnce("ShowResults called with a null result; returning to the hub.");
        GoToHub();
    });

    private void EnterResults(RunResult result)
    {
        SetPaused(false);
        SetState(GameState.Results);
        m_ResultsContinueConsumed = false;
        FlowRuntime.Cinematics.OrNone()?.OweEnding(result);
        PlayMusic(result.Won ? "music.victory" : "music.defeat");
        HideHud();

        void Show(IUIService ui) => ui.ShowResults(result, () => OnResultsContinue(result));
        // False when the UI is missing, which waits 2 seconds, or when it threw, which waits 1.
        if (!Call<IUIService>(Show, "IUIService.ShowResults", missedFor: "results screen"))
            StartRoutine(AutoContinue(result, UI is null ? ContinueSecondsWithoutUI : ContinueSecondsAfterFailure));
    }

    private IEnumerator<Wait> AutoContinue(RunResult result, float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        OnResultsContinue(result);
    }

    private void OnResultsContinue(RunResult result) => Dispatch(() =>
    {
        if (m_ResultsContinueConsumed)
            return;

        m_ResultsContinueConsumed = true;
        var cinematics = FlowRuntime.Cinematics;
        if (cinematics.Exists() && !cinematics.Playing && cinematics.ShouldPlayEnding(result, out bool trueEnding))
            cinematics.StartEpilogue(trueEnding, fromResults: true);
        else
            GoToHub();
    });
}
