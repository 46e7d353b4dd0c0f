/*
 * Paints a throne between coffins on the wall, and graves beside a worn carpet on the floor. Wall
 * sets the coffins with their dead, then builds the throne from its back forwards, with skulls and
 * crown last. Ground lays three slabs on each side, each with a sword, and calls Carpet for the
 * strip between them.
 */
namespace Forge.Art;

/// <summary>A king who never left his throne, among his dead.</summary>
sealed class OsricsHall() : Hall(new SunkenCrypts())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
            foreach (int away in new[] { 58, 41 })
            {
                int x = Middle + side * away;
                wall.Part(Night, part => part.Plate(Kit.Wall, 2, -1, (x - 6, 47), (x - 8, 20), (x - 5, 12), (x + 5, 12), (x + 8, 20), (x + 6, 47)))
                    .Text(x - 4, 17, Dead, [Bone]);
            }
        wall.Part(Night, part => part.Plate(Kit.Wall, 3, 1, (48, 46), (45, 18), (54, 8), (62, 10), (72, 1), (82, 10), (90, 8), (99, 18), (96, 46)))
            .Part(Night, part => part.Plate(Red, 2, -1, (56, 46), (55, 20), (72, 11), (89, 20), (88, 46)))
            .Part(Night, part => part.Block(Kit.Wall, 52, 33, 8, 2, 12).Block(Kit.Wall, 84, 33, 8, 2, 12))
            .Part(Night, part => part.Block(Kit.Wall, 60, 38, 24, 3, 6))
            .Text(51, 28, Skull, [Bone]).Text(84, 28, Skull, [Bone]).Text(66, 3, Crown, [Gold]).Text(68, 15, Skull, [Bone]);
    }

    protected override void Ground(Canvas ground)
    {
        foreach (int side in Sides)
            for (int row = 0; row < 3; row++)
            {
                // Slabs are 32 high and 40 apart, starting at 6, so the last ends at 118. The
                // offset of 14 centres the sword, 8 wide, on a slab of 36.
                int x = LordX + side * 62 - 18, y = 6 + 40 * row;
                Slab(ground, x, y, 36, 32);
                ground.Text(x + 14, y + 7, Sword, [Kit.Floor]);
            }
        // The 72 is a literal and the slabs follow LordX, so moving LordX would not move the
        // carpet.
        Carpet(ground, 72, 0, 48, 112);
    }

    /// <summary>What the moths have left of a royal carpet. Warnings are red, so it is not.</summary>
    void Carpet(Canvas ground, int x, int y, int width, int height)
    {
        for (int j = 0; j < height; j++)
            for (int i = 0; i < width; i++)
            {
                int rim = Math.Min(i, width - 1 - i);
                // Skipped pixels leave the floor as it was. Since && binds before ||, moth holes
                // may fall anywhere, but the loss of every third pixel is confined to the side
                // columns and the last two rows, as a fringe.
                if (Noise.Smooth(x + i, y + j, 6, 7) > 0.78f || (rim == 0 || j > height - 3) && (x + i + y + j) % 3 == 0) continue;
                // The stripe is found by distance from the centre plus row: with a width of 48 it
                // passes row 24 at the centre and row 14 ten pixels aside, which makes chevrons
                // pointing down the carpet.
                Rgba colour = rim is 2 or 3 ? Gold[3] : rim > 8 && (Math.Abs(i - width / 2) + j) % 24 is 0 or 1 ? Purple[1] : Purple[2];
                ground[x + i, y + j] = Faded(colour, 0.55f, 2);
            }
    }

    const string Skull = """
        .56664.
        5666664
        5006005
        5066005
        .56165.
        .50505.
        """;

    const string Crown = """
        ..5..6..5...
        ..55.66.54..
        ..555665544.
        ..566666554.
        ..444444443.
        """;

    /// <summary>
    /// Eight wide, so Wall draws it at x - 4 to centre it in the coffin.
    /// </summary>
    const string Dead = """
        ..5664..
        ..6006..
        ..5665..
        ...44...
        .566654.
        .606064.
        .566654.
        .606064.
        ..5654..
        ..4.43..
        ..5.54..
        ..5.54..
        ..4.43..
        """;

    const string Sword = """
        ...11...
        ...16...
        .111111.
        .666666.
        ...16...
        ...16...
        ...16...
        ...16...
        ...16...
        ...16...
        ...16...
        ...16...
        ...16...
        ....6...
        """;
}
