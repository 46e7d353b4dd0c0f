/*
 * Adds damage for each elite or boss killed, up to five, and forgets them when a floor starts. The
 * kill handler calls Eat, and m_Meals holds the tally.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Every elite or boss that falls makes the hero stronger, until the next floor.</summary>
[Effect("unique.veyl_eater")]
internal sealed class VeylEater : EffectBase
{
    private const int MostMeals = 5;
    private const float DamagePerMeal = 0.1f;

    private int m_Meals;

    protected override void OnActivate()
    {
        OnKill(kill =>
        {
            // A sixth meal does nothing, not even the popup.
            if (Alive && (kill.IsElite || kill.IsBoss) && m_Meals < MostMeals)
                Eat(kill.Position);
        });
        Listen<FloorStartedEvent>(_ =>
        {
            m_Meals = 0;
            ClearBuff();
        });
    }

    private void Eat(Vector2 from)
    {
        m_Meals++;
        // Sets the total, not the step: the third meal at a StackScale of 1 sets 0.3.
        SetBuff(StatBonus.Of(StatType.Damage, m_Meals * DamagePerMeal * StackScale));
        LightningArc.Show(from, Center, Palette.Shadow, life: 0.3f, width: 0.14f);
        Cue.Fx("fx.shadow", Center, scale: 1.3f, tint: Palette.Shadow);
        Popup("msg.abilities.empowered", Palette.Shadow);
    }
}
