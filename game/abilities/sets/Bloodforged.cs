/*
 * Builds damage and attack speed from a streak of wounds. The damage handler grows the streak and
 * calls Rage, which sets both bonuses; OnTick clears them when the streak runs out.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Every wound makes the berserker stronger and faster, as long as the next one follows soon.</summary>
[Effect("set.bloodforged.4")]
internal sealed class Bloodforged : EffectBase
{
    private const int MostWounds = 6;
    private const float DamagePerWound = 0.06f;
    private const float AttackSpeedPerWound = 0.05f;

    private Streak m_Wounds = new(MostWounds, seconds: 5f);

    protected override void OnActivate()
    {
        OnPlayerDamaged((_, result) =>
        {
            // Grow stands last, so a hit that costs no health does not feed the streak.
            if (Alive && result.HealthDamage > 0f && m_Wounds.Grow())
                Rage();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Wounds.Tick(deltaTime))
            ClearBuff();
    }

    private void Rage()
    {
        // Both bonuses share this factor: 3 wounds at a StackScale of 1 give 0.18 damage and 0.15
        // attack speed.
        float scale = m_Wounds.Count * StackScale;
        SetBuff(StatBonus.Of(StatType.Damage, DamagePerWound * scale), StatBonus.Of(StatType.AttackSpeed, AttackSpeedPerWound * scale));
        Cue.Flash(Player.BodyRenderer, Palette.Blood, seconds: 0.08f);
        if (m_Wounds.Count == MostWounds)
            Popup("msg.abilities.rage", Palette.Blood);
    }
}
