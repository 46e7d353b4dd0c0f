using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The knight's shield is larger, returns sooner and faster, and softens every hit as long as it holds.</summary>
[Effect("keystone.knight.bastion")]
internal sealed class Unbreakable : EffectBase
{
    // Ahead of the knight's passive, which halves what is left.
    private const int FilterPriority = 25;
    private const float HurtFactor = 0.8f;

    protected override void OnActivate()
    {
        AddStats(
            StatMod.Mult(StatType.ShieldRegenPerSec, 1f),
            StatMod.Flat(StatType.ShieldRegenDelay, -1f),
            StatBonus.Of(StatType.MaxShield, 0.25f));
        IncomingFilter(Soften, FilterPriority);
    }

    private DamageInfo Soften(DamageInfo hit)
    {
        if (PlayerHealth.Shield <= 0f || hit.Has(DamageFlags.TrueDamage))
            return hit;

        if (Throttle.Passes("unbreakable", 0.25f))
        {
            Cue.Fx("fx.deflect", Center, scale: 0.9f, tint: Palette.Holy);
            Cue.Sfx("sfx.hit_armor", Center, volume: 0.6f);
        }
        return hit with { Amount = HurtFactor * hit.Amount };
    }
}
