namespace Veyldrift.Player;

/// <summary>
/// Finds out where the rows of the idle pose have gone in another pose: a crouching hero has fewer rows, a running one leans.
/// It warps one picture's rows onto the other's, so that they stay in their order and differ least.
/// </summary>
internal readonly struct PoseMatch
{
    private const int FurthestShift = 3;
    private const float CostOfShift = 0.012f;
    private const float CostOfUnusedEnd = 0.22f;
    private const float GoodCost = 0.45f;

    // By how many idle rows the match goes on from one row to the next.
    private static readonly float[] s_CostOfStep = [0.1f, 0f, 0.16f, 0.32f];

    private readonly int[] m_IdleRows;
    private readonly int[] m_Shifts;

    private PoseMatch(int height)
    {
        m_IdleRows = new int[height];
        m_Shifts = new int[height];
        Array.Fill(m_IdleRows, -1);
    }

    public static PoseMatch Find(GearFrame idle, GearFrame pose)
    {
        var match = new PoseMatch(pose.Height);
        var (idleTop, idleBottom) = idle.FindRows();
        var (top, bottom) = pose.FindRows();
        int idleCount = idleBottom - idleTop + 1, count = bottom - top + 1;
        if (idleCount <= 0 || count <= 0)
            return match;

        var rows = new (float Cost, int Shift)[count, idleCount];
        for (int row = 0; row < count; row++)
        {
            for (int idleRow = 0; idleRow < idleCount; idleRow++)
                rows[row, idleRow] = Compare(idle, idleTop + idleRow, pose, top + row);
        }

        int[] path = FindCheapestPath(rows);
        var isGood = new bool[pose.Height];
        for (int row = 0; row < count; row++)
        {
            var (cost, shift) = rows[row, path[row]];
            match.m_IdleRows[top + row] = idleTop + path[row];
            match.m_Shifts[top + row] = shift;
            isGood[top + row] = cost < GoodCost;
        }

        match.RepairShifts(top, bottom, isGood);
        return match;
    }

    /// <summary>The row of the idle pose that this row shows; none above the head and below the feet.</summary>
    public int? IdleRow(int y) => m_IdleRows[y] is >= 0 and var row ? row : null;

    /// <summary>How far right of its place in the idle pose this row lies.</summary>
    public int Shift(int y) => m_Shifts[y];

    /// <summary>The share of pixels that differ at the shift at which that is smallest.</summary>
    private static (float Cost, int Shift) Compare(GearFrame idle, int idleY, GearFrame pose, int y)
    {
        var best = (Cost: float.PositiveInfinity, Shift: 0);
        for (int shift = -FurthestShift; shift <= FurthestShift; shift++)
        {
            int seen = 0, different = 0;
            for (int x = -FurthestShift; x < pose.Width + FurthestShift; x++)
            {
                Color32 here = pose[x, y], there = idle[x - shift, idleY];
                seen += here.A > 0 || there.A > 0 ? 1 : 0;
                different += here != there ? 1 : 0;
            }

            float cost = (float)different / Math.Max(seen, 1) + CostOfShift * Math.Abs(shift);
            if (cost < best.Cost)
                best = (cost, shift);
        }

        return best;
    }

    /// <summary>The idle row for each row.</summary>
    private static int[] FindCheapestPath((float Cost, int Shift)[,] rows)
    {
        int count = rows.GetLength(0), idleCount = rows.GetLength(1);
        var total = new float[count, idleCount];
        var steps = new int[count, idleCount];
        for (int row = 0; row < count; row++)
        {
            for (int idleRow = 0; idleRow < idleCount; idleRow++)
            {
                float cheapest = row == 0 ? CostOfUnusedEnd * idleRow : float.PositiveInfinity;
                for (int step = 0; row > 0 && step < s_CostOfStep.Length && step <= idleRow; step++)
                {
                    float cost = total[row - 1, idleRow - step] + s_CostOfStep[step];
                    if (cost < cheapest)
                        (cheapest, steps[row, idleRow]) = (cost, step);
                }

                total[row, idleRow] = cheapest + rows[row, idleRow].Cost;
            }
        }

        int end = Enumerable.Range(0, idleCount).MinBy(last => total[count - 1, last] + CostOfUnusedEnd * (idleCount - 1 - last));
        var path = new int[count];
        for (int row = count - 1; row >= 0; row--)
        {
            path[row] = end;
            end -= steps[row, end];
        }

        return path;
    }

    /// <summary>A row that looks like none of the idle pose goes along with the nearest one that does, of two equals the upper.</summary>
    private void RepairShifts(int top, int bottom, bool[] isGood)
    {
        for (int y = top; y <= bottom; y++)
        {
            for (int distance = 1; !isGood[y] && distance < isGood.Length; distance++)
            {
                int above = y - distance, below = y + distance;
                int nearest = above >= top && isGood[above] ? above : below <= bottom && isGood[below] ? below : y;
                if (nearest == y)
                    continue;

                m_Shifts[y] = m_Shifts[nearest];
                break;
            }
        }
    }
}
