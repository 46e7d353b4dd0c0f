/*
 * Draws a soft shadow and an aiming ring pixel by pixel on small canvases and turns them into
 * sprites. Each drawing is a function handed to a Drawn holder, and the public properties read
 * that holder's Value.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>The two small pictures under a hero's feet, drawn in code.</summary>
public static class ProcSprites
{
    /// <summary>
    /// Half a degree a step. The 24 by 12 ellipse is under 60 pixels round, so neighbouring points
    /// fall close enough to leave no gaps.
    /// </summary>
    private const int RingSteps = 720;

    private static readonly Color32 s_Core = new(0, 0, 0);
    private static readonly Color32 s_Rim = new(0, 0, 0, 150);
    private static readonly Color32 s_Line = new(255, 255, 255, 140);

    private static readonly Drawn<Sprite> s_Shadow = new(() => DrawShadow(new PixelCanvas(14, 6)).ToSprite("vd_shadow"));
    private static readonly Drawn<Sprite> s_Ring = new(() => DrawRing(new PixelCanvas(24, 12)).ToSprite("vd_ring"));

    public static Sprite Shadow => s_Shadow.Value;

    /// <summary>The mark under the foe that is aimed at.</summary>
    public static Sprite Ring => s_Ring.Value;

    /// <summary>
    /// The limits are compared with squared lengths, so the dark core ends at a length of about
    /// 0.67, not 0.45.
    /// </summary>
    private static PixelCanvas DrawShadow(PixelCanvas canvas) => canvas.Fill((x, y) => canvas.FromMiddle(x, y).LengthSquared switch
    {
        <= 0.45f => s_Core,
        <= 1f    => s_Rim,
        _        => Color.Clear,
    });

    /// <summary>A thin ellipse with four bright ticks.</summary>
    private static PixelCanvas DrawRing(PixelCanvas canvas)
    {
        // Last column and row, 23 and 11 here. With the centre at 11.5 and 5.5 serving as both
        // middle and radii, the points run from 0 to 23 and 0 to 11 and stay on the canvas.
        int right = canvas.Width - 1, top = canvas.Height - 1;
        var centre = new Vector2(right, top) / 2f;
        canvas.Fill((_, _) => Color.White.WithAlpha(0f));
        for (int step = 0; step < RingSteps; step++)
        {
            var point = centre + centre * Vector2.FromAngle(step * 360f / RingSteps);
            canvas[Maths.RoundToInt(point.X), Maths.RoundToInt(point.Y)] = s_Line;
        }

        // Drawn after the line so that the ticks cover it: three pixels inwards from left and
        // right, two from bottom and top.
        int middleColumn = Maths.RoundToInt(centre.X), middleRow = Maths.RoundToInt(centre.Y);
        for (int i = 0; i < 3; i++)
            canvas[i, middleRow] = canvas[right - i, middleRow] = Color.White;
        for (int i = 0; i < 2; i++)
            canvas[middleColumn, i] = canvas[middleColumn, top - i] = Color.White;
        return canvas;
    }
}
