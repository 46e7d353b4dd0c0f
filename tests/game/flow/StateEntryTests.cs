/*
 * Checks how the game flow moves between its states: from the boot to the title, on to the hub or
 * the first run, into a saved run, and from the results back to the hub. The flow runs against
 * fakes of its neighbours, which record their calls for CallsOf. Answer plays the player's reply
 * to a recorded UI call, and Fails makes a neighbour break. A test first brings the flow to a
 * state with Begin or Reach, then acts, lets the fades pass with Settle or StepSeconds, and
 * compares the state with the recorded calls.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Tests;

public sealed class StateEntryTests : FlowTest
{
    [Fact]
    public void TheBootBuildsTheHubInTheDarkAndThenShowsTheTitleOnce()
    {
        var platform = Fake.Register<IPlatformService>();
        Flow.Begin();
        // The second call must change nothing: the title is shown once and the sign-in is asked
        // for once.
        Flow.Begin();

        Step();
        Assert.Equal((GameState.Title, 1f), (Flow.State, Overlay.Alpha));
        Assert.InRange(Vector2.Distance(Rig.Center, HubSpawn), 0f, 6f);
        // The state is Title already while the screen is black, but the menu has to wait until the
        // fade is over.
        Assert.Empty(UI.CallsOf("ShowTitle"));

        Settle();
        Assert.Equal(0f, Overlay.Alpha);
        Assert.Single(UI.CallsOf("ShowTitle"));
        Assert.Equal(true, Assert.Single(platform.CallsOf("SignIn"))[0]);
        Assert.Equal(["music.title"], Music);
    }

    [Fact]
    public void StartingTwiceLeadsOnceIntoTheHubThatStandsBehindTheTitle()
    {
        Profile.Data.SelectedClass = ContentDB.Classes.All[^1].Id;
        Flow.Begin();
        Settle();

        Answer("ShowTitle");
        // A double press on the title sends two answers. The second must not start another
        // transition, so Hub appears once in States.
        Answer("ShowTitle");
        StepSeconds(2);

        Assert.Equal([GameState.Title, GameState.Hub], States);
        // The hub was built during the boot and stands behind the title, so entering it must not
        // build it again. KeepVigil is switched on for the title and off on entering.
        Assert.Single(Dungeon.CallsOf("BuildHub"));
        Assert.Equal([true, false], Dungeon.CallsOf("KeepVigil").Select(static call => call[0]));
        Assert.Equal(1f, Rig.Zoom);
        Assert.Equal([Profile.Data.SelectedClass, HubSpawn, null], Assert.Single(Heroes.CallsOf("Spawn")));
        Assert.Same(Party.Acting.Hero!.Transform, Rig.Target);
        Assert.Equal(["music.title", "music.hub"], Music);
    }

    /// <summary>
    /// Without a film the story is told in five dialogue lines, with a film in none. Both ways end
    /// in the same tutorial run.
    /// </summary>
    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 0)]
    public void TheFirstStartTellsTheStoryAndThenTeaches(bool hasFilm, int lines)
    {
        if (hasFilm)
            AddCinematics();
        // Without the intro flag the title's answer leads into the story instead of the hub.
        Profile.Data.Flags.Clear();
        Flow.Begin();
        Settle();

        Answer("ShowTitle");
        for (int line = 1; line <= lines; line++)
        {
            Settle();
            SimulatedInput.Tap(Key.Escape);
            Step();
            // Escape must not skip a line: the count stays at the current line until the dialogue
            // is answered. The flag stays unset meanwhile, so a player who quits halfway gets the
            // intro again.
            Assert.Equal((line, false), (UI.CallsOf("ShowDialogue").Count(), Profile.Data.HasFlag(GameFlow.IntroFlag)));
            Assert.Equal(Loc.T($"ui.flow.intro.{line}"), UI.CallsOf("ShowDialogue").Last()[1]);
            Answer("ShowDialogue");
        }

        if (hasFilm)
        {
            StepSeconds(2);
            SimulatedInput.Tap(Key.Escape);
        }

        StepSeconds(2);
        var config = (RunConfig)Assert.Single(Runs.CallsOf("StartRun"))[0]!;
        Assert.Equal(("knight", 1300013, RunMode.Tutorial, 0), (config.ClassId, config.Seed, config.Mode, config.GloomTier));
        Assert.Equal((GameState.Run, lines), (Flow.State, UI.CallsOf("ShowDialogue").Count()));
        Assert.True(Profile.Data.HasFlag(GameFlow.IntroFlag));
        Assert.Empty(UI.CallsOf("ShowConfirm"));
    }

    /// <summary>A slow computer takes longer to fade.</summary>
    [Fact]
    public void TheTitleDoesNotShineThroughBetweenTheIntroAndTheFirstRun()
    {
        AddCinematics();
        Profile.Data.Flags.Clear();
        Flow.Begin();
        Settle();
        Answer("ShowTitle");
        StepSeconds(2);
        SimulatedInput.Tap(Key.Escape);
        while (Flow.State == GameState.Title)
        {
            // Steps of 0.2 seconds leave few frames in a fade, and every frame is checked: the
            // overlay is fully black or the film's canvas exists. One frame with neither would
            // show the title.
            Step(1, seconds: 0.2);
            var canvases = new List<Canvas>();
            Scene.FindAll(canvases);
            Assert.True(Overlay.Alpha == 1f || canvases.Exists(canvas => canvas.SceneObject.Name == "[Cinematic]"));
        }
    }

    [Fact]
    public void BrokenNeighboursDoNotKeepThePlayerFromTheHub()
    {
        ExpectFault("is broken");
        Profile.Data.Flags.Clear();
        UI.Fails("ShowTitle").Fails("ShowDialogue").Fails("ShowHud");
        Dungeon.Fails("BuildHub").Fails("ClearFloor");
        Runs.Fails("StartRun");
        Heroes.Fails("Spawn");

        Flow.Begin();
        // Nobody answers here, so the flow has to pass the broken title, story and run by itself
        // within seven seconds. After the first dialogue fails the other lines are not tried,
        // hence the single ShowDialogue call.
        StepSeconds(7);

        Assert.Equal((GameState.Hub, 0f, Vector2.Zero), (Flow.State, Overlay.Alpha, Rig.Center));
        Assert.Single(UI.CallsOf("ShowDialogue"));
        Assert.Contains("[Flow] The run did not start (InRun is false); returning to the hub.", Warnings);
    }

    /// <summary>
    /// A tier is brought into 0 to 10: -3 becomes 0 and 15 becomes 10. A seed of 0 stays in a daily
    /// run, but in a normal run it is replaced by a positive one, which the null stands for.
    /// </summary>
    [Theory]
    [InlineData(42, RunMode.Normal, -3, 42, 0)]
    [InlineData(0, RunMode.Daily, 15, 0, 10)]
    [InlineData(0, RunMode.Normal, 4, null, 4)]
    public void AConfigurationIsCleanedInACopy(int seed, RunMode mode, int tier, int? cleanSeed, int cleanTier)
    {
        var config = new RunConfig { ClassId = "nobody", Seed = seed, Mode = mode, GloomTier = tier };

        var clean = GameFlow.Sanitize(config);

        Assert.Equal(("knight", mode, cleanTier), (clean.ClassId, clean.Mode, clean.GloomTier));
        // A given cleanSeed makes both ends of the range equal and so asks for that exact seed;
        // null accepts 1 to int.MaxValue.
        Assert.InRange(clean.Seed, cleanSeed ?? 1, cleanSeed ?? int.MaxValue);
        Assert.Equal(("nobody", seed, tier), (config.ClassId, config.Seed, config.GloomTier));
    }

    [Fact]
    public void WithoutAConfigurationTheSelectedClassRuns()
    {
        string selected = ContentDB.Classes.All[2].Id;
        Fake.Register<IProgressionService>().Answers("SelectedClass", selected);

        Assert.Equal(selected, GameFlow.Sanitize(null).ClassId);
    }

    /// <summary>
    /// Without a save the player gets a toast, and the title gives way to the hub. A remote game
    /// stays where it is.
    /// </summary>
    [Theory]
    [InlineData(GameState.Title, true, GameState.Run)]
    [InlineData(GameState.Title, false, GameState.Hub)]
    [InlineData(GameState.Remote, false, GameState.Remote)]
    public void ContinuingNeedsASavedRun(GameState from, bool hasSave, GameState to)
    {
        Reach(from);
        Runs.Answers("HasSavedRun", hasSave);

        Flow.ContinueRun();
        Settle();

        Assert.Equal((to, hasSave, !hasSave), (Flow.State, Runs.CallsOf("ContinueSavedRun").Any(), UI.CallsOf("ShowToast").Any()));
    }

    [Fact]
    public void AHubHeldByACinematicHasNeitherMusicNorHud()
    {
        Reach(GameState.Run);
        // The cinematic that holds the hub decides about music and HUD, so the flow must hide the
        // HUD once and not show it again on arrival.
        Flow.CinematicHoldsHub = true;

        Flow.GoToHub();
        Settle();

        Assert.Empty(Music);
        Assert.Equal([false], Assert.Single(UI.CallsOf("ShowHud")));
    }

    [Theory]
    [InlineData(false, "music.defeat")]
    [InlineData(true, "music.victory")]
    public void TheResultsLeadOnceToTheHubAndThereToTheEndingOfAWonRun(bool won, string music)
    {
        Reach(GameState.Run);
        var cinematics = AddCinematics();
        Flow.SetPaused(true);

        Flow.ShowResults(new RunResult { Won = won, Act = 7 });
        Assert.Equal((GameState.Results, false, music), (Flow.State, Flow.Paused, Music.Single()));
        // The ending is noted as owed as soon as the results appear, before they are answered. The
        // hub then plays it, after a won run only.
        Assert.Equal(won, Profile.Data.HasFlag("cine.ending.normal.owed"));
        Answer("ShowResults");
        Answer("ShowResults");
        StepSeconds(3);

        Assert.Equal((GameState.Hub, false), (Flow.State, Flow.IsTransitioning));
        Assert.Equal(won, cinematics.Playing);
    }

    /// <summary>
    /// Broken results are left after one second, a missing UI after two. The test looks 0.05
    /// seconds before that moment, when nothing may have begun, and again after it.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void ResultsThatCannotBeShownGoOnByThemselves(bool hasUI, double seconds)
    {
        ExpectFault("is broken");
        Reach(GameState.Run);
        UI.Fails("ShowResults");
        if (!hasUI)
            GameServices.Unregister<IUIService>();

        Flow.ShowResults(new RunResult());
        StepSeconds(seconds - 0.05);
        Assert.False(Flow.IsTransitioning);
        Settle();
        Assert.Equal(GameState.Hub, Flow.State);
    }
}
