/*
 * Runs the arena hazards of different bosses against a faked boss and a real floor. Begin builds
 * the floor and creates the arena, EnterPhase changes what the fake boss answers, and Run or
 * StepUntil then moves arena and scene on together. What happens is read from three places: damage
 * events in m_Hits, warnings recorded by m_Fx, and cell flags in the floor's grid. Begin must come
 * first, since it fills m_Room and m_Arena.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>The hazards of a boss's arena, with a boss that only stands there.</summary>
public sealed class ArenaHazardsTests : FloorTest
{
    private readonly Fake m_Fx;
    private readonly Fake m_Boss;
    private readonly SceneObject m_Body;
    private readonly List<DamageTakenEvent> m_Hits;
    private RoomController m_Room = null!;
    private ArenaHazards m_Arena = null!;

    public ArenaHazardsTests()
    {
        m_Fx = Fake.Register<IFxService>();
        m_Body = new SceneObject("Boss");
        // The fake implements IBoss at run time, which the compiler cannot know, hence the detour
        // through object here and in Begin.
        m_Boss = (Fake)(object)Fake.Of<IBoss>();
        m_Boss.Answers("SceneObject", m_Body).Answers("Transform", m_Body.Transform)
            .Answers("PhaseCount", 3).Answers("IsAlive", true).Answers("Phase", 0);
        Fake.Register<IBossService>().Answers("Active", m_Boss);
        m_Hits = Hear<DamageTakenEvent>();
        // With a million health the hero outlives the hits, so a test can go on counting them.
        Hero.Health.Setup(Team.Player, 1e6f);
    }

    /// <summary>
    /// Read from the grid anew at each use; a test that compares two moments has to keep a copy of
    /// the first.
    /// </summary>
    private IEnumerable<Vector2Int> Pits => m_Room.Bounds.Cells().Where(cell => Floor.Grid.Has(cell.X, cell.Y, CellFlags.Pit));

    /// <summary>Whatever runs at that moment, the room is as it was before the fight.</summary>
    [Theory]
    [InlineData("osric", 1f)]
    [InlineData("osric", 4f)]
    [InlineData("rotfather", 4.2f)]
    [InlineData("rotfather", 8f)]
    [InlineData("vharzul", 5f)]
    [InlineData("caedric", 7f)]
    [InlineData("nhalgor", 2f)]
    [InlineData("nhalgor", 8f)]
    public void NothingStaysBehindWhenTheFightEnds(string boss, float after)
    {
        List<(SceneObject Mark, double Until)> warnings = [];
        // The arena receives a real object as its mark, so the test can see whether it is put out.
        // The third argument is how long the warning lasts.
        m_Fx.Does("TelegraphCircle", call =>
        {
            warnings.Add((new SceneObject("Mark"), Clock.PreciseTime + (float)call[2]!));
            return warnings[^1].Mark;
        });
        Begin(boss);
        var before = Flags();
        EnterPhase(2);
        Run(after);

        m_Boss.Answers("IsAlive", false);
        // Marks whose time was up when the boss died, or within a tenth of a second of it, are
        // left out. Only warnings cut short by the end of the fight must have been switched off.
        warnings.RemoveAll(warning => warning.Until <= Clock.PreciseTime + 0.1);
        Run(2.1);

        Assert.All(warnings, warning => Assert.False(warning.Mark.Active));
        Assert.True(m_Arena.Done);
        Assert.Equal(before, Flags());
        Step();
        Assert.Empty(m_Arena.Root.Children.ToArray());
    }

    [Fact]
    public void TheEdgeBreaksRingByRingButLeavesTheMiddleAndTheDoors()
    {
        Begin("nhalgor");
        Run(10);
        Assert.Empty(Pits);

        EnterPhase(1);
        // The phase alone opens no pit: 1.1 seconds in, the floor is still whole, and after 5.1
        // seconds the first ring is gone.
        Run(1.1);
        Assert.Empty(Pits);
        Run(4);
        var first = Pits.ToHashSet();
        EnterPhase(2);
        Run(5);

        Assert.NotEmpty(first);
        // The second ring adds to the first, so no pit may have closed in between.
        Assert.True(first.IsProperSubsetOf(Pits.ToHashSet()));
        Assert.True(Pits.Count() <= 0.35f * m_Arena.Cells.Count);
        Assert.All(Pits, cell => Assert.True(Vector2.Distance(CellGrid.CellCenter(cell), m_Arena.Center) >= 6f));
        Assert.All(m_Room.Plan.Doorways, door =>
            Assert.DoesNotContain(Pits, cell => Vector2.Distance(CellGrid.CellCenter(cell), door.WorldCenter) < 2f));
    }

    [Fact]
    public void InAnOrdinaryRoomTheEdgeComesBackByItselfAndCanFallAgain()
    {
        Begin("osric");
        // CreateForRoom may return null, depending on the seed. The first of 50 seeds that gives
        // an arena is used, and First throws if none does.
        var arena = Enumerable.Range(1, 50)
            .Select(seed => ArenaHazards.CreateForRoom(Floor, m_Room.Plan, m_Room.SceneObject, new Rng(seed))).First(arena => arena is not null)!;
        var edge = new EdgeCrumbleEvent();
        edge.Bind(arena);
        edge.OnFightStarted();
        for (int round = 0; round < 2; round++)
        {
            edge.Start();
            RunEdge(6);
            Assert.NotEmpty(Pits);
            Assert.True(edge.Busy);

            RunEdge(6);
            Assert.Empty(Pits);
            Assert.False(edge.Busy);
        }

        // Ticks the event alone, so the arena made by Begin stands still. A round takes twelve
        // seconds: after six there are pits, after twelve the floor is back and the event is free
        // to start again.
        void RunEdge(int seconds)
        {
            for (int left = 60 * seconds; left > 0; left--)
                edge.Tick(1f / 60f);
        }
    }

    /// <summary>
    /// The first number is the act, the second the phase counted from 0. Infinity means that no
    /// ring comes within the 25 seconds that are waited.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 2.3f)]
    [InlineData(1, 0, float.PositiveInfinity)]
    [InlineData(4, 0, 20.3f)]
    public void TheFirstHazardWaitsForTheSecondPhaseUnlessTheActIsLate(int act, int phase, float startsAfter)
    {
        Begin("caedric", act);
        EnterPhase(phase);

        double waited = 0;
        for (; !IsRing && waited < 25; waited += 0.1)
            Run(0.1);

        // The wait is measured in steps of 0.1 seconds, hence the tolerance. Infinity is cut to
        // 25, where the loop gives up.
        Assert.Equal(MathF.Min(25f, startsAfter), waited, 0.3);
    }

    [Fact]
    public void AStandingHeroIsHitByWhatFallsAndADashingOneIsNot()
    {
        Begin("osric");
        EnterPhase(1);
        StepUntil(() => Telegraphs().Any());
        Assert.Equal(Hero.Position, Telegraphs().First());
        Assert.Empty(m_Hits);

        Run(1.2);
        Assert.NotEmpty(m_Hits);

        m_Hits.Clear();
        Hero.IsDashing = true;
        Run(3);
        Assert.Empty(m_Hits);

        IEnumerable<Vector2> Telegraphs() => m_Fx.CallsOf("TelegraphCircle").Select(call => (Vector2)call[0]!);
    }

    /// <summary>The flames stand for a moment and move only then.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(1f)]
    public void EachWallOfFireTriesOnce(float dodge)
    {
        Hero.Stats.SetBase(StatType.MaxHealth, 1e6f);
        Hero.Stats.SetBase(StatType.DodgeChance, dodge);
        // Without a pause after a hit, flames that struck on every tick would flood m_Hits. The
        // count has to stay at one or two for either chance to dodge.
        Hero.Health.BindStats(Hero.Stats, invulnerabilityOnHit: 0f);
        Begin("vharzul");
        EnterPhase(1);
        StepUntil(() => m_Fx.CallsOf("TelegraphLine").Any());
        Run(1.4);
        Assert.Empty(m_Hits);

        Run(10);
        Assert.InRange(m_Hits.Count, 1, 2);
        Assert.All(m_Hits, hit => Assert.Equal(StatusType.Burn, hit.Info.Status));
    }

    [Fact]
    public void WhereTheWarningOfBothWallsOfFireHasAGapNothingBurns()
    {
        Begin("vharzul");
        EnterPhase(1);
        StepUntil(() => Lines().Length == 4);
        var lines = Lines();
        Hero.Teleport(new((lines[2].End.X + lines[3].Start.X) / 2f, (lines[0].End.Y + lines[1].Start.Y) / 2f));
        Run(7);
        Assert.Empty(m_Hits);

        (Vector2 Start, Vector2 End)[] Lines() =>
            [.. m_Fx.CallsOf("TelegraphLine").Select(static call => ((Vector2)call[0]!, (Vector2)call[0]! + (float)call[2]! * (Vector2)call[1]!))];
    }

    [Fact]
    public void APoolOfVenomIsTheBosssDeedAndDries()
    {
        Begin("rotfather");
        EnterPhase(1);
        StepUntil(() => Venom().Any());
        var first = Venom().First();
        Hero.Teleport(CellGrid.CellCenter(first));
        Run(0.5);
        Assert.Same(m_Body, m_Hits[^1].Info.Source);

        // The hero leaves the pool. Only the first cell is checked after twelve seconds, as other
        // pools may have come since.
        Hero.Teleport(m_Room.Center + new Vector2(0f, 6f));
        Run(12);
        Assert.DoesNotContain(first, Venom());

        IEnumerable<Vector2Int> Venom() => m_Room.Bounds.Cells().Where(cell => Floor.Grid.Has(cell.X, cell.Y, CellFlags.Poison));
    }

    [Fact]
    public void TheRingHurtsOnlyOutside()
    {
        Begin("caedric");
        Hero.Teleport(m_Arena.Center);
        EnterPhase(1);
        StepUntil(() => IsRing);
        Run(6);
        Assert.Empty(m_Hits);

        Hero.Teleport(m_Arena.Center + new Vector2(5f, 0f));
        Run(1.9);
        // Four hits in 1.9 seconds fit one at once and one more after each half second.
        Assert.Equal(4, m_Hits.Count);
    }

    private bool IsRing => m_Arena.Root.Children.ToArray().Any(child => child.Name == "Ring");

    private void Begin(string boss, int act = 1)
    {
        Build(act: act, bossFloor: true);
        m_Room = RoomOf(RoomType.Boss);
        m_Body.Transform.Position = m_Room.Center;
        m_Boss.Answers("Def", ContentDB.Bosses[boss]);
        m_Arena = ArenaHazards.Create((IBoss)(object)m_Boss, Floor, m_Room.Plan, m_Room.SceneObject, new Rng(1))!;
        Hero.Teleport(m_Room.Center + new Vector2(0f, -4f));
        // With the RoomController switched off, the arena is driven by Run alone.
        m_Room.Enabled = false;
    }

    private void EnterPhase(int phase) => m_Boss.Answers("Phase", phase);

    /// <summary>
    /// Time passes in ticks of a sixtieth, the arena before the scene. Rounding keeps the count
    /// whole: 0.1 seconds are 6 ticks, 1.2 seconds 72.
    /// </summary>
    private void Run(double seconds)
    {
        for (int left = (int)Math.Round(60 * seconds); left > 0; left--)
        {
            m_Arena.Tick(1f / 60f);
            Step();
        }
    }

    private void StepUntil(Func<bool> condition)
    {
        // The condition is tested before time passes, so one that already holds costs no tick.
        // After 600 ticks, ten seconds, the test fails.
        for (int left = 600; !condition(); left--)
        {
            Assert.True(left > 0, "It never happens.");
            Run(1.0 / 60);
        }
    }

    private List<CellFlags> Flags() => [.. m_Room.Bounds.Cells().Select(cell => Floor.Grid.Flags(cell.X, cell.Y))];
}
