/*
 * Works out a boss's full health: a base from its definition or a usual figure, multiplied for
 * run, act and party, then raised where BossDpsMeter finds that the fight would end too soon.
 */
using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

// How much it takes to kill it.
internal static partial class BossBuilder
{
    private const float UsualHealth = 1200f;
    private const float UsualGuardianHealth = 1000f;
    private const float LifelineGuardianShare = 0.85f;
    private const float PlainMiniShare = 0.45f;

    /// <summary>The definition's health, scaled to the run, the act, the party and the hero's measured strength.</summary>
    public static float ScaledHealth(BossDef def)
    {
        int act = BossTuning.CurrentAct();
        // Without a run, or with a multiplier of zero or less, the run counts as 1.
        float run = BossSvc.Run is { EnemyHealthMultiplier: > 0f and var multiplier } ? multiplier : 1f;
        float health = MathF.Max(1f, run * BaseHealth(def, act) * BossTuning.ActHealth(act) * Party.BossHealthFactor);
        // 2000 health against 200 dps for 22 seconds falls short of the 4400 needed. The factor
        // would be 2.2, but a cap of 1.8 leaves 3600.
        float factor = BossDpsMeter.HealthFactor(def, health, act);
        if (factor > 1.001f)
        {
            Log.Info(string.Create(
                CultureInfo.InvariantCulture,
                $"[Boss] {def.Id} health x{factor:0.00} ({health:0} -> {health * factor:0}) "
                + $"for a hero dealing {BossDpsMeter.SingleTargetDps:0} single-target dps"));
        }

        return health * factor;
    }

    private static float BaseHealth(BossDef def, int act)
    {
        if (RiftTuning.IsRiftGuardian(def))
        {
            // The act's figure counts in thousandths: 1200 health in an act of 1500 makes 1800.
            float guardian = (def.Health > 0f ? def.Health : UsualGuardianHealth) * RiftTuning.GuardianBaseHpOf(act) / 1000f;
            return RiftTuning.IsLifeline(def.BiomeId) ? LifelineGuardianShare * guardian : guardian;
        }

        float health = def.Health > 0f ? def.Health : UsualHealth;
        // Health that is missing or equal to 1200 counts as untuned, which leaves a mini-boss 540
        // unless it is secret.
        bool isUntuned = def is { IsMiniBoss: true, IsSecret: false } && Maths.NearlyEqual(health, UsualHealth);
        return isUntuned ? PlainMiniShare * health : health;
    }
}
