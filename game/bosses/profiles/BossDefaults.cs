using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>How a boss fights whose row has no phases or attacks of its own. Every boss of the game has them: tune its row, not these.</summary>
internal static partial class BossDefaults
{
    // The shares of health at which the phases begin.
    private static readonly float[] s_ThirdsOfHealth = [1f, 0.66f, 0.33f];
    private static readonly float[] s_HalvesOfHealth = [1f, 0.5f];

    /// <summary>Never empty.</summary>
    public static IReadOnlyList<BossPhaseDef> Phases(BossDef boss)
    {
        var phases = boss.IsMiniBoss ? PhasesOfMini(boss.Id) : PhasesOfLord(boss.Id);
        float[] thresholds = phases.Length == s_ThirdsOfHealth.Length ? s_ThirdsOfHealth : s_HalvesOfHealth;
        for (int i = 1; i < phases.Length; i++)
            phases[i] = phases[i] with { HealthThreshold = thresholds[i], EnterLineKey = BossText.PhaseLineKey(boss.Id, i + 1) };
        return phases;
    }

    private static BossPhaseDef Phase(float interval, float speed, Color tint, params BossAttackDef[] attacks) =>
        new() { AttackInterval = interval, MoveSpeed = speed, Tint = tint, Attacks = attacks };
}
