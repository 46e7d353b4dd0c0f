/*
 * Checks the clock that daily and weekly offers rely on, with time moved by PassTime.
 */
using Veyldrift.Monetization;

namespace Veyldrift.Tests;

public class ClockTests : LiveOpsTest
{
    [Fact]
    public void TimeNeverRunsBack()
    {
        Assert.True(UtcClock.Observe());
        long latest = UtcClock.Now;
        // Six minutes back are tolerated and Trusted just stands still. Twelve minutes count as a
        // rollback, until the clock passes the latest time again.
        PassTime(hours: -0.1);
        Assert.Equal(latest, UtcClock.Trusted);
        Assert.False(UtcClock.RolledBack);
        Assert.False(UtcClock.Observe());
        PassTime(hours: -0.1);
        Assert.True(UtcClock.RolledBack);
        PassTime(hours: 0.3);
        Assert.Equal(UtcClock.Now, UtcClock.Trusted);
        Assert.False(UtcClock.RolledBack);
    }

    /// <summary>
    /// Day 0 is a Thursday, so week 0 began on day -3.
    /// </summary>
    [Theory]
    [InlineData(-4, -1)]
    [InlineData(-3, 0)]
    [InlineData(3, 0)]
    [InlineData(4, 1)]
    public void WeeksBeginOnMonday(int day, int week) => Assert.Equal(week, UtcClock.WeekOfDay(day));

    [Fact]
    public void TheNextDayAndWeekBeginAtMidnight()
    {
        // The test clock starts on a Monday at noon.
        Assert.Equal(TimeSpan.FromHours(12), UtcClock.Until(UtcClock.NextDayStartUtc));
        Assert.Equal(TimeSpan.FromHours(12 + (6 * 24)), UtcClock.Until(UtcClock.NextWeekStartUtc));
        Assert.Equal(-1, UtcClock.DayOf(-1));
        Assert.Equal(TimeSpan.Zero, UtcClock.Until(UtcClock.Trusted - 5));
    }
}
