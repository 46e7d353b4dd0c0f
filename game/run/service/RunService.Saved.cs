using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    /// <summary>Set while the saved run ends in a death whose results the player has not seen.</summary>
    private const string DyingFlag = "run.dying";

    private const string DiedKey = "msg.run.died_recovered";
    private const string UnreadableKey = "msg.run.resume_failed";

    public bool HasSavedRun => !InRun && !Profile.Data.HasFlag(DyingFlag) && RunSnapshot.IsValid(Profile.Data.ActiveRunJson);

    /// <summary>For an online guest, before the host's run is paid. What the guest's own saved run has lent stays.</summary>
    public static void RevertSmithLevels() => KeepOnly(ReadSavedRun()?.RunUpgrades ?? []);

    public void ContinueSavedRun()
    {
        if (InRun)
        {
            Log.Warning("[Run] ContinueSavedRun ignored: a run is already active.");
            return;
        }

        string? news = SettleLastSession();
        if (news is null && ReadSavedRun() is { } run)
            BeginRun(run, isResumed: true);
        else
            Cue.Toast(Loc.T(news ?? UnreadableKey));
    }

    public void NoteGoldTaken(string device)
    {
        AmendFloorStart(entered => entered.SeatOf(device)?.TakeGoldAlong());
        if (InRun && !Profile.Data.HasFlag(DyingFlag))
            StoreRun(m_FloorSnapshotJson ?? Profile.Data.ActiveRunJson);
    }

    private static RunState? ReadSavedRun()
    {
        if (RunSnapshot.Deserialize(Profile.Data.ActiveRunJson) is not { } run)
            return null;

        run.Config.ClassId = GameFlow.ResolveClass(run.Config.ClassId);
        foreach (var friend in run.Friends)
            friend.Run.Config.ClassId = GameFlow.ResolveClass(friend.Run.Config.ClassId);

        // What was put on and then sold in the town is found no longer.
        run.LootBag.RemoveAll(static find => find.Uid != 0 && Profile.Data.FindItem(find.Uid) is null);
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

    /// <summary>The run and the profile are brought to where the saved run goes on. Returns the key of what the player has to know.</summary>
    private static string? SettleLastSession()
    {
        if (Profile.Data.HasFlag(DyingFlag))
            return SettleOrphanedSnapshot() ? DiedKey : null;

        bool isStored = !string.IsNullOrEmpty(Profile.Data.ActiveRunJson);
        if (isStored && ReadSavedRun() is { } run)
        {
            Profile.UndoFloor();
            KeepOnly(run.RunUpgrades);
            return null;
        }

        // Without a run to go on with, all that it had given stays, but for what it had lent.
        Profile.KeepFloor();
        KeepOnly(lent: []);
        if (!isStored)
            return null;

        StoreRun(null);
        return UnreadableKey;
    }

    /// <summary>Pays a saved run that nobody will continue: as lost if it was cut off during a death, else as abandoned.</summary>
    private static bool SettleOrphanedSnapshot()
    {
        bool wasDying = Profile.Data.HasFlag(DyingFlag);
        ClearDyingFlag();
        if (string.IsNullOrEmpty(Profile.Data.ActiveRunJson))
            return false;

        var run = ReadSavedRun();
        Profile.Data.ActiveRunJson = null;
        Profile.KeepFloor();
        TakeBackUpgrades(run);
        if (run is not null)
        {
            var result = RunPayout.BuildResult(run, won: false, abandoned: !wasDying);
            RunPayout.Pay(run, result);
            EventBus.Publish(new RunEndedEvent(result));
        }

        StoreRun(null);
        return run is not null;
    }

    /// <summary>The smith's levels last for one run. The profile counts them too, in case the run itself is lost.</summary>
    private static void TakeBackUpgrades(RunState? ended)
    {
        var levels = Profile.Data.RunSmithLevels;
        foreach (var (uid, count) in ended?.RunUpgrades ?? [])
            levels[uid] = Math.Max(count, levels.GetValueOrDefault(uid));
        ended?.RunUpgrades.Clear();
        KeepOnly(lent: []);
    }

    /// <summary>Takes back the levels that go beyond these.</summary>
    private static void KeepOnly(Dictionary<long, int> lent)
    {
        foreach (var (uid, count) in Profile.Data.RunSmithLevels)
        {
            if (Profile.Data.FindItem(uid) is { } item)
                item.Upgrade = Math.Max(0, item.Upgrade - Math.Max(0, count - lent.GetValueOrDefault(uid)));
        }

        Profile.Data.RunSmithLevels = new(lent);
        Profile.MarkDirty();
    }
}
