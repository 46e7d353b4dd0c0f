/*
 * Places the view once a frame in OnLateTick: it advances the zoom, derives a goal from the
 * target, lets a running focus override it, and smooths Center towards the result. Center carries
 * over from frame to frame without shake; the transform gets Center plus this frame's shake, so
 * shake never accumulates in it. When a focus ends, m_Returning keeps the slower focus smoothing
 * until the view has reached its goal again. Bounds are applied to the goal and to the result
 * alike.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Flow;

/// <summary>The game's one camera: it follows the hero inside the room's bounds, looks away for a moment when asked, and shakes.</summary>
// It moves after the effects have added their shake, and before those who read the final view.
[TickOrder(LateTick = 200)]
public sealed partial class CameraRig : Component, ICameraRig
{
    public const int AssetsPPU = 16;

    private const float CameraZ = -10f;
    private const float MaxShake = 1.5f;
    private const float MaxFrameSeconds = 0.1f;
    private const float FollowSmoothSeconds = 0.11f;
    private const float FocusSmoothSeconds = 0.35f;
    private const float MinFocusSeconds = 0.05f;
    private const float ReturnedDistance = 0.05f;

    private Vector2 m_Velocity;
    private Rect? m_Bounds;
    private bool m_Returning;
    private Vector2 m_FocusPoint;
    private double m_FocusEnd;
    private Vector2 m_PendingShake;

    public Camera Camera { get; private set; } = null!;

    public bool IsFocusing { get; private set; }

    /// <summary>The middle of the view, before shake.</summary>
    public Vector2 Center { get; private set; }

    public Vector2 ShakeOffset { get; private set; }

    public float HalfHeight => Camera.Size;

    public float Aspect => Camera.Aspect;

    /// <summary>
    /// Half the view in world units: a size of 6 at an aspect of 1.5 gives 9 by 6.
    /// </summary>
    private Vector2 HalfView => new(HalfHeight * Aspect, HalfHeight);

    public Vector2 ScreenToWorld(Vector2 screen) => Camera.ScreenToWorld(screen);

    public void SetPostProcessing(bool enabled) => Camera.UsesPostProcessing = enabled;

    public void AddShakeOffset(Vector2 offset)
    {
        // Offsets of one frame add up, so a single NaN or infinite one would spoil the whole sum.
        if (offset.IsFinite)
            m_PendingShake += offset;
    }

    public void SetBounds(Rect? worldBounds)
    {
        // An empty or negative rectangle counts as no bounds. The view itself moves into new
        // bounds at the next late tick, even in a pause.
        m_Bounds = worldBounds is { Width: > 0f, Height: > 0f } ? worldBounds : null;
        NetHooks.RaiseCamBounds(m_Bounds);
    }

    public void SnapTo(Vector2 point)
    {
        // Speed left over from the last smoothing would carry the view away from the point again.
        m_Velocity = Vector2.Zero;
        Transform.Position = Center = ClampToBounds(point);
    }

    public void Focus(Vector2 point, float seconds, float zoom = 1f)
    {
        (m_FocusPoint, IsFocusing, m_Returning) = (point, true, false);
        // The comparison is written so that NaN, too, gives the minimum. The end is in real time,
        // so a focus also runs out during a pause.
        m_FocusEnd = Clock.PreciseRealTime + (seconds > MinFocusSeconds ? seconds : MinFocusSeconds);
        EaseZoom(zoom, FocusZoomTime);
        NetHooks.Raise(new CameraFocusCue(point, seconds, zoom));
    }

    /// <summary>
    /// Goes at least one step closer than zoom 1, but never further out than the rest zoom.
    /// </summary>
    public void FocusStepIn(Vector2 point, float seconds) => Focus(point, seconds, MathF.Max(RestZoom, m_Steps.StepAbove(1f)));

    public void CancelFocus()
    {
        if (!IsFocusing && !m_Returning)
            return;

        // Only the zoom jumps; the position moves on from Center with the quicker follow
        // smoothing.
        IsFocusing = m_Returning = false;
        JumpToZoom(BaseZoom);
    }

    /// <summary>Forgets all that belonged to the last world.</summary>
    public void ResetRig()
    {
        Follow(null, snap: false);
        // Has to come before SnapTo, which would otherwise clamp the origin into the old room.
        m_Bounds = null;
        IsFocusing = m_Returning = false;
        NetHooks.ForgetZoomIns();
        ResetZoom();
        m_PendingShake = m_LookAhead = m_LookVelocity = Vector2.Zero;
        SnapTo(Vector2.Zero);
    }

    protected override void OnCreated()
    {
        Transform.Z = CameraZ;
        Camera = SceneObject.Add<Camera>();
        Camera.LayerMask = ~(1 << Layers.GuestOnly);
        m_PixelPerfect = SceneObject.Add<PixelPerfect>();
        m_PixelPerfect.PixelsPerUnit = AssetsPPU;
        // Needs both the camera and m_PixelPerfect, as it writes the first zoom's reference into
        // the latter.
        RefreshBaseReference();
    }

    protected override void OnStart()
    {
        foreach (var other in Camera.All)
        {
            if (other == Camera || !other.Enabled || !other.DrawsToScreen)
                continue;

            other.Enabled = false;
            Log.Info($"[Flow] Disabled scene camera '{other.SceneObject.Name}' (the runtime CameraRig owns rendering).");
            if (other.SceneObject.Get<SoundListener>() is var listener && listener.Exists())
                listener.Enabled = false;
        }

        // Looked up after the loop, so that listeners just disabled there do not count and the rig
        // adds its own when no enabled one remains.
        var listeners = new List<SoundListener>();
        Scene.FindAll(listeners);
        if (!listeners.Exists(listener => listener.Enabled))
            SceneObject.GetOrAdd<SoundListener>();
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (Screen.Size != m_Steps.ScreenSize)
            RefreshBaseReference();

        // Following keeps its pace in slow motion and stops in a pause; a focus moves on even then.
        float realDelta = MathF.Min(Clock.RealDeltaTime, MaxFrameSeconds);
        // Since realDelta is capped, a frame that took 0.4 seconds moves the view by only 0.1
        // seconds' worth.
        float followDelta = Clock.TimeScale > 0f ? realDelta : 0f;
        TickZoomTween(realDelta);

        var goal = Center;
        if (Target.Exists())
        {
            CatchUp(Target);
            LookAhead(Target, followDelta);
            var partner = Partner;
            FitHeroes(partner, Target);
            // With a partner this is the midpoint plus half the look-ahead: heroes at X 2 and 8
            // with a look-ahead of 1 give 5.5.
            goal = partner.Exists() ? (Target.Position + partner.Position + m_LookAhead) / 2f : Target.Position + m_LookAhead;
        }

        // Checked before the move, so that the view turns back in the very frame in which the
        // focus runs out.
        if (IsFocusing && Clock.PreciseRealTime >= m_FocusEnd)
            EndFocus();

        if (IsFocusing || m_Returning)
            MoveTowards(IsFocusing ? m_FocusPoint : goal, FocusSmoothSeconds, realDelta);
        else
            MoveTowards(goal, FollowSmoothSeconds, followDelta);

        ShakeOffset = m_PendingShake.Limited(MaxShake);
        // Each offset lasts one frame; an effect has to add its shake anew for the next.
        m_PendingShake = Vector2.Zero;
        Transform.Position = Center + ShakeOffset;
        Camera.Subject = Target.Exists() ? Target.Position : null;
    }

    /// <summary>A room narrower than the view stands in its middle.</summary>
    private static float ClampAxis(float value, float min, float max, float halfView) =>
        max - min <= 2f * halfView ? (min + max) / 2f : Maths.Clamp(value, min + halfView, max - halfView);

    /// <summary>
    /// Without a target there is nothing to return to, so m_Returning stays false.
    /// </summary>
    private void EndFocus()
    {
        (IsFocusing, m_Returning) = (false, Target.Exists());
        EaseZoom(BaseZoom, ZoomTweenTime);
    }

    private void MoveTowards(Vector2 goal, float smoothSeconds, float delta)
    {
        // Measured against an unclamped goal beyond the wall, the distance might never fall below
        // ReturnedDistance, and m_Returning would stay set.
        goal = ClampToBounds(goal);
        var next = delta > 0f ? Vector2.SmoothDamp(Center, goal, ref m_Velocity, smoothSeconds, delta) : Center;
        if (Vector2.Distance(next, goal) < ReturnedDistance)
            m_Returning = false;
        Center = ClampToBounds(next);
    }

    /// <summary>
    /// In a room from X 0 to 20, a half view of 8 keeps the middle between 8 and 12; in one from 0
    /// to 10 it stays at 5.
    /// </summary>
    private Vector2 ClampToBounds(Vector2 point) => m_Bounds is { } bounds
        ? new(ClampAxis(point.X, bounds.XMin, bounds.XMax, HalfView.X), ClampAxis(point.Y, bounds.YMin, bounds.YMax, HalfView.Y))
        : point;
}
