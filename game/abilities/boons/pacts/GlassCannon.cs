/*
 * Adds the same pair of modifiers once per stack, so two stacks add two separate pairs, not one
 * doubled pair.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>More damage for less health.</summary>
[Effect("boon.glass_cannon")]
internal sealed class GlassCannon : EffectBase
{
    protected override void OnActivate()
    {
        for (int stack = 0; stack < Stacks; stack++)
            AddStats(StatBonus.Of(StatType.Damage, 0.4f), StatMod.Mult(StatType.MaxHealth, -0.3f));
    }
}
