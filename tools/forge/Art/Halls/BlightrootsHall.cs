/*
 * Dresses the wall and floor of one hall, on the kit of BlightedWood. Wall builds a hollow stump
 * from back to front: side roots and leaves, trunk, dark mouth, then eyes and venom. Ground fans
 * roots out below it and strews leaves over them.
 */
namespace Forge.Art;

/// <summary>The stump out of which it grew, and its roots.</summary>
sealed class BlightrootsHall() : Hall(new BlightedWood())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
        {
            // Mirrors an offset, so one set of points serves both sides of the middle.
            double X(double aside) => Middle + side * aside;
            wall.Part(Night, part => part.Tube(Kit.Wall, -1, (X(22), 36, 7), (X(44), 40, 5), (X(64), 47, 3)))
                .Part(Night, part => part.Tube(Kit.Wall, -1, (X(18), 20, 6), (X(38), 14, 4), (X(50), 2, 2)));
            foreach (var (aside, y) in new[] { (38, 12), (50, 7), (45, 20), (58, 14) }) wall.Clump(Leaf, (int)X(aside), y, 4);
        }
        wall.Part(Night, part => part.Plate(Kit.Wall, 9, 0,
            (38, 48), (44, 34), (46, 10), (52, 2), (60, 6), (68, 0), (78, 5), (86, 1), (96, 8), (100, 34), (107, 48)));
        for (int i = 0; i < 9; i++) wall.Tube(Kit.Wall, -2, (50 + i * 5.5, 8 + i % 3 * 4, 0.7), (48 + i * 6, 44, 0.7));
        wall.Part(Kit.Wall[1], part => part.Plate(Soot, 0, -3, (60, 47), (57, 32), (62, 22), (72, 17), (83, 23), (87, 34), (84, 47)));
        foreach (int side in Sides) wall.Ball(Venom, Middle + side * 7, 30, 3, 2.2, 1);
        wall.Tube(Venom, 0, (64, 40, 1), (68, 42, 1), (72, 40, 1), (76, 42, 1), (80, 40, 1)).Ball(Venom, 53, 44, 2, 1.5).Ball(Venom, 94, 42, 2.4, 1.8);
    }

    protected override void Ground(Canvas ground)
    {
        Trodden(ground, 0.75f, roots =>
        {
            for (int i = 0; i < 11; i++)
            {
                // The angles stay strictly between 0 and half a turn, so the sine is positive and
                // the roots fan downward, from an origin above the top edge at y = -8.
                double turn = Math.PI * (i + 0.5) / 11, reach = 74 + 30 * Noise.Hash(i, 4), bend = 12 * (Noise.Hash(i, 8) - 0.5);
                (double X, double Y) At(double far, double aside) =>
                    (LordX + far * Math.Cos(turn) * 1.15 - aside * Math.Sin(turn), -8 + far * Math.Sin(turn) * 1.12 + aside * Math.Cos(turn));
                // The bend changes sign between b and c, which gives each root its S shape, while
                // the radii fall from 4.6 to 0.8.
                var (a, b, c, d) = (At(10, 0), At(reach * 0.4, bend), At(reach * 0.7, -bend), At(reach, bend / 2));
                roots.Part(Kit.Wall[0], part => part.Tube(Kit.Wall, -1, (a.X, a.Y, 4.6), (b.X, b.Y, 3.6), (c.X, c.Y, 2.4), (d.X, d.Y, 0.8)));
            }
        });
        for (int i = 0; i < 26; i++)
        {
            // The distance starts at 44, which keeps the leaves clear of the middle where the lord
            // stands.
            double turn = i * 2.39996, far = 44 + 40 * Noise.Hash(i, 2);
            int x = (int)(LordX + far * Math.Cos(turn)), y = (int)(LordY + 0.62 * far * Math.Sin(turn));
            ground.Rect(x, y, 3, 2, Faded(Leaf[5], 0.6f, 4)).Rect(x, y + 2, 3, 1, Kit.Floor[1]);
        }
    }
}
