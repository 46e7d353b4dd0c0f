using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>All that a camera sees, as quads from back to front, cut into as few draws as their programs and textures allow.</summary>
internal sealed class DrawList
{
    private const int DirectPass = 1;

    private readonly DrawOrder m_Order = new();
    private readonly List<Batch> m_Batches = [];
    private readonly List<QuadStream> m_Streams = [];
    private int m_QuadCount;

    public DrawList() => Brush = new SpriteBrush(this);

    /// <summary>Draws with the sprite program, or with any program that takes the sprites' vertices.</summary>
    public SpriteBrush Brush { get; }

    /// <summary>The part of the world that is drawn.</summary>
    public Rect View { get; private set; }

    public float PixelsPerUnit { get; private set; }

    public int BatchCount => m_Batches.Count;

    /// <summary>Whether it holds nothing but tinted sprites, which <see cref="Submit"/> can draw straight into the picture.</summary>
    public bool IsPlain => Brush.IsPlain && m_Batches.TrueForAll(static batch => batch.Material == SpriteBrush.SharedMaterial);

    /// <param name="entries">Is told of each renderer that drew something.</param>
    public void Build(Camera camera, Rect view, List<DrawEntry>? entries = null)
    {
        foreach (var stream in m_Streams)
            stream.Clear();
        m_Streams.Clear();
        m_Batches.Clear();
        Brush.Clear();
        View = view;
        PixelsPerUnit = (float)camera.PixelsPerUnit;

        foreach (var renderer in m_Order.Sort(camera, view))
        {
            int before = m_QuadCount;
            renderer.Draw(this);
            if (entries is not null && m_QuadCount != before)
                entries.Add(new DrawEntry(renderer, renderer.SortingLayer, renderer.SortingOrder, m_Batches.Count - 1));
        }
    }

    /// <summary>
    /// Room for quads in a stream that the list from now on clears and uploads. They join the draw before them if all else is the same.
    /// The program places them by "world.glsl" and writes light values.
    /// </summary>
    /// <param name="texture">The program's "_MainTex"; none means the atlas.</param>
    public Span<TVertex> Add<TVertex>(QuadStream<TVertex> stream, int quadCount, Material material, Texture? texture = null, PropertyBlock? block = null)
        where TVertex : unmanaged
    {
        var batches = CollectionsMarshal.AsSpan(m_Batches);
        if (batches is [.., var last] && last.Stream == stream && last.Material == material && last.Texture == texture && last.Block == block)
            batches[^1].QuadCount += quadCount;
        else
            Begin(new Batch(stream, material, texture, block, stream.QuadCount, quadCount));

        m_QuadCount += quadCount;
        return stream.Add(quadCount);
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
            if (device.Use(batch.Material, Blend.Of(batch.Material), batch.Texture ?? atlas, batch.Block, direct ? DirectPass : 0))
                device.Draw(batch.Stream, batch.FirstQuad, batch.QuadCount);
        }
    }

    private void Begin(Batch batch)
    {
        if (!m_Streams.Contains(batch.Stream))
        {
            m_Streams.Add(batch.Stream);
            batch.Stream.Clear();
            batch.FirstQuad = 0;
        }

        m_Batches.Add(batch);
    }

    private record struct Batch(QuadStream Stream, Material Material, Texture? Texture, PropertyBlock? Block, int FirstQuad, int QuadCount);
}
