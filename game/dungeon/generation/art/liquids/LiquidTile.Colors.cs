/*
 * Gives each pixel inside a liquid's rim its colour. ColorAt measures the depth from the shore,
 * paints the outermost band with RimColor and hands the rest to InnerColor, which picks a painter
 * by Style. The deep styles go through Basin, which draws a wall and then reuses the painters of
 * the shallow ones. Colours follow from the tile's four values and the pixel, so a tile comes out
 * the same each time. The noise fields are cached by seed alone: a seed used here with one grain
 * must not be used with another.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using static Veyldrift.Dungeon.ProceduralArt;

namespace Veyldrift.Dungeon;

internal readonly partial record struct LiquidTile
{
    // Acid shines dimly by itself, and its edge a little more.
    private const float AcidLight = 0.53f;

    /// <summary>
    /// The five colours run from the hottest to the coldest, and Molten blends neighbours in that
    /// order.
    /// </summary>
    private static readonly Melt s_Lava =
        new(new(1f, 0.95f, 0.66f), new(1f, 0.7f, 0.2f), new(0.93f, 0.32f, 0.05f), new(0.66f, 0.17f, 0.05f), new(0.3f, 0.07f, 0.04f));

    private static readonly Melt s_Magma =
        new(new(1f, 0.86f, 1f), new(1f, 0.52f, 0.9f), new(0.82f, 0.2f, 0.66f), new(0.62f, 0.12f, 0.5f), new(0.28f, 0.05f, 0.24f));

    private static readonly Hole s_Void =
        new(new(0.85f, 0.6f, 1f), new(0.5f, 0.26f, 0.66f), new(0.02f, 0f, 0.04f), new(0.13f, 0.04f, 0.2f));

    private static readonly Hole s_Pit =
        new(new(0.95f, 0.9f, 0.86f), new(0.62f, 0.56f, 0.55f), new(0.02f, 0.015f, 0.025f), new(0.035f, 0.03f, 0.04f));

    // What shines in a basin lights up its wall.
    private static readonly Hole s_AcidBasin =
        new(new(0.62f, 0.66f, 0.5f), new(0.42f, 0.5f, 0.24f), new(0.03f, 0.09f, 0.03f), Color.Clear);

    /// <summary>
    /// Serves both DeepLava and DeepMagma; only the surface that Basin lays in it differs.
    /// </summary>
    private static readonly Hole s_FireBasin =
        new(new(0.42f, 0.34f, 0.34f), new(0.5f, 0.2f, 0.12f), new(0.12f, 0.02f, 0.02f), Color.Clear);

    private static readonly Hole s_WaterBasin =
        new(new(0.95f, 0.92f, 0.88f), new(0.56f, 0.58f, 0.6f), new(0.02f, 0.06f, 0.09f), Color.Clear);

    /// <summary>What hurts has the edge of danger. Lava stands out by a dark one: it is red all over.</summary>
    private Color RimColor => Style switch
    {
        LiquidStyle.DeepPoison                          => new(0.3f,  0.34f, 0.22f),
        LiquidStyle.DeepLava or LiquidStyle.DeepMagma   => new(0.24f, 0.17f, 0.18f),
        LiquidStyle.Poison => Danger.Red.Scaled(0.68f),
        LiquidStyle.Lava   => new(0.16f, 0.04f, 0.03f),
        LiquidStyle.Ice    => new(0.95f, 0.98f, 1f,    0.92f),
        LiquidStyle.Blood  => new(0.2f,  0.02f, 0.03f, 0.9f),
        LiquidStyle.Mana   => new(0.08f, 0.16f, 0.35f, 0.95f),
        LiquidStyle.Void   => new(0.36f, 0.18f, 0.48f),
        LiquidStyle.Carpet => new(0.75f, 0.58f, 0.22f),
        LiquidStyle.Magma  => Danger.Red.Scaled(0.8f),
        LiquidStyle.Pit    => new(0.74f, 0.69f, 0.67f),
        LiquidStyle.Water  => new(0.6f,  0.6f,  0.6f),
        _                  => Color.White,
    };

    /// <summary>
    /// Two waves fit in a cell's height, bent sideways by one wave across its width. Whole numbers
    /// of waves make the sines meet at the cell's edges, and Phase brings them back to the start
    /// after the last frame.
    /// </summary>
    private float Ripple(int x, int y, float noise) => Wave(2 * y, 1.4f * Wave(x, Phase) + 3f * noise);

    /// <summary>
    /// The wave's top alone would give unbroken stripes; the second noise cuts them into short
    /// pieces.
    /// </summary>
    private bool IsCrest(int x, int y, float noise) => Ripple(x, y, noise) > 0.86f && Noise(x, y, seed: 17) > 0.5f;

    private Color Blood(int x, int y)
    {
        float noise = LayeredNoise(x, y, seed: 19);
        var color = Color.Lerp(new(0.56f, 0.06f, 0.09f, 0.9f), new(0.34f, 0.03f, 0.06f, 0.9f), noise);
        return IsCrest(x, y, noise) ? Color.Lerp(color, new(0.86f, 0.24f, 0.22f, 0.92f), 0.6f) : color;
    }

    /// <summary>
    /// The lattice comes from both diagonals, six pixels apart. A negative x - y does no harm, as
    /// only a remainder of 0 counts: x = 1, y = 7 gives -6 and lies on a line.
    /// </summary>
    private static Color Carpet(int x, int y, float depth) =>
        depth < 2.3f ? new(0.38f, 0.07f, 0.09f)
        : (x + y) % 6 == 0 || (x - y) % 6 == 0 ? new(0.62f, 0.14f, 0.13f)
        : new(0.5f, 0.1f, 0.11f);

    /// <summary>
    /// Under a northern shore a hole shows nothing but its far wall. Elsewhere Star and FallingMote
    /// return null for most pixels, and Abyss fills those in.
    /// </summary>
    private Color InnerColor(int x, int y, float depth) => Style switch
    {
        LiquidStyle.Poison => Poison(x, y, depth).Scaled(AcidLight),
        LiquidStyle.Lava   => Molten(x, y, depth, s_Lava),
        LiquidStyle.Ice    => Ice(x, y, depth),
        LiquidStyle.Blood  => Blood(x, y),
        LiquidStyle.Mana   => Mana(x, y),
        LiquidStyle.Void   => HasShore(Above) ? FarWall(x, y, s_Void) : Star(x, y, depth) ?? Abyss(x, y, depth, s_Void),
        LiquidStyle.Carpet => Carpet(x, y, depth),
        LiquidStyle.Magma  => Molten(x, y, depth, s_Magma),
        LiquidStyle.Pit    => HasShore(Above) ? FarWall(x, y, s_Pit) : FallingMote(x, y, depth) ?? Abyss(x, y, depth, s_Pit),
        LiquidStyle.Water      => Basin(x, y, depth, s_WaterBasin),
        LiquidStyle.DeepPoison => Basin(x, y, depth, s_AcidBasin),
        LiquidStyle.DeepLava or LiquidStyle.DeepMagma => Basin(x, y, depth, s_FireBasin),
        _                  => Color.White,
    };

    /// <summary>A wall of one course goes down to a dark surface, which is brightest where it touches the stone.</summary>
    private Color Basin(int x, int y, float depth, Hole basin)
    {
        const int WallHeight = 6;
        const float SideWall = 2.6f, Glimmer = 0.75f, Darkness = 0.5f;
        // y grows upwards, so down is 0 in the cell's top row. Without a northern shore it is set
        // to the full cell height, which keeps the wall from being drawn again in cells further
        // south.
        int down = HasShore(Above) ? PixelCanvas.CellPixels - 1 - y : PixelCanvas.CellPixels;
        if (down < WallHeight)
            return FarWall(x, y, basin);
        if (depth < SideWall)
            return Color.Lerp(basin.Wall.Scaled(0.45f), basin.Deep, 0.4f);

        // Distance to the nearest wall, side or far. The first row under the far wall has down = 6
        // and gets 0.5, so it falls in the bright band below 1.
        float fromWall = MathF.Min(depth - SideWall, down - WallHeight + 0.5f);
        // The painters expect a depth that includes the rim. Adding RimWidth starts Poison and
        // Water at their shore colour, while 2.4 takes Molten just past its band of crust, which
        // would otherwise line the basin.
        var surface = Style switch
        {
            LiquidStyle.DeepPoison => Poison(x, y, fromWall + RimWidth),
            LiquidStyle.DeepLava   => Molten(x, y, fromWall + 2.4f, s_Lava),
            LiquidStyle.DeepMagma  => Molten(x, y, fromWall + 2.4f, s_Magma),
            _                      => Water(x, y, fromWall + RimWidth),
        };
        // Within a pixel of the wall a quarter of the dark is mixed in, further out half. The
        // painters' colours are partly transparent, hence the alpha of 1.
        return Color.Lerp(surface, basin.Deep, fromWall < 1f ? 1f - Glimmer : Darkness).WithAlpha(1f);
    }

    /// <summary>
    /// Bubbles keep to depths above 3, so that none is cut by the shore's pale edge.
    /// </summary>
    private Color Poison(int x, int y, float depth) => (depth > 3f ? BubbleAt(x, y, count: 3) : Bubble.None) switch
    {
        Bubble.Dot or Bubble.Block => new(0.96f, 1f,    0.66f),
        Bubble.Ring                => new(0.9f,  1f,    0.5f),
        Bubble.Burst               => new(0.84f, 0.98f, 0.4f,  0.9f),
        _                          => Sludge(x, y, Deepness(depth)),
    };

    /// <summary>Acid with a greasy skin, whose pale lines drift over it like the rings in marble.</summary>
    private Color Sludge(int x, int y, float deepness)
    {
        float noise = LayeredNoise(x, y, seed: 3);
        // Rounding to sixths turns smooth noise into flat bands of colour.
        var deep = Color.Lerp(new(0.6f, 0.7f, 0.1f, 0.97f), new(0.12f, 0.3f, 0.1f, 0.97f), MathF.Round(6f * noise) / 6f);
        var color = Color.Lerp(new(0.82f, 0.98f, 0.24f, 0.97f), deep, MathF.Min(1f, 1.3f * deepness));
        // Measures how far the noise is from 0.62. Pixels near 0 trace a contour line, and the
        // wave shifts that level a little each frame, which makes the line drift.
        float skin = MathF.Abs(Noise(x, y, seed: 15, grain: 16) + 0.25f * noise + 0.03f * RisingWave(x, y) - 0.62f);
        return deepness < 0.4f || skin > 0.035f ? color : Color.Lerp(color, new(0.9f, 1f, 0.42f, 0.97f), skin < 0.018f ? 0.7f : 0.3f);
    }

    /// <summary>Dark plates drift apart and close again; between them it glows.</summary>
    private Color Molten(int x, int y, float depth, Melt melt)
    {
        // Low values of cooled are glowing cracks and high ones are plates, so the colours below
        // go from Hot to Crust as it rises.
        float noise = LayeredNoise(x, y, seed: 1);
        if (depth < 2.4f)
            return noise > 0.5f ? melt.Crust : melt.Edge;

        // Each of the two noises is near 0 along a contour, which becomes a crack; the waves move
        // the contours from frame to frame.
        float broad = MathF.Abs(Noise(x, y, seed: 41, grain: 16) + 0.5f * noise - 0.75f + 0.03f * RisingWave(x, y));
        float fine = MathF.Abs(Noise(x, y, seed: 24, grain: 8) + 0.2f * noise - 0.6f + 0.03f * CrossWave(x, y));
        // Fine cracks start at 0.07, so they never get as hot as broad ones: with fine = 0 and
        // broad = 0.2 the result rounds to 0.075, between Mid and Edge. The steps of 0.015 give
        // flat bands.
        float cooled = 0.015f * MathF.Round(MathF.Min(broad, 0.07f + 0.8f * fine) / 0.015f);
        // Bubbles rise only in the cracks, not through cooled plates. The guards below are tried
        // in order, each relying on the ones before it having failed.
        return (depth > 3.2f && cooled < 0.12f ? BubbleAt(x, y, count: 1) : Bubble.None) switch
        {
            Bubble.Dot or Bubble.Ring => melt.Hot,
            Bubble.Block              => melt.Bright,
            Bubble.Burst              => melt.Edge,
            _ when cooled < 0.02f     => Color.Lerp(melt.Hot, melt.Bright, 0.5f + 25f * cooled),
            _ when cooled < 0.05f     => Color.Lerp(melt.Bright, melt.Mid, Maths.InverseLerp(0.02f, 0.05f, cooled)),
            _ when cooled < 0.12f     => Color.Lerp(melt.Mid, melt.Edge, Maths.InverseLerp(0.05f, 0.12f, cooled)),
            _                         => Color.Lerp(melt.Edge, melt.Crust, 0.8f * Maths.InverseLerp(0.14f, 0.24f, cooled)),
        };
    }

    private Color Ice(int x, int y, float depth)
    {
        // Clearness goes from 0 at depth 1.2 to 1 at 4.2, so the ice is whiter and less
        // transparent by the shore.
        float clearness = Maths.Clamp01((depth - 1.2f) / 3f), noise = LayeredNoise(x, y, seed: 5);
        // Frame is part of the hash, so sparkles jump about; nothing else in the ice moves.
        if (clearness > 0.4f && Hash(3 * x + 5 * Frame + Variant, 7 * y + Frame) > 0.994f)
            return Color.White.WithAlpha(0.95f);

        var clear = Color.Lerp(new(0.74f, 0.9f, 1f, 0.6f), new(0.5f, 0.72f, 0.94f, 0.5f), noise);
        var color = Color.Lerp(new(0.88f, 0.96f, 1f, 0.85f), clear, clearness);
        bool mayCrack = clearness > 0.3f && Noise(x, y, seed: 9) > 0.55f;
        // Cracks follow the line where the noise is 0.5. At 0.51 a pixel is in the white core, at
        // 0.53 in the bluish edge, and at 0.55 it is plain ice.
        return MathF.Abs(noise - 0.5f) switch
        {
            < 0.02f when mayCrack => new(0.94f, 0.99f, 1f, 0.82f),
            < 0.04f when mayCrack => Color.Lerp(color, new(0.4f, 0.6f, 0.84f, 0.6f), 0.4f),
            _ => color,
        };
    }

    private Color Mana(int x, int y)
    {
        float noise = LayeredNoise(x, y, seed: 13);
        var color = Color.Lerp(new(0.14f, 0.32f, 0.82f, 0.92f), new(0.32f, 0.6f, 1f, 0.92f), noise);
        return IsCrest(x, y, noise) ? Color.Lerp(color, new(0.75f, 0.94f, 1f, 0.95f), 0.6f) : color;
    }

    private Color Water(int x, int y, float depth)
    {
        float deepness = Deepness(depth), noise = LayeredNoise(x, y, seed: 7);
        // Like Ripple but with gentler bends, which makes the lines calmer than those of blood and
        // mana.
        float ripple = Wave(2 * y, 1.2f * Wave(x, Phase) + 2.5f * noise);
        // Glints sit on the very top of a ripple, and the hash moves them with each frame.
        if (deepness > 0.5f && ripple > 0.97f && Hash(3 * x + 7 * Frame + Variant, 5 * y + 3 * Frame) > 0.97f)
            return new Color(0.7f, 0.86f, 0.9f, 0.96f);

        var deep = Color.Lerp(new(0.17f, 0.31f, 0.36f, 0.96f), new(0.06f, 0.12f, 0.16f, 0.97f), 0.7f * deepness + 0.45f * noise);
        var color = Color.Lerp(new(0.34f, 0.5f, 0.52f, 0.92f), deep, 1.6f * deepness);
        bool isCrest = deepness > 0.3f && ripple > 0.93f && Noise(x, y, seed: 11) > 0.45f;
        return isCrest ? Color.Lerp(color, new(0.4f, 0.58f, 0.62f, 0.96f), 0.45f) : color;
    }

    /// <summary>A lit coping, and below it courses of masonry that sink into the dark.</summary>
    private Color FarWall(int x, int y, Hole hole)
    {
        const int CourseHeight = 4, StoneWidth = 8;
        int down = PixelCanvas.CellPixels - 1 - y;
        // The top two rows are the coping, with a joint every eight pixels; its lower row takes
        // the rim's colour.
        if (down < 2)
            return x % StoneWidth == 3 ? hole.Wall : down == 0 ? hole.Lip : RimColor;

        // Odd courses are shifted by half a stone, so joints do not line up. For down = 9 this
        // gives course 1, row 3 and a shift of 4.
        int course = (down - 2) / CourseHeight, row = (down - 2) % CourseHeight, place = x + course % 2 * (StoneWidth / 2);
        float worn = 0.85f + 0.3f * Hash(place / StoneWidth + 5 * Variant, course);
        // Row 0 and the first column of a stone are dark mortar, and row 1 catches the light. Each
        // stone has its own wear, from 0.85 up to 1.15.
        float light = row == 0 || place % StoneWidth == 0 ? 0.35f : row == 1 ? 1.2f * worn : worn;
        // Course 0 starts with 0.2 of the dark and course 1 with 0.59; from row 1 of course 2 on,
        // nothing of the wall is left. Basin stops after course 0.
        return Color.Lerp(hole.Wall.Scaled(light), hole.Deep, MathF.Min(1f, 0.2f + 0.39f * course + 0.05f * row));
    }

    /// <summary>Beside its other shores one sees a little of the walls that go down there.</summary>
    private Color Abyss(int x, int y, float depth, Hole hole) => depth switch
    {
        < 2.3f => Color.Lerp(RimColor, hole.Deep, 0.68f),
        < 4.5f => Color.Lerp(hole.Wall.Scaled(0.16f), hole.Deep, Maths.InverseLerp(2.3f, 4.5f, depth)),
        _ => Color.Lerp(hole.Deep, hole.Glow, 0.7f * (0.5f + 0.5f * RisingWave(x, y)) * (0.5f + 0.5f * CrossWave(x, y))),
    };

    /// <summary>
    /// The places do not depend on Frame; a star only goes out in frames where x + y + Frame is
    /// divisible by 3.
    /// </summary>
    private Color? Star(int x, int y, float depth) =>
        depth > 2.5f && Hash(7 * x, 3 * y) > 0.982f && (x + y + Frame) % 3 != 0 ? new Color(0.9f, 0.75f, 1f) : null;

    /// <summary>
    /// Adding two rows per frame to the hashed y makes a mote sink two pixels each frame and come
    /// in again at the top.
    /// </summary>
    private Color? FallingMote(int x, int y, float depth) =>
        depth > 2.5f && Hash(11 * x, (y + 2 * Frame) % PixelCanvas.CellPixels) > 0.993f ? new Color(0.26f, 0.23f, 0.27f) : null;

    private sealed record Melt(Color Hot, Color Bright, Color Mid, Color Edge, Color Crust);

    /// <summary>
    /// Only Abyss reads Glow, and basins never get there, so theirs is clear.
    /// </summary>
    private sealed record Hole(Color Lip, Color Wall, Color Deep, Color Glow);
}
