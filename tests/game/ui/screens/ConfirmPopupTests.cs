/*
 * Checks how questions queue up, which callback each answer reaches, and which presses come too
 * soon to count. A test shows a question through Ui, lets simulated time pass, then presses a
 * button, clicks outside or goes back, and reads Answers and Sounds. The waits are the heart of
 * it: the same press is ignored or heard depending on how long the question has been up and on
 * what came before it.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ConfirmPopupTests : ScreensTest
{
    /// <summary>
    /// Long enough for a yes to count even when the question follows another one: there 1.0 s is
    /// still too soon and 1.2 s is enough.
    /// </summary>
    private const double HeardAfterSeconds = 1.2;

    [Fact]
    public void QuestionsWaitTheirTurnAndEachGetsItsOwnAnswer()
    {
        Ui.ShowConfirm("First?", "Body", "Do it", Note("first"), Note("no first"));
        Ui.ShowConfirm("Second?", "Body", null, Note("second"), Note("no second"));
        StepSeconds(HeardAfterSeconds);

        Press("Do it");
        StepSeconds(0.3);
        // A no is heard 0.3 s after the second question came up, whereas a yes that early would be
        // ignored.
        Press("Cancel");
        StepSeconds(0.3);

        Assert.Equal(["first", "no second"], Answers);
        Assert.False(Ui.ConfirmPopup.SceneObject.Active);
        Assert.Equal(["sfx.ui_open", "sfx.ui_click", "sfx.ui_confirm", "sfx.ui_open", "sfx.ui_click", "sfx.ui_back"], Sounds);
    }

    [Fact]
    public void APressThatWasMeantForWhatLayThereBeforeDoesNotAnswer()
    {
        Ui.ShowConfirm("Sure?", null, "Do it", Note("yes"), Note("no"));
        Press("Do it");
        ClickOutside();
        Assert.Empty(Answers);

        StepSeconds(HeardAfterSeconds);
        ClickOutside();
        Assert.Equal(["no"], Answers);
    }

    /// <summary>As the daily challenge does, when it would end a saved run.</summary>
    [Theory]
    [InlineData(0.4, 0)]
    [InlineData(1.0, 0)]
    [InlineData(1.2, 1)]
    public void ASecondPressOutOfHabitDoesNotSayYesToTheNextQuestion(double seconds, int answers)
    {
        // The yes to the first question opens the second with the same button label, so the next
        // press lands on the new question and the wait starts over.
        Ui.ShowConfirm("First?", null, "Do it", () => Ui.ShowConfirm("Second?", null, "Do it", Note("yes"), Note("no")), null);
        StepSeconds(HeardAfterSeconds);
        Press("Do it");
        StepSeconds(seconds);
        Press("Do it");
        Assert.Equal(answers, Answers.Count);
    }

    /// <summary>On most gamepads the button that uses a thing also goes back.</summary>
    [Theory]
    [InlineData(true,  0.9, "")]
    [InlineData(true,  1.2, "no")]
    [InlineData(false, 0.3, "no")]
    public void TheButtonThatHasUsedWhatAsksDoesNotSayNoOutOfHabit(bool isInWorld, double seconds, string answer)
    {
        var pad = SimulatedInput.PlugPad();
        if (!isInWorld)
            FakeCover.Lay(Cover.Menu);
        Ui.ShowConfirm("Sure?", null, "Do it", Note("yes"), Note("no"));
        StepSeconds(seconds);
        SimulatedInput.Tap(pad, PadButton.East);
        Step();
        Ui.CloseTopPanel();
        Assert.Equal(answer, string.Concat(Answers));

        // All others are heard.
        if (answer.Length == 0)
            Press("Do it");
        // In the 0.9 s case going back was refused, yet a yes at that moment counts, so that guard
        // holds back only the no.
        Assert.NotEmpty(Answers);
    }

    /// <summary>None of the two has a pad's frame at first.</summary>
    [Fact]
    public void AStrictQuestionTellsAPadToChoose()
    {
        var pad = SimulatedInput.PlugPad();
        Ui.ShowConfirmStrict("Sure?", null, "Do it", Note("yes"), Note("no"), "Turn back");
        StepSeconds(1);
        SimulatedInput.Tap(pad, PadButton.South);
        Step(2);
        Assert.Equal("sfx.ui_error", Sounds.Last());
        Assert.Empty(Answers);
    }

    [Fact]
    public void OnlyAButtonPressedOnceItCanBeReadAnswersAStrictQuestion()
    {
        Ui.ShowConfirmStrict("Sure?", null, "Do it", Note("yes"), Note("no"), "Turn back");
        StepSeconds(0.4);
        ClickOutside();
        Ui.CloseTopPanel();
        var back = AllIn<Button>(Ui.ConfirmPopup).Find(static button => UIKit.LabelOf(button).OrNone()?.Text == "Turn back")!;
        SimulatedInput.MoveMouse(back.Rect.ScreenRect.Center);
        // The mouse goes down 0.4 s after the question appeared and is let go at about 1.4 s. What
        // matters is when the press began, so the late release answers nothing.
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        StepSeconds(1);
        SimulatedInput.SetMouseButton(MouseButton.Left, false);
        Step();
        Assert.Empty(Answers);

        Press("Turn back");
        Assert.Equal(["no"], Answers);
    }

    [Fact]
    public void AnAnswerMayLeadToTheNextQuestionAndMayFail()
    {
        ExpectFault("Callback 'Confirm.onCancel' threw");
        Ui.ShowConfirm("First?", null, null, null, () =>
        {
            Ui.ShowConfirm("Follow-up?", null, null, null, Note("follow-up"));
            throw new InvalidOperationException("the caller broke");
        });
        // This one is queued before the first is answered, so it stands ahead of the follow-up
        // that the first one's callback adds. The three closes therefore answer First, Waiting and
        // Follow-up in that order, and the exception in the first must not stop the queue.
        Ui.ShowConfirm("Waiting?", null, null, null, Note("waiting"));

        for (int step = 0; step < 3; step++)
        {
            StepSeconds(HeardAfterSeconds);
            Assert.True(Ui.CloseTopPanel());
        }

        Assert.Equal(["waiting", "follow-up"], Answers);
        Assert.False(Ui.AnyPanelOpen);
    }

    private void ClickOutside()
    {
        SimulatedInput.Click(new(20f, 20f));
        Step();
    }
}
