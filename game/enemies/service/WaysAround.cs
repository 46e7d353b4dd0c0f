using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>How to walk to one hero past pits and walls: for each cell around the hero the next one on the shortest way.</summary>
internal sealed class WaysAround
{
    private const int Reach = 16;
    private const int Side = 2 * Reach + 1;
    private const double FreshSeconds = 0.5;
    private const int Unseen = -1;

    // Diagonals come last, so that a way along the edge of a pit keeps off its corners.
    private static readonly Vector2Int[] s_Neighbours =
        [new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)];

    private static readonly Vector2 s_HalfCell = new(0.5f, 0.5f);

    private readonly int[] m_Next = new int[Side * Side];
    private readonly int[] m_Found = new int[Side * Side];
    private Vector2Int m_Goal;
    private double m_LookedAt = double.NegativeInfinity;

    /// <summary>The middle of the next cell on the way to the hero; none when no way leads there.</summary>
    public Vector2? Next(Vector2 from, Vector2 hero, IDungeonService dungeon)
    {
        var goal = OpenCellAt(hero, dungeon);
        if (goal != m_Goal || Clock.PreciseTime - m_LookedAt > FreshSeconds)
            Look(goal, dungeon);

        int index = IndexOf(OpenCellAt(from, dungeon));
        return index < 0 || m_Next[index] is var next && next < 0 ? null : MiddleOf(next);
    }

    /// <summary>Who stands close behind a column has it in the same cell, and is in the nearest open one.</summary>
    private static Vector2Int OpenCellAt(Vector2 point, IDungeonService dungeon)
    {
        var cell = Vector2Int.Floor(point);
        if (IsOpen(cell, dungeon))
            return cell;

        var (nearest, distance) = (cell, float.MaxValue);
        foreach (var step in s_Neighbours)
        {
            if (Vector2.Distance(point, cell + step + s_HalfCell) is var other && other < distance && IsOpen(cell + step, dungeon))
                (nearest, distance) = (cell + step, other);
        }

        return nearest;
    }

    private static bool IsOpen(Vector2Int cell, IDungeonService dungeon) => dungeon.IsWalkable(cell + s_HalfCell);

    /// <summary>Spreads out from the hero, ring by ring.</summary>
    private void Look(Vector2Int goal, IDungeonService dungeon)
    {
        m_Goal = goal;
        m_LookedAt = Clock.PreciseTime;
        Array.Fill(m_Next, Unseen);
        int start = IndexOf(goal);
        m_Next[start] = start;
        m_Found[0] = start;
        for (int done = 0, found = 1; done < found; done++)
        {
            var cell = CellAt(m_Found[done]);
            foreach (var step in s_Neighbours)
            {
                int index = IndexOf(cell + step);
                if (index < 0 || m_Next[index] != Unseen || !IsOpen(cell + step, dungeon))
                    continue;
                if (step.X != 0 && step.Y != 0
                    && !(IsOpen(cell + new Vector2Int(step.X, 0), dungeon) && IsOpen(cell + new Vector2Int(0, step.Y), dungeon)))
                    continue;

                m_Next[index] = m_Found[done];
                m_Found[found++] = index;
            }
        }
    }

    private Vector2Int CellAt(int index) => new(m_Goal.X - Reach + index % Side, m_Goal.Y - Reach + index / Side);

    private Vector2 MiddleOf(int index) => CellAt(index) + s_HalfCell;

    private int IndexOf(Vector2Int cell)
    {
        int x = cell.X - m_Goal.X + Reach, y = cell.Y - m_Goal.Y + Reach;
        return x is >= 0 and < Side && y is >= 0 and < Side ? y * Side + x : Unseen;
    }
}
