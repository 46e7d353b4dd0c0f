/*
 * Checks the rift, an extra floor between two regular ones, along with the plans for rifts and
 * secret hunters and the unlocking of the lifeline. A rift goes from planned to due, then to open
 * and at last to done or closed. OpenRift brings a run to the open stage, and from there a test
 * asks to enter and answers the question by calling the arguments recorded from ShowConfirm: 1 is
 * the text, 3 accepts and 4 declines. The planners are called directly with many seeds, and Start
 * then shows that a real run uses them.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RunRiftTests : RunTest
{
    public RunRiftTests()
    {
        // Listening has to begin before a run does, since the tests look for these events in
        // Events afterwards.
        Listen<RiftClosedEvent>();
        Listen<RiftClearedEvent>();
    }

    [Fact]
    public void ARiftIsOneMoreFloorBetweenTwoFloors()
    {
        OpenRift("rift_veil");
        // Once opened, the rift no longer counts as due, so the two states exclude each other
        // here.
        Assert.Equal((false, true), (Runs.RiftDue, Runs.RiftEnterable));
        Runs.RequestEnterRift();
        // The game stands still while the question is open, and the answer must release it.
        Assert.True(Time.IsPaused);
        Call(UI.CallsOf("ShowConfirm").Single()[3]);
        StepSeconds(1);

        // The rift borrows the place of the floor it was entered from: number 4, first of act 2.
        // Its seed has its own function, and the path of biomes does not grow.
        Assert.Equal((true, 4, 1, 2), (Runs.InRift, Run.GlobalFloor, Run.FloorInAct, Run.Act));
        Assert.Equal((RunMath.RiftFloorSeed(7, 4), "wood"), (Run.FloorSeed, Assert.Single(Run.BiomePath)));
        Assert.True(Events.OfType<FloorStartedEvent>().Last() is { IsRift: true, IsBossFloor: false, BiomeId: "rift_veil" });
        Assert.Equal(1, Profile.Data.Counter("rifts_entered"));

        TakeExit();
        // Leaving leads to floor 5, just as the exit of floor 4 would have done, and back to the
        // act's own biome.
        Assert.Equal((false, 5, 2, "wood", RiftStage.Done), (Runs.InRift, Run.GlobalFloor, Run.FloorInAct, Run.BiomeId, Run.RiftStage));
        Assert.Single(Events.OfType<RiftClearedEvent>());
    }

    /// <summary>
    /// The wording follows the number of players and not the kind of rift. "if you fall" does not
    /// occur within "if you both fall", so neither row can pass with the other's text.
    /// </summary>
    [Theory]
    [InlineData("rift_veil", false)]
    [InlineData("rift_veil", true)]
    [InlineData("rift_astral", false)]
    [InlineData("rift_astral", true)]
    public void TheQuestionSaysWhoseFallEndsTheRun(string rift, bool isPair)
    {
        OpenRift(rift);
        if (isPair)
            Party.OpenSeat(new RunState());
        Runs.RequestEnterRift();

        string question = $"{UI.CallsOf("ShowConfirm").Single()[1]}";
        Assert.Contains(isPair ? "if you both fall" : "if you fall", question, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void ADeclinedRiftStaysOpenUntilThePartyMovesOn()
    {
        OpenRift("rift_veil");
        Runs.RequestEnterRift();
        var (enter, decline) = (UI.CallsOf("ShowConfirm").Single()[3], UI.CallsOf("ShowConfirm").Single()[4]);
        Call(decline);
        // An answer that comes after the first must have no effect, or a declined rift would still
        // be entered.
        Call(enter);
        Assert.Equal((RunPhase.Playing, false, true), (Runs.Phase, Time.IsPaused, Runs.RiftEnterable));

        TakeExit();
        // Moving on without entering closes the rift for good and announces it by its biome.
        Assert.Equal((RiftStage.Closed, 5), (Run.RiftStage, Run.GlobalFloor));
        Assert.Equal("rift_veil", Assert.Single(Events.OfType<RiftClosedEvent>()).BiomeId);
    }

    [Fact]
    public void AGuestWhoAgreesFirstAnswersForTheHostWhoStillReads()
    {
        OpenRift("rift_veil");
        Runs.RequestEnterRift();
        var decline = UI.CallsOf("ShowConfirm").Single()[4];
        // Enters without the host's answer, as when the other player has agreed. The open question
        // is withdrawn, and a late refusal must neither stop the entry nor leave the game paused.
        Runs.EnterRift();
        Assert.Single(UI.CallsOf("CancelConfirms"));
        Call(decline);
        StepSeconds(1);
        Assert.Equal((true, false), (Runs.InRift, Time.IsPaused));
    }

    /// <summary>
    /// Planned for floor 4 but never opened, the rift stays due on 4 and 5. On the boss floor it is
    /// not due.
    /// </summary>
    [Fact]
    public void ARiftWithoutAPlaceStaysDueOnLaterFloors()
    {
        Resume(WithRift("rift_veil"));
        Assert.True(Runs.RiftDue);
        TakeExit();
        Assert.True(Runs.RiftDue);
        TakeExit();
        Assert.True(Events.OfType<FloorStartedEvent>().Last().IsBossFloor);
        Assert.False(Runs.RiftDue);
    }

    [Fact]
    public void MostRunsHaveARiftNeverInTheFirstActNorTheLast()
    {
        // The same 1000 seeds are used each time, so the counts do not vary between runs.
        var plans = Enumerable.Range(1, 1000).Select(seed => Plan(RiftPlan.Make, seed)).ToList();
        var rifts = plans.FindAll(run => run.RiftFloor >= 0);

        // About six runs in ten have a rift. A negative floor means none.
        Assert.InRange(rifts.Count, 550, 650);
        // 4 is the first floor of act 2, and 26 the last before the boss of act 7.
        Assert.All(rifts, run => Assert.InRange(run.RiftFloor, 4, 26));
        Assert.DoesNotContain(rifts, run => RiftTuning.IsLifeline(run.RiftBiomeId));
        Assert.Equal(4, rifts.Select(run => run.RiftBiomeId).Distinct().Count());
    }

    [Fact]
    public void AnOpenLifelineIsPlannedUntilItIsClearedButNotInADailyRun()
    {
        Profile.Data.SetFlag("lifeline.unlocked");
        // With one lifeline rift cleared, the plan must choose the other, whatever the seed. It
        // then also comes earlier, by floor 14 at the latest.
        Profile.Data.SetFlag("lifeline.cleared.rift_astral");
        for (int seed = 1; seed < 50; seed++)
        {
            var run = Plan(RiftPlan.Make, seed);
            Assert.Equal("rift_gilded", run.RiftBiomeId);
            Assert.InRange(run.RiftFloor, 4, 14);
            Assert.False(RiftTuning.IsLifeline(Plan(RiftPlan.Make, seed, RunMode.Daily).RiftBiomeId));
        }

        Start();
        Assert.Equal("rift_gilded", Run.RiftBiomeId);
    }

    [Fact]
    public void SecretHuntersHaveTheirFloors()
    {
        var plans = Enumerable.Range(1, 300).Select(seed => Plan(run => SecretMiniPlan.Make(run, isLateJoin: false), seed)).ToList();

        Assert.All(plans, run => Assert.InRange(run.SecretMiniFloors.Count, 2, 3));
        Assert.Equal(
            [4, 5, 8, 9, 12, 13, 16, 17, 20, 21, 24, 25, 26, 28, 29], plans.SelectMany(run => run.SecretMiniFloors).Distinct().Order());
        Assert.Empty(Plan(run => SecretMiniPlan.Make(run, isLateJoin: false), 1, RunMode.Tutorial).SecretMiniFloors);

        var late = new RunState { GlobalFloor = 14, Config = { Seed = 3 } };
        // Someone who joins at floor 14 gets no hunter on a floor that has already passed.
        SecretMiniPlan.Make(late, isLateJoin: true);
        Assert.All(late.SecretMiniFloors, floor => Assert.True(floor >= 14));

        Start();
        Assert.NotEmpty(Run.SecretMiniFloors);
    }

    [Fact]
    public void AHunterThatShowsUpTakesTheOldestDueFloor()
    {
        Start();
        // On floor 0 the two zeros are due and the 5 is not. Each of the first two spawns takes
        // one zero, and the third finds nothing due and leaves the 5 alone.
        Run.SecretMiniFloors = [0, 0, 5];
        var hunter = new BossDef { Id = "hush", IsSecret = true, IsMiniBoss = true };
        EventBus.Publish(new BossSpawnedEvent(hunter));
        EventBus.Publish(new BossSpawnedEvent(hunter));
        EventBus.Publish(new BossSpawnedEvent(hunter));
        EventBus.Publish(new BossDefeatedEvent(hunter, 10f, NoHit: false));

        Assert.Equal([5], Run.SecretMiniFloors);
        // Meeting the same hunter three times lists it once.
        Assert.Equal(("hush", "hush"), (Assert.Single(Run.SecretMinisMet), Assert.Single(Run.SecretMinisSlain)));
    }

    /// <summary>
    /// Two falls unlock the lifeline, or a single one if the reaper was met. Act 4 is deep enough
    /// and act 3 is not. The "old" rows write only counters or records, as a profile from earlier
    /// play would hold them.
    /// </summary>
    [Theory]
    [InlineData("fall fall", true, false)]
    [InlineData("fall", false, false)]
    [InlineData("reaper", true, false)]
    [InlineData("act 3", false, false)]
    [InlineData("act 4", true, true)]
    [InlineData("old falls", true, false)]
    [InlineData("old depth", true, true)]
    public void TheLifelineIsEarnedByFallsOrByDepth(string deeds, bool unlocked, bool byDepth)
    {
        foreach (string deed in deeds is "fall fall" ? ["fall", "fall"] : new[] { deeds })
        {
            // The flag is static and outlives a test, so it is set for every deed, also to false.
            ReaperRule.MetThisRun = deed == "reaper";
            if (deed is "fall" or "reaper")
                Lifeline.CountDeath();
            else if (deed.StartsWith("act"))
                Lifeline.UnlockByDepth(new RunState { Act = deed[^1] - '0' });
            else if (deed == "old falls")
                Profile.Data.Counters["deaths"] = 2;
            else
                Profile.Data.Records["best_floor"] = 17;
        }

        // Arriving in the hub is what turns old counters and records into the unlock.
        EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));

        Assert.Equal((unlocked, unlocked), (Profile.Data.HasFlag("lifeline.unlocked"), Profile.Data.HasFlag("lifeline.announce")));
        Assert.Equal(byDepth, Profile.Data.HasFlag("lifeline.by_depth"));
    }

    [Fact]
    public void ClearingALifelineIsRememberedAndSharedWithTheFriend()
    {
        string? shared = null;
        Party.FlagShared += flag => shared = flag;
        OpenRift("rift_astral");
        Runs.RequestEnterRift();
        Call(UI.CallsOf("ShowConfirm").Single()[3]);
        StepSeconds(1);
        // The friend must be there before the exit is taken, because clearing the rift is what
        // shares the flag.
        FakeHero.SpawnFriend();
        TakeExit();

        Assert.True(Profile.Data.HasFlag("lifeline.cleared.rift_astral"));
        Assert.Equal("lifeline.cleared.rift_astral", shared);
    }

    /// <summary>
    /// Gives the planner a run with only a seed and a mode, so its result depends on these and on
    /// the flags in the profile.
    /// </summary>
    private static RunState Plan(Action<RunState> make, int seed, RunMode mode = RunMode.Normal)
    {
        var run = new RunState { Config = { Seed = seed, Mode = mode } };
        make(run);
        return run;
    }

    /// <summary>
    /// A run on the first floor of act 2 whose rift is due right there. The plan is marked as made,
    /// so the chosen rift does not hang on the seed.
    /// </summary>
    private static RunState WithRift(string rift) => new()
    {
        Act = 2, GlobalFloor = 4, BiomeId = "wood", BiomePath = ["wood"], Config = { Seed = 7 },
        RiftPlanned = true, RiftFloor = 4, RiftBiomeId = rift,
    };

    /// <summary>
    /// The notice takes the rift from due to enterable. Without it, RequestEnterRift would have no
    /// open rift to ask about.
    /// </summary>
    private void OpenRift(string rift)
    {
        Resume(WithRift(rift));
        Runs.NotifyRiftOpened();
    }
}
