/*
 * Draws two laid tables and a bench. Table builds the wood and then sets a list of small text
 * drawings on it, so another meal needs only other entries, while the bench is a single outlined
 * text.
 */
namespace Forge.Art;

/// <summary>Low tables, benches and blankets for those who sit by the fire. All of it is small enough to step over.</summary>
sealed class TownTables : IArtwork
{
    public IEnumerable<Picture> Pictures =>
    [
        Standing("prop.town_table_1", () => Table((3, Loaf, [Clay]), (15, Candle, [Linen, Fire]), (21, Cheese, [Gold]), (29, Mug, [Wood, Linen]))),
        Standing("prop.town_table_2", () => Table((4, Mug, [Wood, Linen]), (12, Bowl, [Clay, Red]), (23, Candle, [Linen, Fire]), (30, Jug, [Blue, Linen]))),
        Standing("prop.town_bench", () => TextPicture.Outlined(Bench, Night, Wood)),
    ];

    static Canvas Table(params (int X, string Text, Ramp[] Ramps)[] supper)
    {
        const int Width = 38, Top = 8;
        var table = new Canvas(Width, 22).Part(Night, part =>
        {
            // The legs begin on the last row of the top, which is painted over them afterwards, so
            // no gap shows between the two.
            part.Rect(3, Top + 7, 3, 6, Wood[3]).Rect(Width - 6, Top + 7, 3, 6, Wood[2]);
            for (int y = 0; y < 8; y++)
                for (int x = 1; x < Width - 1; x++)
                    part[x, Top + y] = Wood[y == 0 ? 6 : y > 5 ? 3 : y == 3 || (x + 13 * (y / 3)) % 17 == 0 ? 4 : 5];
        });
        // Subtracting the height puts the foot of each thing on row 11 whatever its size: the
        // loaf, 5 rows high, starts at 7 and the candle, 7 high, at 5.
        foreach (var (x, text, ramps) in supper) table.Text(x, Top + 4 - text.Size().Height, text, ramps);
        return table.Trim();
    }

    const string Bench = """
        666666666666666666666
        555545555555455555554
        333333333333333333333
        .43...............32.
        .43...............32.
        """;

    const string Loaf = """
        ...6666...
        .66565656.
        6655555555
        5555555544
        .44444444.
        """;

    const string Mug = """
        .hhg.
        hhhg.
        65545.
        655455
        655455
        .444..
        """;

    const string Cheese = """
        ...66.
        .66665
        666655
        555544
        555544
        """;

    /// <summary>
    /// The digits are the wax and take the first ramp, the letters are the flame and take the
    /// second, so the ramps must be passed in that order.
    /// </summary>
    const string Candle = """
        ..g..
        .fhf.
        ..g..
        .666.
        .665.
        .665.
        .555.
        """;

    const string Bowl = """
        ...g.f...
        ..eefeg..
        66eeeee55
        655555554
        .5555544.
        ..44444..
        """;

    const string Jug = """
        .666..
        ..55..
        .6655.
        6ffff5
        665555
        665544
        .5544.
        """;
}
