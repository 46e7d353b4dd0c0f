/*
 * Joins two defences: the aura's base calls Touch for those who come close, and the Thorns stat, 4
 * for each stack, answers those who strike.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Brambles around the hero tear at whoever comes close, and at whoever strikes.</summary>
[Effect("boon.thorns_aura")]
internal sealed class ThornsAura() : AuraEffect("fx.wreath_thorns", radius: 1.8f)
{
    private const float ThornsPerStack = 4f;
    private const float DamageFactor = 0.4f;

    protected override void OnActivate()
    {
        // The base sets up the aura itself, so the stat is added to its work and does not replace
        // it.
        base.OnActivate();
        AddStats(StatMod.Flat(StatType.Thorns, ThornsPerStack * Stacks));
    }

    protected override void Touch(Health target, Vector2 at)
    {
        // The direction runs from the hero to the target, so the knockback pushes outward.
        ProcHit(
            target, WeaponDamage * DamageFactor * StackScale, Element.Physical, at - Center, knockback: 1f,
            flags: DamageFlags.Thorns | DamageFlags.NoHitStop);
        Cue.Fx("fx.hit", at, SharedRandom.Range(0f, 360f), scale: 0.7f, tint: Palette.Earth);
    }
}
