using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Pays rewards into the profile, and puts them into words and pictures.</summary>
public interface IRewardService
{
    /// <returns>What the player really got: the piece itself for any gear of a rarity, and nothing for what could not be given.</returns>
    List<RewardDef> Grant(RewardDef reward, string? reason);

    /// <summary>For an item that the player has chosen and pays for: it finds a place even in a full bag.</summary>
    /// <returns>False when there is no item to show for it.</returns>
    bool GrantItem(ItemDef item, string classId, Rarity minRarity, int minItemLevel, string? reason);

    /// <summary>One line of rich text.</summary>
    string Describe(RewardDef reward);

    Sprite? Icon(RewardDef reward);

    /// <summary>Grants what is in a chest, and returns it.</summary>
    List<RewardDef> OpenChest(string? chestId, string? reason);
}
