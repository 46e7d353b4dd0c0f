namespace Veyldrift.UI;

// White shapes to be tinted. They are drawn here, at first use, so that no basic decoration depends on the art.
public static partial class CoreSprites
{
    private const float EdgeSharpness = 0.9f;
    private const float EdgeSlack = 0.001f;
    private const float RingInnerRadius = 0.72f;
    private const float VignetteClearRadius = 0.45f;
    private const float VignetteFadeWidth = 0.75f;
    private const float TriangleFoot = 0.12f;
    private const float TriangleTip = 0.92f;

    private static readonly Sprite?[] s_Shapes = new Sprite?[Enum.GetValues<Kind>().Length];

    public enum Kind { Solid, Circle, Glow, Vignette, Diamond, Ring, Triangle, Gradient, SideGradient }

    public static Sprite White => ArtOrShape("ui.white", Kind.Solid);

    /// <summary>A disc with a clean edge, for badges, dots and shades; the art's "ui.circle" is a soft spot of light.</summary>
    public static Sprite Circle => Generated(Kind.Circle);

    /// <summary>Clear in the middle, opaque towards the corners.</summary>
    public static Sprite Vignette => ArtOrShape("ui.vignette", Kind.Vignette);

    public static Sprite Glow => Generated(Kind.Glow);

    public static Sprite Diamond => Generated(Kind.Diamond);

    public static Sprite Ring => Generated(Kind.Ring);

    /// <summary>Points up.</summary>
    public static Sprite Triangle => Generated(Kind.Triangle);

    /// <summary>Opaque at the bottom, clear at the top.</summary>
    public static Sprite Gradient => Generated(Kind.Gradient);

    /// <summary>Opaque at the right, clear at the left.</summary>
    public static Sprite SideGradient => Generated(Kind.SideGradient);

    /// <summary>The drawn shape, whether or not the art has a picture of it.</summary>
    public static Sprite Generated(Kind kind)
    {
        ref var shape = ref s_Shapes[(int)kind];
        return shape.Exists() ? shape : shape = Draw(kind);
    }

    internal static void ResetStatics() => Array.Clear(s_Shapes);

    private static Sprite ArtOrShape(string key, Kind kind) => Try(key) is var art && art.Exists() ? art : Generated(kind);

    private static Sprite Draw(Kind kind)
    {
        var (side, filter) = kind switch
        {
            Kind.Solid                         => (4, TextureFilter.Point),
            Kind.Diamond or Kind.Triangle      => (16, TextureFilter.Point),
            Kind.Gradient or Kind.SideGradient => (32, TextureFilter.Bilinear),
            Kind.Vignette                      => (128, TextureFilter.Bilinear),
            _                                  => (64, TextureFilter.Bilinear),
        };

        var texture = new Texture(side, side, $"UICore_{kind}") { Filter = filter };
        float radius = side / 2f;
        for (int y = 0; y < side; y++)
        {
            for (int x = 0; x < side; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f) / radius - Vector2.One;
                texture.SetPixel(x, y, Color.White.WithAlpha(AlphaAt(kind, point, radius)));
            }
        }

        return new Sprite(texture);
    }

    /// <param name="point">From -1 to 1 on both axes.</param>
    private static float AlphaAt(Kind kind, Vector2 point, float radiusPixels)
    {
        float height = (point.Y + 1f) / 2f;
        return kind switch
        {
            Kind.Circle       => Disc(1f),
            Kind.Ring         => Disc(1f) - Disc(RingInnerRadius),
            Kind.Glow         => Squared(Maths.SmoothStep(1f - point.Length)),
            Kind.Vignette     => Maths.SmoothStep((point.Length - VignetteClearRadius) / VignetteFadeWidth),
            Kind.Gradient     => Squared(1f - height),
            Kind.SideGradient => Squared((point.X + 1f) / 2f),
            Kind.Diamond      => Opaque(MathF.Abs(point.X) + MathF.Abs(point.Y) <= 1f + EdgeSlack),
            Kind.Triangle     => Opaque(MathF.Abs(point.X) <= 1f - height + EdgeSlack && height is > TriangleFoot and < TriangleTip),
            _                 => 1f,
        };

        float Disc(float radius) => Maths.Clamp01((radius - point.Length) * radiusPixels * EdgeSharpness);
        static float Squared(float value) => value * value;
        static float Opaque(bool isInside) => isInside ? 1f : 0f;
    }
}
