/*
 * Checks which hints the tutorial director shows, when, and in what order. Tests publish run,
 * room, damage, dash and loot events, step the clock, and read the recorded calls to the UI fake;
 * profile flags remember what has been learnt. The first hint comes a little over a second after a
 * room is entered, later ones some four and a half seconds apart, so the step lengths in these
 * tests are chosen around those two waits.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class HintTests : FlowTest
{
    private readonly TutorialDirector m_Director;
    private readonly FakeHero m_Hero;

    public HintTests()
    {
        Reach(GameState.Run);
        m_Director = new SceneObject("Director").Add<TutorialDirector>();
        m_Hero = (FakeHero)Party.Acting.Hero!;
    }

    /// <summary>
    /// Evaluated afresh at each use, so the same expression sees hints taught since the last
    /// assertion.
    /// </summary>
    private IEnumerable<string> Toasts => UI.CallsOf("Teach").Select(call => ((Lesson)call[0]!).TextKey);

    [Fact]
    public void TheFirstTwoRunsAreGuidedHoweverOftenTheyAreContinuedAndTheTutorialDoesNotCount()
    {
        // The runs are played in this order and share one profile. Only fresh normal runs use up
        // guidance: the second and fifth entries are the two guided ones, resumed runs follow the
        // run they continue, and the seventh is the third fresh run, so it and its continuation
        // get nothing.
        bool[] guided = [.. new[]
        {
            (RunMode.Tutorial, false), (RunMode.Normal, false), (RunMode.Normal, true), (RunMode.Normal, true),
            (RunMode.Normal, false), (RunMode.Normal, true), (RunMode.Normal, false), (RunMode.Normal, true),
        }.Select(IsGuided)];

        Assert.Equal([true, true, true, true, true, true, false, false], guided);

        bool IsGuided((RunMode Mode, bool IsResumed) run)
        {
            StartRun(run.Mode, run.IsResumed);
            bool isGuided = m_Director.Active;
            EventBus.Publish(new RunEndedEvent(new RunResult()));
            Assert.False(m_Director.Active);
            return isGuided;
        }
    }

    [Fact]
    public void HintsComeOneAtATimeAndNotWhileTheGameIsPaused()
    {
        StartRun();
        Enter(RoomType.Combat);
        StepSeconds(1);
        Assert.Empty(Toasts);
        // The paused second must not count towards the first wait: one second before and 0.1 s
        // after it are together just enough.
        Time.PushPause(this);
        StepSeconds(1);
        Assert.Empty(Toasts);
        Time.PopPause(this);
        StepSeconds(0.1);
        Assert.Equal([Hint("move")], Toasts);

        StepSeconds(4);
        Assert.Single(Toasts);
        StepSeconds(0.6);
        Assert.Equal([Hint("move"), Hint("attack")], Toasts);

        // A room seen before brings no lesson, however long the player stays.
        Enter(RoomType.Combat, firstVisit: false);
        StepSeconds(10);
        Assert.Equal(2, Toasts.Count());
    }

    [Fact]
    public void WhatThePlayerDoesUnaskedIsNotExplained()
    {
        StartRun();
        Party.Friend.Hero = new SceneObject("Companion").Add<FakeHero>();
        for (int i = 0; i < 3; i++)
            Enter(RoomType.Elite);
        // A companion's dash must not mark the lesson as learnt for the player; only the own
        // hero's does.
        EventBus.Publish(new PlayerDashedEvent(Vector2.Up, Party.Friend.Hero));
        Assert.False(Profile.Data.HasFlag("tut.dash"));

        EventBus.Publish(new PlayerDashedEvent(Vector2.Up, m_Hero));
        EventBus.Publish(new LootPickedEvent(LootKind.Gear, 1, "hood", Rarity.Common, m_Hero));
        // Gear picked up and worn before its turn comes drops the loot hint, so 20 s bring only
        // moving and attacking, with moving repeated because it was not done.
        EventBus.Publish(new ItemEquippedEvent("knight", GearSlot.Helm, Uid: 1));
        StepSeconds(20);
        Assert.Equal([Hint("move"), Hint("attack"), Hint("move")], Toasts);

        // Nor does a hint come back that the bag has covered.
        Profile.Data.Flags.Remove("tut.loot");
        EventBus.Publish(new LootPickedEvent(LootKind.Gear, 1, "hood", Rarity.Common, m_Hero));
        StepSeconds(5);
        var lesson = (Lesson)UI.CallsOf("Teach").Last()[0]!;
        Assert.False(lesson.IsOver());
        EventBus.Publish(new ItemEquippedEvent("knight", GearSlot.Helm, Uid: 1));
        Assert.True(lesson.IsOver());
    }

    [Fact]
    public void WhatIsNotDoneGivesWayToTheNextPlacesLessonAndComesAgain()
    {
        StartRun();
        Enter(RoomType.Combat);
        // Long enough for both hints of the first room: one at about 1.1 s, the next before 5.7 s.
        StepSeconds(5.8);
        // Two further rooms are entered before the next turn, yet only one hint may follow.
        Enter(RoomType.Combat);
        Enter(RoomType.Combat);
        StepSeconds(4.5);
        Assert.Equal([Hint("move"), Hint("attack"), Hint("dash")], Toasts);

        Enter(RoomType.Combat);
        StepSeconds(4.5);
        Assert.Equal(Hint("skill"), Toasts.Last());
        StepSeconds(4.5);
        Assert.Equal(Hint("move"), Toasts.Last());
        // A new room brings its unlearnt lesson forward again, ahead of the older ones still
        // waiting.
        Enter(RoomType.Combat);
        StepSeconds(4.5);
        Assert.Equal(Hint("skill"), Toasts.Last());

        EventBus.Publish(new PlayerDashedEvent(Vector2.Up, m_Hero));
        StepSeconds(4.6);
        Assert.Equal(Hint("attack"), Toasts.Last());
    }

    [Fact]
    public void ABadWoundComesFirstUnlessTheFlaskIsEmpty()
    {
        int charges = 0;
        // The fake reads the captured variable at each call, so changing it below refills the
        // flask.
        Fake.Register<IPotionService>().Does("FlaskCharges", _ => charges);
        StartRun();
        Enter(RoomType.Combat);
        m_Hero.Health.SetShare(0.4f);
        Hit();
        // Refilling after the blow is too late: the empty flask was judged when the hit came, so
        // the ordinary hint goes first.
        charges = 1;
        StepSeconds(1.3);
        Assert.Equal([Hint("move")], Toasts);

        Hit();
        // The second hit finds a charge and puts the flask ahead of the attack hint that was next.
        StepSeconds(4.6);
        Assert.Equal(Hint("flask"), Toasts.Last());
    }

    [Fact]
    public void TwoAtOneScreenReadWhoseGoldStaysBelow()
    {
        // A second seated device must swap the shop hint for the one meant for two players.
        PlayerDevices.Seat(SimulatedInput.PlugPad());
        StartRun();
        Enter(RoomType.Shop);
        StepSeconds(2);
        Assert.Equal([Hint("shop_two")], Toasts);
    }

    [Fact]
    public void WhatIsSaidOfAPlaceIsSaidThereOrInTheNextOfItsKind()
    {
        StartRun();
        Enter(RoomType.Shop);
        // Leaving at once withholds the shop hint without using it up; the next shop shows it.
        Enter(RoomType.Start, firstVisit: false);
        StepSeconds(2);
        Assert.Empty(Toasts);

        Enter(RoomType.Shop);
        StepSeconds(0.1);
        Assert.Equal([Hint("shop")], Toasts);
        var lesson = (Lesson)UI.CallsOf("Teach").Single()[0]!;
        Assert.False(lesson.IsOver());
        // Leaving the room ends its lesson even though nothing was bought.
        Enter(RoomType.Start, firstVisit: false);
        Assert.True(lesson.IsOver());
    }

    [Theory]
    [InlineData(true, "hub_rites")]
    [InlineData(false, "hub_rites.lost")]
    public void TheTownSpeaksOnceAfterTheTutorialRunAndDropsWhatTheRunHadToSay(bool isWon, string saying)
    {
        StartRun(RunMode.Tutorial);
        Enter(RoomType.Shop);
        EventBus.Publish(new RunEndedEvent(new RunResult { Mode = RunMode.Tutorial, Won = isWon }));
        Flow.GoToHub();
        StepSeconds(4);
        // The shop hint left from the run is dropped unshown, and its flag stays clear so that a
        // later run can still teach it.
        Assert.Empty(Toasts);
        Assert.Equal(Loc.T(Hint(saying)), Assert.Single(UI.CallsOf("ShowDialogue"))[1]);
        Assert.False(Profile.Data.HasFlag("tut.shop"));

        Flow.GoToTitle();
        StepSeconds(2);
        // Coming back to the town must not repeat the speech.
        Flow.GoToHub();
        StepSeconds(4);
        Assert.Single(UI.CallsOf("ShowDialogue"));
    }

    [Fact]
    public void TheHearthSendsForNobodyWhoIsHomeAlready()
    {
        // This flag alone silences the speech that otherwise follows a tutorial run.
        Profile.Data.SetFlag("npc.bishop");
        EventBus.Publish(new RunEndedEvent(new RunResult { Mode = RunMode.Tutorial }));
        Flow.GoToHub();
        StepSeconds(4);
        Assert.Empty(UI.CallsOf("ShowDialogue"));
    }

    private static string Hint(string id) => "ui.flow.tut." + id;

    private static void StartRun(RunMode mode = RunMode.Normal, bool isResumed = false) =>
        EventBus.Publish(new RunStartedEvent(new RunState { Config = new RunConfig { Mode = mode } }, isResumed));

    private static void Enter(RoomType type, bool firstVisit = true) => EventBus.Publish(new RoomEnteredEvent(type, 0, firstVisit));

    /// <summary>
    /// Only announces damage and leaves the health as it is, so a test sets the share itself
    /// beforehand.
    /// </summary>
    private void Hit() => EventBus.Publish(new DamageTakenEvent(m_Hero.Health, default, new DamageResult(5f, 0f, false, false, false)));
}
