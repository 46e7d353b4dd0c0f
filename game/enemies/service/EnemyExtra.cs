using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>The tuning numbers of a definition, also for a missing one.</summary>
public static class EnemyExtra
{
    public static float Get(EnemyDef? def, string key, float fallback) => def?.GetExtra(key, fallback) ?? fallback;

    /// <summary>A number above 0.5 counts as yes.</summary>
    public static bool Flag(EnemyDef? def, string key, bool fallback) => Get(def, key, fallback ? 1f : 0f) > 0.5f;
}
