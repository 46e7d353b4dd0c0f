/*
 * Paints a fan of shell with a clutch of eggs on the wall, and a swirl ringed with eggs on the
 * floor. Wall goes from the blades of the fan to the eggs lying on it and then the growths at both
 * sides. Ground fills the oval by Round and then sets the eggs through Trodden.
 */
namespace Forge.Art;

/// <summary>The shell in which the Matriarch keeps her clutch.</summary>
sealed class MatriarchsHall() : Hall(new AbyssalTrench())
{
    /// <summary>
    /// Each ramp runs from dark to light over eight colours, so 7 is the last index.
    /// </summary>
    static readonly Ramp egg = new("220a1a 4c1630 842a48 c04c62 e87c80 f8a89c ffd4c4 fff2ea"), shell = new("160f22 2c2040 4c3a60 745a80 a0809c c8a8b4 e8d0cc fff4ea");

    protected override void Wall(Canvas wall)
    {
        for (int rib = 0; rib < 13; rib++)                                       // a fan, from the outside inwards
        {
            // Gives 0, 12, 1, 11 and so on to 6, so the middle blade, which points straight up,
            // lies on top of its neighbours.
            int number = rib % 2 == 0 ? rib / 2 : 12 - rib / 2;
            var (s, c) = Math.SinCos(Math.PI * (number + 0.5) / 13);
            wall.Part(shell[1], part => part.Plate(shell, 5, number % 2, (Middle - 5 * s, 50), (Middle + 66 * c - 9 * s, 46 - 44 * s - 6 * c), (Middle + 70 * c, 44 - 47 * s), (Middle + 66 * c + 9 * s, 46 - 44 * s + 6 * c), (Middle + 5 * s, 50)));
        }
        foreach (var (x, y, size) in new[] { (52, 33, 8), (92, 33, 8), (72, 26, 10), (42, 42, 7), (102, 42, 7), (61, 41, 9), (83, 41, 9), (72, 45, 7) })
            wall.Part(egg[0], part => part.Ball(egg, x, y, size * 0.86, size)).Ball(egg, x + 1, y + 2, size * 0.36, size * 0.34, -3).Rect((int)x - size / 2, y - size / 2, 2, 2, egg[7]);
        foreach (int side in Sides)
            wall.Part(Night, part => part.Tube(Kit.Wall, 1, (Middle + side * 66, 48, 4), (Middle + side * 62, 34, 3), (Middle + side * 69, 20, 2), (Middle + side * 62, 10, 1)));
    }

    /// <summary>Empty eggs around the place where she sleeps.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 82, 51, at =>
        {
            // The remainder cuts the turn into six arms, and adding the distance bends them: the
            // first tenth of an arm is its dark line.
            double swirl = (at.Turn * 6 + at.Far * 1.7) % 1, edge = at.Far + 0.07 * Math.Sin(at.Turn * Math.Tau * 13);
            return edge > 0.95 ? Rgba.Clear : edge > 0.9 ? Kit.Floor[1] : swirl < 0.1 ? Kit.Floor[2] : swirl < 0.5 ? Kit.Floor[5] : Kit.Floor[4];
        });
        Trodden(ground, 0.55f, eggs =>
        {
            for (int i = 0; i < 22; i++)
            {
                var (s, c) = Math.SinCos(Math.Tau * (i + 0.5 * Noise.Hash(i, 2)) / 22);
                // Eggs stay between 0.8 and 1 of an ellipse slightly smaller than the oval above.
                double far = 0.8 + 0.2 * Noise.Hash(i, 7), x = LordX + 80 * far * c, y = LordY + 49 * far * s, size = 4 + 3 * Noise.Hash(i, 9);
                eggs.Part(egg[0], part => part.Ball(egg, x, y, size, size * 0.9));
                // Two eggs in three get the dark hollow that shows them empty; 1, 4, 7 and so on
                // stay whole.
                if (i % 3 != 1) eggs.Part(egg[3], part => part.Ball(egg, x + 0.6, y - size * 0.25, size * 0.55, size * 0.42, -4));
            }
        });
    }
}
