namespace Veyldrift.Dungeon;

/// <summary>The air of a floor or of the hub: mist, caustics and wisps.</summary>
public sealed class BiomeAtmosphere : Component
{
    public static BiomeAtmosphere? Build(FloorInstance? floor) => null;

    public static BiomeAtmosphere? BuildHub(SceneObject parent, params RectInt[] areas) => null;
}
