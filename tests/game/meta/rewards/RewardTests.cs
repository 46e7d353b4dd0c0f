/*
 * Checks that a reward reaches the profile exactly as the reward service returns and announces it.
 * The constructor loads a profile, registers a real inventory service beside the service under
 * test, and collects the grant events in m_Granted. Tests shape the profile first (capacity,
 * filled bag, records, equipped pet) and then grant or open a chest, because the outcome depends
 * on that state. Chests report through ChestOpenedEvent instead, and rewards that could not be
 * delivered show up in the inherited Warnings.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class RewardTests : ContentTest
{
    private readonly RewardService m_Rewards = new();
    private readonly List<RewardGrantedEvent> m_Granted = [];

    public RewardTests()
    {
        Profile.Load();
        GameServices.Register<IInventoryService>(new InventoryService());
        GameServices.Register<IRewardService>(m_Rewards);
        EventBus.Subscribe<RewardGrantedEvent>(m_Granted.Add);
    }

    /// <summary>
    /// An amount of 0 still gives one item, and 80 is cut down to 50.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(80, 50)]
    public void AnItemComesOnceAndAtMostFiftyTimes(int amount, int count)
    {
        // The capacity lies above 50, so the limit seen here is that of the service and not of the
        // bag.
        Profile.Data.InventoryCapacity = 100;
        m_Rewards.Grant(RewardDef.Item(ContentDB.Items.All[0].Id) with { Amount = amount }, "test");
        Assert.Equal(count, Profile.Data.TotalItems());
        // Fifty items are still a single grant and so a single event.
        Assert.Single(m_Granted);
    }

    [Fact]
    public void WhatGivesNothingIsNotAnnounced()
    {
        // The entries fail in different ways: gold of zero, an item id that does not exist, an
        // empty skin id, a potion with a valid id but no amount set.
        RewardDef[] empty =
        [
            RewardDef.Gold(0), RewardDef.Item("gone"), RewardDef.Skin(""), RewardDef.PassXp(5), RewardDef.UnlockClass("witch"),
            new() { Kind = RewardKind.Xp, Amount = 5 }, new() { Kind = RewardKind.Potion, Id = ContentDB.Potions.All[0].Id },
        ];
        foreach (var reward in empty)
            m_Rewards.Grant(reward, "test");
        Assert.Empty(m_Granted);
        // Only the unknown item id may warn. Single fails as soon as a second entry of the list
        // leaves a warning too.
        Assert.Contains("gone", Assert.Single(Warnings));
    }

    [Fact]
    public void WithoutABagNoItemCountsAsGranted()
    {
        // The constructor has registered the bag, so it must be taken away again before the first
        // grant.
        GameServices.Unregister<IInventoryService>();
        m_Rewards.Grant(RewardDef.Gear(Rarity.Rare), "test");
        var chest = m_Rewards.OpenChest("gold", "test");

        Assert.Empty(m_Granted);
        // The chest still pays its currencies, but must not list an item that it could not hand
        // over.
        Assert.All(chest, reward => Assert.Equal(RewardKind.Currency, reward.Kind));
        // The count spans both calls, the single gear grant and the gold chest.
        Assert.Equal(3, Warnings.Count());
    }

    /// <summary>A full bag has made shards of the gear.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChestPaysExactlyWhatItLists(bool isBagFull)
    {
        // Three items against a capacity of 1 leave no room for what the chests bring.
        if (isBagFull)
        {
            Profile.Data.InventoryCapacity = 1;
            for (int uid = 1; uid <= 3; uid++)
                Profile.Data.Inventory.Add(new() { Uid = uid, DefId = "hood", Locked = true });
        }

        List<ChestOpenedEvent> opened = [];
        EventBus.Subscribe<ChestOpenedEvent>(opened.Add);
        // Null stands for a chest without a tier and comes last, so that its event has index 6
        // below.
        foreach (string? id in (string?[])["wood", "iron", "gold", "boss", "mimic", "rift", null])
        {
            // Balances are read anew before each chest, since the profile keeps adding up through
            // the loop and only the difference belongs to this chest.
            long gold = Profile.Get(CurrencyType.Gold), shards = Profile.Get(CurrencyType.Shards);
            int items = Profile.Data.TotalItems();
            var listed = m_Rewards.OpenChest(id, null);

            // Gear that became shards must be listed as shards. Listed as an item, it would break
            // this line and the shard sum as well.
            Assert.Equal(Profile.Data.TotalItems() - items, listed.Count(reward => reward.Kind == RewardKind.Item));
            Assert.Equal(Profile.Get(CurrencyType.Gold) - gold, Sum(CurrencyType.Gold));
            Assert.Equal(Profile.Get(CurrencyType.Shards) - shards, Sum(CurrencyType.Shards));

            // Adds up the entries of one currency, because a chest may list the same currency more
            // than once.
            long Sum(CurrencyType currency) =>
                listed.Where(reward => reward.Kind == RewardKind.Currency && reward.Currency == currency).Sum(reward => reward.Amount);
        }

        Assert.Equal(7, Profile.Data.Counter("chests_opened"));
        // The events follow the order of opening: the sixth is the rift chest, and the seventh,
        // opened with null, reports itself as wood.
        Assert.Equal(("rift", "wood"), (opened[5].ChestTier, opened[6].ChestTier));
        // What comes out of a chest is not announced a second time as a granted reward.
        Assert.Empty(m_Granted);
    }

    [Fact]
    public void AGiftThatAFullBagHasMeltedReadsAsShards()
    {
        Profile.Data.InventoryCapacity = 1;
        Profile.Data.Inventory.Add(new() { Uid = 1, DefId = "hood", Locked = true });

        // Grant returns what was really paid. Describe is given that result and not the hood that
        // was asked for, or the text would promise an item the player never got.
        var paid = Assert.Single(m_Rewards.Grant(RewardDef.Item("hood"), "test"));
        Assert.Equal("1 Shard", m_Rewards.Describe(paid));
        Assert.Equal(1, Profile.Get(CurrencyType.Shards));
        // Three melted hoods come back as one reward of 3 shards, not as three rewards of 1.
        Assert.Equal(3, Assert.Single(m_Rewards.Grant(RewardDef.Item("hood") with { Amount = 3 }, "test")).Amount);
    }

    [Fact]
    public void GearThatIsGivenIsAsGoodAsThatOfTheDeepestFloor()
    {
        // No run is started here, so the recorded best floor is what the item level has to go by:
        // floor 40 leads to level 63.
        Profile.Data.SubmitRecord("best_floor", 40);
        m_Rewards.Grant(RewardDef.Gear(Rarity.Rare), "test");
        Assert.Equal(63, Assert.Single(Profile.Data.Inventory).ItemLevel);
    }

    [Fact]
    public void AFirstPetComesAlongAtOnce()
    {
        string[] pets = [.. ContentDB.Pets.All.Take(2).Select(pet => pet.Id)];
        // With no pet equipped, the first grant must equip its pet, and the second must leave that
        // choice alone.
        Profile.Data.EquippedPet = null;
        foreach (string pet in pets)
            m_Rewards.Grant(RewardDef.Pet(pet), "test");
        Assert.Equal(pets[0], Profile.Data.EquippedPet);
        // Only the end of the list is compared, so pets owned beforehand do not matter, but the
        // order of granting does.
        Assert.Equal(pets, Profile.Data.OwnedPets.TakeLast(2));
    }

    [Fact]
    public void EveryRewardOfTheGameHasANameAndAPicture()
    {
        // Gathers the rewards of four content tables. Season tiers may leave a side empty, which
        // shows as a default value and is dropped, and equal rewards are checked once.
        var all = ContentDB.Missions.All.SelectMany(mission => mission.Rewards)
            .Concat(ContentDB.Achievements.All.SelectMany(achievement => achievement.Rewards))
            .Concat(ContentDB.Secrets.All.SelectMany(secret => secret.Rewards))
            .Concat(ContentDB.Seasons.All.SelectMany(season => season.Tiers).SelectMany(tier => new[] { tier.Free, tier.Premium }))
            .Where(reward => reward != default).Distinct().ToList();

        Assert.All(all, reward =>
        {
            string text = m_Rewards.Describe(reward);
            // Each of these marks a broken text: nothing at all, the '?' of a name that is
            // missing, a raw "ui." key, or a placeholder that was not filled.
            Assert.False(text.Length == 0 || text.Contains('?') || text.Contains("ui.") || text.Contains('{'), $"{reward} reads '{text}'");
            Assert.NotEqual(Art.Placeholder, m_Rewards.Icon(reward));
        });
    }
}
