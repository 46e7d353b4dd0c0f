/*
 * Sends smaller shockwaves along the aim after a slam has landed. Land calls BeginFissure, which
 * notes the start and the step, and OnTick then drives TickFissure, even when the weapon is idle
 * again.
 */
namespace Veyldrift.CombatSystems;

/// <content>The impact runs on along the aim as three more shockwaves, up to the first wall.</content>
public sealed partial class SlamWeapon
{
    private const int MostFissures = 3;
    private const float FissureGapSeconds = 0.09f;
    private const float DistanceToWall = 0.3f;

    // Counted from 1; 0 while the ground lies still.
    private int m_NextFissure;
    private Interval m_FissureGap = new(FissureGapSeconds);
    private Vector2 m_FissureFrom;
    private Vector2 m_FissureStep;

    private void BeginFissure()
    {
        m_NextFissure = 1;
        m_FissureGap.DueIn(FissureGapSeconds);
        // Copied, because the next slam moves the point and the aim while these waves may still be
        // running.
        m_FissureFrom = m_Point;
        // With radius 1 the waves aim for 1.3, 2.6 and 3.9 from the impact.
        m_FissureStep = m_SlamAim * (1.3f * m_Radius);
    }

    private void TickFissure(float dt)
    {
        if (m_NextFissure == 0 || !m_FissureGap.Tick(dt))
            return;

        var goal = m_FissureFrom + m_FissureStep * m_NextFissure;
        var at = CombatUtil.ClampToWalls(m_FissureFrom, goal, DistanceToWall);
        // Stopped well short of the goal means a wall is in the way, so the rest is dropped, this
        // wave included.
        if (Vector2.Distance(at, goal) > DistanceToWall || !OwnerAlive)
        {
            m_NextFissure = 0;
            return;
        }

        m_NextFissure = m_NextFissure < MostFissures ? m_NextFissure + 1 : 0;

        float radius = 0.75f * m_Radius;
        SignatureRing(at, radius, damageMultiplier: 0.35f);
        Cue.Fx("fx.dust", at, scale: Maths.Clamp(radius / 0.6f, 0.6f, 1f), tint: DustColor);
        CombatFx.Sparks(at, DustColor, count: 6, speed: 2.6f, duration: 0.3f);
        CombatAudio.Play("sfx.boss_slam", at, volume: 0.45f, minInterval: 0.08f);
        Cue.Shake(0.1f);
    }
}
