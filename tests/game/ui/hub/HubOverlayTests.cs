/*
 * Asks questions and offers lists on the overlay that lies over a town panel, and checks which
 * answers come back. The constructor opens a plain test panel and builds the overlay on its root.
 * Callbacks write into the shared Answers list, so its content shows both what was answered and
 * how often.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubOverlayTests : ScreensTest
{
    private readonly HubOverlay m_Overlay;

    public HubOverlayTests()
    {
        Ui.HubPanelHost.Create = TestPanelOf;
        Ui.OpenHubPanel(HubPanel.Forge);
        // The panel is already open here; the host is asked again only to get at its root.
        m_Overlay = HubOverlay.Create(Ui.HubPanelHost.Open(HubPanel.Forge)!.Root);
    }

    [Theory]
    [InlineData("Confirm", "yes")]
    [InlineData("Cancel", "no")]
    public void AQuestionIsAnsweredOnce(string button, string answer)
    {
        m_Overlay.ShowConfirm("Sure?", "Really?", null, Note("yes"), onCancel: Note("no"));
        Step();
        var pressed = ShownIn(m_Overlay, button)[0].Get<Button>()!;
        pressed.Click();
        // The second click and the way back both come after the answer, and neither may add
        // another, not even a no.
        pressed.Click();
        Ui.CloseTopPanel();

        Assert.Equal([answer], Answers);
    }

    [Fact]
    public void TheWayBackLeadsOutOfTheQuestionBeforeThePanel()
    {
        m_Overlay.ShowConfirm("Sure?", null, null, Note("yes"), onCancel: Note("no"));
        // The way back counts as a no and is used up by the question, so the panel needs a second
        // one to close.
        Ui.CloseTopPanel();
        Assert.Equal(["no"], Answers);
        Assert.False(m_Overlay.IsOpen);
        Assert.True(Ui.HubPanelHost.AnyOpen);

        Ui.CloseTopPanel();
        Assert.False(Ui.HubPanelHost.AnyOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ByPadAListBeginsWithWhatIsChosen(bool comesAfterNo)
    {
        var pad = SimulatedInput.PlugPad();
        if (comesAfterNo)
        {
            // Here the list is opened from inside the no of a question, so the focus has to move
            // from the closing question to row 30.
            m_Overlay.ShowConfirm("This one?", null, null, null, onCancel: ShowList);
            Press(PadButton.Select);
            Press(PadButton.South);
        }
        else
        {
            ShowList();
            Press(PadButton.Select);
        }

        Press(PadButton.South);
        Assert.Equal(["30"], Answers);

        void ShowList() => m_Overlay.ShowChoices(
            "Which?", null, [.. Enumerable.Range(0, 40).Select(index => new HubChoice($"Row {index}", Selected: index == 30))], index => Answers.Add($"{index}"));

        void Press(PadButton button)
        {
            SimulatedInput.Tap(pad, button);
            StepSeconds(0.6);
        }
    }

    [Fact]
    public void ALongListOpensAtTheChosenRowAndAnAnswerMayAskAgain()
    {
        var options = Enumerable.Range(0, 40).Select(index => new HubChoice($"Row {index}", Selected: index == 30)).ToList();
        // The answer opens a question while the list is still being dealt with. The overlay must
        // stay open for it and only drop the rows.
        m_Overlay.ShowChoices("Which?", null, options, index =>
        {
            Answers.Add($"{index}");
            m_Overlay.ShowConfirm("Sure?", null, null, Note("yes"));
        });
        StepSeconds(0.6);

        var row = ShownIn(m_Overlay, "Option")[30];
        var list = AllIn<ScrollView>(m_Overlay)[0].Viewport;
        // Row 30 of 40 would lie far below the view, so the list must have scrolled until the row
        // is in the middle, within two units.
        Assert.Equal(list.ScreenRect.Center.Y, row.ScreenRect.Center.Y, 2f);
        Click(row);
        Assert.Equal(["30"], Answers);
        Assert.True(m_Overlay.IsOpen);
        Assert.Empty(ShownIn(m_Overlay, "Option"));
    }

    private static UIScreen TestPanelOf(HubPanel panel, UIRect layer) => TestPanel.Add(layer, panel);
}
