/*
 * Moves a shot through one time step. Step either advances a running fade or ages the flight and
 * hands over to one of three movers: a lob along its arc, an orbit around the source, or a free
 * flight. An orbit that runs out restarts the shot through BeginFlight, so Age and Travelled count
 * afresh from there. Orbit and free flight move Position first and then look for hits; a lob
 * strikes only where it lands.
 */
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

// Distances are in units, speeds in units a second, turns in degrees a second.
public sealed partial class Projectile
{
    private const float HomingTurn = 540f;
    private const float RetargetSeconds = 0.2f;
    private const float FirstLookWithinSeconds = 0.1f;

    private Interval m_Retarget = new(RetargetSeconds);
    private LobPath m_Lob;
    private OrbitPath m_Orbit;

    private float Speed { get; set; }

    /// <summary>Seconds of this flight; a deflection begins a new one.</summary>
    internal float Age { get; private set; }

    private float Travelled { get; set; }

    /// <summary>From 0 to 1.</summary>
    private float Homing { get; set; }

    private Transform? HomingTarget { get; set; }

    internal void Step(float deltaTime)
    {
        if (m_IsFading)
        {
            Fade(deltaTime);
            return;
        }

        Age += deltaTime;
        if (Spec.Lob)
            StepLob(deltaTime);
        else if (m_Orbit.GoesOn)
            StepOrbit(deltaTime);
        else
            StepFlight(deltaTime);
    }

    /// <summary>Lets a shot that was just launched circle its source first, from the given angle on.</summary>
    internal void Orbit(float seconds, float fromAngle) => m_Orbit = new OrbitPath(seconds, fromAngle);

    /// <summary>
    /// Speed, Homing and the pierce and bounce counts carry over. With HitList emptied, foes met
    /// before can be hit again.
    /// </summary>
    private void BeginFlight(Vector2 direction)
    {
        Direction = direction;
        Age = Travelled = 0f;
        IsReturning = false;
        HitList.Clear();
        HomingTarget = null;
    }

    private void StepFlight(float deltaTime)
    {
        if (Homing > 0f && !IsReturning)
            Steer(deltaTime);
        // A braking shot stops at zero and never flies backwards: from speed 5 with acceleration
        // -20 it stands still after 0.25 seconds.
        Speed = MathF.Max(0f, Speed + Spec.Acceleration * deltaTime);
        if (Spec.Boomerang && !StepBoomerang(deltaTime))
            return;

        // Either call may have killed the shot and reset Spec, so nothing below may run once the
        // flight is over.
        if (!Advance(Speed * deltaTime) || HitTargets())
            return;

        if (IsSpent())
            Expire();
        else
            Draw(deltaTime);
    }

    /// <summary>
    /// Reaching MaxDistance does not end a boomerang, only time does. For other shots a MaxDistance
    /// of zero means no limit.
    /// </summary>
    private bool IsSpent() => Spec.Boomerang
        ? Age >= MathF.Max(LongestBoomerangSeconds, Spec.Lifetime)
        : Age >= Spec.Lifetime || (Spec.MaxDistance > 0f && Travelled >= Spec.MaxDistance);

    private void Steer(float deltaTime)
    {
        if (m_Retarget.Tick(deltaTime))
            HomingTarget = Service.Targets.For(this);
        // The target is kept between two looks and may vanish meanwhile. With Homing 0.5 and a
        // step of 1/60 second, the turn is at most 0.5 * 540 / 60 = 4.5 degrees.
        if (HomingTarget.Exists())
            TurnTowards(HomingTarget.Position + CombatUtil.FeetToBody, Homing * HomingTurn * deltaTime);
    }

    private void TurnTowards(Vector2 goal, float maxDegrees) =>
        Direction = CombatUtil.RotateTowards(Direction, CombatUtil.SafeDir(goal - Position, Direction), maxDegrees);

    private void StepLob(float deltaTime)
    {
        float t = Age / m_Lob.Seconds;
        if (t >= 1f)
        {
            // The last step mostly overshoots t = 1, and Land strikes at Position, so it is set to
            // the exact target first.
            Position = Spec.LobTarget;
            Land();
            return;
        }

        Position = m_Lob.GroundAt(t);
        DrawLob(t, m_Lob.HeightAt(t), m_Lob.AngleAt(t));
        Draw(deltaTime);
    }

    private void StepOrbit(float deltaTime)
    {
        if (!Source.Exists())
        {
            m_Orbit = default;
            Expire();
            return;
        }

        var next = Source.Transform.Position + HeroBody.Chest + m_Orbit.Step(deltaTime, Age);
        // Taken from the move itself, so it must come before Position is overwritten.
        Direction = CombatUtil.SafeDir(next - Position, Direction);
        Position = next;

        if (m_Orbit.HitsAnew(deltaTime))
            HitList.Clear();
        if (HitTargets())
            return;

        if (!m_Orbit.GoesOn)
        {
            BeginFlight(m_Orbit.Outward);
            CombatFx.Sparks(Position, GlowColor, count: 3, speed: 2.4f, duration: 0.15f);
        }
        Draw(deltaTime);
    }
}
