/*
 * Stores tiles sparsely for TileLayer, which reads, writes and lists cells through it. A cell's
 * upper coordinate bits pick a chunk and the lower five its slot there. Reads and writes both go
 * through ChunkOf, which remembers the last chunk looked up, even a missing one. Writes keep Count
 * exact and discard the measured rectangle when needed, while Written only grows, as chunks are
 * not removed.
 */
namespace Veyldrift.Engine;

/// <summary>The tiles of an endless grid, kept in square chunks that exist only where something was written.</summary>
internal sealed class TileChunks
{
    private const int SideBits = 5;
    private const int Side = 1 << SideBits;

    private readonly Dictionary<Vector2Int, Tile?[]> m_Chunks = [];

    // Reads and writes come in runs of neighbours.
    private Vector2Int m_RecentKey;
    private Tile?[]? m_Recent;
    private RectInt? m_Occupied;

    public int Count { get; private set; }

    /// <summary>The smallest rectangle around all tiles.</summary>
    public RectInt Occupied => m_Occupied ??= Measure();

    /// <summary>A rectangle around all chunks: larger than <see cref="Occupied"/>, but never out of date.</summary>
    public RectInt Written { get; private set; }

    public Tile? this[Vector2Int cell] => ChunkOf(cell)?[IndexOf(cell)];

    /// <summary>False if the cell held just that already.</summary>
    public bool Write(Vector2Int cell, Tile? tile)
    {
        // This also sets m_RecentKey, which AddChunk is given below.
        var chunk = ChunkOf(cell);
        var former = chunk?[IndexOf(cell)];
        if (former == tile)
            return false;

        // Only a real tile gets here without a chunk, since clearing an empty cell has already
        // returned.
        chunk ??= AddChunk(m_RecentKey);
        chunk[IndexOf(cell)] = tile;
        // Swapping one tile for another changes neither the count nor the occupied rectangle.
        if (former is null || tile is null)
        {
            Count += tile is null ? -1 : 1;
            m_Occupied = null;
        }

        return true;
    }

    /// <summary>
    /// Adds behind what the list already holds; TileLayer.Clear relies on that.
    /// </summary>
    public void AppendOccupied(List<Vector2Int> cells)
    {
        foreach (var (key, chunk) in m_Chunks)
        {
            for (int i = 0; i < chunk.Length; i++)
            {
                if (chunk[i] is not null)
                    cells.Add(CellAt(key, i));
            }
        }
    }

    private static int IndexOf(Vector2Int cell) => ((cell.Y & (Side - 1)) << SideBits) | (cell.X & (Side - 1));

    /// <summary>
    /// Reverses the split: cell (-1, 33) lies in chunk (-1, 1) at index 63, which leads back to
    /// (-32 + 31, 32 + 1).
    /// </summary>
    private static Vector2Int CellAt(Vector2Int key, int index) => key * Side + new Vector2Int(index & (Side - 1), index >> SideBits);

    private Tile?[]? ChunkOf(Vector2Int cell)
    {
        // The shift rounds down, so negative cells get chunks of their own rather than sharing
        // chunk 0.
        var key = new Vector2Int(cell.X >> SideBits, cell.Y >> SideBits);
        if (key != m_RecentKey)
        {
            m_RecentKey = key;
            m_Chunks.TryGetValue(key, out m_Recent);
        }

        return m_Recent;
    }

    private Tile?[] AddChunk(Vector2Int key)
    {
        var cells = new RectInt(key.X * Side, key.Y * Side, Side, Side);
        // The first chunk replaces the default rectangle, which would otherwise pull the origin
        // in.
        Written = m_Chunks.Count == 0 ? cells : Written.Union(cells);
        // m_Recent must be set too, or the remembered miss would hide the new chunk.
        return m_Chunks[key] = m_Recent = new Tile?[Side * Side];
    }

    /// <summary>
    /// Walks all 1024 slots of every chunk, hence the cached result; without tiles it is the
    /// default rectangle.
    /// </summary>
    private RectInt Measure()
    {
        RectInt? occupied = null;
        foreach (var (key, chunk) in m_Chunks)
        {
            for (int i = 0; i < chunk.Length; i++)
            {
                if (chunk[i] is null)
                    continue;

                var cell = CellAt(key, i);
                var square = new RectInt(cell.X, cell.Y, 1, 1);
                occupied = occupied?.Union(square) ?? square;
            }
        }

        return occupied ?? default;
    }
}
