using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>The black that every transition fades through, with the loading text and the frame counter on it.</summary>
public sealed class FlowOverlay : Component
{
    /// <summary>It lies above everything but the cinematics.</summary>
    public const int SortingOrder = 1000;

    private const float ShownAboveAlpha = 0.001f;
    private const float BlocksAboveAlpha = 0.01f;
    private const float PulseRadiansPerSecond = 4f;
    private const float PulseDepth = 0.45f;

    // A slow frame makes a fade last longer rather than jump.
    private const float MaxFadeStepSeconds = 0.05f;

    private Image m_Fade = null!;
    private CanvasText m_Loading = null!;
    private int m_FadeToken;

    /// <summary>How black the screen is, from 0 to 1. The game starts black.</summary>
    public float Alpha { get; private set; }

    public Canvas Canvas { get; private set; } = null!;

    public FpsCounter Fps { get; private set; } = null!;

    public static FlowOverlay Create(SceneObject? parent) =>
        UIKit.CreateCanvas("[FlowOverlay]", SortingOrder, parent).Rect.Add<FlowOverlay>();

    public void SetAlpha(float alpha)
    {
        Alpha = Maths.Clamp01(alpha);
        m_Fade.Color = m_Fade.Color.WithAlpha(Alpha);
        m_Fade.SceneObject.Active = Alpha > ShownAboveAlpha;

        // The heroes hear while it clears, and so must what is pressed for them.
        m_Fade.IsPointerTarget = Alpha > BlocksAboveAlpha && !InputFocus.IsInWorld;
        PulseLoading();
    }

    public void SetLoading(bool visible)
    {
        m_Loading.SceneObject.Active = visible;
        PulseLoading();
    }

    /// <summary>Steps for a routine of the caller. A newer fade ends them, and goes on from the alpha reached.</summary>
    public IEnumerator<Wait> FadeTo(float target, float seconds)
    {
        int token = ++m_FadeToken;
        var (from, to) = (Alpha, Maths.Clamp01(target));
        float progress = seconds > 0f && !Maths.NearlyEqual(from, to) ? 0f : 1f;
        while (progress < 1f)
        {
            progress += MathF.Min(Clock.RealDeltaTime, MaxFadeStepSeconds) / seconds;
            SetAlpha(Maths.Lerp(from, to, Maths.SmoothStep(progress)));
            yield return Wait.NextFrame;
            if (token != m_FadeToken || !this.Exists())
                yield break;
        }

        SetAlpha(to);
    }

    protected override void OnCreated()
    {
        Canvas = SceneObject.GetOrAdd<Canvas>();
        m_Fade = UIKit.Solid(Canvas.Rect, Color.Black, "Fade");
        var safeArea = UIKit.SafeArea(Canvas.Rect);

        m_Loading = UIKit.LocText(safeArea, "ui.flow.loading", 10f, UITheme.Ember, TextAlignment.BottomRight, "Loading");
        m_Loading.Rect.Place(anchor: Vector2.Right, size: new(160f, 20f), offset: new(-10f, 8f));

        var fps = UIKit.Text(safeArea, "", 8f, UITheme.Good, TextAlignment.TopLeft, "Fps", UIKit.NumberFont);
        fps.Rect.Place(anchor: Vector2.Up, size: new(80f, 12f), offset: new(6f, -66f));
        m_Loading.Wraps = fps.Wraps = false;
        Fps = fps.Rect.Add<FpsCounter>();

        SetLoading(false);
        SetAlpha(1f);
    }

    protected override void OnTick(float deltaTime) => PulseLoading();

    private void PulseLoading()
    {
        if (!m_Loading.SceneObject.Active)
            return;

        float pulse = 1f - PulseDepth + PulseDepth * (float)Math.Sin(Clock.PreciseRealTime * PulseRadiansPerSecond);
        m_Loading.Color = m_Loading.Color.WithAlpha(pulse * Alpha);
    }
}
