using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

// After every think it feels for walls and for other enemies, and keeps to the result until the next one.
public sealed partial class EnemyMotor
{
    private const int MostNeighbours = 16;
    private const float WhiskerDegrees = 35f;
    private const float StuckSeconds = 0.5f;

    // Before an obstacle that it meets head on, either side is as good. Without a memory it would sway there for ever.
    private const float HeadOn = 0.6f;
    private const float SideMemorySeconds = 1f;

    // It feels its way along walls and columns, which can lead into a corner. After so long it takes the way around them.
    private const float LostSeconds = 3f;

    // On a way around a pit or a wall it walks straight to the farthest cell that it can, of so many.
    private const int FarthestCorner = 5;
    private const float HalfStep = 0.25f;

    // Who leaps turns aside by so much at a time until nothing stands in the way.
    private const float TurnDegrees = 25f;
    private const int MostTurns = 4;

    private static readonly QueryFilter s_OtherBodies = new(EnemyTuning.EnemyBodiesMask, SeesTriggers: false);

    private Vector2 m_Separation;
    private Vector2 m_Avoidance;
    private Vector2 m_Detour;
    private float m_SecondsBarred;
    private float m_SecondsStuck;
    private Countdown m_SideMemory;
    private float m_Side = 1f;
    private Countdown m_Unstick;
    private Vector2 m_UnstickDirection;

    public void Steer(float elapsed)
    {
        m_Separation = AwayFromOthers();
        m_Avoidance = Vector2.Zero;
        bool isBarred = m_Owner.Senses.Aggro && !IsFree(Middle, m_Owner.Senses.PlayerPos + HeroBody.Middle, ObstacleMask);
        m_SecondsBarred = isBarred ? m_SecondsBarred + elapsed : 0f;
        m_Detour = m_MoveMode == MoveMode.Player && !HasVelocityOverride ? DetourTo(m_MoveVec) : Vector2.Zero;
        m_SideMemory.Tick(elapsed);
        var way = IntentDirection();
        if (way == Vector2.Zero || HasVelocityOverride || m_MoveSpeedFactor <= 0.01f)
        {
            m_SecondsStuck = 0f;
            return;
        }

        float reach = m_Owner.Radius + 0.55f + 0.12f * MoveSpeed;
        m_Avoidance = Feel(way, way, reach, weight: 1f)
            + Feel(way, way.Rotated(WhiskerDegrees), 0.8f * reach, weight: 0.6f)
            + Feel(way, way.Rotated(-WhiskerDegrees), 0.8f * reach, weight: 0.6f);
        FreeItself(way, elapsed);
    }

    /// <summary>Towards the hero that it hunts, but around the pits in between, and past what stands in the way.</summary>
    /// <param name="aside">How far from the hero it wants to arrive.</param>
    /// <param name="length">How far it leaps.</param>
    public Vector2 LeapToHero(Vector2 aside, float length)
    {
        var toHero = m_Owner.Senses.PlayerPos + aside - m_Body.Position;
        var detour = DetourTo(aside);
        var way = detour == Vector2.Zero ? CombatUtil.SafeDir(toHero, m_Owner.Facing) : detour;
        length = MathF.Min(length, toHero.Length);
        if (!IsBlocked(way, length, detour == Vector2.Zero ? ObstacleMask : ObstacleMask & ~EnemyTuning.PitMask))
            return way;

        // Past the same side as in the leap before, or it would go to and fro.
        for (int side = 0; side < 2; side++, m_Side = -m_Side)
        {
            for (int turn = 1; turn <= MostTurns; turn++)
            {
                var past = way.Rotated(m_Side * turn * TurnDegrees);
                if (!IsBlocked(past, length))
                    return past;
            }
        }

        return way;
    }

    private static bool IsFree(Vector2 from, Vector2 to, int mask) =>
        Physics.CastCircle(from, HalfStep, to - from, Vector2.Distance(from, to), mask) is null;

    /// <summary>Zero while nothing that it must go around lies on the straight way.</summary>
    private Vector2 DetourTo(Vector2 aside)
    {
        if (IsUnstoppable || m_Owner.Senses.TargetHero.OrNone() is not { } hero)
            return Vector2.Zero;

        // Pits catch the feet, walls the body.
        bool isLost = m_SecondsBarred >= LostSeconds;
        int barriers = isLost ? ObstacleMask : ObstacleMask & EnemyTuning.PitMask;
        var start = isLost ? Middle : m_Body.Position;
        var end = hero.Position + aside + (isLost ? HeroBody.Middle : Vector2.Zero);
        if (barriers == 0 || IsFree(start, end, barriers))
            return Vector2.Zero;

        var goal = start;
        for (int cells = 0; cells < FarthestCorner && m_Owner.Svc.WayAround(goal, hero) is { } next; cells++)
        {
            if (cells > 0 && !IsFree(start, next, EnemyTuning.GroundObstacleMask))
                break;
            goal = next;
        }

        return (goal - start).Normalized;
    }

    private Vector2 AwayFromOthers()
    {
        var found = new ColliderBuffer();
        var push = Vector2.Zero;
        foreach (var other in found.InCircle(m_Body.Position, 2f * m_Owner.Radius + 0.35f, s_OtherBodies, MostNeighbours))
        {
            if (other == m_Collider)
                continue;

            var apart = m_Body.Position - other.Transform.Position;
            float reach = m_Owner.Radius + other.Bounds.Size.X / 2f + 0.12f;
            if (apart.Length < 0.001f)
                apart = SharedRandom.InsideUnitDisc;
            if (apart.Length < reach)
                push += apart.Normalized * (1f - apart.Length / reach);
        }

        return push.Limited(1f);
    }

    /// <summary>Away from what a whisker touches, and along it the way that leads on.</summary>
    private Vector2 Feel(Vector2 way, Vector2 whisker, float length, float weight)
    {
        int mask = m_Detour == Vector2.Zero ? ObstacleMask : ObstacleMask & ~EnemyTuning.PitMask;
        if (Physics.CastRay(Middle, whisker, length, mask) is not { } hit)
            return Vector2.Zero;

        var along = hit.Normal.Perpendicular;
        return (0.8f * hit.Normal + 1.1f * SideOf(Vector2.Dot(way, along)) * along) * (weight * (1f - hit.Distance / length));
    }

    private float SideOf(float progress)
    {
        if (MathF.Abs(progress) > HeadOn)
            return Maths.Sign(progress);

        if (m_SideMemory.IsOver)
            m_Side = Maths.Sign(progress);
        m_SideMemory.Start(SideMemorySeconds);
        return m_Side;
    }

    /// <summary>One that gets nowhere for a while steps aside.</summary>
    private void FreeItself(Vector2 way, float elapsed)
    {
        float speed = MoveSpeed * m_MoveSpeedFactor;
        bool isStuck = m_Knock.IsOver && m_Flinch.IsOver && speed > 0.3f && Velocity.Length < 0.25f * speed;
        m_SecondsStuck = isStuck ? m_SecondsStuck + elapsed : 0f;
        if (m_SecondsStuck <= StuckSeconds)
            return;

        m_SecondsStuck = 0f;
        m_Unstick.Start(SharedRandom.Range(0.4f, 0.8f));
        m_UnstickDirection = SharedRandom.Value < 0.5f ? way.Perpendicular : -way.Perpendicular;
    }
}
