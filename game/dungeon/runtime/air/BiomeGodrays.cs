namespace Veyldrift.Dungeon;

/// <summary>The shafts of light that fall into a floor's rooms.</summary>
public sealed class BiomeGodrays : Component
{
    public static BiomeGodrays? Build(FloorInstance? floor) => null;
}
