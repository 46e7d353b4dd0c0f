using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public sealed partial class Projectile
{
    // A shot may brush past a corner.
    private const float WallRadiusShare = 0.7f;

    private const float Touching = 0.0001f;
    private const float OutwardAtLeast = 0.1f;
    private const float BounceClearance = 0.03f;
    private const float TurnBackClearance = 0.02f;
    private const float CastClearance = 0.001f;
    private const int MostTouchedWalls = 3;

    private int BouncesLeft { get; set; }

    private float WallRadius => WallRadiusShare * Spec.Radius;

    /// <summary>Flies the distance, or as far as a wall lets it. False when that ended the flight.</summary>
    private bool Advance(float distance)
    {
        if (distance <= 0f)
            return true;

        // A boomerang comes back through walls.
        if (IsReturning || FindWall(distance) is not { } wall)
        {
            Position += Direction * distance;
            Travelled += distance;
            return true;
        }

        if (Spec.Boomerang)
        {
            Position = wall.Centroid + wall.Normal * TurnBackClearance;
            TurnBack();
            CombatFx.Pop(Position, Color.White, fromSize: 0.15f, toSize: 0.5f, duration: 0.1f);
            return true;
        }

        if (BouncesLeft > 0)
        {
            Bounce(wall);
            return true;
        }

        // A secret wall is solid and a target at once, and a foe may have its back to the wall.
        Position = wall.Centroid;
        if (Team != Team.Player || !HitTargets())
            HitWall(wall.Normal);
        return false;
    }

    /// <summary>
    /// The first wall on the way. One that the shot touches and leaves is none, but what lies behind it is, or a long frame would carry
    /// a shot that grazes one wall through the next.
    /// </summary>
    private CastHit? FindWall(float distance)
    {
        var walls = Muzzles.WallsFor(Team);
        float radius = WallRadius;
        var from = Position;
        for (int touched = 0; touched < MostTouchedWalls; touched++)
        {
            if (Physics.CastCircle(from, radius, Direction, distance, walls) is not { } wall)
                return null;
            if (wall.Distance > Touching || Vector2.Dot(Direction, wall.Normal) <= OutwardAtLeast)
                return wall;

            from = wall.Point + wall.Normal * (radius + CastClearance);
        }
        return null;
    }

    private void Bounce(in CastHit wall)
    {
        BouncesLeft--;
        var reflected = Direction - 2f * Vector2.Dot(Direction, wall.Normal) * wall.Normal;
        Direction = CombatUtil.SafeDir(reflected, -Direction);
        Position = wall.Centroid + wall.Normal * BounceClearance;
        Travelled += wall.Distance;
        CombatFx.Pop(Position, GlowColor, fromSize: 0.1f, toSize: 0.45f, duration: 0.1f);
    }

    private void HitWall(Vector2 normal)
    {
        if (Spec.AoeRadius > 0f)
        {
            Explode(Position);
            End(Position);
            return;
        }

        if (Team == Team.Player)
        {
            using var turn = NetHooks.Turn(GuestDrawn);
            HitApplier.SpawnHitFx(Spec.Damage with { IsCrit = false, Direction = normal }, Position, Spec.HitFxKey, scale: 0.6f);
        }
        else
        {
            CombatFx.Pop(Position, GlowColor, fromSize: 0.1f, toSize: 0.4f * MathF.Max(0.7f, Spec.Scale), duration: 0.12f);
        }

        TellEnd(Position);
        StartDying(fast: true);
        Draw(0f);
    }
}
