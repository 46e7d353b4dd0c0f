using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

/// <summary>Two gentler rifts, which open for good to players who have fallen often or have come far.</summary>
internal static class Lifeline
{
    private const string UnlockedFlag = "lifeline.unlocked";
    private const string PointsCounter = "lifeline.points";
    private const int PointsToUnlock = 2;
    private const int ActToUnlock = 4;
    private const int FloorsToUnlock = 16;

    public static bool IsUnlocked => Profile.Data.HasFlag(UnlockedFlag);

    public static bool IsCleared(string biomeId) => Profile.Data.HasFlag(RiftTuning.FlagLifelineCleared(biomeId));

    /// <summary>Called when an act has been cleared.</summary>
    public static void UnlockByDepth(RunState run)
    {
        if (run.Act >= ActToUnlock && run.Config.Mode != RunMode.Tutorial)
            Unlock(byDepth: true);
    }

    /// <summary>Called when a run has been lost. A fall to the reaper is enough by itself.</summary>
    public static void CountDeath()
    {
        if (IsUnlocked)
            return;

        long points = Points() + 1;
        Profile.Data.Counters[PointsCounter] = ReaperRule.FellToIt ? Math.Max(points, PointsToUnlock) : points;
        if (Points() >= PointsToUnlock)
            Unlock(byDepth: false);
    }

    /// <summary>Unlocks them for profiles that had earned it before these rifts existed.</summary>
    public static void Reconcile()
    {
        if (IsUnlocked)
            return;

        if (Profile.Data.DeepestFloor() > FloorsToUnlock)
            Unlock(byDepth: true);
        else if (Points() >= PointsToUnlock)
            Unlock(byDepth: false);
    }

    private static long Points()
    {
        Profile.Data.Counters.TryAdd(PointsCounter, Profile.Data.Counter("deaths"));
        return Profile.Data.Counter(PointsCounter);
    }

    private static void Unlock(bool byDepth)
    {
        if (!Profile.Data.SetFlag(UnlockedFlag))
            return;

        Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
        if (byDepth)
            Profile.Data.SetFlag(RiftTuning.FlagLifelineByDepth);
        Profile.MarkDirty();
        Log.Info($"[Run] Lifeline rifts unlocked {(byDepth ? $"(past act {ActToUnlock})" : "(falls)")}");
    }
}
