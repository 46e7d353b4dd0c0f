/*
 * Paints sixteen flat floor pictures, one for each kind of event room. Of wraps a drawing method:
 * it makes the canvas, lets the method fill it and names the picture. The methods share a few
 * helpers, Strew for scattered things, Stain for ragged patches and Cloth for carpets, and small
 * drawings at the end. Randomness comes from Noise with fixed seeds. Within a method the ground is
 * laid first and the things upon it later.
 */
namespace Forge.Art;

/// <summary>
/// What lies on the floor round the thing of an event room, and tells what goes on there. It is as flat as a drawing, so the things lie on
/// the floor without an outline, and their middle stays free for the sigil.
/// </summary>
sealed class EventGrounds : IArtwork
{
    /// <summary>
    /// The helpers measure from this middle, 56 and 36, so resizing the picture moves what they
    /// lay, while the places written out as numbers stay.
    /// </summary>
    const int Width = 112, Height = 72, MiddleX = Width / 2, MiddleY = Height / 2;

    static readonly int[] sides = [-1, 1];

    static readonly Ramp
        straw = new("2c2014 4a3520 6e5230 927040 b08c50 c8a866 dcc286 eedcaa"),
        parchment = new("34281c 5a4630 7e6644 a08660 bea47a d2bc94 e4d2ae f4e8cc"),
        ash = new("16141a 211e26 2d2932 3a3640 4a4650 5e5a64 78747e 98949e");

    public IEnumerable<Picture> Pictures =>
    [
        Of("campfire", Camp), Of("blood_altar", Gutters), Of("votive", Wax), Of("bell", Stage), Of("sellsword", Bivouac), Of("smith", Smithy),
        Of("stranger", Petals), Of("crowns", Carpet), Of("offering", Bowls), Of("maps", Maps), Of("egg", Nest), Of("gamble", Winnings),
        Of("mirror", Shards), Of("corruption", Veins), Of("collector", Rug), Of("riddle", Rays),
    ];

    /// <summary>
    /// The name becomes part of the picture's key. The drawing runs inside the function given to
    /// Flat, on a canvas of its own.
    /// </summary>
    static Picture Of(string name, Action<Canvas> draw) => Flat("prop.around_" + name, () =>
    {
        var canvas = new Canvas(Width, Height);
        draw(canvas);
        return canvas;
    });

    /// <summary>Strews things between two distances from the middle, from 0 to 1 at the picture's edge; the nearer ones lie in front.</summary>
    static void Strew(int count, double from, double to, int seed, Action<int, int, int> lay)
    {
        var spots = Enumerable.Range(0, count).Select(i =>
        {
            // The golden angle of 2.39996 radians keeps successive things from lining up, and the
            // noise loosens the spiral. Interpolating squares spreads them evenly over the area:
            // halfway between 0.5 and 0.95 comes out at 0.76, not 0.725.
            double turn = i * 2.39996 + 0.9 * Noise.Hash(i, seed), far = Math.Sqrt(from * from + (to * to - from * from) * Noise.Hash(i, seed, 3));
            // The 5 pixels taken off leave room for the thing itself, since lay often draws around
            // or beyond its spot.
            return (X: (int)(MiddleX + (MiddleX - 5) * far * Math.Cos(turn)), Y: (int)(MiddleY + (MiddleY - 5) * far * Math.Sin(turn)), Number: i);
        });
        // Sorted from top to bottom so that a lower, nearer thing covers those behind it. The
        // number is still the one from before the sorting, so callers can use it to choose kinds
        // and colours.
        foreach (var (x, y, number) in spots.OrderBy(spot => spot.Y)) lay(x, y, number);
    }

    /// <summary>A stain with a ragged edge.</summary>
    static void Stain(Canvas c, Ramp ramp, double radiusX, double radiusY, int seed, params int[] steps)
    {
        foreach (var (x, y) in Geometry.Area(MiddleX - radiusX, MiddleY - radiusY, MiddleX + radiusX, MiddleY + radiusY))
        {
            // The distance is 1 on the ellipse; the noise pushes it in or out, which frays the
            // edge.
            double far = double.Hypot((x + 0.5 - MiddleX) / radiusX, (y + 0.5 - MiddleY) / radiusY) + 0.4 * (Noise.Smooth(x, y, 7, seed) - 0.3);
            // Steps run from the middle outwards in bands of equal width: with five of them, 0.5
            // picks the third. Staying below 1 keeps the index inside the array, and Max keeps it
            // from going negative where the noise lowers the middle.
            if (far < 1) c[x, y] = ramp[steps[(int)(Math.Max(far, 0) * steps.Length)]];
        }
    }

