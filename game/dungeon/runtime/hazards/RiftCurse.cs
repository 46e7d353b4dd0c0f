namespace Veyldrift.Dungeon;

/// <summary>What haunts the floors of a rift.</summary>
public sealed class RiftCurse : Component
{
    public static RiftCurse? Attach(FloorInstance? floor) => null;
}
