/*
 * Turns an outline into a field of signed distances, positive inside the ink. MakeField cuts the
 * outline along rows and columns, gathers the crossings in a NearestEdgeMap and marks the texels
 * whose centres are inked; after Spread it joins the two. The bold form shares the outline and
 * differs only in a constant added to each distance, with its box and advance widened to match.
 */
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine;

/// <summary>A glyph of an installed font, with true distances. Its y is counted from the middle of the line box.</summary>
internal sealed class OutlineGlyph : Glyph
{
    public const int FieldTexelsPerEm = 48;

    private const float BoldGrowthTexels = 0.04f * FieldTexelsPerEm;

    // Odd, so that one cut runs through the texels' centres.
    private const int CutsPerTexel = 3;

    // Keeps a font with absurd coordinates from asking for a huge field.
    private const float ReachTexels = 2f * FieldTexelsPerEm;

    private readonly Outline m_Outline;
    private readonly float m_GrowthTexels;
    private OutlineGlyph? m_Bold;

    public OutlineGlyph(Outline outline, float advanceTexels, float growthTexels = 0f)
        : base((advanceTexels + growthTexels) / FieldTexelsPerEm, Enclose(outline.Box, growthTexels / 2f), FieldTexelsPerEm)
    {
        m_Outline = outline;
        m_GrowthTexels = growthTexels;
    }

    internal override Glyph Bold => m_Bold ??= new OutlineGlyph(m_Outline, Advance * FieldTexelsPerEm, BoldGrowthTexels);

    internal override float RaiseIn(Font font) => font.Ascent - 0.5f;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal override byte[] MakeField()
    {
        var area = InkTexels.Grown(FieldMargin);
        var nearest = new NearestEdgeMap(area);
        var isInk = new bool[area.Width * area.Height];
        List<(float X, int Winding)> crossings = [];

        // The cuts of row 0 lie at 1/6, 1/2 and 5/6. Only the middle one decides which texels are
        // ink; all three supply edge points.
        for (int cut = InkTexels.YMin * CutsPerTexel; cut < InkTexels.YMax * CutsPerTexel; cut++)
        {
            float y = (cut + 0.5f) / CutsPerTexel;
            m_Outline.Cut(y, crossings);
            foreach (var crossing in crossings)
                nearest.Add(new(crossing.X, y));
            if (y - MathF.Floor(y) == 0.5f)
                FillRow(isInk.AsSpan((Maths.FloorToInt(y) - area.Y) * area.Width, area.Width), area.X, crossings);
        }

        // A level cut never crosses a level edge, so the tops and bottoms of strokes are found by
        // cutting the columns too.
        var columns = m_Outline.Transposed();
        for (int cut = InkTexels.XMin * CutsPerTexel; cut < InkTexels.XMax * CutsPerTexel; cut++)
        {
            float x = (cut + 0.5f) / CutsPerTexel;
            columns.Cut(x, crossings);
            foreach (var crossing in crossings)
                nearest.Add(new(x, crossing.X));
        }

        nearest.Spread();
        var field = new byte[isInk.Length];
        // Bold adds 0.96 texels: a centre 0.5 outside the edge goes from -0.5 to 0.46 and so
        // becomes ink.
        for (int i = 0; i < field.Length; i++)
            field[i] = Encode((isInk[i] ? nearest.Distance(i) : -nearest.Distance(i)) + m_GrowthTexels / 2f);
        return field;
    }

    private static RectInt Enclose(Rect box, float margin)
    {
        if (box.Width == 0f)
            return default;

        var reach = Vector2.One * ReachTexels;
        // Ink beyond two em from the origin is cut off; a glyph wholly outside that gets an empty
        // box.
        var min = Vector2.Max(box.Grown(margin).Min, -reach);
        var max = Vector2.Min(box.Grown(margin).Max, reach);
        return min.X < max.X && min.Y < max.Y
            ? RectInt.FromEdges(Maths.FloorToInt(min.X), Maths.FloorToInt(min.Y), Maths.CeilToInt(max.X), Maths.CeilToInt(max.Y))
            : default;
    }

    private static void FillRow(Span<bool> row, int left, List<(float X, int Winding)> crossings)
    {
        for (int i = 0; i + 1 < crossings.Count; i += 2)
        {
            // A texel is filled when its centre lies between entry and exit. With left at 0,
            // crossings at 2.3 and 5.6 give 2 and 6, which fills texels 2 to 5.
            int from = Maths.Clamp(Maths.CeilToInt(crossings[i].X - 0.5f) - left, 0, row.Length);
            int to = Maths.Clamp(Maths.CeilToInt(crossings[i + 1].X - 0.5f) - left, 0, row.Length);
            row[from..to].Fill(true);
        }
    }
}
