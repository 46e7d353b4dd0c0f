using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>What the player achieved over all runs.</summary>
public interface IAchievementService
{
    event Action? Changed;

    IReadOnlyList<AchievementDef> All { get; }

    /// <summary>Never more than the target.</summary>
    long Progress(AchievementDef? def);

    bool IsUnlocked(AchievementDef? def);

    bool IsClaimed(AchievementDef? def);

    bool Claim(AchievementDef? def);
}
