/*
 * Decides whether a run gets a rift, and stores its earliest floor and biome id in the RunState.
 * Make draws from a generator seeded by the run's seed, so the draws must keep their order: one
 * more in between would change what a given seed yields. When lifeline rifts are open, an
 * uncleared one is planned for certain; otherwise a chance roll decides.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

/// <summary>Whether a run has a rift, where it leads and on which floor it may open at the earliest.</summary>
internal static class RiftPlan
{
    private const int Salt = 8695;
    private const float RiftChance = 0.6f;
    private const float UnknownWeight = 2f;
    private const float WhimsicalWeight = 0.6f;
    private const int LongestAct = 3;

    public static void Make(RunState run)
    {
        run.RiftPlanned = true;
        run.RiftFloor = RunState.NoRiftFloor;
        run.RiftBiomeId = null;
        run.RiftStage = RiftStage.Pending;
        if (run.Config.Mode == RunMode.Tutorial)
            return;

        bool isDaily = run.Config.Mode == RunMode.Daily;
        bool isLifelineOpen = !isDaily && Lifeline.IsUnlocked;
        var rifts = RunBiomes.RiftBiomes().FindAll(rift => !rift.Lifeline || isLifelineOpen);
        // Cleared lifelines drop out of the certain pick but stay in rifts, so the ordinary draw
        // can still yield one.
        var lifelines = rifts.FindAll(rift => rift.Lifeline && !Lifeline.IsCleared(rift.Id));
        var rng = new Rng(RunMath.Mix(run.Config.Seed, Salt));
        if (lifelines.Count > 0)
        {
            run.RiftFloor = PickFloor(run, rng, RiftTuning.LifelineActWeights);
            run.RiftBiomeId = rng.Pick(lifelines)!.Id;
        }
        else if (rifts.Count > 0 && rng.Chance(RiftChance))
        {
            run.RiftFloor = PickFloor(run, rng, RiftTuning.ActWeights);
            run.RiftBiomeId = PickRiftBiome(rifts, rng, isDaily);
        }
    }

    private static int PickFloor(RunState run, Rng rng, IReadOnlyList<float> actWeights)
    {
        int act = RunMath.WeightedIndex(rng, actWeights) + 1;
        // A roll of 3 in an act with two regular floors becomes 2.
        int floor = Math.Min(rng.Range(1, LongestAct + 1), RunMath.RegularFloors(act));
        // For a run already on floor 9, an earlier pick becomes 9, so the plan does not lie behind
        // it.
        return Math.Max(RunMath.GlobalFloorOf(act, floor, bossFloor: false), run.GlobalFloor);
    }

    /// <summary>Rifts that the player does not know yet come sooner. On a daily run everybody must get the same.</summary>
    private static string PickRiftBiome(List<BiomeDef> rifts, Rng rng, bool isDaily)
    {
        // An unknown whimsical rift weighs 2 * 0.6 = 1.2, a known one 0.6.
        float WeightOf(BiomeDef rift) =>
            (isDaily || Profile.Data.HasFlag(RiftTuning.FlagEntered(rift.Id)) ? 1f : UnknownWeight) * (rift.Whimsical ? WhimsicalWeight : 1f);

        return rifts[RunMath.WeightedIndex(rng, rifts.ConvertAll(WeightOf))].Id;
    }
}
