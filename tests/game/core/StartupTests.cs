/*
 * Hosts the game with its own startup stages and expects 120 steps without a logged error.
 */
using Veyldrift.Core;

namespace Veyldrift.Tests;

public sealed class StartupTests() : HostedTest(stages: Startup.Stages)
{
    [Fact]
    public void TheGameStartsAndRunsWithoutAnError()
    {
        Step(120);
        Assert.Empty(Errors);
    }
}
