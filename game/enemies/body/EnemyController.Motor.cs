/*
 * Turns movement wishes into the velocity of the physics body. Callers leave a wish through Move
 * and its variants, or an exact velocity through SetVelocity, and either stays in force until
 * replaced or cleared. StepMovement reads that state once per physics step: a frozen body is
 * skipped, a running knock comes next, then the override, then the wish. For a wish,
 * IntentDirection gives the way, WantedVelocity mixes in the steering, and the result is
 * approached gradually. KeepInside stands in for the collider while that is off.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    /// <summary>The squared length below which a way has no direction.</summary>
    private const float ShortestWay = 0.0001f;

    /// <summary>
    /// Within this distance of a point the speed falls in proportion, down to a quarter: 0.3 away
    /// gives half speed.
    /// </summary>
    private const float ArrivalDistance = 0.6f;
    private const float BrakePerSecond = 30f;
    private const float ToEdge = 0.1f;

    private MoveMode m_MoveMode;
    private Vector2 m_MoveVec;
    private float m_MoveSpeedFactor = 1f;
    private Vector2 m_VelocityOverride;
    private float m_WeaveAmplitude;
    private float m_WeaveFrequency;
    private float m_WeavePhase;
    /// <summary>
    /// The share of an impulse that is swallowed: 0 takes it whole, and from 0.99 on knockback is
    /// ignored.
    /// </summary>
    private float m_KnockResist;
    private Countdown m_Knock;

    /// <summary>A factor that the brain's temperament sets.</summary>
    public float TemperSpeed { get; set; } = 1f;

    /// <summary>The factor that chill and haste put on its speed.</summary>
    public float StatusSpeed => Status.Exists() ? MathF.Max(0f, Status.SpeedMultiplier) : 1f;

    /// <summary>
    /// Leaves out StatusSpeed on purpose of its users: acceleration and idle drift are scaled by
    /// this value, so chill lowers the top speed but not how fast the body reacts. A definition
    /// speed of 3 with Aggression 0.5 and the other factors at 1 gives 4.5.
    /// </summary>
    public float BaseMoveSpeed => TemperSpeed * m_AffixSpeed * m_GloomSpeed * MathF.Max(0f, Def.MoveSpeed) * (1f + Aggression);

    public float MoveSpeed => BaseMoveSpeed * StatusSpeed;

    public bool HasVelocityOverride { get; private set; }

    public Vector2 Velocity => m_Body.Velocity;

    /// <summary>
    /// Compares a squared length, so the limit is a speed of about 0.22.
    /// </summary>
    public bool IsMoving => m_Body.Velocity.LengthSquared > 0.05f;

    /// <summary>Without a collider neither walls nor the room would hold it.</summary>
    private bool IsUnstoppable => !m_Collider.Enabled;

    public void MoveToPlayer(float speedFactor) => MoveToPlayer(speedFactor, Vector2.Zero);

    /// <summary>
    /// Stores only the offset; the hero's place is read anew at each step, so the goal follows a
    /// running hero.
    /// </summary>
    public void MoveToPlayer(float speedFactor, Vector2 offset) => Move(MoveMode.Player, offset, speedFactor);

    public void MoveTo(Vector2 point, float speedFactor) => Move(MoveMode.Point, point, speedFactor);

    public void MoveDir(Vector2 dir, float speedFactor)
    {
        if (dir.LengthSquared < ShortestWay)
            Stop();
        else
            Move(MoveMode.Direction, dir.Normalized, speedFactor);
    }

    /// <summary>
    /// Drops the wish only. The body slows down over the next steps, and a velocity override stays
    /// in force.
    /// </summary>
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
        // A negative amplitude becomes 0, which switches the weave off in IntentDirection.
        m_WeaveAmplitude = MathF.Max(0f, amplitude);
        m_WeaveFrequency = frequency;
    }

    public void SetFreezePosition(bool freeze)
    {
        // While frozen, Push and StepMovement return at once, so the velocity is cleared here and
        // no old motion is left for the thaw.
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
        // Until this countdown ends, StepMovement leaves the velocity to the push instead of
        // steering against it.
        m_Knock.Start(controlLoss);
    }

    public void ApplyKnockback(Vector2 impulse)
    {
        // With a resistance of 0.5 an impulse of length 4 leaves a push of 2, which takes control
        // away for 0.18 * 0.9 = 0.162 seconds. The clamp keeps that time between 0.09 and 0.288
        // seconds.
        var push = impulse * (1f - m_KnockResist);
        if (!IsActive || (HasVelocityOverride && Brain.ResistsKnockbackWhileOverride) || m_KnockResist >= 0.99f || push.Length < 0.3f)
            return;

        Push(push + 0.3f * m_Body.Velocity, 0.18f * Maths.Clamp(0.4f + 0.25f * push.Length, 0.5f, 1.6f));
    }

    private void Move(MoveMode mode, Vector2 vector, float speedFactor)
    {
        m_MoveMode = mode;
        m_MoveVec = vector;
        m_MoveSpeedFactor = speedFactor;
    }

    private void ResetMotor()
    {
        Move(MoveMode.None, Vector2.Zero, speedFactor: 1f);
        HasVelocityOverride = false;
        SetWeave(0f, 0f);
        // A random phase keeps enemies with the same weave from swinging in step.
        m_WeavePhase = SharedRandom.Range(0f, 2f * MathF.PI);
        m_Separation = Vector2.Zero;
        m_Avoidance = Vector2.Zero;
        m_SecondsStuck = 0f;
        m_Knock.Stop();
        m_SideMemory.Stop();
        m_Unstick.Stop();
        m_Flinch.Stop();
    }

    /// <summary>Where it wants to go; zero when it is there or wants nothing.</summary>
    private Vector2 IntentDirection()
    {
        // The limits are squared lengths: a point counts as reached within about 0.17, the place
        // at the hero within 0.05. Without a hero the Player mode falls through to zero.
        var way = m_MoveMode switch
        {
            MoveMode.Direction => m_MoveVec,
            MoveMode.Point => Unless(m_MoveVec - Pos, 0.03f),
            MoveMode.Player when HasPlayer => Unless(PlayerPos + m_MoveVec - Pos, 0.0025f),
            _ => Vector2.Zero,
        };
        if (m_WeaveAmplitude > 0f && way != Vector2.Zero)
        {
            // The sideways part is added and the sum normalized, so a weave bends the way without
            // changing the speed. An amplitude of 1 turns it by 45 degrees at the peak of the
            // swing.
            float swing = m_WeaveAmplitude * MathF.Sin((float)(Clock.PreciseTime * m_WeaveFrequency) + m_WeavePhase);
            way = (way + way.Perpendicular * swing).Normalized;
        }

        return way;

        static Vector2 Unless(Vector2 way, float squaredLength) => way.LengthSquared < squaredLength ? Vector2.Zero : way.Normalized;
    }

    private void StepMovement(float step)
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

        bool disabled = IsDisabled;
        var velocity = m_VelocityOverride;
        // Being disabled outranks an override: the body then brakes to zero, and the override
        // takes hold again afterwards if nobody cleared it.
        if (!HasVelocityOverride || disabled)
        {
            // The most that the velocity may change in this step. At a base speed of 3, scale 1
            // and a step of 0.02 that is 0.72, so full speed from rest takes five steps.
            float change = 12f * MathF.Max(1f, BaseMoveSpeed) * Brain.AccelerationScale * step;
            velocity = Vector2.MoveTowards(m_Body.Velocity, disabled ? Vector2.Zero : WantedVelocity(step), change);
            if (!Def.Flying && !disabled)
                velocity = Footing.KeepOffPits(Pos, velocity, step, ToEdge, MoveSpeed, canFall: true);
        }

        if (IsUnstoppable)
            velocity = KeepInside(velocity, step);

        // The physics step is about to damp it.
        m_Body.Velocity = velocity * (1f + Damping * step);
    }

    private Vector2 WantedVelocity(float step)
    {
        // A flinch sets the speed to 0, which leads to the drift at the end and not to a dead
        // stop.
        float speed = m_Flinch.IsRunning ? 0f : MoveSpeed * m_MoveSpeedFactor;
        var way = IntentDirection();
        if (m_Unstick.IsRunning)
        {
            // Ticks only here, so the time to get free does not run down during a knock or an
            // override. The intended way keeps a quarter of its weight beside the unstick
            // direction.
            m_Unstick.Tick(step);
            if (way != Vector2.Zero)
                way = (0.25f * way + m_UnstickDirection).Normalized;
        }

        if (speed > 0.01f && way != Vector2.Zero)
        {
            if (m_MoveMode == MoveMode.Point)
                speed *= Maths.Clamp(Vector2.Distance(m_MoveVec, Pos) / ArrivalDistance, 0.25f, 1f);
            // Normalizing after the sum lets neighbours and obstacles turn the enemy but not speed
            // it up.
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
        // Takes away only the part that runs into the wall, so it slides along: velocity (3, 1)
        // against normal (-1, 0) becomes (0, 1).
        if (Physics.CastCircle(Pos + m_ColliderOffset, 0.9f * Radius, velocity, length, ObstacleMask) is { Normal: var normal })
            velocity -= normal * MathF.Min(0f, Vector2.Dot(velocity, normal));

        if (HeroRoom is not { } room || !room.Contains(Pos))
            return velocity;

        var inner = room.Grown(-(Radius + 0.8f));
        var next = Pos + velocity * step;
        // Only outward motion is cut, so an enemy already past the inner edge can still come back.
        if ((next.X < inner.XMin && velocity.X < 0f) || (next.X > inner.XMax && velocity.X > 0f))
            velocity.X = 0f;
        if ((next.Y < inner.YMin && velocity.Y < 0f) || (next.Y > inner.YMax && velocity.Y > 0f))
            velocity.Y = 0f;
        return velocity;
    }
}
