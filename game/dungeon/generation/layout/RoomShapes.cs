/*
 * Plans which floor cells of one room become solid, then writes them to the grid in one go. Pick
 * chooses a shape from the room's type, variant, size and a random roll; PlanCuts breaks it into
 * corners, islands or partitions, which pass through Commit into m_Cut. A piece touching a
 * protected cell is dropped whole, and the entire plan is dropped if the remaining floor would not
 * be connected. The lanes must be flagged beforehand, since they keep the ways from the doorways
 * open.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Cuts corners, pillars and walls into a room, sparing its lanes and doorways and never splitting its floor.</summary>
public sealed class RoomShapes
{
    private const int MinRoomSize = 11;
    /// <summary>
    /// Bits of a corner number, 0 to 3: 0 is south-west, 1 south-east, 2 north-west and 3
    /// north-east.
    /// </summary>
    private const int East = 1, North = 2;
    private const int WallThickness = 2;
    private const int OpeningWidth = 3;

    // Cells kept free around doorways and around free-standing blocks.
    private const int Clearance = 2;

    private readonly CellGrid m_Grid;
    private readonly RoomPlan m_Room;
    private readonly RectInt m_Rect;
    private readonly Rng m_Rng;
    private readonly Vector2Int m_Quarter;
    private readonly HashSet<Vector2Int> m_Cut = [];

    private RoomShapes(CellGrid grid, RoomPlan room, int seed)
    {
        (m_Grid, m_Room, m_Rect) = (grid, room, room.Rect);
        m_Rng = new Rng(seed ^ (room.Index * 7919 + 334494));
        // At least 3 cells: a width of 11 gives 2 and is raised to 3, while 19 gives 4.
        m_Quarter = new Vector2Int(Math.Max(m_Rect.Width / 4, 3), Math.Max(m_Rect.Height / 4, 3));
    }

    private bool IsLarge => m_Rect is { Width: >= 17, Height: >= 15 };

    /// <summary>Call it after <see cref="RoomLanes.Mark"/>.</summary>
    public static void Apply(CellGrid grid, RoomPlan room, int seed)
    {
        if (room is { Hidden: false, Rect: { Width: >= MinRoomSize, Height: >= MinRoomSize } })
            new RoomShapes(grid, room, seed).Apply();
    }

    private void Apply()
    {
        var shape = Pick(m_Rng.Value());
        PlanCuts(shape);
        if (m_Cut.Count == 0)
            return;
        // Tested before the grid is touched, so a rejected plan leaves both the floor and the
        // room's Shape as they were.
        if (!m_Room.IsConnected((x, y) => m_Grid.IsFloor(x, y) && !m_Cut.Contains(new(x, y))))
            return;

        m_Room.Shape = shape;
        foreach (var (x, y) in m_Cut)
        {
            m_Grid.SetFloor(x, y, false);
            m_Grid.SetRoom(x, y, CellGrid.NoRoom);
        }
    }

    /// <summary>
    /// Arms are tried in order. For a combat room, 0.73 gives a nave from width 17 and pillars
    /// below that; 0.95 gives quarters in a large room and a split otherwise. A challenge room gets
    /// pillars from 0.77 up, and a mini-boss elite falls through to the last arm.
    /// </summary>
    private RoomShape Pick(float roll) => m_Room.Type switch
    {
        RoomType.Combat or RoomType.Challenge => roll switch
        {
            < 0.17f => RoomShape.Rect,
            < 0.30f => RoomShape.Chamfer,
            < 0.43f => RoomShape.Cross,
            < 0.56f => RoomShape.Notch,
            < 0.68f => RoomShape.Pillars,
            < 0.77f => m_Rect.Width > 16 ? RoomShape.Nave : RoomShape.Pillars,
            _ when m_Room.Type == RoomType.Challenge => RoomShape.Pillars,
            >= 0.91f when IsLarge => RoomShape.Quarters,
            _ => RoomShape.Split,
        },
        RoomType.Elite when m_Room.Variant != RoomVariant.EliteMiniBoss =>
            roll < 0.4f ? RoomShape.Rect : roll < 0.7f ? RoomShape.Chamfer : RoomShape.Pillars,
        RoomType.Event when m_Room.Variant is RoomVariant.EventGallery or RoomVariant.EventTraps or RoomVariant.EventPuzzle =>
            RoomShape.Rect,
        RoomType.Event when EventRooms.IsPathTrial(m_Room.Variant) => RoomShape.Rect,
        RoomType.Secret or RoomType.Boss => RoomShape.Rect,
        _ => roll < 0.5f ? RoomShape.Chamfer : RoomShape.Rect,
    };

    private void PlanCuts(RoomShape shape)
    {
        switch (shape)
        {
            case RoomShape.Chamfer:
                int steps = m_Rect is { Width: >= 15, Height: >= 13 } ? 3 : 2;
                for (int corner = 0; corner < 4; corner++)
                    Corner(corner, new Vector2Int(steps, steps), stepped: true);
                break;
            case RoomShape.Cross:
                for (int corner = 0; corner < 4; corner++)
                    Corner(corner, m_Quarter);
                break;
            case RoomShape.Notch:
                Notch();
                break;
            case RoomShape.Pillars:
                Pillars();
                break;
            case RoomShape.Nave:
                int length = m_Rect.Width / 3;
                // Rows +3 and +4 from the centre here, -4 and -3 for the other wall. The lane
                // around the centre covers rows -1 to 1 and protects one more on each side, so
                // these are the nearest rows clear of it.
                Island(new RectInt(m_Rect.XMin + 3, m_Room.CenterCell.Y + 3, length, WallThickness));
                Island(new RectInt(m_Rect.XMax - 3 - length, m_Room.CenterCell.Y - 4, length, WallThickness));
                break;
            case RoomShape.Split:
                Partition(new Orientation(m_Rect.Width >= m_Rect.Height));
                break;
            case RoomShape.Quarters:
                Partition(new Orientation(Horizontal: true));
                Partition(new Orientation(Horizontal: false));
                break;
        }
    }

    private void Notch()
    {
        int corner = m_Rng.Range(0, 4);
        var size = new Vector2Int(Math.Max(m_Rect.Width / 3, 4), Math.Max(m_Rect.Height / 3, 4));
        Corner(corner, size);
        // Flipping the east bit picks the other corner on the same north or south side: 2 becomes
        // 3.
        if (m_Rng.Chance(0.45f))
            Corner(corner ^ East, size);
    }

    private void Corner(int corner, Vector2Int size, bool stepped = false) => Commit(
        from inward in new RectInt(0, 0, size.X, size.Y).Cells()
        where !stepped || inward.X + inward.Y < size.X
        select new Vector2Int(
            (corner & East) != 0 ? m_Rect.XMax - 1 - inward.X : m_Rect.XMin + inward.X,
            (corner & North) != 0 ? m_Rect.YMax - 1 - inward.Y : m_Rect.YMin + inward.Y));

    private void Pillars()
    {
        bool four = IsLarge && m_Rng.Chance(0.6f);
        // Leaves equal margins: in a 15-wide room from 0 the pillars take columns 2-3 and 11-12,
        // two cells from either wall.
        int west = m_Rect.XMin + m_Quarter.X - 1, east = m_Rect.XMax - m_Quarter.X - 1;
        int south = m_Rect.YMin + m_Quarter.Y - 1, north = m_Rect.YMax - m_Quarter.Y - 1;
        // Opposite corners come first, so two pillars stand on a diagonal.
        Vector2Int[] places = [new(west, south), new(east, north), new(east, south), new(west, north)];
        foreach (var place in places.AsSpan(0, four ? 4 : 2))
            Island(new RectInt(place.X, place.Y, WallThickness, WallThickness));
    }

    private void Island(RectInt block)
    {
        if (block.Grown(Clearance).Cells().All(cell => m_Rect.Contains(cell) && !m_Cut.Contains(cell)))
            Commit(block.Cells());
    }

    /// <summary>A wall across the room, a quarter off its centre, broken wherever a lane passes.</summary>
    private void Partition(Orientation axis)
    {
        var rect = axis.Turn(m_Rect);
        int line = axis.Turn(m_Room.CenterCell).Y + (m_Rng.Chance(0.5f) ? 1 : -1) * axis.Turn(m_Quarter).Y;
        // Keeps three rows on both sides of the wall: with rows 0 to 14, line may be 3 to 10.
        if (line < rect.YMin + 3 || line > rect.YMax - 3 - WallThickness)
            return;

        // The place just beyond the room is protected too, and so ends the last run.
        for (int from = rect.XMin, along = from; along <= rect.XMax; along++)
        {
            // A protected slice ends the current run and becomes a gap in the wall; the empty runs
            // between neighbouring ones are dropped by WallRun.
            if (!axis.Rect(along, line, 1, WallThickness).Cells().Any(IsProtected))
                continue;

            WallRun(axis, from, along - from, line);
            from = along + 1;
        }
    }

    private void WallRun(Orientation axis, int from, int length, int line)
    {
        if (length < 3)
            return;

        // Runs of 8 or more get a gap that starts at least two cells in; shorter ones stay whole.
        var opening = length > 7 ? axis.Rect(from + 2 + m_Rng.Range(0, length - 6), line, OpeningWidth, WallThickness) : default;
        Commit(axis.Rect(from, line, length, WallThickness).Cells().Where(cell => !opening.Contains(cell)));
    }

    /// <summary>
    /// All or nothing: one protected cell discards the whole block. Cells already in m_Cut are no
    /// obstacle, which lets the two walls of Quarters cross.
    /// </summary>
    private void Commit(IEnumerable<Vector2Int> block)
    {
        var cells = block.ToList();
        if (!cells.Exists(IsProtected))
            m_Cut.UnionWith(cells);
    }

    private bool IsProtected(Vector2Int cell) =>
        !m_Rect.Contains(cell)
        || !m_Grid.IsFloorOf(m_Room.Index, cell)
        || m_Grid.HasAny(RectInt.Around(cell, 1), CellFlags.Doorway | CellFlags.Lane)
        || m_Room.Doorways.Exists(door => door.Cells.Grown(Clearance).Contains(cell));
}
