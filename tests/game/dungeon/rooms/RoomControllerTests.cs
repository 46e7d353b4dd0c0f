/*
 * Exercises a combat room's doors, the pulling in of heroes left outside, its choice of free spots
 * and its memory use during a fight. The constructor builds a floor and keeps its combat room in
 * m_Room, so each test starts with that room's doors open. Tests either shut the doors directly or
 * let a hero's presence start the fight, then step the game and read the grid flags, the physics
 * and the hero positions. Grid and physics are checked side by side because a shut door has to
 * show up in both.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class RoomControllerTests : FloorTest
{
    private readonly RoomController m_Room;

    public RoomControllerTests()
    {
        Build();
        m_Room = RoomOf(RoomType.Combat);
    }

    /// <summary>
    /// Evaluated anew on each use, straight from the plan, so it names the same cells whether the
    /// doors are open or shut.
    /// </summary>
    private IEnumerable<Vector2Int> DoorCells => m_Room.Plan.Doorways.SelectMany(door => door.Cells.Cells());

    [Fact]
    public void ShutDoorsBlockTheirDoorwaysAndNothingElse()
    {
        int Gates() => Floor.Grid.Bounds.Cells().Count(cell => Floor.Grid.Has(cell.X, cell.Y, CellFlags.Gate));
        bool IsBlocked(Vector2Int cell) => Physics.AnyInCircle(CellGrid.CellCenter(cell), 0.4f, Layers.Mask(Layers.Walls));
        // With the doors open no probe may hit a wall. This also proves that the 0.4 radius
        // doesn't reach the walls beside a doorway, so a later hit comes from the door itself.
        Assert.DoesNotContain(DoorCells, IsBlocked);

        m_Room.CloseDoors();
        Assert.All(DoorCells, cell => Assert.True(IsBlocked(cell) && !Floor.Grid.IsWalkable(cell.X, cell.Y)));
        // Gates are counted over the whole grid, so a flag set on a cell outside the doorways
        // would make the totals differ.
        Assert.Equal(DoorCells.Count(), Gates());

        m_Room.OpenDoors();
        Hero.Teleport(Floor.Rooms[0].Center);
        StepSeconds(0.3);
        Assert.DoesNotContain(DoorCells, IsBlocked);
        Assert.Equal(0, Gates());
        Assert.DoesNotContain(AllBars(), bar => bar.Enabled);
    }

    [Fact]
    public void ARoomWithoutDoorsHoldsNobody()
    {
        var quiet = Floor.Rooms.First(room => room.Type is not (RoomType.Combat or RoomType.Elite or RoomType.Challenge));

        quiet.CloseDoors();
        Step();

        Assert.False(quiet.DoorsClosed);
        // The hero must still be in the start room: a room that can't hold anybody must not pull
        // anybody in either.
        Assert.Equal(Floor.Plan.StartRoom, ((RoomController)Dungeon.CurrentRoom!).Index);
    }

    /// <summary>
    /// The tolerance ends between 0.4 and 0.5 outside the left edge. With an edge at x = 10, a hero
    /// at 9.6 is left alone and one at 9.5 is put back at least 1 inside.
    /// </summary>
    [Theory]
    [InlineData(-0.4f, false)]
    [InlineData(-0.5f, true)]
    public void AHeroWhoGetsOutIsBroughtBack(float inset, bool isBroughtBack)
    {
        // The doors shut before the heroes are moved, because shutting them pulls in whoever is
        // outside at that moment, and here the later check is wanted.
        m_Room.CloseDoors();
        var outside = new Vector2(m_Room.Bounds.XMin + inset, m_Room.Center.Y);
        Hero.Teleport(outside);
        var friend = FakeHero.SpawnFriend(outside);

        Step();

        Assert.All([Hero, friend], hero =>
        {
            Assert.Equal(isBroughtBack, hero.Position != outside);
            Assert.Equal(isBroughtBack, m_Room.ContainsInterior(hero.Position, 1f));
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyIsLockedOutWhoeverShutsTheDoors(bool isFriendsTurn)
    {
        Party.Friend.IsOnline = true;
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        var friend = FakeHero.SpawnFriend(m_Room.Center);
        var (inside, outside) = isFriendsTurn ? (friend, Hero) : (Hero, friend);
        inside.Teleport(m_Room.FreeSpotNear(m_Room.Center, orOn: true));
        outside.Teleport(Floor.Plan.Corridors[0].Rect.Center);

        // Act makes the hero inside the acting one while the doors shut, so the other is the one
        // to be fetched.
        using (Party.Act(inside))
            m_Room.CloseDoors();

        float apart = Vector2.Distance(inside.Position, outside.Position);
        // Near enough to fight together, yet not on the same spot.
        Assert.InRange(apart, 0.9f, 6f);
        Assert.True(outside.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy)).Ignored, "whoever is pulled in has a moment of grace");
        // The toast goes to the hero who is moved: the guest's screen gets one when the host shuts
        // the doors, and none when the guest does.
        Assert.Equal(isFriendsTurn ? 0 : 1, ((Fake)guest).CallsOf("ShowToast").Count());
    }

    [Fact]
    public void TheHostFollowsTheFriendIntoAFight()
    {
        var friend = FakeHero.SpawnFriend(m_Room.FreeSpotNear(m_Room.Center, orOn: true));

        // Nobody calls CloseDoors here; the friend's presence alone has to start the fight within
        // two steps.
        Step(2);

        Assert.True(m_Room.DoorsClosed);
        Assert.True(m_Room.ContainsInterior(Hero.Position, 1f));
        Assert.NotEqual(friend.Position, Hero.Position);
    }

    [Fact]
    public void SpotsAreFreeOrTheMiddleOfARoomWithoutAny()
    {
        var rng = new Rng(3);
        for (int i = 0; i < 200; i++)
        {
            var (x, y) = CellGrid.WorldToCell(m_Room.RandomFloorPoint(rng, marginTiles: 2f));
            Assert.True(Floor.Grid.IsSpawnable(x, y) && m_Room.Bounds.Contains(x, y));
        }

        Assert.True(Vector2.Distance(m_Room.RandomPointAway(rng, m_Room.Center, 4.5f, 1f), m_Room.Center) >= 4.5f);
        // Once all cells of the room are blocked, the search has nothing to find and falls back to
        // the centre.
        Floor.Grid.FlagRect(m_Room.Bounds, CellFlags.Blocked);
        Assert.Equal(m_Room.Center, m_Room.FreeSpotNear(m_Room.Center, orOn: false));
    }

    [Fact]
    public void AFightAllocatesNothing()
    {
        Visit(m_Room);
        StepSeconds(3);
        // The enemies are switched off so that only the room's own work is measured, and the next
        // line makes sure the fight is still on.
        Enemies.SceneObject.Active = false;
        Assert.True(m_Room.InCombat);

        Assert.Equal(0, Allocation.Of(() => Step()));
    }

    private List<SpriteRenderer> AllBars()
    {
        List<SpriteRenderer> found = [];
        m_Room.SceneObject.GetAllInChildren(found);
        return found.FindAll(renderer => renderer.SceneObject.Parent!.Name == "Bars");
    }
}
