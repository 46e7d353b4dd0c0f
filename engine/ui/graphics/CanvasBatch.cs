using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Gathers the quads of all canvases for one picture, in draw order and in screen pixels. It needs no graphics device.</summary>
internal sealed class CanvasBatch
{
    // Less cannot change a picture of eight bits, however many pixels it covers.
    private const float FaintestAlpha = 0.5f / 255f;

    // A renderer without a graphics card runs every branch of the mixed pass for every pixel, at three times the cost.
    // From this share of the screen on, a picture is worth a draw with a pass of its own.
    private const float LargePictureShare = 1f / 32f;

    private static readonly Vector4 s_AnyTexel = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    private readonly List<CanvasDraw> m_Draws = [];
    private Rect m_Screen;
    private Rect m_Clip;
    private float m_Alpha;

    public QuadStream<CanvasVertex> Quads { get; } = new();

    public ReadOnlySpan<CanvasDraw> Draws => CollectionsMarshal.AsSpan(m_Draws);

    public void Gather()
    {
        Quads.Clear();
        m_Draws.Clear();
        m_Screen = new Rect(Vector2.Zero, Screen.Size);
        foreach (var canvas in Canvas.All)
        {
            if (canvas is { IsLive: true, IsRoot: true })
                Walk(canvas.Rect, m_Screen, 1f);
        }
    }

    /// <summary>Whether anything inside a box of the element's space can be seen; lets elements leave early.</summary>
    public bool Shows(Bounds box, in Matrix2D placement)
    {
        var onScreen = placement.Enclose(box);
        return m_Clip.Overlaps(new Rect(onScreen.Min, onScreen.Size));
    }

    /// <summary>Adds the quads of glyphs, placed by the matrix and multiplied by the colour.</summary>
    public void Add(ReadOnlySpan<CanvasVertex> quads, in Matrix2D placement, Color color) =>
        Add(quads, placement, color, new CanvasDraw(null, null, CanvasPass.Mixed), mayMix: true);

    /// <summary>Adds the quads of a picture, whose <see cref="CanvasVertex.Uv"/> count the pixels of its own texture.</summary>
    /// <param name="part">The pixels that may be read. None leaves the edges to the texture's wrap, and so keeps it off the atlas.</param>
    public void AddPicture(Span<CanvasVertex> quads, in Matrix2D placement, Color color, Texture texture, Rect? part, Material? material)
    {
        Vector2Int origin = default;
        bool isPacked = part is not null && material is null && Graphics.Atlas.TryPlace(texture, out origin);
        bool isSmooth = isPacked && texture.Filter != TextureFilter.Point;
        float source = isSmooth ? CanvasVertex.SmoothPicture : CanvasVertex.Picture;
        var readable = part is { } pixels ? TexelCenters(new Rect(pixels.Min + origin, pixels.Size)) : s_AnyTexel;
        foreach (ref var vertex in quads)
            (vertex.Uv, vertex.Data, vertex.Source) = (vertex.Uv + origin, readable, source);

        bool isLarge = AreaOf(quads) * MathF.Abs(placement.Determinant) >= LargePictureShare * m_Screen.Width * m_Screen.Height;
        var wanted = new CanvasDraw(material, isPacked ? null : texture, isSmooth ? CanvasPass.Smooth : CanvasPass.Sharp);
        Add(quads, placement, color, wanted, mayMix: isPacked && !isLarge);
    }

    private static float AreaOf(ReadOnlySpan<CanvasVertex> quads)
    {
        float area = 0f;
        for (int i = 0; i < quads.Length; i += 4)
            area += MathF.Abs(Vector2.Cross(quads[i + 2].Position - quads[i].Position, quads[i + 3].Position - quads[i + 1].Position)) / 2f;
        return area;
    }

    private static Vector4 TexelCenters(Rect pixels) => new(pixels.XMin + 0.5f, pixels.YMin + 0.5f, pixels.XMax - 0.5f, pixels.YMax - 0.5f);

    private static void Place(ReadOnlySpan<CanvasVertex> vertices, in Matrix2D placement, Color color, Span<CanvasVertex> placed)
    {
        vertices.CopyTo(placed);
        foreach (ref var vertex in placed)
        {
            vertex.Position = placement.Point(vertex.Position);
            vertex.Color *= color;
        }
    }

    private void Walk(UIRect rect, Rect clip, float alpha)
    {
        alpha *= rect.Fade?.Alpha ?? 1f;
        if (rect.Clips)
            clip = clip.Intersection(rect.ScreenRect);
        if (alpha < FaintestAlpha || clip.Width <= 0f || clip.Height <= 0f || rect.OwnCanvas is { IsLive: false })
            return;

        (m_Clip, m_Alpha) = (clip, alpha);
        rect.Graphic?.Draw(this);
        foreach (var child in rect.ActiveChildren)
            Walk(child, clip, alpha);
    }

    private void Add(ReadOnlySpan<CanvasVertex> quads, in Matrix2D placement, Color color, CanvasDraw wanted, bool mayMix)
    {
        color.A *= m_Alpha;
        if (color.A < FaintestAlpha || placement.Determinant == 0f)
            return;

        int first = Quads.QuadCount;
        if (m_Clip == m_Screen)
            Place(quads, placement, color, Quads.Add(quads.Length / 4));
        else
            AddClipped(quads, placement, color);

        if (Quads.QuadCount > first)
            Enlist(wanted with { FirstQuad = first, QuadCount = Quads.QuadCount - first }, mayMix);
    }

    private void Enlist(CanvasDraw draw, bool mayMix)
    {
        if (m_Draws is [.., var last] && last.Material == draw.Material && last.Texture == draw.Texture &&
            (last.Pass == draw.Pass || (mayMix && last.Pass == CanvasPass.Mixed)))
            m_Draws[^1] = last with { QuadCount = last.QuadCount + draw.QuadCount };
        else
            m_Draws.Add(mayMix ? draw with { Pass = CanvasPass.Mixed } : draw);
    }

    private void AddClipped(ReadOnlySpan<CanvasVertex> quads, in Matrix2D placement, Color color)
    {
        Span<CanvasVertex> placed = stackalloc CanvasVertex[4];
        for (int first = 0; first < quads.Length; first += 4)
        {
            Place(quads.Slice(first, 4), placement, color, placed);
            QuadClipper.Add(placed, m_Clip, Quads);
        }
    }
}
