/*
 * Builds whole floors from fixed seeds and checks what the dungeon service makes of them: which
 * rooms stand, which events it publishes, how the secret room joins, and which camera zoom it asks
 * for. Hear collects events from the moment it is called, so its place before or after Build
 * decides what a test sees. Visit and Teleport move the hero, and the service reacts in the steps
 * that follow.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class DungeonServiceTests : FloorTest
{
    [Fact]
    public void EveryBiomeGivesAFloorWhoseRoomsAllStand()
    {
        foreach (var biome in ContentDB.Biomes.All)
        {
            var floor = Build(biome.Id, seed: 7, act: Math.Max(1, biome.Act), hasSecret: true);

            // Hidden rooms are in the plan but not among the floor's rooms until they are
            // revealed, so they are left out before the two orders are compared.
            var shown = floor.Plan.Rooms.Where(room => !room.Hidden);
            Assert.Equal(shown.Select(room => room.Index), floor.Rooms.Select(room => room.Index));
            // MathF.Floor comes before the cast because a cast alone rounds towards zero: -0.5
            // lies in cell -1, not in cell 0.
            Assert.Equal(floor.Plan.StartRoom, floor.Grid.RoomAt((int)MathF.Floor(Hero.Position.X), (int)MathF.Floor(Hero.Position.Y)));
            Step();
        }

        Assert.Empty(Warnings);
    }

    [Fact]
    public void RoomsAreAnnouncedWhenTheHeroIsSeenInThem()
    {
        var entered = Hear<RoomEnteredEvent>();
        Build();
        var (start, other) = (Floor.Rooms[0], Floor.Rooms[1]);
        // Building a floor announces nothing, not even the start room; that takes a step with the
        // hero in it.
        Assert.Empty(entered);

        Step(3);
        Visit(other);
        // A corridor belongs to no new room, so the last room stays current and no event is added
        // to the list below.
        var corridor = Floor.Plan.Corridors[0].Rect.Center;
        Hero.Teleport(corridor);
        Step();
        Assert.Same(other, Dungeon.CurrentRoom);
        Visit(start);
        Visit(other);

        RoomEnteredEvent Of(RoomController room, bool first) => new(room.Type, room.Index, first);
        Assert.Equal([Of(start, true), Of(other, true), Of(start, false), Of(other, false)], entered);
    }

    [Fact]
    public void TheSecretRoomJoinsTheFloorOnce()
    {
        var found = Hear<SecretFoundEvent>();
        var floor = Build(hasSecret: true);
        var neighbour = floor.Room(floor.Plan.SecretEntrance!.RoomIndex)!;
        // Finds the room on the minimap by its bounds; Single throws if it is drawn twice or not
        // at all.
        int LinksOf(RoomController room) => Dungeon.Minimap.Single(drawn => drawn.Cells == room.Bounds).Links;
        int before = LinksOf(neighbour);

        // The second call must change nothing: one event is expected, and the revealed room sits
        // at the end of the list.
        Dungeon.RevealSecret(floor);
        Dungeon.RevealSecret(floor);
        Step();
        var secret = floor.Rooms[^1];
        Assert.Equal(RoomType.Secret, secret.Type);
        Assert.Equal([new SecretFoundEvent($"room.crypts.{floor.GlobalFloor}")], found);
        // Revealing alone draws no link. The links of both rooms change only once the hero has
        // been inside the secret room.
        Assert.Equal((before, 0), (LinksOf(neighbour), LinksOf(secret)));

        Visit(secret);
        Step();
        Assert.NotEqual(before, LinksOf(neighbour));
        Assert.NotEqual(0, LinksOf(secret));
    }

    [Fact]
    public void TheWayToTheSecretIsShutInAFightToo()
    {
        // Tries seeds 1 to 49 until the room next to the secret one is a combat room, since only
        // the plan decides which room that is.
        int seed = 1;
        RoomController room;
        do
        {
            var floor = Build(seed: seed++, hasSecret: true);
            Dungeon.RevealSecret(floor);
            room = floor.Room(floor.Plan.SecretEntrance!.RoomIndex)!;
        }
        while (room.Type != RoomType.Combat && seed < 50);

        // A single explosion is enough to break such a wall in peace, so only the fight can
        // explain that it holds.
        var blast = new DamageInfo { Amount = 1f, SourceTeam = Team.Player, Flags = DamageFlags.Explosion };
        Visit(room);
        Assert.True(room.InCombat);
        Floor.SecretWall!.SceneObject.Get<IDamageable>()!.TakeDamage(blast);
        Assert.False(Floor.SecretWall.Broken);

        room.CloseDoors();
        Assert.All(room.Floor.Plan.SecretEntrance!.Cells.Cells(), cell => Assert.True(room.Floor.Grid.Has(cell.X, cell.Y, CellFlags.Gate)));
    }

    /// <summary>
    /// The sigils a run should have grow with the act. On floor 2 of act 1, none forces the room
    /// and one is enough; in act 5, two are too few and three are enough. Floor 1, act 8 and the
    /// tutorial are not forced in these rows even with none.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, RunMode.Normal, false)]
    [InlineData(1, 2, 0, RunMode.Normal, true)]
    [InlineData(1, 2, 1, RunMode.Normal, false)]
    [InlineData(5, 2, 2, RunMode.Daily, true)]
    [InlineData(5, 2, 3, RunMode.Normal, false)]
    [InlineData(8, 2, 0, RunMode.Normal, false)]
    [InlineData(1, 2, 0, RunMode.Tutorial, false)]
    public void ARunThatLacksASigilGetsASecretRoom(int act, int floorInAct, int sigils, RunMode mode, bool isForced)
    {
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState { Sigils = sigils });

        Assert.Equal(isForced, DungeonService.ParamsFor(null, seed: 1, act, floorInAct, bossFloor: false, mode).ForceSecret);
    }

    [Fact]
    public void TheNextFloorCanBeBuiltFromInsideAnyRoom()
    {
        Build();
        var first = Floor;
        // Subscribed after the first build, so the new floor is built from inside the old room's
        // own event, while the old floor is still at work.
        EventBus.Subscribe<RoomClearedEvent>(_ => Build(seed: 2));

        FightOut(RoomOf(RoomType.Combat));

        Assert.NotSame(first, Floor);
        // Gives the old root time to go. The reference stays non-null, so Exists has to tell
        // whether the object is still there.
        StepSeconds(1);
        Assert.False(first.Root.Exists());
        Assert.True(Floor.Root.Exists());
        Assert.Empty(Warnings);
    }

    [Fact]
    public void OnlyTheLocalHerosHurtsSpoilAFlawlessFight()
    {
        Build();
        var friend = FakeHero.SpawnFriend();
        var cleared = Hear<RoomClearedEvent>();
        // Each round takes the next uncleared combat room, so the floor needs two of them. The
        // friend's hurt leaves NoHit true, the local hero's makes it false.
        foreach (var (hurt, isFlawless) in new[] { (friend, true), (Hero, false) })
        {
            var room = Floor.Rooms.First(room => room.Type == RoomType.Combat && !room.Cleared);
            Visit(room);
            friend.Teleport(Hero.Position);
            hurt.Health.TakeDamage(DamageInfo.Simple(1f, Team.Neutral));
            FightOut(room);

            Assert.Equal(isFlawless, cleared[^1].NoHit);
        }
    }

    /// <summary>
    /// In combat rooms 12 by 12 gives 1.25 and 16 by 14 gives 1.12, while 20 by 10 gives 1, so a
    /// low height does not make up for the width. A handheld or a boss brings a small room back to
    /// 1, but a shop stays at 1.25 at any of these settings.
    /// </summary>
    [Theory]
    [InlineData(12, 12, RoomType.Combat, false, 1.25f)]
    [InlineData(16, 14, RoomType.Combat, false, 1.12f)]
    [InlineData(20, 10, RoomType.Combat, false, 1f)]
    [InlineData(12, 12, RoomType.Combat, true, 1f)]
    [InlineData(12, 12, RoomType.Boss, false, 1f)]
    [InlineData(20, 20, RoomType.Shop, false, 1.25f)]
    [InlineData(20, 20, RoomType.Shop, true, 1.25f)]
    public void TheCameraComesCloserInSmallAndCalmRooms(int width, int height, RoomType type, bool handheld, float zoom)
    {
        Build();
        var room = Floor.Rooms[1];
        (room.Plan.Rect.Width, room.Plan.Rect.Height, room.Plan.Type) = (width, height, type);
        // Content and controller are made after the plan has been changed, and the controller then
        // replaces the old one under the same index, where the service looks rooms up.
        var content = RoomContent.Create(room.Plan, Floor);
        var feet = CellGrid.CellCenter(room.Bounds.X + 5, room.Bounds.Y + 5);
        Floor.ByIndex[room.Index] = RoomController.Create(Floor, room.Plan, content);
        var viewer = new DungeonService.Framing();

        Assert.Equal(zoom, Dungeon.FramingFor(feet, viewer, handheld, out bool isFight));
        Assert.False(isFight);
        // A foe does not make a fight in the moment it spawns; 0.3 seconds later it does. The same
        // viewer is passed each time.
        Enemies.Spawn(ContentDB.Enemies["zombie"], feet, default);
        Dungeon.FramingFor(feet, viewer, handheld, out isFight);
        Assert.False(isFight);
        StepSeconds(0.3);
        Dungeon.FramingFor(feet, viewer, handheld, out isFight);
        Assert.True(isFight);
    }

    [Fact]
    public void AViewMustBeWantedForAWhile()
    {
        var camera = Fake.Register<ICameraRig>();
        Build();
        float[] Told() => [.. camera.CallsOf("SetPlaceZoom").Select(call => (float)call[0]!)];
        Step();
        Assert.Equal([DungeonService.ZoomClose], Told());

        // Wider than 17 cells, because a room 16 wide still gets 1.12 and the test expects exactly
        // 1.
        var large = Floor.Rooms.First(room => room.Bounds.Width > 17 && room.Type == RoomType.Combat);
        var threshold = CellGrid.CellCenter(large.Bounds.X, large.Plan.CenterCell.Y);
        Hero.Teleport(threshold);
        // A tenth of a second in the large room is too short to change the view, and 0.2 seconds
        // further down is enough, so the wait lies between the two.
        StepSeconds(0.1);
        Hero.Teleport(Floor.Plan.Corridors[0].Rect.Center);
        StepSeconds(1);
        Assert.Single(Told());

        Hero.Teleport(threshold);
        StepSeconds(0.2);
        Assert.Equal([DungeonService.ZoomClose, 1f], Told());
    }
}
