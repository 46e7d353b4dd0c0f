namespace Veyldrift.Engine;

/// <summary>Builds the white quads of one picture in the caller's memory.</summary>
internal ref struct QuadList(Span<CanvasVertex> room)
{
    private readonly Span<CanvasVertex> m_Room = room;
    private int m_Count;

    public readonly Span<CanvasVertex> Vertices => m_Room[..m_Count];

    /// <summary>An upright quad between two points that shows what lies between two pixels of a texture.</summary>
    public void Add(Vector2 min, Vector2 max, Vector2 minPixel, Vector2 maxPixel)
    {
        if (max.X <= min.X || max.Y <= min.Y)
            return;

        AddCorner(min, minPixel);
        AddCorner(new(min.X, max.Y), new(minPixel.X, maxPixel.Y));
        AddCorner(max, maxPixel);
        AddCorner(new(max.X, min.Y), new(maxPixel.X, minPixel.Y));
    }

    /// <summary>A piece of a picture, by four corners given as fractions of its area.</summary>
    public void AddPiece(Rect area, Rect pixels, params ReadOnlySpan<Vector2> corners)
    {
        foreach (var corner in corners)
            AddCorner(area.Min + area.Size * corner, pixels.Min + pixels.Size * corner);
    }

    private void AddCorner(Vector2 position, Vector2 pixel) =>
        m_Room[m_Count++] = new CanvasVertex { Position = position, Uv = pixel, Color = Color.White };
}
