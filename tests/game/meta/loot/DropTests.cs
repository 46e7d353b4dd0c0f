/*
 * Checks how Loot.Drop splits an amount into piles, and that drops, chests and shop stands all
 * vanish when ClearWorldPickups sweeps the floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

public class DropTests : LootTest
{
    /// <summary>
    /// Ten shards in four piles give 3, 3, 2, 2: the first piles take the remainder. Keys lie
    /// singly and stop at ten piles, so 15 asked for leave ten.
    /// </summary>
    [Theory]
    [InlineData(PickupKind.Gold, 1, new[] { 1 })]
    [InlineData(PickupKind.Gold, 3, new[] { 1, 1, 1 })]
    [InlineData(PickupKind.Gold, 25, new[] { 5, 5, 5, 5, 5 })]
    [InlineData(PickupKind.Shards, 10, new[] { 3, 3, 2, 2 })]
    [InlineData(PickupKind.Gems, 20, new[] { 4, 4, 3, 3, 3, 3 })]
    [InlineData(PickupKind.Gems, 2, new[] { 2 })]
    [InlineData(PickupKind.Key, 15, new[] { 1, 1, 1, 1, 1, 1, 1, 1, 1, 1 })]
    public void ADropIsSplitIntoPilesThatAddUp(PickupKind kind, int amount, int[] piles)
    {
        Loot.Drop(Spot, new DropSpec(kind, amount));
        Assert.Equal(piles, Amounts(kind));
    }

    [Fact]
    public void EverythingThatCanDropLiesOnTheFloorUntilItIsSwept()
    {
        foreach (var kind in Enum.GetValues<PickupKind>())
            Loot.Drop(Spot, new DropSpec(kind, Burst: true));
        Loot.SpawnChest(Spot, "gold");
        Loot.SpawnShopItem(Spot, new DropSpec(PickupKind.Weapon), price: 0);
        StepSeconds(2);
        // Chests and shop stands are not PickupBase, so the count is one for each kind.
        Assert.Equal(Enum.GetValues<PickupKind>().Length, OnFloor<PickupBase>().Count);

        Loot.ClearWorldPickups();
        Step();
        Assert.Empty(OnFloor<PickupBase>());
        Assert.False(Scene.Find<LootChest>().Exists());
        Assert.False(Scene.Find<ShopStand>().Exists());
    }
}
