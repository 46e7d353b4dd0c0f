/*
 * Adds pierce and critical chance as stats, and registers Aim as a filter on outgoing damage,
 * which strengthens critical projectile hits on distant targets.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The ranger's shots pierce, and critical ones are stronger from afar.</summary>
[Effect("keystone.ranger.marksman")]
internal sealed class Deadeye : EffectBase
{
    private const float FarDistance = 5f;
    private const float FarBonus = 0.35f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.7f);

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Pierce, 1f), StatMod.Flat(StatType.CritChance, 0.05f));
        Outgoing(Aim);
    }

    private DamageInfo Aim(DamageInfo hit, IDamageable? target)
    {
        var at = CombatUtil.CenterOf(target);
        // Distance runs from where the hero stands when the hit is worked out, not from where the
        // shot was fired. A target exactly 5 away counts as far.
        if (!Valid || !hit.IsCrit || !hit.Has(DamageFlags.Projectile) || Vector2.Distance(Center, at) < FarDistance)
            return hit;

        Cue.Popup(at + s_OverTarget, "msg.abilities.deadeye", Palette.Gold, scale: 0.75f, minInterval: 0.5f);
        // At a StackScale of 1, a critical hit of 100 leaves as 135.
        return hit with { Amount = hit.Amount * (1f + FarBonus * StackScale) };
    }
}
