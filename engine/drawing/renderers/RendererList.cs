namespace Veyldrift.Engine;

/// <summary>Renderers in no order, packed with their bounds, so that culling never touches those that stand still out of view.</summary>
internal sealed class RendererList
{
    private Entry[] m_Entries = new Entry[256];
    private int m_Count;

    public static RendererList Live { get; private set; } = new();

    /// <summary>On active objects, but with their own switch off.</summary>
    public static RendererList SwitchedOff { get; private set; } = new();

    public Span<Entry> Entries => m_Entries.AsSpan(0, m_Count);

    public static void ResetStatics() => (Live, SwitchedOff) = (new(), new());

    public void Add(Renderer renderer)
    {
        if (m_Count == m_Entries.Length)
            Array.Resize(ref m_Entries, 2 * m_Count);
        (renderer.List, renderer.Slot) = (this, m_Count);
        m_Entries[m_Count++] = new Entry { Renderer = renderer, IsStale = true };
    }

    public void Remove(Renderer renderer)
    {
        var last = m_Entries[--m_Count];
        m_Entries[renderer.Slot] = last;
        m_Entries[m_Count] = default;
        last.Renderer.Slot = renderer.Slot;
        renderer.List = null;
    }

    public void Invalidate(int slot) => m_Entries[slot].IsStale = true;

    public void AppendTo<T>(List<T> results) where T : Renderer
    {
        foreach (ref var entry in Entries)
        {
            if (entry.Renderer is T match)
                results.Add(match);
        }
    }

    public struct Entry
    {
        public Renderer Renderer;
        public Bounds Bounds;
        public bool IsStale;

        public void Refresh()
        {
            Bounds = Renderer.IsBackdrop ? new Bounds(Vector2.Zero, Vector2.One * float.PositiveInfinity) : Renderer.Bounds;
            IsStale = false;

            // Only an object whose placement has been read tells of its next move.
            _ = Renderer.Owner.Transform.WorldMatrix;
        }
    }
}
