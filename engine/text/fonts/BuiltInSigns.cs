/*
 * Holds a few glyphs drawn in the source itself, so that they exist whatever fonts are loaded.
 * Font.Search asks Find only after the font, its fallbacks and the global fallbacks have all
 * failed.
 */
namespace Veyldrift.Engine;

/// <summary>The last resort of every text: the names of the two languages that need a system font, and the box.</summary>
internal static class BuiltInSigns
{
    /// <summary>
    /// Each row holds one piece for each sign named after the colon, in the same order and parted
    /// by spaces, so a new sign needs a piece in every row of its block.
    /// </summary>
    private const string Source = """
        set em 10
        set gap 1

        : 简 体 中 文 日 本 語
        base 2
        .#....#.... ..#....#... ....#.... .....#..... ........ .....#..... .##..#####.
        .####.##### ..#....#... ....#.... .....#..... ######## .....#..... .......#...
        #.#..#..#.. .#.######## ######### ########### #......# ########### ####...#...
        .#..####### .#.....#... #...#...# ..#.....#.. #......# .....#..... .....#####.
        #.#.......# ##....###.. #...#...# ..#.....#.. #......# ....###.... ####..#..#.
        #..#####..# .#...#.#.#. #...#...# ...#...#... ######## ...#.#.#... ......#..#.
        #..#...#..# .#...#.#.#. ######### ...#...#... #......# ..#..#..#.. ####.######
        #..#####..# .#..#..#..# ....#.... ....#.#.... #......# .#...#...#. ...........
        #..#...#..# .#.#.#####. ....#.... .....#..... #......# #..#####..# ####..####.
        #..#####..# .#.....#... ....#.... ...##.##... ######## .....#..... #..#..#..#.
        #........## .#.....#... ....#.... ###.....### #......# .....#..... ####..####.

        : □
        #####
        #...#
        #...#
        #...#
        #...#
        #...#
        #####
        """;

    /// <summary>
    /// Must stay above Box and Blank: static initialisers run in textual order, and both read it.
    /// </summary>
    private static readonly PixelFace s_Face = PixelFontReader.Read(Source, texelsPerPixel: 4);

    /// <summary>Stands for a character that no font has.</summary>
    public static Glyph Box { get; } = s_Face.Glyphs['□'];

    /// <summary>One em of nothing.</summary>
    public static Glyph Blank { get; } = PixelGlyph.Blank(s_Face.Metrics.Em, s_Face.Metrics);

    /// <summary>
    /// Null sends Font.Resolve on to the character's base letter, and if that fails too, to
    /// FontLibrary.StandInFor, which returns Box.
    /// </summary>
    public static Glyph? Find(int code) => s_Face.Glyphs.GetValueOrDefault(code);
}
