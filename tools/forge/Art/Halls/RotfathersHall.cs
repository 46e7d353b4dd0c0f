/*
 * Paints the wall and the floor of one hall in the colours of the PlagueSewers kit and a few
 * shared ramps. Wall and Ground override Hall and draw onto the canvas they are handed. Later
 * strokes cover earlier ones, so the order of the calls is the layering.
 */
namespace Forge.Art;

/// <summary>The sluice out of which everything came that he is made of.</summary>
sealed class RotfathersHall() : Hall(new PlagueSewers())
{
    Ramp Sludge => Kit.Slime!;

    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
        {
            int x = Middle + side * 52;
            wall.Part(Night, part => part.Ball(Iron, x, 30, 12, 12).Ball(Soot, x, 30, 8.5, 8.5, -3))
                .Part(Night, part => part.Tube(Sludge, 0, (x, 34, 4), (x, 47, 3)));
            Wheel(wall, Middle + side * 33, 36);
        }
        wall.Part(Night, part => part.Ball(Rust, Middle, 26, 25, 24)).Part(Night, part => part.Ball(Iron, Middle, 26, 21, 20, -1))
            .Part(Night, part => part.Ball(Soot, Middle, 26, 17, 16, -3));
        for (int x = Middle - 12; x <= Middle + 12; x += 8) wall.Part(Night, part => part.Tube(Rust, 0, (x, 9, 1.3), (x, 44, 1.3)));
        // The sludge is painted after the bars so that it hides their lower ends. Its surface dips
        // at the sides: 14 columns out, 14 * 14 / 60 gives 3 rows, before the noise lifts it
        // again.
        for (int x = Middle - 14; x <= Middle + 14; x++)
        {
            int top = 31 + (x - Middle) * (x - Middle) / 60 - (int)(7 * Noise.Smooth(x, 1, 5, 4)), streak = (int)(3 * Noise.Smooth(x, 2, 2.5f, 8));
            wall.Rect(x, top, 1, WallHeight - top, Sludge[3 + streak]).Rect(x, top, 1, 2, Sludge[7]).Rect(x, top - 1, 1, 1, Night);
        }
    }

    static void Wheel(Canvas wall, int x, int y)
    {
        wall.Part(Night, part => part.Ball(Red, x, y, 5, 5)).Part(Red[1], part => part.Ball(Soot, x, y, 2.4, 2.4, -2));
        wall.Rect(x - 4, y, 8, 1, Red[5]).Rect(x, y - 4, 1, 8, Red[5]);
    }

    /// <summary>A grated drain, and what has dried on the way to it.</summary>
    protected override void Ground(Canvas ground)
    {
        for (int y = 0; y < GroundHeight; y++)
            for (int x = 0; x < GroundWidth; x++)
            {
                double spread = 13 + y * 0.55 + 16 * (Noise.Smooth(x, y, 14, 3) - 0.5), aside = Math.Abs(x - LordX);
                if (aside < spread && y < 112 + 14 * Noise.Smooth(x, 2, 9, 5)) ground[x, y] = Faded(Sludge[aside > spread - 2 ? 2 : 4], 0.3f, 4);
            }
        // The drain covers the trail just painted, and the slabs come last, over both.
        Round(ground, 56, 38, at => Grate(at));
        foreach (int side in Sides)
            for (int y = 0; y < 40; y += 10) Slab(ground, LordX + side * 18 - 4, y, 9, 9);
    }

    /// <summary>
    /// The first arm that fits wins, so the grating fills only what the rim leaves: bars 8 columns
    /// and 7 rows apart, with a darker pixel right of and below them.
    /// </summary>
    Rgba Grate(InlaySpot at) => at.Far switch
    {
        > 0.84 => Kit.Floor[at.Piece(20).Aside > 0.86 ? 1 : 5],
        > 0.8 => Kit.Floor[1],
        _ when at.X % 8 == 0 || at.Y % 7 == 0 => Iron[4],
        _ when at.X % 8 == 1 || at.Y % 7 == 1 => Iron[3],
        _ => Kit.Floor[2],
    };
}
