/*
 * Raises the healing the hero receives and answers a large enough heal with a burst of poison
 * around the hero. The trigger is the HealedEvent, filtered to the hero's own health and limited
 * to one burst a second by the gate.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The plague doctor heals better, and every healing bursts out as poison.</summary>
[Effect("keystone.plague.remedy")]
internal sealed class ElixirOfLife : EffectBase
{
    private const float SmallestHealing = 3f;
    private const float SecondsBetweenBursts = 1f;
    private const float Radius = 2.4f;

    /// <summary>
    /// Must not become readonly: TryUse would then work on a copy and the gate would never close.
    /// </summary>
    private Gate m_Gate;

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.HealingReceived, 0.25f * StackScale));
        SkillMod("panacea.ward", 3f);
        Listen<HealedEvent>(healing =>
        {
            // The gate comes last because a successful TryUse spends it; a heal of 2 must not
            // block a larger one right after.
            if (Alive && healing.Target == PlayerHealth && healing.Amount >= SmallestHealing && m_Gate.TryUse(SecondsBetweenBursts))
                Burst(healing.Amount);
        });
    }

    private void Burst(float healed)
    {
        // Small heals still hurt: with a WeaponDamage of 20 and a StackScale of 1, a heal of 3
        // deals 24, while a heal of 50 deals 50.
        ProcArea(
            Center, Radius, StackScale * MathF.Max(healed, 1.2f * WeaponDamage), Element.Poison, knockback: 4f,
            new StatusSpec(StatusType.Poison, 1f, Duration: 4f));
        Shockwave.Ring(Player.Position, Radius, Palette.Heal, alpha: 0.35f);
        Cue.Fx("fx.poison", Center, scale: 1.3f, tint: Palette.Poison);
        Cue.LightFlash(Center, Palette.Heal, intensity: 1.6f, radius: 4f, seconds: 0.25f);
        Cue.Sfx("sfx.poison", Center, volume: 0.7f);
    }
}
