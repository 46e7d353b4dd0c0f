/*
 * Raises the hero's outgoing melee damage and heals on elite kills. Both are callbacks registered
 * on activation; the damage one reads health at each hit, so the bonus follows the hero's current
 * state.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The knight's blows are harder, and harder still when hurt. The death of an elite heals.</summary>
[Effect("set.oathbreaker.4")]
internal sealed class Oathbreaker : EffectBase
{
    private const float Bonus = 0.3f;
    private const float BonusWhenHurt = 0.6f;
    private const float HurtBelow = 0.5f;
    private const float HealedShare = 0.15f;

    protected override void OnActivate()
    {
        // With a StackScale of 1, a melee hit of 100 becomes 130, or 160 below half health. At
        // exactly half it is still 130.
        Outgoing((hit, _) => hit.Has(DamageFlags.Melee)
            ? hit with { Amount = hit.Amount * (1f + StackScale * (HealthFraction < HurtBelow ? BonusWhenHurt : Bonus)) }
            : hit);
        OnKill(kill =>
        {
            if (Alive && kill.IsElite)
                Feast();
        });
    }

    private void Feast()
    {
        // Stacks do not enter here: the heal is 15% of maximum health at any StackScale.
        Heal(HealedShare * MaxHealth);
        Cue.Fx("fx.blood", Center, scale: 1.2f, tint: Palette.Shadow);
        Cue.Sfx("sfx.heal", Center, volume: 0.7f);
    }
}
