using Veyldrift.Data;

namespace Veyldrift.Contracts;

public interface IBossService
{
    /// <summary>The latest boss that is still alive.</summary>
    IBoss? Active { get; }

    IBoss? Spawn(BossDef? def, Vector2 position, Rect arenaWorldRect);

    /// <summary>Removes every boss at once, without a death.</summary>
    void DespawnAll();

    /// <summary>Lays a boss asleep on its hoard and returns where its head lies; none for a boss that never sleeps.</summary>
    Vector2? LaySleeper(string bossId, SceneObject parent, Vector2 hoard);
}
