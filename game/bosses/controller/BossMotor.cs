using Veyldrift.CombatSystems;

namespace Veyldrift.Bosses;

/// <summary>Moves a boss: it keeps its distance, circles its hero, stays away from walls and off pits, or charges.</summary>
internal sealed class BossMotor(BossController boss, PhysicsBody body)
{
    private const float KnockbackShare = 0.12f;
    private const float KnockbackBrake = 20f;

    // It stands as broad as this to each side of its feet.
    private const float Footprint = 0.4f;
    private const float FootingStep = 0.25f;
    private const float ReturnSpeed = 4f;

    private Vector2 m_DesiredVelocity;
    private Vector2 m_KnockVelocity;
    private float m_StrafeSign = 1f;
    private Countdown m_Strafe;
    private bool m_Charging;

    /// <summary>Where its own legs, or its charge, carry it.</summary>
    public void SetDesiredVelocity(Vector2 velocity) => m_DesiredVelocity = velocity;

    public void Stand()
    {
        SetDesiredVelocity(Vector2.Zero);
        boss.Figure.SetAnim(BossAnim.Idle);
    }

    /// <summary>Stands still at once, whatever moves it.</summary>
    public void Halt()
    {
        SetDesiredVelocity(Vector2.Zero);
        body.Velocity = Vector2.Zero;
    }

    /// <summary>Nothing pushes it, and it notices walls.</summary>
    public void BeginCharge()
    {
        m_Charging = true;
        m_KnockVelocity = Vector2.Zero;
        body.TakeNewContacts();
    }

    public void EndCharge()
    {
        m_Charging = false;
        Halt();
    }

    /// <summary>Whether a charge has run into a wall since the last call.</summary>
    public bool ConsumeWallHit() => (body.TakeNewContacts() & BossController.WallMask) != 0 && m_Charging;

    /// <summary>How far it can run that way before a wall, the arena's edge or, for one on foot, a pit.</summary>
    public float FreeRun(Vector2 direction, float max)
    {
        float free = boss.WallDistance(boss.BodyCenter, direction, max, 0.9f * boss.BodyRadius);
        for (float way = 0f; way < free; way += FootingStep)
        {
            if (!HasFooting(boss.Position + (way + Footprint) * direction))
                return way;
        }

        return free;
    }

    public void TakeKnockback(Vector2 impulse)
    {
        if (!boss.Profile.Rooted && !m_Charging)
            m_KnockVelocity += KnockbackShare * impulse;
    }

    /// <summary>An attack has ended, or was cut short.</summary>
    public void Reset()
    {
        m_Charging = false;
        SetDesiredVelocity(Vector2.Zero);
    }

    /// <summary>Between two attacks it circles its hero.</summary>
    public void Roam(float deltaTime)
    {
        float speed = boss.CurrentPhase.MoveSpeed * boss.ActionSpeed * (boss.IsEnraged ? 1.15f : 1f)
            * (1f + 1.2f * MathF.Min(boss.Aggression, 0.5f)) * MathF.Max(0f, boss.Flair.MoveMultiplier);
        if (speed <= 0.01f || boss.Profile.Rooted)
        {
            Stand();
            return;
        }

        m_Strafe.Tick(deltaTime);
        if (m_Strafe.IsOver)
        {
            m_Strafe.Start(boss.Rng.Range(1.8f, 3.6f));
            if (boss.Rng.Chance(0.5f))
                m_StrafeSign = -m_StrafeSign;
        }

        Walk(speed * MoveDirection().Limited(1f));
    }

    /// <summary>After an attack it drifts back towards the middle of the arena.</summary>
    public void Regroup()
    {
        float edge = boss.EdgeFactor(boss.Position);
        if (edge < 0.35f || boss.Profile.Rooted || boss.ActionSpeed <= 0f)
            Stand();
        else
            Walk((boss.ArenaCenter - boss.Position).Normalized * (edge * boss.CurrentPhase.MoveSpeed * boss.ActionSpeed * 0.5f));
    }

    public void Step(float step)
    {
        m_KnockVelocity = Vector2.MoveTowards(m_KnockVelocity, Vector2.Zero, KnockbackBrake * step);
        var velocity = m_KnockVelocity + m_DesiredVelocity;
        body.Velocity = boss.Profile.Floating || boss.Profile.Rooted
            ? velocity
            : Footing.KeepOffPits(boss.Position, velocity, step, Footprint, ReturnSpeed, canFall: false);
    }

    /// <summary>One that floats has it everywhere.</summary>
    private bool HasFooting(Vector2 point) => boss.Profile.Floating || !Footing.IsOverPit(point);

    private void Walk(Vector2 velocity)
    {
        SetDesiredVelocity(velocity);
        boss.Figure.SetAnim(velocity.LengthSquared > 0.04f ? BossAnim.Run : BossAnim.Idle);
    }

    private Vector2 MoveDirection()
    {
        var position = boss.Position;
        float edge = boss.EdgeFactor(position);
        float distance = Vector2.Distance(boss.PlayerPosition, position);
        var towards = distance > 0.001f ? (boss.PlayerPosition - position) / distance : Vector2.Right;
        float approach = Maths.Clamp((distance - boss.Profile.PreferredRange) / 1.5f, -1f, 1f);
        if (approach > 0f)
            approach *= 1f - 0.75f * edge;

        return towards * approach + 0.45f * m_StrafeSign * towards.Perpendicular + AwayFromWalls()
            + 2.2f * edge * (boss.ArenaCenter - position).Normalized;
    }

    private Vector2 AwayFromWalls()
    {
        var position = boss.Position;
        var inside = boss.Arena.Grown(-(boss.BodyRadius + 1f));
        return new Vector2(
            (position.X < inside.XMin ? 1f : 0f) - (position.X > inside.XMax ? 1f : 0f),
            (position.Y < inside.YMin ? 1f : 0f) - (position.Y > inside.YMax ? 1f : 0f));
    }
}
