using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class Shots
{
    public static IProjectile? Fire(in ProjectileSpec spec) => GameServices.Get<IProjectileService>()?.Fire(spec);

    /// <summary>Dispose the list when done with it.</summary>
    public static Borrowed<IProjectile> EnemyProjectilesIn(Vector2 center, float radius)
    {
        var found = Borrowed<IProjectile>.Empty();
        if (GameServices.Get<IProjectileService>() is not { Active: var shots })
            return found;

        for (int index = 0; index < shots.Count; index++)
        {
            var shot = shots[index];
            if (shot.Active && shot.Team == Team.Enemy && Vector2.Distance(shot.Transform.Position, center) <= radius)
                found.Items.Add(shot);
        }
        return found;
    }
}
