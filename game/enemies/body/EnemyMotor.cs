using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

/// <summary>Moves one enemy, for one life: where its brain sends it, past what stands in its way, and where a blow throws it.</summary>
public sealed partial class EnemyMotor
{
    /// <summary>The speed that a body loses each second by itself.</summary>
    public const float Damping = 6f;

    private const float ArrivalDistance = 0.6f;
    private const float BrakePerSecond = 30f;
    private const float ToEdge = 0.1f;
    private const float EliteKnockbackResist = 0.35f;

    // From this tier on, the gloom makes enemies faster.
    private const int GloomOfSpeed = 3;
    private const float GloomSpeed = 1.15f;

    private readonly EnemyController m_Owner;
    private readonly PhysicsBody m_Body;
    private readonly CircleCollider m_Collider;
    private readonly float m_GloomSpeed;
    private readonly float m_KnockResist;
    private readonly float m_FlinchSeconds;

    private MoveMode m_MoveMode;
    private Vector2 m_MoveVec;
    private float m_MoveSpeedFactor = 1f;
    private Vector2 m_VelocityOverride;
    private float m_WeaveAmplitude;
    private float m_WeaveFrequency;
    private Countdown m_Knock;
    private Countdown m_Flinch;

    public EnemyMotor(EnemyController owner, PhysicsBody body, CircleCollider collider)
    {
        m_Owner = owner;
        m_Body = body;
        m_Collider = collider;
        m_GloomSpeed = EnemyService.GloomTier >= GloomOfSpeed ? GloomSpeed : 1f;
        m_KnockResist = Maths.Clamp01(owner.Def.KnockbackResist + (owner.IsElite ? EliteKnockbackResist : 0f));
        bool flinches = !owner.IsElite && owner.Def.Tier is Data.EnemyTier.Fodder or Data.EnemyTier.Regular;
        m_FlinchSeconds = MathF.Max(0f, owner.Extra("flinch", flinches ? 0.08f : 0f));
    }

    /// <summary>Where its own swaying begins, so that a pack does not sway in step.</summary>
    public float SwayPhase { get; } = SharedRandom.Range(0f, 2f * MathF.PI);

    /// <summary>A factor that the brain's temperament sets.</summary>
    public float TemperSpeed { get; set; } = 1f;

    /// <summary>A factor that an elite's affix sets.</summary>
    public float AffixSpeed { get; set; } = 1f;

    public float BaseMoveSpeed => TemperSpeed * AffixSpeed * m_GloomSpeed * MathF.Max(0f, m_Owner.Def.MoveSpeed) * (1f + m_Owner.Aggression);

    public float MoveSpeed => BaseMoveSpeed * m_Owner.StatusSpeed;

    public bool HasVelocityOverride { get; private set; }

    public Vector2 Velocity => m_Body.Velocity;

    public bool IsMoving => m_Body.Velocity.LengthSquared > 0.05f;

    /// <summary>The layers that stop it.</summary>
    public int ObstacleMask => m_Owner.Def.Flying ? EnemyTuning.FlyingObstacleMask : EnemyTuning.GroundObstacleMask;

    /// <summary>Without a collider neither walls nor the room would hold it.</summary>
    private bool IsUnstoppable => !m_Collider.Enabled;

    private Vector2 Middle => m_Body.Position + m_Collider.Offset;

    public void MoveToPlayer(float speedFactor) => MoveToPlayer(speedFactor, Vector2.Zero);

    public void MoveToPlayer(float speedFactor, Vector2 offset) => Move(MoveMode.Player, offset, speedFactor);

    public void MoveTo(Vector2 point, float speedFactor) => Move(MoveMode.Point, point, speedFactor);

    public void MoveDir(Vector2 dir, float speedFactor)
    {
        if (dir.LengthSquared < EnemyTuning.ShortestWay)
            Stop();
        else
            Move(MoveMode.Direction, dir.Normalized, speedFactor);
    }

    public void Stop() => m_MoveMode = MoveMode.None;

    /// <summary>Moves it at exactly this velocity until <see cref="ClearVelocity"/>.</summary>
    public void SetVelocity(Vector2 velocity)
    {
        HasVelocityOverride = true;
        m_VelocityOverride = velocity;
    }

    public void ClearVelocity() => HasVelocityOverride = false;

    /// <summary>Stands still at once, where it would else only slow down.</summary>
    public void Halt()
    {
        Stop();
        ClearVelocity();
        m_Body.Velocity = Vector2.Zero;
    }

    /// <summary>Bends its way from side to side.</summary>
    public void SetWeave(float amplitude, float frequency)
    {
        m_WeaveAmplitude = MathF.Max(0f, amplitude);
        m_WeaveFrequency = frequency;
    }

    public void SetFreezePosition(bool freeze)
    {
        m_Body.IsFrozen = freeze;
        if (freeze)
            m_Body.Velocity = Vector2.Zero;
    }

    public void TeleportTo(Vector2 point)
    {
        m_Body.Position = point;
        m_Body.Velocity = Vector2.Zero;
    }

    public void Push(Vector2 velocity, float controlLoss)
    {
        if (m_Body.IsFrozen)
            return;

        m_Body.Velocity = velocity;
        m_Knock.Start(controlLoss);
    }

    /// <summary>A blow pushes it, as far as it does not resist.</summary>
    public void TakeKnockback(Vector2 impulse)
    {
        var push = impulse * (1f - m_KnockResist);
        if ((HasVelocityOverride && m_Owner.Brain.ResistsKnockbackWhileOverride) || m_KnockResist >= 0.99f || push.Length < 0.3f)
            return;

        Push(push + 0.3f * m_Body.Velocity, 0.18f * Maths.Clamp(0.4f + 0.25f * push.Length, 0.5f, 1.6f));
    }

