/*
 * Reads a font of text lines from an embedded resource, then measures and draws text with it. The
 * constructor takes the lines in order, and later ones build on earlier ones: bands and accents
 * need the gap, accents and aliases need the glyphs they name. Measuring and drawing look glyphs
 * up in the same way, so their widths agree.
 */
using System.Text;

namespace Forge;

/// <summary>A font read from one of the files in assets/fonts. The head of main.txt describes their format.</summary>
public sealed class PixelFont
{
    /// <summary>Row 0 lies <paramref name="Top"/> rows over the baseline; the pen moves by <paramref name="Advance"/>.</summary>
    sealed record Glyph(string[] Rows, int Top, int Advance)
    {
        public int Width => Rows.Length == 0 ? 0 : Rows[0].Length;
    }

    readonly Dictionary<string, Glyph> glyphs = [];
    readonly Dictionary<string, int> metrics = [];

    public PixelFont(string name)
    {
        using var reader = new StreamReader(typeof(PixelFont).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"there is no font {name}"));
        string[] lines = reader.ReadToEnd().ReplaceLineEndings("\n").Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The count of words is tested first, so an empty line never reaches the look at its
            // first character.
            if (words.Length < 2 || lines[i][0] == ' ') continue;
            switch (words[0])
            {
                case "set": metrics[words[1]] = int.Parse(words[2]); break;
                case "space": glyphs[((char)Convert.ToInt32(words[1], 16)).ToString()] = new Glyph([], 0, int.Parse(words[2])); break;
                // Comes back with the last line of the band, from which the loop steps on.
                case ":": i = ReadBand(lines, i, words[1..]); break;
                case "+": AddMark(words); break;
                // In a pair the first character is the new name and the rest the glyph it shares.
                case "=": foreach (string pair in words[1..]) glyphs[pair[..1]] = glyphs[pair[1..]]; break;
            }
        }
    }

    public static IEnumerable<string> Names => typeof(PixelFont).Assembly.GetManifestResourceNames();

    public int Line => metrics["line"];

    int Gap => metrics["gap"];

    Glyph Find(Rune rune) => glyphs.GetValueOrDefault(rune.ToString()) ?? glyphs["?"];

    /// <summary>
    /// Each letter's advance ends in a gap, and the last one is taken off: two letters 5 wide with
    /// a gap of 1 give 6 + 6 - 1 = 11.
    /// </summary>
    public int Measure(string text) => text.EnumerateRunes().Sum(r => Find(r).Advance) - Gap;

    /// <summary>Writes a line; the last row of a capital lies on <paramref name="baseline"/> - 1.</summary>
    public void Write(Canvas canvas, string text, int x, int baseline, Rgba colour)
    {
        foreach (Rune rune in text.EnumerateRunes())
        {
            Glyph glyph = Find(rune);
            for (int j = 0; j < glyph.Rows.Length; j++)
                for (int i = 0; i < glyph.Width; i++)
                    if (glyph.Rows[j][i] == '#') canvas[x + i, baseline - glyph.Top + j] = colour;
            x += glyph.Advance;
        }
    }

    /// <summary>
    /// Glyphs stand side by side, so piece n of every row belongs to name n. The optional base line
    /// counts the rows under the baseline: 9 rows with base 2 give a Top of 7.
    /// </summary>
    int ReadBand(string[] lines, int at, string[] names)
    {
        int below = 0;
        if (lines[at + 1].StartsWith("base ")) below = int.Parse(lines[++at][5..]);
        var rows = new List<string[]>();
        while (at + 1 < lines.Length && lines[at + 1] is ['#' or '.', ..])
            rows.Add(lines[++at].Split(' ', StringSplitOptions.RemoveEmptyEntries));
        for (int n = 0; n < names.Length; n++)
        {
            string[] glyph = [.. rows.Select(row => row[n])];
            glyphs[names[n]] = new Glyph(glyph, rows.Count - below, glyph[0].Length + Gap);
        }
        return at;
    }

    /// <summary>Makes accented letters: "+ mark ÁA ÉE", or "+ mark under ŞS".</summary>
    void AddMark(string[] words)
    {
        bool under = words[2] == "under";
        foreach (string pair in words[(under ? 3 : 2)..])
        {
            Glyph letter = glyphs[pair[1..]], ink = WithoutEmptyRows(letter);
            // A mark of odd width can't sit in the middle of an even letter, so such letters take
            // the variant ending in 2 if there is one.
            string markName = letter.Width % 2 == 0 && glyphs.ContainsKey(words[1] + "2") ? words[1] + "2" : words[1];
            Glyph mark = WithoutEmptyRows(glyphs[markName]);

            // The shift rounds down below zero too, where a division would not. A mark 5 wide on a
            // letter 3 wide gives x = -1, left = -1 and width = 5, so the letter moves one column
            // right.
            int x = (letter.Width - mark.Width + 1) >> 1, left = Math.Min(x, 0), width = Math.Max(letter.Width, x + mark.Width) - left;
            // Above, one empty row parts mark and ink: ink up to 7 and a mark of 2 rows give a top
            // of 10. Below, the mark starts right under the baseline.
            int top = under ? letter.Top : ink.Top + 1 + mark.Rows.Length;
            int bottom = Math.Min(letter.Top - letter.Rows.Length, under ? -mark.Rows.Length : 0);
            var rows = Enumerable.Range(0, top - bottom).Select(_ => new string('.', width).ToCharArray()).ToArray();
            Put(letter, -left, letter.Top);
            Put(mark, x - left, under ? 0 : top);
            glyphs[pair[..1]] = new Glyph([.. rows.Select(r => new string(r))], top, letter.Width - left + Gap);

            void Put(Glyph glyph, int column, int glyphTop)
            {
                // Only ink is copied, so empty rows of the letter may lie above the new top
                // without being indexed.
                for (int j = 0; j < glyph.Rows.Length; j++)
                    for (int i = 0; i < glyph.Width; i++)
                        if (glyph.Rows[j][i] == '#') rows[top - glyphTop + j][column + i] = '#';
            }
        }
    }

    /// <summary>
    /// Top falls by the rows cut off above, which keeps the ink at its height. The glyph must have
    /// ink in some row.
    /// </summary>
    static Glyph WithoutEmptyRows(Glyph glyph)
    {
        int first = Array.FindIndex(glyph.Rows, r => r.Contains('#')), last = Array.FindLastIndex(glyph.Rows, r => r.Contains('#'));
        return glyph with { Rows = glyph.Rows[first..(last + 1)], Top = glyph.Top - first };
    }
}
