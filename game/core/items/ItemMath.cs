using Veyldrift.Save;

namespace Veyldrift.Data;

/// <summary>What a gear item is worth.</summary>
public static class ItemMath
{
    private const float UpgradesThatDoubleSalvage = 5f;

    public static float RawSalvage(ItemInstance item) =>
        MetaTuning.RarityInt(MetaTuning.SalvageShards, item.Rarity) * (1f + Math.Max(0, item.Upgrade) / UpgradesThatDoubleSalvage);

    /// <summary>The shards paid for an item that the game itself takes away.</summary>
    public static int RefundValue(ItemInstance? item) => item is null ? 0 : Math.Max(1, Maths.RoundToInt(RawSalvage(item)));

    /// <summary>The profile counter of an item's failed upgrades.</summary>
    public static string PityKey(long uid) => FormattableString.Invariant($"pity.{uid}");
}
