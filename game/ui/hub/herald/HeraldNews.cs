using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>How much waits to be fetched from the herald, in each of his panels.</summary>
internal static class HeraldNews
{
    public static int All => Missions + Gifts + PassRewards + Deeds;

    /// <summary>The missions that are finished and not yet paid, and the chest for them.</summary>
    public static int Missions => CoreRefs.Missions is not { } missions ? 0
        : (missions.DailyBonusAvailable ? 1 : 0)
        + missions.Daily.Concat(missions.Weekly).Count(mission => !mission.Claimed && missions.IsComplete(mission));

    public static int Gifts => GameServices.Get<IDailyLoginService>() is { CanClaimToday: true } ? 1 : 0;

    public static int PassRewards => GameServices.Get<ISeasonPassService>() is not { Season: { } season } pass ? 0
        : season.Tiers.Sum(tier => (pass.CanClaim(tier.Tier, premium: false) ? 1 : 0) + (pass.CanClaim(tier.Tier, premium: true) ? 1 : 0));

    public static int Deeds =>
        GameServices.Get<IAchievementService>() is not { } deeds ? 0 : deeds.All.Count(deed => deeds.IsUnlocked(deed) && !deeds.IsClaimed(deed));
}
