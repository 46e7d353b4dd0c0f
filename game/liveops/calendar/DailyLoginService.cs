/*
 * Pays one login gift per UTC day, first from the newcomer table and then from the monthly one,
 * which starts over at its end. The position is kept in the profile: a counter for newcomer days,
 * and the daily save for the monthly index, the streak and the day of the last claim. ClaimToday
 * moves these on before it grants and saves, then Renew drops the listed days and raises Changed.
 * Days lists them again only when Position differs from the one they were listed for, and Tick
 * makes the same comparison.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Monetization;

public sealed class DailyLoginService : IDailyLoginService
{
    private const string NewcomerClaims = "mz.login.newcomer";
    private const string WayfarerSkin = "skin_ranger_wayfarer";
    private const int GemsForOwnedSkin = 150;

    /// <summary>
    /// Refilled in place, so a caller that keeps the result of Days sees its content change.
    /// </summary>
    private readonly List<CalendarDay> m_Days = new(LoginCalendars.Monthly.Length);

    // What the days were listed for; none while nobody has looked since the last change.
    private (int Day, int Newcomer, int Monthly, bool CanClaim, RewardKind LastGift)? m_ListedFor;
    private bool m_ToastShownToday;

    /// <summary>
    /// The listed days belong to the former profile once another one is loaded.
    /// </summary>
    public DailyLoginService() => Profile.Loaded += Renew;

    public event Action? Changed;

    /// <summary>
    /// Counts 0 to 6 fall in the newcomer calendar; at 7 the monthly one takes over.
    /// </summary>
    public bool IsNewcomerCalendar => NewcomerIndex < LoginCalendars.Newcomer.Length;

    public IReadOnlyList<CalendarDay> Days
    {
        get
        {
            if (m_ListedFor != Position)
            {
                m_ListedFor = Position;
                ListDays();
            }

            return m_Days;
        }
    }

    public bool CanClaimToday => Profile.IsLoaded && !ClaimedToday && !UtcClock.RolledBack;

    public bool ClaimedToday => Saved.LastLoginDay == UtcClock.Day;

    /// <summary>
    /// Before a claim only a standing clock delays the gift, so zero then means that nothing has to
    /// be waited for.
    /// </summary>
    public TimeSpan NextIn => ClaimedToday ? UtcClock.Until(UtcClock.NextDayStartUtc) : UtcClock.StandsFor;

    /// <summary>A day without a claim has ended the row, though the profile learns of it only with the next one.</summary>
    public int Streak => Saved.LastLoginDay >= UtcClock.Day - 1 ? Saved.LoginStreak : 0;

    private static DailySave Saved => Profile.Data.Daily;

    private static int NewcomerIndex => (int)Profile.Data.Counter(NewcomerClaims);

    private static int MonthlyIndex => Math.Clamp(Saved.CalendarIndex, 0, LoginCalendars.Monthly.Length - 1);

    /// <summary>The last gift of the first week depends on whether its hero is awake already.</summary>
    private (int, int, int, bool, RewardKind) Position =>
        (UtcClock.Day, NewcomerIndex, Saved.CalendarIndex, CanClaimToday, NewcomerGift(LoginCalendars.Newcomer.Length - 1).Kind);

    public bool ClaimToday()
    {
        if (!ClaimedToday && UtcClock.WhyItStands is { } why)
            Mz.Toast(why, "ui.icon_lock");
        if (!CanClaimToday)
            return false;

        int today = UtcClock.Day;
        // Compared before the next line overwrites the last day: with today 100, a last claim on
        // day 99 lengthens the row, and one on day 98 starts it again at 1.
        Saved.LoginStreak = Saved.LastLoginDay == today - 1 ? Saved.LoginStreak + 1 : 1;
        Saved.LastLoginDay = today;
        Saved.CalendarClaimedToday = true;

        // The gift must be chosen before it is granted, since NewcomerGift answers differently
        // once the class is unlocked.
        var reward = TakeNextGift();
        var granted = RewardGranter.Grant(reward, "login_calendar");
        Profile.SaveNow();
        Cue.UiSound("sfx.ui_reward");
        if (reward.Kind is RewardKind.RandomGear or RewardKind.Chest or RewardKind.ClassUnlock)
            Mz.ShowRewards("ui.monetization.rewards.login", granted);
        Renew();
        return true;
    }

    internal void OnHubEntered()
    {
        if (m_ToastShownToday || !CanClaimToday)
            return;

        m_ToastShownToday = true;
        Mz.Toast(Loc.T("msg.monetization.login_ready"), "ui.icon_star", UITheme.Ember);
    }

    /// <summary>Runs once a second, so that a new day shows in an open calendar.</summary>
    internal void Tick()
    {
        // Null means that nobody has read Days since the last Renew, so no list can be out of
        // date.
        if (!Profile.IsLoaded || m_ListedFor is null || m_ListedFor == Position)
            return;

        m_ToastShownToday = false;
        Renew();
    }

    private static RewardDef TakeNextGift()
    {
        int newcomer = NewcomerIndex;
        if (newcomer < LoginCalendars.Newcomer.Length)
        {
            Profile.Data.Counters[NewcomerClaims] = newcomer + 1;
            return NewcomerGift(newcomer);
        }

        int index = MonthlyIndex;
        // After the last of 28 gifts, (27 + 1) % 28 leads back to 0.
        Saved.CalendarIndex = (index + 1) % LoginCalendars.Monthly.Length;
        return LoginCalendars.Monthly[index];
    }

    /// <summary>Who has the class already gets a skin for it, and who has that too gets gems.</summary>
    private static RewardDef NewcomerGift(int index)
    {
        var gift = LoginCalendars.Newcomer[index];
        if (gift.Kind != RewardKind.ClassUnlock || !RewardGranter.IsClassUnlocked(gift.Id!))
            return gift;

        // A skin that the content lacks is treated like one already owned, so the gift becomes
        // gems.
        return !ContentDB.Skins.Has(WayfarerSkin) || Profile.Data.OwnedSkins.Contains(WayfarerSkin)
            ? RewardDef.Gems(GemsForOwnedSkin)
            : RewardDef.Skin(WayfarerSkin);
    }

    private void ListDays()
    {
        bool isNewcomer = IsNewcomerCalendar;
        int next = isNewcomer ? NewcomerIndex : Saved.CalendarIndex;
        // A claim has already moved the position on: at 3 and claimable, today is 3; after the
        // claim the position is 4 and today is still 3. With -1 no day is marked.
        int today = CanClaimToday ? next : ClaimedToday ? next - 1 : -1;
        m_Days.Clear();
        for (int i = 0; i < (isNewcomer ? LoginCalendars.Newcomer : LoginCalendars.Monthly).Length; i++)
        {
            m_Days.Add(isNewcomer
                ? new CalendarDay(i, NewcomerGift(i), i < next, i == today, LoginCalendars.IsNewcomerBig(i))
                : new CalendarDay(i, LoginCalendars.Monthly[i], i < next, i == today, LoginCalendars.IsMonthlyBig(i)));
        }
    }

    private void Renew()
    {
        // Cleared before the call, so a listener that reads Days gets a new list.
        m_ListedFor = null;
        Mz.Invoke(Changed, "DailyLogin.Changed");
    }
}
