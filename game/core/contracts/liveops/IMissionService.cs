using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>The missions of the UTC day and week. Reading a set first brings it up to date.</summary>
public interface IMissionService
{
    event Action? Changed;

    IReadOnlyList<MissionState> Daily { get; }

    IReadOnlyList<MissionState> Weekly { get; }

    bool DailyBonusAvailable { get; }

    TimeSpan DailyResetIn { get; }

    TimeSpan WeeklyResetIn { get; }

    /// <summary>None for a mission that no longer exists.</summary>
    MissionDef? Def(MissionState? state);

    bool IsComplete(MissionState? state);

    bool Claim(MissionState? state);

    bool ClaimDailyBonus();
}
