using Veyldrift.Net;

namespace Veyldrift.Flow;

// At rest an art pixel always covers whole screen pixels. Only on its way from one such zoom to the next is the view scaled freely.
public sealed partial class CameraRig
{
    private const float ZoomTweenTime = 0.9f;
    private const float FocusZoomTime = 0.6f;
    private const float MinZoom = 0.5f;
    private const float MaxZoom = 3f;
    private const float MinSize = 0.5f;
    private const float SameSizeTolerance = 0.001f;

    private readonly HashSet<object> m_ZoomInOwners = new(ReferenceEqualityComparer.Instance);
    private PixelPerfect m_PixelPerfect = null!;
    private ZoomSteps m_Steps;
    private ZoomTween? m_Tween;
    private float m_TweenZoom;
    private float m_WantedPlaceZoom = 1f;

    /// <summary>The closest at which two heroes who share the screen are both in the picture.</summary>
    private float m_PairZoom = MaxZoom;

    /// <summary>The zoom applied last; a tween changes it only at its end.</summary>
    public float Zoom { get; private set; } = 1f;

    /// <summary>The zoom of the room or area: the one of this screen's steps that is nearest to what was asked for.</summary>
    public float PlaceZoom { get; private set; } = 1f;

    public bool ZoomTweening => m_Tween is not null;

    /// <summary>The zoom to which the camera returns when no focus holds it.</summary>
    private float BaseZoom => MathF.Min(m_PairZoom, RestZoom);

    private float RestZoom => m_ZoomInOwners.Count > 0 ? m_Steps.StepAbove(PlaceZoom) : PlaceZoom;

    public void SetZoomIn(object? owner, bool on)
    {
        float before = RestZoom;
        if (owner is null || !(on ? m_ZoomInOwners.Add(owner) : m_ZoomInOwners.Remove(owner)))
            return;

        NetHooks.RaiseCamZoomIn(owner, on);
        MoveToRestZoom(before, ZoomTweenTime);
    }

    public void SetPlaceZoom(float zoom, float seconds)
    {
        float before = RestZoom;
        m_WantedPlaceZoom = Usable(zoom);
        PlaceZoom = m_Steps.QuantizePlace(m_WantedPlaceZoom);
        MoveToRestZoom(before, seconds);
    }

    private static float Usable(float zoom) => zoom > 0f ? Maths.Clamp(zoom, MinZoom, MaxZoom) : 1f;

    private void RefreshBaseReference()
    {
        m_Steps = ZoomSteps.For(Screen.Size, Device.IsHandheld, GamePlatform.IsDesktop);
        PlaceZoom = m_Steps.QuantizePlace(m_WantedPlaceZoom);
        ApplyZoom(IsFocusing || ZoomTweening ? Zoom : BaseZoom);

        // A tween under way aims at a size of the old screen, and would end with a jump.
        if (m_Tween is { } tween)
            TweenZoom(IsFocusing ? m_TweenZoom : BaseZoom, tween.SecondsLeft);
    }

    private void ResetZoom()
    {
        m_ZoomInOwners.Clear();
        PlaceZoom = m_WantedPlaceZoom = 1f;
        m_PairZoom = MaxZoom;
        JumpToZoom(BaseZoom);
    }

    /// <summary>A focus keeps its own zoom; its end eases to whatever the rest zoom is by then.</summary>
    private void MoveToRestZoom(float restZoomBefore, float seconds)
    {
        if (IsFocusing || Maths.NearlyEqual(RestZoom, restZoomBefore))
            return;

        if (seconds > 0f)
            TweenZoom(BaseZoom, seconds);
        else
            JumpToZoom(BaseZoom);
    }

    private void EaseZoom(float zoom, float seconds)
    {
        zoom = Usable(zoom);
        if (!ZoomTweening && MathF.Abs(m_Steps.SizeAt(zoom) - Camera.Size) <= SameSizeTolerance)
            ApplyZoom(zoom);
        else
            TweenZoom(zoom, seconds);
    }

    private void TweenZoom(float zoom, float seconds)
    {
        m_TweenZoom = zoom;
        m_Tween = ZoomTween.Start(Camera.Size, m_Steps.SizeAt(zoom), m_Tween?.Speed ?? 0f, seconds);
        m_PixelPerfect.Enabled = false;
    }

    private void TickZoomTween(float realDelta)
    {
        if (m_Tween?.After(realDelta) is not { } tween)
            return;

        m_Tween = tween;
        Camera.Size = MathF.Max(MinSize, tween.Size);
        if (tween.IsOver)
            JumpToZoom(m_TweenZoom);
    }

    private void JumpToZoom(float zoom)
    {
        m_Tween = null;
        ApplyZoom(zoom);
        m_PixelPerfect.Enabled = true;
    }

    private void ApplyZoom(float zoom)
    {
        Zoom = Usable(zoom);
        m_PixelPerfect.Reference = m_Steps.ReferenceAt(Zoom);
    }
}
