/*
 * Draws the small debris sprites from text maps and hands them out through properties. Keep pairs
 * a name and a map with a Drawn, whose Value the properties read, and Draw turns the map's
 * characters into pixels. The pixels are white or grey, so the colour comes from the renderer that
 * wears the sprite.
 */
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>Chips, pieces, slashes and stains, drawn from maps with the top row first: W is white, s in shadow, h half clear.</summary>
internal static class DebrisSprites
{
    /// <summary>
    /// An alpha, for soft edges that let the floor show through.
    /// </summary>
    private const float HalfClear = 130f / 255f;
    /// <summary>
    /// A brightness, not an alpha: shadowed pixels stay solid.
    /// </summary>
    private const float Shadow = 0.58f;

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

    /// <summary>
    /// The rows of a map must be equally long, since the first one sets the width; pad with dots. A
    /// new map in this array is picked by AnyPiece without further change.
    /// </summary>
    private static readonly Drawn<Sprite>[] s_Pieces =
    [
        Keep("debris_splinter", """
            WW.....
            .WWWW..
            ..sWWWW
            ....sss
            """),
        Keep("debris_shard", """
            ..WW.
            .WWWs
            WWWWs
            .Wsss
            """),
        Keep("debris_lump", """
            .WW.
            WWWs
            WWss
            .ss.
            """),
    ];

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

    /// <summary>
    /// Picks anew at each read, so keep the result where the same piece is needed twice.
    /// </summary>
    public static Sprite AnyPiece => s_Pieces[SharedRandom.Range(0, s_Pieces.Length)].Value;

    public static Sprite AnySplat => s_Splats[SharedRandom.Range(0, s_Splats.Length)].Value;

    /// <summary>
    /// Rows are parted at the line feed alone, so the maps rely on LF line ends in the source.
    /// </summary>
    private static Drawn<Sprite> Keep(string name, string map) => new(() => Draw(name, map.Split('\n')));

    /// <summary>
    /// The canvas row 0 is the last row of the map. In the splinter's four rows, y = 0 reads
    /// "....sss" and y = 3 reads "WW.....". Any character other than W, s and h becomes clear.
    /// </summary>
    private static Sprite Draw(string name, string[] rows) => new PixelCanvas(rows[0].Length, rows.Length)
        .Fill((x, y) => rows[^(y + 1)][x] switch
        {
            'W' => Color.White,
            's' => Color.White.Scaled(Shadow),
            'h' => Color.White.WithAlpha(HalfClear),
            _   => Color.White.WithAlpha(0f),
        })
        .ToSprite(name);
}
