using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>On which floors of a run a secret mini-boss is due.</summary>
internal static class SecretMiniPlan
{
    private const int Salt = 6210279;
    private const float LastSlotChance = 0.6f;
    private const float SecondFloorWeight = 0.6f;

    // At most one hunt in each of these groups of acts; the last group is often left out.
    private static readonly int[][] s_SlotActs = [[2, 3], [4, 5], [6, 7, 8]];

    /// <summary>A run that is saved without a plan gets none for the floors behind it.</summary>
    public static void Make(RunState run, bool isLateJoin)
    {
        run.SecretMiniPlanned = true;
        run.SecretMiniFloors.Clear();
        if (run.Config.Mode == RunMode.Tutorial)
            return;

        var rng = new Rng(RunMath.Mix(run.Config.Seed, Salt));
        foreach (int[] acts in s_SlotActs)
        {
            if (acts == s_SlotActs[^1] && !rng.Chance(LastSlotChance))
                continue;

            int floor = rng.PickWeighted(RegularFloorsOf(acts), WeightOf);
            if (!isLateJoin || floor >= run.GlobalFloor)
                run.SecretMiniFloors.Add(floor);
        }
    }

    private static List<int> RegularFloorsOf(int[] acts) =>
    [
        .. from act in acts
           from floor in Enumerable.Range(1, RunMath.RegularFloors(act))
           select RunMath.GlobalFloorOf(act, floor, bossFloor: false),
    ];

    /// <summary>An act's second floor is less likely than its first.</summary>
    private static float WeightOf(int globalFloor) => globalFloor % 4 == 1 ? SecondFloorWeight : 1f;
}
