/*
 * Paints an arched altar with an icy veil on the wall and a fan of lace on the floor, in the
 * Frostbarrow kit. Wall stacks its parts from the back forwards and strews snow last, so that it
 * can settle on what stands there. Ground decides pixel by pixel in polar coordinates and leaves
 * the floor outside the fan untouched.
 */
namespace Forge.Art;

/// <summary>The altar at which the Pale Widow still waits, and the train of her veil.</summary>
sealed class WidowsHall() : Hall(new Frostbarrow())
{
    protected override void Wall(Canvas wall)
    {
        wall.Part(Night, part => part.Plate(Kit.Wall, 4, 1, (34, 47), (36, 20), (50, 5), (72, 0), (94, 5), (108, 20), (110, 47)));
        wall.Part(Kit.Wall[1], part => part.Plate(Frost, 0, -2, (46, 47), (48, 23), (58, 12), (72, 8), (86, 12), (96, 23), (98, 47)));
        for (int i = 0; i < 15; i++)                                             // a veil of frozen water
        {
            // The strands hang from an arch and flare: one that is 20 from the middle starts 0.028
            // * 400, about 11 rows, lower and ends 3.6 further out.
            double x = 49 + i * 3.4, top = 11 + 0.028 * (x - Middle) * (x - Middle);
            wall.Tube(Frost, i % 3 - 1, (x, top, 1.2), (x + 0.18 * (x - Middle), 46 - 5 * Noise.Hash(i, 3), 1.5));
        }
        foreach (int side in Sides)
        {
            int x = Middle + side * 54;
            wall.Part(Night, part => part.Plate(Kit.Wall, 3, 0, (x - 8, 47), (x - 7, 12), (x, 2), (x + 7, 12), (x + 8, 47)))
                .Part(Kit.Wall[2], part => part.Ball(Frost, x, 20, 3, 3.4, 1).Plate(Frost, 2, 0, (x - 5, 44), (x - 3, 24), (x + 3, 24), (x + 5, 44)));
        }
        wall.Part(Night, part => part.Block(Kit.Wall, 58, 36, 28, 3, 8)).Text(66, 30, Ring, [Gold]);
        wall.Cover(Snow, 2);
    }

    /// <summary>Lace of frost, in scallops that widen from the altar on.</summary>
    protected override void Ground(Canvas ground)
    {
        for (int y = 0; y < GroundHeight; y++)
            for (int x = 0; x < GroundWidth; x++)
            {
                // The fan's origin lies 30 rows above the picture, so it is already wide at the
                // top edge. Turn is 0 straight down and reaches -1 and 1 at 0.62 radians to either
                // side.
                double dx = x + 0.5 - LordX, dy = y + 30, far = double.Hypot(dx, dy), turn = Math.Atan2(dx, dy) / 0.62;
                if (Math.Abs(turn) > 1) continue;
                // Fourteen folds span the fan, and fold runs from 0 to 1 across one of them. The
                // scallop is 0 at the seams and 5 halfway, which bends both the hem and the cross
                // threads.
                double fold = (turn + 1) * 7 % 1, scallop = 5 * Math.Sin(Math.PI * fold);
                if (far > 146 + scallop) continue;
                // Threads recur every 17 pixels. Far is at least 30 and the scallop at most 5, so
                // the remainder cannot be negative.
                double lace = (far - scallop) % 17;
                bool isEdge = far > 143 + scallop || Math.Abs(turn) > 0.97, isThread = lace < 1.4 || fold is < 0.05 or > 0.95;
                bool isEye = lace is > 6 and < 10 && Math.Abs(fold - 0.5) < 0.1;
                ground[x, y] = Kit.Floor[isEdge || isEye ? 6 : isThread ? 5 : 3];
            }
    }

    const string Ring = """
        ...66...
        ..5665..
        .56..54.
        .6....4.
        .55..44.
        ..5544..
        """;
}
