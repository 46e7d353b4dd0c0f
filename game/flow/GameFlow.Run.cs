/*
 * Starts a new run or continues the saved one, and brings the player to the hub if that fails.
 * Requests are moved to the main thread and wait for a running transition, then EnterRun does the
 * work in the dark of a new one. The class and seed are settled beforehand, so the run service
 * gets a config that is already complete.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    /// <summary>The class itself if it exists, else the knight, else any.</summary>
    public static string ResolveClass(string? classId)
    {
        var classes = ContentDB.Classes;
        if (classes.Has(classId))
            return classId;
        if (classes.Count > 0)
            return classes.Has(TutorialClassId) ? TutorialClassId : classes.All[0].Id;
        // With no classes loaded there is nothing to check against, so the given id is kept, and
        // only an empty one becomes the knight.
        return string.IsNullOrEmpty(classId) ? TutorialClassId : classId;
    }

    /// <summary>A copy that can be played. Seed 0 means "any", except on a daily run, where everybody must get the same.</summary>
    public static RunConfig Sanitize(RunConfig? config)
    {
        config ??= new RunConfig { ClassId = SelectedClass() };
        // The range starts at 1, so a drawn seed is never the 0 that means "any". The caller's
        // config is left unchanged.
        return new RunConfig
        {
            ClassId = ResolveClass(config.ClassId),
            Seed = config.Seed != 0 || config.Mode == RunMode.Daily ? config.Seed : SharedRandom.Range(1, int.MaxValue),
            Mode = config.Mode,
            GloomTier = RunMath.ClampTier(config.GloomTier),
        };
    }

    public void StartRun(RunConfig? config) => Dispatch(() =>
    {
        if (!TownSeat.MayStartRun)
            return;

        var clean = Sanitize(config);
        Request(() => StartRunTransition(run => run.StartRun(clean), "IRunService.StartRun"));
    });

    public void ContinueRun() => Dispatch(() =>
    {
        // Whether a run is saved is checked only when the request gets its turn, after any running
        // transition.
        if (TownSeat.MayStartRun)
            Request(ContinueIfSaved);
    });

    private static string SelectedClass()
    {
        string? selected = null;
        Call<IProgressionService>(progression => selected = progression.SelectedClass, "IProgressionService.SelectedClass");
        // Falls back to the profile when the service is missing, throws or has nothing selected.
        return string.IsNullOrEmpty(selected) ? Profile.Data.SelectedClass : selected;
    }

    private void ContinueIfSaved()
    {
        var runs = GameServices.Get<IRunService>();
        if (runs is { HasSavedRun: true })
        {
            StartRunTransition(run => run.ContinueSavedRun(), "IRunService.ContinueSavedRun");
            return;
        }

        if (runs is null)
            FlowLog.Missing<IRunService>("continue run");
        UI?.ShowToast(Loc.T("msg.flow.no_saved_run"));
        // From the hub the message is enough.
        if (State is GameState.Boot or GameState.Title)
            GoToHub();
    }

    private void StartRunTransition(Action<IRunService> start, string context)
    {
        // A press on the title that arrives late must not start anything more.
        m_TitleStartConsumed = true;
        StartTransition(() => EnterRun(start, context), waitForPlayer: true);
    }

    private void EnterRun(Action<IRunService> start, string context)
    {
        LeaveMenus();
        ClearWorld();

        var run = GameServices.Get<IRunService>();
        // A call that came back proves only that nothing was thrown; InRun tells whether the run
        // began.
        if (Call(start, context, missedFor: "start run (falling back to the hub)") && run is { InRun: true })
        {
            ShowHud();
            SetState(GameState.Run);
            EnsureCameraOn(Party.Own.Hero);
            return;
        }

        if (run is not null)
            FlowLog.WarnOnce("The run did not start (InRun is false); returning to the hub.");
        // The old world is already cleared, so the hub is rebuilt here, within the same
        // transition.
        EnterHubFallback();
    }
}
