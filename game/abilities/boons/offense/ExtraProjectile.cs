using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Split shot: every shot has one more projectile for each stack.</summary>
[Effect("boon.extra_projectile")]
internal sealed class ExtraProjectile : EffectBase
{
    protected override void OnActivate() => AddStats(StatMod.Flat(StatType.ExtraProjectiles, Stacks));
}
