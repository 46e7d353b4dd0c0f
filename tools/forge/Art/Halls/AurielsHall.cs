/*
 * Paints the wall and floor of one hall, on the kit of SunlessCathedral. Wall sets two narrow
 * windows beside a round, broken one; Ground lays its light on the floor in faded colours and
 * strews shards over it. Both take their glass from panes, so a change there shows on wall and
 * floor alike.
 */
namespace Forge.Art;

/// <summary>The great window through which Auriel fell, and its glass.</summary>
sealed class AurielsHall() : Hall(new SunlessCathedral())
{
    static readonly Ramp[] panes = [Red, Gold, Blue, Violet, Gold, Green];

    protected override void Wall(Canvas wall)
    {
        foreach (int side in Sides)
        {
            int x = Middle + side * 48;
            wall.Part(Night, part => part.Plate(Kit.Wall, 2, 1, (x - 13, 48), (x - 13, 16), (x - 8, 6), (x, 1), (x + 8, 6), (x + 13, 16), (x + 13, 48)));
            // The 0.12 * i * i term rounds the top: glass starts at row 6 in the middle but at row
            // 15 for i = 9. The + 1 keeps the pane index from going below zero when side is -1.
            for (int y = 6; y < 45; y++)
                for (int i = -9; i <= 9; i++)
                    if (Math.Abs(i) < 9.5 && y > 5 + 0.12 * i * i)
                        wall[x + i, y] = i == 0 || y % 13 == 5 ? Kit.Wall[0] : panes[(y / 13 + (i > 0 ? 2 : 0) + side + 1) % panes.Length][y % 13 is 6 or 7 ? 6 : 4];
        }
        wall.Part(Night, part => part.Ball(Kit.Wall, Middle, 26, 29, 24, 1)).Part(Gold[2], part => part.Ball(Gold, Middle, 26, 25.5, 20.5));
        for (int y = 0; y < 48; y++)
            for (int x = Middle - 26; x < Middle + 26; x++)
            {
                double dx = (x + 0.5 - Middle) / 23.5, dy = (y + 0.5 - 26) / 18.5, far = double.Hypot(dx, dy), turn = Math.Atan2(dy, dx) / Math.Tau + 0.5;
                if (far > 1) continue;
                double piece = turn * 12 % 1, break1 = 0.5 + 0.4 * Noise.Smooth((float)(turn * 40), 0, 2.2f, 6);
                bool isLead = piece < 0.09 || far is > 0.58 and < 0.64 || far > 0.96;
                // The hole is tested before the lead, so the broken part swallows bars and panes
                // alike.
                bool isHole = far < break1 && turn is > 0.22 and < 0.86;
                wall[x, y] = isHole ? far > break1 - 0.07 ? Kit.Wall[7] : "fff4c8" : isLead ? Kit.Wall[0]
                    : panes[((int)(turn * 12) + (far > 0.6 ? 3 : 0)) % panes.Length][dx + dy < -0.5 ? 6 : 5];
            }
    }

    /// <summary>Its light still lies where it always fell, and in it the shards.</summary>
    protected override void Ground(Canvas ground)
    {
        Round(ground, 70, 47, at =>
        {
            double piece = at.Piece(12).Aside;
            // The colour shifts at 0.6, as in the window, and the lead ring from 0.57 to 0.62
            // hides the seam.
            int number = at.Piece(12).Number + (at.Far > 0.6 ? 3 : 0);
            if (at.Far > 0.97 || piece > 0.92 || at.Far is > 0.57 and < 0.62) return Kit.Floor[2];
            return at.Far < 0.2 ? Faded(Gold[6], 0.4f, 6) : Faded(panes[number % panes.Length][5], 0.3f, 5);
        });
        for (int i = 0; i < 34; i++)
        {
            // Steps of the golden angle keep the shards from lining up, and the root stops them
            // crowding towards the middle.
            double turn = i * 2.39996, far = 20 + 66 * Math.Sqrt(Noise.Hash(i, 5));
            int x = (int)(LordX + far * Math.Cos(turn)), y = (int)(LordY - 14 + 0.62 * far * Math.Sin(turn)), size = 2 + i % 3;
            for (int j = 0; j < size; j++) ground.Rect(x + j, y + j, size - j + 1, 1, Faded(panes[i % panes.Length][j == 0 ? 6 : 4], 0.7f, 4));
            ground.Rect(x + 1, y + size, size + 1, 1, Kit.Floor[1]);
        }
    }
}
