using System.Runtime.CompilerServices;

namespace Veyldrift.Engine;

/// <summary>Closed contours of straight edges. Ink lies wherever they wind round a point, also where strokes overlap.</summary>
internal sealed class Outline
{
    private readonly Edge[] m_Edges;

    public Outline(Edge[] edges)
    {
        m_Edges = edges;
        if (edges.Length == 0)
            return;

        Vector2 min = edges[0].From, max = min;
        foreach (var edge in edges)
            (min, max) = (Vector2.Min(min, edge.To), Vector2.Max(max, edge.To));
        Box = Rect.FromCorners(min, max);
    }

    public readonly record struct Edge(Vector2 From, Vector2 To);

    public Rect Box { get; }

    /// <summary>The outline with x and y swapped, so that its rows are this one's columns.</summary>
    public Outline Transposed() => new([.. m_Edges.Select(edge => new Edge(new(edge.From.Y, edge.From.X), new(edge.To.Y, edge.To.X)))]);

    /// <summary>Where a level line enters and leaves the ink, in turns from the left.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Cut(float y, List<(float X, int Winding)> crossings)
    {
        crossings.Clear();
        foreach (var (from, to) in m_Edges)
        {
            if (from.Y <= y != to.Y <= y)
                crossings.Add((from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y), to.Y > from.Y ? 1 : -1));
        }

        crossings.Sort();
        int kept = 0;
        for (int i = 0, depth = 0; i < crossings.Count; i++)
        {
            int before = depth;
            depth += crossings[i].Winding;
            if (before == 0 || depth == 0)
                crossings[kept++] = crossings[i];
        }

        crossings.RemoveRange(kept, crossings.Count - kept);
    }
}
