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
    }

    private static void Replace<T>(List<T> list, ReadOnlySpan<T> values)
    {
        CollectionsMarshal.SetCount(list, values.Length);
        values.CopyTo(CollectionsMarshal.AsSpan(list));
    }
}
