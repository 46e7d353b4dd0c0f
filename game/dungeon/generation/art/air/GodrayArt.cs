/*
 * Hands out the light pictures and holds the helpers that their builders share. Each public member
 * reads a Drawn or DrawnSet, which is given the builder for its picture, and a variant passes
 * through Known before it becomes a key. The builders compute brightness point by point from
 * Smooth, Bell, Gleam and Mottle, and take their random picks from fixed seeds. Changing a seed, a
 * shared helper or the number of a shape therefore changes finished pictures.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The soft pictures of light that falls into a room. Each shape comes in three variants, which always look the same.</summary>
public static partial class GodrayArt
{
    public const int Variants = 3;

    private const int SourcePixels = 32;
    private const int RayWidth = 32;
    private const int RayHeight = 128;
    private const int NoisePixels = 128;

    private static readonly DrawnSet<(GodrayShape Shape, int Variant)> s_Shafts = new(key => BuildShaft(key.Shape, key.Variant));
    private static readonly DrawnSet<(GodrayShape Shape, int Variant)> s_Pools = new(key => BuildPool(key.Shape, key.Variant));
    private static readonly DrawnSet<(GodrayShape Shape, int Variant)> s_Sources = new(key => BuildSource(key.Shape, key.Variant));
    private static readonly Drawn<Sprite> s_SlitFrame = new(BuildSlitFrame);
    private static readonly DrawnSet<int> s_Rays = new(BuildRay);
    private static readonly Drawn<Texture> s_Noise = new(BuildNoise);

    /// <summary>Grey and seamless, about six blots across.</summary>
    public static Texture Noise => s_Noise.Value;

    /// <summary>One unit wide and 10/3 long, hanging from its pivot.</summary>
    public static Sprite Shaft(GodrayShape shape, int variant) => s_Shafts[(shape, Known(variant))];

    /// <summary>Where the shaft meets the floor; one unit across.</summary>
    public static Sprite Pool(GodrayShape shape, int variant) => s_Pools[(shape, Known(variant))];

    /// <summary>The bright opening in the wall; only slits and cracks show one.</summary>
    public static Sprite? Source(GodrayShape shape, int variant) =>
        shape is GodrayShape.Slit or GodrayShape.Crack ? s_Sources[(shape, Known(variant))] : null;

    /// <summary>The dark hole in the wall behind the light of a slit.</summary>
    public static Sprite SlitFrame => s_SlitFrame.Value;

    /// <summary>One unit wide and four long, rising from its pivot.</summary>
    public static Sprite Ray(int variant) => s_Rays[Known(variant)];

    /// <summary>
    /// Brings a variant into 0 to 2, so -1 gets the first picture and 7 the last, and the sets hold
    /// no more than three pictures of a shape.
    /// </summary>
    private static int Known(int variant) => Maths.Clamp(variant, 0, Variants - 1);

    /// <summary>From 0 at the first value to 1 at the second, which may be the lower one.</summary>
    private static float Smooth(float from, float to, float value) => Maths.SmoothStep(Maths.InverseLerp(from, to, value));

    /// <summary>
    /// 1 in the middle, about 0.37 at one width and 0.02 at two. The width must not be 0, which
    /// would give 0 / 0 in the middle.
    /// </summary>
    private static float Bell(float offset, float width) => MathF.Exp(-offset * offset / (width * width));

    /// <summary>
    /// Callers add their seeded offset to x, so that each picture reads its own stretch of the
    /// noise.
    /// </summary>
    private static float Mottle(float x, float y) => Engine.Noise.At(x, y);

    /// <summary>
    /// Hue wraps round, so 1.35 is the same as 0.35. A share of 0 leaves white and 1 gives the full
    /// colour.
    /// </summary>
    private static Color Pastel(float hue, float saturation, float share) =>
        Color.Lerp(Color.White, Color.FromHsv(Maths.Repeat(hue, 1f), saturation, 1f), share);

    /// <summary>A thin bright line in a wider glow.</summary>
    private static float Gleam(float distance, float lineVariance, float glow, float glowReach) =>
        MathF.Max(MathF.Exp(-distance * distance / lineVariance), glow * MathF.Exp(-distance / glowReach));

    private static Sprite BuildSource(GodrayShape shape, int variant)
    {
        // No crack path means a slit in the rest of this method, as Source asks for no other
        // shape.
        var crack = shape == GodrayShape.Crack ? new CrackPath(new Rng(variant * 13 + (int)shape * 41 + 1292), reach: 0.9f) : null;
        return new PixelCanvas(SourcePixels, SourcePixels).FillWhite(point =>
        {
            var (across, along) = Vector2.Abs(point);
            // A slit is an upright bar, full within 0.08 of the middle line and gone at 0.16. The
            // factor 1.1 squeezes the crack to about 0.91 of its height.
            float opening = crack is null
                ? Smooth(0.85f, 0.7f, along) * Smooth(0.16f, 0.08f, across)
                : Gleam(crack.DistanceTo(point with { Y = 1.1f * point.Y }), lineVariance: 0.002f, glow: 0.4f, glowReach: 0.1f);
            // Fades the outer fifth, because the glow of a crack reaches further than its line and
            // would be cut off at the border.
            return opening * Smooth(1f, 0.8f, MathF.Max(across, along));
        }).ToSmoothSprite($"godray_source_{shape}_{variant}", SourcePixels);
    }

    private static Sprite BuildSlitFrame()
    {
        const int Width = 4, Height = 14;
        var hole = new Color(0.04f, 0.035f, 0.06f);
        // Each "or" joins two values within its own test before the && joins the tests, so just
        // the four corners are clear.
        return new PixelCanvas(Width, Height)
            .Fill((x, y) => x is 0 or (Width - 1) && y is 0 or (Height - 1) ? Color.Clear : hole)
            .ToSprite("godray_slit_frame");
    }

    private static Sprite BuildRay(int variant)
    {
        float offset = new Rng(variant * 53 + 679).Range(0f, 100f);
        return new PixelCanvas(RayWidth, RayHeight).FillWhite(point =>
        {
            var (across, along) = (point + Vector2.One) / 2f;
            // Rises over the first 0.12 of the length, then falls from 0.15 to nothing at the end.
            // The power makes the far part fade sooner.
            float fade = Smooth(0f, 0.12f, along) * MathF.Pow(1f - Smooth(0.15f, 1f, along), 1.2f);
            // The bell is down to about 0.003 at the sides, so they need no fade of their own.
            return fade * Bell(across - 0.5f, 0.21f) * (0.85f + 0.15f * Mottle(offset + 5f * across, 2.2f * along));
        }).ToSmoothSprite($"godray_ray_{variant}", RayWidth, new Vector2(0.5f, 0f));
    }

    private static Texture BuildNoise()
    {
        const float FineShare = 0.45f;
        var rng = new Rng(459102);
        // The coarse grid must be drawn first, as both take their values from the same random
        // source.
        var (coarse, fine) = (ValueNoise(rng, cells: 6), ValueNoise(rng, cells: 12));
        // Dividing by 1.45 brings the sum of both layers back to at most 1.
        return new PixelCanvas(NoisePixels, NoisePixels)
            .Fill((x, y) => Color.White.Scaled((coarse(x, y) + FineShare * fine(x, y)) / (1f + FineShare)))
            .ToTexture("godray_noise", TextureFilter.Bilinear, TextureWrap.Repeat);
    }

    /// <summary>
    /// Draws a grid of random values at once and returns a function that blends the four around a
    /// pixel. Indexes past the last cell wrap to the first, which makes the texture seamless: with
    /// 6 cells, pixel 127 lies at 5.95 and blends column 5 with column 0.
    /// </summary>
    private static Func<int, int, float> ValueNoise(Rng rng, int cells)
    {
        var values = Several(cells * cells, _ => rng.Value());
        return (x, y) =>
        {
            var place = new Vector2(x, y) * cells / NoisePixels;
            var (column, row) = Vector2Int.Floor(place);
            // Smoothing the steps hides the creases that plain blending leaves on the borders of
            // the cells.
            return Maths.Lerp(InRow(row), InRow((row + 1) % cells), Maths.SmoothStep(place.Y - row));

            float InRow(int index) => Maths.Lerp(
                values[index * cells + column], values[index * cells + (column + 1) % cells], Maths.SmoothStep(place.X - column));
        };
    }

    /// <summary>
    /// Runs make at once and in order, so random picks happen here and only once, not again at each
    /// reading. A count of 0 gives an empty array without calling make.
    /// </summary>
    private static T[] Several<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];
}
