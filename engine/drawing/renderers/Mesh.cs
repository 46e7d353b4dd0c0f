using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Triangles in the space of an object. Coordinates and colours count only if there is one for every position.</summary>
public sealed class Mesh : Asset
{
    private readonly List<Vector2> m_Positions = [];
    private readonly List<Vector2> m_Uvs = [];
    private readonly List<Color> m_Colors = [];
    private readonly List<int> m_Triangles = [];
    private Bounds? m_Bounds;

    /// <summary>Counts the changes, so that a copy knows when it is out of date.</summary>
    public int Revision { get; private set; }

    /// <summary>Setting copies, like all four lists, and allocates only when the list grows.</summary>
    public ReadOnlySpan<Vector2> Positions
    {
        get => CollectionsMarshal.AsSpan(m_Positions);
        set
        {
            Replace(m_Positions, value);
            m_Bounds = null;
        }
    }

    public ReadOnlySpan<Vector2> Uvs { get => CollectionsMarshal.AsSpan(m_Uvs); set => Replace(m_Uvs, value); }

    public ReadOnlySpan<Color> Colors { get => CollectionsMarshal.AsSpan(m_Colors); set => Replace(m_Colors, value); }

    /// <summary>Three indices to a triangle; one that names a missing position is not drawn.</summary>
    public ReadOnlySpan<int> Triangles { get => CollectionsMarshal.AsSpan(m_Triangles); set => Replace(m_Triangles, value); }

    public Bounds Bounds => m_Bounds ??= Bounds.Around(Positions);

    public Mesh Copy() => new() { Name = Name, Positions = Positions, Uvs = Uvs, Colors = Colors, Triangles = Triangles };

    public void SetColors(ReadOnlySpan<Color32> colors)
    {
        m_Colors.Clear();
        foreach (var color in colors)
            m_Colors.Add(color);
        Revision++;
    }

    /// <summary>Takes shapes of four corners each, which share what they have in common with the one before.</summary>
    internal void Fill(ReadOnlySpan<BrushPoint> corners)
    {
        const int Recent = 4;

        m_Positions.Clear();
        m_Uvs.Clear();
        m_Colors.Clear();
        m_Triangles.Clear();
        Span<int> shape = stackalloc int[4];
        for (; !corners.IsEmpty; corners = corners[4..])
        {
            for (int i = 0; i < shape.Length; i++)
            {
                int at = m_Positions.Count - 1, first = Math.Max(0, m_Positions.Count - Recent);
                while (at >= first && corners[i] != new BrushPoint(m_Positions[at], m_Uvs[at], m_Colors[at]))
                    at--;
                shape[i] = at >= first ? at : Add(corners[i]);
            }

            m_Triangles.AddRange([shape[0], shape[1], shape[2]]);
            if (shape[3] != shape[2])
                m_Triangles.AddRange([shape[0], shape[2], shape[3]]);
        }

        m_Bounds = null;
        Revision++;
    }

    private int Add(in BrushPoint corner)
    {
        m_Positions.Add(corner.Position);
        m_Uvs.Add(corner.Uv);
        m_Colors.Add(corner.Color);
        return m_Positions.Count - 1;
    }

    private void Replace<T>(List<T> list, ReadOnlySpan<T> values)
    {
        Revision++;
        CollectionsMarshal.SetCount(list, values.Length);
        values.CopyTo(CollectionsMarshal.AsSpan(list));
    }
}
