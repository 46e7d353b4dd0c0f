/*
 * Paints a furnace face on the wall and a cracked round floor with chains, using the Cinderdeep
 * kit. Wall works from back to front: horns and posts, the iron plate, then eyes, fire and teeth.
 * Ground paints the round floor first and lays the chains over it through Trodden.
 */
namespace Forge.Art;

/// <summary>The mouth of the furnace that Vharzul feeds, and his broken chains.</summary>
sealed class VharzulsHall() : Hall(new Cinderdeep())
{
    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
        {
            double X(double aside) => Middle + side * aside;
            // The horns go first because the iron plate has to cover their roots. Their tips end
            // at row -4, beyond the top of the picture.
            wall.Part(Night, part => part.Tube(Bone, -1, (X(24), 14, 6), (X(40), 12, 5), (X(52), 2, 3), (X(54), -4, 1)));
            wall.Part(Night, part => part.Tube(Iron, -1, (X(62), 47, 4), (X(62), 16, 4)).Ball(Iron, X(62), 14, 6, 5)).Ball(Fire, X(62), 9, 3, 5, 1);
        }
        wall.Part(Night, part => part.Plate(Iron, 5, 0, (36, 47), (34, 24), (42, 8), (60, 2), (84, 2), (102, 8), (110, 24), (108, 47)));
        foreach (int side in Sides)                                              // eyes below an iron brow
        {
            double X(double aside) => Middle + side * aside;
            wall.Part(Night, part => part.Plate(Fire, 0, 2, (X(7), 18), (X(25), 11), (X(23), 19), (X(11), 21)));
        }
        wall.Part(Night, part => part.Plate(Fire, 7, 1, (45, 47), (42, 30), (54, 25), (90, 25), (102, 30), (99, 47)));
        // The teeth follow the fire they stand against. They are 7 wide and 8 apart, and alternate
        // in length; the lower row is shifted by 3, so its points fall between the upper ones.
        for (int i = 0; i < 7; i++)
            wall.Part(Night, part => part.Plate(Iron, 1, 1, (45 + i * 8, 24), (52 + i * 8, 24), (48.5 + i * 8, 32 + (i % 2) * 2)));
        for (int i = 0; i < 6; i++)
            wall.Part(Night, part => part.Plate(Iron, 1, 0, (48 + i * 8, 48), (55 + i * 8, 48), (51.5 + i * 8, 41 - (i % 2) * 2)));
    }

    protected override void Ground(Canvas ground)
    {
        Round(ground, 62, 42, at =>
        {
            // The distance from the border between two pieces, scaled by Far so that cracks do not
            // widen outwards: at Far 0.5 they glow where Aside is above 0.9, at 0.25 above 0.8.
            // The noise bends them.
            double vein = Math.Abs(at.Piece(9, 1.6 * Noise.Smooth(at.X, at.Y, 11, 4)).Aside - 1) * at.Far * 10;
            return at.Far > 0.93 ? Kit.Floor[1] : at.Far > 0.82 ? Kit.Floor[at.Piece(18).Aside > 0.85 ? 1 : 5] : at.Far > 0.79 ? Kit.Floor[1]
                : vein < 0.5 ? Faded(Fire[2], 0.7f, 2) : vein < 1 ? Kit.Floor[1] : Kit.Floor[3];
        });
        Trodden(ground, 0.7f, chains =>
        {
            // The second chain of each pair mirrors the first, x against 192 - x. Even links are
            // drawn wide and odd ones small, as if seen edge on.
            foreach (var (x, y, dx, dy, links) in new[] { (20, 4, 6, 5, 7), (172, 4, -6, 5, 7), (8, 112, 8, -3, 5), (184, 112, -8, -3, 5) })
                for (int i = 0; i < links; i++)
                    chains.Part(Iron[0], part => part.Ball(Iron, x + dx * i, y + dy * i, i % 2 == 0 ? 4.4 : 2.6, i % 2 == 0 ? 3 : 2.6))
                        .Rect(x + dx * i - 1, y + dy * i, 3, 1, Iron[1]);
        });
    }
}
