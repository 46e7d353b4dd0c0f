/*
 * Draws five houses and two pines. House turns each row of the Pictures table into three pictures
 * that share the house's number: the building, its lit panes and its smoke. The building and the
 * panes use canvases of one size and the same offsets, so the two match pixel for pixel when laid
 * together. Within a building the order counts: Wall comes first, windows and door go on top of
 * it, then the chimney, and Roof last.
 */
namespace Forge.Art;

/// <summary>
/// The houses around the town's yard. What shines through their windows is a picture of its own, which no shadow darkens, and so is the
/// smoke of whoever is at home.
/// </summary>
sealed class TownHouses : IArtwork
{
    /// <summary>
    /// Each ramp holds eight colours from dark to light, so a step has to stay within 0 to 7; the
    /// sums in Roof reach from 1 to 6.
    /// </summary>
    static readonly Ramp
        clay = new("160c12 2e161c 4e2426 70362e 8c4a3a a4624a bc8060 dcb08c"),
        slate = new("0e101a 1a1e2c 2a3042 3c445a 505a72 68748c 8894aa b4c0d0"),
        thatch = new("1a1210 34261e 54402c 765c3c 94784c b09460 ccb47c e8d8a8"),
        plaster = new("1c1418 382a2c 5a4642 7c6458 9a806c b49c82 ccb89c e6dac0"),
        timber = new("140c10 26161a 3e2622 583830 70483a 8a5e48 a87a5c cca484");

    const int Eaves = 3, Foot = 4, SmokeWidth = 20, SmokeHeight = 40, SmokeFrames = 8;

