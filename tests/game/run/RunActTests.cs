/*
 * Checks how one act ends and the next begins: the boss falls, the party leaves, a biome is
 * chosen, boons and the journey are shown, and the next floor starts. ReachBoss resumes a prepared
 * run on the boss floor, SlayBoss publishes the boss's fall, and ReachChoice goes on to the biome
 * cards. The UI is a fake, so a wait ends through a recorded callback or a time limit, which the
 * tests bracket with one step short of it and one past it. With an invited guest, the cards become
 * a vote on two screens.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class RunActTests : RunTest
{
    public RunActTests() => Listen<FloorClearedEvent>();

    private BiomeDef?[] Options => (BiomeDef?[])UI.CallsOf("ShowBiomeChoice").Last()[0]!;

    /// <summary>
    /// Without an exit the cards come 5 seconds after CompleteAct. Taking the exit brings them 0.35
    /// seconds later instead: with an exit at 2.0 there is nothing at 2.3, and the cards are there
    /// by 2.4.
    /// </summary>
    [Theory]
    [InlineData(null, 5.0)]
    [InlineData(2.0, 2.35)]
    [InlineData(8.0, 8.35)]
    public void TheWayOnOpensFiveSecondsAfterTheBossOrSoonAfterTheExit(double? exitAfter, double choiceAfter)
    {
        ReachBoss(act: 1);
        SlayBoss();
        if (exitAfter is null)
            Runs.CompleteAct();
        StepSeconds(exitAfter ?? 0);
        if (exitAfter is not null)
            Runs.AdvanceFloor();
        StepSeconds(choiceAfter - (exitAfter ?? 0) - 0.05);
        Assert.Empty(UI.CallsOf("ShowBiomeChoice"));
        StepSeconds(0.1);

        Assert.Equal(["wood", "frost"], Options.Select(biome => biome!.Id));
        Assert.Equal((RunPhase.Choosing, true, true), (Runs.Phase, Time.IsPaused, Hero.ControlsLocked));
        Assert.Single(Events.OfType<FloorClearedEvent>());
    }

    [Fact]
    public void TheExitCutsTheTimeForTheLootShort()
    {
        ReachBoss(act: 1);
        SlayBoss();
        Runs.CompleteAct();
        StepSeconds(1);
        Runs.AdvanceFloor();
        StepSeconds(0.4);

        Assert.Equal(RunPhase.Choosing, Runs.Phase);
    }

    [Fact]
    public void AnActWithoutAWayOutEndsByItself()
    {
        ReachBoss(act: 1);
        SlayBoss();
        // The 100 paused seconds do not count toward the limit, so 89 played ones still leave the
        // act open.
        Time.PushPause(this);
        StepSeconds(100);
        Time.PopPause(this);
        StepSeconds(89);
        Assert.Equal(RunPhase.Playing, Runs.Phase);

        // With one, the loot may be gathered at leisure.
        Dungeon.Answers("HasActPortal", true);
        // Now 109 played seconds have passed. The portal holds the ending back but does not
        // restart the count, since 2 seconds without it are enough.
        StepSeconds(20);
        Assert.Equal(RunPhase.Playing, Runs.Phase);
        Dungeon.Answers("HasActPortal", false);
        StepSeconds(2);

        Assert.Equal(RunPhase.Choosing, Runs.Phase);
        Assert.Contains("[Run] The act boss fell but no portal/CompleteAct followed: completing the act.", Warnings);
    }

    [Fact]
    public void TheChosenBiomeIsTheNextActsAndLaterPicksAreIgnored()
    {
        ReachChoice(act: 1);
        // Kept so that the old cards can be answered once more in act 2, when their callback must
        // do nothing.
        var late = UI.CallsOf("ShowBiomeChoice").Last();
        Answer("ShowBiomeChoice", ContentDB.Biomes.Get("frost"));
        Answer("ShowBiomeChoice", ContentDB.Biomes.Get("wood"));
        StepSeconds(2);
        Call(late[1], ContentDB.Biomes.Get("wood"));
        StepSeconds(1);

        // Act 1 has two floors and a boss floor, so the first floor of act 2 is global floor 4.
        Assert.Equal((2, 1, 4, "frost", RunPhase.Playing), (Run.Act, Run.FloorInAct, Run.GlobalFloor, Run.BiomeId, Runs.Phase));
        Assert.Equal(["crypts", "frost"], Run.BiomePath);
        Assert.False(Time.IsPaused);
        var journey = (ActJourney)Assert.Single(UI.CallsOf("ShowActJourney"))[0]!;
        Assert.Equal(("crypts", "frost", 2, 2), (journey.FromBiome!.Id, journey.ToBiome!.Id, journey.Floors, journey.NextFloors));
        Assert.Equal("osric", journey.Fallen?.Id);
    }

    [Fact]
    public void TheFlaskIsFullInTheNextActButNotForWhoeverContinues()
    {
        // ReachBoss sets no charges, so the resumed state keeps its own 1 in spite of these 2. The
        // next act brings 3.
        Profile.Data.Counters["alchemist.flask_charges"] = 2;
        ReachChoice(act: 1);
        Assert.Equal(1, Run.FlaskCharges);
        Answer<BiomeDef?>("ShowBiomeChoice", null);
        StepSeconds(2);

        Assert.Equal((2, 3), (Run.Act, Run.FlaskCharges));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(7, false)]
    public void WhoeverClosesTheGameBeforeTheCardsFindsThemAgainAndNotTheLord(int act, bool hasChosen)
    {
        ReachBoss(act);
        int floors = Run.FloorsEntered;
        Run.Sigils = RunMath.SigilsOfGate;
        // Another boss than the usual osric, so that the journey's Fallen at the end proves that
        // this id outlived the restarts.
        SlayBoss(ReaperRule.BossId);
        Runs.AdvanceFloor();
        StepSeconds(0.5);
        // This pick has not yet led to the next act when the game closes, so it is lost and frost
        // can still be chosen.
        if (hasChosen)
            Answer("ShowBiomeChoice", ContentDB.Biomes.Get("wood"));

        // The second round shows that resuming adds nothing: a boss floor counted again would make
        // floors_cleared 2.
        for (int times = 0; times < 2; times++)
        {
            Restart();
            Runs.ContinueSavedRun();
            StepSeconds(0.5);
            Assert.Equal((RunPhase.Choosing, act, 1L), (Runs.Phase, Run.Act, Profile.Data.Counter("floors_cleared")));

            // Else a guest would have to give back what the lord's floor has brought.
            Assert.Equal(floors + 1, Run.FloorsEntered);
        }

        if (act == RunMath.LastOpenAct)
            Call(UI.CallsOf("ShowConfirmStrict").Last()[4]);
        else
            Answer("ShowBiomeChoice", ContentDB.Biomes.Get("frost"));
        StepSeconds(2);
        // The event is a struct, so with none published SingleOrDefault gives one whose Result is
        // null, read here as not won. Two endings would throw.
        Assert.Equal(act == RunMath.LastOpenAct, Events.OfType<RunEndedEvent>().SingleOrDefault().Result?.Won ?? false);
        if (!Runs.InRun)
            return;

        Assert.Equal((2, 1, "frost", RunPhase.Playing, false), (Run.Act, Run.FloorInAct, Run.BiomeId, Runs.Phase, Run.IsActOver));
        Assert.Equal(ReaperRule.BossId, ((ActJourney)UI.CallsOf("ShowActJourney").Last()[0]!).Fallen?.Id);
    }

    [Theory]
    [InlineData("ShowBiomeChoice")]
    [InlineData("ShowBoonChoice")]
    [InlineData("ShowActJourney")]
    public void ABrokenScreenDoesNotHoldTheRun(string screen)
    {
        ExpectFault("is broken");
        // The biome cards answer themselves, then the screen under test is made to fail. The run
        // must report the fault and go on as if that screen had been answered.
        UI.Does("ShowBiomeChoice", call => Call(call[1], null)).Fails(screen);
        ReachBoss(act: 1);
        SlayBoss();
        Runs.AdvanceFloor();
        StepSeconds(2);

        Assert.Equal((2, RunPhase.Playing), (Run.Act, Runs.Phase));
    }

    [Fact]
    public void AJourneyThatNeverEndsIsLeft()
    {
        // This journey never calls back. The run is still in act 1 after 13 seconds and has gone
        // on by 15. The null pick takes the first option, wood.
        UI.Answers("ShowActJourney", null);
        ReachChoice(act: 1);
        Answer<BiomeDef?>("ShowBiomeChoice", null);
        StepSeconds(13);
        Assert.Equal(1, Run.Act);
        StepSeconds(2);

        Assert.Equal((2, "wood"), (Run.Act, Run.BiomeId));
    }

    /// <summary>
    /// A null descends means that the gate is not offered. Callback 3 of the question accepts and
    /// leads to act 8; callback 4 declines, and the run is won in act 7.
    /// </summary>
    [Theory]
    [InlineData(2, null, true, 7)]
    [InlineData(3, false, true, 7)]
    [InlineData(3, true, false, 8)]
    public void ThreeSigilsOpenTheGateToTheSecretAct(int sigils, bool? descends, bool isOver, int act)
    {
        ReachBoss(act: 7);
        Run.Sigils = sigils;
        SlayBoss();
        Runs.AdvanceFloor();
        StepSeconds(1);
        var gate = UI.CallsOf("ShowConfirmStrict").SingleOrDefault();
        Assert.Equal(descends is not null, gate is not null);
        if (gate is not null)
            Call(gate[descends is true ? 3 : 4]);
        StepSeconds(2);

        Assert.Equal((!isOver, act), (Runs.InRun, Run.Act));
        Assert.Equal(isOver, Events.OfType<RunEndedEvent>().SingleOrDefault().Result?.Won ?? false);
        Assert.Equal(act == 8 ? 1 : 0, Profile.Data.Counter("veyl_gate_opened"));
    }

    [Fact]
    public void AfterTheSecretActTheRunIsWon()
    {
        ReachBoss(act: 8);
        SlayBoss();
        Runs.ChooseNextBiome("wood");
        Assert.Contains("[Run] ChooseNextBiome ignored: there is no act after the Hollow Crown.", Warnings);
        Runs.AdvanceFloor();
        StepSeconds(1);

        Assert.True(Result.Won);
    }

    /// <summary>
    /// A vote of -1 or beyond the two options counts as none: 7 against 1 gives 1, and -1 against 9
    /// falls back to option 0. A null guest stays silent, so the host's vote decides alone between
    /// 29 and 31 seconds later.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(0, -1, 0)]
    [InlineData(7, 1, 1)]
    [InlineData(-1, 9, 0)]
    [InlineData(1, null, 1)]
    public void TwoPlayersVoteOnTheWay(int host, int? guest, int winner)
    {
        var remote = Invite();
        ReachChoice(act: 1);
        Answer("ShowBiomeVote", host);
        // A second answer must not replace the first: after 1 and then 0, the host's vote is still
        // 1.
        Answer("ShowBiomeVote", 1 - host);
        if (guest is not null)
            Call(remote.CallsOf("ShowBiomeVote").Single()[1], guest);
        StepSeconds(29);
        Assert.Equal(guest is null ? 0 : 1, UI.CallsOf("ShowBiomeVoteResult").Count());
        StepSeconds(2);

        Assert.Equal(winner, Assert.Single(UI.CallsOf("ShowBiomeVoteResult"))[2]);
        Assert.Equal(winner, Assert.Single(remote.CallsOf("ShowBiomeVoteResult"))[2]);
        Call(UI.CallsOf("ShowBiomeVoteResult").Single()[4]);
        StepSeconds(2);
        Assert.Equal(winner == 0 ? "wood" : "frost", Run.BiomeId);
    }

    [Fact]
    public void AGuestHasOneVote()
    {
        var remote = Invite();
        ReachChoice(act: 1);
        foreach (int vote in (int[])[1, 0])
            Call(remote.CallsOf("ShowBiomeVote").Single()[1], vote);
        Answer("ShowBiomeVote", -1);

        Assert.Equal([-1, 1, 1, true], Assert.Single(UI.CallsOf("ShowBiomeVoteResult")).Take(4));
    }

    [Fact]
    public void AGuestWhoLeavesNoLongerVotes()
    {
        Invite();
        ReachChoice(act: 1);
        // Longer than a silent guest gets once the host has voted, so the limit does not run while
        // nobody has voted. Going offline then settles the guest's vote as -1 at the next step.
        StepSeconds(40);
        Answer("ShowBiomeVote", 1);
        Party.Friend.IsOnline = false;
        Step();

        Assert.Equal([1, -1, 1, true], Assert.Single(UI.CallsOf("ShowBiomeVoteResult")).Take(4));
    }

    [Fact]
    public void TheHostReadsWhoseBoonTheRunWaitsFor()
    {
        Fake.Register<IBlessingService>()
            .Answers("Active", new Dictionary<string, int>()).Answers("Offer", ContentDB.Blessings.All.Take(3).ToArray());
        var boons = new List<object?>();
        UI.Does("ShowBoonChoice", call =>
        {
            boons.Add(call[1]);
            return null;
        }).Does("ShowBiomeVoteResult", call => Call(call[4]));
        Invite();
        Party.Friend.Name = "Kaya";
        ReachBoss(act: 1);
        // Invite opens no seat, so the guest is seated here, once ReachBoss has resumed the run.
        Party.OpenSeat(new RunState());
        SlayBoss();
        Runs.AdvanceFloor();
        StepSeconds(0.5);
        Answer("ShowBiomeVote", 0);
        // The guest does not vote, so its time has to run out before the boons are shown.
        StepSeconds(31);

        // The guest is asked first, and the host meanwhile.
        Assert.Equal(2, boons.Count);
        Assert.Empty(UI.CallsOf("ShowAwaitedPartner"));
        Call(boons[1]);
        StepSeconds(1);
        Assert.Equal(["Kaya"], UI.CallsOf("ShowAwaitedPartner").Select(call => call[0]));
        UI.Answers("AnyPanelOpen", true);
        Call(boons[0]);
        StepSeconds(1);
        Assert.Equal(["Kaya", null], UI.CallsOf("ShowAwaitedPartner").Select(call => call[0]));
        Assert.Equal(1, Run.Act);

        // It has opened its bag meanwhile.
        UI.Answers("AnyPanelOpen", false);
        StepSeconds(2);
        Assert.Equal(2, Run.Act);
    }

    [Fact]
    public void ATieIsDecidedByACoin()
    {
        // 200 fair tosses average 100 with a standard deviation of about 7, so 60 to 140 leaves
        // over five deviations on either side. A tie that went one way each time would give 0 or
        // 200.
        int hostWins = Enumerable.Range(0, 200).Count(_ =>
        {
            var vote = new BiomeVote([new BiomeDef(), new BiomeDef()], Fake.Of<IGuestUI>());
            vote.VoteAsHost(0);
            vote.VoteAsGuest(1);
            return vote.PickWinner() == 0;
        });

        Assert.InRange(hostWins, 60, 140);
    }

    [Fact]
    public void TheSameSeedGivesTheSameFloorsBiomesAndOffersAlsoAfterAResume()
    {
        var boons = Fake.Register<IBlessingService>().Answers("Active", new Dictionary<string, int>());
        var offers = new List<string>();
        // Draws from the generator the run hands in, so the logged offers show whether a resume
        // shifts the random sequence.
        boons.Does("Offer", call =>
        {
            BlessingDef[] drawn = [.. Enumerable.Range(0, 3).Select(_ => ((Rng)call[1]!).Pick(ContentDB.Blessings.All)!)];
            offers.Add(string.Join(' ', drawn.Select(boon => boon.Id)));
            return drawn;
        });
        UI.Does("ShowBiomeChoice", call => Call(call[1], ((BiomeDef?[])call[0]!)[^1]));

        string Play(bool resumes)
        {
            // Both plays share one profile and one dungeon fake, so what the first leaves behind
            // would change the second's text.
            Dungeon.Calls.Clear();
            offers.Clear();
            Profile.Data.Counters.Remove("run.first_biome");
            Start(seed: 99);
            while (Run.Act < 4)
            {
                TakeExit();
                StepSeconds(1);
                if (!resumes || Runs.Phase != RunPhase.Playing)
                    continue;

                EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Title));
                Runs.ContinueSavedRun();
            }

            var floors = Dungeon.CallsOf("BuildFloor").Select(call => $"{((BiomeDef)call[0]!).Id} {call[1]} {call[2]}-{call[3]}");
            string plans = $"{string.Join(' ', Run.SecretMiniFloors)} {Run.RiftBiomeId} {Run.RiftFloor}";
            // A resumed floor is built again with the same values, so Distinct folds the two.
            // Offers are not folded, so an extra draw would show.
            return string.Join('\n', [.. floors.Distinct(), .. offers, plans]);
        }

        string straight = Play(resumes: false);
        // Three acts of three floors, the first floor of act 4, three offers and the line of plans
        // make 14.
        Assert.Equal(3 * 3 + 1 + 3 + 1, straight.Split('\n').Length);
        Assert.Equal(straight, Play(resumes: true));
    }

    /// <summary>
    /// FloorInAct 9 lies past the act's ordinary floors, which makes the resumed floor the boss's;
    /// the assert guards this for the callers.
    /// </summary>
    private void ReachBoss(int act)
    {
        string biome = RunBiomes.DefaultIdForAct(act);
        Resume(new RunState
        {
            Act = act, FloorInAct = 9, GlobalFloor = RunMath.GlobalFloorOf(act, 3, bossFloor: true), BiomeId = biome, BiomePath = [biome],
            Config = { Seed = 4 },
        });
        Assert.True(Events.OfType<FloorStartedEvent>().Last().IsBossFloor);
    }

    private void ReachChoice(int act)
    {
        ReachBoss(act);
        SlayBoss();
        Runs.AdvanceFloor();
        StepSeconds(0.5);
        Assert.Equal(RunPhase.Choosing, Runs.Phase);
    }

    private static void SlayBoss(string id = "osric") => EventBus.Publish(new BossDefeatedEvent(new BossDef { Id = id }, 30f, NoHit: false));

    /// <summary>
    /// Call this before the biome cards are due, so that they open as a vote. The returned fake
    /// records what the guest's own screen is shown.
    /// </summary>
    private static Fake Invite()
    {
        FakeHero.SpawnFriend();
        Party.Friend.IsOnline = true;
        Party.Friend.Screen = Fake.Of<IGuestUI>();
        return (Fake)Party.Friend.Screen;
    }
}
