using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

/// <summary>Turns the end of a run into its result, and pays that into the profile.</summary>
public static partial class RunPayout
{
    private const string Reason = "run_loot";

    public static RunResult BuildResult(RunState run, bool won, bool abandoned)
    {
        RunRefs.Try(() => WeaponRolls.MeltRemovedLootBagItems(run), "MeltRemovedLootBagItems");
        var config = run.Config;
        int gold = Math.Max(0, run.Gold);
        return new RunResult
        {
            Won = won,
            Abandoned = abandoned,
            ClassId = config.ClassId,
            Mode = config.Mode,
            GloomTier = config.GloomTier,
            Act = run.Act,
            BiomeId = run.BiomeId,
            GlobalFloorReached = run.GlobalFloor + 1,
            Kills = run.Kills,
            EliteKills = run.EliteKills,
            BossKills = run.BossKills,
            Seconds = run.ElapsedSeconds,
            GoldEarned = gold,
            GoldKept = won ? gold : gold / 2,
            ShardsKept = Math.Max(0, run.Shards),
            GemsEarned = Math.Max(0, run.Gems),
            XpGained = Math.Max(0, run.XpGained),
            LevelsGained = Math.Max(0, LevelOf(config.ClassId) - run.StartLevel),
            Items = [.. run.RunsOfDevice.SelectMany(static seat => seat.LootBag).Where(static item => item is not null)],
            DailyScore = config.Mode == RunMode.Daily ? RunMath.DailyScore(run, won) : 0,
            SecretMinisSlain = run.SecretMinisSlain.Count,
        };
    }

    public static void Pay(RunState run, RunResult result)
    {
        var home = Profile.Data.Classes.Values.SelectMany(static hero => hero?.Items ?? []).Except(result.Items).ToList();
        foreach (var seat in run.RunsOfDevice)
            RunRefs.Try(() => GrantItems(seat.LootBag, seat.Config.ClassId), "Payout of items");
        result.MadeRoom = home.FindAll(static item => Profile.Data.FindItem(item.Uid) is null);
        PayPurseAndRecords(run, result);
    }

    /// <summary>All but the gear, which an online guest has in the profile already. Take the smith's levels back first.</summary>
    /// <param name="before">What such a guest was paid and counted for this run when it left it last. It counts no second time.</param>
    /// <param name="isFriends">Only the friend's game says how fast and how well it went, so that counts among such runs.</param>
    public static void PayPurseAndRecords(RunState seat, RunResult result, RunAccount? before = null, bool isFriends = false)
    {
        var paid = before?.Result;
        void Pay(CurrencyType currency, int amount, int already) => Profile.Add(currency, Math.Max(0, amount - already), Reason);

        // Each on its own, so that a failure costs the player nothing else.
        RunRefs.Try(() => Pay(CurrencyType.Gold, result.GoldKept, paid?.GoldKept ?? 0), "Payout of gold");
        RunRefs.Try(() => Pay(CurrencyType.Shards, result.ShardsKept, paid?.ShardsKept ?? 0), "Payout of shards");
        RunRefs.Try(() => Pay(CurrencyType.Gems, result.GemsEarned, paid?.GemsEarned ?? 0), "Payout of gems");
        if (before is not null)
            RunRefs.Try(() => CountRun(Profile.Data, before.Seat, before.Result, sign: -1), "Counters of the part before");
        RunRefs.Try(() => CountRun(Profile.Data, seat, result), "Payout of counters");
        if (seat.Config.Mode != RunMode.Tutorial)
        {
            RunRefs.Try(() => StoreRecords(Profile.Data, seat, result, isFriends), "Payout of records");
            RunRefs.Try(() => ReportLeaderboards(result, isFriends), "Leaderboard report");
        }

        Profile.MarkDirty();
    }

    /// <summary>The class's record. Whoever plays a class has it.</summary>
    public static ClassSave ClassSaveOf(SaveData data, string classId)
    {
        bool isNew = !data.Classes.ContainsKey(classId);
        var hero = data.GetClass(classId);
        hero.Unlocked |= isNew;
        return hero;
    }

    public static int LevelOf(string classId) =>
        RunRefs.Ask<IProgressionService, int?>(heroes => heroes.Level(classId), "Level lookup", neutral: null)
        ?? Profile.Data.Classes.GetValueOrDefault(classId)?.Level ?? 1;
}