    /// <summary>
    /// The position is the upper left corner of three by three pixels. One coin in four is a step
    /// brighter.
    /// </summary>
    static void Coin(Canvas c, int x, int y, int number) =>
        c.Rect(x, y, 3, 2, Gold[number % 4 == 0 ? 6 : 5]).Rect(x, y + 2, 3, 1, Gold[2]).Rect(x + 1, y, 1, 1, Gold[7]);

    /// <summary>
    /// The remainder by 3 chooses the bone, so callers pick a kind through the number: 0 a rib, 1 a
    /// long bone, 2 a short one.
    /// </summary>
    static void Gnawed(Canvas c, int x, int y, int number) => c.Text(x - 3, y - 1, number % 3 == 0 ? Rib : number % 3 == 1 ? LongBone : ShortBone, [Bone]);

    /// <summary>A rolled-out blanket with a pillow.</summary>
    static void Bedroll(Canvas c, int x, int y, Ramp cloth)
    {
        // The dark rectangle is one pixel larger than the cloth, which leaves a shadow on the
        // right and below.
        c.Rect(x, y, 13, 25, cloth[1]).Rect(x, y, 12, 24, cloth[3]).Rect(x, y + 8, 12, 1, cloth[5]).Rect(x, y + 11, 12, 1, cloth[2]).Rect(x, y + 18, 12, 1, cloth[2]);
        c.Rect(x + 1, y + 1, 10, 6, Linen[4]).Rect(x + 1, y + 1, 10, 1, Linen[6]).Rect(x + 1, y + 6, 10, 1, Linen[2]);
    }

    static void Camp(Canvas c)
    {
        // The ash comes first, so that bedrolls, logs and flakes lie on it.
        Stain(c, ash, 40, 25, 3, 1, 1, 2, 2, 3);
        Bedroll(c, 4, 18, Green);
        Bedroll(c, 95, 22, Blue);
        foreach (var (x, y, length) in new[] { (34, 63, 20), (60, 65, 18) })
            c.Tube(Wood, -1, (x, y, 2.6), (x + length, y - 1, 2.6)).Ball(Wood, x + length, y - 1, 2, 2.4, 2);
        Strew(16, 0.45, 0.8, 4, (x, y, number) => c.Rect(x, y, 2, 1, ash[number % 3 == 0 ? 6 : 4]));
    }

    /// <summary>Gutters through which much has run, and long ago: what is red and fresh on a floor would be a warning.</summary>
    static void Gutters(Canvas c)
    {
        for (int i = 0; i < 8; i++)
        {
            // The half step turns the eight gutters by 22.5 degrees, so that none runs straight
            // across or straight down.
            var (s, cos) = Math.SinCos(Math.Tau * (i + 0.5) / 8);
            double X(double far) => MiddleX + 52 * far * cos;
            double Y(double far) => MiddleY + 33 * far * s;
            // The stone edge is drawn over the full length before the channel. In a single loop
            // the next wide square would cover the channel just laid. A step of 0.01 is about half
            // a pixel, so no gap opens.
            for (double far = 0.45; far < 0.92; far += 0.01)
                c.Rect((int)X(far) - 1, (int)Y(far) - 1, 4, 4, ash[5]);
            // The gutter's number goes into the noise, so that the dried red breaks off elsewhere
            // in each.
            for (double far = 0.45; far < 0.92; far += 0.01)
                c.Rect((int)X(far), (int)Y(far), 2, 2, Noise.Smooth((float)(far * 60), i, 5, 2) > 0.35f ? (Rgba)"3c1418" : ash[1]);
            // The basin comes last and hides the blunt end of the gutter.
            c.Ball(ash, X(0.92), Y(0.92), 5, 3.6, 1).Ball(ash, X(0.92), Y(0.92), 3.4, 2.2, -3);
        }
    }

    static void Wax(Canvas c) => Strew(30, 0.5, 0.95, 7, (x, y, number) =>
    {
        // One in five is a coin instead of a candle. Of the candles, those whose number divides by
        // 3 burn, and the others show a black wick.
        if (number % 5 == 4) { Coin(c, x, y, number); return; }
        c.Ball(Bone, x, y, 4 + number % 2, 2.4, 1).Rect(x - 1, y - 3, 3, 4, Bone[6]).Rect(x + 1, y - 3, 1, 4, Bone[4]).Rect(x, y - 4, 1, 1, number % 3 == 0 ? Fire[5] : ash[1]);
    });

