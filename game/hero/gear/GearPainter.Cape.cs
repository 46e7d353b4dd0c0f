/*
 * Draws a cape into the pixels of the canvas that are still clear, so that it lies behind the
 * hero. It relies on Recolor having put the hero there before. Paint takes the swing from SwingOf
 * and hands it to DrawCape, which lays the cloth row by row and then has Outline edge it.
 */
namespace Veyldrift.Player;

internal static partial class GearPainter
{
    private const int ShortestCape = 3;
    private const float WidensFrom = 0.55f;
    private const int ThrownSwing = 2;

    // The steps of a run, in columns at the hem.
    private static readonly int[] s_RunSwing = [1, 2, 1, 0];

    private static int SwingOf(CapeSwing swing, int frameIndex) => swing switch
    {
        CapeSwing.Still => 0,
        CapeSwing.Running => s_RunSwing[frameIndex % s_RunSwing.Length],
        _ => ThrownSwing,
    };

    /// <summary>Hangs a cape behind the hero's back, which is on the left; it widens and swings towards its hem.</summary>
    private static void DrawCape(GearFrame canvas, PosedBody body, Color32 color, int swing)
    {
        if (body.Layout.CapeTop is not { } capeTop || body.FirstRowFrom(capeTop) is not { } top)
            return;

        // The cape ends one row above the lowest row of the body. The least length also keeps
        // length - 1, the divisor below, above zero.
        int length = body.Frame.FindRows().Bottom - top;
        if (length < ShortestCape || body.Frame.Leftmost(top) is not { } back)
            return;

        Color32 edge = ((Color)color).Scaled(0.66f), fold = Color.Lerp(color, Color.White, 0.22f);
        var cloth = new List<Vector2Int>();
        for (int row = 0; row < length; row++)
        {
            int y = top + row;
            float down = row / (length - 1f);
            int flare = row == 0 ? 1 : down < WidensFrom ? 2 : 3;
            // With a swing of 2 the hem starts 3 + 2 = 5 columns left of the back and its outline
            // takes a sixth, just what Margin.X leaves beside a back at column 0.
            int start = back - flare - Maths.RoundToInt(down * down * swing);

            // Where the body is narrower than at the shoulder, the cape closes the gap.
            int end = body.Frame.Leftmost(y) is { } skin && skin > back && skin <= back + 2 ? skin : back;
            for (int x = start; x < end; x++)
            {
                var at = new Vector2Int(x, y) + Margin;
                if (!canvas.Holds(at.X, at.Y) || !canvas.IsClear(at.X, at.Y))
                    continue;

                canvas[at.X, at.Y] = x == start || row == length - 1 ? edge : row == 0 ? fold : color;
                cloth.Add(at);
            }
        }

        // The outline waits for the whole cloth: drawn sooner, it would take clear pixels that the
        // next rows still need.
        foreach (var (x, y) in cloth)
            Outline(canvas, x, y);
    }

    private static void Outline(GearFrame canvas, int x, int y)
    {
        foreach (var (dx, dy) in stackalloc[] { (-1, 0), (1, 0), (0, -1), (0, 1) })
        {
            if (canvas.IsClear(x + dx, y + dy))
                canvas[x + dx, y + dy] = GearFrame.Outline;
        }
    }
}
