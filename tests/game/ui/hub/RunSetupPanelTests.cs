/*
 * Tests the panel that starts a run, with fakes in place of the game flow and the run service, so
 * no run really begins. Clicks and pad presses end in calls recorded by m_Flow, and Started reads
 * the configurations back from them. Most cases turn on how many starts were recorded, and with
 * which tier, class or mode.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class RunSetupPanelTests : HubPanelTest
{
    private readonly Fake m_Flow;
    private readonly Fake m_Run;

    public RunSetupPanelTests()
    {
        m_Flow = Fake.Register<IGameFlow>().Answers("State", GameState.Hub);
        m_Run = Fake.Register<IRunService>();
        // The knight's highest tier is the one offered at first, so 4 is expected wherever a test
        // chooses none.
        Profile.Data.GetClass("knight").MaxGloomUnlocked = 4;
    }

    /// <summary>
    /// Not stored: each look reads the calls recorded so far, including those that failed.
    /// </summary>
    private IEnumerable<RunConfig> Started => m_Flow.CallsOf("StartRun").Select(call => (RunConfig)call[0]!);

    [Fact]
    public void TheHighestOpenGloomIsOfferedAndTheChosenOneKept()
    {
        Open(HubPanel.RunSetup);
        Assert.True(Shows("+60% health, +40% damage, +15% elites"));
        // The tier buttons count from 0, so index 2 is tier 2, well below the 4 offered.
        Click(ShownIn(Ui, "Tier ")[2]);
        Ui.CloseTopPanel();
        // Saved and loaded again to prove that the choice lives in the profile and not just in the
        // panel.
        Profile.SaveNow();
        Profile.Load();
        Open(HubPanel.RunSetup);
        Click(ShownIn(Ui, "Descend")[0]);
        // A second click on the same button must not start a second run.
        Click(ShownIn(Ui, "Descend")[0]);

        var config = Assert.Single(Started);
        Assert.Equal(2, config.GloomTier);
        Assert.Equal("knight", config.ClassId);
    }

    [Fact]
    public void AHeroWhoIsChosenOnTheWayGoesAsThePanelSays()
    {
        (Profile.Data.GetClass("ranger").Unlocked, Profile.Data.GetClass("ranger").MaxGloomUnlocked) = (true, 2);
        Open(HubPanel.RunSetup);
        Open(HubPanel.ClassSelect);
        // The class changes while the setup panel lies beneath another, so it has to catch up when
        // it is on top again. The ranger's limit of 2 differs from the knight's 4, which shows
        // that the tier followed too.
        GameServices.Get<IProgressionService>()!.SelectedClass = "ranger";
        Ui.CloseTopPanel();
        StepSeconds(0.4);

        Assert.True(Shows(CoreText.Name(ContentDB.Classes.Get("ranger")!)));
        Assert.False(Shows(CoreText.Name(ContentDB.Classes.Get("knight")!)));
        Click(ShownIn(Ui, "Descend")[0]);
        Assert.Equal(2, Assert.Single(Started).GloomTier);
    }

    /// <summary>On a Nintendo pad one button opens the gate and descends.</summary>
    [Theory]
    [InlineData(0.35, 0)]
    [InlineData(0.6, 1)]
    public void ThePressThatOpensTheGateTwiceDoesNotDescend(double pause, int started)
    {
        var pad = SimulatedInput.PlugPad("pad", PadSigns.Nintendo);
        Step(2);
        SimulatedInput.Tap(pad, PadButton.East);
        Step(1);
        Ui.OpenHubPanel(HubPanel.RunSetup);
        // The second press is ignored 0.35 seconds after the panel opened and counts after 0.6.
        StepSeconds(pause);
        SimulatedInput.Tap(pad, PadButton.East);
        Step(3);
        Assert.Equal(started, Started.Count());
    }

    /// <summary>The daily run has a question of its own.</summary>
    [Theory]
    [InlineData("Descend", 1, 4)]
    [InlineData("DailyStart", 2, 0)]
    public void ASavedRunIsNotLostWithoutAQuestion(string button, int questions, int gloom)
    {
        m_Run.Answers("HasSavedRun", true);
        Open(HubPanel.RunSetup);
        ClickOn(button);
        // Descend asks once, about the saved run; the daily run asks its own question as well.
        // Nothing may start before the last answer, and each question stands for HabitSeconds
        // before it is answered.
        for (int answered = 0; answered < questions; answered++)
        {
            Assert.Empty(Started);
            StepSeconds(InputFocus.HabitSeconds);
            Agree();
        }

        Assert.Equal(gloom, Assert.Single(Started).GloomTier);
    }

    [Fact]
    public void ADoubleClickResumesTheRunOnce()
    {
        m_Run.Answers("HasSavedRun", true);
        Open(HubPanel.RunSetup);
        // Found once and clicked twice, so the second click hits the same button whatever the
        // first one changed.
        var resume = ShownIn(Ui, "Continue")[0];
        Click(resume);
        Click(resume);
        Assert.Single(m_Flow.CallsOf("ContinueRun"));
    }

    [Fact]
    public void AStartThatFailsCanBeTriedAgain()
    {
        ExpectFault("StartRun is broken");
        m_Flow.Fails("StartRun");
        Open(HubPanel.RunSetup);
        ClickOn("Descend");
        // A failed start must release the button; otherwise the guard against double clicks would
        // block this second try.
        ClickOn("Descend");
        Assert.Equal(2, Started.Count());
    }

    [Fact]
    public void TheDailyRunIsToBeHadOnceADay()
    {
        Open(HubPanel.RunSetup);
        ClickOn("DailyStart");
        Assert.Empty(Started);
        Agree();
        Assert.Equal(RunMode.Daily, Assert.Single(Started).Mode);
        Ui.CloseTopPanel();

        // The fake flow plays no run, so the day is marked as used by hand. The click then adds no
        // start to the one already recorded.
        Profile.Data.Daily.DailyChallengeDay = Profile.UtcDay;
        Open(HubPanel.RunSetup);
        ClickOn("DailyStart");
        Assert.Single(Started);
    }
}
