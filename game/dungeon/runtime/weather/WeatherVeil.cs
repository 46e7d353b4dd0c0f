using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Darkens and tints the whole view while the weather rages: a haze over all of it, and a dense rim with a clear middle.</summary>
public sealed class WeatherVeil : Component
{
    private const int Order = 900;
    private const float FadePerSecond = 2.5f;
    private const float ShownAbove = 0.001f;

    /// <summary>A little larger than the view, so that no edge shows while it moves.</summary>
    private const float Cover = 1.02f;

    // Lengths of the rim's picture, in halves of its size.
    private const float ClearRadius = 0.42f;
    private const float RimWidth = 0.83f;

    private const int RimPixels = 64;

    private static readonly Drawn<Sprite> s_Rim = new(() => new PixelCanvas(RimPixels, RimPixels)
        .FillWhite(static at => Maths.SmoothStep((at.Length - ClearRadius) / RimWidth)).ToSmoothSprite("event_veil", RimPixels));

    private SpriteRenderer m_Haze = null!;
    private SpriteRenderer m_Rim = null!;
    private Color m_HazeColor;
    private Color m_RimColor;
    private float m_Wanted;
    private float m_Shown;

    public static WeatherVeil Create(SceneObject? parent)
    {
        var root = new SceneObject(nameof(WeatherVeil), parent);
        root.Add<SeatOwned>().HostOnly = true;
        return root.Add<WeatherVeil>();
    }

    /// <param name="strength01">How strongly it shows; it eases there.</param>
    /// <param name="now">It shows so at once.</param>
    public void Set(Color edge, Color haze, float strength01, bool now)
    {
        m_RimColor = edge;
        m_HazeColor = haze;
        m_Wanted = Maths.Clamp01(strength01);
        if (now)
            m_Shown = m_Wanted;
    }

    protected override void OnCreated()
    {
        m_Haze = PropFactory.Part(SceneObject, "Haze", AtmosphereArt.White, DrawLayers.Overhead, Order, PropFactory.Unlit);
        m_Rim = PropFactory.Part(SceneObject, "Veil", s_Rim.Value, DrawLayers.Overhead, Order + 1, PropFactory.Unlit);
        m_Haze.Enabled = m_Rim.Enabled = false;
    }

    protected override void OnEnabled() => Camera.BeforeDrawing += Fit;

    protected override void OnDisabled() => Camera.BeforeDrawing -= Fit;

    protected override void OnLateTick(float deltaTime)
    {
        m_Shown = Maths.MoveTowards(m_Shown, m_Wanted, FadePerSecond * Clock.RealDeltaTime);
        m_Haze.Enabled = m_Rim.Enabled = m_Shown > ShownAbove;
        if (!m_Rim.Enabled)
            return;

        float pulse = 1f + 0.06f * MathF.Sin(0.9f * Clock.Time) + 0.04f * MathF.Sin(2.3f * Clock.Time + 1.7f);
        m_Rim.Color = m_RimColor.WithAlpha(Maths.Clamp01(m_RimColor.A * m_Shown * pulse));
        m_Haze.Color = m_HazeColor.WithAlpha(Maths.Clamp01(m_HazeColor.A * m_Shown * pulse));
    }

    private void Fit(Camera camera)
    {
        if (!camera.IsMain || !camera.IsOrthographic)
            return;

        var view = camera.View;
        foreach (var layer in (ReadOnlySpan<SpriteRenderer>)[m_Haze, m_Rim])
        {
            layer.Transform.Position = view.Center;
            layer.Transform.LocalScale = view.Size * Cover;
        }
    }
}
