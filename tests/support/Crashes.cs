using System.Diagnostics;

namespace Veyldrift.Tests;

/// <summary>
/// Kills a process in the middle of its writing. The victim is the test program itself, which then never gets as far as its tests.
/// </summary>
internal static class Crashes
{
    private const string FolderVariable = "VEYLDRIFT_WRITE_UNTIL_KILLED";
    private const string Signal = "writing";
    private const int Lanes = 8;

    // 200 processes are too many to start after every small change.
    private static readonly int s_KillsPerLane = Environment.GetEnvironmentVariable("CI") is null ? 2 : 25;

    /// <summary>Where this process is to write until it is killed; none in an ordinary test run.</summary>
    public static string? VictimFolder => Environment.GetEnvironmentVariable(FolderVariable);

    public static void WriteUntilKilled(Action<int> write)
    {
        for (int round = 0; ; round++)
        {
            write(round);
            if (round == 1)
                Console.WriteLine(Signal);
        }
    }

    /// <summary>Starts and kills victims one after another in several folders, and shows each folder after each kill.</summary>
    public static void Cause(Action<TempFolder, int> inspect) => Parallel.For(0, Lanes, lane =>
    {
        using var folder = new TempFolder();
        var random = new Random(lane);
        for (int kills = 1; kills <= s_KillsPerLane; kills++)
        {
            var start = new ProcessStartInfo(Programs.Beside(typeof(Crashes).Assembly.GetName().Name!)) { RedirectStandardOutput = true };
            start.Environment[FolderVariable] = folder.Location;
            using var victim = Process.Start(start)!;
            while (victim.StandardOutput.ReadLine() is var line and not Signal)
                Assert.NotNull(line);
            Thread.Sleep(random.Next(6));
            victim.Kill();
            victim.WaitForExit();
            inspect(folder, kills);
        }
    });
}
