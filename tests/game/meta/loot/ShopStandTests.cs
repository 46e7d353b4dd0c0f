/*
 * Tests what a shop stand charges, whom it charges, and what it hands over. Most tests make a
 * stand directly with a chosen price and let a hero interact with it, then compare the purse of
 * the run, the picked events and the stand's own state. Gold may only leave the purse when the
 * ware can really be had, and it comes from the run of the hero who buys.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

public sealed class ShopStandTests : LootTest
{
    public ShopStandTests()
    {
        // 100 gold, a health of 10 in 100 and room for 80 energy are the numbers behind the
        // expected amounts below.
        Run.Gold = 100;
        Hero.Health.SetShare(0.1f);
        Hero.MaxEnergy = 80f;
    }

    /// <summary>
    /// From gloom tier 7 a rising price is multiplied by 1.5: 40 becomes 60, and 25 becomes 37.5,
    /// rounded to 38 and not to a step of five. Tier 6 changes nothing, nor does a price that is
    /// not to rise.
    /// </summary>
    [Theory]
    [InlineData(40, 6, true, 40)]
    [InlineData(40, 7, true, 60)]
    [InlineData(25, 7, true, 38)]
    [InlineData(40, 7, false, 40)]
    public void DeepGloomMakesOurOwnPricesDearer(int basePrice, int gloom, bool rises, int price)
    {
        Run.Config.GloomTier = gloom;

        Assert.Equal(price, Open(new(PickupKind.Key), basePrice, rises).Price);
    }

    /// <summary>
    /// A named price of 0 means that none was named: the heart's default of 20 in act 1 then rises
    /// by half to 30. A named 40 stays 40 in the same gloom.
    /// </summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(40, 40)]
    public void TheGloomIsNotAddedToAPriceThatTheRoomNames(int named, int price)
    {
        Run.Config.GloomTier = 7;

        Assert.Equal(price, Loot.SpawnShopItem(Spot, new(PickupKind.Health), named)!.Get<ShopStand>()!.Price);
    }

    /// <summary>
    /// Energy fills the whole 80, a heart gives 35, a key counts as 1. The second interaction must
    /// neither pay nor give again, so 100 less 30 leaves 70.
    /// </summary>
    [Theory]
    [InlineData(PickupKind.Energy, 80)]
    [InlineData(PickupKind.Health, 35)]
    [InlineData(PickupKind.Key, 1)]
    public void ABoughtWareIsCreditedOnce(PickupKind kind, int amount)
    {
        var stand = Open(new(kind), 30);
        stand.Interact(Hero);
        stand.Interact(Hero);

        // The cast works because both enums give these kinds the same value.
        Assert.Equal(new LootPickedEvent((LootKind)kind, amount, null, Rarity.Common, Hero), Assert.Single(Picked));
        Assert.Equal(70, Run.Gold);
        Assert.False(stand.CanInteract);
    }

    /// <summary>
    /// Each word breaks one condition: a price of 101 against 100 gold, a hero at full health, or
    /// gear without an item. The stand has to stay open afterwards, so that the hero can come back.
    /// </summary>
    [Theory]
    [InlineData("too dear")]
    [InlineData("no wound")]
    [InlineData("no item")]
    public void ThePurseStaysShutWhenNothingCanBeHad(string why)
    {
        if (why == "no wound")
            Hero.Health.SetShare(1f);
        var stand = Open(new(why == "no item" ? PickupKind.Gear : PickupKind.Health), why == "too dear" ? 101 : 10);
        stand.Interact(Hero);

        Assert.Equal(100, Run.Gold);
        Assert.Empty(Picked);
        Assert.True(stand.CanInteract);
    }

    [Fact]
    public void ASecondPotionLiesBeforeTheStandAndGearGoesIntoTheBag()
    {
        GameServices.Register<IPotionService>(new SceneObject("Potions").Add<PotionService>());
        // A potion is already carried, so the bought one is laid on the floor, even though the
        // hero is wounded.
        Run.PotionId = ContentDB.Potions.All[1].Id;
        var potion = ContentDB.Potions.All[0];
        ShopStand.Create(Loot, Spot, new(PickupKind.Potion), null, potion, 10, false, null).Interact(Hero);
        Assert.Same(potion, Assert.Single(OnFloor<PotionPickup>()).Potion);

        var helm = LootRoller.CreateItem(ContentDB.Items["hood"], Rarity.Rare, 5, null)!;
        Open(new(PickupKind.Gear, Item: helm), 10).Interact(Hero);
        Assert.Equal([helm], Run.LootBag);
    }

    [Fact]
    public void AFriendPaysForTheWeaponInTheirHand()
    {
        var purse = new RunState { Gold = 50 };
        // The friend has a purse of their own with 50 gold: 30 is taken from it and 20 is left,
        // while the host keeps all 100.
        var friend = JoinFriend(online: false, purse);
        using (Party.Act(friend))
            ShopStand.Create(Loot, Spot, new(PickupKind.Weapon), ContentDB.Weapons["w_warclub"], null, 30, false, null).Interact(friend);

        Assert.Equal((100, 20), (Run.Gold, purse.Gold));
        Assert.Equal("w_warclub", ((WeaponDef)Assert.Single(((Fake)(object)friend.Weapons).CallsOf("PickUp"))[0]!).Id);
    }

    [Fact]
    public void OnlyAnEmptyPedestalIsLeftOfASoldStand()
    {
        var stand = Open(new(PickupKind.Key), 10);
        stand.Interact(Hero);
        // The ware needs time to vanish, and what counts as gone is a renderer that is off or
        // fully transparent.
        StepSeconds(1.6);

        List<SpriteRenderer> parts = [];
        stand.SceneObject.GetAllInChildren(parts);
        Assert.Equal(["Shadow", "Pedestal"], parts.Where(part => part.Enabled && part.Color.A > 0f).Select(part => part.SceneObject.Name));
    }

    /// <summary>
    /// Goes past the service's own pricing, so that the base price is just what the test says.
    /// </summary>
    private ShopStand Open(DropSpec ware, int price, bool rises = false) =>
        ShopStand.Create(Loot, Spot, ware, null, null, price, rises, null);
}
