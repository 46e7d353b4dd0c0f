using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

// Distances are in units, speeds in units a second, turns in degrees a second.
public sealed partial class Projectile
{
    private const float HomingTurn = 540f;
    private const float RetargetSeconds = 0.2f;
    private const float FirstLookWithinSeconds = 0.1f;

    private const float RicochetTurn = 1080f;
    private const float ReturnTurn = 900f;
    private const float ReturnAcceleration = 2.5f;
    private const float FastestReturn = 1.4f;
    private const float SlowestReturn = 0.3f;
    private const float CatchDistance = 0.5f;
    private const float LongestBoomerangSeconds = 6f;

    private const float ShortestLobSeconds = 0.3f;
    private const float LongestLobSeconds = 1.6f;
    private const float SlowestLob = 2f;

    private const float OrbitTurn = 330f;
    private const float OrbitRadiusAtLaunch = 0.5f;
    private const float OrbitRadius = 1.45f;
    private const float OrbitWidensSeconds = 0.25f;
    private const float OrbitForgetsSeconds = 0.35f;

    private Interval m_Retarget = new(RetargetSeconds);
    private Interval m_OrbitForgets = new(OrbitForgetsSeconds);
    private float m_LobSeconds;
    private float m_LobHeight;

    private float Speed { get; set; }

    /// <summary>Seconds of this flight; a deflection begins a new one.</summary>
    internal float Age { get; private set; }

    private float Travelled { get; set; }

    /// <summary>From 0 to 1.</summary>
    private float Homing { get; set; }

    private Transform? HomingTarget { get; set; }

    /// <summary>A boomerang on its way back.</summary>
    private bool IsReturning { get; set; }

    private float OrbitLeft { get; set; }

    private float OrbitAngle { get; set; }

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
        else if (OrbitLeft > 0f)
            StepOrbit(deltaTime);
        else
            StepFlight(deltaTime);
    }

    /// <summary>Lets a shot that was just launched circle its source first, from the given angle on.</summary>
    internal void Orbit(float seconds, float fromAngle)
    {
        OrbitLeft = seconds;
        OrbitAngle = fromAngle;
        m_OrbitForgets.DueIn(0f);
    }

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
        Speed = MathF.Max(0f, Speed + Spec.Acceleration * deltaTime);
        if (Spec.Boomerang && !StepBoomerang(deltaTime))
            return;

        if (!Advance(Speed * deltaTime) || HitTargets())
            return;

        if (IsSpent())
            Expire();
        else
            Draw(deltaTime);
    }

    private bool IsSpent() => Spec.Boomerang
        ? Age >= MathF.Max(LongestBoomerangSeconds, Spec.Lifetime)
        : Age >= Spec.Lifetime || (Spec.MaxDistance > 0f && Travelled >= Spec.MaxDistance);

    private void Steer(float deltaTime)
    {
        if (m_Retarget.Tick(deltaTime))
            HomingTarget = Service.Targets.For(this);
        if (HomingTarget.Exists())
            TurnTowards(HomingTarget.Position + CombatUtil.FeetToBody, Homing * HomingTurn * deltaTime);
    }

    private void TurnTowards(Vector2 goal, float maxDegrees) =>
        Direction = CombatUtil.RotateTowards(Direction, CombatUtil.SafeDir(goal - Position, Direction), maxDegrees);

    /// <summary>False when the flight is over.</summary>
    private bool StepBoomerang(float deltaTime)
    {
        if (IsReturning)
            return ComeBack(deltaTime);

        if (RicochetTarget.Exists() && RicochetTarget.SceneObject.IsActiveInScene)
            TurnTowards(RicochetTarget.Position + CombatUtil.FeetToBody, RicochetTurn * deltaTime);
        else
            RicochetTarget = null;

        float way = Maths.Clamp01(Travelled / Spec.MaxDistance);
        Speed = Spec.Speed * (1f - 0.7f * way * way);
        if (way >= 1f || Age >= Spec.Lifetime / 2f)
            TurnBack();
        return true;
    }

    private bool ComeBack(float deltaTime)
    {
        if (!Source.Exists())
        {
            Expire();
            return false;
        }

        var hand = Source.Transform.Position + HeroBody.Chest;
        if (Vector2.Distance(Position, hand) < CatchDistance)
        {
            End(Position);
            return false;
        }

        TurnTowards(hand, ReturnTurn * deltaTime);
        float speed = MathF.Max(Speed, SlowestReturn * Spec.Speed) + ReturnAcceleration * Spec.Speed * deltaTime;
        Speed = MathF.Min(speed, FastestReturn * Spec.Speed);
        return true;
    }

    /// <summary>On its way back a boomerang may hit the same targets again.</summary>
    private void TurnBack()
    {
        IsReturning = true;
        HitList.Clear();
    }

    private void AimLob()
    {
        float distance = Vector2.Distance(Spec.Origin, Spec.LobTarget);
        m_LobSeconds = Maths.Clamp(distance / MathF.Max(SlowestLob, Speed), ShortestLobSeconds, LongestLobSeconds);
        m_LobHeight = Maths.Clamp(0.22f * distance + 0.5f, 0.6f, 2.4f);
    }

    /// <summary>It passes over everything and hits only where it lands.</summary>
    private void StepLob(float deltaTime)
    {
        float t = Age / m_LobSeconds;
        if (t >= 1f)
        {
            Position = Spec.LobTarget;
            Land();
            return;
        }

        Position = Vector2.Lerp(Spec.Origin, Spec.LobTarget, t);
        var velocity = (Spec.LobTarget - Spec.Origin + Vector2.Up * (4f * m_LobHeight * (1f - 2f * t))) / m_LobSeconds;
        DrawLob(t, height: 4f * m_LobHeight * t * (1f - t), velocity.Angle);
        Draw(deltaTime);
    }

    private void StepOrbit(float deltaTime)
    {
        if (!Source.Exists())
        {
            OrbitLeft = 0f;
            Expire();
            return;
        }

        OrbitLeft -= deltaTime;
        OrbitAngle += OrbitTurn * deltaTime;
        var outward = Vector2.FromAngle(OrbitAngle);
        float radius = Maths.Lerp(OrbitRadiusAtLaunch, OrbitRadius, Maths.SmoothStep(Age / OrbitWidensSeconds));
        var next = Source.Transform.Position + HeroBody.Chest + outward * radius;
        Direction = CombatUtil.SafeDir(next - Position, Direction);
        Position = next;

        if (m_OrbitForgets.Tick(deltaTime))
            HitList.Clear();
        if (HitTargets())
            return;

        if (OrbitLeft <= 0f)
        {
            BeginFlight(outward);
            CombatFx.Sparks(Position, GlowColor, count: 3, speed: 2.4f, duration: 0.15f);
        }
        Draw(deltaTime);
    }
}
