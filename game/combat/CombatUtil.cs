using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>What every part of a fight asks: who is whose foe, what stands behind a collider, and whether a wall is in between.</summary>
public static class CombatUtil
{
    /// <summary>The way from the feet of a figure to about the middle of its body.</summary>
    public static readonly Vector2 FeetToBody = HeroBody.Middle;

    public static readonly int GroundUnitsMask = Layers.Mask(Layers.Player, Layers.Enemy);
    public static readonly int WallMask = Layers.BlocksProjectiles;
    public static readonly int EnemyBulletBlockMask = Layers.Mask(Layers.Walls, Layers.Destructible);

    private const int MostCachedColliders = 2048;
    private const float ShortestDirection = 0.001f;
    private const float ShortestSightLine = 0.01f;
    private const float FaintestColor = 0.0001f;

    private static readonly Dictionary<int, IDamageable> s_DamageableCache = new(256);

    public static int HostileMask(Team team) => team switch
    {
        Team.Player => Layers.HittableByPlayer,
        Team.Enemy  => Layers.HittableByEnemy,
        _           => Layers.HittableByPlayer | Layers.HittableByEnemy,
    };

    public static int AllyMask(Team team) => team switch
    {
        Team.Player => Layers.Mask(Layers.Player),
        Team.Enemy  => Layers.Mask(Layers.Enemy, Layers.Flying),
        _           => 0,
    };

    public static Team Opposite(Team team) => team switch
    {
        Team.Player => Team.Enemy,
        Team.Enemy  => Team.Player,
        _           => Team.Neutral,
    };

    /// <summary>What takes the hits that land on the collider: on its own object or on an ancestor.</summary>
    public static IDamageable? DamageableOf(Collider? collider)
    {
        if (!collider.Exists())
            return null;

        if (s_DamageableCache.TryGetValue(collider.Id, out var target) && target.Exists())
            return target;

        s_DamageableCache.Remove(collider.Id);
        target = collider.SceneObject.GetInParents<IDamageable>();
        if (!target.Exists())
            return null;

        if (s_DamageableCache.Count > MostCachedColliders)
            ClearCaches();
        return s_DamageableCache[collider.Id] = target;
    }

    /// <summary>Whether the collider belongs to something alive that the team may hurt.</summary>
    public static bool IsFoe(Collider? collider, Team team, [NotNullWhen(true)] out IDamageable? foe)
    {
        foe = DamageableOf(collider);
        return IsAlive(foe) && (foe.Team != team || team == Team.Neutral);
    }

    public static void ClearCaches() => s_DamageableCache.Clear();

    public static bool IsAlive([NotNullWhen(true)] IDamageable? target) => target.Exists() && target.IsAlive;

    public static Health? HealthOf(IDamageable? target) => target switch
    {
        _ when !target.Exists() => null,
        Health health => health,
        _ => target.SceneObject.Get<Health>(),
    };

    public static IStatusReceiver? StatusOf(SceneObject? body) => body.OrNone()?.Get<IStatusReceiver>();

    public static Vector2 CenterOf(IDamageable? target, Collider? collider = null)
    {
        if (collider.Exists())
            return collider.Bounds.Center;

        return target.Exists() ? target.Transform.Position + FeetToBody : Vector2.Zero;
    }

    public static bool IsPlayerMade(in DamageInfo info, [NotNullWhen(true)] IPlayer? player) =>
        player.Exists() && info.SourceTeam == Team.Player && ReferenceEquals(info.Source, player.SceneObject);

    /// <summary>In degrees, 0 to 180; 0 when either vector has no direction.</summary>
    public static float AngleBetween(Vector2 a, Vector2 b)
    {
        float lengthsSquared = a.LengthSquared * b.LengthSquared;
        return lengthsSquared < 1e-30f
            ? 0f
            : MathF.Acos(Maths.Clamp(Vector2.Dot(a, b) / MathF.Sqrt(lengthsSquared), -1f, 1f)) * Maths.RadiansToDegrees;
    }

    /// <summary>A goal within reach comes back as it was given, at its own length.</summary>
    public static Vector2 RotateTowards(Vector2 from, Vector2 to, float maxDeg) =>
        maxDeg >= AngleBetween(from, to) ? to : from.Rotated(maxDeg * Maths.Sign(Vector2.Cross(from, to)));

    /// <summary>The vector at length 1, or the fallback as it stands when the vector is too short to have a direction.</summary>
    public static Vector2 SafeDir(Vector2 vector, Vector2 fallback) =>
        vector.LengthSquared >= ShortestDirection * ShortestDirection ? vector.Normalized : fallback;

    /// <summary>How far the shot lies from the middle of a fan that reaches evenly from edge to edge, in degrees.</summary>
    public static float FanAngle(int index, int count, float width) => count > 1 ? width * ((float)index / (count - 1) - 0.5f) : 0f;

    public static float EaseOutCubic(float t)
    {
        float left = 1f - Maths.Clamp01(t);
        return 1f - left * left * left;
    }

    public static float EaseInQuad(float t) => Maths.Clamp01(t) * Maths.Clamp01(t);

    public static bool LineOfSight(Vector2 from, Vector2 to) => FirstWall(from, to) is null;

    /// <summary>The goal, or the point that lies the skin's width short of the first wall on the way there.</summary>
    public static Vector2 ClampToWalls(Vector2 from, Vector2 to, float skin) =>
        FirstWall(from, to) is { } wall ? from + (to - from).Normalized * MathF.Max(0f, wall.Distance - skin) : to;

    /// <summary>A colour whose channels are all zero was never given.</summary>
    public static Color OrDefault(this Color color, Color fallback) =>
        color.R + color.G + color.B + color.A <= FaintestColor ? fallback : color;

    internal static void ResetStatics() => ClearCaches();

    private static CastHit? FirstWall(Vector2 from, Vector2 to) =>
        Vector2.Distance(from, to) < ShortestSightLine ? null : Physics.CastLine(from, to, WallMask);
}
