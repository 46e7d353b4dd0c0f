/*
 * Brings a run read from saved text back within the limits that the game counts on, changing the
 * object itself. Deserialize passes each run it has read through Sanitize, and an exception thrown
 * here makes that text unreadable. The order matters: the floor seed needs the repaired run seed,
 * and the rift repair needs the repaired act and floor. Friends' runs take the same path, one
 * level deep.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

public static partial class RunSnapshot
{
    private const string SecretBiome = "hollow";
    private const string RiftPrefix = "rift_";
    private const int LastFloorInAct = 9;
    /// <summary>
    /// A hero saved with no health comes back with 5 percent of it.
    /// </summary>
    private const float LeastHealth = 0.05f;

    /// <summary>Repairs the run in place.</summary>
    [return: NotNullIfNotNull(nameof(run))]
    public static RunState? Sanitize(RunState? run)
    {
        if (run is null)
            return null;

        RepairConfig(run.Config);
        RepairPlace(run);
        RepairSecretMinis(run);
        RepairRift(run);
        RepairHero(run);
        RepairBelongings(run);
        RepairFriends(run);
        return run;
    }

    private static void RepairFriends(RunState run)
    {
        run.FloorsEntered = Math.Max(0, run.FloorsEntered);
        run.TimesContinued = Math.Max(0, run.TimesContinued);
        // Null entries have to go before the loop reads their runs.
        run.Friends.RemoveAll(static friend => friend is null);
        foreach (var friend in run.Friends)
        {
            // Emptied before the call below, so that the recursion ends with the friends of the
            // host.
            friend.Run.Friends.Clear();
            friend.GoldTaken = Math.Max(0, friend.GoldTaken);
            Sanitize(friend.Run);
        }
    }

    private static void RepairConfig(RunConfig config)
    {
        if (config.ClassId.Length == 0)
            config.ClassId = SaveData.DefaultClass;
        config.GloomTier = RunMath.ClampTier(config.GloomTier);
        // Done before RepairPlace, which may derive a floor seed from this one.
        if (config.Seed == 0)
            config.Seed = 1;
    }

    private static void RepairPlace(RunState run)
    {
        // The global floor may be 0, while the act and the floor within it start at 1: a floor 12
        // in an act becomes 9.
        run.GlobalFloor = Math.Max(0, run.GlobalFloor);
        run.Act = Math.Clamp(run.Act, 1, RunMath.SecretAct);
        run.FloorInAct = Math.Clamp(run.FloorInAct, 1, LastFloorInAct);
        if (string.IsNullOrEmpty(run.BiomeId))
            run.BiomeId = run.BiomePath.LastOrDefault();

        // The secret act was once counted as a part of the act before it.
        if (run.BiomeId == SecretBiome && run.Act < RunMath.SecretAct)
        {
            // Four floors for each act skipped: one act short adds 4, two acts add 8. The act is
            // raised only afterwards because the difference needs its old value; once raised, a
            // second repair adds nothing.
            run.GlobalFloor += 4 * (RunMath.SecretAct - run.Act);
            run.Act = RunMath.SecretAct;
        }

        if (run.FloorSeed == 0)
            run.FloorSeed = RunMath.FloorSeed(run.Config.Seed, run.GlobalFloor);
    }

    private static void RepairSecretMinis(RunState run)
    {
        // Leaves the floors sorted and without repeats: 5, -1, 2, 5 becomes 2, 5.
        run.SecretMiniFloors = [.. run.SecretMiniFloors.Where(floor => floor >= 0).Distinct().Order()];
        run.SecretMinisMet = [.. run.SecretMinisMet.Where(id => !string.IsNullOrEmpty(id)).Distinct()];
        run.SecretMinisSlain = [.. run.SecretMinisSlain.Where(id => !string.IsNullOrEmpty(id)).Distinct()];
    }

    private static void RepairRift(RunState run)
    {
        // A number read from text may match no named stage.
        if (!Enum.IsDefined(run.RiftStage))
            run.RiftStage = RiftStage.Closed;
        run.RiftFloor = Math.Max(RunState.NoRiftFloor, run.RiftFloor);
        // What follows judges biome ids, so with no biomes loaded the saved rift is left alone.
        if (ContentDB.Biomes.Count == 0)
            return;

        if (!RiftTuning.IsRiftBiome(run.RiftBiomeId))
            run.RiftFloor = RunState.NoRiftFloor;

        // The rift that the run was saved in no longer exists.
        if (run.RiftStage == RiftStage.Inside && !RiftTuning.IsRiftBiome(run.BiomeId))
        {
            // The run goes on at the same global floor, in the last regular biome and with a newly
            // derived floor seed.
            run.RiftStage = RiftStage.Done;
            run.BiomeId = LastRegularBiome(run);
            run.FloorSeed = RunMath.FloorSeed(run.Config.Seed, run.GlobalFloor);
        }
        else if (run.RiftStage != RiftStage.Inside && LooksLikeRift(run.BiomeId))
        {
            run.BiomeId = LastRegularBiome(run);
        }

        run.BiomePath.RemoveAll(LooksLikeRift);
    }

    /// <summary>
    /// The prefix also catches the id of a rift that the content no longer knows.
    /// </summary>
    private static bool LooksLikeRift(string? id) =>
        RiftTuning.IsRiftBiome(id) || id?.StartsWith(RiftPrefix, StringComparison.Ordinal) == true;

    /// <summary>
    /// Searches the path from its end, then falls back on the act's default, which relies on the
    /// act being clamped already.
    /// </summary>
    private static string LastRegularBiome(RunState run) =>
        run.BiomePath.LastOrDefault(id => !string.IsNullOrEmpty(id) && !LooksLikeRift(id)) ?? RunBiomes.DefaultIdForAct(run.Act);

    private static void RepairHero(RunState run)
    {
        // NaN is tested first because it fails comparisons, so a clamp may let it through.
        run.HpFraction = float.IsNaN(run.HpFraction) ? 1f : Maths.Clamp(run.HpFraction, LeastHealth, 1f);
        run.ShieldFraction = float.IsNaN(run.ShieldFraction) ? 1f : Maths.Clamp01(run.ShieldFraction);
        run.ActiveWeaponSlot = run.ActiveWeaponSlot > 0 ? 1 : 0;
        if (!float.IsFinite(run.Energy))
            run.Energy = RunState.FullEnergy;
        // Written as a negation so that NaN is caught along with negative times.
        if (!(run.ElapsedSeconds >= 0f))
            run.ElapsedSeconds = 0f;
    }

    private static void RepairBelongings(RunState run)
    {
        run.LootBag.RemoveAll(item => string.IsNullOrEmpty(item?.DefId));
        // Cuts a longer array and fills a shorter or missing one with nulls, so that each slot can
        // be indexed.
        Array.Resize(ref run.WeaponIds, RunState.WeaponSlots);
        // Loops over a copy because the body writes to the dictionary. Stacks are cut to the
        // boon's limit, 7 to 5 where 5 is the most; an unknown id keeps its entry.
        foreach (var (id, stacks) in run.Blessings.ToArray())
        {
            if (ContentDB.Blessings.TryGet(id, out var boon))
                run.Blessings[id] = Math.Min(stacks, boon.MaxStacks);
        }

        // The keys are collected before the first removal, since the query reads the dictionary
        // that the loop changes.
        foreach (string source in run.Curses.Keys.Where(source => run.Curses[source] is null).ToArray())
            run.Curses.Remove(source);

        // Amounts have a floor of zero here but no upper limit.
        run.Gold = Math.Max(0, run.Gold);
        run.Shards = Math.Max(0, run.Shards);
        run.Gems = Math.Max(0, run.Gems);
        run.Keys = Math.Max(0, run.Keys);
        run.Sigils = Math.Max(0, run.Sigils);
        run.FlaskCharges = Math.Max(0, run.FlaskCharges);
    }
}
