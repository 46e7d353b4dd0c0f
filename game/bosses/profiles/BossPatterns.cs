using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The bullet patterns of bosses that are not part of the content, and those that any boss can fire.</summary>
internal static partial class BossPatterns
{
    private static Dictionary<string, BulletPatternDef>? s_Map;

    private static Dictionary<string, BulletPatternDef> Map => s_Map ??= Rows().ToDictionary(pattern => pattern.Id);

    /// <summary>An unknown or missing id gives the <see cref="Generic"/> pattern.</summary>
    public static BulletPatternDef Resolve(string? id, BossProfile profile) =>
        ContentDB.Patterns.TryGet(id, out var pattern) ? pattern : Map.GetValueOrDefault(id ?? "") ?? Generic(profile);

    /// <summary>A fan at the hero. Bosses of one element share it, and the first of them colours it.</summary>
    public static BulletPatternDef Generic(BossProfile profile) => Shared("boss_generic_", profile, id => new()
    {
        Id = id,
        Kind = PatternKind.Spread,
        Count = 7,
        SpreadDeg = 60f,
        Volleys = 3,
        VolleyInterval = 0.22f,
        Speed = 6f,
        Telegraph = 0.3f,
        ProjectileKey = profile.ProjectileKey,
        Color = profile.AttackColor,
    });

    /// <summary>Two rings, shared like <see cref="Generic"/>.</summary>
    public static BulletPatternDef GenericRing(BossProfile profile) => Shared("boss_generic_ring_", profile, id => new()
    {
        Id = id,
        Kind = PatternKind.Radial,
        Count = 14,
        Volleys = 2,
        VolleyInterval = 0.4f,
        RotationPerVolley = 12.8f,
        Speed = 5f,
        Telegraph = 0.3f,
        ProjectileKey = profile.ProjectileKey,
        Color = profile.AttackColor,
    });

    internal static void ResetStatics() => s_Map = null;

    private static BulletPatternDef Shared(string prefix, BossProfile profile, Func<string, BulletPatternDef> make)
    {
        string id = prefix + profile.Element;
        if (!Map.TryGetValue(id, out var pattern))
            Map[id] = pattern = make(id);
        return pattern;
    }
}
