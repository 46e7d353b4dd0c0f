/*
 * Runs the boot stages a second time to check that the developer console is enabled again but not
 * shown.
 */
namespace Veyldrift.Tests;

public sealed class DevConsoleTests() : GameTest(new HostOptions { IsDevelopment = true })
{
    [Fact]
    public void TheConsoleComesBackSwitchedOnButUnseen()
    {
        DevConsole.Set(true);
        Assert.True(LogConsole.IsShown);

        // Switched off by hand, so that the boot stages must be what enables it.
        LogConsole.Enabled = false;
        Array.ForEach(Startup.Stages.Boot, start => start());

        Assert.Equal((true, false), (LogConsole.Enabled, LogConsole.IsShown));
    }
}
