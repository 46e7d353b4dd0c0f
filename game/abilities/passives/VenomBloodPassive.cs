/*
 * Gives dodge chance on activation and poisons a target that survives a direct critical hit.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The stalker dodges better, and critical hits poison.</summary>
[Effect("passive.venom_blood")]
internal sealed class VenomBloodPassive : EffectBase
{
    private const float Dodge = 0.1f;
    /// <summary>
    /// Caps only the dodge, at 0.2; the poison goes on growing with the stacks.
    /// </summary>
    private const float MostStackScale = 2f;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.DodgeChance, Dodge * MathF.Min(StackScale, MostStackScale)));
        TrackStatuses();
        OnHitLanded(TryPoison);
    }

    private void TryPoison(DamageInfo hit, DamageResult result, IDamageable? target)
    {
        var victim = CombatUtil.HealthOf(target);
        // A target the hit has killed, or one that cannot be hit, gets no poison.
        if (!hit.IsCrit || !hit.IsDirect() || result.Killed || !Targets.IsHittable(victim))
            return;

        float power = Hit.ProcPower(Player, WeaponDamage * 0.3f * StackScale, Element.Poison);
        Hit.ApplyStatus(Player, victim, StatusType.Poison, power, duration: 4f);
        // Limits only the visible effect; the poison itself has been applied by now, however fast
        // the hits follow.
        if (Throttle.Passes("venom_blood", 0.12f))
            Cue.Fx("fx.poison", Targets.Point(victim), scale: 0.6f, tint: Palette.Poison);
    }
}
