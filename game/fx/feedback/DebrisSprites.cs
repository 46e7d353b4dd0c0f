using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>Chips, slashes and stains, drawn from maps with the top row first: W is white, h half clear.</summary>
internal static class DebrisSprites
{
    private const float HalfClear = 130f / 255f;

    private static readonly Drawn<Sprite> s_Dot = Keep("debris1", "W");

    private static readonly Drawn<Sprite> s_Chip = Keep("debris2", """
        WW
        WW
        """);

    private static readonly Drawn<Sprite> s_Streak = Keep("debris_streak", """
        ....hhhhhh....
        hhWWWWWWWWWWhh
        ....hhhhhh....
        """);

    private static readonly Drawn<Sprite>[] s_Splats =
    [
        Keep("splat_a", """
            ..........W...
            ....hWWh......
            ..hWWWWWWh..h.
            .hWWWWWWWWWh..
            hWWWWWWWWWWWh.
            .hWWWWWWWWWh..
            ..h.hWWWWh....
            W.......h.....
            """),
        Keep("splat_b", """
            ...h..........
            ......hWWh..W.
            .hWWh.WWWWWh..
            hWWWWWWWWWWWh.
            .WWWWWWWWWWWWh
            ..hWWWWWWWWh..
            ....hWWWh..h..
            .h............
            """),
        Keep("splat_c", """
            ....h.....h.
            ..hWWWh.....
            .WWWWWWWh...
            hWWWWWWWWWh.
            .hWWWWWWWWWh
            ...hWWWWh...
            .W......h...
            """),
    ];

    public static Sprite Dot => s_Dot.Value;

    public static Sprite Chip => s_Chip.Value;

    public static Sprite Streak => s_Streak.Value;

    public static Sprite AnySplat => s_Splats[SharedRandom.Range(0, s_Splats.Length)].Value;

    private static Drawn<Sprite> Keep(string name, string map) => new(() => Draw(name, map.Split('\n')));

    private static Sprite Draw(string name, string[] rows) => new PixelCanvas(rows[0].Length, rows.Length)
        .Fill((x, y) => Color.White.WithAlpha(rows[^(y + 1)][x] switch
        {
            'W' => 1f,
            'h' => HalfClear,
            _   => 0f,
        }))
        .ToSprite(name);
}
