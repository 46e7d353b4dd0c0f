/*
 * Turns the text of a pixel font into a face of glyphs, metrics and faults. One queue of lines is
 * drained: a line is dispatched by its first word, and a band of drawn glyphs takes its further
 * lines from the same queue. Shapes gather by name, so a composed or aliased glyph must come after
 * the shapes it names. Glyphs are made once the queue is empty, so metrics and over signs hold for
 * the whole font wherever they are set.
 */
using System.Buffers;
using System.Globalization;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>Reads a pixel font; the head of assets/fonts/main.txt describes the format.</summary>
internal sealed class PixelFontReader
{
    private readonly Queue<string> m_Lines;
    private readonly Dictionary<string, PixelShape> m_Shapes = [];
    private readonly HashSet<string> m_OverSigns = [];
    private readonly List<string> m_Faults = [];
    private PixelMetrics m_Metrics;

    private PixelFontReader(string source, int texelsPerPixel)
    {
        m_Lines = new(source.ReplaceLineEndings("\n").Split('\n'));
        m_Metrics = new(Em: 10, CapHeight: 7, Gap: 1, texelsPerPixel);
    }

    public static PixelFace Read(string source, int texelsPerPixel)
    {
        var reader = new PixelFontReader(source, texelsPerPixel);
        while (reader.m_Lines.TryDequeue(out string? line))
        {
            if (!line.StartsWith(' '))
                reader.ReadLine(Words(line));
        }

        return new(reader.m_Metrics, reader.MakeGlyphs(), reader.m_Faults);
    }

    private static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private void ReadLine(string[] words)
    {
        switch (words)
        {
            // Em is a divisor in the glyphs, so 0 or a word that is no number becomes 1.
            case ["set", "em", var value]: m_Metrics = m_Metrics with { Em = Math.Max(1, Number(value)) }; break;
            case ["set", "cap", var value]: m_Metrics = m_Metrics with { CapHeight = Number(value) }; break;
            case ["set", "gap", var value]: m_Metrics = m_Metrics with { Gap = Number(value) }; break;
            // A shape without pixels would be a fault in a band, so blanks have their own line:
            // "space 2009 3" adds U+2009, three pixels wide.
            case ["space", var code, var width]: Add($"{(char)Number(code, NumberStyles.HexNumber)}", new([], Number(width))); break;
            case [":", .. var names]: ReadBand(names); break;
            // Must stand before the next case, which would take "under" for a pair.
            case ["+", var mark, "under", .. var pairs]: Compose(mark, pairs, under: true); break;
            case ["+", var mark, .. var pairs]: Compose(mark, pairs, under: false); break;
            case ["=", .. var pairs]: Alias(pairs); break;
            case ["over", .. var signs]: m_OverSigns.UnionWith(signs); break;
        }
    }

    private void ReadBand(string[] names)
    {
        int rowsBelow = 0;
        if (m_Lines.TryPeek(out string? next) && Words(next) is ["base", var count])
        {
            rowsBelow = Number(count);
            m_Lines.Dequeue();
        }

        List<string[]> rows = [];
        while (m_Lines.TryPeek(out next) && next is ['#' or '.', ..])
            rows.Add(Words(m_Lines.Dequeue()));

        for (int column = 0; column < names.Length; column++)
            ReadGlyph(names[column], [.. rows.Select(row => row.ElementAtOrDefault(column) ?? "")], rowsBelow);
    }

    private void ReadGlyph(string name, string[] rows, int rowsBelow)
    {
        List<Vector2Int> pixels = [];
        for (int row = 0; row < rows.Length; row++)
        {
            for (int x = 0; x < rows[row].Length; x++)
            {
                // Rows are read from the top but count up from the baseline: with 9 rows and 2
                // below, row 0 lands at y 6 and row 8 at -2.
                if (rows[row][x] == '#')
                    pixels.Add(new(x, rows.Length - 1 - row - rowsBelow));
            }
        }

        // Tested first, as Max would throw without rows. Dots count towards the width too.
        if (pixels.Count == 0)
            m_Faults.Add($"glyph '{name}' is empty");
        else
            Add(name, new([.. pixels], rows.Max(row => row.Length)));
    }

    private void Compose(string markName, string[] pairs, bool under)
    {
        foreach (string pair in pairs)
        {
            // The first character of a pair is the new glyph and the rest names its base: "áa"
            // puts the mark on "a".
            if (Find(pair[1..]) is not { } letter)
                continue;

            // For a letter of even width a mark "dot" is first sought as "dot2"; that one is
            // optional, so its absence is no fault.
            var evenMark = letter.Width % 2 == 0 ? m_Shapes.GetValueOrDefault(markName + "2") : null;
            if ((evenMark ?? Find(markName)) is { } mark)
                Add(pair[..1], letter.With(mark, under));
        }
    }

    private void Alias(string[] pairs)
    {
        foreach (string pair in pairs)
        {
            // Both names get the same instance, by which MakeGlyphs knows to share one glyph.
            if (Find(pair[1..]) is { } shape)
                Add(pair[..1], shape);
        }
    }

    private PixelShape? Find(string name)
    {
        if (!m_Shapes.TryGetValue(name, out var shape))
            m_Faults.Add($"glyph '{name}' is missing");
        return shape;
    }

    private void Add(string name, PixelShape shape)
    {
        if (!m_Shapes.TryAdd(name, shape))
            m_Faults.Add($"glyph '{name}' is there twice");
    }

    private int Number(string word, NumberStyles style = NumberStyles.None)
    {
        // Takes 0 to 65535, so a code fits a char. A bad word is noted and counts as 0.
        if (!ushort.TryParse(word, style, CultureInfo.InvariantCulture, out ushort number))
            m_Faults.Add($"'{word}' is no number");
        return number;
    }

    private Dictionary<int, Glyph> MakeGlyphs()
    {
        Dictionary<int, Glyph> glyphs = [];
        Dictionary<PixelShape, Glyph> made = new(ReferenceEqualityComparer.Instance);
        foreach (var (name, shape) in m_Shapes)
        {
            // A name of several characters is a mark, used only for composing. A surrogate pair is
            // one character, as its length equals that of the name.
            bool isMark = Rune.DecodeFromUtf16(name, out var character, out int length) != OperationStatus.Done || length < name.Length;
            if (isMark)
                continue;

            if (!made.TryGetValue(shape, out var glyph))
            {
                made[shape] = glyph = shape.Pixels.Length == 0
                    ? PixelGlyph.Blank(shape.Width, m_Metrics)
                    : new PixelGlyph(shape, m_Metrics, m_OverSigns.Contains(name));
            }

            glyphs[character.Value] = glyph;
        }

        return glyphs;
    }
}
