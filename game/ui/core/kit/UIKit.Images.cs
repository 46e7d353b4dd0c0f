using System.Diagnostics.CodeAnalysis;
using Veyldrift.Gfx;

namespace Veyldrift.UI;

// Of these only panels and blockers take the pointer.
public static partial class UIKit
{
    private const float DividerPixelsPerUnit = 32f;

    private static readonly Vector2 s_DividerArtSize = new(96f, 22f);

    // The rest of the divider's picture is empty.
    private static readonly Rect s_DividerCut = new(0f, 8f, 80f, 6f);

    private static Sprite? s_DividerLine;
    private static bool s_DividerLineTried;

    /// <summary>None while the art is missing, and for a picture of another size than the cut was made for.</summary>
    public static Sprite? DividerLine
    {
        get
        {
            if (!s_DividerLineTried && Art.TrySprite("ui.divider") is var art && art.Exists() && art.Texture.Exists())
            {
                s_DividerLine = CutDividerLine(art);
                s_DividerLineTried = true;
            }

            return s_DividerLine;
        }
    }

    /// <param name="sliced">Fills its rect, and keeps the sprite's borders if that has any. Otherwise the sprite keeps its shape.</param>
    public static Image Image(UIRect parent, string? spriteKey, Color? color = null, bool sliced = false, string? name = null)
    {
        var sprite = string.IsNullOrEmpty(spriteKey) ? null : Art.Sprite(spriteKey);
        var image = Picture(parent, sprite, color ?? Color.White, name ?? "Img " + spriteKey);
        if (!sprite.Exists())
            return image;

        image.PreservesAspect = !sliced;
        if (sliced && sprite.Border != default)
            image.Type = ImageType.Sliced;
        return image;
    }

    public static Image Solid(UIRect parent, Color color, string name = "Solid") => Picture(parent, Art.TrySprite("ui.white"), color, name);

    /// <summary>Darkens what lies beneath and swallows its presses. Its click makes no sound.</summary>
    public static Image Blocker(UIRect parent, Action? onClick = null) => Swallow(Solid(parent, UITheme.Overlay, "Blocker"), onClick);

    /// <summary>Makes a graphic clickable without a sound or any change of its look.</summary>
    [return: NotNullIfNotNull(nameof(target))]
    public static Button? PlainButton(IGraphic? target)
    {
        if (!target.Exists())
            return null;

        var button = target.SceneObject.GetOrAdd<Button>();
        button.Tints = null;
        button.TargetGraphic = target;
        target.Tint = Color.White;
        return button;
    }

    public static Image Panel(UIRect parent, string name = "Panel", bool dark = false)
    {
        var panel = Image(parent, dark ? "ui.panel_dark" : "ui.panel", UITheme.PanelTint, sliced: true, name);
        if (!dark && panel.Type == ImageType.Sliced)
            panel.Sprite = BevelSafe(panel.Sprite);
        return Swallow(panel);
    }

    public static Image Frame(UIRect parent, Color color, string name = "Frame") => Image(parent, "ui.border", color, sliced: true, name);

    public static Image Divider(UIRect parent, Color color, string name = "Divider") =>
        DividerLine.Exists() ? Picture(parent, DividerLine, color, name) : Solid(parent, color, name);

    /// <summary>The sprite stretched over the parent, letting the pointer through.</summary>
    internal static Image Picture(UIRect parent, Sprite? sprite, Color color, string name)
    {
        var image = Rect(parent, name).Add<Image>();
        image.Sprite = sprite;
        image.Color = color;
        image.IsPointerTarget = false;
        return image;
    }

    /// <summary>Lets the image take the pointer, so that nothing beneath it is pressed.</summary>
    internal static Image Swallow(Image image, Action? onClick = null)
    {
        image.IsPointerTarget = true;
        if (onClick is not null)
            PlainButton(image).Clicked += onClick;
        return image;
    }

    private static Sprite? CutDividerLine(Sprite art)
    {
        if (art.Rect.Size != s_DividerArtSize)
            return null;

        var cut = new Rect(art.Rect.Min + s_DividerCut.Min, s_DividerCut.Size);
        return new Sprite(art.Texture, cut, Vector2.Half, DividerPixelsPerUnit) { Name = "ui.divider.line" };
    }
}
