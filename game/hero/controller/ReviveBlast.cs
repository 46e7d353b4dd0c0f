/*
 * Sets off one explosion around a rising hero through the area service, then clears the enemy
 * team's projectiles. Strike does it all in one call and keeps no state. If the explosion reports
 * no success, enemies within the same radius are still pushed away one by one, without damage.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>The burst of light that clears the room around a hero who rises.</summary>
internal static class ReviveBlast
{
    private const float Radius = 4.5f;
    private const float Damage = 8f;
    private const float DamagePerFloor = 0.25f;
    private const float Knockback = 9f;
    private const float Closest = 0.01f;

    public static void Strike(PlayerController hero)
    {
        // The damage grows by a quarter of its base per floor: 8 without a run, 16 on global floor
        // 4.
        var hit = new DamageInfo
        {
            Amount = Damage * (1f + DamagePerFloor * (hero.Run?.GlobalFloor ?? 0)),
            Element = Element.Holy,
            Knockback = Knockback,
            SourceTeam = Team.Player,
            Source = hero.SceneObject,
            Flags = DamageFlags.Explosion | DamageFlags.NoHitStop,
        };
        bool exploded = PlayerServices.Tell(
            PlayerServices.Area, (hero.Center, hit),
            static (area, it) => area.Explode(it.Center, Radius, it.hit, "fx.explosion"), "area.Explode");
        if (!exploded)
            PushEnemiesAway(hero.Center);
        PlayerServices.Tell(
            PlayerServices.Projectiles, Team.Enemy, static (shots, team) => shots.ClearTeam(team, withFx: true), "projectiles.ClearTeam");
    }

    private static void PushEnemiesAway(Vector2 center)
    {
        if (PlayerServices.Enemies is not { } enemies)
            return;

        foreach (var enemy in enemies.Alive)
        {
            if (enemy.Exists())
                Push(enemy, enemy.Transform.Position - center);
        }
    }

    private static void Push(IEnemy enemy, Vector2 away)
    {
        float distance = away.Length;
        if (distance > Radius)
            return;

        // An enemy right on the centre has no usable direction and dividing by its distance could
        // mean dividing by zero, so it flies off at a random angle.
        var direction = distance > Closest ? away / distance : Vector2.FromAngle(360f * SharedRandom.Value);
        // The push fades evenly to half at the rim: 9 at the centre, 6.75 at 2.25 units, 4.5 at
        // 4.5.
        var push = direction * (Knockback * (1f - 0.5f * distance / Radius));
        PlayerServices.Tell(
            enemy.SceneObject.Get<IKnockbackable>(), push, static (body, push) => body.ApplyKnockback(push), "enemy.ApplyKnockback");
    }
}