    /// <summary>A hit makes it stop short for a moment.</summary>
    public void Flinch() => m_Flinch.Start(m_FlinchSeconds);

    public void Tick(float deltaTime) => m_Flinch.Tick(deltaTime);

    public bool IsBlocked(Vector2 dir, float distance) => IsBlocked(dir, distance, ObstacleMask);

    public void Step(float step)
    {
        if (m_Body.IsFrozen)
            return;

        if (m_Knock.IsRunning)
        {
            m_Knock.Tick(step);
            if (IsUnstoppable)
                m_Body.Velocity = KeepInside(m_Body.Velocity, step);
            return;
        }

        bool disabled = m_Owner.IsDisabled;
        var velocity = m_VelocityOverride;
        if (!HasVelocityOverride || disabled)
        {
            float change = 12f * MathF.Max(1f, BaseMoveSpeed) * m_Owner.Brain.AccelerationScale * step;
            velocity = Vector2.MoveTowards(m_Body.Velocity, disabled ? Vector2.Zero : WantedVelocity(step), change);
            if (!m_Owner.Def.Flying && !disabled)
                velocity = Footing.KeepOffPits(m_Body.Position, velocity, step, ToEdge, MoveSpeed, canFall: true);
        }

        if (IsUnstoppable)
            velocity = KeepInside(velocity, step);

        // The physics step is about to damp it.
        m_Body.Velocity = velocity * (1f + Damping * step);
    }

    /// <summary>A body that arrives or dies only comes to rest; one that was thrown out of another slides on.</summary>
    public void Drift(float step, bool slides)
    {
        if (m_Body.IsFrozen)
            return;

        if (slides)
            m_Knock.Tick(step);
        else
            m_Body.Velocity = Vector2.MoveTowards(m_Body.Velocity, Vector2.Zero, BrakePerSecond * step);
    }

    private bool IsBlocked(Vector2 dir, float distance, int mask) =>
        dir.LengthSquared > EnemyTuning.ShortestWay && Physics.CastCircle(Middle, 0.8f * m_Owner.Radius, dir, distance, mask) is not null;

    private void Move(MoveMode mode, Vector2 vector, float speedFactor)
    {
        m_MoveMode = mode;
        m_MoveVec = vector;
        m_MoveSpeedFactor = speedFactor;
    }

    /// <summary>Where it wants to go; zero when it is there or wants nothing.</summary>
    private Vector2 IntentDirection()
    {
        var position = m_Body.Position;
        var way = m_MoveMode switch
        {
            MoveMode.Direction => m_MoveVec,
            MoveMode.Point => Unless(m_MoveVec - position, 0.03f),
            MoveMode.Player when m_Detour != Vector2.Zero => m_Detour,
            MoveMode.Player when m_Owner.Senses.HasPlayer => Unless(m_Owner.Senses.PlayerPos + m_MoveVec - position, 0.0025f),
            _ => Vector2.Zero,
        };
        if (m_WeaveAmplitude > 0f && way != Vector2.Zero)
        {
            float swing = m_WeaveAmplitude * MathF.Sin((float)(Clock.PreciseTime * m_WeaveFrequency) + SwayPhase);
            way = (way + way.Perpendicular * swing).Normalized;
        }

        return way;

        static Vector2 Unless(Vector2 way, float squaredLength) => way.LengthSquared < squaredLength ? Vector2.Zero : way.Normalized;
    }

    private Vector2 WantedVelocity(float step)
    {
        float speed = m_Flinch.IsRunning ? 0f : MoveSpeed * m_MoveSpeedFactor;
        var way = IntentDirection();
        if (m_Unstick.IsRunning)
        {
            m_Unstick.Tick(step);
            if (way != Vector2.Zero)
                way = (0.25f * way + m_UnstickDirection).Normalized;
        }

        if (speed > 0.01f && way != Vector2.Zero)
        {
            if (m_MoveMode == MoveMode.Point)
                speed *= Maths.Clamp(Vector2.Distance(m_MoveVec, m_Body.Position) / ArrivalDistance, 0.25f, 1f);
            return (way + 0.9f * m_Separation + m_Avoidance).Normalized * speed;
        }

        // Idle enemies drift apart.
        return IsUnstoppable ? Vector2.Zero : m_Separation * (0.35f * BaseMoveSpeed);
    }

    /// <summary>What is left of the velocity of a hidden enemy, which walls and the room's edges must stop without its collider.</summary>
    private Vector2 KeepInside(Vector2 velocity, float step)
    {
        if (velocity.LengthSquared < 1e-8f)
            return velocity;

        float length = velocity.Length * step + 0.08f;
        if (Physics.CastCircle(Middle, 0.9f * m_Owner.Radius, velocity, length, ObstacleMask) is { Normal: var normal })
            velocity -= normal * MathF.Min(0f, Vector2.Dot(velocity, normal));

        if (m_Owner.Senses.HeroRoom is not { } room || !room.Contains(m_Body.Position))
            return velocity;

        var inner = room.Grown(-(m_Owner.Radius + 0.8f));
        var next = m_Body.Position + velocity * step;
        if ((next.X < inner.XMin && velocity.X < 0f) || (next.X > inner.XMax && velocity.X > 0f))
            velocity.X = 0f;
        if ((next.Y < inner.YMin && velocity.Y < 0f) || (next.Y > inner.YMax && velocity.Y > 0f))
            velocity.Y = 0f;
        return velocity;
    }
}
