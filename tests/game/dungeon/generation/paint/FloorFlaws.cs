/*
 * Checks a painted floor and returns one message per flaw, so an empty result means a sound floor.
 * Of runs four queries over walls, landmarks, props and rooms and joins their messages. The prop
 * and room checks both start from Blockers and turn boxes into grid cells with CellsUnder, so they
 * compare what stands in the scene with what the grid's flags claim. Nothing is changed on the
 * floor.
 */
using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

/// <summary>All that is wrong with a furnished floor, judged by the colliders that really stand on it. It must be the only floor.</summary>
internal static class FloorFlaws
{
    /// <summary>
    /// Cells that no blocking prop may cover. Ice is taken out of the hazards, so a box on ice is
    /// no flaw.
    /// </summary>
    private const CellFlags KeptFree = CellFlags.Doorway | CellFlags.Lane | CellFlags.Corridor | (CellFlags.AnyHazard & ~CellFlags.Ice);

    public static IEnumerable<string> Of(FloorInstance floor) => [.. OfWalls(floor), .. OfLandmarks(floor), .. OfProps(floor), .. OfRooms(floor)];

    /// <summary>
    /// Solid and floor must be opposites. Equal answers are the flaw: both true is a collider on
    /// open floor, both false a wall that can be walked through. Only the surroundings of floor
    /// cells are looked at, and a cell near several of them is reported several times.
    /// </summary>
    private static IEnumerable<string> OfWalls(FloorInstance floor) =>
        from cell in floor.Grid.Bounds.Cells()
        where floor.Grid.IsFloor(cell.X, cell.Y)
        from near in RectInt.Around(cell, 1).Cells()
        where floor.Painter.Collision.IsSolid(near) == floor.Grid.IsFloor(near.X, near.Y)
        select $"the collider at {near} does not match the wall";

    private static IEnumerable<string> OfLandmarks(FloorInstance floor) =>
        from thing in floor.PropsRoot.Children.ToArray()
        where thing.Name == "Landmark"
        let bounds = thing.Get<SpriteRenderer>()!.Bounds
        where CellsUnder(bounds).Any(cell => floor.Grid.IsFloor(cell.X, cell.Y))
        select $"the landmark at {thing.Transform.Position} hangs over a floor";

    private static IEnumerable<string> OfProps(FloorInstance floor) =>
        from box in Blockers(floor)
        from cell in CellsUnder(box.Bounds)
        let flags = floor.Grid.Flags(cell.X, cell.Y)
        where !floor.Grid.IsFloor(cell.X, cell.Y) || (flags & KeptFree) != 0 || !flags.HasFlag(CellFlags.Blocked)
        select $"{box.SceneObject.Parent} stands on {cell}, which is {flags}";

    private static IEnumerable<string> OfRooms(FloorInstance floor)
    {
        var grid = floor.Grid;
        // Liquid pools count as passable, so a room divided by one is still whole.
        var pools = floor.HazardPatches.Where(patch => patch.Liquid).SelectMany(patch => patch.Cells).ToHashSet();
        var crates = Blockers(floor).Where(box => box.SceneObject.Layer == Layers.Destructible).SelectMany(box => CellsUnder(box.Bounds)).ToHashSet();
        foreach (var room in floor.Plan.Rooms.Where(room => !room.Hidden))
        {
            // Crates may shut a corner off, since they can be broken; the doors are joined by lanes, on which nothing stands.
            if (!room.IsConnected((x, y) => grid.IsWalkable(x, y) || pools.Contains(new(x, y)) || crates.Contains(new(x, y))))
                yield return $"a part of {room.Type} room {room.Index} is shut off";
            if (!grid.HasAny(room.Rect.Grown(1), CellFlags.WallDecor))
                yield return $"{room.Type} room {room.Index} has no torch";
        }
    }

    private static List<BoxCollider> Blockers(FloorInstance floor)
    {
        List<BoxCollider> boxes = [];
        floor.PropsRoot.GetAllInChildren(boxes);
        return boxes.FindAll(box => !box.IsTrigger);
    }

    /// <summary>
    /// The box is shrunk a little so that merely touching a border does not count. A box from x 2
    /// to 4 gives 2.02 and 3.98, hence cells 2 and 3; the edge passed on is 4, one past the last
    /// cell.
    /// </summary>
    private static IEnumerable<Vector2Int> CellsUnder(Bounds bounds)
    {
        var graze = Vector2.One * 0.02f;
        var (first, last) = (Vector2Int.Floor(bounds.Min + graze), Vector2Int.Floor(bounds.Max - graze));
        return RectInt.FromEdges(first.X, first.Y, last.X + 1, last.Y + 1).Cells();
    }
}