    /// <summary>
    /// Windows, door and chimney are columns counted from the wall's left edge, not the canvas's:
    /// window 8 of house 1 lands at 3 + 8 = 11. A window takes ten columns and the door eleven, and
    /// the numbers here must keep them apart.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        .. House(1, clay,   width: 72, wall: 26, roof: 24, windows: "8 50", dark: "21", door: 35, chimney: 54),
        .. House(2, slate,  width: 46, wall: 34, roof: 20, windows: "5 32",    dark: "",   door: 18, chimney: 10),
        .. House(3, thatch, width: 60, wall: 22, roof: 26, windows: "42",      dark: "8",  door: 25, chimney: 16),
        .. House(4, slate,  width: 84, wall: 28, roof: 26, windows: "8 56 69", dark: "22", door: 38, chimney: 66),
        .. House(5, clay,   width: 40, wall: 24, roof: 22, windows: "26",      dark: "",   door: 8,  chimney: 28),
        Standing("prop.town_pine_1", () => Pine(26, 44)),
        Standing("prop.town_pine_2", () => Pine(20, 32)),
    ];

    static IEnumerable<Picture> House(
        int number, Ramp cover, int width, int wall, int roof, string windows, string dark, int door, int chimney)
    {
        // The eight extra rows are seven above the roof and one between roof and wall. House 1
        // gets 72 + 6 = 78 by 26 + 24 + 8 = 58.
        int full = width + 2 * Eaves, height = wall + roof + 8;
        yield return Standing($"prop.town_house_{number}", () =>
        {
            var house = new Canvas(full, height);
            Wall(house, Eaves, roof + 8, width, wall);
            // Row roof + 13 is row 5 of the wall, right under the beam in rows 3 and 4. The panes,
            // 8 by 7, fill the hole in the frame, hence the shift by one.
            foreach (int x in Columns(dark).Concat(Columns(windows)))
                house.Text(Eaves + x, roof + 13, Frame, [timber]).Text(Eaves + x + 1, roof + 14, Panes, [slate]);
            // Planks has fifteen rows, so the door ends on the canvas's last row.
            Door(house, Eaves + door, height - 15);
            house.Part(Night, part => part.Block(Stone, Eaves + chimney, 1, 8, 2, 14));
            return house.Part(Night, part => Roof(part, cover, full, roof));
        });
        yield return Standing($"prop.town_house_{number}_light", () =>
        {
            var light = new Canvas(full, height);
            foreach (int x in Columns(windows)) light.Text(Eaves + x + 1, roof + 14, Panes, [Fire]);
            return light;
        });
        // The first number is where the house's middle lies, counted from the left edge of a smoke
        // canvas centred on the chimney: for house 1, 10 + 39 - 61 = -12.
        yield return new Picture($"prop.town_house_{number}_smoke", () => new(
            [.. Enumerable.Range(0, SmokeFrames).Select(Smoke)], SmokeWidth / 2 + full / 2.0 - (Eaves + chimney + 4), 2 - height)) { Rate = 6, Loops = true };
    }

    /// <summary>Puffs that rise from a chimney, one after the other, and grow thin.</summary>
    static Canvas Smoke(int frame)
    {
        const int Puffs = 8;
        var smoke = new Canvas(SmokeWidth, SmokeHeight);
        foreach (int puff in Enumerable.Range(0, Puffs))
        {
            // A puff climbs an eighth of the way in one cycle and ends where the next one began,
            // so the loop has no jump. The radius swells from 1.8 to 5.6 and shrinks back; Min
            // keeps the sine from turning negative near the top.
            double risen = ((double)frame / SmokeFrames + puff) / Puffs, r = 1.8 + 3.8 * Math.Sin(Math.PI * Math.Min(1, risen * 1.1));
            smoke.Ball(Soot, SmokeWidth / 2 + 6 * risen * Math.Sin(4 * risen + 0.4), SmokeHeight - 3 - (SmokeHeight - 8) * risen, r, 0.9 * r, 3);
        }
        return smoke;
    }

    /// <summary>
    /// An empty text gives no columns at all, which is how a house goes without dark windows;
    /// anything but numbers between the spaces throws.
    /// </summary>
    static IEnumerable<int> Columns(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);

    /// <summary>Rows of tiles that close in towards the ridge; the left side takes the moon's light.</summary>
    static void Roof(Canvas canvas, Ramp cover, int width, int height)
    {
        for (int j = 0; j < height; j++)
        {
            // The edge moves in by one column every three rows going up: a roof of 24 rows starts
            // 8 columns in at the ridge and 1 at the bottom.
            int inset = 1 + (height - 1 - j) / 3, course = j / 4, down = j % 4;
            for (int x = inset; x < width - inset; x++)
            {
                bool isJoint = (x + 3 * course) % 6 == 0 && down > 0;
                int step = down == 0 ? 5 : down == 3 || isJoint ? 3 : 4;
                // The hash is taken per tile, not per pixel, so a darker tile is dark as a whole.
                if (Noise.Hash((x + 3 * course) / 6, course, width) < 0.2f) step--;
                // The shadow on the right shifts by half a tile on every other course, so its edge
                // is stepped like the joints.
                if (x - 3 * (course % 2) > width * 4 / 5) step--;
                if (j == 0) step = 6;
                canvas[x, 7 + j] = cover[step];
            }
        }
    }

    static void Wall(Canvas canvas, int x, int y, int width, int height)
    {
        for (int j = 0; j < height; j++)
            for (int i = 0; i < width; i++)
            {
                bool isFoot = j >= height - Foot, isPost = i % 14 is 0 or 1 || i >= width - 2, isBeam = j is 3 or 4 || j == height - Foot - 1;
                // The first case that fits wins: the stone foot cuts off the posts, and the three
                // dark rows under the eaves hide their tops.
                canvas[x + i, y + j] =
                    isFoot ? Stone[(i + 3 * (j & 1)) % 7 == 0 ? 2 : j == height - 1 ? 2 : 4]
                    : j < 3 ? timber[1]
                    : isPost || isBeam ? timber[i % 14 == 0 || j == 3 ? 4 : 3]
                    : plaster[Noise.Hash(i / 3, j / 2, width) < 0.12f ? 4 : i > width * 3 / 4 ? 4 : 5];
            }
    }

    static void Door(Canvas canvas, int x, int y) => canvas.Text(x, y, Planks, [timber, Iron]);

    static Canvas Pine(int width, int height)
    {
        var tree = new Canvas(width, height);
        tree.Part(Night, part => part.Rect(width / 2 - 1, height - 7, 3, 6, timber[3]));
        // From the lowest and widest tier up, so that each tier overlaps the one beneath it.
        for (int tier = 3; tier >= 0; tier--)
        {
            float top = 1 + tier * (height - 14) / 4f, half = (width / 2f - 1) * (0.42f + 0.19f * tier), deep = height / 3f;
            tree.Part(Night, part =>
            {
                for (int j = 0; j < deep; j++)
                    for (int x = 0; x < width; x++)
                    {
                        // Runs from -1 to 1 between the edges of the tier at this row. The + 2
                        // gives the topmost row some width and keeps the division from hitting
                        // zero.
                        float across = (x + 0.5f - width / 2f) / (half * (j + 2) / deep), ragged = 0.2f * Noise.Hash(x, tier, 33);
                        if (MathF.Abs(across) > 1 - (j > deep - 3 ? ragged * 2 : 0)) continue;
                        part[x, (int)top + j] = Palette.Leaf[across < -0.35f ? 4 : across > 0.4f ? 2 : 3 - (j > deep - 4 ? 1 : 0)];
                    }
            });
        }
        return tree.Trim();
    }

    const string Frame = """
        3333333333
        3........2
        3........2
        3........2
        3........2
        3........2
        3........2
        3........2
        3222222222
        4444444444
        """;

    const string Panes = """
        56616655
        56717665
        67717766
        11111111
        67717665
        56616655
        55515554
        """;

    const string Planks = """
        ..2222222..
        .255544432.
        25445443432
        25445443432
        25445443432
        25445443432
        25445443432
        25445443432
        2544544343g
        2544544343f
        25445443432
        25445443432
        25445443432
        25445443432
        25445443432
        """;
}
