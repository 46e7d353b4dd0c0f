/*
 * Lays hazards of a chosen kind around the middle of the start room and checks whom they hurt,
 * drop, move or spare. Lay writes the flags into the grid and replaces the floor's hazard field,
 * so m_Field is only valid after it, and tests that need no patch use Floor.Hazards directly.
 * Damage is read from the recorded DamageTakenEvents through Lost, which counts only blows flagged
 * as hazards. SetDrop and SetPool change the ground during a test, as a fight does.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Tests;

public sealed class HazardFieldTests : FloorTest
{
    /// <summary>
    /// These are readings of the clock, not waits after Lay, because StepUntil compares them with
    /// Clock.PreciseTime.
    /// </summary>
    private const float SpikesUpAt = 2.05f;
    private const float VentsBurstAt = 3.2f;

    private readonly RoomController m_Room;
    private readonly List<DamageTakenEvent> m_Hits;
    private HazardField m_Field = null!;

    /// <summary>
    /// xUnit makes a new instance for each case, so every case starts with its own floor and an
    /// empty list of hits.
    /// </summary>
    public HazardFieldTests()
    {
        Build();
        m_Room = RoomOf(RoomType.Start);
        m_Hits = Hear<DamageTakenEvent>();
    }

    private Vector2 Middle => m_Room.Center;

    [Theory]
    [InlineData(HazardKind.Spikes, SpikesUpAt, 3.2f, 9f, StatusType.None)]
    [InlineData(HazardKind.Fire, VentsBurstAt, 4.2f, 8f, StatusType.Burn)]
    public void ATrapStrikesEveryoneOnItOnceEachTimeItComesUp(HazardKind kind, float upAt, float period, float damage, StatusType status)
    {
        Lay(kind);
        var friend = FakeHero.SpawnFriend(Middle);
        var foe = SpawnFoe("skeleton", Middle);
        Hero.Teleport(Middle);

        StepUntil(upAt - 0.1);
        // Spikes are still harmless at 1.95 and have struck once by 3.2, for 9. By 6.4 they have
        // struck twice, for 18.
        Assert.Equal(0f, Lost(Hero));
        StepUntil(period);
        Assert.Equal(damage, Lost(Hero), 3);
        Assert.Equal(damage, Lost(friend), 3);
        // Foes take half as much again: 13.5 from spikes and 12 from fire.
        Assert.Equal(1.5f * damage, m_Hits.First(hit => hit.Target == foe).Info.Amount, 3);
        Assert.Equal(status, m_Hits.Last(hit => hit.Info.Has(DamageFlags.Hazard)).Info.Status);

        StepUntil(2 * period);
        Assert.Equal(2f * damage, Lost(Hero), 3);
    }

    /// <summary>The more, the harder the run's enemies hit.</summary>
    [Theory]
    [InlineData(HazardKind.Lava, 12f)]
    [InlineData(HazardKind.Poison, 5f)]
    [InlineData(HazardKind.Thorns, 7f)]
    public void APoolHurtsAtOnceAndThenAgainAndAgain(HazardKind kind, float damage)
    {
        // The expected damages hold with this multiplier of 2 in force, so they are not the
        // amounts for a run without one.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("EnemyDamageMultiplier", 2f);
        Lay(kind);
        Hero.Teleport(Middle);

        Step();
        // The first blow falls in the very first step, and two more within the next 0.95 seconds:
        // lava takes 12, then 36 in all.
        Assert.Equal(damage, Lost(Hero), 3);
        StepSeconds(0.95);
        Assert.Equal(3f * damage, Lost(Hero), 3);
    }

    [Fact]
    public void PoolsThatTouchAreOne()
    {
        // The same twelve cells are laid once as one patch and once as two halves. Equal glow
        // tiles mean that no edge is drawn along the seam.
        var cells = Cells(4);
        Lay(HazardKind.Poison, cells);
        var whole = Drawn();

        int middle = cells[0].X + 2;
        Lay(HazardKind.Poison, cells.FindAll(cell => cell.X < middle), cells.FindAll(cell => cell.X >= middle));
        Assert.Equal(whole, Drawn());

        List<Tile?> Drawn() => cells.ConvertAll(Floor.Painter.Glow.GetTile);
    }

    [Fact]
    public void ADashCarriesAHeroOverEverything()
    {
        Hero.IsDashing = true;
        foreach (var kind in Enum.GetValues<HazardKind>())
        {
            Lay(kind);
            Hero.Teleport(Middle);
            // Five seconds outlast the full cycle of spikes (3.2) and of fire (4.2), so a trap
            // cannot pass the test merely by being down.
            StepSeconds(5);
            Assert.Equal(Middle, Hero.Position);
            Assert.Equal(0f, Lost(Hero));
        }
    }

    /// <summary>No armour softens the fall.</summary>
    [Theory]
    [InlineData(100f, 12f)]
    [InlineData(20f, 4f)]
    public void WhoFallsComesBackWhereItStoodSafelyAndPays(float maxHealth, float price)
    {
        // ResetFull has to follow, so that health matches the new maximum. The price is no fixed
        // share: 12 of 100, but 4 of 20. With half of all damage reduced it still stays 12, not 6.
        Hero.Stats.SetBase(Stats.StatType.MaxHealth, maxHealth);
        Hero.Stats.SetBase(Stats.StatType.DamageReduction, 0.5f);
        Hero.Health.ResetFull();
        Lay(HazardKind.Pit);
        int falls = 0;
        // Has to come after Lay, which puts a new field in place of the old one.
        m_Field.Fell += () => falls++;
        var safe = Middle + new Vector2(-3f, 0.3f);
        Hero.Teleport(safe);
        // The field needs a step with the hero on firm ground to know where to bring it back.
        Step();

        Hero.Teleport(Middle);
        // At 0.2 seconds the fall is under way, with the controls locked and the figure shrinking.
        // By 0.5 seconds it is over, and place, scale and controls are restored.
        StepSeconds(0.2);
        Assert.True(Hero.ControlsLocked);
        Assert.True(Hero.VisualRoot.Transform.LocalScale.X < 0.8f);

        StepSeconds(0.3);
        Assert.Equal(safe, Hero.Position);
        Assert.Equal(Vector2.One, Hero.VisualRoot.Transform.LocalScale);
        Assert.False(Hero.ControlsLocked);
        Assert.Equal(price, Lost(Hero), 3);
        Assert.True(Hero.Health.IsInvulnerable);
        Assert.Equal(1, falls);
    }

    /// <summary>What somebody does with the stick with which they have run into the pit to their right.</summary>
    [Theory]
    [InlineData("holds it", 1f, 0f, false)]
    [InlineData("trembles", 0.9f, 0.3f, false)]
    [InlineData("goes around the pit", 0.7f, 0.7f, true)]
    [InlineData("goes away", -1f, 0f, true)]
    [InlineData("lets go and tries again", 1f, 0f, true)]
    [InlineData("dashes", 1f, 0f, true)]
    [InlineData("charges", 1f, 0f, true)]
    public void WhoeverHoldsOnThroughAFallFirstSeesWhereTheyStand(string deed, float x, float y, bool goes)
    {
        // The lambda reads the variable at each call, so assigning to wish later steers the hero.
        var wish = new PlayerIntent { Move = Vector2.Right };
        Fake.Register<IInputService>().Does("Intent", _ => wish);
        Lay(HazardKind.Pit);
        // A real hero instead of the fake one, because here the stick has to move it. It walks
        // into the pit by itself from three units to the left.
        var hero = new PlayerFactory().Spawn("knight", Middle + new Vector2(-3f, 0.3f), new RunState());
        StepUntil(() => hero.ControlsLocked);
        StepUntil(() => !hero.ControlsLocked);
        var back = hero.Position;
        if (deed == "lets go and tries again")
        {
            // Two steps with the stick released are enough: the same push to the right that is
            // ignored when held on now counts as a new one.
            wish = default;
            Step(2);
        }

        // Trembling turns the stick about 18 degrees and is still ignored, while going around
        // turns it 45 degrees and moves the hero. A dash or being carried gets through even in the
        // old direction.
        wish = new PlayerIntent { Move = new Vector2(x, y), DashPressed = deed == "dashes" };
        hero.IsCarried = deed == "charges";
        StepSeconds(0.25);
        Assert.Equal(goes, Vector2.Distance(back, hero.Position) > 0.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFloorsEndLetsGoOfAFallingHeroAndOfNothingElse(bool isLockedByOthers)
    {
        Lay(HazardKind.Pit);
        Hero.ControlsLocked = isLockedByOthers;
        Hero.Teleport(Middle);
        // Leaves the hero in the middle of its fall when the floor is cleared.
        StepSeconds(0.2);

        Dungeon.ClearFloor();
        Assert.Equal(Vector2.One, Hero.VisualRoot.Transform.LocalScale);
        // The field may lift only the lock it has set itself; one that was there before the fall
        // has to survive.
        Assert.Equal(isLockedByOthers, Hero.ControlsLocked);

        Hero.ControlsLocked = true;
        Step(2);
        Assert.True(Hero.ControlsLocked, "The old floor has undone what came after it.");
    }

    [Fact]
    public void NobodyFallsOutOfAShutRoom()
    {
        var room = RoomOf(RoomType.Combat);
        // Makes the start room the last place where the hero stood. Bringing it back there would
        // put it outside the shut room.
        Step();
        Hero.Teleport(room.Center);
        room.CloseDoors();
        // Leaves a rim three cells wide along the walls as the only ground to return to.
        Floor.Hazards!.SetDrop([.. room.Bounds.Grown(-3).Cells()], drop: true, liquid: false);

        StepSeconds(0.6);

        Assert.True(room.ContainsInterior(Hero.Position, 0.3f));
        Assert.False(Floor.Grid.Has((int)Hero.Position.X, (int)Hero.Position.Y, CellFlags.Pit));
    }

    [Fact]
    public void ACandleFallsWithItsFloorAndComesBackWithIt()
    {
        var cells = Cells(3);
        // The second candle stands one cell below the first, just outside the cells that drop.
        var (falls, stays) = (Candle(cells[0]), Candle(cells[0] + new Vector2Int(0, -1)));

        m_Room.Floor.Hazards!.SetDrop(cells, drop: true, liquid: false);
        // The prop is switched off and not destroyed, so the same object can come back with the
        // floor.
        Assert.False(falls.Active);
        Assert.True(stays.Active);

        m_Room.Floor.Hazards.SetDrop(cells, drop: false, liquid: false);
        Assert.True(falls.Active);

        SceneObject Candle(Vector2Int cell) => new("Candle", m_Room.Floor.PropsRoot, CellGrid.CellCenter(cell));
    }

    /// <summary>As by the wall of a lord whose floor breaks away from its edges.</summary>
    [Fact]
    public void WhoeverLiesWhereTheFloorGoesStaysInReachOfWhoeverHelps()
    {
        var friend = FakeHero.SpawnFriend(Middle);
        Hero.Teleport(Middle + new Vector2(4f, 0f));
        Step();
        friend.Health.Kill();
        // Five columns reach from one cell left of the middle to three right of it. The friend's
        // place goes, while the hero, four to the right, keeps its ground.
        m_Room.Floor.Hazards!.SetDrop(Cells(5), drop: true, liquid: true);

        StepSeconds(0.1);

        var lies = CellGrid.WorldToCell(friend.Position);
        Assert.False(Floor.Grid.Has(lies.X, lies.Y, CellFlags.Pit));
        Assert.InRange(Vector2.Distance(friend.Position, Middle), 0f, 5f);
    }

    /// <summary>Also when the other had fetched the friend to that place. Between spikes one can stand.</summary>
    [Theory]
    [InlineData(HazardKind.Lava, 4f, 1f)]
    [InlineData(HazardKind.Poison, 4f, 1f)]
    [InlineData(HazardKind.Thorns, 4f, 1f)]
    [InlineData(HazardKind.Lava, 13f, 1f)]
    [InlineData(HazardKind.Spikes, 4f, 0f)]
    public void NobodyHasToStandInAPoolToHelpWhoeverHasDiedInIt(HazardKind kind, float cameFrom, float least)
    {
        Lay(kind);
        var friend = FakeHero.SpawnFriend(Middle + cameFrom * Vector2.Left);
        Hero.Teleport(Middle + new Vector2(4f, 0f));
        // Lets the friend be seen at the place it came from. From 13 units away that place is out
        // of reach, so the friend has to end up within 4.5 units of the pool's middle instead.
        Step();
        friend.Teleport(Middle);
        friend.Health.Kill();
        StepSeconds(0.1);

        // Spikes are the one case with a least distance of 0: the friend may stay on them, and its
        // place still counts as harmful.
        Assert.Equal(least == 0f, Dungeon.IsHarmful(friend.Position));
        Assert.InRange(Vector2.Distance(friend.Position, Middle), least, 4.5f);
    }

    /// <summary>As where the floor falls behind the hero, and pillars are all that is left.</summary>
    [Fact]
    public void NobodyComesBackIntoTheHole()
    {
        var pillar = CellGrid.WorldToCell(Middle) + new Vector2Int(1, 2);
        Step();
        Hero.Teleport(Middle);
        // The last place where the hero stood is now the middle, which is about to drop as well,
        // so it cannot serve for the return.
        Step();
        m_Room.Floor.Hazards!.SetDrop([.. RectInt.Around(pillar, 9).Cells().Where(cell => cell != pillar)], drop: true, liquid: false);

        StepSeconds(3);

        Assert.Equal(pillar, CellGrid.WorldToCell(Hero.Position));
        // The price of exactly one fall: a return into the hole would have cost 12 again within
        // the three seconds.
        Assert.Equal(12f, Lost(Hero), 3);
    }

    [Theory]
    [InlineData(HazardKind.Lava, true)]
    [InlineData(HazardKind.Poison, true)]
    [InlineData(HazardKind.Spikes, true)]
    [InlineData(HazardKind.Pit, true)]
    [InlineData(HazardKind.Ice, false)]
    public void WhoeverJoinsAHeroInHarmStandsBesideIt(HazardKind kind, bool isHarmful)
    {
        Lay(kind);
        Hero.Health.InvulnerableLocks++;
        // Only the dash keeps the hero from falling into the pit, and the lock on its health keeps
        // the other kinds from hurting it.
        Hero.IsDashing = kind == HazardKind.Pit;
        Hero.Teleport(Middle + new Vector2(-4f, 0f));
        Step();
        Hero.Teleport(Middle);
        Step();

        Assert.Equal(isHarmful, Dungeon.IsHarmful(Middle));
        // Holds for ice too, where the middle itself is harmless.
        Assert.False(Dungeon.IsHarmful(Dungeon.SafeGroundNear(Middle)));
    }

    [Fact]
    public void OnlyWhatFliesCrossesAPit()
    {
        Lay(HazardKind.Pit);
        var walker = SpawnFoe("skeleton", Middle);
        var flier = SpawnFoe(ContentDB.Enemies.All.First(def => def.Flying).Id, Middle);

        StepSeconds(0.3);

        // A foe dies in a pit, whereas a hero is brought back.
        Assert.False(walker.IsAlive);
        Assert.True(flier.IsAlive);
    }

    [Fact]
    public void AWallBesideAPitBearsNobody()
    {
        var (x, y) = (m_Room.Bounds.XMin, m_Room.Bounds.YMin);
        Lay(HazardKind.Pit, [.. new RectInt(x, y, 3, 3).Cells()]);
        var corner = new Vector2(x, y);
        // The pit fills the lowest corner of the room. Right beside a wall, at 0.02, one is still
        // over it, but 0.1 from the edge towards open floor (2.9 of 3) one still finds a hold.
        Assert.True(m_Field.IsInsidePit(corner + new Vector2(1.5f, 0.02f)));
        Assert.True(m_Field.IsInsidePit(corner + new Vector2(0.02f, 1.5f)));
        Assert.False(m_Field.IsInsidePit(corner + new Vector2(2.9f, 0.02f)));
        Assert.False(m_Field.IsInsidePit(corner + new Vector2(5f, 0.02f)));
    }

    [Fact]
    public void WhatAFightTakesAwayComesBackAsItWas()
    {
        Lay(HazardKind.Pit, width: 2);
        var cells = Cells(width: 4);
        var before = cells.ConvertAll(Look);

        // The pit covers two of the four columns. Lava fills only the other two, because a cell
        // that is already a pit stays one.
        m_Field.SetPool(cells, HazardKind.Lava, on: true);
        Assert.Equal([CellFlags.Pit, CellFlags.Lava], cells.ConvertAll(FlagsAt).Distinct());
        m_Field.SetDrop(cells, drop: true, liquid: true);
        Assert.All(cells, cell => Assert.True(Floor.Grid.Has(cell.X, cell.Y, CellFlags.Pit)));
        // Taking the drop back has to restore the lava and the laid pit, not bare floor, so each
        // cell must remember what lay under the drop.
        m_Field.SetDrop(cells, drop: false, liquid: true);
        Assert.Equal([CellFlags.Pit, CellFlags.Lava], cells.ConvertAll(FlagsAt).Distinct());
        m_Field.SetPool(cells, HazardKind.Lava, on: false);

        Assert.Equal(before, cells.ConvertAll(Look));
        // Spikes are no pool, so this call leaves flags and tiles untouched.
        m_Field.SetPool(cells, HazardKind.Spikes, on: true);
        Assert.Equal(before, cells.ConvertAll(Look));
    }

    [Fact]
    public void AFrameOnAFloorFullOfHazardsMakesNoGarbage()
    {
        foreach (var kind in Enum.GetValues<HazardKind>())
            Lay(kind);
        SpawnFoe("skeleton", Middle + new Vector2(5f, 0f)).InvulnerableLocks++;
        Hero.Health.InvulnerableLocks++;
        Hero.IsDashing = true;
        Hero.Teleport(Middle);
        // Runs once unmeasured, so that what is allocated only at first use does not count. The
        // locks and the dash keep hero and foe alive and in place meanwhile.
        StepSeconds(5);

        Assert.Equal(0, Allocation.Of(() => StepSeconds(5)));
    }

    /// <summary>What hazards have taken from the hero, whatever else has hit it.</summary>
    private float Lost(FakeHero hero) =>
        m_Hits.Where(hit => hit.Target == hero.Health && hit.Info.Has(DamageFlags.Hazard)).Sum(hit => hit.Result.Total);

    /// <summary>
    /// The mask drops flags that are not hazards, so cells can be compared by hazard alone.
    /// </summary>
    private CellFlags FlagsAt(Vector2Int cell) => Floor.Grid.Flags(cell.X, cell.Y) & CellFlags.AnyHazard;

    private (CellFlags, Tile?, Tile?) Look(Vector2Int cell) =>
        (Floor.Grid.Flags(cell.X, cell.Y), Floor.Painter.Hazards.GetTile(cell), Floor.Painter.Glow.GetTile(cell));

    private List<Vector2Int> Cells(int width)
    {
        // The area starts one cell left of and below the middle and is three high. Width 3 is
        // therefore centred, and a greater width grows only to the right: width 5 covers -1 to 3.
        var corner = CellGrid.WorldToCell(Middle) - new Vector2Int(1, 1);
        return [.. new RectInt(corner.X, corner.Y, width, 3).Cells()];
    }

    /// <summary>Around the middle of the first room, where nothing else is.</summary>
    private void Lay(HazardKind kind, int width = 3) => Lay(kind, Cells(width));

    private void Lay(HazardKind kind, params List<Vector2Int>[] pools)
    {
        var patches = new List<HazardPatch>();
        foreach (var pool in pools)
        {
            patches.Add(new HazardPatch { Kind = kind });
            patches[^1].Cells.AddRange(pool);
        }

        foreach (var cell in pools.SelectMany(static pool => pool))
        {
            // Old hazard and reserve flags go first, or a cell laid twice would carry both kinds.
            Floor.Grid.RemoveFlags(cell.X, cell.Y, CellFlags.AnyHazard | CellFlags.Reserved);
            Floor.Grid.AddFlags(cell.X, cell.Y, HazardPatch.FlagOf(kind));
        }

        var root = new SceneObject("Hazards", Floor.Root);
        Floor.Hazards!.SceneObject.Destroy();
        // Floor and test must share the new field, and it needs its floor set before Build.
        Floor.Hazards = m_Field = root.Add<HazardField>();
        m_Field.Floor = Floor;
        m_Field.Build(Floor.Grid, Floor.Theme, Floor.Painter, patches, Middle);
    }

    private Health SpawnFoe(string id, Vector2 at) => Enemies.Spawn(ContentDB.Enemies[id], at, default)!.Health;

    private void StepUntil(double time)
    {
        while (Clock.PreciseTime < time)
            Step();
    }
}
