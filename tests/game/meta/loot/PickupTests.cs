/*
 * Follows pickups from the drop to the hand: how they fly and land, who draws them in, and where
 * their worth is booked. A test drops loot at the spot, places the hero there or leaves them far
 * off, steps the time and then looks at the floor, the picked events and the run or profile. The
 * switch InRun decides between the run and the profile as the place where things go. Where the
 * shape of the floor matters, a fake dungeon says which points can be walked on.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class PickupTests : LootTest
{
    [Fact]
    public void BurstLootFliesLandsAndStaysWhereHeroesCanWalk()
    {
        // Only points left of x = 5.3 can be walked on, so coins that burst to the right have to
        // end up on the near side of that edge.
        Fake.Register<IDungeonService>().Does("IsWalkable", call => ((Vector2)call[0]!).X < Spot.X + 0.3f);
        Loot.Drop(Spot, new DropSpec(PickupKind.Gold, 250, Burst: true));
        Step(10);
        Assert.Contains(OnFloor<CurrencyPickup>(), coin => HeightOf(coin) > 0.5f);

        StepSeconds(2);
        // 250 gold comes down as 20 coins, whereas 3 gold elsewhere makes 3, so a large sum is
        // shared among fewer pieces than its amount.
        Assert.Equal(20, OnFloor<CurrencyPickup>().Count);
        Assert.All(OnFloor<CurrencyPickup>(), coin => Assert.Equal(0f, HeightOf(coin)));
        Assert.All(OnFloor<CurrencyPickup>(), coin => Assert.True(coin.FloorPosition.X < Spot.X + 0.3f));
    }

    [Fact]
    public void WhatDropsOverAPitHopsToItsEdge()
    {
        // The floor is a pit of radius 2.5 around the spot, so nothing may stay where it dropped;
        // landing within 5 shows that it went to the edge and not far beyond.
        Fake.Register<IDungeonService>().Does("IsWalkable", call => ((Vector2)call[0]! - Spot).Length > 2.5f);
        for (int i = 0; i < 20; i++)
            Loot.Drop(Spot, new DropSpec(PickupKind.Weapon, Burst: true));
        StepSeconds(3);
        Assert.All(OnFloor<WeaponPickup>(), weapon => Assert.InRange((weapon.FloorPosition - Spot).Length, 2.5f, 5f));
    }

    [Fact]
    public void ThingsOfWorthComeToLieApart()
    {
        for (int i = 0; i < 3; i++)
        {
            Loot.Drop(Spot, new DropSpec(PickupKind.Weapon, Burst: true));
            Loot.Drop(Spot, new DropSpec(PickupKind.Potion, Burst: true));
        }
        StepSeconds(2);

        // The spot itself is added as a seventh place, so the six things must keep half a unit
        // from it as well as from one another.
        var places = OnFloor<PickupBase>().Select(thing => thing.FloorPosition).Append(Spot).ToList();
        Assert.Equal(7, places.Count);
        foreach (var place in places)
            Assert.DoesNotContain(places, other => other != place && Vector2.Distance(other, place) < 0.5f);
    }

    [Fact]
    public void CoinsFlyToTheirHeroAndAreToldInOneNumber()
    {
        Hero.Transform.Position = Spot;
        Loot.Drop(Spot, new DropSpec(PickupKind.Gold, 60, Burst: true));
        StepSeconds(2);

        Assert.Empty(OnFloor<CurrencyPickup>());
        // The coins may report themselves one by one, so their amounts are summed, but the hero
        // sees a single text. During a run the profile's gold stays untouched.
        Assert.Equal(60, Picked.Sum(pickup => pickup.Amount));
        Assert.Equal("+60", Assert.Single(Effects.CallsOf("TextPopup"))[1]);
        Assert.Equal(0, Profile.Get(CurrencyType.Gold));
    }

    [Fact]
    public void BetweenRunsPickupsGoIntoTheProfile()
    {
        Runs.Answers("InRun", false);
        Hero.Transform.Position = Spot;
        foreach (var kind in (PickupKind[])[PickupKind.Gold, PickupKind.Sigil, PickupKind.Shards, PickupKind.Gems])
            Loot.Drop(Spot, new DropSpec(kind, 7));
        // An ember shard is no currency: it is counted in the profile under the id given with the
        // drop.
        Loot.Drop(Spot, new DropSpec(PickupKind.EmberShard, 2, "bone_king"));
        StepSeconds(2);

        Assert.All((string[])["gold", "sigils", "shards", "gems"], currency => Assert.Equal(7, Profile.Get(currency)));
        Assert.Equal(2, Profile.Data.Counter("embershard.bone_king"));
    }

    [Fact]
    public void AHeartWaitsForAHeroWhoNeedsIt()
    {
        Hero.Transform.Position = Spot;
        Loot.Drop(Spot, new DropSpec(PickupKind.Health));
        // A cleared room sends gold after the hero, but a heart must stay put while the hero
        // standing on it is unhurt.
        EventBus.Publish(new RoomClearedEvent());
        StepSeconds(2);
        Assert.Single(OnFloor<CurrencyPickup>());

        Hero.Health.SetShare(0.5f);
        StepSeconds(1);
        Assert.Empty(OnFloor<CurrencyPickup>());
        // Half of 100 health is 50, and the heart gives 12, which makes 62. The event tells the
        // same 12.
        Assert.Equal(62f, Hero.Health.Current);
        Assert.Equal(12, Picked.Single().Amount);
    }

    [Fact]
    public void AClearedRoomSendsItsGoldAfterTheHero()
    {
        // The hero is 50 units away, so the coins lie still for two seconds; only the event makes
        // them cross that distance.
        Loot.Drop(Spot, new DropSpec(PickupKind.Gold, 3));
        StepSeconds(2);
        Assert.Equal(3, OnFloor<CurrencyPickup>().Count);

        EventBus.Publish(new RoomClearedEvent());
        StepSeconds(4);
        Assert.Empty(OnFloor<CurrencyPickup>());
    }

    /// <summary>
    /// During a run the item goes into the run's bag and the inventory is not asked at all, which
    /// is why a refusing one does no harm there. Between runs the inventory is asked once. Both
    /// ways announce the find once.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void GearGoesIntoTheRunsBagOrTheHerosOwn(bool inRun, bool bagIsFull)
    {
        var found = new List<ItemFoundEvent>();
        EventBus.Subscribe<ItemFoundEvent>(found.Add);
        Runs.Answers("InRun", inRun);
        var inventory = Fake.Register<IInventoryService>().Answers("Add", !bagIsFull);
        var item = new ItemInstance { DefId = ContentDB.Items.All[0].Id };

        Hero.Transform.Position = Spot;
        Loot.Drop(Spot, new DropSpec(PickupKind.Gear, Item: item));
        StepSeconds(1);

        Assert.Equal(inRun ? [item] : [], Run.LootBag);
        Assert.Equal(inRun ? 0 : 1, inventory.CallsOf("Add").Count());
        Assert.Equal(item, Assert.Single(found).Item);
    }

    /// <summary>
    /// Two paths lead to the flag: gear when it is given, a weapon when the hero's weapon changes.
    /// The weapon's flag goes by the id of its definition, even though the event carries what
    /// Ensure made of it.
    /// </summary>
    [Fact]
    public void ARelicThatWasHeldOnceIsRemembered()
    {
        string relic = ContentDB.Items.All.First(item => item.IsExclusive).Id;
        var weapon = ContentDB.Weapons.All.First(weapon => weapon.IsExclusive);
        Loot.GiveGear(new ItemInstance { DefId = relic }, Spot);
        EventBus.Publish(new WeaponChangedEvent(WeaponRolls.Ensure(weapon), 0, Hero));
        Assert.All((string[])[relic, weapon.Id], id => Assert.True(Profile.Data.HasFlag(RiftTuning.FlagFound(id))));
    }

    [Fact]
    public void WhatAFullBagTurnsIntoShardsIsNotAnnouncedAsFound()
    {
        Runs.Answers("InRun", false);
        // The refusal by the inventory is what has to silence both the picked event and the item
        // display.
        Fake.Register<IInventoryService>().Answers("Add", false);
        Loot.GiveGear(new ItemInstance { DefId = "it_any" }, Spot);
        Assert.Empty(Picked);
        Assert.Empty(UI.CallsOf("ShowItemPickup"));
    }

    /// <summary>Also in a lord's, where nobody else may be left.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APotionIsDrunkWithoutWaitingOnlyInAFight(bool isFight)
    {
        Fake.Register<IDungeonService>().Does("IsWalkable", _ => true).Answers("IsFightAt", isFight);
        GameServices.Register<IPotionService>(new SceneObject("Potions").Add<PotionService>());
        // The run already carries a potion, so the dropped one cannot simply fill an empty place.
        Run.PotionId = ContentDB.Potions.All[0].Id;
        Loot.Drop(Spot, new DropSpec(PickupKind.Potion, Id: ContentDB.Potions.All[1].Id));
        StepSeconds(1);
        Assert.Equal(!isFight, OnFloor<PotionPickup>().Single().IsForGood);
    }

    [Fact]
    public void AHeroWithAPotionStepsOverTheNextOneOrDrinksIt()
    {
        var potions = new SceneObject("Potions").Add<PotionService>();
        GameServices.Register<IPotionService>(potions);
        var (first, second) = (ContentDB.Potions.All[0], ContentDB.Potions.All[1]);
        Hero.Transform.Position = Spot;
        Loot.Drop(Spot, new DropSpec(PickupKind.Potion, Id: first.Id));
        StepSeconds(1);
        Assert.Equal(first, potions.CarriedPotion);

        Loot.Drop(Spot, new DropSpec(PickupKind.Potion, Id: second.Id));
        StepSeconds(1);
        // Emptying the carried slot while the hero still stands on the second potion must not make
        // it jump into the hand. It is taken only after the hero has walked away and come back.
        Run.PotionId = null;
        StepSeconds(1);
        var left = Assert.Single(OnFloor<PotionPickup>());

        Hero.Transform.Position = Spot + new Vector2(9f, 0f);
        Step(2);
        Hero.Transform.Position = Spot;
        Step(2);
        Assert.Equal(second, potions.CarriedPotion);
        Assert.False(left.Live);

        Loot.Drop(Spot, new DropSpec(PickupKind.Potion, Id: first.Id));
        StepSeconds(1);
        var third = OnFloor<PotionPickup>().Single();
        // With the slot taken, interacting means drinking on the spot. At full health this potion
        // would do nothing and stays on the floor; at half health it is used up, and the carried
        // one is left alone.
        third.Interact(Hero);
        Assert.True(third.Live);

        Hero.Health.SetShare(0.5f);
        third.Interact(Hero);
        Assert.False(third.Live);
        Assert.Equal(second, potions.CarriedPotion);
    }

    /// <summary>
    /// Height lives only in the local position of the child that is drawn, while FloorPosition
    /// tells where the thing is on the ground.
    /// </summary>
    private static float HeightOf(PickupBase pickup) =>
        pickup.SceneObject.FindChild("Visual")!.Transform.LocalPosition.Y;
}
