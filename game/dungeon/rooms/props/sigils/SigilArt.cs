/*
 * Draws the ring, runes, spark and crystals pixel by pixel and hands each out as a sprite through
 * a property or Rune. Each picture comes from a function that gives the colour of one pixel; the
 * ring gets its star drawn over that afterwards. Rows count from the bottom up. Ring, runes and
 * spark are white or nearly so for tinting, while the crystals bring their own colours.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The pictures of the sigils, drawn in code and shared by all. What is white gets its colour from the sigil.</summary>
internal static class SigilArt
{
    /// <summary>
    /// It must match the number of glyphs in each row of Glyphs, as it sets how many runes are
    /// made.
    /// </summary>
    public const int RuneKinds = 4;

    private const int RingWidth = 56;
    private const int RingHeight = 34;
    private const int GlyphSide = 7;
    private const int CrystalWidth = 9;
    private const int CrystalHeight = 14;
    private const int CrystalWaist = 5;
    private const int StarPoints = 5;
    private const float LineWidth = 1.1f;

    // The four runes, side by side.
    private const string Glyphs = """
        ...#... #.....# ..###.. #.#.#.#
        ..###.. .#...#. .#...#. .#####.
        ...#... ..#.#.. ....... ...#...
        ...#... ...#... ...#... ...#...
        ..#.#.. ...#... ..#.#.. .#####.
        .#...#. ..###.. .#.#.#. #.....#
        #.....# ....... #.....# .......
        """;

    private static readonly Vector2 s_OuterRadii = new(26f, 15f);
    private static readonly Vector2 s_InnerRadii = new(21f, 11.8f);
    private static readonly Vector2 s_StarRadii = new(20f, 11f);
    /// <summary>
    /// With the pivot at the middle of the lower edge, the position of a crystal is that of its
    /// foot.
    /// </summary>
    private static readonly Vector2 s_Foot = new(0.5f, 0f);
    private static readonly Color s_Faint = Color.White.WithAlpha(120 / 255f);
    private static readonly Color s_RuneOutline = new Color32(40, 0, 6, 200);

    /// <summary>
    /// Row 0 is the top one, and each glyph takes 8 characters with its space. Kind 1 at x 1, y 7
    /// reads row 0, column 8. This and the colours and radii stand above the drawings, as static
    /// fields are set in the order they are written.
    /// </summary>
    private static readonly string[] s_GlyphRows = Glyphs.Split('\n');

    private static readonly Drawn<Sprite> s_Ring = new(DrawRing);
    private static readonly Drawn<Sprite>[] s_Runes =
        [.. Enumerable.Range(0, RuneKinds).Select(kind => new Drawn<Sprite>(() => DrawRune(kind)))];
    private static readonly Drawn<Sprite> s_Spark = new(() => new PixelCanvas(2, 2).Fill((_, _) => Color.White).ToSprite("blood_mote"));
    private static readonly Drawn<Sprite> s_BloodCrystal =
        new(() => DrawCrystal("blood_crystal", rim: 0x3C060E, left: 0x961222, right: 0xDC283A, highlight: 0xFFAAAA));
    private static readonly Drawn<Sprite> s_PaleCrystal =
        new(() => DrawCrystal("event_crystal", rim: 0x464650, left: 0xA5A5AF, right: 0xE1E1E8, highlight: 0xFFFFFF));

    public static Sprite Ring => s_Ring.Value;

    public static Sprite Spark => s_Spark.Value;

    /// <summary>Both crystals have their pivot at the foot.</summary>
    public static Sprite BloodCrystal => s_BloodCrystal.Value;

    public static Sprite PaleCrystal => s_PaleCrystal.Value;

    /// <summary>
    /// The kind must be from 0 to 3; beyond that the array throws.
    /// </summary>
    public static Sprite Rune(int kind) => s_Runes[kind].Value;

    /// <summary>The ring has two lines with a sparse dither between them, and a star over all.</summary>
    private static Sprite DrawRing()
    {
        var middle = new Vector2(RingWidth, RingHeight) / 2f;
        var canvas = new PixelCanvas(RingWidth, RingHeight).Fill((x, y) =>
        {
            var from = PixelCanvas.Offset(x, y, middle);
            float outer = DistanceToEllipse(from, s_OuterRadii), inner = DistanceToEllipse(from, s_InnerRadii);
            // Each line lies just inside its ellipse, 1.1 pixels deep.
            if (outer is > -LineWidth and <= 0f || inner is > -LineWidth and <= 0f)
                return Color.White;
            // Between the two lines, one pixel in four is faint, along diagonals such as (4, 0),
            // (3, 1) and (2, 2).
            return outer < -LineWidth && inner > 0f && (x + y) % 4 == 0 ? s_Faint : Color.Clear;
        });

        // Joining each point to the next but one gives a star in five strokes: 0 to 2, 1 to 3, 2
        // to 4, 3 to 0 and 4 to 1.
        for (int point = 0; point < StarPoints; point++)
            DrawLine(canvas, StarPoint(middle, point), StarPoint(middle, point + 2), s_Faint);
        return canvas.ToSprite("blood_sigil_ring");
    }

    private static Vector2 StarPoint(Vector2 middle, int point)
    {
        // Point 0 is straight up. The remainder wraps the end of a stroke, so 5 is point 0 again.
        float angle = MathF.PI / 2f + MathF.Tau * (point % StarPoints) / StarPoints;
        return middle + s_StarRadii * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
    }

    /// <summary>About how many pixels a point lies outside the ellipse; negative inside.</summary>
    private static float DistanceToEllipse(Vector2 point, Vector2 radii)
    {
        // Reach is 1 on the ellipse, and dividing by its slope turns the excess into pixels. For
        // (28, 0) and radii (26, 15), reach is 1.077 and slope 1 / 26, which gives 2. The lower
        // limits prevent a division by zero in the middle, which comes out as far inside.
        float reach = (point / radii).Length;
        float slope = (point / (radii * radii)).Length / MathF.Max(reach, 0.0001f);
        return (reach - 1f) / MathF.Max(slope, 0.0001f);
    }

    private static void DrawLine(PixelCanvas canvas, Vector2 from, Vector2 to, Color color)
    {
        var way = to - from;
        // One step for each pixel of the longer axis leaves no gaps. The two ends must differ, or
        // there would be no steps to divide by.
        int steps = Maths.CeilToInt(MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)));
        for (int step = 0; step <= steps; step++)
        {
            var (x, y) = Vector2Int.Floor(from + way * ((float)step / steps));
            canvas[x, y] = color;
        }
    }

    /// <summary>
    /// The extra two pixels leave a border of one all round for the outline.
    /// </summary>
    private static Sprite DrawRune(int kind) =>
        new PixelCanvas(GlyphSide + 2, GlyphSide + 2).Fill((x, y) => RunePixel(kind, x, y)).ToSprite($"blood_rune{kind}");

    private static Color RunePixel(int kind, int x, int y)
    {
        if (IsSet(kind, x, y))
            return Color.White;

        // Neighbours may lie outside the picture; IsSet answers false for those.
        bool isBeside = RectInt.Around(new Vector2Int(x, y), 1).Cells().Any(cell => IsSet(kind, cell.X, cell.Y));
        return isBeside ? s_RuneOutline : Color.Clear;
    }

    /// <summary>The glyph lies one pixel inside its picture.</summary>
    private static bool IsSet(int kind, int x, int y) => x is > 0 and <= GlyphSide && y is > 0 and <= GlyphSide
        && s_GlyphRows[GlyphSide - y][kind * (GlyphSide + 1) + x - 1] == '#';

    /// <summary>A diamond with a short point below and a long one above, lit from the right.</summary>
    private static Sprite DrawCrystal(string name, uint rim, uint left, uint right, uint highlight) =>
        new PixelCanvas(CrystalWidth, CrystalHeight).Fill((x, y) =>
        {
            // Aside runs from about -0.89 to 0.89 across the nine columns and is 0 in the middle
            // one. Along grows from the waist to both tips, faster below, so the lower point is
            // shorter. Where their sum passes 1 the diamond ends; in the bottom row only the
            // middle pixel is left.
            float aside = (x + 0.5f) / (CrystalWidth / 2f) - 1f;
            float along = y < CrystalWaist ? (CrystalWaist - y) / (float)CrystalWaist : (y - 4.5f) / 9.5f;
            float reach = MathF.Abs(aside) + along;
            if (reach > 1f)
                return Color.Clear;
            // It has to come before the side colours, which would cover it. Pixel (5, 8) passes
            // with 0.22 + 0.37 = 0.59.
            if (y is >= 8 and <= 10 && aside is > 0.05f and < 0.45f && reach <= 0.6f)
                return Color.FromRgb(highlight);
            // The rim wins over both sides, and the middle column counts as right.
            return Color.FromRgb(reach > 0.82f ? rim : aside < -0.05f ? left : right);
        }).ToSprite(name, s_Foot);
}
