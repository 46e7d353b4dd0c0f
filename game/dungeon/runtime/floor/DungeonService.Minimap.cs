/*
 * Keeps the list of rooms from which the minimap is drawn. Changes elsewhere only set
 * m_MinimapDirty, so several in one frame cost a single RebuildMinimap. That refills the list and
 * raises MinimapChanged even without a floor, which leaves listeners with an empty map.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public sealed partial class DungeonService
{
    private readonly List<MinimapRoom> m_Minimap = new(16);
    private bool m_MinimapDirty;

    public event Action? MinimapChanged;

    /// <summary>
    /// The same list is refilled on each rebuild, so a reader who keeps it sees the new content.
    /// </summary>
    public IReadOnlyList<MinimapRoom> Minimap => m_Minimap;

    /// <summary>Draws the map anew with the next tick.</summary>
    internal void RequestMinimapRefresh() => m_MinimapDirty = true;

    private static int LinksOf(FloorInstance floor, RoomController room)
    {
        int links = 0;
        foreach (int index in room.Plan.Neighbors)
        {
            // A secret at either end hides the link, so no known room gives away an undiscovered
            // neighbour.
            if (floor.Room(index).OrNone() is { } neighbor && !IsKeptSecret(neighbor) && !IsKeptSecret(room))
                links |= LinkTowards(neighbor.Plan.Slot - room.Plan.Slot);
        }

        return links;
    }

    private static bool IsKeptSecret(RoomController room) => !room.Visited && (room.Type == RoomType.Secret || room.Plan.Hidden);

    /// <summary>
    /// The first match wins: a neighbour in slot (3, 2) seen from (2, 2) gives (1, 0) and thus
    /// east, and so would (1, 1).
    /// </summary>
    private static int LinkTowards(Vector2Int step) => step switch
    {
        { X: > 0 } => MinimapRoom.LinkEast,
        { Y: > 0 } => MinimapRoom.LinkNorth,
        { X: < 0 } => MinimapRoom.LinkWest,
        { Y: < 0 } => MinimapRoom.LinkSouth,
        _ => 0,
    };

    private void RebuildMinimap()
    {
        m_MinimapDirty = false;
        m_Minimap.Clear();
        if (Floor is { } floor)
        {
            foreach (var room in floor.Rooms)
                m_Minimap.Add(Draw(floor, room));
        }

        RaiseMinimapChanged();
    }

    private MinimapRoom Draw(FloorInstance floor, RoomController room) => new()
    {
        Cells = room.Bounds,
        Type = room.Type,
        Visited = room.Visited,
        Revealed = room.Visited || room == m_Current || room.Type == RoomType.Start || floor.MapRevealed,
        Cleared = room.Cleared,
        IsCurrent = room == m_Current,
        Slot = room.Plan.Slot,
        Links = LinksOf(floor, room),
        Rift = floor.RiftPortal.Exists() && floor.RiftRoomIndex == room.Index,
    };

    private void RaiseMinimapChanged() => DRefs.Try(MinimapChanged, "minimap.changed");
}
