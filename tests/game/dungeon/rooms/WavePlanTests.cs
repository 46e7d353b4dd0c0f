/*
 * Pins down how fights are filled: the number of waves, elites and champions, the rationing of
 * heavy foes, and when a rift breaks in. Most tests build whole floors, often over several seeds,
 * and enter or fight out their combat rooms. Since the outcome depends on the seed, they compare
 * the set of results seen with the set allowed. The enemy picker is also tested on its own, with a
 * small made-up pool or with the game's biomes.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class WavePlanTests : FloorTest
{
    /// <summary>
    /// Seeds tried per case. There must be enough of them for each allowed wave count to turn up at
    /// least once, or LaterActsHaveMoreWaves fails.
    /// </summary>
    private const int Floors = 12;

    [Theory]
    [InlineData(1, RoomType.Combat, 1, 3)]
    [InlineData(1, RoomType.Elite, 2, 3)]
    [InlineData(5, RoomType.Combat, 2, 4)]
    public void LaterActsHaveMoreWaves(int act, RoomType type, int fewest, int most)
    {
        HashSet<int> counts = [];
        for (int seed = 0; seed < Floors; seed++)
        {
            Build(seed: seed, act: act);
            foreach (var plan in Floor.Plan.Rooms.Where(room => room.Type == RoomType.Combat))
            {
                // Combat rooms are turned into the type under test and stripped of their variant,
                // then given a new controller and content made from the changed plan.
                plan.Type = type;
                plan.Variant = RoomVariant.Default;
                var room = RoomController.Create(Floor, plan, RoomContent.Create(plan, Floor));
                // Called directly so that the waves are planned without a hero walking in.
                room.Content!.OnFirstEnter();
                counts.Add(((CombatContent)room.Content).TotalWaves);
            }
        }

        // Both directions count: for 1 to 3, each of 1, 2 and 3 must have occurred and nothing
        // else.
        Assert.Equal(Enumerable.Range(fewest, most - fewest + 1), counts.Order());
    }

    [Theory]
    [InlineData(1, 1, 2)]
    [InlineData(4, 3, 3)]
    public void AnEliteRoomSendsItsElitesFirst(int act, int floorInAct, int elites)
    {
        Build(act: act, floorInAct: floorInAct);
        // The room was built as an ordinary fight, so the plan has to be changed before the visit
        // that starts it.
        var room = RoomOf(RoomType.Combat);
        (room.Plan.Type, room.Plan.Variant) = (RoomType.Elite, RoomVariant.ElitePack);

        Visit(room);
        StepSeconds(0.7);

        // One elite more than the minimum is allowed, so the last case accepts 3 or 4.
        Assert.InRange(Enemies.Alive.Count(enemy => enemy.IsElite), elites, elites + 1);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    public void FromTheSecondActOnChampionsWaitInOneFightOfAFloor(int act, int fights)
    {
        Build(act: act);
        Assert.Equal(fights, Floor.Rooms.Count(static room => room.Content is CombatContent { IsChampionPack: true }));
    }

    [Fact]
    public void MoreFoesComeForTwo()
    {
        // Both calls build the same floor, so the friend spawned in between is the only
        // difference.
        int alone = FirstWave();
        FakeHero.SpawnFriend();
        Assert.True(FirstWave() > alone);

        int FirstWave()
        {
            Build(act: 4);
            Visit(RoomOf(RoomType.Combat));
            StepSeconds(0.7);
            int foes = Enemies.Alive.Count;
            // Clears the foes so that they can't be counted again in the next wave.
            Enemies.KillAll(silent: true);
            return foes;
        }
    }

    [Fact]
    public void TheOrdinaryFightsOfTheFirstRunHaveNoElites()
    {
        List<bool> areElites = [];
        // Subscribed before the first fight and noted at each spawn, so foes that die during
        // FightOut are recorded too.
        Enemies.Spawned += enemy => areElites.Add(enemy.IsElite);
        for (int seed = 0; seed < 5; seed++)
        {
            Build(seed: seed, mode: RunMode.Tutorial);
            Floor.Rooms.Where(static room => room.Type == RoomType.Combat).ToList().ForEach(FightOut);
        }

        // Without this, a run in which nothing spawned would pass the next check.
        Assert.NotEmpty(areElites);
        Assert.DoesNotContain(true, areElites);
    }

    /// <summary>
    /// With no heavy foe left, or when weak ones are preferred, 50 picks contain no heavy foe. With
    /// one left and no such preference they contain exactly one, since Pick counts heavyLeft down
    /// through the ref.
    /// </summary>
    [Theory]
    [InlineData(0, false, EnemyTier.Fodder, EnemyTier.Regular)]
    [InlineData(1, true, EnemyTier.Fodder, EnemyTier.Regular)]
    [InlineData(1, false, EnemyTier.Fodder, EnemyTier.Regular, EnemyTier.Heavy)]
    public void HeavyFoesAreRationed(int heavyLeft, bool preferWeak, params EnemyTier[] tiers)
    {
        EnemyDef[] pool = [new() { Tier = EnemyTier.Fodder }, new() { Tier = EnemyTier.Regular }, new() { Tier = EnemyTier.Heavy }];
        var rng = new Rng(1);
        List<EnemyTier> picked = [];
        for (int i = 0; i < 50; i++)
            picked.Add(EnemyPicker.Pick(pool, rng, ref heavyLeft, preferWeak)!.Tier);

        Assert.Equal(tiers, picked.Distinct().Order());
        Assert.Equal(tiers.Count(tier => tier == EnemyTier.Heavy), picked.Count(tier => tier == EnemyTier.Heavy));
        int none = 0;
        // The ration gives way when the pool holds only heavy foes: one is returned even with none
        // left, rather than nothing.
        Assert.Equal(EnemyTier.Heavy, EnemyPicker.Pick(pool[2..], rng, ref none, preferWeak: false)!.Tier);
    }

    [Fact]
    public void EveryBiomeHasFoesOfItsOwnForEveryFloorOfItsAct()
    {
        foreach (var biome in ContentDB.Biomes.All)
        {
            // The first floor of the biome's act, at four floors an act: act 1 gives 0 and act 3
            // gives 8. Math.Max treats an act of 0 like act 1.
            int floor = 4 * (Math.Max(1, biome.Act) - 1);
            var pool = EnemyPicker.Pool(biome, floor, elites: false);
            Assert.Subset(biome.EnemyIds.ToHashSet(), pool.Select(enemy => enemy.Id).ToHashSet());
            // Checking the act's first floor is enough, because a foe allowed there is allowed on
            // the later ones too.
            Assert.All(pool, enemy => Assert.True(enemy.MinFloor <= floor, $"{enemy.Id} comes too early"));
            Assert.NotEmpty(EnemyPicker.Pool(biome, floor, elites: true));
        }
    }

    [Fact]
    public void ADueRiftCutsOneFightOfAFloorShort()
    {
        Fake.Register<IRunService>().Answers("InRun", true).Answers("RiftDue", true).Answers("HostRun", new RunState());
        HashSet<int> fights = [];
        for (int seed = 0; seed < 8; seed++)
        {
            Build(seed: seed);
            int fought = 0;
            // The filter runs lazily, so RiftTriggered is read again before each room and no
            // further fight starts once the rift has opened.
            foreach (var room in Floor.Rooms.Where(room => room.Type == RoomType.Combat && !Floor.RiftTriggered))
            {
                FightOut(room);
                fought++;
            }

            Assert.True(Floor.RiftTriggered);
            fights.Add(fought);
        }

        // Over the eight seeds the rift must come in the first fight on some floors and in the
        // second on others, never later.
        Assert.Equal([1, 2], fights.Order());
    }
}
