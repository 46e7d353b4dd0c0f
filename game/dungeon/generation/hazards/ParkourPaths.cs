/*
 * Lays out one room's dry cells and spike positions, all within the constructor; the results are
 * read from Ground and SpikePairs. The middle is paved first, then LayPath runs once per doorway,
 * adding cells to Ground and noting the cells to jump over in m_Gaps. Those gaps are cut out of
 * Ground after the last path is laid. The paths share one Rng, so the order of the doorways
 * decides what a seed gives.
 */
namespace Veyldrift.Dungeon;

/// <summary>The winding paths of a flooded room, with gaps to jump and spikes to time; deeper floors get more and longer ones.</summary>
internal sealed class ParkourPaths
{
    private const int WallMargin = 2;

    private readonly RectInt m_Rect;
    private readonly Vector2Int m_Center;
    private readonly Rng m_Rng;
    private readonly int m_JumpLength;
    private readonly int m_ObstaclesPerPath;
    private readonly List<Vector2Int> m_Gaps = [];

    public ParkourPaths(RoomPlan room, Rng rng, int globalFloor)
    {
        (m_Rect, m_Center, m_Rng) = (room.Rect, room.CenterCell, rng);
        m_JumpLength = globalFloor >= 6 ? 2 : 1;
        m_ObstaclesPerPath = globalFloor switch { < 3 => 1, < 9 => 2, _ => 3 };

        Pave(RectInt.Around(m_Center, 1).Cells());
        room.Doorways.ForEach(LayPath);
        // Gaps wait until here because a later path may pave the same cells and would fill them
        // again.
        Ground.ExceptWith(m_Gaps);
    }

    /// <summary>The cells that stay dry.</summary>
    public HashSet<Vector2Int> Ground { get; } = [];

    public List<List<Vector2Int>> SpikePairs { get; } = [];

    /// <summary>The cells from one to the other, first along x, then along y.</summary>
    private static List<Vector2Int> Segment(Vector2Int from, Vector2Int to)
    {
        List<Vector2Int> cells = [from];
        // Both ends are included and a bend is counted once: (2,3) to (4,2) gives (2,3), (3,3),
        // (4,3), (4,2). Equal ends give a single cell.
        while (from != to)
            cells.Add(from += from.X != to.X ? new Vector2Int(Math.Sign(to.X - from.X), 0) : new Vector2Int(0, Math.Sign(to.Y - from.Y)));
        return cells;
    }

    /// <summary>
    /// Comparing the ends is enough, since Segment turns at most once and a turn changes both X and
    /// Y.
    /// </summary>
    private static bool IsStraight(List<Vector2Int> cells, int minLength) =>
        cells.Count >= minLength && (cells[0].X == cells[^1].X || cells[0].Y == cells[^1].Y);

    private void LayPath(DoorwayPlan door)
    {
        var outward = door.Side.Step();
        Pave(door.Cells.Cells().SelectMany(cell => new[] { cell - outward, cell - outward * 2 }));

        // In from the door, along its wall to a landing, round a corner, and to the centre from the east or the west.
        var entry = Vector2Int.Floor(door.WorldCenter) - outward * 2;
        // A doorway lies one cell outside the room, so entry is the second cell inside and start
        // the third, which is where WallMargin puts the innermost clamp.
        var start = Inside(entry - outward);
        var (landing, corner, takeOff) = door.Side.IsVertical() ? RouteFromNorthOrSouth(start) : RouteFromEastOrWest(start, outward.X);
        List<Vector2Int> alongWall = Segment(start, landing), inward = Segment(landing, corner);
        List<Vector2Int> approach = Segment(corner, takeOff), lastStretch = Segment(takeOff, m_Center);
        Pave([.. Segment(entry, start), .. alongWall, .. inward, .. approach, .. lastStretch, .. RectInt.Around(landing, 1).Cells()]);

        int obstacles = 0;
        // The chance is drawn only on floors with one obstacle per path; on deeper ones the gap
        // comes without a draw.
        if (lastStretch.Count == m_JumpLength + 3 && (m_ObstaclesPerPath > 1 || m_Rng.Chance(0.5f)))
        {
            m_Gaps.AddRange(lastStretch.Slice(1, m_JumpLength));
            // From an east or west door the path reaches the take-off at a right angle, so a
            // run-up is paved behind it. From north or south the approach already lies in line
            // with the jump.
            if (!door.Side.IsVertical())
                Pave([takeOff + outward, takeOff + outward * 2]);
            obstacles++;
        }

        if (obstacles < m_ObstaclesPerPath && IsStraight(alongWall, m_JumpLength + 5))
        {
            // Leaves two cells up to the landing and at least three before the gap. With a jump of
            // 1 and six cells, the gap is cell 3.
            m_Gaps.AddRange(alongWall[^(m_JumpLength + 2)..^2]);
            obstacles++;
        }

        if (obstacles < m_ObstaclesPerPath && TrySpikePair(inward, minLength: 6))
            obstacles++;
        if (obstacles < m_ObstaclesPerPath && TrySpikePair(approach, minLength: 5))
            obstacles++;
        if (obstacles == 0)
            TrySpikePair(alongWall, minLength: 5);
    }

    private (Vector2Int Landing, Vector2Int Corner, Vector2Int TakeOff) RouteFromNorthOrSouth(Vector2Int start)
    {
        int side = start.X != m_Center.X ? Math.Sign(start.X - m_Center.X) : m_Rng.Chance(0.5f) ? 1 : -1;
        int minReach = m_JumpLength + 4;
        var landing = Inside(start with { X = m_Center.X + side * m_Rng.Range(minReach, minReach + 3) });
        // Clamping to the room can pull the landing too close to the centre for a jump, so the
        // other side is taken, without a new draw.
        if (Math.Abs(landing.X - m_Center.X) < minReach)
            landing = Inside(start with { X = m_Center.X - side * (minReach + 1) });
        return (landing, m_Center with { X = landing.X }, TakeOff(Math.Sign(landing.X - m_Center.X)));
    }

    private (Vector2Int Landing, Vector2Int Corner, Vector2Int TakeOff) RouteFromEastOrWest(Vector2Int start, int side)
    {
        int detour = m_Rng.Range(4, 6) * (m_Rng.Chance(0.5f) ? 1 : -1);
        var landing = Inside(start with { Y = start.Y + detour });
        return (landing, Inside(landing with { X = TakeOff(side).X }), TakeOff(side));
    }

    private Vector2Int TakeOff(int side) => m_Center with { X = m_Center.X + side * (m_JumpLength + 2) };

    private bool TrySpikePair(List<Vector2Int> cells, int minLength)
    {
        if (!IsStraight(cells, minLength))
            return false;

        // The pair sits towards the far end of a centred window. Five cells with a minimum of 5
        // give cells 2 and 3, which leaves one dry cell behind them.
        SpikePairs.Add(cells.Slice((cells.Count - minLength) / 2 + minLength - 3, 2));
        return true;
    }

    private void Pave(IEnumerable<Vector2Int> cells) => Ground.UnionWith(cells.Where(m_Rect.Contains));

    /// <summary>
    /// XMax and YMax are exclusive. Math.Clamp throws when its bounds cross, so the room must be at
    /// least five cells wide and high.
    /// </summary>
    private Vector2Int Inside(Vector2Int cell) => new(
        Math.Clamp(cell.X, m_Rect.XMin + WallMargin, m_Rect.XMax - 1 - WallMargin),
        Math.Clamp(cell.Y, m_Rect.YMin + WallMargin, m_Rect.YMax - 1 - WallMargin));
}
