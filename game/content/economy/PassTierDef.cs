namespace Veyldrift.Data;

/// <summary>One step of the season pass. Reaching it makes both rewards claimable.</summary>
public sealed class PassTierDef
{
    /// <summary>Its number as the player sees it; the first is 1.</summary>
    public int Tier { get; init; }

    /// <summary>The season's total, not the step from the tier before.</summary>
    public int XpRequired { get; init; }

    public RewardDef Free { get; init; }
    public RewardDef Premium { get; init; }
}
