using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>The formulas and seeds of a run. Saved runs and daily runs are rebuilt from them, so their results may never change.</summary>
public static partial class RunMath
{
    public const int LastOpenAct = 7;
    public const int SecretAct = 8;

    /// <summary>How many sigils open the gate to the secret act.</summary>
    public const int SigilsOfGate = 3;

    public const int MaxGloomTier = 10;

    private const int FloorsInAct = 4;
    private const int FloorsInSecretAct = 9;

    //                                                 act 1  2      3      4      5      6      7      8
    private static readonly float[] s_ActHealthBase   = [1f,    1.88f, 2.38f, 2.92f, 3.45f, 3.9f,  4.35f, 4.8f ];
    private static readonly float[] s_ActHealthStep   = [0.22f, 0.07f, 0.07f, 0.07f, 0.07f, 0.07f, 0.07f, 0.07f];
    private static readonly float[] s_ActDamageFactor = [1f,    0.95f, 0.95f, 1.2f,  1.22f, 1.17f, 1.12f, 1.1f ];

    private static readonly string[] s_Roman = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];

    public static int ClampTier(int tier) => Math.Clamp(tier, 0, MaxGloomTier);

    /// <summary>The floors before the boss's, in an act of the usual layout.</summary>
    public static int RegularFloors(int act) => act == LastOpenAct ? 3 : 2;

    /// <summary>How many sigils a run should have found by the end of the act. Secret rooms hold what it lacks.</summary>
    public static int SigilsDue(int act) => Math.Clamp(act, 1, SigilsOfGate);

    /// <summary>The number of the boss's floor within the act, counted from 1.</summary>
    public static int BossFloorIndex(BiomeDef? biome, int act) =>
        Math.Min(biome is { FloorsBeforeBoss: > 0 } ? biome.FloorsBeforeBoss : RegularFloors(act), FloorsInSecretAct - 1) + 1;

    /// <summary>The floor's number within the run, from 0. An ordinary act takes four numbers however short it is, and its boss has the last.</summary>
    public static int GlobalFloorOf(int act, int floorInAct, bool bossFloor)
    {
        act = Math.Clamp(act, 1, SecretAct);
        int floor = act == SecretAct ? Math.Clamp(floorInAct, 1, FloorsInSecretAct)
            : bossFloor ? FloorsInAct
            : Math.Clamp(floorInAct, 1, FloorsInAct);
        return (act - 1) * FloorsInAct + floor - 1;
    }

    public static int ActOfGlobalFloor(int globalFloor) => Math.Min(Math.Max(0, globalFloor) / FloorsInAct + 1, SecretAct);

    /// <summary>The floor's number within its act, from 0.</summary>
    public static int FloorIndexInAct(int globalFloor) => Math.Max(0, globalFloor) - (ActOfGlobalFloor(globalFloor) - 1) * FloorsInAct;

    public static float EnemyHealthMultiplier(int globalFloor, int tier, RunMode mode) =>
        (ClampTier(tier) * 0.15f + 1f) * EnemyHealthCurve(globalFloor) * (mode == RunMode.Tutorial ? 0.8f : 1f);

    public static float EnemyDamageMultiplier(int globalFloor, int tier, RunMode mode)
    {
        float depth = (Math.Max(0, globalFloor) * 0.12f + 1f) * 1.35f * s_ActDamageFactor[ActOfGlobalFloor(globalFloor) - 1];
        return (ClampTier(tier) * 0.1f + 1f) * depth * (mode == RunMode.Tutorial ? 0.7f : 1f);
    }

    /// <summary>The level of the gear that drops on the floor.</summary>
    public static int ItemLevel(int globalFloor, int tier) => 3 * ClampTier(tier) + 2 * Math.Max(0, globalFloor) + 1;

    public static int DailyScore(RunState? run, bool won)
    {
        if (run is null)
            return 0;

        long score = (Math.Max(0, run.GlobalFloor) + 1) * 1000L
            + Math.Max(0, run.Kills) * 10L
            + Math.Max(0, run.EliteKills) * 60L
            + Math.Max(0, run.BossKills) * 750L
            + Math.Max(0, run.RoomsCleared) * 25L;
        if (won)
            score += 5000 + 3 * Math.Max(0, 1800 - (long)run.ElapsedSeconds);
        if (!run.ReviveUsed)
            score += 500;
        return (int)Math.Clamp(score, 0, int.MaxValue);
    }

    /// <summary>Numbers beyond ten stay as they are.</summary>
    public static string Roman(int number) => s_Roman.ElementAtOrDefault(number - 1) ?? FormattableString.Invariant($"{number}");

    private static float EnemyHealthCurve(int globalFloor)
    {
        int act = ActOfGlobalFloor(globalFloor) - 1;
        return s_ActHealthBase[act] * (s_ActHealthStep[act] * FloorIndexInAct(globalFloor) + 1f);
    }
}
