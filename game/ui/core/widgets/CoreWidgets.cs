namespace Veyldrift.UI;

/// <summary>Small ready-made pieces on top of the <see cref="UIKit"/>, whose sizes and colours keep the screens alike.</summary>
public static partial class CoreWidgets
{
    private const float DividerHeight = 3f;
    private const float CardFrameOverhang = 1f;
    private const float HeaderGlowAlpha = 0.75f;
    private const float HeaderGlowValue = 0.66f;
    private const float HeaderGlowPurity = 0.85f;
    private const float HeaderGlowDepth = 1.4f;

    private static readonly Color s_HeaderOutline = new(0.08f, 0.03f, 0.02f);

    /// <summary>Takes the pointer and draws nothing.</summary>
    public static Image HitArea(UIRect parent, string name = "Hit") => UIKit.Swallow(UIKit.Picture(parent, null, Color.Clear, name));

    public static Image SpriteImage(UIRect parent, Sprite? sprite, Color color, string name, bool preserveAspect = true)
    {
        var image = UIKit.Picture(parent, sprite, color, name);
        image.PreservesAspect = preserveAspect && sprite.Exists();
        image.Enabled = color.A > 0f || sprite.Exists();
        return image;
    }

    /// <summary>Shows the sprite in its own shape, or nothing for none.</summary>
    public static void SetIcon(Image? image, Sprite? sprite)
    {
        if (!image.Exists())
            return;

        image.Sprite = sprite;
        image.Enabled = sprite.Exists();
        var fit = image.Rect.Get<UIPixelFit>();
        if (fit.Exists())
            fit.Refit();
        else
            image.PreservesAspect = true;
    }

    /// <summary>A soft light in the middle of the parent.</summary>
    public static Image Glow(UIRect parent, Color color, Vector2 size, string name = "Glow")
    {
        var glow = UIKit.Picture(parent, CoreSprites.Glow, color, name);
        glow.Rect.Place(Vector2.Half, size);
        return glow;
    }

    public static Image Vignette(UIRect parent, Color color, string name = "Vignette") =>
        UIKit.Picture(parent, CoreSprites.Vignette, color, name);

    public static Image Solid(UIRect parent, Color color, string name = "Solid") => UIKit.Picture(parent, CoreSprites.White, color, name);

    /// <summary>A <see cref="UIKit.Blocker"/> of any darkness.</summary>
    public static Image Dimmer(UIRect parent, float alpha, Action? onTap = null, string name = "Dimmer") =>
        UIKit.Swallow(Solid(parent, UITheme.Overlay.WithAlpha(alpha), name), onTap);

    /// <param name="y">From the middle of the parent.</param>
    public static Image Divider(UIRect parent, Color color, float width, float y, string name = "Divider")
    {
        var divider = UIKit.Divider(parent, color, name);
        divider.Rect.Place(Vector2.Half, new Vector2(width, DividerHeight), new Vector2(0f, y));
        return divider;
    }

    /// <summary>A dark panel in a coloured "Frame".</summary>
    public static Image Card(UIRect parent, Color frameColor, string name = "Card")
    {
        var card = UIKit.Panel(parent, name, dark: true);
        UIKit.Frame(card.Rect, frameColor).Rect.Stretch(-CardFrameOverhang);
        return card;
    }

    /// <summary>One line in the title font, outlined and glowing.</summary>
    public static CanvasText Header(UIRect parent, string? text, float size, Color color, string name = "Header")
    {
        var header = OneLine(UIKit.Text(parent, text, size, name: name, font: UIKit.TitleFont));
        PaintHeader(header, color);
        return header;
    }

    /// <summary>The letters and, deeper, the light behind them.</summary>
    public static void PaintHeader(CanvasText header, Color color)
    {
        header.Color = color;
        float white = HeaderGlowPurity * MathF.Min(color.R, MathF.Min(color.G, color.B));
        float strongest = MathF.Max(0.01f, MathF.Max(color.R, MathF.Max(color.G, color.B)) - white);
        CoreTextFx.Glow(header, s_HeaderOutline, new Color(Deepen(color.R), Deepen(color.G), Deepen(color.B), HeaderGlowAlpha));

        float Deepen(float channel) => HeaderGlowValue * MathF.Pow((channel - white) / strongest, HeaderGlowDepth);
    }

    /// <summary>One line that is never cut, however small its rect.</summary>
    public static CanvasText Label(
        UIRect parent, string? text, float size, Color color, TextAlignment align = TextAlignment.Center, string name = "Label",
        bool numbers = false) =>
        OneLine(UIKit.Text(parent, text, size, color, align, name, numbers ? UIKit.NumberFont : UIKit.MainFont));

    private static CanvasText OneLine(CanvasText text)
    {
        text.Wraps = false;
        text.Overflow = TextOverflow.Show;
        return text;
    }
}
