using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The golden frame around the control in a gamepad's focus, and the buttons that do something there.</summary>
internal sealed class PadFocusFrame
{
    private const float Margin = 3f;
    private const float PopUnits = 4f;
    private const float PopSeconds = 0.12f;
    private const float PulseSpeed = 4.2f;
    private const int Side = 18;
    private const int Border = 8;

    private static readonly Color32 s_Dark = new(26, 15, 10, 230);
    private static readonly Color32 s_Gold = new(255, 209, 107);
    private static readonly Color32 s_Pale = new(255, 242, 204);

    private static Sprite? s_Sprite;

    private readonly Canvas m_Canvas;
    private readonly Image m_Frame;
    private readonly PadHints m_Hints;
    private float m_PoppedAt;

    public PadFocusFrame(Canvas canvas)
    {
        m_Canvas = canvas;
        if (!s_Sprite.Exists())
            s_Sprite = Draw();

        m_Frame = UIKit.Picture(canvas.Rect, s_Sprite, Color.White, "Focus");
        m_Frame.Type = ImageType.Sliced;
        m_Hints = new PadHints(canvas.Rect);
        Hide();
    }

    public float Scale => m_Canvas.Scale;

    /// <summary>A new focus draws the frame together around itself.</summary>
    public void Pop() => m_PoppedAt = Clock.RealTime;

    public void Hide()
    {
        m_Frame.Rect.Active = false;
        m_Hints.Show(null, null);
    }

    /// <param name="area">On the screen; an empty one shows no frame.</param>
    /// <param name="opacity">That of what it frames, which may still be coming.</param>
    /// <param name="press">What a press does; none if it does nothing.</param>
    /// <param name="canGoBack">The back button leads out of the screen.</param>
    public void Show(Rect area, float opacity, string? press, bool canGoBack)
    {
        bool isShown = area is { Width: >= 1f, Height: >= 1f };
        m_Frame.Rect.Active = isShown;
        m_Hints.Show(press, canGoBack ? Loc.T("tut.prev") : null);
        if (!isShown)
            return;

        float pulse = 0.5f + (0.5f * MathF.Sin(PulseSpeed * Clock.RealTime));
        float pop = MathF.Round(PopUnits * Maths.Clamp01(1f - ((Clock.RealTime - m_PoppedAt) / PopSeconds)));
        float margin = Margin + pop + (pulse > 0.5f ? 1f : 0f);
        var size = new Vector2(MathF.Round(area.Width / Scale), MathF.Round(area.Height / Scale));
        var middle = area.Center / Scale * 2f;
        m_Frame.Rect.Place(
            Vector2.Zero, size + (Vector2.One * (2f * margin)), new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y)) / 2f, Vector2.Half);
        m_Frame.Color = Color.White.WithAlpha(opacity * (0.86f + (0.14f * pulse)));
    }

    internal static void ResetStatics() => s_Sprite = null;

    /// <summary>A golden ring with a dark edge, and a small notch in the middle of each side.</summary>
    private static Sprite Draw()
    {
        var texture = new Texture(Side, Side, "PadFocus");
        for (int y = 0; y < Side; y++)
        {
            for (int x = 0; x < Side; x++)
            {
                int toEdge = Math.Min(Math.Min(x, y), Math.Min(Side - 1 - x, Side - 1 - y));
                bool isMiddleColumn = x is Border or Border + 1;
                bool isMiddleRow = y is Border or Border + 1;
                texture.SetPixel(x, y, (isMiddleColumn, isMiddleRow) switch
                {
                    (true, true)   => default,
                    (false, false) => toEdge switch { 0 or 3 => s_Dark, 1 or 2 => s_Gold, _ => default },
                    _              => toEdge switch { 1 or 3 => s_Dark, 2 => s_Pale, _ => default },
                });
            }
        }

        return new Sprite(texture, new Rect(0f, 0f, Side, Side), Vector2.Half, border: new SpriteBorder(Border, Border, Border, Border));
    }
}
