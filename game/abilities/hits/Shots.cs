/*
 * Gives abilities their access to projectiles: firing one, turning an enemy's shot to the hero's
 * side, and listing the enemy shots in a circle. The projectile service is looked up on each call,
 * so without one Fire returns null and the list comes back empty.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class Shots
{
    public static IProjectile? Fire(in ProjectileSpec spec) => GameServices.Get<IProjectileService>()?.Fire(spec);

    /// <summary>Sends an enemy's shot off as the hero's own. False for a lob, which flies on.</summary>
    public static bool Turn(IProjectile shot, IPlayer hero, Vector2 direction, Color? tint = null)
    {
        // Read before the deflection, so that the cue, the sound and the event all name the place
        // where the shot was met.
        var at = shot.Transform.Position;
        shot.Deflect(direction, Team.Player, hero.SceneObject);
        // The shot's team after Deflect is the only sign of whether it turned. If it did not, no
        // cue plays and no event goes out.
        if (shot.Team != Team.Player)
            return false;

        Cue.Fx("fx.deflect", at, direction.Angle, tint: tint);
        CombatAudio.Play("sfx.deflect", at, volume: 0.7f, minInterval: 0.05f);
        EventBus.Publish(new BulletDeflectedEvent(at, hero));
        return true;
    }

    /// <summary>Dispose the list when done with it.</summary>
    public static Borrowed<IProjectile> EnemyProjectilesIn(Vector2 center, float radius)
    {
        var found = Borrowed<IProjectile>.Empty();
        if (GameServices.Get<IProjectileService>() is not { Active: var shots })
            return found;

        for (int index = 0; index < shots.Count; index++)
        {
            // Matches go into a separate list, so a caller can turn shots while walking the result
            // without touching the service's own list. The distance is measured to the shot's
            // position, and one exactly on the edge counts.
            var shot = shots[index];
            if (shot.Active && shot.Team == Team.Enemy && Vector2.Distance(shot.Transform.Position, center) <= radius)
                found.Items.Add(shot);
        }
        return found;
    }
}
