/*
 * Steers the goblin by working out a new velocity in each physics step. Run picks the course:
 * straight to m_Portal once that is set, otherwise the one from Flee. Flee keeps the random drift
 * and the check for being stuck up to date, then follows either a short sideways break or the best
 * of sixteen scored directions. m_Course carries over from step to step, which smooths the turns.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

// Where it runs: away from the hero, along the walls and out of corners, and at last to its portal.
internal sealed partial class TreasureGoblin
{
    private const float WallDistance = 1.2f;
    private const float FleeSpeed = 4.3f;
    private const float PortalSpeed = 4.8f;
    private const float StaggeredShare = 0.35f;
    private const float EasePerStep = 0.25f;
    private const int Directions = 16;
    private const float LookAhead = 2.2f;
    private const float OutsidePenalty = 5f;
    private const float CourseWeight = 0.9f;
    private const float WanderWeight = 0.6f;
    private const float TurnPerStep = 0.35f;
    private const float StuckSpeedSquared = 0.6f * 0.6f;
    private const float StuckSeconds = 0.35f;
    private const float BreakSeconds = 0.45f;

    /// <summary>
    /// Sixteen unit vectors, 22.5 degrees apart.
    /// </summary>
    private static readonly Vector2[] s_Directions =
        [.. Enumerable.Range(0, Directions).Select(number => Vector2.FromAngle(number * 360f / Directions))];

    /// <summary>
    /// The room less a margin at each wall. Leaving it is penalised and not forbidden.
    /// </summary>
    private Rect m_Range;
    private Vector2? m_Portal;
    private Vector2 m_Course = Vector2.Up;
    private Vector2 m_Wander;
    private Vector2 m_BreakCourse;
    private Countdown m_WanderLeft;
    private Countdown m_BreakLeft;
    private float m_StuckFor;

    /// <summary>From now on it runs straight for the portal.</summary>
    public void RunFor(Vector2 portal) => m_Portal = portal;

    private Vector2 Run(float step)
    {
        var course = m_Portal is { } portal ? (portal - Position).Normalized : Flee(step);
        // A hit slows the flight for a moment: 4.3 * 0.35 is about 1.5.
        float speed = (m_Portal is null ? FleeSpeed : PortalSpeed) * (m_Stagger.IsRunning ? StaggeredShare : 1f);
        // Covers a quarter of the gap in each step, so a knock from outside fades instead of being
        // wiped out. From rest towards 4.3 the speed goes 1.08, 1.88 and on.
        return Vector2.Lerp(m_Body.Velocity, course * speed, EasePerStep);
    }

    private Vector2 Flee(float step)
    {
        Wander(step);
        NoticeBeingStuck(step);
        if (m_BreakLeft.IsRunning)
        {
            m_BreakLeft.Tick(step);
            return m_BreakCourse;
        }

        // Turns only part of the way towards the best direction, so close scores do not make it
        // jitter.
        m_Course = Vector2.Lerp(m_Course, BestDirection(), TurnPerStep).Normalized;
        return m_Course;
    }

    private void Wander(float step)
    {
        m_WanderLeft.Tick(step);
        if (m_WanderLeft.IsRunning)
            return;

        m_WanderLeft.Start(m_Rng.Range(0.35f, 0.7f));
        m_Wander = m_Rng.InsideUnitCircle().Normalized;
    }

    /// <summary>Against a prop or in a corner it breaks out sideways.</summary>
    private void NoticeBeingStuck(float step)
    {
        // One step at normal speed resets the count, so it takes more than 0.35 seconds of near
        // standstill in a row.
        m_StuckFor = m_Body.Velocity.LengthSquared < StuckSpeedSquared ? m_StuckFor + step : 0f;
        if (m_StuckFor <= StuckSeconds)
            return;

        m_StuckFor = 0f;
        // The count goes on during the break. As 0.35 is less than 0.45, a break that is blocked
        // too draws a side again before it ends.
        m_BreakLeft.Start(BreakSeconds);
        m_BreakCourse = m_Rng.Chance(0.5f) ? m_Course.Perpendicular : -m_Course.Perpendicular;
    }

    private Vector2 BestDirection()
    {
        var me = Position;
        // With no hero near, it acts as if one stood 5 units below and so tends upwards.
        var threat = Party.Nearest(me).OrNone()?.Position ?? me + 5f * Vector2.Down;
        var best = m_Course;
        float bestScore = float.MinValue;
        foreach (var direction in s_Directions)
        {
            var ahead = me + LookAhead * direction;
            // Distance from the threat pulls, and the weights for the course and the drift settle
            // near ties. Two looks ahead differ by at most 4.4 in distance, so one full unit
            // outside the range, which costs 5, outweighs that gain.
            float score = Vector2.Distance(threat, ahead) - OutsidePenalty * Outside(ahead)
                + CourseWeight * Vector2.Dot(direction, m_Course) + WanderWeight * Vector2.Dot(direction, m_Wander);
            if (score > bestScore)
                (best, bestScore) = (direction, score);
        }

        return best;
    }

    /// <summary>
    /// Zero inside the range, else the overshoot on both axes added up. A point 0.5 too far right
    /// and 0.3 too low gives 0.8, a penalty of 4.
    /// </summary>
    private float Outside(Vector2 point) =>
        MathF.Max(0f, MathF.Max(m_Range.X - point.X, point.X - m_Range.XMax))
        + MathF.Max(0f, MathF.Max(m_Range.Y - point.Y, point.Y - m_Range.YMax));
}
