using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The season's tiers, each with a reward on two lanes. Between seasons everything reads as nothing.</summary>
public interface ISeasonPassService
{
    event Action? Changed;

    SeasonDef? Season { get; }

    /// <summary>The highest tier reached.</summary>
    int Tier { get; }

    long Xp { get; }

    TimeSpan EndsIn { get; }

    long XpForTier(int tier);

    /// <param name="premium">Whether the reward is that of the second lane.</param>
    bool CanClaim(int tier, bool premium);

    /// <inheritdoc cref="CanClaim"/>
    bool Claim(int tier, bool premium);

    void AddXp(long amount, string? reason);
}
