/*
 * Drives the boss card with simulated time and clicks and checks when its callback runs. Each test
 * shows the card for the first boss in the content, with a callback that leaves a word in Answers,
 * so an exact list there proves both that the fight began and that it began once. The waits within
 * a test add up from the moment the card is shown.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class BossIntroTests : ScreensTest
{
    private readonly BossDef m_Boss;

    public BossIntroTests()
    {
        ContentDB.EnsureInitialized();
        m_Boss = ContentDB.Bosses.All[0];
    }

    [Fact]
    public void TheFightBeginsWhileTheCardLeaves()
    {
        Ui.ShowBossIntro(m_Boss, Note("fight"));
        var display = Child<FadeGroup>(Ui.Hud, "SafeArea");
        StepSeconds(2.7);
        Assert.Empty(Answers);
        Assert.False(display.Interactable);
        // The fight has to begin between 2.7 s and 2.9 s. The HUD takes input again by then,
        // although the card is still fading.
        StepSeconds(0.2);
        Assert.Equal(["fight"], Answers);
        Assert.True(Ui.BossIntro.IsVisible);
        Assert.True(display.Interactable);

        StepSeconds(0.6);
        Assert.Equal(["fight"], Answers);
        Assert.False(Ui.BossIntro.SceneObject.Active);
    }

    [Fact]
    public void OnceItIsReadATapBeginsTheFight()
    {
        Ui.ShowBossIntro(m_Boss, Note("fight"));
        StepSeconds(0.5);
        SimulatedInput.Click(Root.ScreenRect.Center);
        StepSeconds(0.3);
        Assert.Empty(Answers);

        // The click at 0.5 s came too early and was ignored. This one, at 0.8 s, counts and starts
        // the fight well before the 2.7 s it would take unaided.
        SimulatedInput.Click(Root.ScreenRect.Center);
        StepSeconds(0.1);
        Assert.Equal(["fight"], Answers);
    }

    [Fact]
    public void UnderThePauseMenuTheCardWaits()
    {
        var flow = Fake.Register<IGameFlow>().Answers("Paused", true);
        Ui.ShowBossIntro(m_Boss, Note("fight"));
        StepSeconds(4);
        SimulatedInput.Click(Root.ScreenRect.Center);
        StepSeconds(1);
        Assert.Empty(Answers);

        flow.Answers("Paused", false);
        StepSeconds(3);
        Assert.Equal(["fight"], Answers);
    }

    [Fact]
    public void HoweverTheCardEndsItsFightBeginsOnce()
    {
        Ui.ShowBossIntro(m_Boss, () =>
        {
            Answers.Add("first");
            Ui.ShowBossIntro(m_Boss, Note("its follower"));
        });
        StepSeconds(1);
        // Replacing the card ends it, so "first" is noted and its callback shows the follower,
        // which is replaced in turn before "second" stays up.
        Ui.ShowBossIntro(m_Boss, Note("second"));
        Assert.Equal(["first", "its follower"], Answers);

        StepSeconds(1);
        Ui.BossIntro.HideImmediate();
        Ui.BossIntro.PutAway();
        Assert.Equal(["first", "its follower", "second"], Answers);
    }
}
