/*
 * Runs the started game as a whole to see how cards share the screen with hub panels, the pause
 * menu and a change of place. The constructor brings the game to the hub and waits until the
 * transition is over; tests then open things through the real services and press keys or pad
 * buttons. What matters is which layer a press closes and whether the hero is free again
 * afterwards.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The cards among all that can lie below them, in the whole game.</summary>
public sealed class TutorialsInPlayTests : HostedTest
{
    public TutorialsInPlayTests() : base(null, Startup.Stages)
    {
        // Set before the first frames run, so the flow already finds the intro marked as seen.
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        Step(60);
        FlowRuntime.Flow!.GoToHub();
        StepUntil(static () => FlowRuntime.Flow!.State == GameState.Hub && !FlowRuntime.Flow.IsTransitioning);
    }

    private static ITutorials Tutorials => GameServices.Get<ITutorials>()!;

    private static IUIService UI => GameServices.Get<IUIService>()!;

    /// <summary>
    /// Both conditions are needed: time may run while a layer still holds the input.
    /// </summary>
    private static bool IsHeroFree => !FlowRuntime.Time!.IsPaused && InputFocus.IsInWorld;

    [Fact]
    public void APanelIsExplainedBeforeItOpensForTheFirstTime()
    {
        // The first request shows the card in place of the panel; closing the card then opens the
        // panel. A second request goes straight through.
        HubBuilder.OpenPanel(HubPanel.Shop);
        Assert.True(Tutorials.CardOpen);
        Assert.False(UI.AnyPanelOpen);
        StepSeconds(0.9);
        Press(Key.Enter);
        Assert.False(Tutorials.IsOpen);
        Assert.True(UI.AnyPanelOpen);

        Press(Key.Escape);
        Assert.True(IsHeroFree);
        HubBuilder.OpenPanel(HubPanel.Shop);
        Assert.False(Tutorials.IsOpen);
        Assert.True(UI.AnyPanelOpen);
    }

    [Fact]
    public void FromTheLibraryBackLeadsToThePauseMenuAndThenToTheGame()
    {
        FlowRuntime.Flow!.SetPaused(true);
        Step(30);
        Tutorials.ShowLibrary();
        // One press must close the library alone and not also reach the pause menu beneath.
        Press(Key.Escape);
        Assert.False(Tutorials.IsOpen);
        Assert.True(FlowRuntime.Flow.Paused);
        Assert.False(IsHeroFree);

        Press(Key.Escape);
        Assert.False(FlowRuntime.Flow.Paused);
        Assert.True(IsHeroFree);
    }

    [Fact]
    public void AGamepadReadsATopicOfTheLibraryAndGoesBack()
    {
        var pad = SimulatedInput.PlugPad();
        // A first tap makes the pad the device in use before any menu is opened.
        Press(pad, PadButton.West);
        // The only topic in the list, so the South press below opens it without any moving about.
        Profile.Data.SetFlag(TutorialBook.Flag("smith"));
        FlowRuntime.Flow!.SetPaused(true);
        Step(30);
        Tutorials.ShowLibrary();
        Press(pad, PadButton.South);
        Assert.True(Tutorials.CardOpen);
        Press(pad, PadButton.Right);
        Press(pad, PadButton.East);
        Assert.False(Tutorials.CardOpen);
        Assert.True(Tutorials.IsOpen);
        Press(pad, PadButton.East);
        Assert.False(Tutorials.IsOpen);
        Assert.True(FlowRuntime.Flow.Paused);
    }

    [Fact]
    public void ACardGoesWithThePlaceThatItBelongsTo()
    {
        HubBuilder.OpenPanel(HubPanel.Shop);
        // Leaving while the card is up must discard it together with the panel it was holding
        // back.
        FlowRuntime.Flow!.StartRun(null);
        Step(360);

        Assert.False(Tutorials.IsOpen);
        Assert.False(UI.AnyPanelOpen);
        Assert.True(IsHeroFree);
        // Escape reaching the pause menu shows that no forgotten layer still swallows it.
        Press(Key.Escape);
        Assert.True(FlowRuntime.Flow.Paused);
    }

    /// <summary>
    /// Half a second's worth of frames at 60 a second on either side lets layers settle before and
    /// after the tap.
    /// </summary>
    private void Press(Gamepad pad, PadButton button)
    {
        Step(30);
        SimulatedInput.Tap(pad, button);
        Step(30);
    }

    private void Press(Key key)
    {
        Step(30);
        SimulatedInput.Tap(key);
        Step(30);
    }
}
