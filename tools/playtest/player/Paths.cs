using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Ways over the cells of a floor, by the fewest steps.</summary>
internal sealed class Paths
{
    private readonly Dictionary<Vector2Int, Vector2Int> m_From = [];
    private readonly Queue<Vector2Int> m_Edge = new();

    /// <summary>The cells from the start to the first cell that is a goal; none when there is no way.</summary>
    public List<Vector2Int>? Find(CellGrid grid, Vector2 from, Func<Vector2Int, bool> isGoal)
    {
        var start = CellGrid.WorldToCell(from);
        m_From.Clear();
        m_Edge.Clear();
        m_From[start] = start;
        m_Edge.Enqueue(start);
        while (m_Edge.TryDequeue(out var cell))
        {
            if (isGoal(cell))
                return Trace(start, cell);

            foreach (var side in SideUtil.All)
            {
                var next = cell + side.Step();
                if (IsSafe(grid, next) && m_From.TryAdd(next, cell))
                    m_Edge.Enqueue(next);
            }
        }

        return null;
    }

    private static bool IsSafe(CellGrid grid, Vector2Int cell) =>
        grid.IsWalkable(cell.X, cell.Y) && !grid.Has(cell.X, cell.Y, CellFlags.Lava | CellFlags.Spikes | CellFlags.Poison | CellFlags.Fire);

    private List<Vector2Int> Trace(Vector2Int start, Vector2Int cell)
    {
        var way = new List<Vector2Int>();
        for (; cell != start; cell = m_From[cell])
            way.Add(cell);
        way.Reverse();
        return way;
    }
}
