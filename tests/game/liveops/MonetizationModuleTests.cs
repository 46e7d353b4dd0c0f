/*
 * Boots the monetization module through a game root, completes a daily mission without claiming
 * it, and checks that passing midnight raises one toast.
 */
using Veyldrift.Contracts;
using Veyldrift.Monetization;

namespace Veyldrift.Tests;

public sealed class MonetizationModuleTests : GameTest
{
    [Fact]
    public void WhoPlaysPastMidnightIsToldWhatWasPaid()
    {
        ExpectFault("GameFlow missing");
        Clock.UtcNow = new(2026, 9, 21, 12, 0, 0, TimeSpan.Zero);
        var ui = Fake.Register<IUIService>();
        // The object stays inactive until Installs is filled, so the root wakes with the module
        // already listed.
        var root = new SceneObject("[GameRoot]") { Active = false };
        root.Add<GameRoot>().Installs = [MonetizationModule.Install];
        root.Active = true;
        Step();

        var missions = GameServices.Get<IMissionService>()!;
        var finished = missions.Daily[0];
        finished.Progress = missions.Def(finished)!.Target;
        Clock.UtcNow += TimeSpan.FromDays(1);
        StepSeconds(2);
        Assert.Single(ui.CallsOf("ShowToast"));
    }
}
