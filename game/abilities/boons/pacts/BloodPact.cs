using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The hero gives up the shield for damage and lifesteal.</summary>
[Effect("boon.blood_pact")]
internal sealed class BloodPact : EffectBase
{
    protected override void OnActivate()
    {
        AddStats(
            StatBonus.Of(StatType.Damage, 0.5f * StackScale), StatMod.Flat(StatType.Lifesteal, 0.1f), StatMod.Mult(StatType.MaxShield, -1f));
        Popup("msg.abilities.blood_pact", Palette.Blood);
    }
}
