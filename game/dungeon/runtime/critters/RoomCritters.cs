namespace Veyldrift.Dungeon;

/// <summary>The beetles, moths and fireflies of a floor.</summary>
public sealed class RoomCritters : Component
{
    public static RoomCritters? Build(FloorInstance? floor) => null;
}
