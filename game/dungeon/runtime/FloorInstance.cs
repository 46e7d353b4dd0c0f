using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>A floor that stands in the world. Once it is destroyed its data can still be read, but its objects are gone.</summary>
public sealed class FloorInstance(FloorPlan plan, BiomeTheme theme, DungeonPainter painter, SceneObject root, SceneObject propsRoot)
{
    public FloorPlan Plan => plan;

    public CellGrid Grid => plan.Grid;

    public BiomeTheme Theme => theme;

    public BiomeDef? Biome => theme.Biome;

    public DungeonPainter Painter => painter;

    public SceneObject Root => root;

    public SceneObject PropsRoot => propsRoot;

    public int Seed => plan.Seed;

    public List<HazardPatch> HazardPatches { get; init; } = [];

    /// <summary>The pooled lights of its fixtures.</summary>
    public List<SceneObject> Lights { get; } = new(64);

    public void Destroy()
    {
        DungeonLights.Release(Lights);
        painter.Destroy();
        root.Destroy();
    }
}
