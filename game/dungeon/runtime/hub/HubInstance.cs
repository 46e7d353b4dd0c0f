namespace Veyldrift.Dungeon;

/// <summary>The hub town as it stands in the world.</summary>
public sealed class HubInstance
{
    public HubInstance(SceneObject root)
    {
        Root = root;
        PropsRoot = new SceneObject("Props", root);
    }

    public SceneObject Root { get; }

    public SceneObject PropsRoot { get; }

    public CellGrid? Grid { get; internal set; }

    public DungeonPainter? Painter { get; internal set; }

    public Vector2 Spawn { get; internal set; } = HubBuilder.DefaultSpawn;

    /// <summary>The foot of the fire.</summary>
    public Vector2 HearthPosition { get; internal set; }

    /// <summary>The embers in its air are switched on.</summary>
    public bool AmbientOn { get; internal set; }

    /// <summary>The pooled lights of the town.</summary>
    public List<SceneObject> Lights { get; } = new(48);

    /// <summary>The feet of the people that the heroes can trade with.</summary>
    public List<Vector2> Stations { get; } = new(8);

    public void Destroy()
    {
        DungeonLights.Release(Lights);
        Painter?.Destroy();
        Root.Destroy();
    }
}
