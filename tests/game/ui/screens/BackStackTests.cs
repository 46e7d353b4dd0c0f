/*
 * Checks the order in which the back action closes confirm questions, hub panels and the pause
 * menu, and what each closing call reports. CloseTopPanel takes one step and returns whether there
 * was anything to take it on. CloseTopConfirm and CloseRunOverlay reach only part of the stack,
 * and CloseAllPanels clears everything but the pause menu. Callbacks made with Note write into
 * Answers, which shows that a closed question was also answered.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class BackStackTests : ScreensTest
{
    /// <summary>
    /// Puts a TestPanel on the layer in place of the real hub panels, so only the stacking is
    /// tested. It has to be set before a test opens its first panel.
    /// </summary>
    public BackStackTests() => Ui.HubPanelHost.Create = static (panel, layer) => TestPanel.Add(layer, panel);

    [Fact]
    public void BackLeadsOutOfWhateverWasOpenedLast()
    {
        Ui.ShowPause(true);
        Ui.OpenHubPanel(HubPanel.Settings);
        Ui.ShowConfirm("Sure?", null, null, Note("confirmed"), Note("cancelled"));

        Assert.True(Ui.CloseTopPanel());
        Assert.Equal(["cancelled"], Answers);
        Assert.True(Ui.AnyPanelOpen);

        Assert.True(Ui.CloseTopPanel());
        Assert.False(Ui.AnyPanelOpen);
        // AnyPanelOpen is already false here: the pause menu does not count as a panel, yet it
        // still takes one step back.
        Assert.True(Ui.Pause.IsVisible);

        Assert.True(Ui.CloseTopPanel());
        Assert.False(Ui.Pause.IsVisible);
        Assert.False(Ui.CloseTopPanel());
    }

    [Fact]
    public void APanelThatWasOpenedAgainIsOnTopAndNeedsOneStep()
    {
        Ui.OpenHubPanel(HubPanel.Inventory);
        Ui.OpenHubPanel(HubPanel.Forge);
        // Opening the inventory again moves it above the forge instead of adding a second entry.
        // Two steps therefore empty the stack, and a third finds nothing.
        Ui.OpenHubPanel(HubPanel.Inventory);

        Assert.True(Ui.CloseTopPanel());
        Assert.False(Ui.HubPanelHost.IsOpen(HubPanel.Inventory));
        Assert.True(Ui.HubPanelHost.IsOpen(HubPanel.Forge));

        Assert.True(Ui.CloseTopPanel());
        Assert.False(Ui.CloseTopPanel());
    }

    [Fact]
    public void AStrictQuestionHearsBackButStays()
    {
        Ui.ShowConfirmStrict("Sure?", null, null, Note("confirmed"), Note("cancelled"));

        // True means that the step was used up, not that something closed. The question stays open
        // and neither callback runs.
        Assert.True(Ui.CloseTopPanel());
        Assert.True(Ui.AnyPanelOpen);
        Assert.Empty(Answers);
    }

    [Fact]
    public void TheNarrowerStepsLeaveAllElseAlone()
    {
        Ui.OpenHubPanel(HubPanel.Forge);
        Assert.False(Ui.CloseTopConfirm());
        Assert.False(Ui.CloseRunOverlay(includePanels: false));
        Assert.True(Ui.AnyPanelOpen);

        Ui.ShowConfirm("Sure?", null, null, null, Note("cancelled"));
        // A question on top holds this call back even when panels are included. Once the question
        // is closed, the same call closes the forge.
        Assert.False(Ui.CloseRunOverlay(includePanels: true));
        Assert.True(Ui.CloseTopConfirm());
        Assert.True(Ui.CloseRunOverlay(includePanels: true));

        Assert.Equal(["cancelled"], Answers);
        Assert.False(Ui.AnyPanelOpen);
    }

    [Fact]
    public void ClosingAllAnswersEverythingAndKeepsOnlyThePauseMenu()
    {
        Ui.ShowPause(true);
        Ui.OpenHubPanel(HubPanel.Settings);
        Ui.ShowConfirm("First?", null, null, null, Note("first"));
        Ui.ShowConfirm("Second?", null, null, null, Note("second"));
        Ui.ShowDialogue("Maren", "Words", null, Note("read"));
        Ui.CloseAllPanels();

        // The questions are answered in the order they were asked and the dialogue after them, not
        // from the top down.
        Assert.Equal(["first", "second", "read"], Answers);
        Assert.False(Ui.AnyPanelOpen);
        Assert.True(Ui.CloseTopPanel());
        Assert.False(Ui.Pause.IsVisible);
    }

    [Fact]
    public void WhatWasOpenedFromThePauseMenuGoesWithIt()
    {
        Ui.ShowPause(true);
        Ui.OpenHubPanel(HubPanel.Settings);
        Ui.ShowPause(false);

        Assert.False(Ui.AnyPanelOpen);
    }
}
