using Veyldrift.Contracts;

namespace Veyldrift.Flow;

public sealed partial class CameraRig
{
    private const float LookAheadAim = 1f;
    private const float LookAheadVelocity = 0.12f;
    private const float LookAheadMax = 1.5f;

    // In a boss fight the view goes a part of the way to a point above the boss, so that it stands below its own name.
    private const float BossShare = 0.5f;
    private const float AboveBoss = 3f;
    private const float BossMax = 4.5f;

    private const float LookAheadSmoothSeconds = 0.3f;
    private const float TeleportSnapDistance = 7f;
    private const float MinPairZoom = 0.74f;
    private const float PairZoomOutTime = 0.5f;

    /// <summary>World units kept in view around two heroes who share the screen.</summary>
    private static readonly Vector2 s_PairMargin = new(3f, 2.5f);

    /// <summary>The view comes closer again only with so much more room, or it would waver while they fight at the edge of a step.</summary>
    private static readonly Vector2 s_SpareMargin = s_PairMargin + Vector2.One;

    private Vector2? m_LastTargetPosition;
    private Vector2 m_LookAhead;
    private Vector2 m_LookVelocity;

    public Transform? Target { get; private set; }

    public void Follow(Transform? target, bool snap)
    {
        Target = target;
        m_LastTargetPosition = null;
        if (snap)
            SnapToTarget();
    }

    public void SnapToTarget()
    {
        if (!Target.Exists())
            return;

        m_LookAhead = m_LookVelocity = Vector2.Zero;
        m_LastTargetPosition = Target.Position;
        SnapTo(Target.Position);
    }

    private static Vector2 LookAheadGoal(Transform target)
    {
        var hero = Party.Own.Hero;
        if (!hero.Exists() || hero.Transform != target || !hero.IsAlive)
            return Vector2.Zero;

        var lord = GuestSeat.Active ? GuestSeat.Boss : GameServices.Get<IBossService>()?.Active;
        if (lord.OrNone() is { } boss)
            return (BossShare * (boss.Transform.Position + AboveBoss * Vector2.Up - hero.Position)).Limited(BossMax);

        var ahead = hero.AimDirection * LookAheadAim + hero.Velocity * LookAheadVelocity;
        return ahead.IsFinite ? ahead.Limited(LookAheadMax) : Vector2.Zero;
    }

    /// <summary>
    /// The friend on this device who has to be in the picture, too: only beside the host, and not one who has fallen and stayed behind. An
    /// online guest has a camera of their own.
    /// </summary>
    private IPlayer? Partner => Party.Friend.Hero.OrNone() is { IsAlive: true } friend && !Party.Friend.IsOnline && !IsFocusing
        && Party.Own.Hero.OrNone() is { } host && host.Transform == Target ? friend : null;

    /// <summary>A target that jumps far away, as through a door, is not chased across the floor.</summary>
    private void CatchUp(Transform target)
    {
        if (!IsFocusing && m_LastTargetPosition is { } last && Vector2.Distance(last, target.Position) > TeleportSnapDistance)
            SnapToTarget();
        m_LastTargetPosition = target.Position;
    }

    private void LookAhead(Transform target, float followDelta)
    {
        if (followDelta > 0f)
            m_LookAhead = Vector2.SmoothDamp(m_LookAhead, LookAheadGoal(target), ref m_LookVelocity, LookAheadSmoothSeconds, followDelta);
    }

    /// <summary>Moves out as far as two heroes need, and back in when there is only one to follow.</summary>
    private void FitHeroes(IPlayer? partner, Transform target)
    {
        if (IsFocusing)
            return;

        float aimed = ZoomTweening ? m_TweenZoom : Zoom;
        m_PairZoom = MaxZoom;
        if (partner.Exists())
        {
            var apart = Vector2.Abs(partner.Position - target.Position);
            m_PairZoom = Maths.Clamp(aimed, PairZoom(apart, s_SpareMargin), PairZoom(apart, s_PairMargin));
        }

        if (m_Steps.SizeAt(BaseZoom) != m_Steps.SizeAt(aimed))
            TweenZoom(BaseZoom, BaseZoom < aimed ? PairZoomOutTime : ZoomTweenTime);
    }

    private float PairZoom(Vector2 apart, Vector2 margin)
    {
        float halfHeight = m_Steps.BaseReference.Y / (2f * AssetsPPU);
        var fitting = new Vector2(halfHeight * Aspect, halfHeight) / (apart / 2f + margin);
        return Maths.Clamp(MathF.Min(fitting.X, fitting.Y), MinPairZoom, MaxZoom);
    }
}
