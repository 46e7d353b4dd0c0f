/*
 * Checks what enemies, bosses and chests leave behind, given their content rows, the act, the
 * depth and what the profile already holds. Each test sets up Run or the profile, calls a drop
 * method at Spot and counts the pickups at once, without stepping the simulation. Where chance
 * decides, it repeats the drop and accepts a range. Pickups stay on the floor between calls, so
 * tests that count again usually sweep first. The final test replays a broad mix of drops from one
 * seed to catch any change between two runs.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public class KillLootTests : LootTest
{
    [Fact]
    public void AnEnemyDropsWhatItsRowSays()
    {
        var poor = new EnemyDef { Gold = default, GearDropChance = 0f, PotionDropChance = 0f };
        // Fifty kills, because a drop by chance could be missing after a single one.
        for (int i = 0; i < 50; i++)
            Loot.DropEnemyLoot(Spot, poor, elite: false);
        Assert.DoesNotContain(OnFloor<PickupBase>(), pickup => pickup is GearPickup or PotionPickup or CurrencyPickup { Kind: PickupKind.Gold });
        Loot.ClearWorldPickups();

        Hero.Stats.AddMods("test", StatMod.Flat(StatType.GoldFind, 1f));
        Run.GlobalFloor = 25;
        Loot.DropEnemyLoot(Spot, new EnemyDef { Gold = (10, 10), GearDropChance = 1.5f, PotionDropChance = 1f }, elite: true);
        // The 10 gold of the row grow to 180 through GoldFind, the elite bonus and the floor
        // together, so a change to any one of them shows here.
        Assert.Equal(180, Amounts(PickupKind.Gold).Sum());
        Assert.InRange(Amounts(PickupKind.Gold).Count(), 4, 6);
        Assert.Single(OnFloor<PotionPickup>());
        Assert.InRange(Assert.Single(Amounts(PickupKind.Energy)), 8, 15);
    }

    [Fact]
    public void ASlainMimicPaysForTheChestThatItWas()
    {
        // With a gear chance of 0, the gear can only be the payment for the chest.
        Loot.DropEnemyLoot(Spot, new EnemyDef { Archetype = EnemyArchetype.Mimic, GearDropChance = 0f }, elite: false);
        Assert.Single(OnFloor<WeaponPickup>());
        Assert.Single(OnFloor<GearPickup>());
    }

    [Theory]
    [InlineData(1, 200)]
    [InlineData(8, 100)]
    public void LaterActsLeaveFewerHearts(int act, int hearts)
    {
        Run.Act = act;
        int left = 0;
        for (int i = 0; i < 2000; i++)
        {
            Loot.DropEnemyLoot(Spot, new EnemyDef { PotionDropChance = 0f }, elite: true);
            left += Amounts(PickupKind.Health).Count();
            // Swept after each kill, or hearts already counted would be counted again.
            Loot.ClearWorldPickups();
        }

        // About 10% of 2000 kills in act 1 and 5% in act 8. The limits lie 40% to either side, so
        // 120 to 280 for the first case.
        Assert.InRange(left, 0.6f * hearts, 1.4f * hearts);
    }

    [Theory]
    [InlineData(100, 12)]
    [InlineData(50, 10)]
    public void ABossDropsItsPurseInManyCoins(int gold, int coins)
    {
        Loot.DropBossLoot(Spot, new BossDef { Id = "lord", Gold = (gold, gold), Gems = 2 });
        Assert.Equal((gold, coins), (Amounts(PickupKind.Gold).Sum(), Amounts(PickupKind.Gold).Count()));
        Assert.Equal([2], Amounts(PickupKind.Gems));
    }

    [Theory]
    [InlineData(1, 15)]
    [InlineData(3, 20)]
    [InlineData(8, 50)]
    public void ASecretBossDropsItsRelicUntilThePlayerHasKeptIt(int act, int shards)
    {
        Run.Act = act;
        var boss = ContentDB.Bosses["mother_hush"];
        var relic = ContentDB.Items["mother_hush_candle"];

        Loot.DropBossLoot(Spot, boss);
        Assert.Equal(shards, Amounts(PickupKind.Shards).Sum());
        // The relic must be the first gear dropped, since it is read by position.
        Assert.Equal(relic.Id, OnFloor<GearPickup>()[0].Item!.DefId);

        Loot.ClearWorldPickups();
        // From here on the relic counts as kept, and the boss leaves just one piece of gear.
        LootRoller.MarkSecretRelicKept(relic);
        Loot.DropBossLoot(Spot, boss);
        Assert.Single(OnFloor<GearPickup>());
    }

    /// <summary>A friend's game could take back what it has given.</summary>
    [Fact]
    public void ARelicFromAFriendsRunIsMissedOnlyWhileItLiesInABag()
    {
        var boss = ContentDB.Bosses["mother_hush"];
        var relic = new ItemInstance { DefId = "mother_hush_candle", Uid = 1 };
        // The flag is on only while the relic is marked, as if that happened in a friend's run. It
        // is static and is switched off again before the drops.
        GuestSeat.Active = true;
        LootRoller.MarkSecretRelicKept(ContentDB.Items[relic.DefId]);
        GuestSeat.Active = false;
        Profile.Data.BagOf("witch").Add(relic);
        Loot.DropBossLoot(Spot, boss);
        // The floor is not swept afterwards, so this check also proves that a relic found below
        // came from the second kill.
        Assert.DoesNotContain(OnFloor<GearPickup>(), gear => gear.Item!.DefId == relic.DefId);

        // A relic marked as a guest counts as owned only while it lies in a bag. Once it is gone,
        // the boss must offer it again.
        Profile.Data.BagOf("witch").Remove(relic);
        Loot.DropBossLoot(Spot, boss);
        Assert.Contains(OnFloor<GearPickup>(), gear => gear.Item!.DefId == relic.DefId);
    }

    /// <summary>
    /// Embers begin with act 5: act 4 must leave none, act 5 one to three piles.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 0)]
    [InlineData(5, 1, 3)]
    public void LordsOfTheLaterActsDropTheirEmbers(int act, int least, int most)
    {
        Run.Act = act;
        Loot.DropBossLoot(Spot, new BossDef { Id = "lord" });
        Assert.InRange(Amounts(PickupKind.EmberShard).Count(), least, most);
    }

    [Fact]
    public void TheFirstGuardianOfALifelineGivesOnlyLegendaryFinds()
    {
        Run.Act = 5;
        Run.FloorSeed = 9;
        string lifeline = ContentDB.Biomes.All.First(biome => RiftTuning.IsLifeline(biome.Id)).Id;
        Loot.DropBossLoot(Spot, new BossDef { Id = "guardian", IsMiniBoss = true, BiomeId = lifeline, Gold = default, Gems = 0 });

        Assert.Equal(Rarity.Legendary, Assert.Single(OnFloor<WeaponPickup>()).Weapon!.Rarity);
        Assert.All(OnFloor<GearPickup>(), gear => Assert.True(gear.Item!.Rarity >= Rarity.Legendary));
        Assert.Single(OnFloor<PotionPickup>());
        // The flag records that the first guardian's special loot has been given.
        Assert.True(Profile.Data.HasFlag(RiftTuning.FlagLifelineFirstLoot(lifeline)));
    }

    [Fact]
    public void TheFirstBossLeavesTheKeyToItsChest()
    {
        Run.Config.Mode = RunMode.Tutorial;
        // Other loot may vary with the floor seed, but each of eight seeds must give exactly one
        // pile of keys.
        for (int seed = 0; seed < 8; seed++)
        {
            Run.FloorSeed = seed;
            Loot.ClearWorldPickups();
            Loot.DropBossLoot(Spot, ContentDB.Bosses.All.First(boss => boss.IsMiniBoss));
            Assert.Single(Amounts(PickupKind.Key));
        }
    }

    [Fact]
    public void ARiftOffersTwoDifferentWeapons()
    {
        var rift = ContentDB.Biomes.All.First(biome => biome.IsRift && !biome.Lifeline);
        Run.RiftStage = RiftStage.Inside;
        Run.BiomeId = rift.Id;
        Loot.DropBossLoot(Spot, new BossDef { Id = "guardian", IsMiniBoss = true, BiomeId = rift.Id });
        // Read before the sweep, because the pickup is cleared right after.
        string guardians = OnFloor<WeaponPickup>().Single().Weapon!.Base.Id;
        Loot.ClearWorldPickups();

        for (int i = 0; i < 30; i++)
            Open("rift");
        var reliquarys = OnFloor<WeaponPickup>().Select(pickup => pickup.Weapon!).Where(weapon => weapon.IsExclusive).ToList();
        Assert.InRange(reliquarys.Count, 5, 25);
        // The reliquary should offer something other than the guardian's weapon. Up to three
        // repeats in thirty chests are tolerated.
        Assert.True(reliquarys.Count(weapon => weapon.Base.Id == guardians) <= 3);
    }

    [Fact]
    public void TheSameSeedDropsTheSameLoot()
    {
        // What drops only once is out of the way then.
        DropEverything(new Rng(1));
        Loot.ClearWorldPickups();

        var first = DropEverything(new Rng(99));
        Loot.ClearWorldPickups();
        // A fresh generator is needed, because the one used above has already moved on.
        Assert.Equal(first, DropEverything(new Rng(99)));
    }

    /// <summary>
    /// Drops from content in a fixed order: enemies, bosses, then chests. They share one generator,
    /// so reordering them would change the results that follow.
    /// </summary>
    private List<string> DropEverything(Rng rng)
    {
        Runs.Answers("LootRng", rng);
        // WeaponRolls keeps state between calls. Without this reset, the second pass would start
        // from what the first had left.
        WeaponRolls.ResetStatics();
        // The parity of the maximum gold chooses elites, which mixes both kinds without drawing
        // from the generator under test.
        foreach (var enemy in ContentDB.Enemies.All)
            Loot.DropEnemyLoot(Spot, enemy, elite: enemy.Gold.Max % 2 == 0);
        foreach (var boss in ContentDB.Bosses.All)
            Loot.DropBossLoot(Spot, boss);
        foreach (string tier in (string[])["wood", "iron", "gold", "boss", "mimic", "rift"])
            Open(tier);
        return OnFloor<PickupBase>().ConvertAll(Describe);
    }

    /// <summary>
    /// Reduces a pickup to the rolled values that must repeat. A pickup of another type becomes an
    /// empty string but still counts in the list.
    /// </summary>
    private static string Describe(PickupBase pickup) => pickup switch
    {
        CurrencyPickup currency => $"{currency.Kind} {currency.Amount}",
        GearPickup gear => $"{gear.Item!.DefId} {gear.Item.Rarity} {string.Join(' ', gear.Item.Affixes)}",
        WeaponPickup weapon => $"{weapon.Weapon!.Base.Id} {weapon.Weapon.Rarity} {weapon.Weapon.OptionKey}",
        PotionPickup potion => potion.Potion!.Id,
        _ => "",
    };

    /// <summary>
    /// Goes straight to the chest's loot, so no key, hero or waiting is needed.
    /// </summary>
    private void Open(string tier) => Loot.SpawnChestLoot(Loot.SpawnChest(Spot, tier)!.Get<LootChest>()!);
}
