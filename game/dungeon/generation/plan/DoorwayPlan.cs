namespace Veyldrift.Dungeon;

public sealed class DoorwayPlan
{
    public int RoomIndex;
    public Side Side;

    /// <summary>Three cells just outside the room: the corridor's first row or column.</summary>
    public RectInt Cells;

    public int CorridorIndex;

    /// <summary>The walled-up way to the secret room.</summary>
    public bool Sealed;

    public Vector2 WorldCenter => Cells.Center;
}
