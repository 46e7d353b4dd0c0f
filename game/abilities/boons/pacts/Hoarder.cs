/*
 * Raises both find stats by the stack scale and puts a filter on incoming hits, whose factor is
 * the same at any stack count.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>More gold and better finds, but every hit hurts more.</summary>
[Effect("boon.hoarder")]
internal sealed class Hoarder : EffectBase
{
    private const int FilterPriority = 5;
    private const float HurtFactor = 1.25f;

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.GoldFind, 0.6f * StackScale), StatBonus.Of(StatType.MagicFind, 0.4f * StackScale));
        // True damage passes unchanged; any other hit of 20 becomes 25.
        IncomingFilter(
            static hit => hit.Has(DamageFlags.TrueDamage) ? hit : hit with { Amount = HurtFactor * hit.Amount }, FilterPriority);
    }
}
