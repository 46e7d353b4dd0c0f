/*
 * Opens one font file and turns its characters into glyphs on demand. The constructor checks the
 * tables, maps the file for the font library and measures how far the ink must be raised. Find
 * goes from code point to glyph number, traces the contours into straight edges and keeps the
 * glyph for the next call. One lock guards that cache and the library's state, because SystemFont
 * runs Prepare on a background task while it may also call Find.
 */
using System.IO.MemoryMappedFiles;
using StbTrueTypeSharp;

namespace Veyldrift.Engine;

/// <summary>An installed font, opened. Any thread may ask it for glyphs.</summary>
internal sealed unsafe class OutlineFace
{
    private const int StepsPerCurve = 6;
    private const int CentringSamples = 24;

    private readonly Lock m_Lock = new();
    /// <summary>
    /// Keyed by glyph number, not by code point, so characters that share a glyph share one entry.
    /// </summary>
    private readonly Dictionary<long, OutlineGlyph> m_Glyphs = [];
    private readonly StbTrueType.stbtt_fontinfo m_Font = new();

    // The font library points into it. Mapped, because only a little of these huge files is ever read.
    private readonly MemoryMappedViewAccessor m_View;
    private readonly CharacterMap m_Map;
    private readonly int m_GlyphCount;
    private readonly float m_TexelsPerUnit;
    private readonly float m_RaiseTexels;

    public OutlineFace(FontHeader header, FontRequest request)
    {
        Name = header.Name;
        using var file = File.OpenRead(header.Path);
        var tables = FontDirectory.ReadAll(file).First(font => font.Offset == header.Offset);
        // Has to come before stbtt_InitFont, which trusts the offsets. A throw here makes
        // FontSearch go on to the next font.
        tables.CheckGlyphTables();
        m_Map = new(tables["cmap"]);
        m_GlyphCount = tables.GlyphCount;
        int unitsPerEm = tables["head"].UInt16(18);

        using var mapping = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, true);
        // The file and the mapping are disposed when the constructor ends, but the view keeps the
        // bytes mapped. The pointer below is valid only while this view lives, hence the field.
        m_View = mapping.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        byte* bytes = (byte*)m_View.SafeMemoryMappedViewHandle.DangerousGetHandle();
        if (unitsPerEm == 0 || StbTrueType.stbtt_InitFont(m_Font, bytes, header.Offset) == 0)
            throw new InvalidDataException("its outlines cannot be read");

        m_TexelsPerUnit = (float)OutlineGlyph.FieldTexelsPerEm / unitsPerEm;
        // Point adds m_RaiseTexels, so the middle must be measured while that is still 0 and after
        // the scale is set. A median of 18 gives -18, which brings such ink to y = 0.
        m_RaiseTexels = -MiddleOfInk(request.Codes);
    }

    public string Name { get; }

    public OutlineGlyph? Find(int code)
    {
        lock (m_Lock)
        {
            int number = NumberOf(code);
            if (number == 0)
                return null;
            if (m_Glyphs.TryGetValue(number, out var glyph))
                return glyph;

            int advance, bearing;
            StbTrueType.stbtt_GetGlyphHMetrics(m_Font, number, &advance, &bearing);
            return m_Glyphs[number] = new OutlineGlyph(new Outline(Trace(number)), advance * m_TexelsPerUnit);
        }
    }

    /// <summary>One glyph after another, so that the game keeps the other cores.</summary>
    public void Prepare(IEnumerable<int> codes)
    {
        // Field is read after Find has released the lock, so other threads can look up glyphs
        // meanwhile.
        foreach (int code in codes)
            _ = Find(code)?.Field;
    }

    private int NumberOf(int code)
    {
        try
        {
            // Compared as a long, before the cast. CheckGlyphTables has only checked numbers below
            // m_GlyphCount, so a larger one counts as a lacking character.
            return m_Map.Find(code) is var number && number < m_GlyphCount ? (int)number : 0;
        }
        catch (InvalidDataException exception)
        {
            Log.Warning($"[Fonts] {Name}, U+{code:X4}: {exception.Message}");
            return 0;
        }
    }

    /// <summary>Fonts disagree on where their squares stand on the baseline; the median of some characters tells.</summary>
    private float MiddleOfInk(int[] codes)
    {
        var middles = codes.TakeLast(CentringSamples).Select(NumberOf).Where(number => number != 0)
            .Select(number => new Outline(Trace(number)).Box.Center.Y).Order().ToList();
        return middles.Count == 0 ? 0f : middles[middles.Count / 2];
    }

    /// <summary>The closed contours of a glyph as straight edges, in texels.</summary>
    private Outline.Edge[] Trace(int number)
    {
        StbTrueType.stbtt_vertex* steps = null;
        int count = StbTrueType.stbtt_GetGlyphShape(m_Font, number, &steps);
        List<Outline.Edge> edges = [];
        var pen = Vector2.Zero;
        foreach (var step in new ReadOnlySpan<StbTrueType.stbtt_vertex>(steps, count))
        {
            // A quadratic curve has a single pull and becomes the cubic of the same shape: from
            // (0, 0) over (3, 3) to (6, 0), the two pulls are (2, 2) and (4, 2). A move adds no
            // edge and only sets the pen.
            Vector2 end = Point(step.x, step.y), pull = Point(step.cx, step.cy);
            if (step.type == StbTrueType.STBTT_vline)
                edges.Add(new(pen, end));
            else if (step.type == StbTrueType.STBTT_vcurve)
                AddCurve(edges, pen, Vector2.Lerp(pen, pull, 2f / 3f), Vector2.Lerp(end, pull, 2f / 3f), end);
            else if (step.type == StbTrueType.STBTT_vcubic)
                AddCurve(edges, pen, pull, Point(step.cx1, step.cy1), end);
            pen = end;
        }

        // The steps are unmanaged memory that the garbage collector does not free.
        StbTrueType.stbtt_FreeShape(m_Font, steps);
        return [.. edges];
    }

    private Vector2 Point(short x, short y) => new(x * m_TexelsPerUnit, y * m_TexelsPerUnit + m_RaiseTexels);

    private static void AddCurve(List<Outline.Edge> edges, Vector2 start, Vector2 firstPull, Vector2 secondPull, Vector2 end)
    {
        var from = start;
        for (int step = 1; step <= StepsPerCurve; step++)
        {
            // In the last step left is 0, so the curve stops exactly on its end and the contour
            // stays closed. Outline.Cut needs that to pair entries with exits.
            float done = (float)step / StepsPerCurve, left = 1f - done;
            var pull = (firstPull * left + secondPull * done) * (3f * left * done);
            var to = start * (left * left * left) + pull + end * (done * done * done);
            edges.Add(new(from, to));
            from = to;
        }
    }
}
