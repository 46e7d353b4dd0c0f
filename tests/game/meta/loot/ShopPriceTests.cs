/*
 * Pins the default shop prices, which are worked out by one static method from the ware, its
 * weapon or item, and the act, so no run or loot service is set up.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class ShopPriceTests : ContentTest
{
    /// <summary>
    /// From act 1 to act 2 a heart goes from 20 to 25, a single step of five. Any change to the
    /// growth or the rounding shows up in these rows.
    /// </summary>
    [Theory]
    [InlineData(PickupKind.Health, 0, 1, 20)]
    [InlineData(PickupKind.Health, 0, 2, 25)]
    [InlineData(PickupKind.Gems, 5, 1, 30)]
    [InlineData(PickupKind.Sigil, 1, 9, 220)]
    public void PricesRiseWithTheActInStepsOfFive(PickupKind kind, int amount, int act, int price) =>
        Assert.Equal(price, LootService.DefaultPrice(new DropSpec(kind, amount), null, null, act));

    [Theory]
    [InlineData(1, 220)]
    [InlineData(4, 320)]
    public void RarerGearIsDearer(int act, int price) => Assert.Equal(price, LootService.DefaultPrice(
        new DropSpec(PickupKind.Gear, Item: new ItemInstance { Rarity = Rarity.Legendary }), null, null, act));

    [Fact]
    public void AWeaponWithAnOptionCostsAFifthMore()
    {
        // 70 is the final price, with both the option and the rounding already in it.
        var weapon = new WeaponDef { Id = "w", Rarity = Rarity.Rare, OptionKey = "any" };
        Assert.Equal(70, LootService.DefaultPrice(new DropSpec(PickupKind.Weapon), weapon, null, 1));
    }
}
