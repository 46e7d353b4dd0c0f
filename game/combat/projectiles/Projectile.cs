using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>One pooled shot. <see cref="ProjectileService"/> flies it.</summary>
public sealed class Projectile : Component, IProjectile
{
    /// <summary>Counts up with every launch, so that a kept reference can tell one flight of the pooled object from the next.</summary>
    public int Serial { get; internal set; }

    public Team Team { get; internal set; }

    public bool Active { get; internal set; }

    public bool IsSameShot(int serial) => Active && Serial == serial;

    public void Deflect(Vector2 newDirection, Team newTeam, SceneObject? newSource) => throw new NotImplementedException();

    public void Despawn() => throw new NotImplementedException();
}
