using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Ways over the cells of a floor, by the fewest steps. Two cells that are no neighbours have a pit between them, to be dashed over.</summary>
internal sealed class Paths
{
    private const float HeroRadius = 0.3f;
    private const int WidestPit = 2;

    private static readonly int s_Solid = Layers.Mask(Layers.Walls, Layers.Destructible);

    private readonly Dictionary<Vector2Int, Vector2Int> m_From = [];
    private readonly Queue<Vector2Int> m_Edge = new();

    /// <summary>The cells from the start to the first cell that is a goal, through hazards only if need be; none when there is no way.</summary>
    public List<Vector2Int>? Find(CellGrid grid, Vector2 from, Func<Vector2Int, bool> isGoal) =>
        Find(grid, from, isGoal, avoided: CellFlags.AnyHazard, widestPit: 0)
        ?? Find(grid, from, isGoal, avoided: CellFlags.Pit, widestPit: 0)
        ?? Find(grid, from, isGoal, avoided: CellFlags.Pit, WidestPit);

    private static bool IsFree(CellGrid grid, Vector2Int cell, CellFlags avoided) =>
        grid.IsWalkable(cell.X, cell.Y) && !grid.Has(cell.X, cell.Y, avoided)
        && !Physics.AnyInCircle(CellGrid.CellCenter(cell), HeroRadius, s_Solid);

    private static Vector2Int Beyond(CellGrid grid, Vector2Int cell, Vector2Int step, int widestPit)
    {
        for (int width = 0; width < widestPit && grid.Has(cell.X, cell.Y, CellFlags.Pit); width++)
            cell += step;
        return cell;
    }

    private List<Vector2Int>? Find(CellGrid grid, Vector2 from, Func<Vector2Int, bool> isGoal, CellFlags avoided, int widestPit)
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
                var next = Beyond(grid, cell + side.Step(), side.Step(), widestPit);
                if (IsFree(grid, next, avoided) && m_From.TryAdd(next, cell))
                    m_Edge.Enqueue(next);
            }
        }

        return null;
    }

    private List<Vector2Int> Trace(Vector2Int start, Vector2Int cell)
    {
        var way = new List<Vector2Int>();
        for (; cell != start; cell = m_From[cell])
            way.Add(cell);
        way.Reverse();
        return way;
    }
}
