/*
 * Heals the hero for each kill within reach and builds a damage bonus from a streak of them. Mourn
 * does both, and OnTick clears the bonus when the streak runs out.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Every death close by heals the plague doctor a little, and makes the next hits harder.</summary>
[Effect("set.beaked_mourner.4")]
internal sealed class BeakedMourner : EffectBase
{
    private const float Reach = 6f;
    private const float HealedShare = 0.01f;
    private const int MostDeaths = 10;
    private const float DamagePerDeath = 0.02f;

    private Streak m_Deaths = new(MostDeaths, seconds: 8f);

    protected override void OnActivate()
    {
        OnKill(kill =>
        {
            if (Alive && kill.Distance <= Reach)
                Mourn(kill.Position);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Deaths.Tick(deltaTime))
            ClearBuff();
    }

    private void Mourn(Vector2 at)
    {
        Heal(HealedShare * MaxHealth * StackScale, showNumber: false);
        // The healing above does not depend on the streak. The bonus comes from the whole count:
        // 10 deaths at a StackScale of 1 give 0.2.
        if (m_Deaths.Grow())
        {
            SetBuff(StatBonus.Of(StatType.Damage, m_Deaths.Count * DamagePerDeath * StackScale));
            if (m_Deaths.Count == MostDeaths)
                Popup("msg.abilities.mourning", Palette.Smoke, scale: 0.9f);
        }
        // Deaths in quick succession share one puff of smoke, though each still heals.
        if (Throttle.Passes("mourner", 0.2f))
            Cue.Fx("fx.smoke", at, scale: 0.7f, tint: Palette.Smoke);
    }
}
