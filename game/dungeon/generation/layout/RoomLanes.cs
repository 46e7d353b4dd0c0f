namespace Veyldrift.Dungeon;

/// <summary>Marks the ways from each doorway to a room's centre, which cuts, hazards and props leave free.</summary>
public static class RoomLanes
{
    private const int FrontDepth = 2;

    public static void Mark(CellGrid grid, RoomPlan room)
    {
        var center = room.CenterCell;
        grid.FlagRect(new RectInt(center.X - 2, center.Y - 1, 5, 3), CellFlags.Lane);
        foreach (var door in room.Doorways)
        {
            // Straight in from the wall until level with the centre, then across to it.
            var threshold = Vector2Int.Floor(door.WorldCenter) - door.Side.Step();
            var turn = door.Side.IsVertical() ? new Vector2Int(threshold.X, center.Y) : new Vector2Int(center.X, threshold.Y);
            grid.FlagRect(Between(threshold - door.Side.Step(), turn).Grown(1), CellFlags.Lane);
            grid.FlagRect(Between(turn, center).Grown(1), CellFlags.Lane);
            grid.FlagRect(Front(door, room.Rect), CellFlags.Lane);
        }
    }

    /// <summary>The band just inside a doorway, a cell wider than it on each side.</summary>
    public static RectInt Front(DoorwayPlan door, RectInt room) => door.Side switch
    {
        Side.North => new(door.Cells.X - 1, room.YMax - FrontDepth, door.Cells.Width + 2, FrontDepth),
        Side.South => new(door.Cells.X - 1, room.YMin, door.Cells.Width + 2, FrontDepth),
        Side.East => new(room.XMax - FrontDepth, door.Cells.Y - 1, FrontDepth, door.Cells.Height + 2),
        _ => new(room.XMin, door.Cells.Y - 1, FrontDepth, door.Cells.Height + 2),
    };

    private static RectInt Between(Vector2Int a, Vector2Int b) => RectInt.Around(a, 0).Union(RectInt.Around(b, 0));
}
