using System.Text.Json;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>An item as it travels between the players. The other side may claim anything, so what comes in is brought into the game's ranges.</summary>
public static class NetItem
{
    /// <summary>What drops in a rift of the very last floor, at the deepest gloom.</summary>
    internal const int HighestLevel = 107;

    /// <summary>No room takes more pieces for another one. A longer list would lie in the profile, and travel with the bag to every friend.</summary>
    internal const int MostGiven = 3;

    public static string Write(ItemInstance item) => Json.Write(item);

    /// <summary>None for no item and for one that this game does not know. Text that is no item throws a <see cref="JsonException"/>.</summary>
    public static ItemInstance? Read(string json)
    {
        var item = json.Length == 0 ? null : Json.Read<ItemInstance>(json, NetReader.LongestText);
        if (item is null || !ContentDB.Items.TryGet(item.DefId, out var def))
            return null;

        item.Rarity = (Rarity)Math.Clamp((int)item.Rarity, (int)Rarity.Common, (int)Rarity.Mythic);
        item.ItemLevel = Math.Clamp(item.ItemLevel, 1, HighestLevel);
        item.Upgrade = Math.Clamp(item.Upgrade, 0, ItemMath.MaxUpgrade);
        item.Price = item.Price?[..Math.Min(item.Price.Count, MostGiven)];
        if (def.FixedAffixes is { } fixedAffixes)
            item.Affixes = [.. fixedAffixes];
        else
            AffixRoller.Limit(item.Affixes, item.Rarity > def.Rarity ? item.Rarity : def.Rarity, item.ItemLevel);
        return item;
    }
}
