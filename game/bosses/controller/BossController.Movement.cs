/*
 * Works out where the boss wants to walk. UpdateMovement sets the speed, MoveDirection blends
 * approach, circling and the pull away from the edge into one direction, and Walk stores the
 * result as the desired velocity and picks the animation to match. Knockback is gathered in a
 * velocity of its own, so a new desired velocity doesn't wipe it out. Rooted bosses stand still
 * throughout.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Bosses;

// How it keeps its distance, circles its hero and stays away from the walls.
internal sealed partial class BossController
{
    /// <summary>
    /// An impulse of 10 adds only 1.2 to the knock velocity.
    /// </summary>
    private const float KnockbackShare = 0.12f;
    private const float KnockbackBrake = 20f;

    // It stands as broad as this to each side of its feet.
    private const float Footprint = 0.4f;
    private const float FootingStep = 0.25f;
    private const float ReturnSpeed = 4f;

    private Vector2 m_DesiredVelocity;
    private Vector2 m_KnockVelocity;
    /// <summary>
    /// Either 1 or -1: the side towards which it circles the hero.
    /// </summary>
    private float m_StrafeSign = 1f;
    private Countdown m_Strafe;

    /// <summary>Where its own legs, or its charge, carry it.</summary>
    public void SetDesiredVelocity(Vector2 velocity) => m_DesiredVelocity = velocity;

    public void ApplyKnockback(Vector2 impulse)
    {
        if (!Profile.Rooted && !IsAirborne && !IsHidden && !m_Charging && State != BossState.Dead)
            m_KnockVelocity += KnockbackShare * impulse;
    }

    /// <summary>One that floats has it everywhere.</summary>
    private bool HasFooting(Vector2 point) => Profile.Floating || !Footing.IsOverPit(point);

    private Vector2 KeepOffPits(Vector2 velocity, float step) => Profile.Floating || Profile.Rooted
        ? velocity
        : Footing.KeepOffPits(Position, velocity, step, Footprint, ReturnSpeed, canFall: false);

    private void Stand()
    {
        SetDesiredVelocity(Vector2.Zero);
        SetAnim(BossAnim.Idle);
    }

    private void Walk(Vector2 velocity)
    {
        SetDesiredVelocity(velocity);
        // Compares squares: it runs from a speed of 0.2 upwards and otherwise seems to stand.
        SetAnim(velocity.LengthSquared > 0.04f ? BossAnim.Run : BossAnim.Idle);
    }

    private void UpdateMovement(float deltaTime)
    {
        // Aggression counts up to 0.5, which gives a factor of 1.6. With rage on top it is 1.84. A
        // negative factor from the flair counts as 0.
        float speed = CurrentPhase.MoveSpeed * ActionSpeed * (IsEnraged ? 1.15f : 1f) * (1f + 1.2f * MathF.Min(Aggression, 0.5f))
            * MathF.Max(0f, Flair.MoveMultiplier);
        if (speed <= 0.01f || Profile.Rooted)
        {
            Stand();
            return;
        }

        m_Strafe.Tick(deltaTime);
        // Every 1.8 to 3.6 seconds it has an even chance of turning its circling round.
        if (m_Strafe.IsOver)
        {
            m_Strafe.Start(Rng.Range(1.8f, 3.6f));
            if (Rng.Chance(0.5f))
                m_StrafeSign = -m_StrafeSign;
        }

        Walk(speed * MoveDirection().Limited(1f));
    }

    private Vector2 MoveDirection()
    {
        float edge = EdgeFactor(Position);
        float distance = Vector2.Distance(PlayerPosition, Position);
        var towards = distance > 0.001f ? (PlayerPosition - Position) / distance : Vector2.Right;
        // Full speed from 1.5 beyond the preferred range, full retreat from 1.5 within it. With a
        // range of 4, a distance of 4.75 gives 0.5 and one of 2.5 gives -1.
        float approach = Maths.Clamp((distance - Profile.PreferredRange) / 1.5f, -1f, 1f);
        // Only the approach weakens near the edge, down to a quarter at an edge factor of 1.
        // Retreat keeps its strength and is countered by the pull to the middle below.
        if (approach > 0f)
            approach *= 1f - 0.75f * edge;

        // The sum may be longer than 1; UpdateMovement limits it, so the weights decide the
        // direction and never raise the speed.
        return towards * approach + 0.45f * m_StrafeSign * towards.Perpendicular + AwayFromWalls()
            + 2.2f * edge * (ArenaCenter - Position).Normalized;
    }

    private Vector2 AwayFromWalls()
    {
        // The push starts one unit before the body would reach the wall.
        var inside = Arena.Grown(-(BodyRadius + 1f));
        return new Vector2(
            (Position.X < inside.XMin ? 1f : 0f) - (Position.X > inside.XMax ? 1f : 0f),
            (Position.Y < inside.YMin ? 1f : 0f) - (Position.Y > inside.YMax ? 1f : 0f));
    }

    /// <summary>After an attack it drifts back towards the middle of the arena.</summary>
    private void Regroup()
    {
        float edge = EdgeFactor(Position);
        // At an edge factor of 0.5 it drifts at a quarter of the phase's speed, at 1 at half of
        // it.
        if (edge < 0.35f || Profile.Rooted || ActionSpeed <= 0f)
            Stand();
        else
            Walk((ArenaCenter - Position).Normalized * (edge * CurrentPhase.MoveSpeed * ActionSpeed * 0.5f));
    }
}
