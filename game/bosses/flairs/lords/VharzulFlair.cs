/*
 * OnChargeStep lays fire pools along a charge, spaced by a trail that starts afresh with each
 * attack. From phase 2 on, Tick also drops ash in threes near the hero.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Vharzul: his charges leave a trail of flames, and at the end ash rains on the hero.</summary>
[Flair("vharzul")]
internal sealed class VharzulFlair : BossFlair
{
    private Trail m_Flames = new(spacing: 0.65f);
    private Interval m_Ash = new(period: 6.5f, firstAfter: 4f);

    /// <summary>
    /// Without this, the distance would be measured from the last flame of an earlier charge. The
    /// first step only marks the start and leaves no fire.
    /// </summary>
    public override void OnAttackStarted(BossAttackDef attack) => m_Flames.Restart();

    public override void OnChargeStep(Vector2 position, Vector2 direction)
    {
        if (m_Flames.IsDue(position))
            Pool(position, radius: 0.6f, seconds: 3.2f, raw: 0.3f, Element.Fire, Boss.AttackColor, "fx.fire");
    }

    public override void Tick(float deltaTime)
    {
        m_Ash.Period = Boss.IsEnraged ? 4.5f : 6.5f;
        if (Boss.Phase < 2 || !Boss.PlayerAlive || !m_Ash.Tick(deltaTime))
            return;

        for (int i = 0; i < 3; i++)
        {
            // The three land one after another, after 0.9, 1.05 and 1.2 seconds.
            Blast(
                SpotNearHero(spread: 2.5f, margin: 0.5f), radius: 0.9f, delay: 0.9f + 0.15f * i, raw: 1.2f, Element.Fire, knockback: 3f,
                Boss.AttackColor, "fx.explosion_small", profileStatus: true);
        }
    }
}
