/*
 * Checks how a run begins, moves from floor to floor, is saved on arrival and is taken up again.
 * Tests start or resume a run through the base class and then use TakeExit, or call AdvanceFloor
 * and step the time themselves to look into the transition. The fakes for dungeon, heroes, UI and
 * game flow record their calls, and a test can make them fail or hold back a callback. Many checks
 * compare three things that must agree: the live run, the seeds asked of the dungeon and the text
 * in the profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RunFloorTests : RunTest
{
    /// <summary>
    /// Reads the second argument of the recorded BuildFloor calls anew at each use. Calls that
    /// threw are included, so failed seeds show up as well.
    /// </summary>
    private IEnumerable<int> BuiltSeeds => Dungeon.CallsOf("BuildFloor").Select(call => (int)call[1]!);

    [Fact]
    public void ARunBeginsOnASavedFloorWithItsHeroAndBanner()
    {
        Start();

        Assert.Equal((true, RunPhase.Playing, 0), (Runs.InRun, Runs.Phase, Run.GlobalFloor));
        Assert.Equal([RunMath.FloorSeed(12345, 0)], BuiltSeeds);
        Assert.Equal(["knight", Spawn, Run], Assert.Single(Heroes.CallsOf("Spawn")));
        Assert.Equal(Run.BiomeId, Assert.Single(Events.OfType<FloorStartedEvent>()).BiomeId);
        Assert.Equal("Act I — Floor 1", Assert.Single(UI.CallsOf("ShowFloorBanner"))[1]);
        Assert.Equal(Run.FloorSeed, RunSnapshot.Deserialize(Profile.Data.ActiveRunJson)!.FloorSeed);
        // The text is already in the profile, yet a run that is being played is not offered for
        // continuing.
        Assert.False(Runs.HasSavedRun);
    }

    /// <summary>
    /// Floor numbers may skip. Act 1 goes 0, 1, 3, because the boss takes the last of the act's
    /// four numbers even when there are only two floors before it. Act 7 has three such floors and
    /// uses all four numbers.
    /// </summary>
    [Theory]
    [InlineData(1, "crypts", new[] { 0, 1, 3 })]
    [InlineData(7, "trench", new[] { 24, 25, 26, 27 })]
    [InlineData(8, "hollow", new[] { 28, 29, 30 })]
    public void TheExitLeadsFromFloorToFloorUpToTheBoss(int act, string biome, int[] globalFloors)
    {
        var (foes, bosses, loot) = (Fake.Register<IEnemyService>(), Fake.Register<IBossService>(), Fake.Register<ILootService>());
        Resume(new RunState { Act = act, BiomeId = biome, BiomePath = [biome], GlobalFloor = globalFloors[0], Config = { Seed = 7 } });
        var hero = Hero;
        // Moves the hero off the spawn point, so that the position checked at the end proves that
        // arriving places it there.
        hero.Teleport(Vector2.Zero);
        for (int floor = 1; floor < globalFloors.Length; floor++)
            TakeExit();

        // Three floors mean two exits. Each pays 25 experience, so act 1 gives 50.
        int exits = globalFloors.Length - 1;
        Assert.Equal(25 * exits, Run.XpGained);

        // Nothing of a floor follows the hero to the next.
        Assert.Equal(exits, foes.CallsOf("DespawnAll").Count());
        Assert.Equal(exits, bosses.CallsOf("DespawnAll").Count());
        Assert.Equal(exits, loot.CallsOf("ClearWorldPickups").Count());
        var floors = Events.OfType<FloorStartedEvent>().ToList();
        Assert.Equal(globalFloors, floors.Select(floor => floor.GlobalFloor));
        Assert.Equal(globalFloors.Select(floor => RunMath.FloorSeed(7, floor)), BuiltSeeds);
        // The last floor, and no other, is the boss floor.
        Assert.Equal([floors[^1]], floors.Where(floor => floor.IsBossFloor));
        Assert.Equal((hero, Spawn), (Hero, Hero.Position));
        Assert.Equal(Run.FloorInAct, RunSnapshot.Deserialize(Profile.Data.ActiveRunJson)!.FloorInAct);
    }

    [Fact]
    public void OnTheWayTheHeroIsSafeAndASecondExitIsIgnored()
    {
        Start();
        Runs.AdvanceFloor();
        // A second request during the transition is dropped with a warning. Otherwise the hero
        // would arrive on floor 2 instead of 1.
        Runs.AdvanceFloor();
        Assert.Equal((true, true), (Hero.Health.IsInvulnerable, Hero.ControlsLocked));

        StepSeconds(1);
        Assert.Equal((false, false, 1), (Hero.Health.IsInvulnerable, Hero.ControlsLocked, Run.GlobalFloor));
        Assert.Contains("[Run] AdvanceFloor ignored (inRun=True, phase=Transition).", Warnings);
    }

    /// <summary>
    /// The transition locks the controls itself, but on arrival it may release its own lock only.
    /// </summary>
    [Fact]
    public void ControlsThatSomebodyElseLockedStayLocked()
    {
        Start();
        Hero.ControlsLocked = true;
        TakeExit();

        Assert.True(Hero.ControlsLocked);
    }

    /// <summary>
    /// The fade is handed two callbacks, the work at argument 0 and the end at argument 1. Early,
    /// late, repeated or missing calls must all lead to one new floor.
    /// </summary>
    [Theory]
    [InlineData("work done")]
    [InlineData("done work")]
    [InlineData("work done done work")]
    [InlineData("")]
    public void AFadeMayCallBackInAnyOrderOrNever(string calls)
    {
        var flow = Fake.Register<IGameFlow>();
        Start();
        Runs.AdvanceFloor();
        var fade = flow.CallsOf("FadeTransition").Single();
        foreach (string call in calls.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Call(fade[call == "work" ? 0 : 1]);
        // 11 seconds outlast the wait for the fade. In the row without calls the service then
        // finishes by itself and warns.
        StepSeconds(11);

        Assert.Equal((RunPhase.Playing, 1), (Runs.Phase, Run.GlobalFloor));
        // One build for the first floor and one for the next, even when both callbacks came twice.
        Assert.Equal(2, Dungeon.CallsOf("BuildFloor").Count());
        Assert.Equal(calls == "", Warnings.Contains("[Run] The floor fade never completed: finishing the transition without it."));
    }

    [Fact]
    public void AnInterruptedFadeDoesNothingInTheNextRun()
    {
        var flow = Fake.Register<IGameFlow>();
        Start();
        Runs.AdvanceFloor();
        // Leaving for the hub ends the live run but keeps its text, which still holds floor 0.
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));
        Assert.Equal((false, true), (Runs.InRun, Runs.HasSavedRun));
        Runs.ContinueSavedRun();

        // These callbacks belong to the transition that was broken off. If they still worked, they
        // would move the resumed run to floor 1.
        Call(flow.CallsOf("FadeTransition").Single()[0]);
        Call(flow.CallsOf("FadeTransition").Single()[1]);
        StepSeconds(11);

        Assert.Equal((RunPhase.Playing, 0), (Runs.Phase, Run.GlobalFloor));
    }

    [Fact]
    public void ASeedWithoutAFloorIsPassedOverAndAResumeFindsTheSameFloor()
    {
        int seed = RunMath.FloorSeed(12345, 0);
        // Only the first seed fails, so the service must move on to the next number.
        Dungeon.Does("BuildFloor", call => (int)call[1]! == seed ? throw new InvalidOperationException("no layout") : Spawn);
        ExpectFault("no layout");
        Start();
        Assert.Equal((RunPhase.Playing, seed + 1), (Runs.Phase, Run.FloorSeed));

        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));
        Runs.ContinueSavedRun();
        // The working seed was saved, so the resume asks for seed + 1 at once and does not try the
        // broken one again.
        Assert.Equal([seed, seed + 1, seed + 1], BuiltSeeds);
    }

    [Fact]
    public void ARunWhoseNextFloorCannotBeBuiltWaitsInTheTown()
    {
        ExpectFault("cannot be built");
        var flow = Fake.Register<IGameFlow>().Answers("State", GameState.Run);
        // Runs both callbacks at once, as a fade without duration would. The second is called only
        // when the first gives null.
        flow.Does("FadeTransition", call => Call(call[0]) ?? Call(call[1]));
        Start();
        Run.Gold = 70;
        // A floor without rooms counts as not built, whatever its seed.
        Dungeon.Answers("Rooms", Array.Empty<IRoom>());
        Runs.AdvanceFloor();

        Assert.Equal((false, true), (Runs.InRun, Runs.HasSavedRun));
        Assert.Single(flow.CallsOf("GoToHub"));
        // One build for the first floor, then three attempts at the next before the service gives
        // up and goes to the hub.
        Assert.Equal(4, Dungeon.CallsOf("BuildFloor").Count());

        Dungeon.Answers("Rooms", new[] { Fake.Of<IRoom>() });
        Runs.ContinueSavedRun();
        Assert.Equal((RunPhase.Playing, 1, 70), (Runs.Phase, Run.GlobalFloor, Run.Gold));
        // The resume must use a seed not tried before, since the earlier ones failed. SkipLast
        // leaves out the build that has just succeeded.
        Assert.DoesNotContain(Run.FloorSeed, BuiltSeeds.SkipLast(1));
    }

    /// <summary>
    /// Ten steps of 0.1 give 1 second, and the single step of 5 seconds counts as only 0.25. The
    /// pause and the transition add nothing, which makes 1.25.
    /// </summary>
    [Fact]
    public void TheClockCountsPlayOnlyAndNoStall()
    {
        Start();
        Step(10, 0.1);
        Step(1, 5);
        Time.PushPause(this);
        Step(10, 0.1);
        Time.PopPause(this);
        Runs.AdvanceFloor();
        Step(2, 0.1);

        Assert.Equal(1.25f, Run.ElapsedSeconds, 0.001f);
    }

    [Fact]
    public void TheHeroIsSavedAsItEntersAFloor()
    {
        Start();
        Hero.MaxEnergy = 100f;
        // The hero barely survives, and its health is written as 0.01 rather than as zero.
        Hero.Health.TakeDamage(Combat.DamageInfo.Simple(99.9f, Combat.Team.Enemy));
        Fake.Register<IPotionService>().Answers("FlaskCharges", 2);
        // The entry with the empty key must be left out of the saved text.
        Fake.Register<IBlessingService>().Answers("Active", new Dictionary<string, int> { ["b_ricochet"] = 1, [""] = 3 });
        TakeExit();

        string json = Profile.Data.ActiveRunJson!;
        Assert.Contains("\"HpFraction\":0.01,", json);
        Assert.Contains("\"Energy\":0.0,", json);
        Assert.Contains("\"FlaskCharges\":2,", json);
        Assert.Contains("\"Blessings\":{\"b_ricochet\":1},", json);
    }

    [Fact]
    public void AFrameOfPlayAllocatesNothing()
    {
        Start();
        // Lets the work of the first second pass, so that only steady play is measured.
        StepSeconds(1);

        Assert.Equal(0, Allocation.Of(() => Step(60)));
    }
}
