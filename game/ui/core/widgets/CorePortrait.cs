namespace Veyldrift.UI;

/// <summary>Fits a figure into the mask of a small portrait, however much empty space its picture has around it.</summary>
public static class CorePortrait
{
    private const int MostRemembered = 64;
    private const int VisibleAlpha = 25;
    private const float FigureShare = 0.85f;
    private const float SmallestFigure = 4f;
    private const float SmallestScale = 0.5f;
    private const float ScaleStep = 0.25f;
    private const float TopMargin = 1f;

    private static readonly Dictionary<Sprite, RectInt> s_Bounds = [];

    /// <summary>The figure hangs from the middle of the mask's upper edge, and each of its pixels covers whole screen pixels.</summary>
    public static void Fit(Image? image, Sprite? sprite, Vector2 maskSize)
    {
        if (!image.Exists() || !sprite.Exists())
            return;

        var (size, figure) = (sprite.Rect.Size, OpaqueBounds(sprite));
        float scale = ScaleFor(figure, maskSize);
        var offset = new Vector2((size.X / 2f - figure.Center.X) * scale, (size.Y - figure.YMax) * scale - TopMargin);
        image.PreservesAspect = false;
        image.Rect.Place(new(0.5f, 1f), size * scale, new(MathF.Round(offset.X), MathF.Round(offset.Y)));
    }

    /// <summary>Where the figure is in its picture, in pixels from the lower left.</summary>
    public static RectInt OpaqueBounds(Sprite sprite)
    {
        if (s_Bounds.TryGetValue(sprite, out var known))
            return known;

        if (s_Bounds.Count > MostRemembered)
            s_Bounds.Clear();
        int width = (int)sprite.Rect.Width;
        return s_Bounds[sprite] = Scan(sprite.GetPixels(), width) ?? new RectInt(0, 0, width, (int)sprite.Rect.Height);
    }

    internal static void ResetStatics() => s_Bounds.Clear();

    private static float ScaleFor(RectInt figure, Vector2 maskSize)
    {
        float height = MathF.Max(figure.Height, SmallestFigure) * FigureShare;
        float scale = MathF.Min(maskSize.Y / height, maskSize.X / MathF.Max(figure.Width, SmallestFigure));
        float whole = UIKit.WholePixels(scale * UIKit.CanvasScale);
        return whole >= 1f
            ? whole / UIKit.CanvasScale
            : MathF.Max(SmallestScale, MathF.Floor(scale / ScaleStep) * ScaleStep);
    }

    private static RectInt? Scan(ReadOnlySpan<Color32> pixels, int width)
    {
        RectInt? bounds = null;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].A <= VisibleAlpha)
                continue;

            var pixel = new RectInt(i % width, i / width, 1, 1);
            bounds = bounds?.Union(pixel) ?? pixel;
        }

        return bounds;
    }
}
