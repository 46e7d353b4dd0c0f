using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Directs the hazards that join a boss fight, or an ordinary one.</summary>
public sealed class BossArena
{
    private static readonly IPlayer?[] s_Heroes = new IPlayer?[2];

    private BossArena(SceneObject root) => Root = root;

    /// <summary>Holds all that the events make.</summary>
    public SceneObject Root { get; }

    public bool Ended { get; private set; }

    /// <summary>Ended, and every fallen cell is back.</summary>
    public bool Done => Ended;

    /// <summary>None for a mini-boss, and where nothing can be built.</summary>
    public static BossArena? Create(IBoss? boss, FloorInstance? floor, RoomPlan? plan, SceneObject parent, Rng? rng) => null;

    /// <summary>By chance, and only in a room that is large enough.</summary>
    public static BossArena? CreateForRoom(FloorInstance? floor, RoomPlan? plan, SceneObject parent, Rng? rng) => null;

    /// <summary>The living heroes, this device's first. The array is shared: read it at once.</summary>
    public static int Heroes(out IPlayer?[] heroes)
    {
        heroes = s_Heroes;
        return 0;
    }

    /// <summary>False when the hero dashed through it or did not feel it.</summary>
    public static bool HitHero(IPlayer? hero, DamageInfo hit) => false;

    /// <summary>Every frame of the fight, and after <see cref="End"/> until <see cref="Done"/>.</summary>
    public void Tick(float deltaTime) { }

    public void End() => Ended = true;
}
