/*
 * Reserves a corner cell for a broken altar on some ordinary floors, and builds the altar there.
 * Reserve leaves its choice in m_AltarCell, and Build does nothing if that is still null.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Where the party arrives. Sometimes a broken altar stands in a corner.</summary>
internal sealed class StartContent : RoomContent
{
    private const float AltarChance = 0.22f;

    private Vector2Int? m_AltarCell;

    public override void Reserve()
    {
        // The chance comes last, so excluded floors draw nothing from Rng.
        if (Floor.Mode == RunMode.Tutorial || Floor.BossFloor || Floor.IsRift || !Rng.Chance(AltarChance))
            return;

        var room = Plan.Rect;
        Vector2Int[] corners =
        [
            new(room.XMin + 2, room.YMax - 3), new(room.XMax - 3, room.YMax - 3),
            new(room.XMin + 2, room.YMin + 2), new(room.XMax - 3, room.YMin + 2),
        ];
        // Starts at a random corner and goes round until one fits; a start at 3 tries 3, 0, 1, 2.
        // If none fits, there is no altar.
        int first = Rng.Range(0, corners.Length);
        for (int i = 0; i < corners.Length && m_AltarCell is null; i++)
            TryTake(corners[(first + i) % corners.Length]);
    }

    public override void Build()
    {
        if (m_AltarCell is { } cell)
            SaintAltars.Create(Room.SceneObject, cell);
    }

    private void TryTake(Vector2Int cell)
    {
        if (!Grid.IsSpawnable(cell.X, cell.Y) || Grid.Has(cell.X, cell.Y, CellFlags.Doorway | CellFlags.Lane))
            return;

        m_AltarCell = cell;
        Grid.AddFlags(cell.X, cell.Y, CellFlags.Reserved | CellFlags.Blocked);
    }
}
