/*
 * Spawns minions through the enemy service and remembers each one that really appeared. The list
 * is cleaned when the count is read and from the boss's tick, so it can hold dead ones in between.
 * The final kill empties it and works round by round on a borrowed copy.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

// The minions that it has called.
internal sealed partial class BossController
{
    private const int MostGenerations = 4;

    private readonly List<IEnemy> m_Summons = new(8);

    public int AliveSummons
    {
        get
        {
            PruneSummons();
            return m_Summons.Count;
        }
    }

    /// <summary>It keeps no room shut, drops nothing and dies with its master.</summary>
    public IEnemy? Summon(EnemyDef? def, Vector2 position)
    {
        if (def is null)
            return null;

        var options = new EnemySpawnOptions { PlaySpawnFx = true };
        var enemy = BossSvc.Guard.Ask(
            (BossSvc.Enemies, def, position, options), static it => it.Enemies?.Spawn(it.def, it.position, it.options), "summon", null);
        if (enemy.Exists())
            m_Summons.Add(enemy);
        return enemy;
    }

    internal static bool IsAliveEnemy(IEnemy enemy) =>
        enemy.Exists() && BossSvc.Guard.Ask(enemy, static enemy => enemy.IsAlive, "summon.alive", false);

    private void PruneSummons()
    {
        // Runs backwards, so that RemoveAt shifts only entries that have been checked already.
        for (int i = m_Summons.Count - 1; i >= 0; i--)
        {
            if (!IsAliveEnemy(m_Summons[i]))
                m_Summons.RemoveAt(i);
        }
    }

    /// <summary>They may fall apart into smaller ones, and have called some of their own, which the room does not count either.</summary>
    private void KillSummons()
    {
        for (int round = 0; round < MostGenerations; round++)
        {
            using var doomed = Borrowed<IEnemy>.CopyOf(m_Summons);
            // Emptied before the kills, so that what Summon adds while they die is left for the
            // next round.
            m_Summons.Clear();
            foreach (var enemy in BossSvc.Enemies?.Alive ?? [])
            {
                // Uncounted enemies in the arena join the list even if this boss did not call
                // them; those copied above are not added twice.
                if (!enemy.CountsForRoom && Arena.Contains(enemy.Transform.Position) && !doomed.Items.Contains(enemy))
                    doomed.Items.Add(enemy);
            }

            foreach (var enemy in doomed.Items)
            {
                // Asked right before the kill, since an earlier one in this round may have ended
                // this enemy too.
                if (IsAliveEnemy(enemy))
                    BossSvc.Guard.Try((enemy, SceneObject), static it => it.enemy.Health.Kill(it.SceneObject), "summon.kill");
            }
        }
    }
}
