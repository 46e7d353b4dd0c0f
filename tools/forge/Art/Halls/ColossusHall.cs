/*
 * Paints the wall piece and the floor of one hall, through the two overrides that Hall takes. Wall
 * works from back to front: leaning slabs, fires, the stake with its irons, then the logs. Ground
 * lays a patch of soot and sets trunks around LordX, LordY, scattered by noise on the loop index.
 */
namespace Forge.Art;

/// <summary>The pyre that was to burn a giant, and that he became.</summary>
sealed class ColossusHall() : Hall(new ObsidianReach())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
            foreach (var (away, high, lean) in new[] { (62, 34, 10), (50, 46, 8), (38, 30, 3) })
            {
                int x = Middle + side * away;
                wall.Part(Night, part => part.Plate(Kit.Wall, 2.5, 0, (x - 7, 48), (x - 3 + side * lean, 48 - high), (x + 1 + side * lean, 47 - high), (x + 7, 48)));
            }
        Fires(wall, 42, (50, 14, 20), (94, 14, 22), (60, 18, 32), (84, 18, 34), (72, 24, 42));
        wall.Part(Night, part => part.Tube(Soot, -1, (Middle, 48, 3.4), (Middle, 10, 3)).Tube(Iron, 0, (Middle - 4, 17, 1.3), (Middle + 4, 19, 1.3)).Tube(Iron, 0, (Middle - 4, 24, 1.3), (Middle + 4, 26, 1.3)));
        for (int log = 0; log < 7; log++)
        {
            // Logs are 18 wide but only 9 apart, and odd ones slope the other way, so neighbours
            // cross.
            double x = 45 + log * 9;
            wall.Part(Night, part => part.Tube(Wood, -2, (x - 9, 46 - log % 2 * 5, 3.2), (x + 9, 41 + log % 2 * 4, 3.2))).Ball(Fire, x + 9, 41 + log % 2 * 4, 1.6, 1.6, 1);
        }
    }

    /// <summary>Burnt trunks in a ring of soot.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 84, 52, at =>
        {
            double soot = at.Far + 0.3 * (Noise.Smooth(at.X, at.Y, 8, 6) - 0.5);
            // Each test relies on the ones before it having failed: 0.4 gets entry 1, while 0.2
            // falls through to entry 2, leaving a ring around the centre.
            return soot > 0.92 ? Rgba.Clear : Kit.Floor[soot > 0.8 ? 3 : soot > 0.5 ? 2 : soot > 0.3 ? 1 : 2];
        });
        Trodden(ground, 0.9f, trunks =>
        {
            for (int i = 0; i < 12; i++)
            {
                var (s, c) = Math.SinCos(Math.Tau * (i + 0.3 * Noise.Hash(i, 3)) / 12);
                double from = 24 + 6 * Noise.Hash(i, 5), to = 56 + 14 * Noise.Hash(i, 6);
                trunks.Part(Night, part => part.Tube(Soot, -1, (LordX + from * c * 1.2, LordY + from * s * 0.75, 2.6), (LordX + to * c * 1.2, LordY + to * s * 0.75, 4)))
                    .Ball(Fire, LordX + from * c * 1.2, LordY + from * s * 0.75, 2, 1.6, -2);
            }
        });
    }
}
