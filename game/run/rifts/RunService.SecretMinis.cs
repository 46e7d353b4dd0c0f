/*
 * Keeps the run's list of due hunts and its record of secret bosses in step with what spawns and
 * falls, and notes on the floor when a full boss has fallen.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    /// <summary>
    /// One spawn uses up at most one planned floor: with [5, 12] on floor 9, only 5 goes.
    /// </summary>
    private void OnBossSpawned(BossSpawnedEvent notice)
    {
        if (!InRun || !notice.Boss.IsSecret)
            return;

        // The list rises, so the first floor is the one that has been due for longest.
        if (HostRun.SecretMiniFloors is [var due, ..] && due <= HostRun.GlobalFloor)
            HostRun.SecretMiniFloors.RemoveAt(0);
        AddOnce(HostRun.SecretMinisMet, notice.Boss.Id);
        Party.ShareFlag(SecretMinis.MetFlag(notice.Boss.Id));
        if (Profile.Data.SetFlag(SecretMinis.MetFlag(notice.Boss.Id)))
            Profile.MarkDirty();
    }

    private void OnBossDefeated(BossDefeatedEvent notice)
    {
        if (!InRun)
            return;

        if (notice.Boss.IsSecret)
            AddOnce(HostRun.SecretMinisSlain, notice.Boss.Id);
        // Mini-bosses stop here, so they neither reset the timer nor become FallenBoss.
        if (notice.Boss.IsMiniBoss)
            return;

        m_Floor.SecondsSinceBoss = 0f;
        m_Floor.FallenBoss = notice.Boss;
    }

    private static void AddOnce(List<string> ids, string id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }
}
