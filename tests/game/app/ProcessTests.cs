/*
 * Starts the built program as a child process on a temporary data folder and checks its exit code
 * and the files it leaves. The test runner makes a new instance for each test, so no two tests
 * share a folder.
 */
using System.Diagnostics;

namespace Veyldrift.Tests;

/// <summary>The real program, seen from outside.</summary>
public sealed class ProcessTests : IDisposable
{
    private readonly TempFolder m_Data = new();

    public void Dispose() => m_Data.Dispose();

    [Fact]
    public void ItEndsByItselfAndKeepsTheProfileAndTheLastLog()
    {
        m_Data.Put("log.txt", "the session before");

        Assert.Equal(0, ExitCodeOf(Start("--no-window", "--seconds", "0.1")));
        Assert.Equal("the session before", File.ReadAllText(m_Data.PathOf("log_old.txt")));
        Assert.True(File.Exists(m_Data.PathOf("profile.vds")));
    }

    [Fact]
    public void ASecondCopyEndsWithCodeThreeAndLeavesTheFolderAlone()
    {
        // This host holds the data folder while the child starts, which is why the child is turned
        // away.
        using var first = new Host(new HostOptions { HasWindow = false, DataFolder = m_Data.Location });

        Assert.Equal(3, ExitCodeOf(Start("--no-window", "--seconds", "0")));
        Assert.False(DataFolder.Has("log_old.txt"));
    }

    [Fact]
    public void WithoutADisplayItEndsWithCodeOne() => Assert.Equal(1, ExitCodeOf(Start("--seconds", "0")));

    private static int ExitCodeOf(Process game)
    {
        using (game)
        {
            // A game that hangs must not hang the test run too, so it is killed after a minute.
            if (!game.WaitForExit(TimeSpan.FromSeconds(60)))
                game.Kill();
            return game.ExitCode;
        }
    }

    /// <summary>
    /// The driver name leaves the child without a display, so a start without --no-window ends with
    /// code 1, while the others need none.
    /// </summary>
    private Process Start(params string[] options) => Process.Start(
        new ProcessStartInfo(Programs.Beside("Veyldrift"), ["--data", m_Data.Location, .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["SDL_VIDEO_DRIVER"] = "none" },
        })!;
}
