/*
 * Receives progress signals from the tracker, advances the counters and unlocks each achievement
 * whose target is reached. Unlocking and claiming are separate steps: the first is recorded,
 * published and reported to the platform, and the second pays the rewards. Unlocks, claims and
 * reports are kept as ids in the profile. Loading a profile runs the unlock check over all offered
 * achievements, because progress may have come without a signal.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Services;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

/// <summary>Counts what the achievements ask for, over all runs, and unlocks them.</summary>
public sealed partial class AchievementService : IAchievementService, IProgressSink
{
    /// <summary>
    /// Both the counters and every check run over this list, so a type left out here is neither
    /// counted nor unlocked.
    /// </summary>
    private readonly List<AchievementDef> m_Offered = [.. ContentDB.Achievements.All.Where(def => def.Type != MissionType.Revive)];
    private readonly AchievementCounters m_Counters;
    private readonly ChangeNotice m_Changes = new("Achievements.Changed");

    public AchievementService(ProgressTracker tracker, PlatformGateway platform)
    {
        m_Counters = new AchievementCounters(m_Offered);
        tracker.AddSink(this);
        platform.SignedIn += FlushPlatformReports;
        Profile.Loaded += OnProfileReloaded;
    }

    public event Action? Changed
    {
        add => m_Changes.Raised += value;
        remove => m_Changes.Raised -= value;
    }

    public IReadOnlyList<AchievementDef> All => m_Offered;

    private static AchievementSave Saved => Profile.Data.Achievements;

    public long Progress(AchievementDef? def)
    {
        if (def is null || !Profile.IsLoaded)
            return 0;

        // The two sources overlap, so the larger is taken and not the sum: with target 100, a
        // counter at 40 and older records at 70 give 70. An unlocked achievement shows its full
        // target even if the records are lower.
        return IsUnlocked(def) ? def.Target : Math.Min(def.Target, Math.Max(m_Counters.Read(def), OlderProgress(def)));
    }

    public bool IsUnlocked(AchievementDef? def) => def is not null && Saved.Unlocked.Contains(def.Id);

    public bool IsClaimed(AchievementDef? def) => def is not null && Saved.Claimed.Contains(def.Id);

    public bool Claim(AchievementDef? def)
    {
        if (def is null || !IsUnlocked(def) || IsClaimed(def))
            return false;

        // Recorded before the grant, so the claim is already spent when the rewards are paid and
        // SaveNow stores both.
        Saved.Claimed.Add(def.Id);
        var granted = RewardGranter.Grant(def.Rewards, "achievement");
        Cue.UiSound("sfx.ui_reward");
        Profile.SaveNow();
        if (def.Rewards.Any(reward => reward.Kind == RewardKind.Chest))
            Mz.ShowRewards("ui.monetization.rewards.achievement", granted);
        m_Changes.Mark();
        return true;
    }

    public void OnProgress(in ProgressSignal signal)
    {
        if (!Profile.IsLoaded)
            return;

        // Levels are read from the classes themselves.
        if (signal.Type == MissionType.LevelUp)
        {
            // There is no counter to advance, so the check runs on every such signal and reads the
            // levels through OlderProgress.
            CheckUnlocks(signal.Type);
        }
        else if (m_Counters.Count(signal))
        {
            Profile.MarkDirty();
            CheckUnlocks(signal.Type);
        }
    }

    internal void Tick() => m_Changes.Tick();

    /// <summary>Unlocks what the profile has earned without a signal, in an older version or on another device.</summary>
    internal void Reconcile()
    {
        if (Profile.IsLoaded && UnlockReached(m_Offered))
            m_Changes.Mark();
    }

    /// <summary>Tells the platform of every unlock again: one that it missed would otherwise stay missing there.</summary>
    internal void SyncPlatform()
    {
        if (!Profile.IsLoaded || GameServices.Get<IPlatformService>() is not { IsSignedIn: true } platform)
            return;

        foreach (var def in m_Offered)
        {
            if (IsUnlocked(def) && def.PlatformKey.Length > 0)
                platform.UnlockAchievement(def.PlatformKey);
        }
    }

    private static void Report(AchievementDef def)
    {
        // While nobody is signed in, the id stays out of Reported, and FlushPlatformReports tries
        // again after the sign-in.
        if (def.PlatformKey.Length == 0 || Saved.Reported.Contains(def.Id)
            || GameServices.Get<IPlatformService>() is not { IsSignedIn: true } platform)
        {
            return;
        }

        platform.UnlockAchievement(def.PlatformKey);
        Saved.Reported.Add(def.Id);
        Profile.MarkDirty();
    }

    private void FlushPlatformReports()
    {
        if (!Profile.IsLoaded)
            return;

        foreach (var def in m_Offered)
        {
            if (IsUnlocked(def))
                Report(def);
        }
    }

    private void CheckUnlocks(MissionType type)
    {
        if (UnlockReached(m_Offered, type))
            m_Changes.Mark();
        else
            m_Changes.MarkSoon();
    }

    private bool UnlockReached(List<AchievementDef> achievements, MissionType? only = null)
    {
        bool hasUnlocked = false;
        foreach (var def in achievements)
        {
            // Without a type all achievements are checked; with one, the others are skipped before
            // their progress is worked out. Those already unlocked are passed over, so none is
            // announced twice.
            if ((only is not null && def.Type != only) || IsUnlocked(def) || Progress(def) < def.Target)
                continue;

            hasUnlocked = true;
            // Added before the event is published, so listeners already find it unlocked, and a
            // signal that they cause cannot unlock it again.
            Saved.Unlocked.Add(def.Id);
            Profile.MarkDirty();
            EventBus.Publish(new AchievementUnlockedEvent(def.Id));
            Report(def);

            // Not for what an older profile had reached long ago.
            if (only is not null)
                Mz.Toast(Loc.T("msg.monetization.achievement", Loc.T(def.NameKey), Loc.T("ui.dungeon.npc.herald.name")), "ui.icon_star", UITheme.Gold);
        }

        return hasUnlocked;
    }

    private void OnProfileReloaded()
    {
        // Reconcile reports what it newly unlocks; the flush then covers unlocks that were saved
        // earlier but never reported.
        Reconcile();
        FlushPlatformReports();
        m_Changes.Mark();
    }
}
