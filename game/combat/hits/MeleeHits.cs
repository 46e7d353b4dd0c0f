using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>
/// Gathers the targets of one strike. Every query answers with the same list, and a hit can set off another query: walk a
/// <see cref="Borrowed{T}"/> copy while dealing the hits.
/// </summary>
public static class MeleeHits
{
    private const int MostColliders = 32;
    private const float NarrowestArcDegrees = 10f;
    private const float AllRoundDegrees = 358f;

    // So near, a target is hit whichever way the attacker faces; nearer still, even through a wall.
    private const float AnyAngleDistance = 0.45f;
    private const float NoSightTestDistance = 0.3f;

    private static readonly List<Hit> s_Results = new(16);

    /// <summary>The box begins at the origin and reaches along the aim.</summary>
    public static List<Hit> Box(Vector2 origin, Vector2 aim, float length, float width, Team team, SceneObject? self)
    {
        s_Results.Clear();
        var buffer = new ColliderBuffer();
        var center = origin + aim * (length / 2f);
        foreach (var collider in buffer.InBox(center, new(length, width), aim.Angle, CombatUtil.HostileMask(team), MostColliders))
        {
            if (!Accept(collider, team, self, out var target))
                continue;

            var hit = new Hit(target, collider.ClosestPoint(origin), collider.Bounds.Center);
            if (CombatUtil.LineOfSight(origin, hit.Point))
                s_Results.Add(hit);
        }
        return s_Results;
    }

    public static List<Hit> Arc(Vector2 origin, Vector2 aim, float reach, float arcDeg, Team team, SceneObject? self)
    {
        s_Results.Clear();
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(origin, reach, CombatUtil.HostileMask(team), MostColliders))
        {
            if (!Accept(collider, team, self, out var target))
                continue;

            var hit = new Hit(target, collider.ClosestPoint(origin), collider.Bounds.Center);
            bool isTouching = Vector2.Distance(origin, hit.Point) <= NoSightTestDistance;
            if (IsInArc(hit, origin, aim, arcDeg) && (isTouching || CombatUtil.LineOfSight(origin, hit.Point)))
                s_Results.Add(hit);
        }
        return s_Results;
    }

    public static List<Hit> Circle(Vector2 center, float radius, Team team, SceneObject? self) =>
        Arc(center, Vector2.Right, radius, AllRoundDegrees, team, self);

    internal static void ResetStatics() => s_Results.Clear();

    private static bool Accept(Collider collider, Team team, SceneObject? self, [NotNullWhen(true)] out IDamageable? target)
    {
        if (!CombatUtil.IsFoe(collider, team, out target) || ReferenceEquals(target.SceneObject, self))
            return false;

        foreach (var hit in s_Results)
        {
            if (ReferenceEquals(hit.Target, target))
                return false;
        }
        return true;
    }

    /// <summary>A large body on the edge of the arc counts when either its nearest point or its middle is inside.</summary>
    private static bool IsInArc(in Hit hit, Vector2 origin, Vector2 aim, float arcDeg)
    {
        float half = MathF.Max(NarrowestArcDegrees, arcDeg) / 2f;
        return arcDeg >= AllRoundDegrees
            || Vector2.Distance(origin, hit.Point) <= AnyAngleDistance
            || CombatUtil.AngleBetween(aim, hit.Point - origin) <= half
            || CombatUtil.AngleBetween(aim, hit.Center - origin) <= half;
    }

    /// <param name="Point">Where the hit lands: the point of the target's collider that is nearest to the attacker.</param>
    /// <param name="Center">The middle of that collider.</param>
    public readonly record struct Hit(IDamageable Target, Vector2 Point, Vector2 Center);
}
