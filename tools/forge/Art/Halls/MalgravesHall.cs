/*
 * Paints a burning forge between racks of hammers on the wall, and plates of iron on the floor.
 * Wall sets the chimney, then the stone front with its dark mouth, the fires in that mouth, and
 * the tools on both sides. Ground writes the plates pixel by pixel and then treads the print of
 * the anvil into them.
 */
namespace Forge.Art;

/// <summary>The forge that Malgrave lit with the capital.</summary>
sealed class MalgravesHall() : Hall(new AshenNecropolis())
{
    protected override void Wall(Canvas wall)
    {
        wall.Part(Night, part => part.Block(Kit.Wall, 34, 6, 76, 4, 38).Plate(Kit.Wall, 3, 0, (46, 8), (56, -4), (88, -4), (98, 8)));
        wall.Part(Night, part => part.Plate(Kit.Wall, 3, 1, (40, 48), (42, 24), (54, 12), (72, 8), (90, 12), (102, 24), (104, 48)))
            .Part(Kit.Wall[0], part => part.Plate(Soot, 0, -3, (48, 48), (50, 28), (58, 19), (72, 15), (86, 19), (94, 28), (96, 48)));
        Fires(wall, 48, (55, 14, 18), (89, 14, 17), (63, 16, 25), (81, 16, 26), (72, 20, 31));
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            wall.Part(Night, part => part.Tube(Iron, 0, (X(42), 12, 1.2), (X(66), 12, 1.2)));
            // The head spans 10 + length to 17 + length and so covers the end of the handle at 13
            // + length. Heads are 8 wide and hang 8 apart, edge to edge.
            foreach (var (aside, length) in new[] { (47, 22), (55, 16), (63, 24) })
                wall.Part(Night, part => part.Tube(Wood, 0, (X(aside), 13, 1.2), (X(aside), 13 + length, 1.2)))
                    .Part(Night, part => part.Plate(Iron, 1.5, 1, (X(aside) - 4, 10 + length), (X(aside) + 4, 10 + length), (X(aside) + 4, 17 + length), (X(aside) - 4, 17 + length)));
        }
    }

    /// <summary>Iron plates before the forge; the largest bears the print of an anvil.</summary>
    protected override void Ground(Canvas ground)
    {
        for (int row = 0; row < 5; row++)
            for (int column = 0; column < 6; column++)
            {
                int x = 8 + column * 30 + row % 2 * 8 - 4, y = row * 25;
                // The first term is 5, 3, 1, 1, 3, 5 across the columns, so only the two corners
                // of the last row exceed 8; the hash leaves out a few more.
                if (Math.Abs(column * 2 - 5) + row > 8 || Noise.Hash(column, row, 17) < 0.1f) continue;
                for (int j = 0; j < 24; j++)
                    for (int i = 0; i < 29; i++)
                    {
                        // Distance to the nearest edge, 0 on the edge itself. Rust reads floor
                        // positions, so its patches run on across the joints, and it overrides
                        // rivets and the light on the upper and left sides.
                        int rim = Math.Min(Math.Min(i, 28 - i), Math.Min(j, 23 - j));
                        bool isRivet = (i is 3 or 25) && (j is 3 or 20), rust = Noise.Smooth(x + i, y + j, 7, 8) > 0.64f;
                        ground[x + i, y + j] = Faded(rust ? Rust[rim == 0 ? 1 : 3] : Iron[rim == 0 ? 1 : isRivet ? 6 : rim == 1 && (i == 1 || j == 1) ? 6 : 4], 0.65f, 3);
                    }
            }
        Trodden(ground, 0.45f, iron => iron.Anvil(LordX - 4, LordY + 34, 1.5));
    }
}
