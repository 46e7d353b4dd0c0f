/*
 * Draws the brazier, the signpost, small belongings and two rugs. The belongings are text drawings
 * that go through Small, which outlines and trims them and puts the common start before their
 * names. The brazier and the signpost are put together from parts on a canvas, and the rugs are
 * painted flat without an outline.
 */
namespace Forge.Art;

/// <summary>What people leave standing where they live. All of it is small enough to step over, apart from the two on posts.</summary>
sealed class TownThings : IArtwork
{
    /// <summary>
    /// The brazier has the same profile and flame call as the gate's fire in TownLights, in iron
    /// and ordinary fire, so a new shape has to be entered in both. On the signpost the boards come
    /// after the post and the writing after the boards; the upper one points right, with its tip at
    /// 19, the lower one left, with its tip at 1.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        Standing("prop.town_brazier", 4, 7, frame => new Canvas(16, 28)
            .Part(Night, part => part.Turn(Iron, 8, 12, "14+ 12 10- 4 3*8 5 9+ 11-")).Draw(Flames.Flame(12, 14, frame, 4, Fire), 2, 0)),
        Standing("prop.town_signpost", () => new Canvas(20, 31)
            .Part(Night, part => part.Turn(Wood, 10, 1, "4+ 4*25 6 8-"))
            .Part(Night, part => part.Plate(Wood, 1, 1, (9, 4), (17, 4), (19, 6.5), (17, 9), (9, 9)))
            .Part(Night, part => part.Plate(Wood, 1, 0, (12, 12), (4, 12), (1, 14.5), (4, 17), (12, 17)))
            .Text(10, 6, Writing, [Wood]).Text(5, 14, Writing, [Wood]).Trim()),
        Small("stool", Stool, Wood),
        Small("firewood", Firewood, Wood),
        Small("basket", Basket, Clay, Red, Green),
        Small("flowers", Flowers, Clay, Leaf, Red),
        Small("cat", Cat, Clay),
        Small("jug", Jug, Blue, Linen),
        Small("books", Books, Red, Linen, Blue),
        Flat("prop.town_rug_1", () => TextPicture.Paint(Rug, [Red, Gold])),
        Flat("prop.town_rug_2", () => TextPicture.Paint(Rug, [Blue, Linen])),
    ];

    /// <summary>
    /// The order of the ramps counts: digits in the text take the first, small letters the second
    /// and capitals the third.
    /// </summary>
    static Picture Small(string name, string text, params Ramp[] ramps) =>
        Standing("prop.town_" + name, () => TextPicture.Outlined(text, Night, ramps).Trim());

    const string Writing = """
        22.222
        """;

    const string Stool = """
        ..66666..
        .6655555.
        555444444
        .3333333.
        .4.3.3.3.
        .4.3.2.2.
        """;

    const string Firewood = """
        ....6554....
        ...65.543...
        .65546.5543.
        65.5465.543.
        .554.5544.43
        4443.4443.32
        """;

    /// <summary>
    /// The weave is in digits; the heaps inside are told apart by small letters and capitals, which
    /// is why this drawing needs three ramps.
    /// </summary>
    const string Basket = """
        ..ee.fe.EE..
        .eeddfeeFEE.
        .edddeddEED.
        666566656665
        455545554554
        .4544454443.
        .3443334333.
        """;

    const string Flowers = """
        .F...F..
        .f.Fef.F
        fef.ffef
        .dfefed.
        66666655
        .555544.
        .455443.
        ..4433..
        """;

    const string Cat = """
        .4...4.......
        .54.45.6655..
        .55555653565.
        56666553553554
        51161155535544
        5665665455444.
        .666555555433.
        ..666655554433
        """;

    const string Jug = """
        .665..
        ..54..
        .6554.
        655543
        6ffee3
        655443
        .5443.
        """;

    /// <summary>
    /// Three books in one text: capitals for the middle one, digits for the covers of the others,
    /// and small letters for the pages of the lowest.
    /// </summary>
    const string Books = """
        .6555555.
        .4444444.
        EFFFFFFD.
        DDDDDDDD.
        .65555554
        .fffffff3
        .44444443
        """;

    /// <summary>
    /// Both rugs use this text. Digits are the ground and letters the fringe, border and pattern,
    /// so another pair of ramps is enough for a new rug.
    /// </summary>
    const string Rug = """
        f.f.f.f.f.f.f.f.f.f.f.f.f.f.
        4444444444444444444444444444
        4dddddddddddddddddddddddddd4
        4d555555555555555555555555d4
        4d555e5555555ee5555555e555d4
        4d55eee55555e44e55555eee55d4
        4d5ee4ee555e4444e555ee4ee5d4
        4d55eee55555e44e55555eee55d4
        4d555e5555555ee5555555e555d4
        4d555555555555555555555555d4
        4dddddddddddddddddddddddddd4
        3333333333333333333333333333
        f.f.f.f.f.f.f.f.f.f.f.f.f.f.
        """;
}
