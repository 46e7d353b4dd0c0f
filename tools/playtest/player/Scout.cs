using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Finds ways through a floor of which only the walls can be felt.</summary>
internal sealed class Scout(Session session)
{
    private const double MemorySeconds = 2;
    private const int MostCells = 6000;
    private const float BodyRadius = 0.3f;

    private static readonly Vector2Int[] s_Sides = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private readonly Dictionary<Vector2Int, bool> m_Free = [];
    private readonly Dictionary<Vector2Int, Vector2Int> m_From = [];
    private readonly PriorityQueue<Vector2Int, int> m_Open = new();
    private double m_ForgetAt;

    /// <summary>The cells to go through, from the first after the own one; none if there is no way.</summary>
    public List<Vector2Int>? Find(Vector2 feet, Vector2 goal)
    {
        if (session.Seconds >= m_ForgetAt)
        {
            m_ForgetAt = session.Seconds + MemorySeconds;
            m_Free.Clear();
        }

        var (start, end) = (CellGrid.WorldToCell(Ways.BodyOf(feet)), CellGrid.WorldToCell(Ways.BodyOf(goal)));
        m_From.Clear();
        m_Open.Clear();
        m_From[start] = start;
        m_Open.Enqueue(start, 0);
        while (m_Open.TryDequeue(out var cell, out _) && m_From.Count < MostCells)
        {
            if (cell == end)
                return Trace(start, end);

            foreach (var side in s_Sides)
            {
                var next = cell + side;
                if ((next == end || IsFree(next)) && m_From.TryAdd(next, cell))
                    m_Open.Enqueue(next, Math.Abs(end.X - next.X) + Math.Abs(end.Y - next.Y));
            }
        }

        return null;
    }

    private List<Vector2Int> Trace(Vector2Int start, Vector2Int end)
    {
        var way = new List<Vector2Int>();
        for (var cell = end; cell != start; cell = m_From[cell])
            way.Add(cell);
        way.Reverse();
        return way;
    }

    private bool IsFree(Vector2Int cell)
    {
        if (!m_Free.TryGetValue(cell, out bool isFree))
            m_Free[cell] = isFree = !Physics.AnyInCircle(CellGrid.CellCenter(cell), BodyRadius, Ways.Solid);
        return isFree;
    }
}
