/*
 * Writes the rectangles of a finished plan into its cell grid. Carve makes the grid and cuts
 * corridors, then rooms with their doorways; RevealSecret later clears the hidden marks and cuts
 * the secret parts in the same order. Both end in CarveOrHide, which either opens cells or merely
 * flags them as hidden.
 */
namespace Veyldrift.Dungeon;

public static partial class FloorGenerator
{
    // The outermost walls must lie inside the grid.
    private const int GridMargin = 5;

    /// <summary>Opens the secret room, its corridor and its entrance, as if they had never been hidden.</summary>
    public static void RevealSecret(FloorPlan plan)
    {
        if (plan.Room(plan.SecretRoom) is not { } secret)
            return;

        foreach (var corridor in plan.Corridors.Where(corridor => corridor.Hidden))
        {
            // The mark must be cleared before carving, since CarveCorridor reads it to choose
            // between opening and hiding.
            corridor.Hidden = false;
            CarveCorridor(plan.Grid, corridor);
        }

        secret.Hidden = false;
        CarveRoom(plan.Grid, secret);
        if (plan.SecretEntrance is { } entrance)
        {
            entrance.Sealed = false;
            CarveDoorway(plan.Grid, entrance);
        }
    }

    internal static void Carve(FloorPlan plan)
    {
        var pieces = plan.Rooms.Select(room => room.Rect).Concat(plan.Corridors.SelectMany(corridor => corridor.Pieces));
        // Aggregate has no seed and throws on an empty sequence, so the plan needs at least one
        // room.
        plan.Grid = new CellGrid(pieces.Aggregate((all, piece) => all.Union(piece)).Grown(GridMargin));
        // Corridors go first because their end cells are also the doorway cells, which the room's
        // pass then assigns to the room.
        plan.Corridors.ForEach(corridor => CarveCorridor(plan.Grid, corridor));
        plan.Rooms.ForEach(room => CarveRoom(plan.Grid, room));
    }

    private static void CarveCorridor(CellGrid grid, CorridorPlan corridor)
    {
        foreach (var piece in corridor.Pieces)
            CarveOrHide(grid, piece, corridor.Hidden, CellGrid.NoRoom, CellFlags.Corridor);
    }

    private static void CarveRoom(CellGrid grid, RoomPlan room)
    {
        CarveOrHide(grid, room.Rect, room.Hidden, room.Index, CellFlags.None);
        if (!room.Hidden)
            room.Doorways.ForEach(door => CarveDoorway(grid, door));
    }

    private static void CarveDoorway(CellGrid grid, DoorwayPlan door)
    {
        CarveOrHide(grid, door.Cells, door.Sealed, door.RoomIndex, CellFlags.Doorway);
        // The hidden corridor has already flagged these cells as its own; a sealed entrance keeps
        // just the doorway and hidden flags.
        if (door.Sealed)
            grid.UnflagRect(door.Cells, CellFlags.Corridor);
    }

    private static void CarveOrHide(CellGrid grid, RectInt cells, bool hidden, int room, CellFlags flags)
    {
        if (hidden)
        {
            grid.FlagRect(cells, flags | CellFlags.Hidden);
            return;
        }

        grid.CarveRect(cells, room, flags);
        grid.UnflagRect(cells, CellFlags.Hidden);
    }
}
