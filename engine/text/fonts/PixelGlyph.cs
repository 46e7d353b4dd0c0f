using System.Runtime.CompilerServices;

namespace Veyldrift.Engine;

/// <summary>A glyph of square pixels. Its field holds the larger of the x and y distance, so outlines keep their corners.</summary>
internal sealed class PixelGlyph : Glyph
{
    // Beyond the widest outline the corners turn round: square ones would lie across a glow as diagonal creases.
    private const float SquareReachEm = 0.12f;

    private readonly PixelShape m_Shape;
    private readonly PixelMetrics m_Metrics;
    private PixelGlyph? m_Bold;

    public PixelGlyph(PixelShape shape, PixelMetrics metrics, bool isOverSign = false)
        : base((float)(shape.Width + metrics.Gap) / metrics.Em, Scaled(shape.Box, metrics), metrics.Em * metrics.TexelsPerPixel)
    {
        m_Shape = shape;
        m_Metrics = metrics;
        TexelsPerPixel = metrics.TexelsPerPixel;
        Gap = (float)metrics.Gap / metrics.Em;
        IsOverSign = isOverSign;
    }

    internal override Glyph Bold => m_Bold ??= HasInk ? new PixelGlyph(m_Shape.Doubled(), m_Metrics, IsOverSign) : this;

    public static PixelGlyph Blank(int width, PixelMetrics metrics) => new(new PixelShape([], width), metrics with { Gap = 0 });

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal override byte[] MakeField()
    {
        var box = m_Shape.Box.Grown(1);
        var paper =
            from y in Enumerable.Range(box.Y, box.Height)
            from x in Enumerable.Range(box.X, box.Width)
            select new Vector2Int(x, y);
        float[] toInk = DistancesTo(m_Shape.Pixels), toPaper = DistancesTo(paper.Except(m_Shape.Pixels));

        var field = new byte[toInk.Length];
        for (int i = 0; i < field.Length; i++)
            field[i] = Encode(toInk[i] > 0f ? -toInk[i] : toPaper[i]);
        return field;
    }

    private static RectInt Scaled(RectInt box, PixelMetrics metrics)
    {
        int factor = metrics.TexelsPerPixel;
        return new(box.X * factor, box.Y * factor, box.Width * factor, box.Height * factor);
    }

    /// <summary>From every texel's centre to the nearest of the pixels. Within one row of pixels that is the nearest along x.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float[] DistancesTo(IEnumerable<Vector2Int> pixels)
    {
        var area = InkTexels.Grown(FieldMargin);
        float squareReach = SquareReachEm * TexelsPerEm;
        var distances = new float[area.Width * area.Height];
        Array.Fill(distances, FieldMargin);

        foreach (var row in pixels.GroupBy(pixel => pixel.Y, pixel => pixel.X))
        {
            float[] across = [.. Enumerable.Range(area.X, area.Width).Select(x => row.Min(column => Between(x, column)))];
            for (int y = 0; y < area.Height; y++)
            {
                float along = Between(area.Y + y, row.Key);
                var line = distances.AsSpan(y * area.Width, along < FieldMargin ? area.Width : 0);
                for (int x = 0; x < line.Length; x++)
                {
                    float distance = across[x] > squareReach && along > squareReach
                        ? squareReach + new Vector2(across[x] - squareReach, along - squareReach).Length
                        : MathF.Max(across[x], along);
                    line[x] = MathF.Min(line[x], distance);
                }
            }
        }

        return distances;
    }

    /// <summary>Along one axis, from a texel's centre to a pixel's edge; 0 inside the pixel.</summary>
    private float Between(int texel, int pixel) =>
        MathF.Max(0f, MathF.Abs(texel + 0.5f - (pixel + 0.5f) * TexelsPerPixel) - TexelsPerPixel / 2f);
}
