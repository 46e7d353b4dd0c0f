/*
 * Carries the result of generation as plain mutable data, in which rooms are referred to by index
 * and NoRoom stands for none.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A generated floor. Rooms and corridors stand in their lists at their own index.</summary>
public sealed class FloorPlan
{
    public readonly List<RoomPlan> Rooms = [];
    public readonly List<CorridorPlan> Corridors = [];
    /// <summary>
    /// An empty rectangle still gives one cell, which is solid.
    /// </summary>
    public CellGrid Grid = new(default);
    public int StartRoom = CellGrid.NoRoom;
    public int ExitRoom = CellGrid.NoRoom;
    public int BossRoom = CellGrid.NoRoom;
    public int SecretRoom = CellGrid.NoRoom;
    public DoorwayPlan? SecretEntrance;
    public int Seed;
    public bool IsBossFloor;
    public RunMode Mode;
    public bool IsRift;
    public float HazardIntensityBonus;

    /// <summary>
    /// NoRoom is negative and so gives null, like an index past the end.
    /// </summary>
    public RoomPlan? Room(int index) => index >= 0 && index < Rooms.Count ? Rooms[index] : null;
}
