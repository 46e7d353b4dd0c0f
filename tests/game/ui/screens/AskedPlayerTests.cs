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

        using (Party.Act(Party.Friend))
        {
            Ui.ShowBoonChoice([ContentDB.Blessings["b_might"]], boon => Note(boon?.Id ?? "no boon"));
            Ui.ShowConfirm("Title", "Body", "Yes", () => Note("yes"), () => Note("no"));
        }

        Ui.AnswerForFriend();
        Ui.ShowConfirm("Title", "Body", "Yes", onConfirm: null, () => Note("no"));
        Ui.AnswerForFriend();
        Assert.Equal(["friend: no boon", "friend: no"], answers);
        Assert.Equal(Asked.Host, InputFocus.Asks);
    }

    [Fact]
    public void TheTownsPanelsAreAboutTheHeroOfWhoeverTalksToItsPeople()
    {
        using (Party.Act(Party.Friend))
            Open(HubPanel.SkillTree);
        Assert.True(Shows(CoreText.Name(ContentDB.Classes["witch"])));

        Ui.CloseAllPanels();
        Open(HubPanel.SkillTree);
        Assert.True(Shows(CoreText.Name(ContentDB.Classes["knight"])));
    }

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
