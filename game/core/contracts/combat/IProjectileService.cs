using Veyldrift.Combat;

namespace Veyldrift.Contracts;

public interface IProjectileService
{
    /// <summary>Oldest first. Shots that have just ended are still in it: ask <see cref="IProjectile.Active"/>.</summary>
    IReadOnlyList<IProjectile> Active { get; }

    IProjectile? Fire(in ProjectileSpec spec);

    void ClearTeam(Team team, bool withFx);
}
