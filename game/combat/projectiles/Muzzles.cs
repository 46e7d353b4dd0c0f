using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>
/// Where shots and beams leave whoever fires them. That is never in a wall, or one could be disarmed by leaning on it, and never behind a
/// foe or a crate that stands closer than the barrel is long, or every shot would miss it.
/// </summary>
public static class Muzzles
{
    // Shots stray a little, and one that is fired along a wall must not end at it at once.
    private const float Clearance = 0.1f;

    private const float FirstStretch = 0.3f;
    private const int MostWallsInACorner = 3;

    /// <summary>The wished point, or how far towards it one gets from the middle of the shooter's body.</summary>
    public static Vector2 Of(SceneObject? shooter, Vector2 wish, Team team)
    {
        if (shooter.OrNone()?.Get<Collider>().OrNone() is not { Bounds.Center: var body })
            return wish;

        var stops = WallsFor(team);
        if (team == Team.Player)
            stops = stops with { LayerMask = stops.LayerMask | Layers.HittableByPlayer };
        var muzzle = Physics.CastCircle(body, Clearance, wish - body, Vector2.Distance(body, wish), stops) is { } touched ? touched.Centroid : wish;
        return team == Team.Player && GuestSeat.Active ? BeforeGuestFoes(body, muzzle) : muzzle;
    }

    /// <summary>The nearest place from which a shot of this radius gets off without brushing a wall.</summary>
    /// <param name="direction">Of length 1.</param>
    public static Vector2 BesideWalls(Vector2 point, Vector2 direction, float radius, Team team)
    {
        var walls = WallsFor(team);
        point = ClearOf(walls, point, radius + Clearance);

        // Past the corner of a doorway the wall may begin only now.
        var next = point + FirstStretch * direction;
        var aside = ClearOf(walls, next, radius + Clearance) - next;
        aside -= Vector2.Dot(aside, direction) * direction;
        return aside == Vector2.Zero ? point : ClearOf(walls, point + aside, radius);
    }

    /// <summary>What stops the team's shots. Only those of the foes stop at breakables, which the others break.</summary>
    public static QueryFilter WallsFor(Team team) =>
        new(team == Team.Enemy ? CombatUtil.EnemyBulletBlockMask : CombatUtil.WallMask, SeesTriggers: false);

    /// <summary>On the guest's screen the host's foes are pictures, which no cast meets.</summary>
    private static Vector2 BeforeGuestFoes(Vector2 body, Vector2 muzzle)
    {
        var way = (muzzle - body).Normalized;
        float length = Vector2.Distance(body, muzzle);
        foreach (var foe in GuestSeat.Foes)
        {
            var toFoe = foe.Centre - body;
            float ahead = Vector2.Dot(toFoe, way);
            if (foe.Transform.Exists() && ahead > 0f && MathF.Abs(Vector2.Cross(way, toFoe)) < foe.Radius)
                length = MathF.Min(length, MathF.Max(0f, ahead - foe.Radius));
        }
        return body + length * way;
    }

    private static Vector2 ClearOf(QueryFilter walls, Vector2 point, float radius)
    {
        for (int i = 0; i < MostWallsInACorner; i++)
        {
            if (Physics.CastCircle(point, radius, Vector2.Zero, length: 0f, walls) is not { } wall)
                break;
            point = wall.Point + wall.Normal * radius;
        }
        return point;
    }
}
