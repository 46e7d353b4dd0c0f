namespace Veyldrift.Engine;

/// <summary>Gives each glyph that is drawn a place on one sheet of fields. The sheet grows upwards, so no place ever moves.</summary>
internal static class GlyphAtlas
{
    private const int Width = 4096;
    private const int MinHeight = 512;
    private const int MaxHeight = 8192;

    private static readonly PropertyId s_Fields = "_GlyphFields";
    private static readonly Dictionary<Glyph, Vector2Int> s_Places = [];
    private static readonly List<Glyph> s_Waiting = [];
    private static ShelfPacker s_Packer = new(Width, MaxHeight);
    private static RenderTarget? s_Sheet;

    /// <summary>Counts how often the sheet was emptied, which makes all places given before it void.</summary>
    public static int Generation { get; private set; }

    /// <summary>The lower left texel of the glyph's field.</summary>
    public static Vector2Int Place(Glyph glyph)
    {
        if (s_Places.TryGetValue(glyph, out var known))
            return known;

        // Full only after thousands of different characters; all texts then place theirs anew.
        if (s_Packer.Take(new(OnGrid(glyph.FieldSize.X), OnGrid(glyph.FieldSize.Y))) is not { } place)
        {
            Clear();
            return Place(glyph);
        }

        s_Waiting.Add(glyph);
        return s_Places[glyph] = place;
    }

    /// <summary>Makes the fields of the glyphs that are new, and offers the sheet to "glyph.glsl". Due before quads are drawn.</summary>
    public static void Upload(GraphicsDevice device)
    {
        if (s_Waiting.Count == 0)
            return;

        if (s_Sheet is null || s_Sheet.Height < s_Packer.UsedHeight)
            Grow();

        Parallel.ForEach(s_Waiting, static glyph => _ = glyph.Field);
        foreach (var glyph in s_Waiting)
            device.Write(s_Sheet!, s_Places[glyph], glyph.FieldSize, glyph.Field);
        s_Waiting.Clear();
    }

    public static void ResetStatics()
    {
        s_Sheet = null;
        Clear();
    }

    private static void Clear()
    {
        s_Places.Clear();
        s_Waiting.Clear();
        s_Packer = new(Width, MaxHeight);
        Generation++;
    }

    private static void Grow()
    {
        int height = MinHeight;
        while (height < s_Packer.UsedHeight)
            height *= 2;

        Graphics.Globals.Set(s_Fields, RenderTarget.Fit(ref s_Sheet, new(Width, height), TargetFormat.SingleByte, TextureFilter.Point));
        s_Waiting.Clear();
        s_Waiting.AddRange(s_Places.Keys);
    }

    private static int OnGrid(int texels) => (texels + Glyph.FieldGridTexels - 1) / Glyph.FieldGridTexels * Glyph.FieldGridTexels;
}
