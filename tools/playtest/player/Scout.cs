using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Playtest;

/// <summary>Finds ways through a floor of which only the walls can be felt, and the pits, pools and spikes be seen.</summary>
internal sealed class Scout(Session session)
{
    private const double MemorySeconds = 2;
    private const int MostCells = 6000;
    private const float BodyRadius = 0.3f;
    private const float LookEvery = 0.3f;

    // The floor draws them above its decals, and those that glow above the others.
    private const int FirstHazardsOrder = 2;

    private static readonly Vector2Int[] s_Sides = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private readonly Dictionary<Vector2Int, bool> m_Free = [];
    private readonly Dictionary<Vector2Int, Vector2Int> m_From = [];
    private readonly PriorityQueue<Vector2Int, int> m_Open = new();
    private readonly List<TileLayer> m_Layers = [];
    private double m_ForgetAt;

    /// <summary>The cells to go through, from the first after the own one; none if there is no way.</summary>
    public List<Vector2Int>? Find(Vector2 feet, Vector2 goal)
    {
        LookAround();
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

    /// <summary>Nothing stands in the way, and nothing on it hurts.</summary>
    public bool IsOpen(Vector2 feet, Vector2 leg) => !LeadsIntoHazard(feet, leg) && Legs.IsFree(feet, leg, leg.Length);

    public bool LeadsIntoHazard(Vector2 feet, Vector2 leg)
    {
        LookAround();
        var place = Ways.PlaceOf(feet);
        for (float along = 0f; along < leg.Length; along += LookEvery)
        {
            if (IsHazard(CellGrid.WorldToCell(place + along * leg.Normalized)))
                return along > 0f;
        }

        return false;
    }

    private void LookAround()
    {
        if (session.Seconds < m_ForgetAt)
            return;

        m_ForgetAt = session.Seconds + MemorySeconds;
        m_Free.Clear();
        m_Layers.Clear();
        Renderer.FindAll(m_Layers);
        m_Layers.RemoveAll(static layer => layer.SortingLayer != DrawLayers.FloorDecal || layer.SortingOrder < FirstHazardsOrder);
    }

    private bool IsHazard(Vector2Int cell) => m_Layers.Exists(layer => layer.Exists() && layer.GetTile(layer.CellAt(CellGrid.CellCenter(cell))).Exists());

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
            m_Free[cell] = isFree = !IsHazard(cell) && !Physics.AnyInCircle(CellGrid.CellCenter(cell), BodyRadius, Ways.Solid);
        return isFree;
    }
}
