using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>All that a camera sees, as quads from back to front, cut into as few draws as their programs and textures allow.</summary>
internal sealed class DrawList
{
    // Sprites that cover this share of the view are worth a draw of their own, if a cheaper pass can draw them.
    private const float WorthwhileShareOfView = 0.1f;

    private readonly DrawOrder m_Order = new();
    private readonly List<QuadStream> m_Streams = [];
    private readonly List<Batch> m_Gathered = [];
    private readonly List<Batch> m_Batches = [];
    private readonly List<(Renderer Renderer, int QuadsSoFar)> m_Drawn = [];
    private int m_QuadCount;

    public DrawList() => Brush = new SpriteBrush(this);

    /// <summary>Draws with the sprite program, or with any program that takes the sprites' vertices.</summary>
    public SpriteBrush Brush { get; }

    /// <summary>The part of the world that is drawn.</summary>
    public Rect View { get; private set; }

    public float PixelsPerUnit { get; private set; }

    /// <summary>Whether it holds nothing but tinted sprites, which <see cref="Submit"/> can draw straight into the picture.</summary>
    public bool IsPlain => Brush.IsPlain && m_Batches.TrueForAll(static batch => batch.Material == SpriteBrush.SharedMaterial);

    public void Build(Camera camera, Rect view)
    {
        Clear();
        (View, PixelsPerUnit) = (view, camera.PixelsPerUnit);
        foreach (var renderer in m_Order.Sort(camera, view))
        {
            int before = m_QuadCount;
            renderer.Draw(this);
            if (m_QuadCount != before)
                m_Drawn.Add((renderer, m_QuadCount));
        }

        foreach (var batch in m_Gathered)
        {
            if (batch.Material == SpriteBrush.SharedMaterial && !Brush.IsPlain)
                AddRuns(batch);
            else
                m_Batches.Add(batch with { Pass = batch.Material.RendererPass });
        }
    }

    /// <summary>
    /// Room for quads in a stream that the list from now on clears and uploads. They join the draw before them if all else is the same.
    /// The program places them by "world.glsl" and writes light values.
    /// </summary>
    /// <param name="texture">The program's "_MainTex"; none means the atlas.</param>
    public Span<TVertex> Add<TVertex>(
        QuadStream<TVertex> stream, int quadCount, Material material, Texture? texture = null, PropertyBlock? block = null)
        where TVertex : unmanaged
    {
        var batches = CollectionsMarshal.AsSpan(m_Gathered);
        if (batches is [.., var last] && (last.Stream, last.Material, last.Texture, last.Block) == (stream, material, texture, block))
            batches[^1].QuadCount += quadCount;
        else
            m_Gathered.Add(new Batch(Adopt(stream), material, texture, block, stream.QuadCount, quadCount));

        m_QuadCount += quadCount;
        return stream.Add(quadCount);
    }

    public List<DrawEntry> ListEntries()
    {
        List<DrawEntry> entries = [];
        int batch = -1, quadsInBatches = 0;
        foreach (var (renderer, quadsSoFar) in m_Drawn)
        {
            while (quadsInBatches < quadsSoFar)
                quadsInBatches += m_Batches[++batch].QuadCount;
            entries.Add(new DrawEntry(renderer, renderer.SortingLayer, renderer.SortingOrder, batch));
        }

        return entries;
    }

    /// <param name="direct">Writes display values instead of light values; only for a plain list.</param>
    public void Submit(GraphicsDevice device, bool direct)
    {
        var atlas = Graphics.Atlas.Upload();
        GlyphAtlas.Upload(device);
        device.UseTable(Brush.Effects);
        foreach (var stream in m_Streams)
            device.Upload(stream);

        foreach (var batch in m_Batches)
        {
            int pass = direct ? (int)SpritePass.Direct : batch.Pass;
            if (device.Use(batch.Material, Blend.Of(batch.Material), batch.Texture ?? atlas, batch.Block, pass))
                device.Draw(batch.Stream, batch.FirstQuad, batch.QuadCount);
        }
    }

    private void Clear()
    {
        m_Streams.Clear();
        m_Gathered.Clear();
        m_Batches.Clear();
        m_Drawn.Clear();
        m_QuadCount = 0;
        Brush.Clear();
    }

    private QuadStream Adopt(QuadStream stream)
    {
        if (!m_Streams.Contains(stream))
        {
            m_Streams.Add(stream);
            stream.Clear();
        }

        return stream;
    }

    private void AddRuns(Batch rest)
    {
        while (rest.QuadCount > 0)
        {
            var vertices = Brush.Quads.Vertices.Slice(4 * rest.FirstQuad, 4 * rest.QuadCount);
            var (quadCount, pass) = SpriteRuns.First(vertices, WorthwhileShareOfView * View.Width * View.Height);
            m_Batches.Add(rest with { QuadCount = quadCount, Pass = (int)pass });
            rest.FirstQuad += quadCount;
            rest.QuadCount -= quadCount;
        }
    }

    private record struct Batch(
        QuadStream Stream, Material Material, Texture? Texture, PropertyBlock? Block, int FirstQuad, int QuadCount, int Pass = 0);
}
