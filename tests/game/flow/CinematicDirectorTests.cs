/*
 * Checks the director of the game's films: intro, endings, the fall of the last lord and the
 * announcement of the lifeline. A test brings the flow into a state with Reach, starts a scene or
 * lets an owed one begin by itself, and steps time past a known moment. It then checks that the
 * world, controls, music and HUD are as they should be. Audio, UI and Runs are fakes that record
 * calls and give prepared answers, while Profile flags carry what has been seen or is still owed.
 * GuestSeat decides whether the player sits in a friend's game.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.FX;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class CinematicDirectorTests : FlowTest
{
    private readonly CinematicDirector m_Director;

    public CinematicDirectorTests() => m_Director = AddCinematics();

    /// <summary>
    /// With three sigils the run goes on past act 7, so its lord is final only for those who hold
    /// fewer, and the true ending belongs to act 8. A mini boss never ends a run.
    /// </summary>
    [Theory]
    [InlineData(7, 0, true, false)]
    [InlineData(7, 3, false, false)]
    [InlineData(8, 3, true, true)]
    [InlineData(6, 0, false, false)]
    public void TheRunEndsWithTheLordOfTheLastAct(int act, int sigils, bool isFinal, bool isTrue)
    {
        var biome = ContentDB.Biomes.All.First(biome => !string.IsNullOrEmpty(biome.BossId));
        var run = new RunState { Act = act, Sigils = sigils, BiomeId = biome.Id };
        Assert.Equal(isFinal, CinematicDirector.IsFinalLord(ContentDB.Bosses.Get(biome.BossId)!, run, out bool trueEnding));
        Assert.Equal(isTrue, trueEnding);
        Assert.False(CinematicDirector.IsFinalLord(ContentDB.Bosses.All.First(boss => boss.IsMiniBoss), run, out _));
    }

    [Fact]
    public void AWonRunEndsInTheTownWithItsEndingSeen()
    {
        Reach(GameState.Results);
        var won = new RunResult { Won = true, Act = 7 };
        Assert.True(m_Director.ShouldPlayEnding(won, out bool trueEnding));
        m_Director.StartEpilogue(trueEnding, fromResults: true);
        StepSeconds(20);
        // Halfway through, the town must be neither shown nor heard. Its music starts only when
        // the film gives the world back.
        Assert.True(CinematicState.Playing);
        Assert.False(IsInWorld);
        Assert.Empty(Music);

        StepSeconds(20);
        Assert.False(CinematicState.Playing);
        Assert.True(IsInWorld);
        Assert.Equal(GameState.Hub, Flow.State);
        Assert.Equal("music.hub", Music.Last());
        // Playing the ending marks it as seen, so the same result does not call for it again.
        Assert.False(m_Director.ShouldPlayEnding(won, out _));
    }

    [Fact]
    public void AnEndingThatWasCutOffComesAgainInTheTown()
    {
        var won = new RunResult { Won = true, Act = 7 };
        // The debt is noted before the town is reached, and the town pays it by itself within four
        // seconds.
        m_Director.OweEnding(won);
        Reach(GameState.Hub);
        StepSeconds(4);
        Assert.True(CinematicState.Playing);

        StepSeconds(40);
        Assert.False(CinematicState.Playing);
        Assert.False(m_Director.ShouldPlayEnding(won, out _));
        // A debt for an ending already seen must start nothing.
        m_Director.OweEnding(won);
        StepSeconds(4);
        Assert.False(CinematicState.Playing);
    }

    [Fact]
    public void NothingIsAnnouncedRightAfterAnEnding()
    {
        // The announcement is due as well, but it must not follow the ending during the same stay.
        // It waits until the hero comes back from another run.
        Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
        Reach(GameState.Hub);
        m_Director.StartEpilogue(trueEnding: true, fromResults: false);
        StepSeconds(60);
        Assert.False(m_Director.Playing);

        Reach(GameState.Run);
        Reach(GameState.Hub);
        StepSeconds(4);
        Assert.True(m_Director.Playing);
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(4)]
    [InlineData(12)]
    [InlineData(30)]
    public void ASkippedEndingLeavesEverythingRight(double seconds)
    {
        float morning = 0f;
        // Keeps the last value given to SetMorning, which must be 1 at the end wherever the film
        // was cut.
        Fake.Register<IFxService>().Does("SetMorning", call => morning = (float)call[0]!);
        Reach(GameState.Hub);
        m_Director.StartEpilogue(trueEnding: true, fromResults: false);
        StepSeconds(seconds);
        m_Director.Skip();
        // A skip after half a second comes too early to count on, so that case gets 40 seconds,
        // enough for the whole ending. Later skips must be done in two.
        StepSeconds(seconds < 1 ? 40 : 2);
        Assert.False(CinematicState.Playing);
        Assert.True(IsInWorld);
        Assert.Equal(true, UI.CallsOf("ShowHud").Last()[0]);
        Assert.True(m_Director.SeenEnding(trueEnding: true));
        Assert.Equal(1f, morning);
    }

    /// <summary>
    /// Taps come every 0.4 seconds. Six of them end at 2.4 seconds and must not skip, while nine
    /// reach 3.6, by when a tap is taken as meant.
    /// </summary>
    [Theory]
    [InlineData(6, false)]
    [InlineData(9, true)]
    public void WhoeverTapsThroughTheResultsDoesNotMissTheEnding(int taps, bool isMeant)
    {
        Reach(GameState.Results);
        m_Director.StartEpilogue(trueEnding: false, fromResults: true);
        for (int tap = 0; tap < taps; tap++)
        {
            StepSeconds(0.4);
            SimulatedInput.Tap(Key.Enter);
        }

        StepSeconds(3);
        Assert.Equal(isMeant, m_Director.SeenEnding(trueEnding: false));

        // After the early taps were ignored, a single later one must still skip. A skipped ending
        // counts as seen.
        SimulatedInput.Tap(Key.Enter);
        StepSeconds(3);
        Assert.True(m_Director.SeenEnding(trueEnding: false));
    }

    [Theory]
    [InlineData(PadButton.Start)]
    [InlineData(PadButton.East)]
    public void APadSkipsTheFilmAtTheFirstStart(PadButton button)
    {
        Reach(GameState.Title);
        // The intro is a routine that the director runs itself; with a null callback nobody is
        // told of its end.
        m_Director.StartRoutine(m_Director.PlayIntro(holdBlack: false, done: null));
        StepSeconds(2);
        Assert.True(CinematicState.Playing);
        SimulatedInput.Tap(SimulatedInput.PlugPad(), button);
        StepSeconds(2);
        Assert.False(CinematicState.Playing);
    }

    [Fact]
    public void TheHeroIsHeldOnlyWhileTheLastLordFalls()
    {
        Reach(GameState.Run);
        var hero = (FakeHero)Party.Acting.Hero!;
        m_Director.PlayRemoteLastLord("nhalgor", default, trueEnding: false);
        StepSeconds(2);
        Assert.True(hero.ControlsLocked);
        // Invulnerability is counted, not switched. The scene must add exactly one lock and take
        // that one back.
        Assert.Equal(1, hero.Health.InvulnerableLocks);

        StepSeconds(6);
        Assert.False(hero.ControlsLocked);
        Assert.Equal(0, hero.Health.InvulnerableLocks);
        Assert.True(IsInWorld);
    }

    /// <summary>What happens in a blow belongs to the hero who deals it, but the run and its end are the host's.</summary>
    [Fact]
    public void BothHeroesAreHeldWhoeverSlewTheLastLord()
    {
        Reach(GameState.Run);
        var lord = ContentDB.Biomes.All.First(biome => biome.Act == 7);
        var (hosts, friends) = (new RunState { Act = 7, BiomeId = lord.Id }, new RunState { Act = 7, BiomeId = lord.Id, Sigils = 3 });
        Runs.Does("HostRun", _ => hosts);
        var friend = FakeHero.SpawnFriend();
        // Acting as the friend makes the blow the friend's, although the game is ours. Both heroes
        // must be held all the same.
        using (Party.Act(friend))
            EventBus.Publish(new BossDyingEvent(ContentDB.Bosses.Get(lord.BossId)!, default));

        Assert.True(m_Director.Playing);
        // No step lies between the event and this check, so the hold has to begin while the event
        // is being handled.
        Assert.All([Party.Own.Hero!, friend], hero => Assert.Equal((true, 1), (hero.ControlsLocked, hero.Health.InvulnerableLocks)));
        StepSeconds(8);
        Assert.All([Party.Own.Hero!, friend], hero => Assert.Equal((false, 0), (hero.ControlsLocked, hero.Health.InvulnerableLocks)));
    }

    [Fact]
    public void TheMomentIsNotForAFallenPartyAndEndsWithTheRun()
    {
        Reach(GameState.Run);
        var lord = ContentDB.Biomes.All.First(biome => biome.Act == 7);
        Runs.Answers("HostRun", new RunState { Act = 7, BiomeId = lord.Id });
        var fall = new BossDyingEvent(ContentDB.Bosses.Get(lord.BossId)!, default);
        EventBus.Publish(fall);
        Assert.True(m_Director.Playing);

        // Leaving the run must end the scene within half a second and free the hero, without
        // waiting for its normal length.
        Runs.Answers("InRun", false);
        StepSeconds(0.5);
        Assert.False(m_Director.Playing);
        Assert.False(Party.Own.Hero!.ControlsLocked);

        Runs.Answers("InRun", true);
        // The same event that started the scene before is ignored once the party has fallen.
        Party.Own.Hero!.Health.Kill();
        EventBus.Publish(fall);
        Assert.False(m_Director.Playing);
    }

    /// <summary>The skill that kills the last lord may hold the hero's controls for a moment longer.</summary>
    [Fact]
    public void AHeroWhoIsHeldAlreadyIsNotHeldForEver()
    {
        Reach(GameState.Run);
        var hero = Party.Acting.Hero!;
        // ControlsLocked is a plain switch with two users here. If the director put back the value
        // it had found, the hero would be locked for good after the skill had let go.
        hero.ControlsLocked = true;
        m_Director.PlayRemoteLastLord("nhalgor", default, trueEnding: false);
        StepSeconds(2);
        hero.ControlsLocked = false;
        StepSeconds(6);
        Assert.False(hero.ControlsLocked);
    }

    [Fact]
    public void TheLifelineIsAnnouncedOnceInAQuietMoment()
    {
        Reach(GameState.Hub);
        Profile.Data.SetFlag("lifeline.announce");
        // An open panel counts as no quiet moment, so the announcement waits and keeps its flag.
        var panel = FakeCover.Lay(Cover.Panel);
        StepSeconds(3);
        Assert.False(m_Director.Playing);

        panel.Cover = Cover.None;
        StepSeconds(3);
        Assert.True(m_Director.Playing);
        // The flag is cleared as soon as the telling begins, not when it ends.
        Assert.False(Profile.Data.HasFlag("lifeline.announce"));
        StepSeconds(15);
        Assert.False(m_Director.Playing);
    }

    /// <summary>By gamepad, the same button talks to the smith and skips.</summary>
    [Fact]
    public void WhoeverIsAboutToUseSomethingDoesNotSkipWhatTheHearthTells()
    {
        var pad = SimulatedInput.PlugPad();
        Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
        Reach(GameState.Hub);
        StepUntil(() => m_Director.Playing);
        // Six presses within 2.1 seconds of the start are meant for something else and must not
        // skip. The one a second later does.
        for (int tap = 0; tap < 6; tap++)
        {
            StepSeconds(0.35);
            SimulatedInput.Tap(pad, PadButton.East);
        }

        StepSeconds(1);
        Assert.True(m_Director.Playing);
        SimulatedInput.Tap(pad, PadButton.East);
        StepSeconds(1);
        Assert.False(m_Director.Playing);
    }

    [Fact]
    public void TheLifelineIsAnnouncedAgainToWhomeverTheHostHasCalledAway()
    {
        Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
        Reach(GameState.Hub);
        StepSeconds(5);
        Assert.True(m_Director.Playing);

        // The telling is cut short here. As its flag is cleared at the start, being called away
        // must leave it owed, or the next visit to the town would stay silent.
        Reach(GameState.Run);
        StepSeconds(2);
        Assert.False(m_Director.Playing);
        Reach(GameState.Hub);
        StepSeconds(3);
        Assert.True(m_Director.Playing);
    }

    /// <summary>On a slow line the way into a friend's game takes a while, and a scene of the own town can begin meanwhile.</summary>
    [Theory]
    [InlineData("ending", 1.7)]
    [InlineData("ending", 6)]
    [InlineData("ending", 20)]
    [InlineData("rifts", 6)]
    [InlineData("film", 6)]
    public void NoSceneGoesOnInTheGameOfAFriendWhoHasLetUsIn(string scene, double seconds)
    {
        var won = new RunResult { Won = true, Act = 7 };
        // The ending and the announcement are owed before the town is reached and begin there by
        // themselves. The film has to be asked for once the town is there.
        if (scene == "ending")
            m_Director.OweEnding(won);
        else if (scene == "rifts")
            Profile.Data.SetFlag(RiftTuning.FlagLifelineAnnounce);
        Reach(GameState.Hub);
        if (scene == "film")
            m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(seconds);
        Assert.True(m_Director.Playing);

        // The records are emptied, so that the checks below see only what happens after we enter
        // the friend's game. An aborted scene must not bring back the own town's music or HUD
        // there.
        UI.Calls.Clear();
        Audio.Calls.Clear();
        GuestSeat.Active = GuestSeat.InRun = true;
        Flow.EnterRemote(null);
        StepSeconds(1.5);
        Assert.False(m_Director.Playing);
        Assert.True(IsInWorld);
        Assert.Empty(Music);
        Assert.DoesNotContain(UI.CallsOf("ShowHud"), static call => call[0] is true);

        GuestSeat.Clear();
        Reach(GameState.Hub);
        StepSeconds(4);
        // What was owed begins again at home, but a film that was only watched for pleasure does
        // not.
        Assert.Equal(scene != "film", m_Director.Playing);
        // The flag tells a real debt from an ending that is merely unseen. In the other two scenes
        // the ending is unseen too, but nobody owes it, so the result is false.
        Assert.Equal(scene == "ending", m_Director.ShouldPlayEnding(won, out _) && Profile.Data.HasFlag("cine.ending.normal.owed"));
    }

    [Fact]
    public void AfterAnEndingInTheHostsTownAGuestHearsThatTownAgain()
    {
        // A guest's flow stays in Remote, not Hub, so the director cannot tell from the state
        // alone that town music belongs here.
        GuestSeat.Active = true;
        Reach(GameState.Remote);
        FakeHero.SpawnHost();
        m_Director.StartEpilogue(trueEnding: false, fromResults: false);
        StepSeconds(6);
        Assert.True(m_Director.Playing);
        Assert.Equal("music.victory", Music.Last());

        m_Director.Skip();
        StepSeconds(4);
        Assert.False(m_Director.Playing);
        Assert.Equal("music.hub", Music.Last());
    }

    [Fact]
    public void TheFilmThatAGuestWatchesInTheHostsTownEndsWhenTheHostSetsOut()
    {
        GuestSeat.Active = true;
        Reach(GameState.Remote);
        // The fake reports the town's music as playing, which is what a film would bring back at
        // its end. When the host sets out, that would be the wrong music for the run.
        Audio.Answers("CurrentMusic", "music.hub");
        m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(6);
        Assert.True(m_Director.Playing);

        GuestSeat.InRun = true;
        StepSeconds(1.5);
        Assert.False(m_Director.Playing);
        Assert.DoesNotContain("music.hub", Music);
        // Nor may the ending film silence whatever the run plays by then.
        Assert.Empty(Audio.CallsOf("StopMusic"));
    }

    [Theory]
    [InlineData("shot 1 2 scene\n  1 move 3 to 4", "line 2")]
    [InlineData("film x", "line 1")]
    [InlineData("film 4\n\nshot 1 2 scene sideways 3", "line 3: A shot has no 'sideways'")]
    public void AFaultyFilmIsNamedByItsLine(string script, string words) =>
        Assert.Contains(words, Assert.Throws<FormatException>(() => FilmScript.Read("test", script)).Message);

    [Theory]
    [InlineData(3, 0.1)]
    [InlineData(47, 0.7)]
    public void TheIntroEndsBehindABlackThatIsReleased(double seconds, double skipAfter)
    {
        Reach(GameState.Title);
        // Starts as null, so a callback that never comes fails the check just as a false one does.
        // A skipped intro still reports true.
        bool? wasPlayed = null;
        m_Director.StartRoutine(m_Director.PlayIntro(holdBlack: true, played => wasPlayed = played));
        StepSeconds(seconds);
        m_Director.Skip();
        StepSeconds(skipAfter);
        Assert.True(wasPlayed);
        Assert.False(CinematicState.Playing);
        Assert.True(IsInWorld);
        Assert.Equal("music.intro", Music.Last());
        // A skip just before the natural end must not let both ways of ending stop the music.
        Assert.Single(Audio.CallsOf("StopMusic"));
    }

    [Theory]
    [InlineData(GameState.Title, false)]
    [InlineData(GameState.Hub, false)]
    [InlineData(GameState.Run, true)]
    public void TheOpeningCanBeWatchedFromAnywhereAndLeadsBackThere(GameState state, bool fromMenu)
    {
        Reach(state);
        Flow.SetPaused(fromMenu);
        // The director has to remember this track before its own music starts, and to play it
        // again afterwards.
        Audio.Answers("CurrentMusic", "music.here");
        m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(2);
        // A film watched from the pause menu must run although game time stands still, and must
        // not lift the pause.
        Assert.Equal(fromMenu, Time.IsPaused);

        SimulatedInput.Tap(Key.Escape);
        StepSeconds(1);
        Assert.False(m_Director.Playing);
        Assert.Equal(fromMenu, Flow.Paused);
        Assert.Equal("music.here", Music.Last());
        Assert.Equal(state != GameState.Title, UI.CallsOf("ShowHud").Last()[0]);
        Assert.Equal(fromMenu, Audio.CallsOf("SetPaused").Last()[0]);
        // Escape belongs to the film while it plays, so it may not open a question as well.
        Assert.Empty(UI.CallsOf("ShowConfirm"));
    }

    [Fact]
    public void AnOnlineGuestHearsNothingOfTheHostsFilm()
    {
        Reach(GameState.Hub);
        // The real audio service takes the fake's place, since only it could pass cues on to a
        // guest. The listener is made before the film starts, so that it misses nothing.
        GameServices.Register<IAudioService>(new SceneObject("Audio").Add<AudioService>());
        var guest = new HeardCues();
        m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(15);
        Assert.True(CinematicState.Playing);
        Assert.Empty(guest.Of<SoundCue>());
        Assert.Empty(guest.Of<MusicCue>());
    }

    [Fact]
    public void ALookAtAnotherWindowHoldsTheFilmAndItsMusic()
    {
        Reach(GameState.Title);
        m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(1);
        SimulatedWindow.SetFocus(false);
        // Film and music must wait together. If only one stood still during this minute, they
        // would no longer match afterwards.
        StepSeconds(60);
        Assert.Equal(true, Audio.CallsOf("HoldMusic").Last()[0]);
        Assert.True(m_Director.Playing);

        SimulatedWindow.SetFocus(true);
        Step(2);
        Assert.Equal(false, Audio.CallsOf("HoldMusic").Last()[0]);
    }

    [Fact]
    public void ASkippedIntroTakesItsLastWordsAlong()
    {
        Reach(GameState.Hub);
        m_Director.Rewatch(ending: false, trueEnding: false);
        StepSeconds(44);
        Assert.Contains(Loc.T("cine.intro.tagline"), ShownWords());

        m_Director.Skip();
        // The words have to go with the skip itself, within 0.2 seconds, instead of fading out
        // over the town.
        StepSeconds(0.2);
        Assert.DoesNotContain(Loc.T("cine.intro.tagline"), ShownWords());
    }

    /// <summary>
    /// Collects the texts of all enabled canvas texts in the scene, whoever made them. A disabled
    /// one counts as gone even if it still holds its words.
    /// </summary>
    private static List<string> ShownWords()
    {
        var texts = new List<CanvasText>();
        Scene.FindAll(texts);
        return [.. texts.Where(text => text.Enabled).Select(text => text.Text)];
    }
}
