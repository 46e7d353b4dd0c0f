/*
 * Supplies the town's tiles: a Kit of colours and painters, and the list of pictures made from it.
 * Pictures passes the Kit to the shared floor and wall painters, replaces one broken wall with an
 * ivy-grown one, and adds grass tiles under keys of their own. Cobbles underlies both the Kit's
 * floors and the greens, so a change to it shows in both. The strings at the end are pixel
 * drawings that Text or Faces turn into colour.
 */
namespace Forge.Art;

/// <summary>The town: cobbles under half-timbered walls, and roof tiles along their tops.</summary>
sealed class Emberhold : IPlace
{
    /// <summary>
    /// Ramps hold eight colours from dark to light, and drawings pick them by step, so a change of
    /// order would turn light into shadow.
    /// </summary>
    static readonly Ramp
        tiles = new("160c12 2e161c 4e2426 70362e 8c4a3a a4624a bc8060 dcb08c"),
        plaster = new("1c1418 382a2c 5a4642 7c6458 9a806c b49c82 ccb89c e6dac0"),
        timber = new("140c10 26161a 3e2622 583830 70483a 8a5e48 a87a5c cca484");

    static readonly Ramp
        stones = new("26242a 3c393f 504c50 605b5e 6b6668 797375 8b8584 a8a29c"),
        grass = new("1c241c 2c3a2a 3e4f36 526642 627848 768c54 94a86c c0cc94"),
        blossom = new("4a3040 806070 b08090 d8a8a8 f0c8b8 fff0d8 ffffff ffffff");

    public string Key => "tile.kit_hub";

    /// <summary>
    /// The eight floors share one layout of stones and differ only in the wear laid on top, so that
    /// any of them can lie beside any other.
    /// </summary>
    public Kit Kit { get; } = new()
    {
        Floor = stones,
        Wall = plaster,
        Growth = timber,
        Floors =
        [
            s => Cobbles(s),
            s => Cobbles(s).Lay(Wear.Nick, 9, 9),
            s => Cobbles(s).Lay(Wear.Dust, 3, 5),
            s => Cobbles(s).Lay(Wear.Chip, 5, 4),
            s => Cobbles(s).Lay(Wear.Grit, 4, 4),
            s => Cobbles(s).Lay(Wear.Pebbles, 1, 3),
            s => Cobbles(s).Lay(Wear.Dust, 8, 9),
            s => Cobbles(s).Lay(Wear.Pits, 3, 3),
        ],
        Face = Faces.On(Faces.Written(Framework), "", LitWindow, Shutters, Fire),
        Rim = new((_, at) => at.Edge ? tiles[1] : tiles[at.Along % 4 == 0 ? 2 : at.Step]),
        Column = _ => LampPost(),
        Mood = new("b09a90", 0.5f, 0.4f, "ffa858"),
    };

