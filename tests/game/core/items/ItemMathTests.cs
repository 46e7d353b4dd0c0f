/*
 * Fixes the formulas of ItemMath to known results: the power of an item, the price and chance of
 * an upgrade, and what an item yields when it is given up. They are pure functions of the item, so
 * the class needs no running game.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class ItemMathTests
{
    [Theory]
    [InlineData(Rarity.Common, 1, 0, 0, null, 12)]
    [InlineData(Rarity.Rare, 10, 3, 2, null, 66)]
    [InlineData(Rarity.Legendary, 40, 10, 3, "unique.any", 416)]
    public void PowerSumsUpAnItem(Rarity rarity, int level, int upgrade, int affixes, string? unique, int power)
    {
        var item = Item(rarity, upgrade);
        item.ItemLevel = level;
        // The entries keep their default values, so it is their number that adds to the power.
        item.Affixes.AddRange(new AffixRoll[affixes]);

        Assert.Equal(power, ItemMath.Power(item, new ItemDef { UniqueKey = unique }));
    }

    /// <summary>
    /// Upgrades from 0 to 4 are certain, from 5 on they can fail. At 10 there is nothing more to
    /// buy, so price and chance are 0.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Common, 0, 100, 2, 1f)]
    [InlineData(Rarity.Common, 4, 1545, 12, 1f)]
    [InlineData(Rarity.Common, 5, 2105, 14, 0.85f)]
    [InlineData(Rarity.Legendary, 9, 13030, 24, 0.3f)]
    [InlineData(Rarity.Common, 10, 0, 0, 0f)]
    public void EveryUpgradeCostsMoreAndTheLastFiveAreRisky(Rarity rarity, int upgrade, int gold, int shards, float chance)
    {
        var item = Item(rarity, upgrade);

        Assert.Equal(gold, ItemMath.UpgradeGold(item));
        Assert.Equal(shards, ItemMath.UpgradeShards(item));
        Assert.Equal(chance, ItemMath.BaseUpgradeChance(upgrade));
    }

    /// <summary>
    /// Salvage is 0.7 of the refund, rounded to a whole number: 25 gives 17.5 and so 18, and 1
    /// gives 0.7 and so 1.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Common, 0, 1, 1)]
    [InlineData(Rarity.Epic, 5, 14, 20)]
    [InlineData(Rarity.Legendary, 0, 18, 25)]
    [InlineData(Rarity.Mythic, 10, 105, 150)]
    public void SalvagePaysSevenTenthsOfARefund(Rarity rarity, int upgrade, int salvage, int refund)
    {
        Assert.Equal(salvage, ItemMath.SalvageValue(Item(rarity, upgrade)));
        Assert.Equal(refund, ItemMath.RefundValue(Item(rarity, upgrade)));
    }

    private static ItemInstance Item(Rarity rarity, int upgrade) => new() { Rarity = rarity, Upgrade = upgrade };
}
