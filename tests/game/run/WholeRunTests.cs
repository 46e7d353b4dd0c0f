/*
 * Drives the whole game by key presses and flow calls from the first start through the tutorial to
 * the hub, then into a normal run and its second floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The whole game on an empty data folder, started with a size.</summary>
public sealed class WholeRunTests() : HostedTest(new HostOptions { Size = new(800, 450), KeepsSize = true }, Startup.Stages)
{
    private static RunService Runs => (RunService)GameServices.Get<IRunService>()!;

    [Fact]
    public void AFirstStartLeadsThroughTheTutorialIntoARun()
    {
        PressOnUntil(GameState.Run);
        // Gives the overlay time to fade, as its alpha must be exactly 0 below.
        Step(180);
        Assert.Equal((GameState.Run, RunMode.Tutorial), (FlowRuntime.Flow!.State, Runs.HostRun!.Config.Mode));
        Assert.Equal(0f, FlowRuntime.Overlay!.Alpha);
        Assert.Equal((800, WindowMode.Windowed, 0), (Screen.Width, Screen.Mode, Profile.Data.Settings.DisplayMode));
        Assert.True(Party.Own.Hero.Exists());

        // Leaving the tutorial's floor ends that run, so the next key presses lead to the hub.
        Runs.AdvanceFloor();
        PressOnUntil(GameState.Hub);
        FlowRuntime.Flow.StartRun(null);
        Step(360);
        Assert.Equal((GameState.Run, RunMode.Normal, 0), (FlowRuntime.Flow.State, Runs.HostRun.Config.Mode, Runs.HostRun.GlobalFloor));

        Runs.AdvanceFloor();
        Step(90);
        Assert.Equal((RunPhase.Playing, 1), (Runs.Phase, Runs.HostRun.GlobalFloor));
        Assert.False(Party.Own.Hero.Exists() && Party.Own.Hero.ControlsLocked);
        Assert.Empty(Errors);
    }

    /// <summary>The title, the film and the results wait for the player.</summary>
    private void PressOnUntil(GameState state)
    {
        // The limit of 90 rounds, 1800 steps in all, keeps a stuck screen from hanging the test.
        for (int i = 0; i < 90 && FlowRuntime.Flow!.State != state; i++)
        {
            SimulatedInput.Tap(Key.Enter);
            Step(20);
        }
    }
}