    /// <summary>Planks on which many have stood to ring it.</summary>
    static void Stage(Canvas c)
    {
        for (int row = 0; row < 7; row++)
            for (int x = 12 + row % 3 * 2; x < 100 - row * 5 % 4; x++)
            {
                // Planks are 7 high and 8 apart, which leaves a clear row between them. Joints
                // come every 34 pixels, and the 17 shifts them by half a length from row to row.
                int y = 12 + row * 8, joint = (x + row * 17) % 34;
                for (int j = 0; j < 7; j++)
                    c[x, y + j] = Wood[joint == 0 || j == 6 ? 1 : j == 0 ? 5 : Noise.Hash((x + row * 9) / 6, y + j, 2) < 0.25f ? 3 : 4];
                // A nail on either side of a joint, 3 pixels away from it: 31 is 3 short of the
                // next one at 34.
                if (joint is 3 or 31) c[x, y + 3] = Iron[6];
            }
    }

    static void Bivouac(Canvas c)
    {
        Bedroll(c, 10, 20, Purple);
        c.Ball(ash, 92, 34, 10, 7, -1).Ball(ash, 92, 34, 6, 4, -3);
        // Nine stones, 40 degrees apart, go over the rim of the ash and hide its edge.
        for (int i = 0; i < 9; i++) c.Ball(PlainStone, 92 + 11 * Math.Cos(Math.Tau * i / 9), 34 + 8 * Math.Sin(Math.Tau * i / 9), 2.6, 2, -1);
        c.Text(34, 58, Blade, [Steel, Leather]).Text(68, 60, Bottle, [Green]).Text(78, 56, ShortBone, [Bone]);
        Strew(7, 0.5, 0.7, 9, (x, y, number) => Coin(c, x, y, number));
    }

    static void Smithy(Canvas c)
    {
        Stain(c, ash, 50, 31, 8, 3, 2, 2, 1, 2);
        Strew(26, 0.4, 0.85, 5, (x, y, number) =>
        {
            // Of 26 things, five are horseshoes and four are steel bars; the rest is coal, and
            // some of it still glows.
            if (number % 6 == 0) c.Text(x - 3, y - 3, Horseshoe, [Iron]);
            else if (number % 6 == 3) c.Rect(x - 4, y, 9, 2, Steel[5]).Rect(x - 4, y + 2, 9, 1, Steel[2]);
            else c.Ball(Soot, x, y, 2.4, 1.8, number % 3).Rect(x, y, 1, 1, number % 5 == 1 ? Fire[4] : Soot[5]);
        });
    }

    static void Petals(Canvas c) => Strew(60, 0.35, 0.95, 11, (x, y, number) =>
    {
        // The colour changes with 3 and the whole flowers come with 7, so flowers with stems occur
        // in all three colours.
        Ramp petal = number % 3 == 0 ? Violet : number % 3 == 1 ? White : Blue;
        if (number % 7 == 0) c.Tube(Leaf, -1, (x - 5, y + 2, 0.8), (x + 3, y, 0.8)).Ball(petal, x + 4, y, 2.4, 1.9, 1).Rect(x + 4, y, 1, 1, Gold[6]);
        else c.Rect(x, y, 3, 1, petal[5]).Rect(x + 1, y + 1, 2, 1, petal[3]);
    });

    static void Carpet(Canvas c)
    {
        // The cloth has to come before the coins, which would otherwise vanish under it.
        Cloth(c, 10, 8, 92, 56, Purple, 0.76f);
        Strew(16, 0.5, 0.9, 13, (x, y, number) => Coin(c, x, y, number));
    }

    /// <summary>
    /// The last number is the noise above which the cloth has a hole, so this rug is less worn than
    /// the carpet above.
    /// </summary>
    static void Rug(Canvas c) => Cloth(c, 6, 6, 100, 60, Green, 0.84f);

