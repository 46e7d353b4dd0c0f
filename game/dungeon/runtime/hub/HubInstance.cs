namespace Veyldrift.Dungeon;

/// <summary>The hub town as it stands in the world.</summary>
public sealed class HubInstance(SceneObject root)
{
    public SceneObject Root => root;

    public CellGrid? Grid { get; internal set; }

    public Vector2 Spawn { get; internal set; } = HubBuilder.DefaultSpawn;

    /// <summary>The embers in its air are switched on.</summary>
    public bool AmbientOn { get; internal set; }

    /// <summary>The feet of the people that the heroes can trade with.</summary>
    public List<Vector2> Stations { get; } = new(8);

    public void Destroy() => root.Destroy();
}
