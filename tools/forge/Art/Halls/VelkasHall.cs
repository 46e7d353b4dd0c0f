/*
 * Paints the wall and the floor of one hall with the Stormspire kit, whose Growth ramp serves as
 * copper in both. Wall builds wound coils from back to front and mirrors the sparks between them.
 * Ground lays conduits first and a round inlay over them, so the inlay hides whatever reaches
 * under it.
 */
namespace Forge.Art;

/// <summary>The coils that Velkas charges, and the conductors that lead to him.</summary>
sealed class VelkasHall() : Hall(new Stormspire())
{
    protected override void Wall(Canvas wall)
    {
        Ramp copper = Kit.Growth;
        foreach (var (x, top, wide) in new[] { (14, 22, 8), (130, 22, 8), (40, 14, 10), (104, 14, 10), (Middle, 14, 15) })
        {
            wall.Part(Night, part => part.Plate(Kit.Wall, 2.5, 0, (x - wide, 48), (x - wide * 0.6, top + 4), (x + wide * 0.6, top + 4), (x + wide, 48)));
            // Windings start 8 rows under the cap and stop short of row 44: a coil with top 22
            // gets three, at 30, 35 and 40, and one with top 14 gets five.
            for (int y = top + 8; y < 44; y += 5) wall.Part(Night, part => part.Tube(copper, 0, (x - wide * 0.8, y, 1.7), (x + wide * 0.8, y, 1.7)));
            wall.Part(Night, part => part.Ball(copper, x, top, wide * 0.62, wide * 0.55, 1));
        }
        wall.Part(Night, part => part.Ball(Blue, Middle, 10, 11, 10, 1)).Ball(Glass, Middle - 3, 7, 4, 3.4, 3);
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            wall.Tube(Glass, 3, (X(10), 8, 0.9), (X(16), 4, 0.9), (X(20), 11, 0.9), (X(26), 7, 0.9), (X(31), 12, 0.9))
                .Tube(Glass, 3, (X(35), 14, 0.7), (X(42), 9, 0.7), (X(47), 18, 0.7), (X(55), 20, 0.7));
        }
    }

    protected override void Ground(Canvas ground)
    {
        Ramp copper = Kit.Growth;
        Rgba light = Faded(copper[5], 0.7f, 4), dark = Faded(copper[2], 0.7f, 2);
        void Line(int x0, int y0, int x1, int y1)
        {
            // One step for each pixel of the longer span leaves no gaps. The floor of 1 keeps a
            // line of no length, as the innermost conduit asks for below, from dividing by zero.
            int steps = Math.Max(1, Math.Max(Math.Abs(x1 - x0), Math.Abs(y1 - y0)));
            for (int i = 0; i <= steps; i++)
            {
                int x = x0 + (x1 - x0) * i / steps, y = y0 + (y1 - y0) * i / steps;
                ground.Rect(x, y, 3, 3, dark).Rect(x, y, 2, 2, light);
            }
        }
        foreach (int side in Sides)
            foreach (var (away, bend) in new[] { (10, 22), (32, 30), (58, 40), (82, 54) })
            {
                // Conduits further out than 40 slant in to 40, falling one row for two columns.
                // With 82 and 54 the slant spans 42 columns and ends at row 54 + 21 = 75.
                int x = LordX + side * away, y = Math.Min(bend, 70), nearer = LordX + side * Math.Min(away, 40);
                Line(x, 0, x, y);
                Line(x, y, nearer, y + Math.Abs(x - nearer) / 2);
                ground.Rect(x - 2, y - 2, 7, 7, Kit.Floor[1]).Rect(x - 1, y - 1, 5, 5, Faded(copper[6], 0.7f, 5));
            }
        // The arms are tried from the rim inwards. Dividing by Far narrows the spokes' share of a
        // piece as the pieces widen, so their width stays even. The remainder by 9 restarts the
        // slanted stroke every nine rows, which makes a jagged bolt; it keeps its sign, so the
        // bolt runs left below the lord and right above him.
        Round(ground, 58, 39, at => at.Far switch
        {
            > 0.95 => Kit.Floor[1],
            > 0.86 => Faded(copper[at.Piece(16).Aside > 0.86 ? 1 : 4], 0.7f, 4),
            > 0.82 => Kit.Floor[1],
            > 0.42 and < 0.47 => Faded(copper[4], 0.6f, 4),
            _ when at.Far > 0.47 && at.Piece(8).Aside < 0.05 / at.Far => Faded(copper[4], 0.6f, 4),
            < 0.42 when Math.Abs((at.X - LordX) * 0.5 + (at.Y - LordY) % 9) < 2.2 => Faded(Blue[6], 0.5f, 5),
            _ => Kit.Floor[at.Piece(8).Number % 2 == 0 ? 4 : 5],
        });
    }
}
