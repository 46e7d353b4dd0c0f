namespace Veyldrift.Dungeon;

/// <summary>The ring under each hero who fights.</summary>
public sealed class HeroCombatRing : Component
{
    public static HeroCombatRing? Build(FloorInstance? floor) => null;
}
