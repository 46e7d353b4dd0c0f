using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>One gift a UTC day. A missed day costs the streak, but no gift.</summary>
public interface IDailyLoginService
{
    event Action? Changed;

    /// <summary>The first seven gifts; afterwards a calendar of four weeks repeats.</summary>
    bool IsNewcomerCalendar { get; }

    IReadOnlyList<CalendarDay> Days { get; }

    bool CanClaimToday { get; }

    bool ClaimedToday { get; }

    /// <summary>Until a gift can be claimed.</summary>
    TimeSpan NextIn { get; }

    /// <summary>The days in a row with a claim.</summary>
    int Streak { get; }

    bool ClaimToday();
}

/// <param name="Index">The first day is 0.</param>
/// <param name="Reward">The gift of the day.</param>
/// <param name="Claimed">The player has it.</param>
/// <param name="IsToday">The gift to claim now, or the one claimed today.</param>
/// <param name="IsBig">One of the special gifts.</param>
public readonly record struct CalendarDay(int Index, RewardDef Reward, bool Claimed, bool IsToday, bool IsBig);
