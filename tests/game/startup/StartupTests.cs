/*
 * Runs the game on its real start stages, Startup.Stages, and checks that the list of resets is
 * complete, that their order does not matter, and that the game boots and quits. Session hosts one
 * whole game and is disposed before the next one starts. The first test needs no game and only
 * compares types by reflection.
 */
using System.Reflection;
using Veyldrift.Flow;

namespace Veyldrift.Tests;

public sealed class StartupTests
{
    [Fact]
    public void EveryResetOfTheGameIsInTheList()
    {
        const BindingFlags Declared = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // An owner is a type that declares a static ResetStatics itself. The list must hold that
        // very method: a lambda around it would have another declaring type, and the owner would
        // be reported.
        var owners = typeof(Startup).Assembly.GetTypes().Where(type => type.GetMethod("ResetStatics", Declared) is not null);

        Assert.Empty(owners.Except(Startup.Stages.Resets.Select(reset => reset.Method.DeclaringType)));
    }

    [Fact]
    public void TheGameBootsAndRunsWithoutAnErrorInAnyOrderOfItsResets()
    {
        for (int seed = 0; seed < 10; seed++)
        {
            Action[] resets = [.. Startup.Stages.Resets];
            // The seed fixes the order, so a failing one can be repeated. Only the first runs for
            // 120 frames, the other nine for 5.
            new Random(seed).Shuffle(resets);
            using var game = new Session(new HostOptions(), Startup.Stages with { Resets = resets });

            Assert.Empty(game.ErrorsAfter(seed == 0 ? 120 : 5));
            Assert.True(GameRoot.IsBooted);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void DevelopmentRowsAreLeftOutOfARelease(bool isDevelopment)
    {
        bool installed = false;
        using var game = new Session(new HostOptions { IsDevelopment = isDevelopment }, Startup.Stages);
        Install.InDevelopment(Install.Call(() => installed = true))(GameRoot.Instance!);

        Assert.Equal(isDevelopment, installed);
        Assert.Equal(isDevelopment, FlowRuntime.Debug.Exists());
    }

    [Fact]
    public void TheBackKeyAsksAndTheAnswerEndsTheGame()
    {
        using var game = new Session(new HostOptions(), Startup.Stages);
        Assert.Empty(game.ErrorsAfter(frames: 120));
        SimulatedInput.Tap(Key.Escape);
        Assert.Empty(game.ErrorsAfter(frames: 60));
        Assert.False(App.WantsToQuit);

        List<Button> buttons = [];
        Scene.FindAll(buttons);
        // Single fails unless exactly one usable button is named Confirm, so hidden ones are
        // filtered out first.
        SimulatedInput.Click(buttons.Single(button => button.IsActiveAndEnabled && button.SceneObject.Name == "Confirm").Rect.ScreenRect.Center);
        Assert.Empty(game.ErrorsAfter(frames: 1));
        Assert.True(App.WantsToQuit);
    }

    private sealed class Session(HostOptions options, StartStages stages) : HostedTest(options, stages)
    {
        public IEnumerable<string> ErrorsAfter(int frames)
        {
            Step(frames);
            return Errors;
        }
    }
}
