/*
 * Turns an enemy's decisions into orders for its motor, both while it idles and while it keeps its
 * distance in a fight. Idling alternates between short walks near its home and random pauses, and
 * one timer measures whichever is under way. In a fight, the gap to the hero decides between
 * closing in, backing off, strafing and standing. Backing off and strafing share one side sign,
 * which flips at obstacles and carries over to later decisions.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

public abstract partial class EnemyBrain
{
    private const float LookAhead = 1.2f;
    private const float StrafeSpeed = 0.55f;

    private const float WanderRadius = 2.5f;
    private const float WanderSpeed = 0.4f;
    private const float ShortestWalk = 0.5f;
    private const float WalkSeconds = 2.2f;

    /// <summary>A walk that has begun may stand still for this long before it counts as over.</summary>
    private const float StartSeconds = 0.7f;

    private Countdown m_WanderTimer;
    private bool m_Wandering;
    private Countdown m_StrafeTimer;
    private float m_StrafeSign = 1f;

    protected virtual bool CanWander => true;

    /// <summary>A decision without a hero to hunt: it strolls around the place where it was spawned.</summary>
    public virtual void IdleThink(float elapsed)
    {
        if (State is not (BrainState.Idle or BrainState.Engage))
            return;

        State = BrainState.Idle;
        if (!CanWander || !E.ExtraFlag("wander", true))
        {
            Motor.Stop();
            return;
        }

        m_WanderTimer.Tick(elapsed);
        if (!m_Wandering)
        {
            if (m_WanderTimer.IsOver)
                StartWalk();
        }
        else if (m_WanderTimer.IsOver || (!Motor.IsMoving && m_WanderTimer.Left < WalkSeconds - StartSeconds))
        {
            // The walk ends after 2.2 s, or earlier if the body stands still once 0.7 s have
            // passed, when less than 1.5 s are left.
            m_Wandering = false;
            m_WanderTimer.Start(SharedRandom.Range(1f, 2.6f));
            Motor.Stop();
        }
    }

    /// <summary>Keeps the body at a distance from the hero, give or take the band, and strafes there if it may.</summary>
    protected void Kite(float preferred, float band, bool strafe, float speedFactor)
    {
        if (!SeesPlayer)
        {
            Motor.MoveToPlayer(speedFactor);
            return;
        }

        // With a preferred distance of 6, a range factor of 0.75 and the hero 4 away, this is
        // -0.5: a band of 0.4 makes it back off, a band of 1 does not.
        float tooFar = Senses.DistToPlayer - preferred * RangeScale;
        var ahead = CombatUtil.SafeDir(Senses.PlayerPos - E.Pos, Vector2.Right);
        var side = ahead.Perpendicular * m_StrafeSign;
        if (tooFar < -band)
            BackOff(ahead, side, speedFactor);
        else if (tooFar > band)
            Motor.MoveToPlayer(speedFactor);
        else if (strafe || Temper == Temper.Flanker)
            Strafe(0.4f * tooFar * ahead, side, speedFactor);
        else
            Motor.Stop();
    }

    private void ResetMoves()
    {
        m_Wandering = false;
        m_WanderTimer.Start(SharedRandom.Range(0.3f, 1.6f));
        m_StrafeTimer.Start(SharedRandom.Range(0.8f, 2f));
        m_StrafeSign = SharedRandom.Value < 0.5f ? -1f : 1f;
    }

    private void StartWalk()
    {
        var goal = Senses.Home + WanderRadius * SharedRandom.InsideUnitDisc;
        var way = goal - E.Pos;
        m_Wandering = way.Length > ShortestWalk && !Motor.IsBlocked(way, way.Length);
        // A goal that is too near or behind an obstacle costs only a short pause before the next
        // try.
        m_WanderTimer.Start(m_Wandering ? WalkSeconds : SharedRandom.Range(0.5f, 1.2f));
        if (m_Wandering)
            Motor.MoveTo(goal, WanderSpeed);
    }

    private void BackOff(Vector2 ahead, Vector2 side, float speedFactor)
    {
        var way = 0.35f * side - ahead;
        if (Motor.IsBlocked(way, LookAhead))
        {
            m_StrafeSign = -m_StrafeSign;
            // This already matches the flipped sign, so the next decision keeps to the same side.
            way = -side;
        }

        Motor.MoveDir(way, speedFactor);
    }

    private void Strafe(Vector2 correction, Vector2 side, float speedFactor)
    {
        if (m_StrafeTimer.IsOver || Motor.IsBlocked(side, 1f))
        {
            m_StrafeSign = -m_StrafeSign;
            m_StrafeTimer.Start(SharedRandom.Range(1.2f, 2.8f) * (1f - E.Aggression));
            side = -side;
        }

        // MoveDir normalizes the sum, so the correction only bends the way towards the preferred
        // distance and adds no speed.
        Motor.MoveDir(correction + side, StrafeSpeed * speedFactor);
    }
}
