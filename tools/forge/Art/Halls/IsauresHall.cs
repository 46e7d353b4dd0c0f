/*
 * Paints a rose trellis on the wall and a bed of petals inside a ring of brambles on the floor.
 * Wall sets the lattice first, then stems, leaves and small roses on both sides, and last the
 * great rose in the middle; Bloom draws roses of either kind.
 */
namespace Forge.Art;

/// <summary>The first rose, which has outgrown its trellis, and the bed that the queen made.</summary>
sealed class IsauresHall() : Hall(new CrimsonGarden())
{
    protected override void Wall(Canvas wall)
    {
        // Dividing by 8.0 keeps the fraction, so the tops of the posts sink smoothly from the
        // middle outwards.
        for (int x = 4; x < WallWidth; x += 13) wall.Part(Night, part => part.Tube(Wood, 0, (x, 2 + Math.Abs(x - Middle) / 8.0, 1.6), (x, 48, 1.6)));
        for (int y = 14; y < 48; y += 14) wall.Part(Night, part => part.Tube(Wood, 1, (2, y, 1.4), (142, y, 1.4)));
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            wall.Part(Night, part => part.Tube(Green, 0, (X(14), 40, 3), (X(32), 44, 2.6), (X(44), 30, 2.4), (X(58), 34, 2), (X(66), 20, 1.6), (X(56), 10, 1)));
            foreach (var (aside, y) in new[] { (30, 38), (44, 24), (60, 40), (66, 12), (50, 12) }) wall.Clump(Leaf, (int)X(aside), y, 4);
            foreach (var (aside, y, size) in new[] { (38, 30, 6), (60, 22, 5), (52, 43, 4) }) Bloom(wall, X(aside), y, size);
        }
        Bloom(wall, Middle, 24, 23);
    }

    /// <summary>
    /// Rings go from the outside inwards, so that inner petals lie on outer ones, and the heart
    /// comes last. A ring needs a size above 5 + 4 * ring: size 23 gets rings of 7, 6 and 5 petals,
    /// size 6 only the outer one, and size 5 just the heart.
    /// </summary>
    static void Bloom(Canvas wall, double x, double y, double size)
    {
        for (int ring = 0; ring < 4; ring++)
        {
            double far = size * (0.62 - 0.2 * ring), petal = size * (0.5 - 0.09 * ring);
            int petals = 7 - ring;
            for (int i = 0; ring < 3 && i < petals && size > 5 + 4 * ring; i++)
            {
                var (s, c) = Math.SinCos(Math.Tau * (i + ring * 0.5) / petals);
                wall.Part(Red[1], part => part.Ball(Red, x + far * c, y + far * s * 0.9, petal, petal * 0.92, ring - 1));
            }
        }
        wall.Part(Red[1], part => part.Ball(Red, x, y, size * 0.3, size * 0.3, 1));
    }

    /// <summary>Petals, dark enough for red warnings to be seen on them, and around them brambles that were clipped into a ring.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 80, 50, at =>
        {
            double edge = at.Far + 0.06 * Math.Sin(at.Turn * Math.Tau * 22);
            return edge > 0.97 ? Rgba.Clear : edge > 0.84 ? Faded(Leaf[Noise.Hash(at.X / 2, at.Y / 2, 4) < 0.3f ? 2 : 4], 0.6f, 2) : edge > 0.81 ? Kit.Floor[1] : Rgba.Clear;
        });
        for (int i = 0; i < 150; i++)
        {
            // The step is the golden angle in radians, and the root spreads petals evenly over the
            // area instead of crowding the centre. The 80 and 50 must match the radii given to
            // Round.
            double turn = i * 2.39996 + Noise.Hash(i, 1), far = 0.78 * Math.Sqrt(Noise.Hash(i, 2));
            int x = (int)(LordX + 80 * far * Math.Cos(turn)), y = (int)(LordY + 50 * far * Math.Sin(turn)), tone = 1 + i % 3, wide = 3 + i % 2;
            ground.Rect(x - 1, y, wide + 1, 2, Faded(Rose[tone], 0.45f, 2)).Rect(x, y - 1, wide - 1, 1, Faded(Rose[tone + 1], 0.45f, 3)).Rect(x, y + 2, wide, 1, Kit.Floor[1]);
        }
    }
}
