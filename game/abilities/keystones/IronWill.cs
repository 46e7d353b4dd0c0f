/*
 * Lowers the damage the hero takes by a stat, and listens for blows that land on the hero to
 * return a share of each to its attacker.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The berserker takes less damage, and whoever strikes from close by takes a part of the blow as well.</summary>
[Effect("keystone.berserker.iron")]
internal sealed class IronWill : EffectBase
{
    private const float Reach = 8f;
    private const float ReturnedShare = 0.4f;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.DamageReduction, 0.15f));
        OnPlayerDamaged(StrikeBack);
    }

    private void StrikeBack(DamageInfo hit, DamageResult result)
    {
        // The source may be a child object of the attacker, so the health is looked for up its
        // parents. If there is none, IsHittable turns the null away below.
        var attacker = hit.Source.OrNone()?.GetInParents<Health>();
        if (!Alive || result.Total <= 0f || hit.Has(DamageFlags.Hazard) || !Targets.IsHittable(attacker))
            return;

        var at = Targets.Point(attacker);
        if (Vector2.Distance(Center, at) > Reach)
            return;

        // The larger of the two figures counts, so a blow with an Amount of 50 and a Total of 30
        // returns 20 rather than 12 at a StackScale of 1.
        float damage = StackScale * ReturnedShare * MathF.Max(result.Total, hit.Amount);
        // The direction runs from the hero to the attacker, so the knockback pushes it away.
        ProcHit(attacker, damage, Element.Physical, at - Center, knockback: 2f, flags: DamageFlags.Thorns | DamageFlags.NoHitStop);
        Cue.Fx("fx.hit", at, tint: Palette.Earth);
        LightningArc.Show(Center, at, Palette.Earth, life: 0.12f, width: 0.08f);
    }
}
