namespace Veyldrift.Dungeon;

/// <summary>The storm that breaks out in one fight of a floor.</summary>
public sealed class BiomeEvents : Component
{
    public static BiomeEvents? Build(FloorInstance? floor) => null;
}
