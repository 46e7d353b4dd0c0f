/*
 * Lays two images over the screen, a flash and a red edge, on a canvas that is switched off while
 * neither shows. Build creates them, Flash starts a pulse, and Tick fades it, works out the red
 * and updates both images. A flash weaker than the one still showing is ignored.
 */
namespace Veyldrift.FX;

/// <summary>Flashes the whole screen, above the interface, and reddens it where the picture itself cannot be.</summary>
internal sealed class ScreenOverlay
{
    private const int AboveTheInterface = 900;
    private const float UsualAlpha = 0.6f;
    private const float FaintestFlash = 0.01f;
    private const float ShortestSeconds = 0.02f;
    private const float LongestSeconds = 3f;

    private Canvas? m_Canvas;
    private Image? m_Flash;
    private Image? m_Edge;
    private Pulse m_Pulse;
    private Color m_Color;

    public void Build(SceneObject parent)
    {
        m_Canvas = Canvas.Create("[FX Overlay]", AboveTheInterface, parent);
        m_Edge = AddImage(m_Canvas, "Edge", FxTextures.Edge);
        m_Flash = AddImage(m_Canvas, "Flash", sprite: null);
        m_Canvas.SceneObject.Active = false;
    }

    /// <summary>A colour without alpha flashes at the usual strength.</summary>
    public void Flash(Color color, float seconds)
    {
        // With a FlashScale of 0.5, a colour without alpha peaks at 0.3 and an opaque one at 0.5.
        float alpha = (color.A > 0f ? MathF.Min(color.A, 1f) : UsualAlpha) * FxSettings.FlashScale;
        // TryStart comes last because it changes the pulse. The colour is taken over when it
        // succeeds; otherwise a refused flash would recolour the stronger one.
        if (seconds > 0f && alpha > FaintestFlash && m_Pulse.TryStart(alpha, Maths.Clamp(seconds, ShortestSeconds, LongestSeconds)))
            m_Color = color;
    }

    public void ClearFlash() => m_Pulse.Stop();

    public void Tick(float damageWeight, float lowHealthWeight, bool drawEdge)
    {
        // Runs before the canvas is checked, so a flash runs out even while there is none.
        m_Pulse.Tick(Clock.RealDeltaTime);
        if (!m_Canvas.Exists())
            return;

        // The greater of the two counts, not their sum: damage 0.4 and low health 1 give 0.3 and
        // 0.45, so 0.45.
        float red = drawEdge ? Maths.Clamp01(MathF.Max(0.75f * damageWeight, 0.45f * lowHealthWeight)) : 0f;
        bool shows = red > FaintestFlash || m_Pulse.Strength > 0f;
        if (m_Canvas.SceneObject.Active != shows)
            m_Canvas.SceneObject.Active = shows;
        if (!shows)
            return;

        Show(m_Flash, m_Color, m_Pulse.Strength);
        Show(m_Edge, FeelTable.DamageRed, red);
    }

    private static Image AddImage(Canvas canvas, string name, Sprite? sprite)
    {
        var image = canvas.Rect.AddChild(name).Stretch().Add<Image>();
        image.Sprite = sprite;
        image.IsPointerTarget = false;
        image.Enabled = false;
        return image;
    }

    private static void Show(Image? image, Color color, float alpha)
    {
        if (!image.Exists())
            return;

        image.Enabled = alpha > 0f;
        image.Color = color.WithAlpha(alpha);
    }
}
