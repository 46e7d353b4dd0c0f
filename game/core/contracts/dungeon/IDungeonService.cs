using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The live world: one floor, or the hub.</summary>
public interface IDungeonService
{
    event Action? MinimapChanged;

    /// <summary>The room that this device's hero entered last.</summary>
    IRoom? CurrentRoom { get; }

    IReadOnlyList<IRoom> Rooms { get; }

    IReadOnlyList<MinimapRoom> Minimap { get; }

    /// <summary>The way out of the act stands open, and the heroes can take it when they like.</summary>
    bool HasActPortal => false;

    /// <summary>Replaces whatever stands, and returns where the hero starts.</summary>
    Vector2 BuildFloor(BiomeDef? biome, int seed, int act, int floorInAct, bool bossFloor, RunMode mode);

    void ClearFloor();

    /// <inheritdoc cref="BuildFloor"/>
    Vector2 BuildHub();

    void ClearHub();

    /// <summary>Lets the heroes wait round the hub's fire, or sends them off again.</summary>
    void KeepVigil(bool on)
    {
    }

    /// <summary>The room there is in combat.</summary>
    bool IsFightAt(Vector2 world) => false;

    bool IsWalkable(Vector2 world);

    /// <summary>There is floor, but nothing to stand on.</summary>
    bool IsPit(Vector2 world);

    /// <summary>Whoever stands there falls, burns or is stung, maybe not at once.</summary>
    bool IsHarmful(Vector2 world) => false;

    /// <summary>Where somebody can stand who is to join a hero in the middle of a pit or pool.</summary>
    Vector2 SafeGroundNear(Vector2 world) => world;
}
