using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class TitleScreenTests : ScreensTest
{
    [Fact]
    public void ItStartsTheGameOnceAndNotBeforeThePlayerCanHaveSeenIt()
    {
        Ui.ShowTitle(Note("start"));
        Assert.True(Nameplate.Suppressed);
        StepSeconds(0.5);
        SimulatedInput.Tap(Key.Enter);
        StepSeconds(0.5);
        Assert.Empty(Answers);

        SimulatedInput.Tap(Key.Enter);
        Step();
        SimulatedInput.Click(new(900f, 300f));
        Step(2);

        Assert.Equal(["start"], Answers);
        Assert.False(Nameplate.Suppressed);
    }

    [Fact]
    public void ASavedRunIsContinuedInsteadOfStartingTheGame()
    {
        var flow = Fake.Register<IGameFlow>();
        Fake.Register<IRunService>().Answers("HasSavedRun", true);
        Ui.ShowTitle(Note("start"));
        StepSeconds(1);
        Press("Continue run");
        SimulatedInput.Click(new(900f, 300f));
        Step(2);

        Assert.Single(flow.CallsOf("ContinueRun"));
        Assert.Empty(Answers);
    }

    [Fact]
    public void AHastyPressDoesNotLeadToTheTownBeforeItCanBeReadThatARunWaits()
    {
        Fake.Register<IRunService>().Answers("HasSavedRun", true);
        Ui.ShowTitle(Note("start"));
        StepSeconds(1.2);
        SimulatedInput.Tap(Key.Enter);
        Step();
        SimulatedInput.Click(new(900f, 300f));
        Step(2);
        Assert.Empty(Answers);

        StepSeconds(0.5);
        SimulatedInput.Tap(Key.Enter);
        Step();
        Assert.Equal(["start"], Answers);
    }

    [Fact]
    public void ItComesBackAfterThePlayerHasLeftItAndBelowWhatLiesOnTop()
    {
        Ui.ShowTitle(Note("first"));
        EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));
        StepSeconds(1);
        Assert.False(Ui.Title.SceneObject.Active);

        Ui.ShowTitle(Note("second"));
        StepSeconds(1);
        Ui.ShowConfirmStrict("Quit?", null, null, null);
        SimulatedInput.Tap(Key.Enter);
        Step();
        Assert.Empty(Answers);

        Ui.CloseAllPanels();
        Step(3);
        SimulatedInput.Tap(Key.Enter);
        Step();
        Assert.Equal(["second"], Answers);
    }

    [Fact]
    public void NothingThatIsOpenMakesGarbage()
    {
        Ui.ShowTitle(null);
        Ui.ShowPause(true);
        Ui.ShowDialogue("Maren", "", null, null);
        StepSeconds(3);

        Assert.Equal(0, Allocation.Of(() => Step(60)));
    }

    [Fact]
    public void WhoHasLostTheirProfileReadsWhereItIsKept()
    {
        DataFolder.Write("profile.vds", "not a profile");
        DataFolder.Write("profile.bak", "nor is this");
        Profile.Load();
        Profile.SaveNow();
        Ui.ShowTitle(null);
        Step();

        string notice = AllIn<CanvasText>(Ui.Title).Find(text => text.Text.Contains("could not be read"))!.Text;
        Assert.Contains("profile.vds.damaged-", notice);
        Assert.Contains("profile.bak.damaged-", notice);
    }

    [Fact]
    public void ABackupThatCouldBeReadIsNoReasonForANotice()
    {
        Profile.Load();
        Profile.SaveNow();
        Profile.SaveNow();
        DataFolder.Write("profile.vds", "not a profile");
        Profile.Load();
        Profile.SaveNow();

        Assert.Empty(Profile.ReplacedFiles);
    }
}
