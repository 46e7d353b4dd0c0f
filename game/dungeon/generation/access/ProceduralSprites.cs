using Veyldrift.Gfx;
using static Veyldrift.Dungeon.WallPiece;

namespace Veyldrift.Dungeon;

/// <summary>Shadows, glows and the last resort for a floor without art: one cell each, drawn in code.</summary>
public static class ProceduralSprites
{
    private const int HaloPixels = 48;
    private const int RimPixels = 5;

    private static readonly Color s_Flagstone = new(0.29f, 0.24f, 0.24f);
    private static readonly Color s_Grout     = new(0.2f,  0.17f, 0.17f);
    private static readonly Color s_Brick     = new(0.4f,  0.33f, 0.33f);
    private static readonly Color s_Mortar    = new(0.16f, 0.13f, 0.14f);
    private static readonly Color s_Rim       = new(0.72f, 0.63f, 0.56f);
    private static readonly Color s_Outline   = new(0.12f, 0.1f,  0.1f);

    private static readonly Drawn<Sprite> s_White         = Keep("vd_white",        (_, _) => Color.White);
    /// <summary>
    /// Clear up to row 8, where Square returns 0, then darker towards the top: row 12 gets 0.55 *
    /// 0.25 = 0.14, row 15 about 0.42.
    /// </summary>
    private static readonly Drawn<Sprite> s_ShadowTop     = Keep("vd_shadow_top",   (_, y) => Shade(0.55f * Square((y - 8) / 8f)));
    private static readonly Drawn<Sprite> s_ShadowLeft    = Keep("vd_shadow_left",  (x, _) => Shade(0.35f * Maths.Clamp01((5 - x) / 5f)));
    private static readonly Drawn<Sprite> s_ShadowRight   = Keep("vd_shadow_right", (x, _) => Shade(0.35f * Maths.Clamp01((x - 10) / 5f)));
    private static readonly Drawn<Sprite> s_Soft          = Keep("vd_soft",         (x, y) => Haze(Maths.SmoothStep(Inside(x, y, 5f))));
    private static readonly Drawn<Sprite> s_Glow          = Keep("vd_glow",         (x, y) => Haze(Square(Inside(x, y, 8f))));
    private static readonly Drawn<Sprite> s_FallbackFloor = Keep("vd_fb_floor",     FloorPixel);
    private static readonly Drawn<Sprite> s_FallbackFace  = Keep("vd_fb_face",      FacePixel);
    private static readonly Drawn<Sprite> s_Halo =
        new(() => new PixelCanvas(HaloPixels, HaloPixels).Fill(HaloPixel).ToSprite("vd_halo"));

    /// <summary>
    /// Relies on the numeric order of WallPiece: values from Cap on get a rim, and lower ones have
    /// no entry, which makes FallbackLine return null.
    /// </summary>
    private static readonly Dictionary<WallPiece, Drawn<Sprite>> s_FallbackLines = Enum.GetValues<WallPiece>()
        .Where(piece => piece >= Cap)
        .ToDictionary(piece => piece, piece => Keep($"vd_fb_line_{(int)piece}", (x, y) => RimPixel(piece, x, y)));

    public static Sprite White => s_White.Value;

    public static Sprite ShadowTop => s_ShadowTop.Value;

    public static Sprite ShadowLeft => s_ShadowLeft.Value;

    public static Sprite ShadowRight => s_ShadowRight.Value;

    /// <summary>A white ellipse with a soft edge, for the shadows under props.</summary>
    public static Sprite SoftBlob => s_Soft.Value;

    public static Sprite Glow => s_Glow.Value;

    /// <summary>The air around a flame, three cells wide.</summary>
    public static Sprite Halo => s_Halo.Value;

    public static Sprite FallbackFloor => s_FallbackFloor.Value;

    public static Sprite FallbackFace => s_FallbackFace.Value;

    /// <summary>The rim that a piece shows of a wall's top; faces have none.</summary>
    public static Sprite? FallbackLine(WallPiece piece) => s_FallbackLines.GetValueOrDefault(piece)?.Value;

    public static Sprite Make(string name, Func<int, int, Color> colorAt) => new PixelCanvas().Fill(colorAt).ToSprite(name);

    /// <summary>A number from 0 to 1, both included, that is always the same for a place.</summary>
    public static float Hash(int x, int y)
    {
        // Unsigned arithmetic wraps around, so negative places work too. Just the low 16 bits
        // count below, and dividing by 65535 lets 1 itself come out.
        uint hash = (uint)x * 374761393 + (uint)y * 668265263;
        return ((hash ^ (hash >> 13)) * 40801 & 0xFFFF) / 65535f;
    }

    private static Drawn<Sprite> Keep(string name, Func<int, int, Color> colorAt) => new(() => Make(name, colorAt));

    private static Color Shade(float alpha) => Color.Black.WithAlpha(alpha);

    private static Color Haze(float alpha) => Color.White.WithAlpha(alpha);

    private static float Square(float share) => share > 0f ? share * share : 0f;

    /// <summary>1 in the middle of an ellipse as wide as the cell, 0 on its edge and beyond.</summary>
    private static float Inside(int x, int y, float halfHeight)
    {
        var middle = Vector2.Half * PixelCanvas.CellPixels;
        return Maths.Clamp01(1f - (PixelCanvas.Offset(x, y, middle) / new Vector2(middle.X, halfHeight)).Length);
    }

    private static Color HaloPixel(int x, int y)
    {
        const float Radius = HaloPixels / 2f;
        // The fourth power of the closeness to the middle: half way out, 0.5 becomes 0.0625.
        // Corners lie beyond the radius, where the inner Square turns the negative share into 0.
        return Haze(Square(Square(1f - PixelCanvas.Offset(x, y, Vector2.One * Radius).Length / Radius)));
    }

    /// <summary>
    /// Grout runs along the left and bottom only, as the next cell brings the line for the other
    /// sides. Haze(0f) is white without alpha, so the grain brightens the stone by up to 0.06 and
    /// leaves its opacity alone.
    /// </summary>
    private static Color FloorPixel(int x, int y) => x == 0 || y == 0 ? s_Grout : s_Flagstone + Haze(0f) * (0.06f * Hash(x, y));

    /// <summary>
    /// Courses are four rows high, with mortar in the lowest. Odd courses shift by half a brick:
    /// joints stand at x = 0 and 8 in rows 1 to 3, at 4 and 12 in rows 5 to 7.
    /// </summary>
    private static Color FacePixel(int x, int y) => y % 4 == 0 || (x + 4 * (y / 4 % 2)) % 8 == 0 ? s_Mortar : s_Brick;

    private static Color RimPixel(WallPiece piece, int x, int y)
    {
        if (!IsRim(piece, x, y))
            return Color.Clear;
        // A rim pixel turns into outline as soon as one neighbour is outside the rim. For a piece
        // with only a bottom rim, row 4 is outline while rows 0 to 3 keep the rim colour.
        return SideUtil.All.All(side => IsRim(piece, x + side.Step().X, y + side.Step().Y)) ? s_Rim : s_Outline;
    }

    // Goes on beyond the cell, so that no outline parts a rim from its neighbour's.
    private static bool IsRim(WallPiece piece, int x, int y)
    {
        bool left = x < RimPixels, right = x >= PixelCanvas.CellPixels - RimPixels, bottom = y < RimPixels;
        return piece switch
        {
            CapInnerLeft    => left || bottom,
            CapInnerRight   => right || bottom,
            SideOfLeftWall  => right,
            SideOfRightWall => left,
            StubLeft        => right && bottom,
            StubRight       => left && bottom,
            _               => bottom,
        };
    }
}
