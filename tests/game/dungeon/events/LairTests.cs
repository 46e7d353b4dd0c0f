/*
 * Checks the rooms with an ambush, mimic chests, a bell, a goblin or a wyrm: when their doors shut
 * and open, and what they pay. Most tests take a room from Lair, which builds a floor with that
 * event forced and then forgets the loot calls of the build, go in with Visit and let time pass.
 * Payment is read from the recorded Drop and SpawnChest calls. Opened chests and the beaten boss
 * are only announced on the EventBus, so the rooms are tested by how they react to the news.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

public sealed class LairTests : EventTest
{
    private IEnumerable<DropSpec> Drops => Loot.CallsOf("Drop").Select(call => (DropSpec)call[1]!);

    private IEnumerable<string> Chests => Loot.CallsOf("SpawnChest").Select(call => (string)call[1]!);

    private int Gold => Drops.Where(drop => drop.Kind == PickupKind.Gold).Sum(drop => drop.Amount);

    [Fact]
    public void TheBaitedChestShutsTheRoomUntilTheFightIsWon()
    {
        var room = Lair(RoomVariant.TreasureAmbush);
        var chest = CellGrid.CellCenter(room.Plan.CenterCell);

        Visit(room);
        StepSeconds(2);
        // A chest opened 1.6 away from the centre is not the bait, and must not start the fight.
        Open(chest + new Vector2(1.6f, 0f));
        Assert.False(room.InCombat);

        Open(chest);
        Assert.True(room.InCombat);
        Assert.True(room.DoorsClosed);

        FightOut(room);
        // Opening the chest again after the fight must not spring the trap a second time; gold and
        // toast have come only once.
        Open(chest);
        Assert.False(room.DoorsClosed);
        Assert.Equal(12 + 3 * Floor.GlobalFloor, Gold);
        Assert.Single(Toasts);
    }

    /// <summary>Also by two players at once, and the other keeps the key.</summary>
    [Fact]
    public void OnlyOneOfThreeChestsCanBeOpened()
    {
        // Real chests are needed here, so the real loot service takes the place of the fake, and
        // Loot records none of its calls. The run service is registered anew to give it a LootRng
        // with a fixed seed.
        GameServices.Register<ILootService>(new SceneObject("Loot").Add<LootService>());
        Fake.Register<IRunService>().Answers("InRun", true).Answers("LootRng", new Rng(1)).Does("HostRun", _ => Run);
        (Run.GlobalFloor, Run.Keys) = (8, 2);
        var room = Furnish(RoomVariant.EventMimicChests);
        List<LootChest> chests = [];
        Scene.FindAll(chests);
        // Other rooms of the floor can have chests too; only those within this one count.
        chests.RemoveAll(chest => !room.Bounds.Contains(CellGrid.WorldToCell(chest.Transform.Position)));
        Assert.Equal(["gold", "gold", "mimic"], chests.Select(static chest => chest.Tier).Order());

        var chosen = chests.First(static chest => chest.Tier == "gold");
        chosen.Interact(Hero);
        StepSeconds(0.1);
        // Tries the other two 0.1 seconds after the first. They must cost no second key, so 2 - 1
        // = 1 is left, and the mimic must not shut the doors.
        foreach (var other in chests.Where(chest => chest != chosen && chest.Exists()))
            other.Interact(Hero);
        StepSeconds(2);

        Assert.Equal([chosen], chests.Where(static chest => chest.Exists()));
        Assert.True(chosen.Opened);
        Assert.Equal(1, Run.Keys);
        Assert.False(room.DoorsClosed);
    }

    /// <summary>Those who come are weak, and hardly hurt.</summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(2, null)]
    [InlineData(3, "wood")]
    [InlineData(7, "iron")]
    [InlineData(12, "gold")]
    public void TheBellShutsTheRoomForTwentySecondsAndPaysForKills(int kills, string? chest)
    {
        var room = Lair(RoomVariant.EventGallery);
        Visit(room);
        StepSeconds(1);
        Assert.False(room.DoorsClosed);

        UseAll(room);
        // The second ring comes while the first still runs, and must bring no second chest or
        // payment.
        UseAll(room);
        // Time passes after each try, also when nobody is there to kill yet, and only a kill
        // counts towards the end of the loop.
        for (int killed = 0; killed < kills; StepSeconds(0.1))
        {
            if (Enemies.Alive is not [var target, ..])
                continue;

            target.Health.Kill();
            killed++;
        }

        Assert.True(room.DoorsClosed);
        // The whole twenty seconds are waited out after the last kill, so the bell has surely
        // ended. Enemies still alive are gone by then and count neither for the chest nor for the
        // gold.
        StepSeconds(20);
        Assert.InRange(Hero.Health.LastHit.Amount, 0f, 1f);
        Assert.False(room.DoorsClosed);
        Assert.True(room.Cleared);
        Assert.Empty(Enemies.Alive);
        Assert.Equal(chest is null ? [] : [chest], Chests);
        // Without a kill even the floor's part is not paid. Three kills on floor 2 would give 2 +
        // 3 * 3 = 11.
        Assert.Equal(kills == 0 ? 0 : Floor.GlobalFloor + 3 * kills, Gold);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void TheGoblinKeepsRunningFromWhoeverChasesIt(int seed)
    {
        var room = Lair(RoomVariant.EventGoblin, seed);
        Visit(room);
        var goblin = Scene.Find<TreasureGoblin>()!;

        float longestRest = 0f, rest = 0f;
        for (int i = 0; i < 7 * 60; i++)
        {
            var before = goblin.Position;
            // The hero follows at 3.5 per second to where the goblin stood before this step.
            Hero.Teleport(Vector2.MoveTowards(Hero.Position, before, 3.5f / 60f));
            Step();
            // A step slower than 0.5 per second adds to the rest, and a faster one sets it back to
            // zero, so longestRest is the longest pause without a break.
            rest = Vector2.Distance(before, goblin.Position) < 0.5f / 60f ? rest + 1f / 60f : 0f;
            longestRest = MathF.Max(longestRest, rest);
            Assert.True(room.ContainsInterior(goblin.Position, -2f));
        }

        Assert.InRange(longestRest, 0f, 0.6f);
        // After 13 seconds in all the goblin has left uncaught, and no energy was dropped.
        StepSeconds(6);
        Assert.False(goblin.Exists());
        Assert.DoesNotContain(Drops, drop => drop.Kind == PickupKind.Energy);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void TheGoblinRunsFromTheNearerOfTwo(int side)
    {
        var room = Lair(RoomVariant.EventGoblin);
        Visit(room);
        var goblin = Scene.Find<TreasureGoblin>()!;
        var start = goblin.Position;
        // The hero stands 5 away on one side and the friend 1.5 on the other, so the goblin has to
        // run towards the hero. Both sides are tried, so a fixed direction cannot pass.
        Hero.Teleport(start + new Vector2(5f * side, 0f));
        JoinAt(start - new Vector2(1.5f * side, 0f));
        StepSeconds(0.4);
        Assert.Equal(side, MathF.Sign(goblin.Position.X - start.X));
    }

    [Fact]
    public void TheGoblinLastsForAWhileHoweverStrongTheHeroIs()
    {
        // Set before the floor is built, because the goblin gets its health then: 1000 damage a
        // second gives 3500, or 3.5 seconds of hitting.
        HeroPace.SingleTargetDps = static () => 1000f;
        Lair(RoomVariant.EventGoblin);
        Assert.Equal(3500f, Scene.Find<TreasureGoblin>()!.SceneObject.Get<Health>()!.Max);
    }

    [Theory]
    [InlineData(0.5, 1)]
    [InlineData(8, 1)]
    [InlineData(0.5, 2)]
    public void ACaughtGoblinPaysEachOnceAndItsPortalCloses(double seconds, int players)
    {
        var room = Lair(RoomVariant.EventGoblin);
        Visit(room);
        StepSeconds(seconds);
        var goblin = Scene.Find<TreasureGoblin>()!;
        var catcher = players == 1 ? Hero : JoinAt(Hero.Position);
        Loot.Calls.Clear();

        // With two players the friend strikes the blow, and both must still be paid.
        using (Party.Act(catcher))
            goblin.SceneObject.Get<Health>()!.TakeDamage(DamageInfo.Simple(10_000f, Team.Player));
        StepSeconds(1);

        Assert.False(goblin.Exists());
        // One gold falls once, however many play; the rest is paid to each. Two players on floor 1
        // get 1 + 2 * 46 = 93.
        Assert.Equal(1 + players * (40 + 6 * Floor.GlobalFloor), Gold);
        Assert.Equal(players, Drops.Count(drop => drop.Kind == PickupKind.Energy));
        Assert.DoesNotContain(room.SceneObject.Children.ToArray(), child => child.Name == "GoblinPortal");
        Assert.Empty(ExtraAimTargets.All);
    }

    /// <summary>
    /// The share doubles with a gloom tier of 1 for a lone hero, and also with a second player at
    /// tier 0. On floor 2 a share is 45 + 10 = 55, so both make 110.
    /// </summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 2, false)]
    [InlineData(0, 2, true)]
    public void TheWyrmShutsHerLairUntilSheIsBeaten(int gloom, int share, bool isFriend)
    {
        Run.Config.GloomTier = gloom;
        // The boss claims to be alive throughout, so only the published defeat can open the doors
        // and release the gold.
        var boss = Fake.Of<IBoss>();
        ((Fake)boss).Answers("IsAlive", true);
        Fake.Register<IBossService>().Answers("Spawn", boss).Does("LaySleeper", call => (Vector2)call[2]!);
        var room = Lair(RoomVariant.EventDragonLair);

        GoToTheGold(room, isFriend);
        Assert.True(room.DoorsClosed);
        Assert.Equal(gloom > 0, Run.WyrmHunted);
        Assert.True(EventRooms.DragonSeen);
        Assert.Empty(Drops);

        EventBus.Publish(new BossDefeatedEvent(ContentDB.Bosses["hoard_wyrm"], 10f, NoHit: false));
        StepSeconds(1);
        Assert.False(room.DoorsClosed);
        Assert.Equal(share * (45 + 5 * Floor.GlobalFloor), Gold);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void AHoardWithoutItsWyrmIsFree(int gloom)
    {
        Run.Config.GloomTier = gloom;
        // No boss is set up here as in the test above, so the gold is paid without a fight and the
        // doors stay open.
        var room = Lair(RoomVariant.EventDragonLair);

        GoToTheGold(room);

        Assert.False(room.DoorsClosed);
        Assert.True(room.Cleared);
        Assert.NotEqual(0, Gold);
    }

    /// <param name="isFriend">The host only looks in at the door.</param>
    private void GoToTheGold(RoomController lair, bool isFriend = false)
    {
        Visit(lair);
        // With a friend the host goes back to the doorway, so it is the friend's approach alone
        // that wakes the lair.
        if (isFriend)
            Hero.Teleport(lair.Plan.Doorways[0].WorldCenter);
        var hero = isFriend ? JoinAt(Hero.Position) : Hero;
        hero.Teleport(lair.Center - 4f * Vector2.Up);
        StepSeconds(3);
    }

    private static FakeHero JoinAt(Vector2 point)
    {
        Party.OpenSeat(new RunState());
        return FakeHero.SpawnFriend(point);
    }

    [Theory]
    [InlineData(RoomVariant.EventGallery)]
    [InlineData(RoomVariant.EventGoblin)]
    [InlineData(RoomVariant.EventMimicChests)]
    [InlineData(RoomVariant.TreasureAmbush)]
    public void ALairThatIsLeftPaysNothingMore(RoomVariant kind)
    {
        var room = Lair(kind);
        var chest = CellGrid.CellCenter(room.Plan.CenterCell);
        Visit(room);
        UseAll(room);
        StepSeconds(2);

        Dungeon.ClearFloor();
        Loot.Calls.Clear();
        Open(chest);
        Enemies.KillAll(silent: false);
        // Longer than the twenty seconds of the bell, so a timer that outlived the floor would
        // show itself.
        StepSeconds(21);

        Assert.Empty(Chests);
        Assert.DoesNotContain(Drops, drop => drop.Kind == PickupKind.Gold);
        Assert.Empty(ExtraAimTargets.All);
        Assert.Empty(Warnings);
    }

    /// <summary>A room of a floor that was made for it, with its doors.</summary>
    private RoomController Lair(RoomVariant kind, int seed = 1)
    {
        // Has to be set before the build, which decides what kind each room becomes.
        EventRooms.DebugForce = kind;
        Build(seed: seed);
        Loot.Calls.Clear();
        return Floor.Rooms.First(room => room.Plan.Variant == kind);
    }

    /// <summary>
    /// Tells the room that a chest was opened at this point, whether or not one stands there, and
    /// gives it one step to react.
    /// </summary>
    private void Open(Vector2 at)
    {
        EventBus.Publish(new ChestOpenedEvent("iron", at, Hero));
        Step();
    }
}
