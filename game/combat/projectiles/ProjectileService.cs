using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>Every shot of the game, flown in one loop.</summary>
public sealed class ProjectileService : Component, IProjectileService
{
    private readonly List<Projectile> m_Active = [];

    public static ProjectileService? Instance { get => field.OrNone(); private set; }

    public IReadOnlyList<IProjectile> Active => m_Active;

    public IProjectile? Fire(in ProjectileSpec spec) => FireEx(spec, split: 0, chain: 0);

    /// <summary>A hero's shot can burst into shards and jump on as lightning at its first hit.</summary>
    public Projectile FireEx(in ProjectileSpec spec, int split, int chain) => throw new NotImplementedException();

    public void ClearTeam(Team team, bool withFx) => throw new NotImplementedException();

    /// <summary>Turns the hostile shots in a sector over to the heroes. Returns how many; only the first few are shown.</summary>
    public int DeflectInArc(Vector2 origin, Vector2 aim, float reach, float arcDeg, SceneObject? newSource, int maxFx) =>
        throw new NotImplementedException();

    /// <summary>Like <see cref="DeflectInArc"/>, in a box that begins at the origin and reaches along the aim.</summary>
    public int DeflectInBox(Vector2 origin, Vector2 aim, float length, float width, SceneObject? newSource, int maxFx) =>
        throw new NotImplementedException();

    internal static void ResetStatics() => Instance = null;
}
