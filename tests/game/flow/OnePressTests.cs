/*
 * Plays the whole game with two players on one machine, each with a pad, and follows single
 * presses through menus, cards, cinematics and panels. The constructor goes to the hub and seats
 * the friend; most tests then call EnterRun, which waits until the run has settled with both
 * heroes in it. The Press helpers tap once and let frames pass, so what is asserted afterwards is
 * the effect of that one press. Some tests check that a press is not also heard by the world,
 * others that the wrong player's press is ignored.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Player;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>In the whole game, a press does one thing, and does it for the player whom it is about.</summary>
public sealed class OnePressTests : HostedTest
{
    private readonly Gamepad m_Pad;
    private readonly Gamepad m_Friends;

    public OnePressTests() : base(new HostOptions { Size = new(1280, 720), KeepsSize = true }, Startup.Stages)
    {
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        // Tutorial cards would take presses meant for other screens, so all are marked as seen. A
        // test that needs one removes its flag again.
        foreach (var topic in TutorialBook.All)
            Profile.Data.SetFlag(TutorialBook.Flag(topic.Id));
        Step(60);
        FlowRuntime.Flow!.GoToHub();
        StepUntil(static () => IsIn(GameState.Hub));

        m_Pad = SimulatedInput.PlugPad();
        m_Friends = SimulatedInput.PlugPad();
        // The host taps West before and after the friend joins, so m_Pad is the pad last used by
        // the host. The friend joins by holding both shoulder buttons for 50 frames.
        Press(m_Pad, PadButton.West);
        SimulatedInput.SetPadButton(m_Friends, PadButton.LeftShoulder, true);
        SimulatedInput.SetPadButton(m_Friends, PadButton.RightShoulder, true);
        Step(50);
        SimulatedInput.SetPadButton(m_Friends, PadButton.LeftShoulder, false);
        SimulatedInput.SetPadButton(m_Friends, PadButton.RightShoulder, false);
        Press(m_Pad, PadButton.West);
        Assert.True(Party.IsPair);
    }

    private static UIService Ui => (UIService)GameServices.Get<IUIService>()!;

    private static PlayerController Hero => CoopService.Host!;

    private static PlayerController Friend => CoopService.Friend!;

    /// <summary>
    /// The state alone is not enough to go on, because a transition may still be running.
    /// </summary>
    private static bool IsIn(GameState state) => FlowRuntime.Flow!.State == state && !FlowRuntime.Flow.IsTransitioning;

    [Fact]
    public void WhoeverHasLookedAwayGoesOnWithOnePress()
    {
        EnterRun();
        SimulatedWindow.SetFocus(false);
        Step(10);
        SimulatedWindow.SetFocus(true);
        Step(60);
        // The focus has been back for 60 frames, so regaining it does not resume the game by
        // itself.
        Assert.True(FlowRuntime.Flow!.Paused);

        Press(m_Pad, PadButton.South);
        Assert.False(FlowRuntime.Flow.Paused);
    }

    [Fact]
    public void InARunNeitherBagNorMapOpensOverWhatTheGameShows()
    {
        EnterRun();
        Press(Key.M);
        FlowRuntime.Cinematics!.PlayRemoteLastLord("nhalgor", Hero.Position, trueEnding: true);
        // The map was opened just before, so the cinematic has to close it as well as keep it from
        // opening.
        Assert.False(Ui.MapScreen.ModalOpen);
        AssertNothingOpens();
        Assert.True(Hero.ControlsLocked && Friend.ControlsLocked);
        // Gives the scene 480 frames to end. Both heroes must have their controls back by then.
        Step(480);
        Assert.False(FlowRuntime.Cinematics.Playing || Hero.ControlsLocked || Friend.ControlsLocked);

        Ui.ShowBossIntro(ContentDB.Bosses.All[0], null);
        AssertNothingOpens();
        Ui.BossIntro.PutAway();

        var next = ContentDB.Biomes.All.First(static biome => biome.Act == 2);
        Ui.ShowActJourney(new ActJourney { FromAct = 1, FromBiome = ContentDB.Biomes["crypts"], ToBiome = next, Floors = 5, NextFloors = 2 }, null);
        AssertNothingOpens();
        Ui.Journey.Close();

        // Undoes the constructor's mark for this one card, since ShowOnce is for cards not yet
        // seen.
        Profile.Data.Flags.Remove(TutorialBook.Flag("energy"));
        GameServices.Get<ITutorials>()!.ShowOnce("energy");
        AssertNothingOpens();
        Press(Key.Escape);

        // The same key works once nothing is shown, which proves that the checks above failed to
        // open the map because of the covers and not because of the key.
        Press(Key.M);
        Assert.True(Ui.MapScreen.ModalOpen);
    }

    [Fact]
    public void TheResultsCloseAMapThatIsReadWhileTheHeroDies()
    {
        EnterRun();
        Friend.Health.Kill();
        Hero.Health.Kill();
        Step(10);
        // With both heroes dead the results are on their way but not yet up, and in this gap the
        // map can still be opened.
        Press(Key.M);
        Assert.True(Ui.MapScreen.ModalOpen);

        StepUntil(static () => Ui.Results.IsVisible);
        Assert.False(Ui.MapScreen.ModalOpen);
        // Leaving the results may take more than one press. The loop ends as soon as they are
        // gone, so no further Enter reaches what follows.
        for (int i = 0; i < 5 && Ui.Results.IsVisible; i++)
            Press(Key.Enter, frames: 60);
        Assert.False(Ui.Results.IsVisible);
    }

    [Fact]
    public void ThePressThatClosesAMenuIsHeardByNeitherHero()
    {
        EnterRun();
        var thing = new SceneObject("Thing", null, Hero.Position + 0.3f * Vector2.Up) { Layer = Layers.Interactable }.Add<Thing>();
        thing.SceneObject.Add<CircleCollider>().Radius = 0.3f;
        // Both heroes stand within reach of the thing, so a closing press that leaked through to
        // either of them would show up as a use or a dash.
        Friend.Teleport(Hero.Position);
        Step(30);
        int dashes = 0;
        EventBus.Subscribe<PlayerDashedEvent>(_ => dashes++);

        // Select opens the bag and up the map. East goes back, and south presses what has the focus.
        (Gamepad Pad, PadButton Opens, PadButton Closes)[] ways =
        [
            (m_Pad,     PadButton.Select, PadButton.East),
            (m_Pad,     PadButton.Up,     PadButton.South),
            (m_Pad,     PadButton.Start,  PadButton.East),
            (m_Friends, PadButton.Start,  PadButton.South),
            (m_Friends, PadButton.Start,  PadButton.East),
        ];
        foreach (var (pad, opens, closes) in ways)
        {
            Press(pad, opens, frames: 60);
            Assert.False(InputFocus.IsInWorld, $"{opens} opened nothing");
            Press(pad, closes);
            // Press has run only 10 frames by now, so the menu must give the world back quickly.
            Assert.True(InputFocus.IsInWorld, $"{closes} left something open");
        }

        Assert.Equal(0, thing.Uses);
        Assert.Equal(0, dashes);

        // Nor is the second press of a hasty double one.
        Press(m_Friends, PadButton.East);
        // This East came 10 frames after the one that closed the last menu and is swallowed. After
        // 30 more frames the same press is accepted, so Uses goes from 0 to 1.
        Assert.Equal(0, thing.Uses);
        Step(30);
        Press(m_Friends, PadButton.East);
        Assert.Equal(1, thing.Uses);
    }

    [Fact]
    public void TheGameWaitsBehindTheLobbyWhichLeadsBackToTheMenu()
    {
        // The lobby reports a fault when no server is set. It is announced here as expected.
        ExpectFault("no server is set");
        EnterRun();
        Press(Key.Escape, frames: 30);
        Ui.ShowNetLobby();
        Step(30);
        Assert.True(FlowRuntime.Time!.IsPaused);

        Press(Key.Escape);
        Assert.False(Ui.NetLobby.ModalOpen);
        // Escape takes away one layer at a time: the lobby goes first, the pause menu beneath it
        // still holds time, and the second Escape resumes.
        Assert.True(Ui.Pause.ModalOpen && FlowRuntime.Time.IsPaused);
        Press(Key.Escape);
        Assert.True(InputFocus.IsInWorld && !FlowRuntime.Time.IsPaused);
    }

    /// <summary>While an online friend plays on, nothing keeps the menu from opening over the cards.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EscapeLeavesAChoiceAndOpensNoMenu(bool isFriendOnline)
    {
        EnterRun();
        Party.Friend.IsOnline = isFriendOnline;
        int? answer = null;
        Ui.ShowChoice("The campfire", null, [new ChoiceOption { Title = "Rest" }], card => answer = card, cancellable: true);
        Step(150);
        Press(Key.Escape);
        // A cancelled choice answers with -1, while null would mean that the callback never ran.
        // The same Escape must not go on to open the pause menu.
        Assert.Equal(-1, answer);
        Assert.True(InputFocus.IsInWorld);
    }

    [Fact]
    public void ADirectionOfThePadMovesTheFocusInTheBag()
    {
        EnterRun();
        Press(m_Pad, PadButton.Select, frames: 60);
        // In the open world this button brings up the map, but with the bag open it may only move
        // the focus.
        Press(m_Pad, PadButton.Up);
        Assert.True(Ui.Inventory.ModalOpen);
        Assert.False(Ui.MapScreen.ModalOpen);
    }

    [Fact]
    public void AScreenListensToWhomItAsks()
    {
        // Enough gems that a press on the focused offer leads to the question whether to buy it.
        Profile.Add(CurrencyType.Gems, 100_000, "test");
        Ui.OpenHubPanel(HubPanel.Shop);
        Step(60);
        Assert.True(CorePadNav.Focused.Exists());
        // The shop belongs to the host, so the friend's press must neither buy nor close anything.
        Press(m_Friends, PadButton.South, frames: 30);
        Assert.True(Ui.HubPanelHost.IsOpen(HubPanel.Shop));
        Assert.False(Ui.ConfirmPopup.ModalOpen);
        Press(m_Pad, PadButton.South, frames: 30);
        Assert.True(Ui.ConfirmPopup.ModalOpen);
        Ui.CloseAllPanels();

        EnterRun();
        BlessingDef? hosts = null, friends = null;
        BlessingDef[] boons = [.. ContentDB.Blessings.All.Take(3)];
        Ui.ShowBoonChoice(boons, pick => hosts = pick);
        Step(150);
        Press(m_Friends, PadButton.South, frames: 60);
        Assert.Null(hosts);
        Press(m_Pad, PadButton.West, frames: 30);
        Press(m_Pad, PadButton.South, frames: 60);
        Assert.NotNull(hosts);

        // The scope ends before any button is pressed, yet the cards keep listening to the friend:
        // whom a choice asks is settled when it is shown.
        using (Party.Act(Friend))
            Ui.ShowBoonChoice(boons, pick => friends = pick);
        Step(150);
        Press(m_Pad, PadButton.South, frames: 60);
        Assert.Null(friends);
        Press(m_Friends, PadButton.South, frames: 60);
        Assert.NotNull(friends);
    }

    private void AssertNothingOpens()
    {
        // Needs a start without open panels, since AnyPanelOpen does not tell a new panel from an
        // old one. The wait lets whatever was just shown come up before the bag and map keys are
        // tried.
        Step(10);
        foreach (var key in (Key[])[Key.I, Key.M])
        {
            Press(key);
            Assert.False(Ui.AnyPanelOpen, $"{key} opened something");
        }
    }

    private void EnterRun()
    {
        FlowRuntime.Flow!.StartRun(new RunConfig { ClassId = "knight", Seed = 3 });
        // The friend has to be in the run as well, because the tests use both heroes at once.
        StepUntil(static () => IsIn(GameState.Run) && Party.IsPair);
        Step(300);
    }

    private void Press(Key key, int frames = 10)
    {
        SimulatedInput.Tap(key);
        Step(frames);
    }

    private void Press(Gamepad pad, PadButton button, int frames = 10)
    {
        SimulatedInput.Tap(pad, button);
        Step(frames);
    }

    private sealed class Thing : Component, IInteractable
    {
        public int Uses { get; private set; }
        public bool CanInteract => true;
        public string Prompt => "Use";
        public int Priority => 99;
        public bool IsForGood => false;

        /// <summary>
        /// Counts every use, whichever hero it comes from.
        /// </summary>
        public void Interact(IPlayer player) => Uses++;
    }
}
