using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

public static partial class UIKit
{
    private const string BevelArtName = "rectangle_box";
    private const float SliceSlackPixels = 0.01f;

    private static readonly Vector2 s_BevelArtSize = new(96f, 96f);
    private static readonly SpriteBorder s_BevelBorder = new(Left: 12f, Bottom: 13f, Right: 13f, Top: 12f);
    private static readonly Dictionary<(Sprite Source, SpriteBorder Border), Sprite> s_SliceVariants = [];

    /// <summary>The bevelled panel picture gets borders that hold its whole bevel; any other sprite stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(sprite))]
    public static Sprite? BevelSafe(Sprite? sprite)
    {
        if (!sprite.Exists() || sprite.Rect.Size != s_BevelArtSize)
            return sprite;

        bool isBevel = sprite.Name == BevelArtName || (sprite.Texture.Exists() && sprite.Texture.Name == BevelArtName);
        return isBevel ? WithBorder(sprite, s_BevelBorder) : sprite;
    }

    /// <summary>The same picture with other borders. Each variant is made once and shared.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static Sprite? WithBorder(Sprite? source, SpriteBorder border)
    {
        if (!source.Exists() || !source.Texture.Exists() || source.Border == border)
            return source;
        if (s_SliceVariants.TryGetValue((source, border), out var variant) && variant.Exists())
            return variant;

        return s_SliceVariants[(source, border)] = new Sprite(source.Texture, source.Rect, source.Pivot, source.PixelsPerUnit, border)
        {
            Name = FormattableString.Invariant($"{source.Name} (slice {border.Left},{border.Bottom},{border.Right},{border.Top})"),
        };
    }

    /// <summary>Crops the borders of a sliced image that will be smaller than they are, so that its pixels keep their size.</summary>
    [return: NotNullIfNotNull(nameof(image))]
    public static Image? FitSlice(Image? image, Vector2 size)
    {
        if (!image.Exists() || !image.Sprite.Exists() || image.Type != ImageType.Sliced)
            return image;

        var (left, bottom, right, top) = image.Sprite.Border;
        var pixels = size * (image.Sprite.PixelsPerUnit / Sprite.ArtPixelsPerUnit * image.BorderMultiplier);
        if (left + right <= pixels.X + SliceSlackPixels && bottom + top <= pixels.Y + SliceSlackPixels)
            return image;

        var half = Vector2.Max(Vector2.One, new(MathF.Floor(pixels.X / 2f), MathF.Floor(pixels.Y / 2f)));
        var (low, high) = (Vector2.Min(new(left, bottom), half), Vector2.Min(new(right, top), half));
        image.Sprite = WithBorder(image.Sprite, new SpriteBorder(low.X, low.Y, high.X, high.Y));
        return image;
    }

    /// <summary>Thins a frame until its borders fit into a side; where it can, two art pixels then cover whole screen pixels.</summary>
    [return: NotNullIfNotNull(nameof(frame))]
    public static Image? FitFrame(Image? frame, float minSide)
    {
        if (!frame.Exists() || !frame.Sprite.Exists())
            return frame;

        var (left, bottom, right, top) = frame.Sprite.Border;
        float borders = MathF.Max(left + right, bottom + top) * Sprite.ArtPixelsPerUnit / MathF.Max(1f, frame.Sprite.PixelsPerUnit);
        if (borders <= 0f)
            return frame;

        float needed = MathF.Max(1f, borders / MathF.Max(1f, minSide));
        float pixelsOfTwoUnits = 2f * CanvasScale;
        float whole = WholePixels(pixelsOfTwoUnits / needed);
        frame.BorderMultiplier = whole >= 1f ? pixelsOfTwoUnits / whole : needed;
        return frame;
    }
}
