using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>A pooled shot: once it is no longer <see cref="Active"/>, the same object may fly again as another.</summary>
public interface IProjectile : ISceneThing
{
    Team Team { get; }

    /// <summary>Whether it is in flight, and not fading out.</summary>
    bool Active { get; }

    void Deflect(Vector2 newDirection, Team newTeam, SceneObject? newSource);

    /// <summary>Gone at once, without a fade.</summary>
    void Despawn();
}
