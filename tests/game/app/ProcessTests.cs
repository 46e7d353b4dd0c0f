using System.Diagnostics;

namespace Veyldrift.Tests;

/// <summary>The real program, seen from outside.</summary>
public sealed class ProcessTests : IDisposable
{
    private readonly TempFolder m_Data = new();

    public void Dispose() => m_Data.Dispose();

    [Fact]
    public void ItEndsByItselfAndKeepsTheLastLog()
    {
        m_Data.Put("log.txt", "the session before");

        Assert.Equal(0, ExitCodeOf(Start("--no-window", "--seconds", "0.1")));
        Assert.Equal("the session before", File.ReadAllText(m_Data.PathOf("log_old.txt")));
    }

    [Fact]
    public void ASecondCopyEndsWithCodeThreeAndLeavesTheFolderAlone()
    {
        using var first = new Host(new HostOptions { HasWindow = false, DataFolder = m_Data.Location });

        Assert.Equal(3, ExitCodeOf(Start("--no-window", "--seconds", "0")));
        Assert.False(DataFolder.Has("log_old.txt"));
    }

    [Fact]
    public void TheBackKeyAsksAndTheAnswerEndsItWithTheProfileSaved()
    {
        // On a busy machine the title comes late, and hears only a later press.
        string script = m_Data.Put("input.txt", string.Join('\n', Enumerable.Range(0, 14).Select(static round =>
            FormattableString.Invariant($"{1 + 4 * round} key Escape down\n{1.1 + 4 * round} key Escape up\n{2 + 4 * round} mouse move 764 240\n") +
            FormattableString.Invariant($"{2.1 + 4 * round} mouse left down\n{2.2 + 4 * round} mouse left up"))));

        Assert.Equal(0, ExitCodeOf(Start("--no-window", "--size", "1280x720", "--input", script)));
        Assert.True(File.Exists(m_Data.PathOf("profile.vds")));
    }

    [Fact]
    public void WithoutADisplayItEndsWithCodeOne() => Assert.Equal(1, ExitCodeOf(Start("--seconds", "0")));

    private static int ExitCodeOf(Process game)
    {
        using (game)
        {
            if (!game.WaitForExit(TimeSpan.FromSeconds(60)))
                game.Kill();
            return game.ExitCode;
        }
    }

    private Process Start(params string[] options) => Process.Start(
        new ProcessStartInfo(Programs.Beside("Veyldrift"), ["--data", m_Data.Location, .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["SDL_VIDEO_DRIVER"] = "none" },
        })!;
}
