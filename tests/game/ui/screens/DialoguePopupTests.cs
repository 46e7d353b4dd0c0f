/*
 * Checks how the dialogue box types a line out, and when a press or a close moves on to the
 * callback. Progress is read from MaxVisibleCharacters of the text that holds Words, so the full
 * text is there from the start and only its visible part grows.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class DialoguePopupTests : ScreensTest
{
    private const string Words = "Then the Veyl rose from the pit below, and the dead stood up.";

    private CanvasText Shown => AllIn<CanvasText>(Ui.Dialogue).Find(text => text.Text == Words)!;

    [Fact]
    public void ALineTypesItselfOutAndWaitsToBeRead()
    {
        Ui.ShowDialogue("Maren", Words, null, Note("read"));
        StepSeconds(0.5);
        // That is roughly 45 characters a second, which puts all 61 out in about 1.4 s.
        Assert.InRange(Shown.MaxVisibleCharacters, 22, 25);

        StepSeconds(2);
        Assert.True(Shown.MaxVisibleCharacters >= Words.Length);
        Assert.Empty(Answers);
    }

    [Fact]
    public void TheFirstPressFinishesTheLineAndTheSecondMovesOn()
    {
        Ui.ShowDialogue("Maren", Words, null, Note("read"));
        StepSeconds(0.2);
        SimulatedInput.Tap(Key.Space);
        Step();
        Assert.True(Shown.MaxVisibleCharacters >= Words.Length);
        Assert.Empty(Answers);

        SimulatedInput.Click(new(20f, 20f));
        Step(2);
        Assert.Equal(["read"], Answers);
    }

    [Fact]
    public void ASpeakerWhoGoesOnKeepsTheBoxUp()
    {
        // Closing the first line shows the second from its callback, so the box must not vanish in
        // between.
        Ui.ShowDialogue("Maren", "", null, () => Ui.ShowDialogue("Maren", "", null, Note("second")));
        StepSeconds(0.2);
        Ui.CloseTopPanel();
        Assert.True(Ui.Dialogue.IsVisible);

        StepSeconds(0.2);
        Ui.CloseTopPanel();
        Assert.Equal(["second"], Answers);
        Assert.False(Ui.AnyPanelOpen);

        StepSeconds(0.4);
        Assert.False(Ui.Dialogue.SceneObject.Active);
    }
}
