using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>Keeps those who walk out of the floor's pits. Whoever is thrown into one falls.</summary>
public static class Footing
{
    private const float SearchStep = 0.25f;
    private const float FarthestGround = 12f;
    private const float DegreesBetweenLooks = 45f;
    private const float HalfStance = 0.3f;

    private static readonly Vector2[] s_AroundFeet = [Vector2.Up, Vector2.Right, Vector2.Down, Vector2.Left];

    public static bool IsOverPit(Vector2 feet) => GameServices.Get<IDungeonService>()?.IsPit(feet) == true;

    /// <summary>
    /// What is left of a velocity at the edge of a pit: one goes on along it. Whose ground has given way comes back onto what is left.
    /// </summary>
    /// <param name="reach">How far the body stands out from its feet.</param>
    /// <param name="canFall">Without any ground under its feet it does not come back.</param>
    public static Vector2 KeepOffPits(Vector2 feet, Vector2 velocity, float step, float reach, float returnSpeed, bool canFall)
    {
        if (IsOverPit(feet))
            return canFall && !HasGroundUnder(feet) ? Vector2.Zero : returnSpeed * (GroundNear(feet) - feet).Normalized;

        var ahead = velocity * step + reach * new Vector2(Maths.Sign(velocity.X), Maths.Sign(velocity.Y));
        if (velocity.X != 0f && IsOverPit(feet + new Vector2(ahead.X, 0f)))
            velocity.X = 0f;
        if (velocity.Y != 0f && IsOverPit(feet + new Vector2(velocity.X == 0f ? 0f : ahead.X, ahead.Y)))
            velocity.Y = 0f;
        return velocity;
    }

    private static bool HasGroundUnder(Vector2 feet)
    {
        foreach (var side in s_AroundFeet)
        {
            if (!IsOverPit(feet + HalfStance * side))
                return true;
        }
        return false;
    }

    private static Vector2 GroundNear(Vector2 feet)
    {
        for (float radius = SearchStep; radius < FarthestGround; radius += SearchStep)
        {
            for (float angle = 0f; angle < 360f; angle += DegreesBetweenLooks)
            {
                var point = feet + radius * Vector2.FromAngle(angle);
                if (GameServices.Get<IDungeonService>()?.IsWalkable(point) == true)
                    return point;
            }
        }
        return feet;
    }
}
