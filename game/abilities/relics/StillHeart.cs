/*
 * Heals the hero and strikes enemies around in a steady beat while a hostile is near. OnTick looks
 * for hostiles every quarter second, keeps the answer in m_IsInFight, and gathers time in
 * m_SinceBeat only during a fight; Beat sets that time back to zero.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>It beats only in a fight: each beat heals the hero and poisons the air, and it beats faster near death.</summary>
[Effect("rift.still_heart")]
internal sealed class StillHeart : EffectBase
{
    private const float FightRange = 8f;
    private const float SecondsBetweenLooks = 0.25f;
    private const float SecondsBetweenBeats = 4f;
    private const float SecondsWhenHurt = 2f;
    private const float HurtBelow = 0.4f;
    private const float HealedShare = 0.02f;
    private const float Radius = 2.5f;
    private const float DamageFactor = 0.6f;

    private Interval m_Look = new(SecondsBetweenLooks);
    private bool m_IsInFight;
    private float m_SinceBeat;

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
            return;

        if (m_Look.Tick(deltaTime))
            m_IsInFight = Targets.AnyHostileWithin(Center, FightRange);
        if (!m_IsInFight)
            return;

        // Time stands still outside a fight but is kept: 3 seconds gathered in one leave 1 to wait
        // in the next.
        m_SinceBeat += deltaTime;
        // The limit is chosen anew in each tick, so falling below 40 percent health with 2.5
        // seconds gathered brings a beat at once.
        if (m_SinceBeat >= (HealthFraction < HurtBelow ? SecondsWhenHurt : SecondsBetweenBeats))
            Beat();
    }

    private void Beat()
    {
        m_SinceBeat = 0f;
        Heal(HealedShare * MaxHealth * StackScale);
        ProcArea(Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Poison, knockback: 1.5f);
        Shockwave.Ring(Player.Position, Radius, Palette.Blood, alpha: 0.5f);
        Cue.Fx("fx.heal", Center, tint: Palette.Blood);
        Cue.Sfx("sfx.heal", Center, volume: 0.5f);
    }
}
