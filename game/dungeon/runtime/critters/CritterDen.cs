namespace Veyldrift.Dungeon;

/// <summary>A room that critters live in.</summary>
internal sealed class CritterDen(RoomPlan room, CritterKind main, int capacity)
{
    public RoomPlan Room => room;

    /// <summary>The kind that most of them are of.</summary>
    public CritterKind Main => main;

    public int Capacity => capacity;

    public int Count { get; set; }

    public bool IsFighting { get; set; }
}
