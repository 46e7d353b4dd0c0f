namespace Veyldrift.Dungeon;

/// <summary>The stars or the gold that fall around the hero in a lifeline rift.</summary>
public sealed class LifelineFlair : Component
{
    public static LifelineFlair? Attach(FloorInstance? floor) => null;
}
