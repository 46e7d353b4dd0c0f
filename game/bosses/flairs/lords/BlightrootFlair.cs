/*
 * Tick drives two timers, and both stand still while the hero is dead. One sets off a delayed
 * poison blast under the hero in every phase, the other sends a fan of three homing spores from
 * phase 1 on.
 */
using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>Mother Blightroot: she never moves, but her roots reach the hero everywhere, and later her spores do too.</summary>
[Flair("blightroot")]
internal sealed class BlightrootFlair : BossFlair
{
    private static readonly Color s_Spore = new(0.72f, 0.95f, 0.4f);

    private Interval m_Roots = new(period: 5.5f, firstAfter: 4f);
    private Interval m_Spores = new(period: 4.5f, firstAfter: 3f);

    public override float MoveMultiplier => 0f;

    public override void Tick(float deltaTime)
    {
        if (!Boss.PlayerAlive)
            return;

        m_Roots.Period = ByPhase(5.5f, 4f, 3.2f);
        if (m_Roots.Tick(deltaTime))
        {
            // The spot is fixed now and the blast follows 0.85 seconds later, so it does not track
            // the hero.
            var below = Boss.ClampToArena(Boss.PlayerPosition, 0.5f);
            Blast(below, 1f, delay: 0.85f, raw: 1.1f, Element.Poison, knockback: 3f, Boss.AttackColor, "fx.poison", profileStatus: true);
        }

        m_Spores.Period = ByPhase(4.5f, 4.5f, 3.6f);
        // In phase 0 the timer is not even ticked, so the first wait for spores begins with phase
        // 1.
        if (Boss.Phase < 1 || !m_Spores.Tick(deltaTime))
            return;

        Fan(35f, speed: 3.2f, "proj.spore", s_Spore, raw: 0.8f, homing: 0.45f, lifetime: 5.5f, scale: 1.2f);
        Boss.Sfx("sfx.poison", 0.7f);
        Boss.Figure.Punch(1.06f, 0.95f);
    }
}
