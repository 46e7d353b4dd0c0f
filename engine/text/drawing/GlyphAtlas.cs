namespace Veyldrift.Engine;

/// <summary>Gives each glyph that is drawn a place on one sheet of fields. The sheet grows upwards, so no place ever moves.</summary>
internal static class GlyphAtlas
{
    public const int Width = 4096;
    public const int MaxHeight = 8192;

    private static readonly Dictionary<Glyph, Vector2Int> s_Places = [];
    private static readonly List<Glyph> s_Glyphs = [];
    private static Vector2Int s_Next;

    /// <summary>Counts how often the sheet was emptied, which makes all places given before it void.</summary>
    public static int Generation { get; private set; }

    /// <summary>In the order in which they were placed.</summary>
    public static IReadOnlyList<Glyph> Glyphs => s_Glyphs;

    /// <summary>The rows in use.</summary>
    public static int Height { get; private set; }

    /// <summary>The lower left texel of the glyph's field.</summary>
    public static Vector2Int Place(Glyph glyph)
    {
        if (s_Places.TryGetValue(glyph, out var place))
            return place;

        var size = new Vector2Int(OnGrid(glyph.FieldSize.X), OnGrid(glyph.FieldSize.Y));
        if (s_Next.X + size.X > Width)
            s_Next = new(0, Height);
        if (s_Next.Y + size.Y > MaxHeight)
            Clear();

        place = s_Places[glyph] = s_Next;
        s_Glyphs.Add(glyph);
        s_Next.X += size.X;
        Height = Math.Max(Height, place.Y + size.Y);
        return place;
    }

    public static void Clear()
    {
        s_Places.Clear();
        s_Glyphs.Clear();
        s_Next = Vector2Int.Zero;
        Height = 0;
        Generation++;
    }

    private static int OnGrid(int texels) => (texels + Glyph.FieldGridTexels - 1) / Glyph.FieldGridTexels * Glyph.FieldGridTexels;
}
