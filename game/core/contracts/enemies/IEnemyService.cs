using Veyldrift.Data;

namespace Veyldrift.Contracts;

public interface IEnemyService
{
    event Action<IEnemy>? Died;

    /// <summary>The living enemies that can be targeted; a hidden one is not among them.</summary>
    IReadOnlyList<IEnemy> Alive { get; }

    int AliveCountingForRoom { get; }

    IEnemy? Spawn(EnemyDef? def, Vector2 position, EnemySpawnOptions options);

    IEnemy? Nearest(Vector2 position, float maxDistance, bool requireLineOfSight = false);

    /// <summary>A silent death is not announced as a kill.</summary>
    void KillAll(bool silent);

    /// <summary>Removes an enemy at once, without a death.</summary>
    void Despawn(IEnemy? enemy);

    /// <summary>Removes every enemy at once, without deaths.</summary>
    void DespawnAll();
}
