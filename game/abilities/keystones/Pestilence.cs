using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The plague doctor's poison is stronger, and the pool of the toxic flask wider and longer-lived.</summary>
[Effect("keystone.plague.toxin")]
internal sealed class Pestilence : EffectBase
{
    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.PoisonDamage, 0.4f * StackScale), StatMod.Flat(StatType.StatusChance, 0.1f));
        SkillMod("flask.radius", 0.5f);
        SkillMod("flask.duration", 2f);
    }
}
