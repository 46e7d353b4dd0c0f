/*
 * Checks the guarded calls and one-time warnings of the flow's log through what reaches Errors and
 * Warnings, and the rule by which a destroyed scene object counts as absent.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;

namespace Veyldrift.Tests;

public sealed class FlowLogTests : GameTest
{
    [Fact]
    public void AGuardedCallSaysWhetherItWentThrough()
    {
        Assert.False(FlowLog.Safe(() => throw new InvalidOperationException("broken"), "close panels"));
        Assert.True(FlowLog.Safe(() => { }, "show title"));
        // No action at all counts as success. Only the throwing call may leave an error, as the
        // single entry below shows.
        Assert.True(FlowLog.Safe(null, "nothing"));

        Assert.StartsWith("[Flow] Exception during close panels: System.InvalidOperationException: broken", Assert.Single(Errors));
    }

    [Fact]
    public void EachWarningIsGivenOnce()
    {
        for (int round = 0; round < 2; round++)
        {
            // The context is part of what makes a warning new: one service missing in two places
            // warns twice, but six calls over two rounds leave three entries.
            FlowLog.Missing<IUIService>("pause menu");
            FlowLog.Missing<IUIService>("hub hud");
            FlowLog.WarnOnce("No hero.");
        }

        Assert.Equal(
        [
            "[Flow] IUIService is not registered (pause menu). Continuing without it.",
            "[Flow] IUIService is not registered (hub hud). Continuing without it.",
            "[Flow] No hero.",
        ], Warnings);
    }

    [Fact]
    public void OnlyWhatIsThereAndNotDestroyedIsAlive()
    {
        var destroyed = new SceneObject("Destroyed");
        destroyed.Destroy();

        Assert.Equal([true, true, false, false], new object?[] { "plain", new SceneObject("Live"), destroyed, null }.Select(Existence.IsPresent));
    }
}
