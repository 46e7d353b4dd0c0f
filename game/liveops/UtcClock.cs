using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>
/// The time by which rewards ripen, in UTC seconds, days and weeks. It never runs back: a device clock that was set back counts
/// again only once it has passed the latest time seen.
/// </summary>
public static class UtcClock
{
    private const int DaySeconds = 86400;

    // The first of January 1970 was a Thursday, and weeks begin on Monday.
    private const int DaysBeforeFirstMonday = 4;

    private const string LatestSeen = "mz.clock.max";

    public static long Now => Profile.UtcNow;

    public static long Trusted => Math.Max(Now, Profile.IsLoaded ? Profile.Data.Counter(LatestSeen) : 0);

    /// <summary>The device clock was set back; a small step does not count.</summary>
    public static bool RolledBack => StandsFor > TimeSpan.Zero;

    /// <summary>How long this clock will not move, since the device's has to catch up.</summary>
    public static TimeSpan StandsFor => TimeSpan.FromSeconds(Profile.IsLoaded && Profile.Data.Counter(LatestSeen) is > 0 and var latest
        ? Math.Max(0, latest - MonetizationConfig.ClockRollbackToleranceSeconds - Now)
        : 0);

    /// <summary>For a player who finds that nothing ripens: until when, and why. None while the clock runs.</summary>
    public static string? WhyItStands =>
        RolledBack ? Loc.T("msg.monetization.clock_rolled_back", Loc.Duration(StandsFor)) : null;

    public static int Day => DayOf(Trusted);

    public static int WeekIndex => WeekOfDay(Day);

    public static long NextDayStartUtc => DayStartUtc(Day + 1);

    public static long NextWeekStartUtc => DayStartUtc((WeekIndex * 7) + DaysBeforeFirstMonday);

    public static int DayOf(long unixSeconds) => (int)FloorDiv(unixSeconds, DaySeconds);

    public static int WeekOfDay(int day) => (int)FloorDiv(day + 7L - DaysBeforeFirstMonday, 7);

    public static long DayStartUtc(int day) => (long)day * DaySeconds;

    /// <summary>The time that the player has to wait, also while this clock stands: zero once it has passed.</summary>
    public static TimeSpan Until(long unixSeconds) => TimeSpan.FromSeconds(Trusted >= unixSeconds ? 0 : unixSeconds - Now);

    /// <summary>Remembers the time if it is the latest yet. It reaches the disk with the next save.</summary>
    public static bool Observe()
    {
        if (!Profile.IsLoaded || Now <= Profile.Data.Counter(LatestSeen))
            return false;

        Profile.Data.Counters[LatestSeen] = Now;
        return true;
    }

    private static long FloorDiv(long number, long divisor) => (number / divisor) - (number % divisor < 0 ? 1 : 0);
}
