using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>The cries of enemies.</summary>
public static class EnemyVoices
{
    public static EnemyVoiceProfile ProfileFor(EnemyDef def, bool elite, float visualScale) => default;

    /// <summary>A sting is the one sound that all spawns of a moment share.</summary>
    public static void RequestSpawn(EnemyController enemy, Vector2 position, bool sting) { }

    public static void PlaySpawnNow(EnemyController enemy, float volumeMul) { }

    public static void PlayHurt(EnemyController enemy, bool crit) { }

    public static void PlayDeath(EnemyController enemy, Vector2 position, float volumeMul) { }

    public static void Tick() { }
}
