/*
 * Files colliders under the cells that their areas cover, so that a search walks only the lists of
 * nearby cells. Each cell heads a linked list whose entries lie in one shared array, where freed
 * entries are chained for reuse. File and Remove keep the lists in step with Collider.FiledUnder,
 * which records the cells to undo later. Search takes the colliders filed everywhere first, then
 * those of the area's cells.
 */
namespace Veyldrift.Engine;

/// <summary>
/// Finds the colliders near an area. Its cells wrap around, so the world has no edge; far-off namesakes only cost a look.
/// </summary>
internal sealed class ColliderGrid
{
    private const float CellSize = 2f;
    /// <summary>
    /// Must be a power of two, because FirstEntry wraps with a bit mask.
    /// </summary>
    private const int Side = 256;

    // Anything that covers more cells is cheaper to offer to every search.
    private const int MaxFiledCells = 2048;
    private const int NoEntry = 0;

    private static readonly RectInt s_Everywhere = new(0, 0, Side, Side);
    /// <summary>
    /// Shared by all grids, because the mark it is compared with sits on the collider.
    /// </summary>
    private static long s_Searches;

    private readonly int[] m_FirstEntries = new int[Side * Side];
    private readonly List<Collider> m_Everywhere = [];
    private Entry[] m_Entries = new Entry[1024];
    /// <summary>
    /// Starts at 1, since index 0 means the end of a list.
    /// </summary>
    private int m_UsedEntries = 1;
    private int m_FirstFreeEntry;

    /// <summary>Enters a collider or moves it; without an area it is near everything.</summary>
    public void File(Collider collider, Area? area)
    {
        var cells = area is { } known ? CellsOf(known) : s_Everywhere;
        if (cells.Width * cells.Height > MaxFiledCells)
            cells = s_Everywhere;
        if (collider.FiledUnder == (this, cells))
            return;

        // Must come before the new cells are noted, as Remove finds the old lists through
        // FiledUnder.
        collider.FiledUnder?.Grid.Remove(collider);
        collider.FiledUnder = (this, cells);
        if (cells == s_Everywhere)
        {
            m_Everywhere.Add(collider);
            return;
        }

        for (int y = 0; y < cells.Height; y++)
        {
            for (int x = 0; x < cells.Width; x++)
                Link(collider, ref FirstEntry(cells.X + x, cells.Y + y));
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.FiledUnder is not var (_, cells))
            return;

        collider.FiledUnder = null;
        if (cells == s_Everywhere)
        {
            m_Everywhere.Remove(collider);
            return;
        }

        for (int y = 0; y < cells.Height; y++)
        {
            for (int x = 0; x < cells.Width; x++)
                Unlink(collider, ref FirstEntry(cells.X + x, cells.Y + y));
        }
    }

    /// <summary>Appends every collider of the layers that may touch the area, each once.</summary>
    public void Search(in Area area, int layerMask, List<Collider> found)
    {
        foreach (var collider in m_Everywhere)
        {
            if ((collider.LayerBit & layerMask) != 0)
                found.Add(collider);
        }

        s_Searches++;
        var cells = CellsOf(area);
        for (int y = 0; y < cells.Height; y++)
        {
            for (int x = 0; x < cells.Width; x++)
                Collect(FirstEntry(cells.X + x, cells.Y + y), layerMask, found);
        }
    }

    private static RectInt CellsOf(in Area area)
    {
        var (first, last) = (Vector2Int.Floor(area.Min / CellSize), Vector2Int.Floor(area.Max / CellSize));
        return new(first.X, first.Y, Span(first.X, last.X), Span(first.Y, last.Y));

        // Counts both ends: x from -1 to 3 covers cells -1 to 1, so 3. The cap keeps a wide area
        // from visiting a wrapped cell twice, and long keeps the subtraction from overflowing.
        static int Span(long first, long last) => (int)Math.Min(last - first + 1, Side);
    }

    /// <summary>
    /// Column -1 wraps to 255 and column 256 to 0.
    /// </summary>
    private ref int FirstEntry(int x, int y) => ref m_FirstEntries[(y & (Side - 1)) * Side + (x & (Side - 1))];

    private void Collect(int first, int layerMask, List<Collider> found)
    {
        for (int at = first; at != NoEntry; at = m_Entries[at].Next)
        {
            var collider = m_Entries[at].Collider!;
            if (collider.LastSearch == s_Searches)
                continue;

            collider.LastSearch = s_Searches;
            if ((collider.LayerBit & layerMask) != 0)
                found.Add(collider);
        }
    }

    private void Link(Collider collider, ref int first)
    {
        int at = m_FirstFreeEntry;
        // Growing replaces m_Entries, but first refers into m_FirstEntries and stays valid.
        if (at != NoEntry)
            m_FirstFreeEntry = m_Entries[at].Next;
        else if ((at = m_UsedEntries++) == m_Entries.Length)
            Array.Resize(ref m_Entries, 2 * m_Entries.Length);

        m_Entries[at] = new Entry { Collider = collider, Next = first };
        first = at;
    }

    private void Unlink(Collider collider, ref int first)
    {
        // Refers to the slot that leads to the entry, be it the cell's head or a Next, so one
        // write unhooks either. The collider must be in this list, for the loop does not test for
        // its end.
        ref int link = ref first;
        while (m_Entries[link].Collider != collider)
            link = ref m_Entries[link].Next;

        int at = link;
        link = m_Entries[at].Next;
        // Also lets go of the collider, so that a free entry does not keep it in memory.
        m_Entries[at] = new Entry { Next = m_FirstFreeEntry };
        m_FirstFreeEntry = at;
    }

    private struct Entry
    {
        public Collider? Collider;
        public int Next;
    }
}