    /// <summary>A carpet with a border, a pattern of lozenges and holes.</summary>
    static void Cloth(Canvas c, int left, int top, int width, int height, Ramp cloth, float whole)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                // Side counts from the left and right ends only, for the fringe, while rim counts
                // from the nearest of the four edges, for the border.
                int side = Math.Min(x, width - 1 - x), rim = Math.Min(side, Math.Min(y, height - 1 - y));
                // Holes lie where the noise exceeds whole; the width serves as seed, so cloths of
                // different widths wear differently. Leaving out every second pixel of the
                // outermost columns makes the fringe.
                if (Noise.Smooth(x, y, 8, width) > whole || side == 0 && y % 2 == 0) continue;
                // Counting the height twice makes lozenges that are twice as wide as tall: their
                // lines lie 22 pixels apart across and 11 down.
                bool isLozenge = (Math.Abs(x - width / 2) + 2 * Math.Abs(y - height / 2)) % 22 < 2;
                // The order matters, since the fringe also has a small rim and would otherwise
                // take the colour of the border.
                c[left + x, top + y] = side < 2 ? Linen[4] : rim is 4 or 5 ? Gold[4] : rim < 4 ? cloth[2] : isLozenge ? cloth[5] : cloth[3];
            }
    }

    static void Bowls(Canvas c)
    {
        Cloth(c, 16, 12, 80, 48, Blue, 0.8f);
        foreach (var (x, y, ramp) in new[] { (12, 30, Gold), (100, 30, Gold), (22, 58, Green), (90, 58, Violet) })
            c.Ball(Rust, x, y, 7, 5, 1).Ball(Soot, x, y - 0.5, 5, 3.2, -2).Ball(ramp, x, y, 3.6, 2, 1);
    }

    static void Maps(Canvas c)
    {
        foreach (var (x, y, width, height, ink) in new[] { (4, 14, 30, 22, Blue), (76, 8, 32, 22, Green), (14, 44, 34, 22, Rust), (66, 44, 30, 20, Blue) })
        {
            // The shadow, one pixel down and to the right, comes before the sheet. A light left
            // edge and a dark right one make the sheet seem to curl.
            c.Rect(x + 1, y + 1, width, height, parchment[1]).Rect(x, y, width, height, parchment[5]).Rect(x, y, 2, height, parchment[7]).Rect(x + width - 2, y, 2, height, parchment[3]);
            for (int i = 4; i < width - 4; i++)
            {
                // The coast stays between a quarter and three quarters of the height if the noise
                // stays between 0 and 1. The sheet's own position feeds the noise, so the four
                // maps differ.
                int coast = (int)(height * (0.25 + 0.5 * Noise.Smooth(i, y, 6, x)));
                c.Rect(x + i, y + coast, 1, 1, ink[2]);
                if (i % 4 == 0) c.Rect(x + i, y + height - 4 - i % 3, 2, 1, parchment[2]);
            }
            c.Text(x + width - 9, y + 3, "2...2\n.2.2.\n..2..\n.2.2.\n2...2", [ink]);
        }
        c.Tube(parchment, 1, (50, 12, 2.4), (66, 15, 2.4)).Rect(57, 11, 2, 6, Rust[4]);
    }

    /// <summary>Straw, and what its mother brought.</summary>
    static void Nest(Canvas c)
    {
        Stain(c, straw, 40, 26, 6, 1, 1, 2, 2, 1);
        for (int i = 0; i < 260; i++)
        {
            // The straws follow the golden angle round the middle and stay at least half way out,
            // which keeps the centre free.
            double turn = i * 2.39996, far = 0.5 + 0.42 * Noise.Hash(i, 2);
            var (s, cos) = Math.SinCos(turn);
            double x = MiddleX + 48 * far * cos, y = MiddleY + 32 * far * s, lean = 0.5 * (Noise.Hash(i, 7) - 0.5), length = 3 + 3 * Noise.Hash(i, 9);
            // A straw lies across the line to the middle, since (s, -cos) is at right angles to
            // (cos, s); together they wind into a nest. Lean moves one end by up to a pixel, so
            // that they do not look combed.
            c.Tube(straw, i % 4 - 1, (x + length * s * 1.4, y - length * cos * 0.8 + 4 * lean, 0.7), (x - length * s * 1.4, y + length * cos * 0.8, 0.7));
        }
        foreach (var (x, y, number) in new[] { (12, 16, 0), (98, 20, 1), (20, 60, 1), (92, 58, 0), (57, 66, 2), (8, 42, 2) }) Gnawed(c, x, y, number);
    }

    static void Winnings(Canvas c)
    {
        Cloth(c, 14, 10, 84, 52, Green, 0.9f);
        Strew(44, 0.4, 0.98, 15, (x, y, number) =>
        {
            // Numbers 5, 16, 27 and 38 become dice with two pips; the other forty are coins.
            if (number % 11 == 5) c.Rect(x, y, 5, 5, Bone[6]).Rect(x, y + 5, 5, 1, Bone[2]).Rect(x + 1, y + 1, 1, 1, Night).Rect(x + 3, y + 3, 1, 1, Night);
            else Coin(c, x, y, number);
        });
    }

    static void Shards(Canvas c) => Strew(46, 0.3, 0.95, 17, (x, y, number) =>
    {
        int size = 2 + number % 4;
        // Each row is a pixel shorter and a pixel further along, to the right for odd numbers and
        // to the left for even ones. The brightest row is the broken edge that catches the light.
        for (int j = 0; j < size; j++) c.Rect(x + j * (number % 2 * 2 - 1), y + j, size - j + 1, 1, j == 0 ? Glass[7] : Glass[3 + number % 3]);
        c.Rect(x, y + size, size, 1, Violet[1]);
    });

    static void Veins(Canvas c)
    {
        for (int i = 0; i < 13; i++)
        {
            // The noise moves a vein by at most 0.6 of the space to the next, so they stay in
            // order round the middle.
            double turn = Math.Tau * (i + 0.6 * Noise.Hash(i, 3)) / 13, reach = 0.72 + 0.24 * Noise.Hash(i, 5);
            (double, double) At(double far, double bend) => (MiddleX + 54 * far * Math.Cos(turn + bend), MiddleY + 34 * far * Math.Sin(turn + bend));
            // A vein runs from a over the bent knee b to its tip d, and a side branch leaves the
            // knee for e.
            var (a, b, d, e) = (At(0.34, 0), At(reach * 0.6, 0.2 * (i % 3 - 1)), At(reach, 0), At(reach * 0.95, 0.26));
            // Both tubes are drawn in soot first and then, much thinner, in violet, which leaves a
            // dark rim around the glow.
            foreach (var (ramp, tone, thick) in new[] { (Soot, -2, 2.4), (Violet, 0, 1.0) })
                c.Tube(ramp, tone, (a.Item1, a.Item2, 1.2 * thick), (b.Item1, b.Item2, thick), (d.Item1, d.Item2, 0.5 * thick))
                    .Tube(ramp, tone, (b.Item1, b.Item2, thick), (e.Item1, e.Item2, 0.5 * thick));
        }
    }

    /// <summary>Four lines in the floor, one to each fire.</summary>
    static void Rays(Canvas c)
    {
        // Colour is the outermost loop so that all dark strokes lie below all gold ones. The gold
        // is a pixel narrower, so the dark shows on the right and below.
        foreach (var (colour, size) in new[] { (ash[1], 3), (Gold[3], 2) })
            foreach (int side in sides)
                foreach (int way in sides)
                    for (double far = 0.26; far < 1; far += 0.01)
                    {
                        int x = (int)(MiddleX + side * 52 * far), y = (int)(MiddleY + way * 33 * far);
                        // Both passes ask the noise at the same place, so the dark stroke and the
                        // gold one break off together.
                        if (Noise.Smooth(x, y, 6, 3) < 0.85f) c.Rect(x, y, size, size, colour);
                    }
        foreach (var (x, y) in Geometry.Area(16, 6, 96, 66))
        {
            double far = double.Hypot((x + 0.5 - MiddleX) / 36, (y + 0.5 - MiddleY) / 23);
            // Far is 1 on the ellipse through the four lines. The outer half of this thin band is
            // gold and the inner half dark, and it is worn by the same noise as the lines.
            if (far is > 0.92 and < 1 && Noise.Smooth(x, y, 6, 3) < 0.85f) c[x, y] = far > 0.96 ? Gold[3] : ash[1];
        }
    }

    const string LongBone = """
        55....66
        .666666.
        45....54
        """;

    const string ShortBone = """
        6..5.
        .66..
        ..665
        ..5..
        """;

    const string Rib = """
        .5666..
        6....6.
        .566..5
        5...6..
        """;

    /// <summary>
    /// The digits are steps of the one ramp that is passed along, and the lower end stays open.
    /// </summary>
    const string Horseshoe = """
        .5665.
        56..45
        6....4
        5....4
        .5..4.
        """;

    /// <summary>
    /// Digits take their colour from the first ramp, Steel, and letters from the second, Leather,
    /// so the caller has to pass both in this order.
    /// </summary>
    const string Blade = """
        ..a..............
        abba6666666666666
        ..a..4444444444..
        """;

    const string Bottle = """
        .344..
        3456554
        .344..
        """;
}
