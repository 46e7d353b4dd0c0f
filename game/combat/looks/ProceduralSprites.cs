using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>The white masks that combat tints, drawn in code. The smooth and the growing ones are one unit wide, so a scale is a diameter.</summary>
public static class ProceduralSprites
{
    private const float CrescentHalfDegrees = 75f;

    private static readonly Color s_OrbOutline = new(0.08f, 0.04f, 0.06f);
    private static readonly Color s_OrbShell = new(0.85f, 0.85f, 0.85f);

    private static readonly Drawn<Sprite> s_Glow     = Smooth("vd_glow",     32, 32, at => White(CombatUtil.EaseInQuad(1f - at.Length)));
    private static readonly Drawn<Sprite> s_Disc     = Growing("vd_disc",     64, 64, DiscPixel);
    private static readonly Drawn<Sprite> s_Pool     = Growing("vd_pool",     64, 64, PoolPixel);
    private static readonly Drawn<Sprite> s_Shore    = Growing("vd_shore",    64, 64, at => PoolDepth(at) is >= 0f and < 0.09f ? Color.White : Color.Clear);
    private static readonly Drawn<Sprite> s_Beam     = Smooth("vd_beam",     16, 16, at => White(MathF.Pow(1f - MathF.Abs(at.Y), 1.6f)));
    private static readonly Drawn<Sprite> s_Shadow   = Smooth("vd_shadow",   16, 8,  ShadowPixel);
    private static readonly Drawn<Sprite> s_Crescent = Growing("vd_crescent", 64, 64, at => White(CrescentAlpha(at)));
    private static readonly Drawn<Sprite> s_Dot      = Crisp("vd_dot",  2, _ => Color.White);
    private static readonly Drawn<Sprite> s_Pip      = Crisp("vd_pip",  4, PipPixel);
    private static readonly Drawn<Sprite> s_Star     = Crisp("vd_star", 5, StarPixel);
    private static readonly Drawn<Sprite> s_Orb      = Crisp("vd_orb",  8, OrbPixel);

    public static Sprite Glow => s_Glow.Value;

    public static Sprite Disc => s_Disc.Value;

    /// <summary>What has been spilt on the floor: deeper in the middle, with an uneven edge.</summary>
    public static Sprite Pool => s_Pool.Value;

    /// <summary>The edge of a <see cref="Pool"/>.</summary>
    public static Sprite Shore => s_Shore.Value;

    public static Sprite Dot => s_Dot.Value;

    /// <summary>A <see cref="Dot"/> with a dark edge, to be seen on any floor.</summary>
    public static Sprite Pip => s_Pip.Value;

    public static Sprite Star => s_Star.Value;

    /// <summary>A level bar that is bright along its middle.</summary>
    public static Sprite BeamCore => s_Beam.Value;

    public static Sprite Shadow => s_Shadow.Value;

    public static Sprite Orb => s_Orb.Value;

    /// <summary>The trail of a blade, bulging to the right.</summary>
    public static Sprite Crescent => s_Crescent.Value;

    private static Drawn<Sprite> Smooth(string name, int width, int height, Func<Vector2, Color> colorAt) =>
        new(() => Paint(width, height, colorAt).ToSmoothSprite(name, pixelsPerUnit: width));

    private static Drawn<Sprite> Growing(string name, int width, int height, Func<Vector2, Color> colorAt) =>
        new(() => Paint(width, height, colorAt).ToGrowingSprite(name, pixelsPerUnit: width));

    private static Drawn<Sprite> Crisp(string name, int side, Func<Vector2, Color> colorAt) =>
        new(() => Paint(side, side, colorAt).ToSprite(name));

    /// <summary>Asks for every pixel by its middle, which runs from -1 to 1 both ways.</summary>
    private static PixelCanvas Paint(int width, int height, Func<Vector2, Color> colorAt)
    {
        var canvas = new PixelCanvas(width, height);
        return canvas.Fill((x, y) => colorAt(canvas.FromMiddle(x, y)));
    }

    private static Color White(float alpha) => Color.White.WithAlpha(Maths.Clamp01(alpha));

    private static Color DiscPixel(Vector2 at)
    {
        float edge = Maths.Clamp01((1f - at.Length) * 24f);
        float rim = Maths.Lerp(0.72f, 0.95f, Maths.SmoothStep(at.Length));
        return at.Length > 1f ? Color.Clear : White(edge * (0.55f + 0.45f * rim));
    }

    /// <summary>Bright veins wind through it, as through lava, acid or blood that still moves.</summary>
    private static Color PoolPixel(Vector2 at)
    {
        float depth = PoolDepth(at);
        if (depth < 0f)
            return Color.Clear;

        var place = 3.2f * at + new Vector2(17f, 5f);
        float vein = MathF.Abs(Noise.At(place.X, place.Y) - 0.5f), shallow = Maths.Clamp01(1f - depth / 0.35f);
        return White(vein < 0.05f ? 1f : vein < 0.1f ? 0.78f : Maths.Lerp(0.42f, 0.8f, shallow));
    }

    /// <summary>0 at the edge, and below 0 outside.</summary>
    private static float PoolDepth(Vector2 at)
    {
        float angle = at.Angle * Maths.DegreesToRadians;
        float reach = 0.9f + 0.045f * MathF.Sin(3f * angle + 1f) + 0.035f * MathF.Sin(7f * angle) + 0.02f * MathF.Sin(13f * angle + 2f);
        return reach - at.Length;
    }

    private static Color ShadowPixel(Vector2 at) => Color.Black.WithAlpha(Maths.Clamp01((1f - at.Length) * 2.5f));

    private static Color PipPixel(Vector2 at) => at.Length switch
    {
        > 1f   => Color.Clear,
        > 0.5f => s_OrbOutline,
        _      => Color.White,
    };

    /// <summary>A core of three by three pixels with one more on each side.</summary>
    private static Color StarPixel(Vector2 at) => MathF.Abs(at.X) + MathF.Abs(at.Y) < 1f ? Color.White : Color.Clear;

    private static Color OrbPixel(Vector2 at) => at.Length switch
    {
        > 1.02f => Color.Clear,
        > 0.72f => s_OrbOutline,
        < 0.35f => Color.White,
        _       => s_OrbShell,
    };

    private static float CrescentAlpha(Vector2 at)
    {
        float fromTip = Maths.Clamp01(1f - MathF.Abs(at.Angle) / CrescentHalfDegrees);
        float innerEdge = 0.98f - 0.43f * MathF.Sqrt(fromTip);
        float outwards = MathF.Pow(Maths.InverseLerp(innerEdge, 1f, at.Length), 1.3f);
        float outerEdge = Maths.Clamp01((1f - at.Length) * 30f);
        return Maths.SmoothStep(1.6f * fromTip) * outerEdge * outwards;
    }
}
