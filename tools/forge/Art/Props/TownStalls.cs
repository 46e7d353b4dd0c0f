/*
 * Draws five stalls that differ only in their roof and their wares. Stall sets up posts, crossbar,
 * wares and lamp on one canvas and then runs the roof it was given, either Cloth or Shingles. The
 * roof has to come last, because it covers the tops of the posts and the upper edge of what hangs
 * below. The constants for ridge and hem tie the two halves together.
 */
namespace Forge.Art;

/// <summary>The roofs under which the people of the town work, each with a lamp and with what is made or sold there. One walks between their posts.</summary>
sealed class TownStalls : IArtwork
{
    const int Width = 64, Height = 50, Ridge = 1, Hem = 17;

    /// <summary>
    /// The number before each ware is its left column on the canvas. Wares have to keep clear of
    /// the lamp, which takes columns 29 to 35, and of the posts centred on 7 and 57.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        Stall("blacksmith", part => Shingles(part), (9, Horseshoe, [Iron]), (44, Tools, [Wood, Steel])),
        Stall("alchemist", part => Cloth(part, Green, Linen), (9, Herbs, [Leaf, Violet]), (45, Garlic, [Linen, Leaf])),
        Stall("herald", part => Cloth(part, Red, Linen), (9, Scroll, [Linen, Red]), (46, Horn, [Gold])),
        Stall("tailor", part => Cloth(part, Violet, Gold), (9, Spools, [Red, Blue, Gold]), (45, Scarf, [Red, Gold])),
        Stall("merchant", part => Cloth(part, Blue, Linen), (9, Sausages, [Rust]), (45, Pans, [Clay, Iron])),
    ];

    static Picture Stall(string trade, Action<Canvas> roof, params (int X, string Text, Ramp[] Ramps)[] wares) => Standing("prop.town_stall_" + trade, () =>
    {
        var stall = new Canvas(Width, Height);
        // The posts start four rows above the hem, hidden by the roof, and their length of 50 - 17
        // = 33 is written into the profile, so it follows the constants.
        foreach (int x in new[] { 5, Width - 9 })
            stall.Part(Night, part => part.Turn(Wood, x + 2, Hem - 4, $"4*{Height - Hem} 6+ 8 8-"));
        stall.Part(Night, part => part.Rect(6, Hem + 1, Width - 12, 1, Wood[4]).Rect(6, Hem + 2, Width - 12, 1, Wood[2]));
        // Wares hang from row 20, just under the bar. A cloth reaches down to row 21 in the middle
        // of each strip and hides a little of them; shingles end at row 18.
        foreach (var (x, text, ramps) in wares) stall.Part(Night, part => part.Text(x, Hem + 3, text, ramps));
        stall.Part(Night, part => part.Rect(Width / 2, Hem + 2, 1, 3, Iron[3]).Text(Width / 2 - 3, Hem + 5, Lamp, [Fire, Iron]));
        return stall.Part(Night, roof).Trim();
    });

    /// <summary>It falls forward: light on its ridge, dark below the fold, and every strip ends in a round hem.</summary>
    static void Cloth(Canvas canvas, Ramp one, Ramp other)
    {
        const int Strip = 7;
        for (int x = 1; x < Width - 1; x++)
        {
            // The seven columns of a strip end at rows 18, 20, 21, 21, 21, 20 and 18, which makes
            // the round hem.
            int across = (x - 1) % Strip, hem = Hem + (across is 0 or Strip - 1 ? 1 : across is 1 or Strip - 2 ? 3 : 4);
            // The 62 columns make nine strips, the last only six wide, so both ends of the roof
            // show the first colour.
            Ramp ramp = (x - 1) / Strip % 2 == 0 ? one : other;
            for (int y = Ridge + (x < 3 || x > Width - 4 ? 1 : 0); y <= hem; y++)
            {
                // Row 14 is the bright fold, with the darkest rows right above it. As the first
                // match wins, the hem's shade applies only below the fold.
                int step = y < 3 ? 6 : y < 7 ? 5 : y < 12 ? 4 : y < 14 ? 3 : y == 14 ? 6 : y == hem ? 3 : 5;
                // The right column of a strip and the right quarter of the roof each take off one
                // step; the lowest sum is 3 - 1 - 1 = 1, the floor that Max holds.
                canvas[x, y] = ramp[Math.Max(1, step - (across == Strip - 1 ? 1 : 0) - (x > Width * 3 / 4 ? 1 : 0))];
            }
        }
    }

    static void Shingles(Canvas canvas)
    {
        for (int y = Ridge; y < Hem + 2; y++)
            for (int x = 1 + (Hem - y) / 6; x < Width - 1 - (Hem - y) / 6; x++)
            {
                int course = y / 4, place = x + 3 * (course % 2);
                float roll = Noise.Hash(place / 6, course, 4);
                int step = y % 4 == 3 || place % 6 == 0 ? 2 : y % 4 == 0 ? 5 : roll < 0.2f ? 3 : 4;
                // Moss is chosen before anything else, so it also grows over joints and the ridge,
                // but only in the upper two rows of a course.
                canvas[x, y] = roll > 0.88f && y % 4 < 2 ? Moss[5] : Wood[y == Ridge ? 6 : step];
            }
    }

    const string Lamp = """
        .eeeee.
        .d567d.
        .d677d.
        .d576d.
        .eeeee.
        ...d...
        """;

    const string Horseshoe = """
        .555.
        55.54
        5...4
        5...4
        54.44
        """;

    const string Tools = """
        ..2...2..2
        ..5..ff..5
        ..5.feed.5
        fff..5...5
        eed..5..ff
        .....5..ed
        """;

    const string Herbs = """
        .2..2..2.
        454.5.454
        545454545
        4545.4f54
        .4f4.4544
        ..4..f.4.
        """;

    const string Garlic = """
        ..e...e..
        .565.565.
        56655665.
        .444.444.
        ..e...e..
        .565.565.
        .4444444.
        """;

    const string Scroll = """
        6666666
        5ccccc4
        5555554
        5cccc54
        5555554
        5ccccc4
        4444444
        """;

    const string Horn = """
        .......66
        .....6655
        ...66554.
        6665544..
        .55544...
        """;

    const string Spools = """
        555.eee.EEE
        6.5.f.e.F.E
        555.eee.EEE
        444.ddd.DDD
        444.ddd.DDD
        """;

    const string Scarf = """
        555.555.
        565.454.
        565.454.
        fff.454.
        565.eee.
        565.454.
        e.e.454.
        ....e.e.
        """;

    const string Sausages = """
        .5...6...5
        65..65..65
        54..54..54
        5..65..65.
        44.54..54.
        .44.4444..
        """;

    const string Pans = """
        ..e....e.
        ..e....e.
        .565..fff
        56554.eee
        55544.edd
        .444...d.
        """;
}
