/*
 * Checks how events during a run change its tallies, and who receives what when two play. The
 * tests publish kills, finds, pick-ups and level-ups on the EventBus, then read the run, the
 * friend's seat and the profile. Party.Act decides whose deed an event is: inside its scope the
 * friend acts, afterwards the host again. A friend's seat must be open before anything can be
 * credited to it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class RunTrackingTests : RunTest
{
    /// <summary>
    /// An elite is worth five times its Xp (4 gives 20). In act 5 a rift foe's 10 grows to 13,
    /// while 1 stays 1 in whole numbers. A kill without any definition pays 3. A mini boss counts
    /// as an elite and not as a boss, though its event carries both flags.
    /// </summary>
    [Theory]
    [InlineData("none", 3, 0, 0)]
    [InlineData("elite", 20, 1, 0)]
    [InlineData("rift", 13, 0, 0)]
    [InlineData("rift fodder", 1, 0, 0)]
    [InlineData("mini", 150, 1, 0)]
    [InlineData("boss", 200, 0, 1)]
    public void KillsAreCountedAndPaidInExperienceToBoth(string kind, long xp, int elites, int bosses)
    {
        long friendsXp = 0;
        Party.XpShared += earned => friendsXp += earned;
        Start();
        FakeHero.SpawnFriend();
        Run.Act = kind == "rift" ? 5 : 1;
        EnemyDef? enemy = kind switch
        {
            "elite" => new() { Xp = 4 },
            "rift" => new() { Xp = 10, RiftScaled = true },
            "rift fodder" => new() { Xp = 1, RiftScaled = true },
            _ => null,
        };
        BossDef? boss = kind is "mini" or "boss" ? new() { Id = "it", IsMiniBoss = kind == "mini", Xp = (int)xp } : null;
        EventBus.Publish(new EnemyKilledEvent(enemy, boss, default, kind is "elite" or "mini", boss is not null, Killer: null));

        Assert.Equal((1, elites, bosses, xp, xp), (Run.Kills, Run.EliteKills, Run.BossKills, Run.XpGained, friendsXp));
        // The profile's counter, unlike BossKills, includes mini bosses.
        Assert.Equal(boss is null ? 0 : 1, Profile.Data.Counter("boss.it"));
    }

    [Fact]
    public void TheRunCountsTheExperienceThatWasReallyGivenAndItsLevels()
    {
        var heroes = Fake.Register<IProgressionService>().Answers("Level", 5);
        // Returns 0 but publishes 5, so the tally of 5 can only come from the event.
        heroes.Does("AddXp", call => { EventBus.Publish(new XpGainedEvent("knight", 5)); return 0; });
        Start();
        Kill();
        Assert.Equal(5, Run.XpGained);

        heroes.Answers("AddXp", 0);
        // Now no event answers the kill, and the run falls back on its own sum: 3 raised by half
        // is 4.5, counted as 4.
        Hero.Stats.SetBase(StatType.XpGain, 0.5f);
        Kill();
        Assert.Equal(5 + 4, Run.XpGained);
        // The run is a knight's, so the witch's experience must not enter the total of 9. The
        // levels gained are the difference between the start and the end, 7 - 5.
        EventBus.Publish(new XpGainedEvent("witch", 5));
        heroes.Answers("Level", 7);
        Runs.FinishRun(won: true);
        Assert.Equal((9, 2), (Result.XpGained, Result.LevelsGained));
    }

    [Fact]
    public void TheRunCountsWhatIsPickedUpAlsoWhileOtherGoldMoves()
    {
        Start();
        Pick(LootKind.Gold, 10);
        // Gold that moves by another way must neither be lost nor counted twice: 10 + 7 + 7 = 24.
        Run.Gold += 7;
        Pick(LootKind.Gold, 7);
        Assert.Equal(24, Run.Gold);
        Pick(LootKind.Gold, 0);
        // An amount of 0 still means one key or one sigil, but no gold: the keys come to 1 + 2 =
        // 3.
        Pick(LootKind.Key, 0);
        Pick(LootKind.Key, 2);
        Pick(LootKind.Sigil, 0);
        Pick(LootKind.EmberShard, 2, "osric");
        Pick(LootKind.EmberShard, 1);

        string lord = ContentDB.Biomes.Get(Run.BiomeId)!.BossId!;
        Assert.Equal((24, 3, 1), (Run.Gold, Run.Keys, Run.Sigils));
        Assert.Equal(3, Run.EmberShards.Values.Sum());
        // A shard without a name goes to the boss of the present place. That may be the same one
        // named above, hence "more than 0" and not exactly 1.
        Assert.True(Run.EmberShards[lord] > 0);
    }

    [Fact]
    public void FoundGearIsListedOnceUntilItIsSold()
    {
        var find = new ItemInstance { DefId = "helm" };
        Start();
        EventBus.Publish(new ItemFoundEvent(find, Party.Acting.Hero));
        EventBus.Publish(new ItemFoundEvent(find, Party.Acting.Hero));

        Assert.Same(find, Assert.Single(Run.LootBag));
        // A find has no Uid until it enters a bag, and a sale names the piece by Uid alone, so it
        // is numbered before the sale.
        find.Uid = 7;
        EventBus.Publish(new ItemSalvagedEvent(7, 2));
        Assert.Empty(Run.LootBag);
    }

    [Fact]
    public void OnOneDeviceAllButTheGoldGoesIntoTheOneProfile()
    {
        Start();
        Profile.Data.SelectedClass = "knight";
        GameServices.Register<IInventoryService>(new InventoryService());
        var bow = ContentDB.Items.All.First(item => item.ClassId == "ranger");
        var friend = FakeHero.SpawnFriend();
        var seat = new FriendSeat { Run = { Config = { ClassId = "ranger" } } };
        // The seat belongs to the run's friends and also serves as the acting run, so both refer
        // to one RunState.
        Run.Friends.Add(seat);
        Party.OpenSeat(seat.Run);
        using (Party.Act(friend))
        {
            Pick(LootKind.Gold, 10);
            Pick(LootKind.Gems, 5);
            EventBus.Publish(new ItemFoundEvent(new ItemInstance { DefId = bow.Id }, Party.Acting.Hero));
            Assert.Same(Party.Friend.Run, Party.Acting.Run);
        }

        Assert.Equal(0, Run.Gold);
        Assert.Equal(10, Party.Friend.Run!.Gold);

        Runs.FinishRun(won: true);
        Assert.Equal(5, Profile.Get(CurrencyType.Gems));
        // The bow follows its own class into the ranger's bag, although the knight is the selected
        // class.
        Assert.Equal(bow.Id, Assert.Single(Profile.Data.BagOf("ranger")).DefId);
    }

    [Fact]
    public void AnOnlineGuestKeepsAllThatItFindsAndASigilIsForBoth()
    {
        Start();
        var guest = FakeHero.SpawnFriend();
        // Being online changes the route: these gems stay in the guest's seat, where on one device
        // they reach the shared profile. Only the sigil is given to both.
        Party.Friend.IsOnline = true;
        var seat = new RunState();
        Party.OpenSeat(seat);
        using (Party.Act(guest))
        {
            Pick(LootKind.Gold, 10);
            Pick(LootKind.Key, 1);
            Pick(LootKind.Gems, 5);
            Pick(LootKind.Sigil, 1);
        }

        Assert.Equal((10, 1, 5, 1), (seat.Gold, seat.Keys, seat.Gems, seat.Sigils));
        Assert.Equal((0, 0, 0, 1), (Run.Gold, Run.Keys, Run.Gems, Run.Sigils));
    }

    [Fact]
    public void WhoeverEndsTheRunTheHostIsPaidAndSaved()
    {
        Fake.Register<IPotionService>().Answers("FlaskCharges", 1);
        var bag = Fake.Register<IInventoryService>();
        Start();
        Run.LootBag = [new() { DefId = "helm" }];
        var friend = FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState());
        // The friend gets services of its own, so that closing the run with the acting player's
        // instead of the host's would leave the host's bag without its AddFor call.
        Party.Friend.Serve(Fake.Of<IPotionService>());
        Party.Friend.Serve(Fake.Of<IInventoryService>());
        using (Party.Act(friend))
            Runs.FinishRun(won: true);

        Assert.Equal(1, Run.FlaskCharges);
        Assert.Single(bag.CallsOf("AddFor"));
    }

    [Theory]
    [InlineData(1, 0f, 100f, 3f)]
    [InlineData(6, -0.3f, 75f, 3f)]
    [InlineData(10, -0.3f, 75f, 4f)]
    public void GloomWeighsOnTheHero(int tier, float potions, float energy, float shieldDelay)
    {
        var stats = new StatSheet();
        stats.SetBase(StatType.MaxEnergy, 100f);
        stats.SetBase(StatType.ShieldRegenDelay, 3f);
        // Applied first at full weight to show that a later call replaces the former one. If they
        // added up, tier 1 would not return to 0, 100 and 3.
        GloomModifiers.ApplyToPlayer(stats, 10);
        GloomModifiers.ApplyToPlayer(stats, tier);

        Assert.Equal(potions, stats.Get(StatType.PotionPower));
        Assert.Equal(energy, stats.Get(StatType.MaxEnergy));
        Assert.Equal(shieldDelay, stats.Get(StatType.ShieldRegenDelay));
    }

    [Fact]
    public void ALevelHealsAFifthOfWhoeverHasRisen()
    {
        Start();
        Hero.Health.TakeDamage(Combat.DamageInfo.Simple(50f, Combat.Team.Enemy));
        // The hero is a knight, so this must not heal; otherwise 50 + 20 + 20 would give 90 and
        // not 70.
        EventBus.Publish(new LevelUpEvent("witch", 2));
        EventBus.Publish(new LevelUpEvent("knight", 2));
        Assert.Equal(70f, Hero.Health.Current);

        var friend = FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState());
        friend.Health.TakeDamage(Combat.DamageInfo.Simple(50f, Combat.Team.Enemy));
        // Both play the same class here, so the acting player decides who is healed, and the host
        // stays at 70.
        using (Party.Act(friend))
            EventBus.Publish(new LevelUpEvent("knight", 2));
        Assert.Equal((70f, 70f), (Hero.Health.Current, friend.Health.Current));
    }

    private static void Kill() => EventBus.Publish(new EnemyKilledEvent(null, null, default, false, false, null));

    /// <summary>
    /// Takes the hero from Party.Acting, so the same call inside a Party.Act scope is the friend's
    /// pick-up.
    /// </summary>
    private static void Pick(LootKind kind, int amount, string? id = null) =>
        EventBus.Publish(new LootPickedEvent(kind, amount, id, Rarity.Common, Party.Acting.Hero));
}
