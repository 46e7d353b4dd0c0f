namespace Veyldrift.Dungeon;

/// <summary>The way into a rift, torn open by a fight.</summary>
internal static class RiftPortal
{
    public static Portal? Open(CombatContent? room) => null;
}
