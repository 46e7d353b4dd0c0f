/*
 * Paints a ship's bow on the wall and its wreck on the floor. Wall builds the planks of both sides
 * first, then the stem over the seam between them, then the skull with its eyes and teeth. Ground
 * does all its drawing inside the canvas that Trodden hands over: keel, ribs, then anchor.
 */
namespace Forge.Art;

/// <summary>The ship that it took first.</summary>
sealed class DrownedMawsHall() : Hall(new DrownedMire())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            // Counts down so that each upper plank laps the one below: at the stem a plank is 10
            // high but the step is only 7.4. The lambda captures plank, which the whole loop
            // shares, so it has to run before the next pass.
            for (int plank = 4; plank >= 0; plank--)
            {
                double top = 10 + plank * 7.4;
                wall.Part(Night, part => part.Plate(Wood, 1.6, plank % 2 - 1, (X(0), top - 4), (X(60 - plank * 6), top - 9 + plank), (X(56 - plank * 6), top + 1 + plank), (X(0), top + 6)));
            }
            wall.Part(Night, part => part.Ball(Soot, X(28), 25, 5, 4.4, -3)).Part(Night, part => part.Tube(Rust, 0, (X(46), 10, 1.4), (X(47), 30, 1.2)));
            wall.Part(Night, part => part.Tube(Moss, 0, (X(18), 40, 1.6), (X(20), 47, 1.2)).Tube(Moss, 0, (X(36), 34, 1.6), (X(37), 43, 1)));
        }
        wall.Part(Night, part => part.Tube(Wood, 1, (Middle, -2, 4), (Middle, 30, 4.4), (Middle, 48, 3)))
            .Part(Night, part => part.Ball(Bone, Middle, 26, 9, 8.4).Plate(Bone, 2, 0, (Middle - 6, 30), (Middle + 6, 30), (Middle + 4, 39), (Middle - 4, 39)));
        foreach (int side in Sides) wall.Ball(Soot, Middle + side * 4, 27, 2.6, 2.8, -3).Ball(Water, Middle + side * 4, 27, 1.2, 1.2, 2);
        for (int x = Middle - 3; x < Middle + 4; x += 2) wall.Rect(x, 35, 1, 4, Night);
    }

    /// <summary>Ribs of the hull, sunk into the planks, and an anchor that held nothing.</summary>
    protected override void Ground(Canvas ground)
    {
        Trodden(ground, 0.8f, wreck =>
        {
            wreck.Part(Wood[0], part => part.Tube(Wood, 0, (LordX, 0, 5), (LordX, 122, 3)));
            for (int rib = 0; rib < 6; rib++)
                foreach (int side in Sides)
                {
                    // Ribs are longest at rib 2 and lose 5 for each step away, less up to 12 by
                    // noise that differs between the sides.
                    double y = 8 + rib * 19, reach = 76 - 5 * Math.Abs(rib - 2) - 12 * Noise.Hash(rib, side + 3);
                    wreck.Part(Wood[0], part => part.Tube(Wood, -1, (LordX + side * 4, y, 3.6), (LordX + side * reach * 0.6, y + 3, 3), (LordX + side * reach, y - 9, 1.4)));
                }
            wreck.Part(Iron[0], part => part.Tube(Iron, 0, (150, 92, 2), (150, 120, 2)).Tube(Iron, 0, (134, 108, 1.4), (141, 119, 2.4), (150, 122, 3), (159, 119, 2.4), (166, 108, 1.4))
                .Tube(Iron, 0, (142, 98, 1.6), (158, 98, 1.6)).Ball(Iron, 150, 90, 4, 3.6));
            wreck.Rect(149, 89, 3, 3, Iron[0]);
        });
    }
}
