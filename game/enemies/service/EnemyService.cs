using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Every enemy of the world: it spawns them out of a pool, ticks them and tells who lives.</summary>
public sealed class EnemyService : Component, IEnemyService
{
    /// <summary>This frame's heroes and rooms.</summary>
    public EnemyFrame Frame;

#pragma warning disable CS0067
    public event Action<IEnemy>? Died;

    public event Action<IEnemy>? Spawned;

    public IReadOnlyList<IEnemy> Alive => throw new NotImplementedException();

    /// <summary>Also those that cannot be targeted, in the order of their spawning.</summary>
    public IReadOnlyList<EnemyController> AliveControllers => throw new NotImplementedException();

    public int AliveCountingForRoom => throw new NotImplementedException();

    public EnemyAfterimages Ghosts => throw new NotImplementedException();

    /// <summary>0 outside a run.</summary>
    public int GloomTier => throw new NotImplementedException();

    public IEnemy? Spawn(EnemyDef? def, Vector2 position, EnemySpawnOptions options) => throw new NotImplementedException();

    public EnemyController? SpawnInternal(EnemyDef? def, Vector2 position, EnemySpawnOptions options, SpawnVariant variant) =>
        throw new NotImplementedException();

    public IEnemy? Nearest(Vector2 position, float maxDistance, bool requireLineOfSight = false) => throw new NotImplementedException();

    public void KillAll(bool silent) => throw new NotImplementedException();

    public void DespawnAll() => throw new NotImplementedException();

    /// <summary>The definition that another one names; an unknown id is warned of once.</summary>
    public EnemyDef? FindDef(string? id) => throw new NotImplementedException();

    /// <summary>The same sound waits <paramref name="minInterval"/> seconds.</summary>
    public void Sfx(string? key, Vector2 position, float volume, float minInterval) => throw new NotImplementedException();

    public void WarnOnce(string key, string message) => throw new NotImplementedException();

    /// <summary>Only a few enemies carry a light at a time.</summary>
    public bool TryReserveLight() => throw new NotImplementedException();

    public void ReleaseLight() => throw new NotImplementedException();

    public void AlertAround(Vector2 position, float radius, EnemyController except) => throw new NotImplementedException();

    /// <summary>The pattern without its telegraph, for an attack that has been announced.</summary>
    public BulletPatternDef? PatternNoTelegraph(BulletPatternDef? pattern) => throw new NotImplementedException();

    public EnemyClipSet ClipsFor(EnemyDef def) => throw new NotImplementedException();
}
