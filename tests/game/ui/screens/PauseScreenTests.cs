/*
 * Checks the pause menu: what it tells of the run, which buttons it offers in a run and in town,
 * and what its questions say before the player quits or abandons. The run service and the game
 * flow are fakes, and tests switch between run and town by changing the answer to InRun. Pressing
 * a button then shows its effect either on the screen or in the calls the fakes have recorded.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class PauseScreenTests : ScreensTest
{
    private readonly RunState m_Run = new() { BiomeId = "crypts", Act = 2, FloorInAct = 3, Kills = 1234, ElapsedSeconds = 75f, Gold = 5678 };
    private readonly Fake m_Runs;
    private readonly Fake m_Flow;

    public PauseScreenTests()
    {
        ErrorLog.Boot();
        ContentDB.EnsureInitialized();
        m_Runs = Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run);
        // Does what the menu expects of the flow: SetPaused shows or hides the menu, so Resume
        // closes it by way of this call.
        m_Flow = Fake.Register<IGameFlow>().Does("SetPaused", call =>
        {
            Ui.ShowPause((bool)call[0]!);
            return null;
        });
    }

    /// <summary>
    /// Only active buttons with a label, in the order they are found, so the tests check the order
    /// as well as the choice.
    /// </summary>
    private string[] Buttons => [.. AllIn<Button>(Ui.Pause)
        .Where(button => button.SceneObject.IsActiveInScene && UIKit.LabelOf(button).Exists())
        .Select(button => UIKit.LabelOf(button)!.Text)];

    private IEnumerable<string> Words => AllIn<CanvasText>(Ui.Pause).Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);

    /// <summary>
    /// Opens the menu, asks to quit, reads the question and cancels, then closes the menu and
    /// waits, so that it can be called again after the state has changed. Single fails if more than
    /// one active Body text is there.
    /// </summary>
    private string QuestionBeforeQuitting()
    {
        Ui.ShowPause(true);
        StepSeconds(0.6);
        Press("Quit game");
        StepSeconds(0.3);
        string question = AllIn<CanvasText>(Ui).Single(text => text.SceneObject.IsActiveInScene && text.SceneObject.Name == "Body").Text;
        Press("Cancel");
        Ui.ShowPause(false);
        StepSeconds(0.6);
        return question;
    }

    [Fact]
    public void WhoeverHasPausedReadsTheirOwnPurse()
    {
        FakeHero.SpawnFriend();
        Party.OpenSeat(new RunState { Gold = 719 });
        // The menu opens while the friend is the one acting, so it must show 719 and not the
        // host's 5,678. The > and < around the number keep a longer one that ends in 719 from
        // passing.
        using (Party.Act(Party.Friend))
            Ui.ShowPause(true);
        Assert.Contains(Words, static words => words.Contains(">719<"));
    }

    [Fact]
    public void InARunItTellsHowTheRunIsGoing()
    {
        m_Run.Blessings["b_might"] = 3;
        // This boon appears as "B Lost", a name made from its id.
        m_Run.Blessings["b_lost"] = 1;
        Ui.ShowPause(true);

        Assert.Contains("The Sunken Crypts", Words);
        Assert.Contains("Act II · Floor 3", Words);
        Assert.Contains(Words, words => words.EndsWith("\n1,234"));
        Assert.Contains(Words, words => words.EndsWith("\n1:15"));
        Assert.Contains(Words, words => words.StartsWith(CoreText.Name(ContentDB.Blessings["b_might"])) && words.Contains("×3"));
        Assert.Contains("B Lost", Words);
        Assert.DoesNotContain("No boons yet.", Words);

        // The open menu has to change its words without another ShowPause. English is set again
        // because the texts expected below are English.
        Localization.Loc.SetLanguage(Localization.Language.Spanish);
        Assert.Contains("Criptas Hundidas", Words);
        Localization.Loc.SetLanguage(Localization.Language.English);

        m_Run.Blessings.Clear();
        Ui.ShowPause(true);
        Assert.DoesNotContain("B Lost", Words);
        Assert.Contains("No boons yet.", Words);
    }

    /// <summary>An online guest may read the menu for as long as they like, and the host plays on.</summary>
    [Fact]
    public void TheMenuFollowsARunThatGoesOnUnderIt()
    {
        Ui.ShowPause(true);
        (m_Run.FloorInAct, m_Run.Gold) = (4, 6789);
        // Nothing announces the change, so the menu must look at the run again by itself within a
        // second.
        StepSeconds(1);
        Assert.Contains("Act II · Floor 4", Words);
        Assert.Contains(Words, static words => words.Contains(">6,789<"));
    }

    [Fact]
    public void EveryPlaceHasItsOwnActions()
    {
        Ui.ShowPause(true);
        Assert.Equal(["Resume", "Settings", "Tutorials", "Online co-op", "Quit game", "Abandon run", "Console: OFF", "Copy errors (0)"], Buttons);

        // The same open menu is shown again, and the new answer alone swaps "Abandon run" for the
        // bag, the shop and the missions.
        m_Runs.Answers("InRun", false);
        Ui.ShowPause(true);
        Assert.Equal(
            ["Resume", "Bag", "Shop", "Missions", "Settings", "Tutorials", "Online co-op", "Quit game", "Console: OFF", "Copy errors (0)"], Buttons);
    }

    [Fact]
    public void ResumingGoesThroughTheFlowAndWorksWithoutIt()
    {
        Ui.ShowPause(true);
        Press("Resume");
        Assert.Equal(false, Assert.Single(m_Flow.CallsOf("SetPaused"))[0]);
        Assert.False(Ui.Pause.ModalOpen);

        ExpectFault("IGameFlow.SetPaused(false) failed");
        // With the flow failing, nobody calls ShowPause(false) for the menu, so it has to close
        // itself.
        m_Flow.Fails("SetPaused");
        Ui.ShowPause(true);
        StepSeconds(0.6);
        Press("Resume");
        Assert.False(Ui.Pause.ModalOpen);
    }

    [Fact]
    public void ARunIsAbandonedOnlyByAYes()
    {
        Ui.ShowPause(true);
        StepSeconds(0.3);
        Press("Abandon run");
        // Closing the menu also takes away the question it had asked, and that must not count as a
        // yes.
        Ui.ShowPause(false);
        Assert.False(Ui.AnyPanelOpen);
        Assert.Empty(m_Runs.CallsOf("AbandonRun"));

        Ui.ShowPause(true);
        StepSeconds(0.6);
        // A second seat makes the question name the friend, whose run would end as well.
        Party.OpenSeat(new RunState());
        Party.Friend.Name = "Ben";
        Press("Abandon run");
        StepSeconds(0.3);
        Assert.Contains("Ben's run ends too.", ShownIn(Ui.ConfirmPopup, "Body").Select(static body => body.Get<CanvasText>()!.Text).Single());
        Press("Abandon");
        Assert.Single(m_Runs.CallsOf("AbandonRun"));
    }

    /// <summary>The way to stop for today is no way to lose the run, and it says what becomes of the game.</summary>
    [Fact]
    public void QuittingSaysWhatIsTrueNow()
    {
        Assert.Equal("Your run will wait at the start of this floor.", QuestionBeforeQuitting());
        Assert.Empty(m_Runs.CallsOf("AbandonRun"));

        // InRun still answers true here, so the words for a guest must win over those for the
        // host's run. Clear then resets the seat before the town is tested.
        GuestSeat.Active = GuestSeat.InRun = true;
        Assert.Equal("Part of your gold stays behind.", QuestionBeforeQuitting());
        GuestSeat.Clear();

        m_Runs.Answers("InRun", false);
        Assert.Equal("Everything is saved. The fire will keep.", QuestionBeforeQuitting());

        Profile.Load();
        ExpectFault("[Profile] Save failed");
        // A directory with the name of the temporary file keeps the profile from being written,
        // which makes the save fail for real.
        Directory.CreateDirectory(DataFolder.PathOf("profile.vds.tmp"));
        Assert.StartsWith("Saving fails.", QuestionBeforeQuitting());
    }

    [Fact]
    public void TheTownsPanelsOpenOverTheGameAndNotOverTheMenu()
    {
        Ui.HubPanelHost.Create = static (panel, layer) => TestPanel.Add(layer, panel);
        m_Runs.Answers("InRun", false);
        Ui.ShowPause(true);
        StepSeconds(0.3);
        Press("Shop");

        // The menu closes first, so the panel does not lie on top of it.
        Assert.False(Ui.Pause.ModalOpen);
        Assert.True(Ui.HubPanelHost.IsOpen(HubPanel.Shop));
    }

    [Fact]
    public void ABoonIsDescribedByItsOwnWordsElseByItsNumbers()
    {
        var plain = ContentDB.Blessings["b_might"];
        Assert.Equal(CoreText.Desc(plain), CorePauseScreen.BoonDescription(plain));
        // A boon without words of its own falls back on its modifiers, and on an empty text when
        // it has none.
        Assert.Equal(CoreText.FormatMod(plain.Mods[0]), CorePauseScreen.BoonDescription(new BlessingDef { Id = "x", Mods = plain.Mods }));
        Assert.Equal("", CorePauseScreen.BoonDescription(new BlessingDef { Id = "x" }));
    }
}
