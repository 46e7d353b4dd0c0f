/*
 * Paints a sun-faced head on the wall and a sundial on the floor, in the SunscorchedWastes kit.
 * Wall draws the rays first, then the head over their roots, then the features on the head. Ground
 * hands Round a function that picks one colour for a spot, and patches of it are left clear.
 */
namespace Forge.Art;

/// <summary>The god with the sun's face, whom the sand has taken up to his mouth.</summary>
sealed class ZahraksHall() : Hall(new SunscorchedWastes())
{
    protected override void Wall(Canvas wall)
    {
        for (int i = 0; i <= 12; i++)
        {
            // Thirteen rays, 15 degrees apart, fan over the upper half circle, long and short in
            // turn. Their feet lie 24 from the centre, where the head will cover them, and the
            // tips are stretched sideways and pressed down.
            var (s, c) = Math.SinCos(Math.PI * i / 12);
            double reach = i % 2 == 0 ? 52 : 42;
            wall.Part(Night, part => part.Plate(Gold, 1.5, 0, (Middle + 24 * c - 5 * s, 40 - 24 * s - 5 * c), (Middle + 24 * c + 5 * s, 40 - 24 * s + 5 * c), (Middle + reach * 1.25 * c, 40 - reach * 0.86 * s)));
        }
        wall.Part(Night, part => part.Ball(Kit.Wall, Middle, 36, 31, 32, 1));
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            wall.Part(Kit.Wall[1], part => part.Plate(Kit.Wall, 2, -1, (X(4), 19), (X(24), 15), (X(26), 20), (X(5), 23)))
                .Part(Kit.Wall[0], part => part.Plate(Soot, 0, -3, (X(7), 24), (X(21), 22), (X(20), 29), (X(8), 29))).Ball(Gold, X(14), 26, 2.6, 2.2, 1);
            wall.Part(Night, part => part.Tube(Kit.Growth, 0, (X(70), 47, 5), (X(40), 46, 5), (X(20), 47, 4)));
        }
        wall.Part(Kit.Wall[1], part => part.Plate(Kit.Wall, 2.4, 1, (Middle - 3, 20), (Middle + 3, 20), (Middle + 6, 36), (Middle - 6, 36)))
            .Part(Kit.Wall[0], part => part.Plate(Soot, 0, -2, (58, 41), (86, 41), (84, 47), (60, 47)));
    }

    /// <summary>A dial on which it has been noon for a thousand years.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 78, 49, at =>
        {
            var (number, aside) = at.Piece(24);
            // Tested before the rings, so that a drift cuts across all of them alike.
            if (Noise.Smooth(at.X, at.Y, 18, 14) > 0.7f) return Rgba.Clear;       // sand has drifted over it
            // The first fitting arm wins. Only even pieces carry gold, so 24 pieces give twelve
            // marks. The shadow below the lord narrows with distance, from 3.5 to either side at
            // Far 0.5 to about 1 at 0.77, where the ring cuts it off.
            return at.Far switch
            {
                > 0.96 => Kit.Floor[1],
                > 0.8 => Kit.Floor[aside > 0.9 ? 1 : number % 2 == 0 ? 6 : 5],
                > 0.77 => Kit.Floor[1],
                > 0.62 and < 0.72 when number % 2 == 0 && aside < 0.35 => Faded(Gold[3], 0.6f, 3),
                < 0.17 => Faded(Gold[at.Far > 0.13 ? 2 : 5], 0.5f, 4),
                _ when Math.Abs(at.X - LordX) < 8 - at.Far * 9 && at.Y > LordY => Kit.Floor[2],
                _ when aside > 0.95 && at.Far > 0.3 => Kit.Floor[3],
                _ => Kit.Floor[5],
            };
        });
    }
}
