/*
 * Draws the mirror's three sprites in code, on canvases of one size with one pivot at the bottom
 * centre, so that they fit when laid on each other. Glass, frame and cracks are all measured
 * against the same oval around s_Middle: the glass fills it, the frame rings it and the cracks end
 * at its edge. Drawing ties each picture to its name, and the properties hand out the finished
 * sprites. Rows count upwards from the foot.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The glass, the frame and the cracks of the cursed mirror, which lie on each other pixel by pixel.</summary>
internal static class MirrorArt
{
    private const int Width = 26;
    private const int Height = 42;
    private const int Cracked = 9;
    private const int CrackLength = 18;

    private static readonly Vector2 s_Middle = new(13f, 25f);
    private static readonly Vector2 s_Opening = new(9f, 13f);

    private static readonly Color s_Outline = new Color32(18, 14, 24);
    private static readonly Color s_DarkSilver = new Color32(118, 110, 138);
    private static readonly Color s_Silver = new Color32(150, 146, 170);
    private static readonly Color s_BrightSilver = new Color32(206, 204, 222);
    private static readonly Color s_Foot = new Color32(70, 62, 78);
    private static readonly Color s_Gem = new Color32(190, 120, 255);
    private static readonly Color s_Crack = new Color32(235, 230, 255);
    private static readonly Color s_Streak = new(0.7f, 0.66f, 0.9f);

    private static readonly Drawn<Sprite> s_Glass = Drawing("mirror_glass", static () => new PixelCanvas(Width, Height).Fill(GlassPixel));
    private static readonly Drawn<Sprite> s_Frame = Drawing("mirror_frame", DrawFrame);
    private static readonly Drawn<Sprite> s_Cracks = Drawing("mirror_cracks", DrawCracks);

    public static Sprite Glass => s_Glass.Value;

    public static Sprite Frame => s_Frame.Value;

    public static Sprite Cracks => s_Cracks.Value;

    private static Drawn<Sprite> Drawing(string name, Func<PixelCanvas> draw) => new(() => draw().ToSprite(name, pivot: new Vector2(0.5f, 0f)));

    private static bool IsInOval(int x, int y, Vector2 radii)
    {
        var offset = PixelCanvas.Offset(x, y, s_Middle);
        return new Vector2(offset.X / radii.X, offset.Y / radii.Y).LengthSquared <= 1f;
    }

    private static Color GlassPixel(int x, int y)
    {
        // Each radius is 0.6 larger than that of s_Opening, so the glass reaches under the ring
        // and leaves no gap.
        if (!IsInOval(x, y, new Vector2(9.6f, 13.6f)))
            return Color.Clear;

        var glass = Color.Lerp(new Color(0.1f, 0.08f, 0.2f), new Color(0.26f, 0.22f, 0.42f), (y - 12) / 26f);
        // Pixels with the same x - y lie on a diagonal rising to the right, such as (13, 23) and
        // (14, 24) for -10. This gives one streak two pixels wide and one of a single pixel.
        return x - y is -10 or -9 or -5 ? Color.Lerp(glass, s_Streak, 0.45f) : glass;
    }

    private static PixelCanvas DrawFrame()
    {
        var frame = new PixelCanvas(Width, Height).Fill(FramePixel);
        // Set before the outline is drawn, so that the gems are outlined with the rest.
        foreach (var (x, y) in new[] { (13, 37), (13, 38), (1, 25), (24, 25) })
            frame[x, y] = s_Gem;
        // Reads the finished frame and fills a second canvas. Drawn into the same one, outline
        // pixels would count as filled and grow outlines of their own.
        return new PixelCanvas(Width, Height).Fill((x, y) => frame[x, y].A > 0f || !IsOutline(frame, x, y) ? frame[x, y] : s_Outline);
    }

    private static Color FramePixel(int x, int y)
    {
        // The ring is asked first, so it wins where it meets the top of the stem near row 9.
        // RingPixel shades it by angle: the top gives sin(0.82) = 0.73 and is bright, the right
        // side gives sin(-0.75) = -0.68 and is dark.
        if (IsInOval(x, y, new Vector2(12f, 16f)) && !IsInOval(x, y, s_Opening))
            return RingPixel(PixelCanvas.Offset(x, y, s_Middle));

        return y switch
        {
            <= 2 when x is >= 5 and <= 20 => s_Foot,
            > 2 and <= 5 when x is >= 8 and <= 17 => s_DarkSilver,
            > 5 and <= 9 when x is >= 8 and <= 17 => s_Silver,
            _ => Color.Clear,
        };
    }

    /// <summary>The light falls on it from above and from the left.</summary>
    private static Color RingPixel(Vector2 offset) => MathF.Sin(MathF.Atan2(offset.Y, offset.X) - 0.75f) switch
    {
        > 0.35f => s_BrightSilver,
        > -0.4f => s_Silver,
        _       => s_DarkSilver,
    };

    /// <summary>
    /// The opening is left out, or a dark line would run around the inside of the ring over the
    /// glass. At the canvas edge this asks for pixels just outside it, so the indexer has to bear
    /// that.
    /// </summary>
    private static bool IsOutline(PixelCanvas frame, int x, int y) =>
        !IsInOval(x, y, s_Opening)
        && (frame[x - 1, y].A > 0f || frame[x + 1, y].A > 0f || frame[x, y - 1].A > 0f || frame[x, y + 1].A > 0f);

    private static PixelCanvas DrawCracks()
    {
        var cracks = new PixelCanvas(Width, Height);
        // The fixed seed gives the same cracks each time; one more or one fewer draw from it
        // changes all that follow.
        var rng = new Rng(77);
        for (int crack = 0; crack < Cracked; crack++)
        {
            // Nine cracks 0.7 radians apart span 5.6 of the 6.28 in a full turn, and the random
            // part keeps them from looking even.
            float heading = 0.7f * crack + 0.5f * rng.Value();
            var tip = new Vector2(14f, 26f);
            for (int step = 0; step < CrackLength; step++)
            {
                heading += 0.5f * (rng.Value() - 0.5f);
                tip += new Vector2(MathF.Cos(heading), MathF.Sin(heading));
                var (x, y) = (Maths.RoundToInt(tip.X), Maths.RoundToInt(tip.Y));
                // Ends the crack before it runs onto the frame. Its 18 steps of one pixel are
                // enough for a fairly straight one to get this far.
                if (!IsInOval(x, y, s_Opening))
                    break;

                cracks[x, y] = s_Crack;
            }
        }

        return cracks;
    }
}
