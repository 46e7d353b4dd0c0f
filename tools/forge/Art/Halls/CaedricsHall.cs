/*
 * Dresses the wall and floor of one hall, on the kit of FallenCitadel. Wall hangs two banners on
 * each side and sets crossed swords behind a shield; Ground lays a worn carpet first and then a
 * round star over it. Sun and Crown are digit drawings that Wall prints in Gold.
 */
namespace Forge.Art;

/// <summary>The arms of a knight who kept his oath for too long.</summary>
sealed class CaedricsHall() : Hall(new FallenCitadel())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
            foreach (int away in new[] { 36, 58 })
            {
                int x = Middle + side * away;
                wall.Part(Night, part => part.Tube(Gold, 0, (x - 9, 5, 1.2), (x + 9, 5, 1.2)))
                    .Part(Night, part => part.Plate(away == 36 ? Red : Purple, 3, 0, (x - 8, 7), (x + 8, 7), (x + 8, 40), (x + 3, 36), (x, 44), (x - 4, 38), (x - 8, 42)))
                    .Text(x - 4, 15, Sun, [Gold]);
            }
        // The swords go first so that the shield covers the place where they cross.
        wall.Sword(Middle + 21, 7, 122, 46, Steel, Gold).Sword(Middle - 21, 7, 58, 46, Steel, Gold);
        wall.Part(Night, part => part.Plate(Gold, 2, 0, (54, 8), (90, 8), (90, 26), (84, 38), (72, 47), (60, 38), (54, 26)))
            .Part(Gold[1], part => part.Plate(Blue, 2, -1, (57, 11), (72, 11), (72, 43), (62, 36), (57, 25)).Plate(White, 2, 0, (72, 11), (87, 11), (87, 25), (82, 36), (72, 43)))
            .Part(Night, part => part.Text(65, 19, Crown, [Gold]));
    }

    /// <summary>A star of marble under him, and a cloth for the steps of an honoured guest.</summary>
    protected override void Ground(Canvas ground)
    {
        for (int y = 0; y < GroundHeight; y++)
            for (int x = 76; x < 116; x++)
            {
                // Zero at both edges of the 40 wide cloth, so the border mirrors itself, with gold
                // at 2 and 3.
                int rim = Math.Min(x - 76, 115 - x);
                // Where the noise is high the floor stays as it was, which wears holes in the
                // cloth.
                if (Noise.Smooth(x, y, 7, 12) > 0.82f) continue;
                ground[x, y] = Faded(rim < 1 ? Blue[1] : rim is 2 or 3 ? Gold[4] : (Math.Abs(x - LordX) + y) % 20 < 2 ? Blue[3] : Blue[2], 0.5f, 3);
            }
        Round(ground, 70, 46, at =>
        {
            double point = at.Piece(8).Aside, small = at.Piece(8, 0.5).Aside;
            bool isLeft = (at.Turn * 8 + 1) % 1 < 0.5;
            // The first match wins, so the rings come before the points and large points cover
            // small ones. A large point narrows as Far grows: its limit is 0.52 at Far 0.4 and
            // 0.02 at 0.8, just inside the ring at 0.81.
            return at.Far switch
            {
                > 0.96 => Kit.Floor[1],
                > 0.84 => at.Piece(32).Number % 2 == 0 ? Kit.Floor[6] : Faded(Purple[3], 0.6f, 3),
                > 0.81 => Kit.Floor[1],
                < 0.12 => Faded(Gold[5], 0.55f, 5),
                _ when point < 1.02 - at.Far / 0.8 => Kit.Floor[isLeft ? 6 : 4],
                _ when small < 1 - at.Far / 0.6 => Faded(Gold[isLeft ? 5 : 3], 0.4f, 4),
                _ => Kit.Floor[2],
            };
        });
    }

    const string Sun = """
        .5..6..5
        ..5665..
        .566765.
        66677666
        .566665.
        ..5665..
        .5..5..5
        """;

    const string Crown = """
        6..6.7.6..6..
        66.66766.65..
        6666676665...
        5666666654...
        44444444443..
        .............
        """;
}
