/*
 * Plays fights on generated floors and checks that rooms close, clear, pay out and undo their
 * effects. A test registers its fakes first, then calls Build, picks a room, enters it with Visit
 * or FightOut and steps the clock. Results are read from the room, from events collected by Hear
 * and from the calls the fakes recorded; Drops and Chests read those of the loot fake made in the
 * constructor. BeginTrial and EnterHuntedRoom prepare the two fights that an ordinary floor does
 * not offer on demand.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class CombatContentTests : FloorTest
{
    private readonly Fake m_Loot;

    public CombatContentTests() => m_Loot = Fake.Register<ILootService>();

    /// <summary>
    /// Argument 0 of a Drop call is the place and argument 1 the DropSpec. The query is built anew
    /// on each read, so it includes drops made since the last one.
    /// </summary>
    private IEnumerable<DropSpec> Drops => m_Loot.CallsOf("Drop").Select(call => (DropSpec)call[1]!);

    private IEnumerable<string> Chests => m_Loot.CallsOf("SpawnChest").Select(call => (string)call[1]!);

    [Theory]
    [InlineData("crypts", 1, RunMode.Normal)]
    [InlineData("frost", 4, RunMode.Normal)]
    [InlineData("rift_flesh", 3, RunMode.Normal)]
    [InlineData("crypts", 1, RunMode.Tutorial)]
    public void EveryFightOfAFloorCanBeWon(string biome, int act, RunMode mode)
    {
        var cleared = Hear<RoomClearedEvent>();
        var waves = Hear<WaveStartedEvent>();
        var shots = Fake.Register<IProjectileService>();
        Build(biome, act: act, mode: mode);
        // The list is fixed before the first fight, because the same rooms in the same order are
        // compared with the clear events at the end.
        var fights = Floor.Rooms.Where(room => room.StartsFightOnEntry).ToList();

        foreach (var room in fights)
        {
            // Waves are counted per room, while cleared keeps growing over the floor. After the
            // second fight there must therefore be two gold drops and two ClearTeam calls.
            waves.Clear();
            FightOut(room);

            Assert.False(room.DoorsClosed || room.InCombat);
            Assert.True(Dungeon.Minimap.Single(drawn => drawn.Cells == room.Bounds).Cleared);
            // Wave numbers start at 1 without gaps: three waves must be heard as 1, 2, 3, with
            // TotalWaves 3 in all of them.
            Assert.Equal(Enumerable.Range(1, waves.Count), waves.Select(wave => wave.Wave));
            Assert.All(waves, wave => Assert.Equal(waves.Count, wave.TotalWaves));
            Assert.Equal(cleared.Count, Drops.Count(drop => drop.Kind == PickupKind.Gold));
            Assert.Equal(cleared.Count, shots.CallsOf("ClearTeam").Count());
        }

        Assert.Equal(fights.Select(room => room.Index), cleared.Select(room => room.RoomIndex));
        Assert.Empty(Warnings);
    }

    [Fact]
    public void NoFoeAppearsOnEitherHeroAndEachIsPaidWhereItStands()
    {
        List<float> foesAway = [], goldAway = [];
        var friend = FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState());
        // Payment is made in the name of one party member at a time, so the distance is taken to
        // the hero acting at that moment.
        m_Loot.Does("Drop", call =>
        {
            if (((DropSpec)call[1]!).Kind == PickupKind.Gold)
                goldAway.Add(Vector2.Distance((Vector2)call[0]!, Party.Acting.Hero!.Position));
            return null;
        });
        // Measured when the foe spawns, before it can walk, and to the nearer of the two heroes.
        Enemies.Spawned += enemy => foesAway.Add(
            MathF.Min(Vector2.Distance(enemy.Transform.Position, Hero.Position), Vector2.Distance(enemy.Transform.Position, friend.Position)));
        for (int seed = 0; seed < 12; seed++)
        {
            Build(seed: seed, act: 2);
            foreach (var room in Floor.Rooms.Where(static room => room.StartsFightOnEntry).ToList())
            {
                Visit(room);
                Hero.Teleport(room.FreeSpotNear(room.Center - new Vector2(5f, 0f), orOn: true));
                friend.Teleport(room.FreeSpotNear(room.Center + new Vector2(5f, 0f), orOn: true));
                FightOutHere(room);
            }
        }

        // Fewer than one foe in 200 may appear too close: of 1000 spawns 4 pass and 5 fail. The
        // float divisor keeps fractions, and a run without any spawn fails too, since 0 is not
        // below 0.
        Assert.True(foesAway.Count(static away => away < 1.5f) < foesAway.Count / 200f, $"{foesAway.Count(static away => away < 1.5f)} of {foesAway.Count}");
        Assert.All(goldAway, static away => Assert.InRange(away, 0f, 2f));
    }

    [Fact]
    public void WhoeverWasNotHitIsPaidAQuarterMore()
    {
        Party.OpenSeat(new RunState());
        FakeHero.SpawnFriend();
        var gold = new int[Party.MostMembers];
        // Keeps the last gold amount per seat: index 0 is the host, index 1 the friend.
        m_Loot.Does("Drop", call => call[1] is DropSpec { Kind: PickupKind.Gold } drop ? gold[Party.Acting.Index] = drop.Amount : null);
        Hero.Health.InvulnerableLocks++;
        Build(act: 4);
        var room = RoomOf(RoomType.Combat);
        Visit(room);
        // The friend's hit is reported by hand, while the lock above keeps the host unhurt, so
        // just one of them earns the bonus.
        room.Content!.OnHeroHurt(Party.Friend);
        FightOutHere(room);

        Assert.Equal(1.25f * gold[1], gold[0], 1f);
    }

    [Fact]
    public void WithoutEnemiesARoomClearsItself()
    {
        Fake.Register<IEnemyService>().Answers("Alive", Array.Empty<IEnemy>());
        Build();
        var room = RoomOf(RoomType.Combat);

        Visit(room);
        StepSeconds(2);

        Assert.True(room.Cleared);
        Assert.False(room.DoorsClosed);
    }

    [Fact]
    public void AnEnemyThatGotOutIsBroughtBack()
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        Visit(room);
        StepSeconds(0.8);
        var enemy = Enemies.Alive[0];
        // Three units past the right wall, at the height of the centre, so the enemy is outside by
        // its x alone.
        enemy.Transform.Position = new Vector2(room.Bounds.XMax + 3f, room.Center.Y);

        StepSeconds(1.6);

        Assert.True(room.ContainsInterior(enemy.Transform.Position, 0f));
    }

    /// <summary>However long it has lasted before.</summary>
    [Fact]
    public void AFightThatNoLongerMovesIsEnded()
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        Hero.Health.InvulnerableLocks++;
        Visit(room);
        // A minute passes before the fight stalls. That the last enemy still lives 49 seconds
        // later shows that the limit does not run from the start of the fight.
        StepSeconds(60);
        // Relies on Kill taking the enemy out of Alive at once, so that index 0 is the next one;
        // one survivor is left.
        while (Enemies.Alive.Count > 1)
            Enemies.Alive[0].Health.Kill();
        var last = Enemies.Alive[0];
        last.SceneObject.Active = false;

        StepSeconds(49);
        Assert.True(last.IsAlive);
        StepSeconds(5);
        Assert.False(last.IsAlive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DarknessEndsWithTheFightAndWithTheFloor(bool isAbandoned)
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        // The variant has to be set before Visit, because entering is what takes the 0.5 off the
        // light radius.
        room.Plan.Variant = RoomVariant.AmbientDark;
        float before = Hero.Stats.Get(StatType.LightRadius);
        Visit(room);
        Assert.Equal(before - 0.5f, Hero.Stats.Get(StatType.LightRadius));

        // Both ways out must give the light back: winning the fight, and dropping the floor in the
        // middle of it.
        if (isAbandoned)
            Dungeon.ClearFloor();
        else
            FightOut(room);

        Assert.Equal(before, Hero.Stats.Get(StatType.LightRadius));
    }

    /// <summary>
    /// If the boss comes, it takes the place of the second wave and one wave is heard. If Spawn
    /// answers null, the second wave is fought as usual and two are heard.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void AHuntReplacesTheWavesThatAreLeft(bool canCome, int wavesFought)
    {
        var waves = Hear<WaveStartedEvent>();
        var boss = Fake.Of<IBoss>();
        ((Fake)boss).Answers("IsAlive", true);
        var bosses = Fake.Register<IBossService>().Answers("Spawn", canCome ? boss : null);
        var fx = Fake.Register<IFxService>();
        var room = EnterHuntedRoom(waves: 2);
        // Forgets waves heard while seeds were being tried, so the count at the end covers this
        // fight alone.
        waves.Clear();

        StepSeconds(1.5);
        // Ends the first wave, which starts the hunt: the gloom is up 1.5 seconds later, and the
        // boss has been asked for two seconds after that.
        Enemies.KillAll(silent: true);
        StepSeconds(1.5);
        Assert.Equal(0.55f, SecretMinis.ActiveRoomGloom);
        StepSeconds(2);
        Assert.True(Vector2.Distance((Vector2)bosses.CallsOf("Spawn").Single()[1]!, Hero.Position) >= 4f);
        if (canCome)
        {
            Assert.True(room.InCombat);
            // The fake boss cannot be beaten, so its defeat is published by hand; until then the
            // room must stay in combat.
            EventBus.Publish(new BossDefeatedEvent(SecretMinis.Template(Floor.SecretMiniId)!, 1f, NoHit: true));
            Step();
            Assert.Contains("gold", Chests);
        }
        else
        {
            FightOut(room);
        }

        Assert.True(room.Cleared);
        Assert.Equal(wavesFought, waves.Count);
        Assert.Equal(0f, SecretMinis.ActiveRoomGloom);
        Assert.Equal(0f, fx.CallsOf("SetEncounterGloom").Last()[0]);
    }

    [Theory]
    [InlineData(RoomVariant.Default, true)]
    [InlineData(RoomVariant.AmbientLava, false)]
    public void NoHuntBeginsAmongLava(RoomVariant variant, bool begins)
    {
        DungeonService.DebugForceSecretMini = DungeonService.AnySecretMini;
        Build(act: 2);
        var room = RoomOf(RoomType.Combat);
        room.Plan.Variant = variant;
        Visit(room);

        Assert.Equal(begins, Floor.SecretMiniArmed);
    }

    [Fact]
    public void TheTrialEndsAfterThirtySecondsAndPays()
    {
        var room = BeginTrial();
        // Half a second before the end the doors are still shut; the next step carries the clock
        // to 30.5 seconds.
        StepSeconds(29.5);
        Assert.True(room.DoorsClosed);
        Assert.InRange(Enemies.AliveCountingForRoom, 1, 8);
        StepSeconds(1);

        Assert.True(room.Cleared);
        Assert.Equal(0, Enemies.AliveCountingForRoom);
        Assert.Contains("gold", Chests);
        // The pay grows with the depth: global floor 1 gives 3 * 1 + 8 = 11 gold, floor 4 gives
        // 20.
        Assert.Contains(Drops, drop => drop.Kind == PickupKind.Gold && drop.Amount == 3 * Floor.GlobalFloor + 8);
    }

    [Fact]
    public void WhoeverFallsJustBeforeItsEndHasNotOutlivedTheTrial()
    {
        var room = BeginTrial();
        StepSeconds(29.5);
        // Kill has to work in spite of the invulnerability lock taken in BeginTrial; otherwise the
        // hero would live and the room would clear.
        Hero.Health.Kill();
        StepSeconds(1);

        Assert.False(room.Cleared);
    }

    /// <summary>
    /// Turns the plan of the floor's second room into a challenge and builds a controller of its
    /// own from it. BuildContent must run before the interactable is looked up among the children,
    /// and the lock keeps the hero alive through the trial.
    /// </summary>
    private RoomController BeginTrial()
    {
        Build();
        var plan = Floor.Rooms[1].Plan;
        plan.Type = RoomType.Challenge;
        var room = RoomController.Create(Floor, plan, RoomContent.Create(plan, Floor));
        room.BuildContent();
        Hero.Teleport(room.FreeSpotNear(room.Center, orOn: false));
        Hero.Health.InvulnerableLocks++;
        room.SceneObject.GetInChildren<WorldInteractable>()!.OnInteract!(Hero);
        return room;
    }

    /// <summary>Enters a fight of so many waves, with a secret mini-boss after the first of them.</summary>
    private RoomController EnterHuntedRoom(int waves)
    {
        DungeonService.DebugForceSecretMini = DungeonService.AnySecretMini;
        // Tries seeds until a combat room has the wanted number of waves. The search has no upper
        // end, so ask for a number that act 2 can produce.
        for (int seed = 1; ; seed++)
        {
            Build(act: 2, seed: seed);
            var room = RoomOf(RoomType.Combat);
            Visit(room);
            if (((CombatContent)room.Content!).TotalWaves == waves)
                return room;
        }
    }
}
