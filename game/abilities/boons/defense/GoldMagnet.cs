using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Lodestone: what lies about flies to the hero from farther away, and there is more gold.</summary>
[Effect("boon.gold_magnet")]
internal sealed class GoldMagnet : EffectBase
{
    protected override void OnActivate() =>
        AddStats(StatMod.Flat(StatType.PickupRadius, 2.5f * Stacks), StatBonus.Of(StatType.GoldFind, 0.1f * Stacks));
}
