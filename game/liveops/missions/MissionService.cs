/*
 * Keeps the daily and weekly missions: rolls them, advances them by progress signals, and pays for
 * claims and the daily bonus chest. The states live in the profile, and m_Daily and m_Weekly list
 * those whose definition still exists. Nearly every entry point goes through EnsureRolled first,
 * which replaces the missions when the UTC day or week has changed and pays what was finished but
 * not claimed. Claims mark the state first and then call Pay, which grants and saves; Tick passes
 * on changes and shows the news of payments made at a rollover.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

public sealed class MissionService : IMissionService, IProgressSink
{
    private const string Reason = "mission";

    // The saved missions that still exist. They hold the saved states themselves.
    private readonly List<MissionState> m_Daily = new(8);
    private readonly List<MissionState> m_Weekly = new(8);
    private readonly ChangeNotice m_Changes = new("Missions.Changed");
    /// <summary>
    /// The day and week for which the two lists were filled; null makes EnsureRolled fill them
    /// again.
    /// </summary>
    private (int Day, int Week)? m_ListedFor;
    private bool m_BonusToastShown;

    // What was paid without the player's doing, until there is a world over which it can be told.
    private string? m_News;

    public MissionService(ProgressTracker tracker)
    {
        tracker.AddSink(this);
        Profile.Loaded += OnProfileReloaded;
    }

    public event Action? Changed
    {
        add => m_Changes.Raised += value;
        remove => m_Changes.Raised -= value;
    }

    public IReadOnlyList<MissionState> Daily
    {
        // Reading can have effects: the first read after midnight rolls new missions and pays the
        // old ones.
        get
        {
            EnsureRolled();
            return m_Daily;
        }
    }

    public IReadOnlyList<MissionState> Weekly
    {
        get
        {
            EnsureRolled();
            return m_Weekly;
        }
    }

    public TimeSpan DailyResetIn => UtcClock.Until(UtcClock.NextDayStartUtc);

    public TimeSpan WeeklyResetIn => UtcClock.Until(UtcClock.NextWeekStartUtc);

    /// <summary>Enough of today's missions are claimed, and the chest is not.</summary>
    public bool DailyBonusAvailable
    {
        get
        {
            EnsureRolled();
            // The threshold shrinks with the list: if it were 3 and only 2 missions existed, 2
            // claims would do. An empty list would need 0 claims, so it is ruled out first.
            return m_Daily.Count > 0
                && !Profile.Data.Daily.DailyBonusChestClaimed
                && m_Daily.Count(mission => mission.Claimed) >= Math.Min(MonetizationConfig.DailyBonusThreshold, m_Daily.Count);
        }
    }

    public MissionDef? Def(MissionState? state) => ContentDB.Missions.TryGet(state?.MissionId, out var def) ? def : null;

    public bool IsComplete(MissionState? state) => Def(state) is { } def && state!.Progress >= def.Target;

    public bool Claim(MissionState? state)
    {
        // The state must be in a current list. One that a panel still holds from an ended day is
        // refused here, as PayEnded has settled it.
        if (state is null or { Claimed: true } || Def(state) is not { } def || !IsComplete(state)
            || !(m_Daily.Contains(state) || m_Weekly.Contains(state)))
        {
            return false;
        }

        // Marked before Pay, because Pay saves the profile and the mark must be stored with the
        // rewards.
        state.Claimed = true;
        var granted = Pay(def.Rewards, def.PassXp);
        Cue.UiSound("sfx.ui_reward");
        if (def.Rewards.Any(reward => reward.Kind == RewardKind.Chest))
            Mz.ShowRewards("ui.monetization.rewards.mission", granted);

        // Only a daily claim can make the chest available, and the flag keeps further claims that
        // day from repeating the message.
        if (!m_BonusToastShown && m_Daily.Contains(state) && DailyBonusAvailable)
        {
            m_BonusToastShown = true;
            Mz.Toast(Loc.T("msg.monetization.daily_bonus_ready"), "ui.icon_key", UITheme.Gold);
        }

        m_Changes.Mark();
        return true;
    }

    public bool ClaimDailyBonus()
    {
        if (!DailyBonusAvailable)
            return false;

        Profile.Data.Daily.DailyBonusChestClaimed = true;
        var granted = Pay([RewardDef.Chest(MonetizationConfig.DailyBonusChestId)], MonetizationConfig.DailyBonusPassXp);
        Cue.UiSound("sfx.chest_open");
        Mz.ShowRewards("ui.monetization.daily_bonus.title", granted);
        m_Changes.Mark();
        return true;
    }

    public void OnProgress(in ProgressSignal signal)
    {
        if (!Profile.IsLoaded)
            return;

        // Rolled first, so that progress made after midnight goes to the new missions.
        EnsureRolled();
        bool hasAdvanced = false;
        bool hasCompleted = false;
        Advance(m_Daily, signal, ref hasAdvanced, ref hasCompleted);
        Advance(m_Weekly, signal, ref hasAdvanced, ref hasCompleted);
        if (!hasAdvanced)
            return;

        Profile.MarkDirty();
        if (hasCompleted)
            m_Changes.Mark();
        else
            m_Changes.MarkSoon();
    }

    /// <summary>Runs once a second, so that midnight brings the new missions while a panel shows the old ones.</summary>
    internal void Tick()
    {
        EnsureRolled();
        m_Changes.Tick();
        // The news waits until the player is in the world and, if there is a game flow, in one of
        // these states. A later payment replaces news not yet shown.
        if (m_News is not null && InputFocus.IsInWorld && GameServices.Get<IGameFlow>() is null or { State: GameState.Hub or GameState.Run or GameState.Remote })
        {
            Mz.Toast(m_News, "ui.icon_check", UITheme.Good);
            m_News = null;
        }
    }

    private static bool Exists(MissionState? state) => ContentDB.Missions.TryGet(state?.MissionId, out var def) && def.Type != MissionType.Revive;

    /// <summary>
    /// Saves once, at the end, so callers must have set their claim marks before the call.
    /// </summary>
    private static List<RewardDef> Pay(IReadOnlyList<RewardDef> rewards, int passXp)
    {
        var granted = RewardGranter.Grant(rewards, Reason);
        if (passXp > 0)
            GameServices.Get<ISeasonPassService>()?.AddXp(passXp, Reason);
        Profile.SaveNow();
        return granted;
    }

    private static void Complete(MissionDef def)
    {
        EventBus.Publish(new MissionCompletedEvent(def.Id));
        Mz.Toast(Loc.T("msg.monetization.mission_complete", Loc.T(def.NameKey)), "ui.icon_check", UITheme.Good);
        Cue.UiSound("sfx.ui_toast");
    }

    private void Advance(List<MissionState> missions, in ProgressSignal signal, ref bool hasAdvanced, ref bool hasCompleted)
    {
        foreach (var mission in missions)
        {
            if (mission.Claimed || Def(mission) is not { } def || def.Type != signal.Type
                || mission.Progress >= def.Target || !signal.Matches(def.Param))
            {
                continue;
            }

            // Capped at the target: with target 10, an advance from 8 to 13 is stored as 10. A
            // result equal to the old progress counts as no advance.
            long progress = Math.Min(def.Target, signal.Advance(mission.Progress));
            if (progress == mission.Progress)
                continue;

            mission.Progress = progress;
            hasAdvanced = true;
            if (progress < def.Target)
                continue;

            // Reached once per mission, since a finished one is skipped at the top of the loop.
            hasCompleted = true;
            Complete(def);
        }
    }

    /// <summary>A new day or week replaces its missions. What was finished and not claimed is paid.</summary>
    private void EnsureRolled()
    {
        if (!Profile.IsLoaded)
            return;

        var saved = Profile.Data.Daily;
        (int day, int week) = (UtcClock.Day, UtcClock.WeekIndex);
        bool isNewDay = day != saved.MissionsDay;
        bool isNewWeek = week != saved.MissionsWeek;
        // The lists must match the current day and week, and so must the saved missions, because a
        // profile loaded later may hold older ones.
        if (m_ListedFor == (day, week) && !isNewDay && !isNewWeek)
            return;

        List<MissionState> ended = [];
        bool isBonusDue = false;
        if (isNewDay)
        {
            // The old missions are collected before the roll below replaces them. Those whose
            // definition is gone are dropped, as nothing tells what they would pay.
            ended.AddRange(saved.DailyMissions.Where(Exists));
            int done = ended.Count(mission => mission.Claimed || IsComplete(mission));
            // Finished missions count like claimed ones, since they are about to be paid. With a
            // threshold of 3, one claimed and two finished missions earn the chest, unless it was
            // claimed already.
            isBonusDue = !saved.DailyBonusChestClaimed && done > 0 && done >= Math.Min(MonetizationConfig.DailyBonusThreshold, ended.Count);
            saved.DailyMissions = MissionRoller.Roll(MissionPeriod.Daily, day, MonetizationConfig.DailyMissionCount);
            saved.MissionsDay = day;
            saved.DailyBonusChestClaimed = false;
            m_BonusToastShown = false;
        }

        if (isNewWeek)
        {
            ended.AddRange(saved.WeeklyMissions.Where(Exists));
            saved.WeeklyMissions = MissionRoller.Roll(MissionPeriod.Weekly, week, MonetizationConfig.WeeklyMissionCount);
            saved.MissionsWeek = week;
        }

        // Set before the payment, so that a call back into this class while it runs finds the day
        // settled and does not roll or pay again.
        m_ListedFor = (day, week);
        List(saved.DailyMissions, m_Daily);
        List(saved.WeeklyMissions, m_Weekly);
        // Only the lists were refilled, as after loading a profile that already has today's
        // missions; there is nothing to pay.
        if (!isNewDay && !isNewWeek)
            return;

        Profile.MarkDirty();
        m_Changes.Mark();
        PayEnded(ended, isBonusDue);

        static void List(List<MissionState> saved, List<MissionState> shown)
        {
            shown.Clear();
            shown.AddRange(saved.Where(Exists));
        }
    }

    /// <summary>The new missions are saved with it, so nothing is paid twice.</summary>
    private void PayEnded(List<MissionState> ended, bool isBonusDue)
    {
        List<RewardDef> rewards = [];
        int passXp = 0;
        foreach (var mission in ended)
        {
            // Claimed missions are in the list only because they counted towards the bonus; they
            // were paid at their claim.
            if (mission.Claimed || !IsComplete(mission))
                continue;

            var def = Def(mission)!;
            rewards.AddRange(def.Rewards);
            passXp += def.PassXp;
        }

        if (isBonusDue)
        {
            rewards.Add(RewardDef.Chest(MonetizationConfig.DailyBonusChestId));
            passXp += MonetizationConfig.DailyBonusPassXp;
        }

        // With nothing to pay there is no save here; the new missions are only marked as unsaved
        // changes.
        if (rewards.Count == 0)
            return;

        // Held until the method ends, so it covers both the payment and the making of the text.
        using var host = Party.ActUnheard();
        var paid = Pay(rewards, passXp);
        m_News = Loc.T("msg.monetization.missions_paid", string.Join(", ", Sum(paid).Select(Describe)));
    }

    /// <summary>Each currency once, then all else.</summary>
    private static IEnumerable<RewardDef> Sum(List<RewardDef> rewards)
    {
        // Gold 500 and Gold 300 become one Gold 800. The with expression makes a copy, so the
        // granted rewards keep their own amounts.
        var sums = rewards.Where(static reward => reward.Kind == RewardKind.Currency).GroupBy(static reward => reward.Currency)
            .Select(static group => group.First() with { Amount = group.Sum(static reward => reward.Amount) });
        return sums.Concat(rewards.Where(static reward => reward.Kind != RewardKind.Currency));
    }

    private static string Describe(RewardDef reward) =>
        GameServices.Get<IRewardService>() is { } rewards ? rewards.Describe(reward) : Loc.Num(reward.Amount);

    private void OnProfileReloaded()
    {
        // The lists still hold states of the former profile, even if day and week are the same, so
        // they must be filled again.
        m_ListedFor = null;
        EnsureRolled();
        m_Changes.Mark();
    }
}
