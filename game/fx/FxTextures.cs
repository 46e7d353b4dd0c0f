using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>The plain shapes of effects, drawn in code at first use: white, with the shape in the alpha, to be tinted.</summary>
public static class FxTextures
{
    private static readonly Vector2 s_LeftMiddle = new(0f, 0.5f);
    private static readonly Vector2 s_BottomMiddle = new(0.5f, 0f);

    private static readonly Drawn<Sprite> s_White      = Shape("white", 1, 1, (_, _) => 1f);
    private static readonly Drawn<Sprite> s_WhiteLeft  = Shape("white_left", 1, 1, (_, _) => 1f, s_LeftMiddle);
    private static readonly Drawn<Sprite> s_Beam       = Shape("beam", 1, 16, (_, y) => MathF.Pow(1f - y / 15f, 1.35f), s_BottomMiddle);
    private static readonly Drawn<Sprite> s_Stripes    = Shape("stripes", 16, 16, (x, y) => ((x + y) & 4) == 0 ? 1f : 0f, s_LeftMiddle);
    private static readonly Drawn<Sprite> s_Edge       = new(() => new PixelCanvas(64, 64).FillWhite(EdgeAlpha).ToSmoothSprite(NameOf("edge")));
    private static readonly Drawn<Sprite> s_SoftGlow   = Smooth("softglow", 16, reach => MathF.Pow(Maths.Clamp01(1f - reach), 2f));
    private static readonly Drawn<Texture> s_Dot1      = Picture("dot1", 1, (_, _) => 1f);
    private static readonly Drawn<Texture> s_Dot2      = Picture("dot2", 2, (_, _) => 1f);
    private static readonly Drawn<Texture> s_Plus      = Picture("plus", 3, PlusAlpha);
    private static readonly Drawn<Texture> s_SoftDot   = Picture("soft", 5, SoftAlpha);
    private static readonly Drawn<Texture> s_Bubble    = Picture("bubble", 5, BubbleAlpha);

    public static Sprite White => s_White.Value;

    /// <summary>One pixel that stretches to the right of its object.</summary>
    public static Sprite WhiteLeft => s_WhiteLeft.Value;

    /// <summary>Stands on its object and fades out upwards.</summary>
    public static Sprite BeamGradient => s_Beam.Value;

    /// <summary>Diagonal bands, to be drawn tiled.</summary>
    public static Sprite Stripes => s_Stripes.Value;

    /// <summary>Covers the outer sixth of what it is stretched over.</summary>
    public static Sprite Edge => s_Edge.Value;

    public static Sprite SoftGlow => s_SoftGlow.Value;

    public static Texture Dot1 => s_Dot1.Value;

    public static Texture Dot2 => s_Dot2.Value;

    public static Texture Plus => s_Plus.Value;

    public static Texture Soft => s_SoftDot.Value;

    public static Texture Bubble => s_Bubble.Value;

    private static Drawn<Sprite> Shape(string name, int width, int height, Func<int, int, float> alphaAt, Vector2? pivot = null) =>
        new(() => Paint(width, height, alphaAt).ToSprite(NameOf(name), pivot));

    /// <summary>Asks for the alpha by the distance from the middle, which is 1 at the middle of each side.</summary>
    private static Drawn<Sprite> Smooth(string name, int side, Func<float, float> alphaAt) =>
        new(() => new PixelCanvas(side, side).FillWhite(at => alphaAt(at.Length)).ToSmoothSprite(NameOf(name)));

    private static Drawn<Texture> Picture(string name, int side, Func<int, int, float> alphaAt) =>
        new(() => Paint(side, side, alphaAt).ToTexture(NameOf(name)));

    private static PixelCanvas Paint(int width, int height, Func<int, int, float> alphaAt) =>
        new PixelCanvas(width, height).Fill((x, y) => Color.White.WithAlpha(alphaAt(x, y)));

    private static string NameOf(string shape) => $"FX {shape}";

    private static float EdgeAlpha(Vector2 at) =>
        Maths.SmoothStep(Maths.Clamp01(3f * MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)) - 2f));

    private static float PlusAlpha(int x, int y) => (Math.Abs(x - 1) + Math.Abs(y - 1)) switch
    {
        0 => 1f,
        1 => 200f / 255f,
        _ => 0f,
    };

    private static float SoftAlpha(int x, int y) => FromPixel(x, y) switch
    {
        < 0.5f => 1f,
        < 1.2f => 191f / 255f,
        < 2.1f => 71f / 255f,
        _      => 0f,
    };

    private static float BubbleAlpha(int x, int y) => FromPixel(x, y) switch
    {
        _ when (x, y) == (1, 3) => 1f,
        > 2.3f                  => 0f,
        >= 1.4f                 => 230f / 255f,
        _                       => 18f / 255f,
    };

    /// <summary>The distance in pixels from the middle one of five by five.</summary>
    private static float FromPixel(int x, int y) => new Vector2(x - 2, y - 2).Length;
}
