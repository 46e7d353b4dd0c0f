namespace Veyldrift.Engine;

/// <summary>Gathers the quads of all canvases for one frame, in draw order and in screen pixels.</summary>
internal sealed class CanvasBatch
{
    private ScreenVertex[] m_Vertices = new ScreenVertex[4096];
    private int m_Count;
    private Rect m_Clip;
    private float m_Alpha;

    public ReadOnlySpan<ScreenVertex> Vertices => m_Vertices.AsSpan(0, m_Count);

    public void Gather()
    {
        m_Count = 0;
        foreach (var canvas in Canvas.All)
        {
            if (canvas.IsLive && canvas.IsRoot)
                Walk(canvas.Rect, new Rect(0f, 0f, Screen.Width, Screen.Height), 1f);
        }
    }

    /// <summary>Whether anything inside a box of the element's space can be seen; lets long elements leave early.</summary>
    public bool Shows(Bounds box, in Matrix2D placement)
    {
        var onScreen = placement.Enclose(box);
        return m_Clip.Overlaps(new Rect(onScreen.Min, onScreen.Size));
    }

    /// <summary>Adds quads, placed by the matrix and multiplied by the colour. Clips and fade groups are seen to here.</summary>
    public void Add(ReadOnlySpan<CanvasVertex> quads, in Matrix2D placement, Color color)
    {
        color.A *= m_Alpha;
        if (color.A <= 0f || placement.Determinant == 0f)
            return;
        if (m_Count + quads.Length > m_Vertices.Length)
            Array.Resize(ref m_Vertices, 2 * (m_Count + quads.Length));

        for (; quads.Length >= 4; quads = quads[4..])
        {
            var corners = m_Vertices.AsSpan(m_Count, 4);
            for (int i = 0; i < 4; i++)
            {
                corners[i] = new ScreenVertex { Vertex = quads[i], Clip = m_Clip };
                corners[i].Vertex.Position = placement.Point(quads[i].Position);
                corners[i].Vertex.Color *= color;
            }

            m_Count += 4;
        }
    }

    /// <summary>Adds quads whose <see cref="CanvasVertex.Uv"/> counts the pixels of a texture, of which they read only a part.</summary>
    public void Add(Span<CanvasVertex> quads, in Matrix2D placement, Color color, Texture texture, Rect part, Material? material) =>
        Add(quads, placement, color);

    private void Walk(UIRect rect, Rect clip, float alpha)
    {
        alpha *= rect.Fade?.Alpha ?? 1f;
        if (rect.Clips)
            clip = clip.Intersection(rect.ScreenRect);
        if (alpha <= 0f || clip.Width <= 0f || clip.Height <= 0f || rect.OwnCanvas is { IsLive: false })
            return;

        (m_Clip, m_Alpha) = (clip, alpha);
        rect.Graphic?.Draw(this);
        foreach (var child in rect.ActiveChildren)
            Walk(child, clip, alpha);
    }

    internal struct ScreenVertex
    {
        public CanvasVertex Vertex;
        public Rect Clip;
    }
}
