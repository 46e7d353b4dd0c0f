using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Pays rewards into the profile, and puts them into words and pictures.</summary>
public interface IRewardService
{
    void Grant(RewardDef reward, string? reason);

    /// <summary>One line of rich text.</summary>
    string Describe(RewardDef reward);

    Sprite? Icon(RewardDef reward);

    /// <summary>Grants what is in a chest, and returns it.</summary>
    List<RewardDef> OpenChest(string? chestId, string? reason);
}
