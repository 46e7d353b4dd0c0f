using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// Covers the view while the weather rages: a haze over all of the floor, and a dense rim with a clear middle. Most of it lies under the
/// figures and the warnings, so that it takes their surroundings rather than their colours.
/// </summary>
public sealed class WeatherVeil : Component
{
    // Over the floor with all that lies on it, and under the warnings.
    private const int HazeOrder = 16;

    // Over the walls, and under the figures.
    private const int FarRimOrder = -29950;

    private const int RimOrder = 901;

    // How much of the rim hides the figures, too.
    private const float RimShare = 0.55f;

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
    private SpriteRenderer m_FarRim = null!;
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
        m_Haze = PropFactory.Part(SceneObject, "Haze", AtmosphereArt.White, DrawLayers.FloorDecal, HazeOrder, PropFactory.Unlit);
        m_FarRim = PropFactory.Part(SceneObject, "FarVeil", s_Rim.Value, DrawLayers.Entities, FarRimOrder, PropFactory.Unlit);
        m_Rim = PropFactory.Part(SceneObject, "Veil", s_Rim.Value, DrawLayers.Overhead, RimOrder, PropFactory.Unlit);
        m_Haze.Enabled = m_FarRim.Enabled = m_Rim.Enabled = false;
    }

    protected override void OnEnabled() => Camera.BeforeDrawing += Fit;

    protected override void OnDisabled() => Camera.BeforeDrawing -= Fit;

    protected override void OnLateTick(float deltaTime)
    {
        m_Shown = Maths.MoveTowards(m_Shown, m_Wanted, FadePerSecond * Clock.RealDeltaTime);
        m_Haze.Enabled = m_FarRim.Enabled = m_Rim.Enabled = m_Shown > ShownAbove;
        if (!m_Rim.Enabled)
            return;

        float pulse = 1f + 0.06f * MathF.Sin(0.9f * Clock.Time) + 0.04f * MathF.Sin(2.3f * Clock.Time + 1.7f);
        float rim = Maths.Clamp01(m_RimColor.A * m_Shown * pulse);
        m_Rim.Color = m_RimColor.WithAlpha(RimShare * rim);

        // Together they are as dense as one would be.
        m_FarRim.Color = m_RimColor.WithAlpha(1f - (1f - rim) / (1f - RimShare * rim));
        m_Haze.Color = m_HazeColor.WithAlpha(Maths.Clamp01(m_HazeColor.A * m_Shown * pulse));
    }

    private void Fit(Camera camera)
    {
        if (!camera.IsMain || !camera.IsOrthographic)
            return;

        var view = camera.View;
        foreach (var layer in (ReadOnlySpan<SpriteRenderer>)[m_Haze, m_FarRim, m_Rim])
        {
            layer.Transform.Position = view.Center;
            layer.Transform.LocalScale = view.Size * Cover;
        }
    }
}
