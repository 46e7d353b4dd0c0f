/*
 * Checks which of two players at one screen a panel or question listens to, and whose input may
 * answer it. The constructor registers the fake run and dungeon services and spawns both heroes; a
 * test then opens a screen inside Party.Act(Party.Friend) for the friend, or outside it for the
 * host. InputFocus.Asks tells who is being asked and InputFocus.Top which screen is in front, so a
 * click that was ignored shows as an unchanged Top. Several tests depend on simulated pads and on
 * how long a screen has been open.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>Two players share one screen, and one of them goes on fighting while the other reads.</summary>
public sealed class AskedPlayerTests : HubPanelTest
{
    public AskedPlayerTests()
    {
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState());
        Fake.Register<IDungeonService>().Answers("Minimap", new List<MinimapRoom>());
        FakeHero.SpawnHost();
        // Only the friend is given a class here, so a panel that names the witch must be about the
        // friend.
        FakeHero.SpawnFriend().ClassId = "witch";
    }

    [Theory]
    [InlineData("bag")]
    [InlineData("lobby")]
    [InlineData("question")]
    [InlineData("dialogue")]
    [InlineData("cards")]
    [InlineData("boons")]
    [InlineData("rewards")]
    [InlineData("panel")]
    [InlineData("pause")]
    public void AScreenListensToWhoeverHasOpenedIt(string screen)
    {
        ExpectFault("Lobby list failed");
        Open(screen);
        Assert.Equal(Asked.Host, InputFocus.Asks);
        // The first screen has to be gone before the same one is opened for the friend. The bag is
        // toggled, so a second Open would close it if it were still up, and the pause menu needs
        // its own call because CloseAllPanels leaves it standing.
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));
        Ui.CloseAllPanels();
        Ui.NetLobby.ForceClose();
        Ui.ShowPause(false);
        StepSeconds(0.5);

        using (Party.Act(Party.Friend))
            Open(screen);
        Assert.Equal(Asked.Friend, InputFocus.Asks);
    }

    [Fact]
    public void WhatAFriendWasAskedGoesWithTheFriendAndNotToTheHost()
    {
        List<string> answers = [];
        void Note(string answer) => answers.Add($"{(Party.Friend.IsActing ? "friend" : "host")}: {answer}");

        // Both questions are still unanswered when the seat is given back, so what follows has to
        // know by itself that they belong to the friend.
        using (Party.Act(Party.Friend))
        {
            Ui.ShowBoonChoice([ContentDB.Blessings["b_might"]], boon => Note(boon?.Id ?? "no boon"));
            Ui.ShowConfirm("Title", "Body", "Yes", () => Note("yes"), () => Note("no"));
        }

        // Settles the friend's questions in the order they were asked, with no boon and with "no".
        // Note finds the friend acting during the callbacks although the using block has ended.
        Ui.AnswerForFriend();
        Ui.ShowConfirm("Title", "Body", "Yes", onConfirm: null, () => Note("no"));
        // The open question is now the host's. A second call must leave it alone, so the list
        // keeps two entries and the focus still asks the host.
        Ui.AnswerForFriend();
        Assert.Equal(["friend: no boon", "friend: no"], answers);
        Assert.Equal(Asked.Host, InputFocus.Asks);
    }

    [Fact]
    public void TheTownsPanelsAreAboutTheHeroOfWhoeverTalksToItsPeople()
    {
        using (Party.Act(Party.Friend))
            Open(HubPanel.SkillTree);
        // The seat is already given back when the panel is read, so it must have kept the hero it
        // was opened for.
        Assert.True(Shows(CoreText.Name(ContentDB.Classes["witch"])));

        Ui.CloseAllPanels();
        Open(HubPanel.SkillTree);
        Assert.True(Shows(CoreText.Name(ContentDB.Classes["knight"])));
    }

    [Theory]
    [InlineData("friend", Asked.Friend)]
    [InlineData("host", Asked.Host)]
    public void ThePanelThatIsOpenedFromTheMenuAsksWhoeverHasPaused(string who, Asked asked)
    {
        Fake.Register<IRunService>();
        Fake.Register<IGameFlow>().Answers("State", GameState.Hub);
        // With default no seat is taken, and the menu belongs to the host.
        using (who == "friend" ? Party.Act(Party.Friend) : default)
            Open("pause");
        StepSeconds(1);
        // The button is pressed outside the friend's seat, so the shop can only ask the friend if
        // it takes that over from the pause menu.
        Press("Shop");

        Assert.IsAssignableFrom<HubPanelBase>(InputFocus.Top);
        Assert.Equal(asked, InputFocus.Asks);
    }

    /// <summary>The host may still be shooting when the friend pauses.</summary>
    [Fact]
    public void TheHostsMouseIsHeardByTheFriendsMenuAfterAMoment()
    {
        PlayerDevices.Seat(SimulatedInput.PlugPad());
        Step();
        using (Party.Act(Party.Friend))
            Open("pause");
        StepSeconds(0.4);
        // After 0.4 seconds the host's click is still ignored and the pause menu stays on top. The
        // same click works once 0.6 seconds more have passed.
        Press("Settings");
        Assert.IsType<CorePauseScreen>(InputFocus.Top);

        StepSeconds(0.6);
        Press("Settings");
        Assert.IsNotType<CorePauseScreen>(InputFocus.Top);
    }

    /// <summary>However long the host waits. Once the friend has gone, there is nobody else to answer.</summary>
    [Theory]
    [InlineData("cards")]
    [InlineData("boons")]
    [InlineData("question")]
    [InlineData("question of a panel")]
    public void TheHostsMouseDoesNotChooseForTheFriend(string choice)
    {
        var pad = SimulatedInput.PlugPad();
        PlayerDevices.Seat(pad);
        Step();
        using (Party.Act(Party.Friend))
        {
            // For "question of a panel" the friend opens only the Codex. The question is opened
            // below, outside the friend's seat, and has to belong to the friend because of the
            // panel under it.
            if (choice.EndsWith("panel"))
                Open(HubPanel.Codex);
            else
                Open(choice);
        }

        if (choice.EndsWith("panel"))
            Open("question");
        // Three seconds is well beyond the moment after which the pause menu hears the host's
        // mouse, so the refusal here does not wear off with time.
        StepSeconds(3);
        var asks = InputFocus.Top;
        Choose();
        Assert.Same(asks, InputFocus.Top);

        // With the friend's pad unplugged the very same click must go through, which also proves
        // that the first one was aimed at something that can be pressed.
        SimulatedInput.UnplugPad(pad);
        Step();
        Choose();
        Assert.NotSame(asks, InputFocus.Top);

        void Choose()
        {
            // Both kinds of question are answered with the last "Confirm" shown, the others with
            // the first card. Choices and boons share the screen Ui.Boon, so one lookup serves
            // both.
            Click(choice.StartsWith("question") ? ShownIn(Ui, "Confirm")[^1] : ShownIn(Ui.Boon, "Card")[0]);
            StepSeconds(1);
        }
    }

    /// <summary>Or whoever has pressed "Quit game" in the friend's settings could not answer.</summary>
    [Fact]
    public void WhatTheSettingsAskMayAlsoBeAnsweredByTheHost()
    {
        PlayerDevices.Seat(SimulatedInput.PlugPad());
        Step();
        using (Party.Act(Party.Friend))
            Open(HubPanel.Settings);
        // Like the question over the Codex, this one is opened above a friend's panel, but above
        // the settings the host may agree to it. The settings are then on top again.
        Open("question");
        StepSeconds(1);
        Agree();
        Assert.IsType<SettingsPanel>(InputFocus.Top);
    }

    /// <summary>
    /// Each row looks for one phrase. The reader is told that the other player's run ends too: the
    /// friend reads of Player 1, the host of Player 2.
    /// </summary>
    [Theory]
    [InlineData("friend", "Player 1's run ends too.")]
    [InlineData("friend", "neither your gold")]
    [InlineData("host", "Player 2's run ends too.")]
    [InlineData("host", "You keep half the gold")]
    public void WhoeverAbandonsTheRunReadsWhatTheyKeepAndWhoseEndsBesides(string who, string words)
    {
        Party.OpenSeat(new RunState());
        using (who == "friend" ? Party.Act(Party.Friend) : default)
            Open("pause");
        StepSeconds(1);
        Press("Abandon run");
        StepSeconds(0.5);
        Assert.True(Shows(words));
    }

    [Theory]
    [InlineData("friend", true)]
    [InlineData("host", false)]
    public void OnlyTheOwnPadEndsWhatTheHostTypes(string whose, bool goesOn)
    {
        ExpectFault("Lobby list failed");
        var pads = (Host: SimulatedInput.PlugPad(), Friend: SimulatedInput.PlugPad());
        Step();
        // Only the friend's pad is given a seat; the other one is left to the host.
        PlayerDevices.Seat(pads.Friend);
        SimulatedInput.Tap(pads.Host, PadButton.South);
        Step();
        Open("lobby");
        StepSeconds(1);
        var field = Ui.NetLobby.SceneObject.GetInChildren<TextField>()!;
        field.StartEditing();
        Step();
        SimulatedInput.Tap(whose == "friend" ? pads.Friend : pads.Host, PadButton.South);
        Step(2);
        // South on the friend's pad must leave the host's text field in editing, while South on
        // the host's own pad ends it.
        Assert.Equal(goesOn, field.IsEditing);
    }

    /// <summary>
    /// Opens a screen by the name used in the test data, for whoever is acting at the time of the
    /// call. The callbacks are null because these tests look at the focus and not at answers. A
    /// name without a case opens nothing and raises no error, so a new row of test data needs a
    /// case here.
    /// </summary>
    private void Open(string screen)
    {
        switch (screen)
        {
            case "bag": Ui.ToggleRunInventory(); break;
            case "lobby": Ui.ShowNetLobby(); break;
            case "question": Ui.ShowConfirm("Title", "Body", "Yes", onConfirm: null); break;
            case "dialogue": Ui.ShowDialogue("Maren", "Well?", portrait: null, onDone: null); break;
            case "cards": Ui.ShowChoice("Title", null, [new ChoiceOption()], onPick: null, cancellable: true); break;
            case "boons": Ui.ShowBoonChoice([ContentDB.Blessings["b_might"]], onPick: null); break;
            case "rewards": Ui.ShowRewards("Title", [new RewardDef()]); break;
            case "panel": Ui.OpenHubPanel(HubPanel.Codex); break;
            case "pause": Ui.ShowPause(true); break;
        }
    }
}
