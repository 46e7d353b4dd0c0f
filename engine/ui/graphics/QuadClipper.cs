namespace Veyldrift.Engine;

/// <summary>Cuts quads, turned or not, to an upright rectangle. Done here, a clip costs the device no draw and no pixel.</summary>
internal static class QuadClipper
{
    // Each edge of the clip adds at most one corner to a convex shape, and two to a quad whose corners were twisted.
    private const int MaxCorners = 12;

    /// <summary>Adds what is left of the quad: nothing, itself, or a fan of quads.</summary>
    public static void Add(ReadOnlySpan<CanvasVertex> quad, Rect clip, QuadStream<CanvasVertex> stream)
    {
        var min = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
        var max = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
        if (min.X >= clip.XMin && min.Y >= clip.YMin && max.X <= clip.XMax && max.Y <= clip.YMax)
            quad.CopyTo(stream.Add());
        else if (clip.Overlaps(Rect.FromCorners(min, max)))
            AddCut(quad, clip, stream);
    }

    private static void AddCut(ReadOnlySpan<CanvasVertex> quad, Rect clip, QuadStream<CanvasVertex> stream)
    {
        Span<CanvasVertex> shape = stackalloc CanvasVertex[MaxCorners], spare = stackalloc CanvasVertex[MaxCorners];
        int count = Cut(quad, Axis.Horizontal, clip.XMin, keptSide: 1f, spare);
        count = Cut(spare[..count], Axis.Horizontal, clip.XMax, keptSide: -1f, shape);
        count = Cut(shape[..count], Axis.Vertical, clip.YMin, keptSide: 1f, spare);
        count = Cut(spare[..count], Axis.Vertical, clip.YMax, keptSide: -1f, shape);

        for (int i = 1; i + 1 < count; i += 2)
        {
            var piece = stream.Add();
            (piece[0], piece[1], piece[2], piece[3]) = (shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, count - 1)]);
        }
    }

    /// <summary>Keeps the part of a shape on one side of a line, and returns how many corners that has.</summary>
    private static int Cut(ReadOnlySpan<CanvasVertex> shape, Axis axis, float line, float keptSide, Span<CanvasVertex> kept)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly CanvasVertex from = ref shape[i], to = ref shape[(i + 1) % shape.Length];
            float fromDepth = (from.Position.Along(axis) - line) * keptSide;
            float toDepth = (to.Position.Along(axis) - line) * keptSide;
            if (fromDepth >= 0f)
                kept[count++] = from;
            if (fromDepth * toDepth < 0f)
            {
                var crossing = CanvasVertex.Lerp(from, to, fromDepth / (fromDepth - toDepth));
                kept[count++] = crossing with { Position = crossing.Position.With(axis, line) };
            }
        }

        return count;
    }
}
