/*
 * Adds lifesteal as a stat, and turns each kill into 2 % of maximum health times StackScale, which
 * Drink gives to health or, when that is full, to the shield.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Hits and kills heal the berserker; what is not needed mends the shield.</summary>
[Effect("keystone.berserker.blood")]
internal sealed class BloodForBlood : EffectBase
{
    private const float HealedShare = 0.02f;
    private const float ShownFrom = 1f;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Lifesteal, 0.05f));
        OnKill(_ =>
        {
            if (Alive)
                Drink(HealedShare * StackScale * MaxHealth);
        });
    }

    private void Drink(float amount)
    {
        // The whole amount goes one way: at 99 % health the shield gets nothing. With 100 maximum
        // health and a StackScale of 1, a kill heals 2 and shows its number; amounts below 1 heal
        // without one.
        if (HealthFraction < 1f)
            Heal(amount, showNumber: amount >= ShownFrom);
        else
            PlayerHealth.RestoreShield(amount);

        if (Throttle.Passes("blood_for_blood", 0.15f))
            Cue.Fx("fx.blood", Center, scale: 0.7f, tint: Palette.Blood);
    }
}
