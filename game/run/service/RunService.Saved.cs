using Veyldrift.Contracts;
using Veyldrift.Data;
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

    public RunState? SavedRun => HasSavedRun ? RunSnapshot.Deserialize(Profile.Data.ActiveRunJson) : null;

    /// <summary>
    /// Takes back all that a run's smith has lent, since it lasts for that run only. A saved run lends it again: in between, the town must not
    /// ask the price of levels that will not stay.
    /// </summary>
    public static void RevertSmithLevels()
    {
        foreach (long uid in Profile.Data.RunSmithLevels.Keys.ToArray())
        {
            if (Profile.Data.FindItem(uid) is { } item)
                Profile.TakeBackLent(item);
        }

        Profile.Data.RunSmithLevels.Clear();
        Profile.MarkDirty();
    }

    public void ContinueSavedRun()
    {
        if (InRun)
        {
            Log.Warning("[Run] ContinueSavedRun ignored: a run is already active.");
            return;
        }

        string? news = SettleLastSession();
        if (news is null && ReadSavedRun() is { } run)
        {
            LendAgain(run);
            BeginRun(run, isResumed: true);
        }
        else
        {
            Cue.Toast(Loc.T(news ?? UnreadableKey));
        }
    }

    public void NoteGoldTaken(string device)
    {
        AmendFloorStart(entered => entered.SeatOf(device)?.TakeGoldAlong());
        if (InRun && !Profile.Data.HasFlag(DyingFlag))
            StoreRun(m_FloorSnapshotJson ?? Profile.Data.ActiveRunJson);
    }

    /// <summary>The pieces may have got better in the town, or be gone.</summary>
    private static void LendAgain(RunState run)
    {
        var lent = Profile.Data.RunSmithLevels;
        foreach (var seat in run.RunsOfDevice)
        {
            foreach (var (uid, count) in seat.RunUpgrades.ToArray())
            {
                var item = Profile.Data.FindItem(uid);
                int levels = item is null ? 0 : Math.Clamp(count, 0, ItemMath.MaxUpgrade - item.Upgrade);
                seat.RunUpgrades.Remove(uid);
                if (levels == 0)
                    continue;

                item!.Upgrade += levels;
                seat.RunUpgrades[uid] = levels;
                lent[uid] = lent.GetValueOrDefault(uid) + levels;
            }
        }

        Profile.MarkDirty();
    }

    private static RunState? ReadSavedRun()
    {
        if (RunSnapshot.Deserialize(Profile.Data.ActiveRunJson) is not { } run)
            return null;

        run.Config.ClassId = GameFlow.ResolveClass(run.Config.ClassId);
        foreach (var friend in run.Friends)
            friend.Run.Config.ClassId = GameFlow.ResolveClass(friend.Run.Config.ClassId);

        // What was put on and then sold in the town is found no longer.
        foreach (var seat in run.RunsOfDevice)
            seat.LootBag.RemoveAll(static find => find.Uid != 0 && Profile.Data.FindItem(find.Uid) is null);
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
        if (isStored && ReadSavedRun() is not null)
        {
            Profile.UndoFloor();
            RevertSmithLevels();
            return null;
        }

        // Without a run to go on with, all that it had given stays, but for what it had lent.
        Profile.KeepFloor();
        RevertSmithLevels();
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
        RevertSmithLevels();
        if (run is not null)
        {
            var result = RunPayout.BuildResult(run, won: false, abandoned: !wasDying);
            RunPayout.Pay(run, result);
            EventBus.Publish(new RunEndedEvent(result));
        }

        StoreRun(null);
        return run is not null;
    }
}
