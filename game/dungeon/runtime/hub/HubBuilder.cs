namespace Veyldrift.Dungeon;

/// <summary>Builds the hub town, once.</summary>
public sealed class HubBuilder(SceneObject parent)
{
    public static readonly Vector2 DefaultSpawn = new(0.5f, -2.4f);

    /// <summary>What stands so far, also when <see cref="Build"/> failed half-way.</summary>
    public HubInstance? Hub { get; private set; }

    public HubInstance Build() => Hub = new HubInstance(new SceneObject("Emberhold", parent));
}
