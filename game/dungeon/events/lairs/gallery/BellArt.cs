/*
 * Paints three sprites pixel by pixel, to be put together by the caller: a frame that stands on
 * its pivot, and a bell and a clapper whose pivots are at the top, so that they turn about the
 * point they hang from. The frame is built in layers, posts, beam, braces and hook, where later
 * ones paint over earlier ones. The bell follows a table of widths with a loop on top, and the
 * clapper is a single rule over its pixels.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A bell, its clapper and the frame that it hangs in, drawn in code.</summary>
internal static class BellArt
{
    private const int FrameSide = 44;
    /// <summary>
    /// Lowest row of the beam, which fills rows 37 to 43. The posts run up into it and the hook
    /// ends right below it.
    /// </summary>
    private const int BeamFoot = 37;
    private const int BellWidth = 16;
    private const int BellHeight = 17;

    private static readonly Color s_WoodOutline = new Color32(46, 30, 22);
    private static readonly Color s_LightWood = new Color32(158, 114, 72);
    private static readonly Color s_Wood = new Color32(122, 84, 54);
    private static readonly Color s_DarkWood = new Color32(86, 56, 38);
    private static readonly Color s_Hook = new Color32(70, 70, 76);

    private static readonly Color s_BronzeOutline = new Color32(66, 40, 14);
    private static readonly Color s_Bronze = new Color32(198, 140, 52);
    private static readonly Color s_BrightBronze = new Color32(244, 204, 116);
    private static readonly Color s_DarkBronze = new Color32(140, 88, 30);

    private static readonly Color s_Shaft = new Color32(60, 58, 62);
    private static readonly Color s_Ball = new Color32(44, 42, 46);
    private static readonly Color s_BallGlint = new Color32(110, 108, 116);

    // Half the bell's width in each row, from the lip up.
    private static readonly int[] s_HalfWidths = [8, 8, 7, 6, 6, 6, 5, 5, 5, 5, 5, 4, 4, 3];

    private static readonly Drawn<Sprite> s_Frame = new(DrawFrame);
    private static readonly Drawn<Sprite> s_Bell = new(DrawBell);
    private static readonly Drawn<Sprite> s_Clapper = new(DrawClapper);

    public static Sprite Frame => s_Frame.Value;

    /// <summary>It hangs from its object, like the clapper.</summary>
    public static Sprite Bell => s_Bell.Value;

    public static Sprite Clapper => s_Clapper.Value;

    private static Sprite DrawFrame()
    {
        var canvas = new PixelCanvas(FrameSide, FrameSide);
        // Five pixels wide each: columns 3 to 7 and 36 to 40, three from either side of the 44.
        DrawPost(canvas, left: 3);
        DrawPost(canvas, left: 36);
        // Fill visits the whole canvas, so the rows below the beam are given back their own
        // pixels; otherwise the posts would be wiped out.
        canvas.Fill((x, y) => y < BeamFoot ? canvas[x, y] : BeamPixel(x, y));
        for (int step = 0; step < 7; step++)
        {
            // Braces start beside the posts, at columns 8 and 35, and climb one pixel inwards per
            // row. They come after the beam because the last step, at row 36, also paints row 37,
            // where it joins the beam.
            DrawBrace(canvas, 8 + step, 30 + step, inwards: 1);
            DrawBrace(canvas, 35 - step, 30 + step, inwards: -1);
        }

        for (int y = 34; y < BeamFoot; y++)
            (canvas[21, y], canvas[22, y]) = (s_WoodOutline, s_Hook);
        return canvas.ToSprite("bell_frame", new Vector2(0.5f, 0f));
    }

    private static void DrawPost(PixelCanvas canvas, int left)
    {
        // Light on the left and dark on the right for both posts, as the light comes from one
        // side; the right post is no mirror image.
        Color[] grain = [s_WoodOutline, s_LightWood, s_Wood, s_DarkWood, s_WoodOutline];
        for (int y = 0; y <= BeamFoot; y++)
        {
            for (int x = 0; x < grain.Length; x++)
                canvas[left + x, y] = y == 0 ? s_WoodOutline : grain[x];
        }

        foreach (int rivet in (ReadOnlySpan<int>)[6, 15, 24, 33])
            canvas[left + 2, rivet] = s_DarkWood;
    }

    private static void DrawBrace(PixelCanvas canvas, int x, int y, int inwards)
    {
        canvas[x, y] = s_WoodOutline;
        canvas[x, y + 1] = s_Wood;
        canvas[x + inwards, y] = s_DarkWood;
    }

    /// <summary>
    /// The first match wins, so the outline goes before the lit and the dark row and closes them at
    /// both ends.
    /// </summary>
    private static Color BeamPixel(int x, int y) => (x, y) switch
    {
        (0 or FrameSide - 1, _) or (_, BeamFoot or FrameSide - 1) => s_WoodOutline,
        (_, FrameSide - 2) => s_LightWood,
        (_, BeamFoot + 1)  => s_DarkWood,
        _                  => s_Wood,
    };

    private static Sprite DrawBell()
    {
        var canvas = new PixelCanvas(BellWidth, BellHeight);
        for (int y = 0; y < s_HalfWidths.Length; y++)
        {
            // An even width around the middle, twice the half: 8 gives columns 0 to 15, and 3
            // gives 5 to 10.
            int half = s_HalfWidths[y], left = BellWidth / 2 - half, right = BellWidth / 2 - 1 + half;
            for (int x = left; x <= right; x++)
            {
                // The lowest and the highest row are outline throughout, which closes the shape.
                bool isEdge = y == 0 || y == s_HalfWidths.Length - 1 || x == left || x == right;
                canvas[x, y] = isEdge ? s_BronzeOutline : BronzePixel(x, y, half);
            }
        }

        DrawCrown(canvas);
        return canvas.ToSprite("bell_bronze", new Vector2(0.5f, 1f));
    }

    /// <summary>Light comes from the left, and the band over the lip shines.</summary>
    private static Color BronzePixel(int x, int y, int half)
    {
        // Inside the outline this is a single bright column: with a half of 6 the edge is column 2
        // and only 3 is below 4. The dark side mirrors it at column 12.
        if (y == 2 || x < 10 - half)
            return s_BrightBronze;
        return x > half + 5 ? s_DarkBronze : s_Bronze;
    }

    /// <summary>The loop that it hangs by.</summary>
    private static void DrawCrown(PixelCanvas canvas)
    {
        // Four columns about the middle of 16. Its top row is the canvas's last, so the pivot lies
        // right on the loop.
        for (int x = 6; x <= 9; x++)
        {
            canvas[x, 14] = canvas[x, 16] = s_BronzeOutline;
            canvas[x, 15] = x is 6 or 9 ? s_BronzeOutline : s_DarkBronze;
        }
    }

    /// <summary>
    /// The ball takes the lowest four rows, a 4 by 4 square without its corners, and the shaft is
    /// one column above it. The specific cases must stay before the general ones, or the glint and
    /// the corners would be swallowed.
    /// </summary>
    private static Sprite DrawClapper() => new PixelCanvas(4, 13).Fill((x, y) => (x, y) switch
    {
        (1, >= 4)     => s_Shaft,
        (_, >= 4)     => Color.Clear,
        (1, 2)        => s_BallGlint,
        (0 or 3, 0 or 3) => Color.Clear,
        _             => s_Ball,
    }).ToSprite("bell_clapper", new Vector2(0.5f, 1f));
}
