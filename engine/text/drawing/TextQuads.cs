using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>A text's quads, ready to draw: all underlays, then all outlines, then all faces.</summary>
internal sealed class TextQuads
{
    // Room for the smoothed edge, half a screen pixel wide, at the smallest sizes that can be read.
    private const float SmoothingEm = 0.06f;

    // Keeps pens that stand on half pixels from being rounded now up and now down.
    private const float SnapBias = 0.51f;

    private const float ScaleTolerance = 1e-4f;
    private const int VerticesPerRun = 4 * 64;

    private readonly List<CanvasVertex> m_Vertices = [];
    private readonly List<Bounds> m_RunBounds = [];
    private (TextLook Look, float PixelsPerUnit, int Atlas)? m_BuiltFor;

    public ReadOnlySpan<CanvasVertex> Vertices => CollectionsMarshal.AsSpan(m_Vertices);

    /// <summary>The box around each run of quads, so that a long text draws only what can be seen of it.</summary>
    public ReadOnlySpan<Bounds> RunBounds => CollectionsMarshal.AsSpan(m_RunBounds);

    /// <summary>Whether a text is neither turned nor scaled beyond the scale of its surroundings.</summary>
    public static bool IsPlain(in Matrix2D placement, float scale) =>
        (placement.AxisX - Vector2.Right * scale).Length + (placement.AxisY - Vector2.Up * scale).Length < ScaleTolerance;

    public static Vector2 ToWholePixels(Vector2 pixels) => new(MathF.Floor(pixels.X + SnapBias), MathF.Floor(pixels.Y + SnapBias));

    public ReadOnlySpan<CanvasVertex> Run(int index) =>
        Vertices[(index * VerticesPerRun)..Math.Min((index + 1) * VerticesPerRun, m_Vertices.Count)];

    public void Invalidate() => m_BuiltFor = null;

    public void Update(TextGeometry geometry, TextLook look, bool showsTints, float pixelsPerUnit)
    {
        var wanted = (look, pixelsPerUnit, GlyphAtlas.Generation);
        if (m_BuiltFor == wanted)
            return;

        m_BuiltFor = wanted;
        m_Vertices.Clear();
        foreach (var layer in (ReadOnlySpan<TextLayer>)[look.Underlay, look.Outline, look.Face])
        {
            if (layer.Color.A > 0f)
                AddLayer(geometry, layer, showsTints && layer.IsFace, pixelsPerUnit);
        }

        m_RunBounds.Clear();
        for (int run = 0; run * VerticesPerRun < m_Vertices.Count; run++)
            m_RunBounds.Add(Enclose(Run(run)));
    }

    private static Bounds Enclose(ReadOnlySpan<CanvasVertex> vertices)
    {
        Vector2 min = vertices[0].Position, max = min;
        foreach (ref readonly var vertex in vertices)
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        return Bounds.FromCorners(min, max);
    }

    private void AddLayer(TextGeometry geometry, in TextLayer layer, bool showsTints, float pixelsPerUnit)
    {
        m_Vertices.EnsureCapacity(m_Vertices.Count + geometry.Vertices.Length);
        foreach (ref readonly var character in geometry.Characters)
        {
            if (!character.IsVisible)
                continue;

            var shift = layer.Offset * (Glyph.FieldRangeEm * character.Size);
            if (pixelsPerUnit > 0f)
                shift += ToWholePixels(character.Pen * pixelsPerUnit) / pixelsPerUnit - character.Pen;
            Color color = showsTints && character.Tint is { } tint ? tint : layer.Color;
            AddQuad(character, geometry.Vertices.Slice(character.FirstVertex, 4), layer, color, shift);
        }
    }

    /// <summary>Grows the quad around the ink by as much as the layer reaches out.</summary>
    private void AddQuad(in DrawnCharacter character, ReadOnlySpan<Vector2> corners, in TextLayer layer, Color color, Vector2 shift)
    {
        var glyph = character.Glyph;
        var ink = new Rect(GlyphAtlas.Place(glyph) + new Vector2Int(glyph.FieldMargin, glyph.FieldMargin), ((Rect)glyph.InkTexels).Size);
        float reachEm = MathF.Max(0f, layer.Edge + layer.Softness / 2f) * Glyph.FieldRangeEm + SmoothingEm;
        float reach = MathF.Min(reachEm * glyph.TexelsPerEm, glyph.FieldMargin - 1f);
        var right = (corners[1] - corners[0]) * (reach / ink.Width);
        var up = (corners[3] - corners[0]) * (reach / ink.Height);
        var texels = ink.Grown(reach);

        float detail = layer.Shading switch
        {
            GlyphShading.Underlay => layer.Softness,
            GlyphShading.Outline => layer.InnerEdge,
            _ => ink.Y - (corners[0].Y - character.Pen.Y) / character.Size * glyph.TexelsPerEm,
        };
        var vertex = new CanvasVertex
        {
            Color = color,
            Data = new(Glyph.FieldRangeEm * glyph.TexelsPerEm, glyph.TexelsPerPixel, layer.Edge, detail),
            Source = (float)layer.Shading,
        };

        m_Vertices.Add(vertex with { Position = corners[0] + shift - right - up, Uv = texels.Min });
        m_Vertices.Add(vertex with { Position = corners[3] + shift - right + up, Uv = new(texels.X, texels.YMax) });
        m_Vertices.Add(vertex with { Position = corners[2] + shift + right + up, Uv = texels.Max });
        m_Vertices.Add(vertex with { Position = corners[1] + shift + right - up, Uv = new(texels.XMax, texels.Y) });
    }
}
