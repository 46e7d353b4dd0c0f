/*
 * Checks which lesson or notice the toast queue shows, and when it waits, gives way, comes back or
 * is dropped. Tests add lessons through Teach and notices through Ui.ShowToast, let time pass, and
 * compare Shown with the expected text. Death, a level-up banner and the loading cover each hide
 * the queue's text for a while.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class LessonTests : ScreensTest
{
    private const string Dash = "ui.flow.tut.dash";
    private const string Skill = "ui.flow.tut.skill";
    private const string Portal = "ui.flow.tut.portal";

    /// <summary>
    /// The first active text in the queue, or null while nothing is shown; Single also demands that
    /// there is just one queue.
    /// </summary>
    private string? Shown => AllIn<CanvasText>(AllIn<CoreToastQueue>(Ui).Single()).Find(text => text.SceneObject.IsActiveInScene).OrNone()?.Text;

    [Fact]
    public void TheNextLessonTakesThePlaceOfOneThatIsIgnored()
    {
        Teach(Dash);
        StepSeconds(8);
        Assert.Equal(Loc.T(Dash), Shown);

        Teach(Skill);
        StepSeconds(0.5);
        Assert.Equal(Loc.T(Skill), Shown);
    }

    [Fact]
    public void WhatIsOverBeforeItsTurnIsNotShown()
    {
        bool isOver = false;
        // The notice keeps the queue busy, so both lessons are still waiting when isOver turns
        // true. The 180 frames that follow must show neither.
        Ui.ShowToast("Found");
        Teach(Dash, isDeed: true, () => isOver);
        Teach(Portal, isDeed: false, () => isOver);
        StepSeconds(1);
        isOver = true;

        for (int i = 0; i < 60; i++)
        {
            Step(3);
            Assert.True(Shown is null or "Found", Shown);
        }
    }

    [Fact]
    public void ALessonWaitsUntilANewLevelHasBeenTold()
    {
        Ui.ShowLevelUp("knight", 2);
        Teach(Portal);
        StepSeconds(1);
        Assert.True(Ui.LevelUpBanner.IsVisible);
        Assert.Null(Shown);

        StepSeconds(4);
        Assert.Equal(Loc.T(Portal), Shown);
    }

    [Fact]
    public void NobodyWhoLiesOnTheGroundIsTaught()
    {
        var hero = FakeHero.SpawnHost();
        Teach(Dash);
        StepSeconds(1);
        Assert.Equal(Loc.T(Dash), Shown);

        hero.Health.Kill();
        StepSeconds(1);
        Assert.Null(Shown);

        // Death only hides the lesson, so it comes back without being taught again.
        hero.Health.Revive(0.5f, 0f);
        StepSeconds(1);
        Assert.Equal(Loc.T(Dash), Shown);
    }

    [Fact]
    public void ALessonSpeaksOfTheDeviceInThePlayersHand()
    {
        Teach(Dash);
        StepSeconds(1);
        var pad = SimulatedInput.PlugPad();
        SimulatedInput.SetPadButton(pad, PadButton.North, true);
        Step(2);

        Assert.Equal(PadWords.Of(Dash, pad), Shown);
    }

    [Fact]
    public void WhatWasReadOfAPlaceDoesNotComeAgainInTheNext()
    {
        Ui.ShowToast("Needs a key");
        StepSeconds(0.5);
        Ui.ShowLoading(true);
        StepSeconds(0.5);
        Assert.Null(Shown);

        // This notice is given under the loading cover and must outlive the change of state. The
        // one from before was up for only 0.5 s, which would normally bring it back, but leaving
        // the run drops it.
        Ui.ShowToast("Mission complete");
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));
        Ui.ShowLoading(false);
        StepSeconds(1);
        Assert.Equal("Mission complete", Shown);
    }

    [Theory]
    [InlineData(0.5, "Needs a key")]
    [InlineData(2, null)]
    public void ANoticeThatWasCoveredComesAgainUnlessItWasRead(double seconds, string? after)
    {
        Ui.ShowToast("Needs a key");
        StepSeconds(seconds);
        Ui.ShowLoading(true);
        StepSeconds(0.5);
        Ui.ShowLoading(false);
        StepSeconds(1);
        Assert.Equal(after, Shown);
    }

    /// <summary>
    /// By default a lesson is a deed and never over, so only a test that passes isOver can end it
    /// early.
    /// </summary>
    private void Teach(string key, bool isDeed = true, Func<bool>? isOver = null) => Ui.Teach(new Lesson(key, Icon: null, isOver ?? (() => false), isDeed));
}
