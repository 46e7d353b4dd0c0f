namespace Veyldrift.Engine;

/// <summary>A glyph of square pixels. Its field holds the larger of the x and y distance, so outlines keep their corners.</summary>
internal sealed class PixelGlyph : Glyph
{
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

    internal override Glyph Bold => m_Bold ??= new PixelGlyph(m_Shape.Doubled(), m_Metrics, IsOverSign);

    public static PixelGlyph Blank(int width, PixelMetrics metrics) => new(new PixelShape([], width), metrics with { Gap = 0 });

    internal override byte[] MakeField()
    {
        var (width, height) = FieldSize;
        bool[] ink = Paint(width, height);
        byte[] stepsToInk = CountSteps(ink, true, width);
        byte[] stepsToPaper = CountSteps(ink, false, width);

        // The edge runs half a texel before the centre of the first texel on its other side.
        var field = new byte[ink.Length];
        for (int i = 0; i < field.Length; i++)
            field[i] = Encode(ink[i] ? stepsToPaper[i] - 0.5f : 0.5f - stepsToInk[i]);
        return field;
    }

    private static RectInt Scaled(RectInt box, PixelMetrics metrics)
    {
        int factor = metrics.TexelsPerPixel;
        return new(box.X * factor, box.Y * factor, box.Width * factor, box.Height * factor);
    }

    private bool[] Paint(int width, int height)
    {
        var ink = new bool[width * height];
        foreach (var pixel in m_Shape.Pixels)
        {
            int left = pixel.X * TexelsPerPixel - InkTexels.X + FieldMargin;
            int bottom = pixel.Y * TexelsPerPixel - InkTexels.Y + FieldMargin;
            for (int y = bottom; y < bottom + TexelsPerPixel; y++)
                ink.AsSpan(y * width + left, TexelsPerPixel).Fill(true);
        }

        return ink;
    }

    /// <summary>A king's moves from every texel to the nearest one of a kind: one sweep up and one down find them all.</summary>
    private static byte[] CountSteps(bool[] ink, bool goal, int width)
    {
        const byte Far = 254;

        var steps = new byte[ink.Length];
        for (int i = 0; i < ink.Length; i++)
            steps[i] = ink[i] == goal ? (byte)0 : Far;

        for (int i = 0; i < steps.Length; i++)
            Reach(i, -1);
        for (int i = steps.Length - 1; i >= 0; i--)
            Reach(i, 1);
        return steps;

        // Running over the end of a row does no harm: the margin is as wide on both sides and deeper than the field's range.
        void Reach(int at, int side)
        {
            int row = at + side * width;
            if (row < 1 || row >= steps.Length - 1)
                return;

            int nearest = Math.Min(Math.Min(steps[at + side], steps[row]), Math.Min(steps[row - 1], steps[row + 1]));
            steps[at] = (byte)Math.Min(steps[at], nearest + 1);
        }
    }
}
