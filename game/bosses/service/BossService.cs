/*
 * Spawns bosses through BossBuilder and keeps them in one list, which Active searches and
 * DespawnAll empties. A boss enters the list once it is built and leaves it through Unregister or
 * DespawnAll, not by dying, so readers of the list must check that an entry still exists and
 * lives.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Brings bosses into the world, and knows those that are in it.</summary>
internal sealed class BossService : IBossService
{
    /// <summary>The one boss that can be found asleep.</summary>
    public const string Wyrm = "hoard_wyrm";

    private readonly List<BossController> m_Bosses = new(2);

    /// <summary>
    /// Searches from the newest back, so of several living bosses the last one spawned counts.
    /// </summary>
    public IBoss? Active => m_Bosses.FindLast(static boss => boss.Exists() && boss.IsAlive);

    public IBoss? Spawn(BossDef? def, Vector2 position, Rect arenaWorldRect)
    {
        if (def is null)
        {
            Log.Warning("[Bosses] Spawn called with a null BossDef.");
            return null;
        }

        if (def.Id.Length == 0)
            Log.Warning("[Bosses] BossDef without id: using generic behaviour.");

        BossController boss;
        try
        {
            boss = BossBuilder.Build(def, position, arenaWorldRect, this);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }

        // Listed before it begins, so whatever Begin sets off can already find the boss through
        // Active.
        m_Bosses.Add(boss);
        BossSvc.Guard.Try(boss, static boss => boss.Begin(), "begin");
        return boss;
    }

    public void DespawnAll()
    {
        // Loops over a copy, because an Unregister during a despawn would otherwise change the
        // list under the loop.
        using var all = Borrowed<BossController>.CopyOf(m_Bosses);
        m_Bosses.Clear();
        foreach (var boss in all.Items)
        {
            if (boss.Exists())
                BossSvc.Guard.Try(boss, static boss => boss.Despawn(), "despawn");
        }
    }

    public Vector2? LaySleeper(string bossId, SceneObject parent, Vector2 hoard) =>
        bossId == Wyrm && ContentDB.Bosses.TryGet(bossId, out var wyrm)
            ? BossSvc.Guard.Ask(
                (parent, hoard, wyrm.LightColor),
                static it => (Vector2?)HoardWyrmBody.CreateSleeping(it.parent, it.hoard, it.LightColor).HeadFeet, "sleeper", null)
            : null;

    /// <summary>Its object is gone.</summary>
    public void Unregister(BossController boss) => m_Bosses.Remove(boss);
}
