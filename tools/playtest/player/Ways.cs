using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>All places that can be walked to from where the hero stands, nearest first. A way through a hazard counts as a long one.</summary>
internal sealed class Ways
{
    private const float BodyRadius = 0.3f;
    private const int HazardCost = 15;

    // Rather through two cells of spikes than over a pit.
    private const int JumpCost = 40;

    // In cells.
    private const int JumpLength = 3;

    /// <summary>What stops a hero, apart from foes.</summary>
    public static readonly QueryFilter Solid = new(
        Layers.Mask(Layers.Default, Layers.Walls, Layers.Destructible, Layers.Interactable, Layers.Hazard), SeesTriggers: false);

    private readonly Dictionary<Vector2Int, Vector2Int> m_From = [];
    private readonly PriorityQueue<(Vector2Int Cell, Vector2Int From), int> m_Edge = new();
    private readonly List<Vector2Int> m_Reached = [];

    /// <summary>The middle of the body stands 0.3 units above the feet, and is what catches on corners.</summary>
    public static Vector2 BodyOf(Vector2 feet) => feet + new Vector2(0f, 0.3f);

    /// <summary>
    /// What counts for the cell where a hero stands. Pits look at the feet and walls at the body, so that it lies between them.
    /// </summary>
    public static Vector2 PlaceOf(Vector2 feet) => feet + new Vector2(0f, 0.15f);

    public void Spread(CellGrid grid, Vector2 feet)
    {
        m_From.Clear();
        m_Reached.Clear();
        m_Edge.Clear();
        var start = StartFrom(grid, PlaceOf(feet));
        m_Edge.Enqueue((start, start), 0);
        while (m_Edge.TryDequeue(out var step, out int cost))
        {
            var (cell, from) = step;
            if (!m_From.TryAdd(cell, from))
                continue;

            m_Reached.Add(cell);
            foreach (var side in SideUtil.All)
            {
                var next = cell + side.Step();
                if (!m_From.ContainsKey(next) && IsFree(grid, next))
                    m_Edge.Enqueue((next, cell), cost + 1 + (grid.Has(next.X, next.Y, CellFlags.AnyHazard) ? HazardCost : 0));
                if (CanJump(grid, cell, side.Step()))
                    m_Edge.Enqueue((cell + side.Step() * JumpLength, cell), cost + JumpCost);
            }
        }
    }

    public bool Reaches(Vector2Int cell) => m_From.ContainsKey(cell);

    /// <summary>The nearest place of which this holds.</summary>
    public Vector2Int? Nearest(Predicate<Vector2Int> isWanted)
    {
        foreach (var cell in m_Reached)
        {
            if (isWanted(cell))
                return cell;
        }

        return null;
    }

    /// <summary>The cells on the way, from the one where the hero stands.</summary>
    public List<Vector2Int> To(Vector2Int cell)
    {
        var way = new List<Vector2Int>();
        for (; m_From[cell] != cell; cell = m_From[cell])
            way.Add(cell);
        way.Add(cell);
        way.Reverse();
        return way;
    }

    /// <summary>The two cells are not neighbours: between them lies a pit.</summary>
    public static bool IsJump(Vector2Int from, Vector2Int to) => Math.Abs(from.X - to.X) + Math.Abs(from.Y - to.Y) == JumpLength;

    /// <summary>From the hero's feet in the middle of one cell to those of the other, over at least one pit.</summary>
    private static bool CanJump(CellGrid grid, Vector2Int from, Vector2Int step)
    {
        var (x, y) = from + step;
        var (farX, farY) = from + step * 2;
        return (grid.Has(x, y, CellFlags.Pit) || grid.Has(farX, farY, CellFlags.Pit)) && CanFlyOver(grid, x, y) && CanFlyOver(grid, farX, farY)
            && IsDry(grid, from) && IsDry(grid, from + step * JumpLength);
    }

    private static bool CanFlyOver(CellGrid grid, int x, int y) => grid.IsFloor(x, y) && !grid.Has(x, y, CellFlags.Blocked | CellFlags.Gate);

    /// <summary>The hero's own cell, or the nearest beside it when a thing stands there and the hero only leans against it.</summary>
    private static Vector2Int StartFrom(CellGrid grid, Vector2 place)
    {
        var own = CellGrid.WorldToCell(place);
        var nearest = own;
        float distance = float.PositiveInfinity;
        foreach (var cell in IsFree(grid, own) ? default : RectInt.Around(own, 1))
        {
            float toCell = Vector2.Distance(CellGrid.CellCenter(cell), place);
            if (toCell < distance && IsFree(grid, cell))
                (nearest, distance) = (cell, toCell);
        }

        return nearest;
    }

    private static bool IsDry(CellGrid grid, Vector2Int cell) => IsFree(grid, cell) && !grid.Has(cell.X, cell.Y, CellFlags.AnyHazard);

    private static bool IsFree(CellGrid grid, Vector2Int cell) =>
        grid.IsWalkable(cell.X, cell.Y) && !Physics.AnyInCircle(CellGrid.CellCenter(cell), BodyRadius, Solid);
}
