using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    /// <summary>Set while the saved run ends in a death whose results the player has not seen.</summary>
    private const string DyingFlag = "run.dying";

    public bool HasSavedRun => !InRun && !Profile.Data.HasFlag(DyingFlag) && RunSnapshot.IsValid(Profile.Data.ActiveRunJson);

    /// <summary>For an online guest, before the host's run is paid into the guest's own profile.</summary>
    public static void RevertSmithLevels() => RevertRunUpgrades(null);

    public void ContinueSavedRun()
    {
        if (InRun)
        {
            Log.Warning("[Run] ContinueSavedRun ignored: a run is already active.");
            return;
        }

        if (Profile.Data.HasFlag(DyingFlag))
        {
            SettleOrphanedSnapshot();
            Cue.Toast(Loc.T("msg.run.died_recovered"));
        }
        else if (ReadSavedRun() is { } run)
        {
            BeginRun(run, isResumed: true);
        }
        else
        {
            RevertRunUpgrades(null);
            StoreRun(null);
            Cue.Toast(Loc.T("msg.run.resume_failed"));
        }
    }

    private static RunState? ReadSavedRun()
    {
        var run = RunSnapshot.Deserialize(Profile.Data.ActiveRunJson);
        if (run is not null)
            run.Config.ClassId = GameFlow.ResolveClass(run.Config.ClassId);
        return run;
    }

    /// <summary>Writes it to the disk at once, together with all else that the profile holds by now.</summary>
    private static void StoreRun(string? json)
    {
        Profile.Data.ActiveRunJson = json;
        Profile.MarkDirty();
        Profile.SaveNow();
    }

    private static void ClearDyingFlag()
    {
        if (Profile.Data.Flags.Remove(DyingFlag))
            Profile.MarkDirty();
    }

    /// <summary>The last session may have been cut off during a death, or may have left levels of the smith behind.</summary>
    private void SettleLastSession()
    {
        if (InRun)
            return;

        if (Profile.Data.HasFlag(DyingFlag))
            SettleOrphanedSnapshot();
        else if (string.IsNullOrEmpty(Profile.Data.ActiveRunJson))
            RevertRunUpgrades(null);
    }

    /// <summary>Pays a saved run that nobody will continue: as lost if it was cut off during a death, else as abandoned.</summary>
    private static void SettleOrphanedSnapshot()
    {
        bool wasDying = Profile.Data.HasFlag(DyingFlag);
        ClearDyingFlag();
        if (string.IsNullOrEmpty(Profile.Data.ActiveRunJson))
            return;

        var run = ReadSavedRun();
        Profile.Data.ActiveRunJson = null;
        RevertRunUpgrades(run);
        if (run is not null)
        {
            var result = RunPayout.BuildResult(run, won: false, abandoned: !wasDying);
            RunPayout.Pay(run, result);
            EventBus.Publish(new RunEndedEvent(result));
        }

        StoreRun(null);
    }

    /// <summary>The smith's levels last for one run. The profile counts them too, in case the run itself is lost.</summary>
    private static void RevertRunUpgrades(RunState? run)
    {
        if (!Profile.IsLoaded)
            return;

        var levels = Profile.Data.RunSmithLevels;
        foreach (var (uid, count) in run?.RunUpgrades ?? [])
            levels[uid] = Math.Max(count, levels.GetValueOrDefault(uid));

        foreach (var (uid, count) in levels)
        {
            if (Profile.Data.FindItem(uid) is { } item)
                item.Upgrade = Math.Max(0, item.Upgrade - Math.Max(0, count));
            Profile.MarkDirty();
        }

        levels.Clear();
        run?.RunUpgrades.Clear();
    }
}
