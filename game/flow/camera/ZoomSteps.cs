namespace Veyldrift.Flow;

/// <summary>The zooms at which an art pixel covers whole pixels of one screen. The base reference is what zoom 1 shows.</summary>
internal readonly record struct ZoomSteps(Vector2Int ScreenSize, Vector2Int BaseReference)
{
    private const float MaxPlaceZoom = 1.25f;

    // Lifts a zoom just over its step, so that rounding cannot drop it to the one below.
    private const float Nudge = 0.001f;

    private static readonly Vector2Int s_DefaultReference = new(480, 270);
    private static readonly Vector2Int s_SmallestReference = new(64, 36);

    // In art pixels. A small screen in the hand shows less of the world, and shows it larger.
    private static readonly (int MinWidth, float Height) s_HandheldView = (352, 216f);
    private static readonly (int MinWidth, float Height) s_DesktopView = (400, 270f);

    /// <summary>Screen pixels along one art pixel at zoom 1.</summary>
    private int Scale => Math.Max(1, ScreenSize.Y / BaseReference.Y);

    public static ZoomSteps For(Vector2Int screen, bool isHandheld, bool isDesktop)
    {
        if (!isHandheld && !isDesktop)
            return new(screen, s_DefaultReference);

        var view = isHandheld ? s_HandheldView : s_DesktopView;
        int scale = Math.Max(1, Math.Min(Maths.RoundToInt(screen.Y / view.Height), screen.X / view.MinWidth));
        return new(screen, AtLeastSmallest(screen.X / scale, screen.Y / scale));
    }

    /// <summary>The step nearest to the zoom, but at most about a quarter closer than zoom 1. On coarse screens there is none but zoom 1 itself.</summary>
    public float QuantizePlace(float zoom)
    {
        int nearest = Maths.RoundToInt(Maths.Clamp(zoom, 1f, MaxPlaceZoom) * Scale);
        int scale = Math.Min(nearest, Scale + Math.Max(1, Scale / 4));
        return scale > Scale ? ZoomOf(scale) : 1f;
    }

    /// <summary>The next closer step, but at most half as close again as zoom 1.</summary>
    public float StepAbove(float zoom)
    {
        int next = Maths.RoundToInt(MathF.Max(zoom, 1f) * Scale) + 1;
        return ZoomOf(Math.Min(next, Scale + Math.Max(1, Scale / 2)));
    }

    public Vector2Int ReferenceAt(float zoom) => AtLeastSmallest((int)(BaseReference.X / zoom), (int)(BaseReference.Y / zoom));

    /// <summary>The camera size that the pixel-perfect output will choose at this zoom.</summary>
    public float SizeAt(float zoom)
    {
        var reference = ReferenceAt(zoom);
        int scale = Math.Max(1, Math.Min(ScreenSize.X / reference.X, ScreenSize.Y / reference.Y));
        return ScreenSize.Y / (2f * scale * CameraRig.AssetsPPU);
    }

    private static Vector2Int AtLeastSmallest(int width, int height) =>
        new(Math.Max(s_SmallestReference.X, width), Math.Max(s_SmallestReference.Y, height));

    private float ZoomOf(int scale) => (float)scale / Scale + Nudge;
}
