using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The whole game on an empty data folder, started with a size.</summary>
public sealed class FirstStartTests() : HostedTest(new HostOptions { Size = new(800, 450), KeepsSize = true }, Startup.Stages)
{
    [Fact]
    public void AFirstStartLeadsThroughTitleAndIntroIntoARunWhoseHeroObeysTheKeys()
    {
        for (int press = 0; press < 40 && GameServices.Get<IGameFlow>()!.State != GameState.Run; press++)
        {
            SimulatedInput.Tap(Key.Enter);
            Step(30);
        }

        Step(60);
        var hero = Party.Own.Hero!;
        var start = hero.Position;

        SimulatedInput.SetKey(Key.D, true);
        Step(30);
        Assert.InRange(hero.Position.X - start.X, 1f, 3f);
        Assert.NotEmpty(Graphics.ListDraws(GameServices.Get<ICameraRig>()!.Camera));

        // A size from the command line is for this start alone.
        Assert.Equal((800, WindowMode.Windowed, 0), (Screen.Width, Screen.Mode, Profile.Data.Settings.DisplayMode));
        Assert.Empty(Errors);
    }
}