    /// <summary>
    /// The shared wall_hole_2 is filtered out because the next entry supplies the same key with
    /// ivy; without the filter the key would come twice. Greens without flowers pass an empty
    /// drawing and need no ramp for it.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        .. Enumerable.Range(1, Floors.Tiles).Select(n => Flat($"{Key}.floor_{n}", () => Floors.Paint(Kit, n))),
        .. Walls.Frames.Concat(Walls.RareFaces).Select(frame => Flat($"{Key}.{frame}", () => Walls.Paint(Kit, frame))),
        .. Place.BrokenWalls(Key, Kit).Where(picture => picture.Key != Key + ".wall_hole_2"),
        Flat(Key + ".wall_hole_2", () => Walls.Paint(Kit, "wall_mid").Text(0, 0, Ivy, [Leaf])),
        .. WallPieces.Banners(Key + ".", () => Walls.Paint(Kit, "wall_mid")),
        Standing(Key + ".column", () => Kit.Column(Kit)),
        Green(0, 0.3f),
        Green(1, 0.6f),
        Green(2, 0.9f),
        Green(3, 0.8f, Flowers, blossom),
        Green(4, 0.4f),
        Green(5, 0.75f, Flowers, Gold),
        .. Enumerable.Range(1, 3).Select(Meadow),
    ];

    /// <summary>Grass that grows over the cobbles, and thins out towards the next cell.</summary>
    static Picture Green(int number, float share, string flowers = "", Ramp? ramp = null) => Flat($"tile.cave.floor_{number}", () =>
        Cobbles(new Steps(4, number)).Bed(4, share).Paint(stones, grass).Text(3, 4, flowers, ramp == null ? [] : [ramp]));

    /// <summary>What lies around the town in the dark.</summary>
    static Picture Meadow(int number) => Flat($"tile.town.meadow_{number}", () => new Steps(4, number).Each((x, y) =>
    {
        // The whole division groups three pixels of a row into one tuft, and odd rows are shifted
        // by two so that the tufts do not stand in columns.
        float tuft = Noise.Hash((x + y % 2 * 2) / 3, y, number);
        // The bound for light tufts grows with the number, 0.1 in the first meadow and 0.3 in the
        // third; that for dark ones stays.
        return tuft < 0.1f * number ? 5 : tuft > 0.88f ? 3 : 4;
    }).Paint(grass, grass));

    /// <summary>Small rounded stones, no two rows alike. The same in every variant, so that they run on over the border.</summary>
    static Steps Cobbles(Steps s) => s.Each((x, y) =>
    {
        const int Columns = 3, Rows = 4;
        const float Wide = 16f / Columns, High = 16f / Rows;
        // The start value of 99 is larger than any distance that can occur around a cell of 16
        // pixels, so the first stones always replace it.
        float nearest = 99, second = 99, above = 0, tone = 0;
        // One row and one column beyond each border are searched too, because a stone of the
        // neighbouring cell may be the nearest one.
        for (int row = -1; row <= Rows; row++)
            for (int column = -1; column <= Columns; column++)
            {
                // Wrapping gives a stone outside the cell the same noise as its twin inside:
                // column -1 becomes 2 and column 3 becomes 0. The size is added first because the
                // remainder of a negative number is negative.
                int i = (column + Columns) % Columns, j = (row + Rows) % Rows;
                // Odd rows are shifted by half a stone, as in a bond, and the noise moves each
                // middle a little within its place.
                float dx = x + 0.5f - (column + 0.3f + 0.4f * Noise.Hash(i, j, 47) + (j & 1) * 0.5f) * Wide;
                float dy = y + 0.5f - (row + 0.35f + 0.3f * Noise.Hash(i, j, 48)) * High;
                // Weighting the height by 1.5 makes the stones wider than they are tall.
                float distance = MathF.Sqrt(dx * dx + 1.5f * dy * dy);
                // A new nearest stone pushes the old one down to second place. Above is positive
                // where the pixel lies higher than the stone's middle.
                if (distance < nearest) (second, nearest, above, tone) = (nearest, distance, -dy, Noise.Hash(i, j, 49));
                else if (distance < second) second = distance;
            }
        // A pixel almost as close to a second stone lies between the two, and becomes the joint.
        if (second - nearest < 0.8f) return 2;
        // A stone's own tone is step 3 or 4, and its upper part is one step lighter, as if lit
        // from above.
        return (tone < 0.3f ? 3 : 4) + (above > 0.9f ? 1 : 0);
    });

    /// <summary>
    /// The post is drawn before the lamp that sits on it. Trim comes last, when the extent of the
    /// drawing is settled.
    /// </summary>
    static Canvas LampPost() => new Canvas(18, 42)
        .Part(Night, part => part.Turn(timber, 9, 12, "4*24 6+ 8+ 10 10-"))
        .Part(Night, part => part.Turn(Iron, 9, 1, "2 4+ 8+ 10"))
        .Part(Night, part => part.Text(5, 5, Lamp, [Fire, Iron])).Trim();

    const string Lamp = """
        c566556c
        c567765c
        c667766c
        c567765c
        c566655c
        .cddddc.
        """;

    /// <summary>
    /// Sixteen rows of sixteen fill one cell. The windows below have only twelve rows, so the stone
    /// footing stays visible under them.
    /// </summary>
    const string Framework = """
        1111111111111111
        bccccccccccccccb
        bddddddddddddddb
        bcccbbccccccbbcb
        ce4444444444443c
        ce5555555555544c
        ce5555555555554c
        ce5555455555554c
        ce5555555555554c
        ce5555555554554c
        ce5555555555544c
        ce4455555555444c
        bddddddddddddddb
        2433324433332443
        2322213322221332
        1111111111111111
        """;

    const string LitWindow = """
        ................
        ................
        ................
        ...bbbbbbbbbb...
        ...bEFEbEFFEb...
        ...bFGFbFGFEb...
        ...bFGGbGGFEb...
        ...bbbbbbbbbb...
        ...bFGFbFGFEb...
        ...bEFEbEFEDb...
        ...bbbbbbbbbb...
        ...eeeeeeeeee...
        """;

    /// <summary>
    /// Frame and sill stand on the same rows and columns as in LitWindow, so that either fits the
    /// same framework.
    /// </summary>
    const string Shutters = """
        ................
        ................
        ................
        ...bbbbbbbbbb...
        ...beddbeddcb...
        ...beddbeddcb...
        ...bccbbccbbb...
        ...beddbeddcb...
        ...beddbeddcb...
        ...beddbeddcb...
        ...bbbbbbbbbb...
        ...eeeeeeeeee...
        """;

    /// <summary>
    /// Hangs from the top edge over the full width of the cell; the dots leave the wall visible.
    /// </summary>
    const string Ivy = """
        4554455445544554
        4344543444345443
        .43.3443..343.44
        .3...34....4..3.
        .....43....3....
        ......4.........
        ......3.........
        """;

    const string Flowers = """
        .5.......
        565...5..
        .5...565.
        ...5..5..
        ..565....
        ...5...5.
        ......565
        .5.....5.
        """;
}
