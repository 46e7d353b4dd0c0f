using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Finds what a hero's abilities may hit. Walls do not hide anything from them.</summary>
internal static class Targets
{
    // A big body is touched although its feet stand outside the circle.
    private const float EnemyReach = 0.3f;
    private const float BossReach = 0.8f;

    private const float CursorReach = 2.5f;
    private const float AheadFavour = 1.75f;
    private const float NoDistance = 0.001f;

    public static bool IsHostile([NotNullWhen(true)] Health? target) => CombatUtil.IsAlive(target) && target.Team == Team.Enemy;

    /// <summary>An enemy or a breakable thing.</summary>
    public static bool IsHittable([NotNullWhen(true)] Health? target) => CombatUtil.IsAlive(target) && target.Team != Team.Player;

    /// <summary>The middle of the body.</summary>
    public static Vector2 Point(Health? target) => CombatUtil.CenterOf(target);

    /// <summary>Every enemy that the circle touches; dispose the list when done with it.</summary>
    /// <param name="includeNeutral">Breakable things too.</param>
    public static Borrowed<Health> InRadius(Vector2 center, float radius, bool includeNeutral = false)
    {
        var found = Borrowed<Health>.Empty();
        if (!(radius > 0f))
            return found;

        AddEnemies(found.Items, center, radius);
        AddFromPhysics(found.Items, center, radius, includeNeutral);
        return found;
    }

    public static bool AnyHostileWithin(Vector2 center, float radius)
    {
        using var found = InRadius(center, radius);
        return found.Items.Count > 0;
    }

    /// <summary>Measured to the middle of the bodies.</summary>
    public static Health? Nearest(Vector2 from, float maxDistance, Health? except = null, List<Health>? exclude = null)
    {
        using var hostiles = Hostiles(from, maxDistance);
        Health? nearest = null;
        float shortest = maxDistance;
        foreach (var target in hostiles.Items)
        {
            float distance = Vector2.Distance(Point(target), from);
            if (distance > shortest || target == except || exclude?.Contains(target) == true)
                continue;

            nearest = target;
            shortest = distance;
        }
        return nearest;
    }

    /// <summary>Whom the player means: what lies under the cursor, else what the aim assist holds, else what is near and ahead.</summary>
    public static Health? PickAimed(IPlayer? player, Vector2 aim, float range)
    {
        if (!player.Exists())
            return null;

        var center = PlayerUtil.Center(player);
        using var hostiles = Hostiles(center, range);
        hostiles.Items.RemoveAll(target => Vector2.Distance(Point(target), center) > range);

        if (player.TryGetCursorAimPoint(out var cursor))
        {
            var pointedAt = Best(hostiles.Items, target => Vector2.Distance(Point(target), cursor), CursorReach);
            if (pointedAt.Exists())
                return pointedAt;
        }

        var locked = player.AimTarget.OrNone()?.SceneObject.GetInParents<Health>();
        if (IsHostile(locked) && Vector2.Distance(Point(locked), center) <= range)
            return locked;

        return Best(hostiles.Items, target =>
        {
            var way = Point(target) - center;
            float ahead = way.Length > NoDistance ? Vector2.Dot(aim, way.Normalized) : 1f;
            return way.Length * (AheadFavour - ahead);
        });
    }

    /// <summary>The first with the lowest cost.</summary>
    private static Health? Best(List<Health> targets, Func<Health, float> costOf, float limit = float.PositiveInfinity)
    {
        Health? best = null;
        foreach (var target in targets)
        {
            if (costOf(target) is var cost && cost >= limit)
                continue;

            best = target;
            limit = cost;
        }
        return best;
    }

    /// <summary>All living enemies, however far away; only without an enemy service it is those within the radius.</summary>
    private static Borrowed<Health> Hostiles(Vector2 around, float radius)
    {
        var found = Borrowed<Health>.Empty();
        AddEnemies(found.Items, around, float.PositiveInfinity);
        if (GameServices.Get<IEnemyService>() is null)
            AddFromPhysics(found.Items, around, radius, includeNeutral: false);
        return found;
    }

    private static void AddEnemies(List<Health> found, Vector2 center, float radius)
    {
        if (GameServices.Get<IEnemyService>() is { Alive: var enemies })
        {
            for (int index = 0; index < enemies.Count; index++)
                AddIfNear(enemies[index].Health, EnemyReach);
        }
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { } boss)
            AddIfNear(boss.Health, BossReach);

        void AddIfNear(Health target, float reach)
        {
            if (IsHostile(target) && Vector2.Distance(target.Transform.Position, center) <= radius + reach && !found.Contains(target))
                found.Add(target);
        }
    }

    private static void AddFromPhysics(List<Health> found, Vector2 center, float radius, bool includeNeutral)
    {
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(center, radius, Layers.HittableByPlayer))
        {
            var target = CombatUtil.HealthOf(CombatUtil.DamageableOf(collider));
            if ((includeNeutral ? IsHittable(target) : IsHostile(target)) && !found.Contains(target!))
                found.Add(target!);
        }
    }
}
