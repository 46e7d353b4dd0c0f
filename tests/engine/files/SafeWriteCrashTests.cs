using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine.Tests;

public sealed class SafeWriteCrashTests
{
    private const string FolderVariable = "VEYLDRIFT_WRITE_UNTIL_KILLED";
    private const int Lanes = 8;
    private const int FileBytes = 200_000;

    // 200 processes are too many to start after every small change.
    private static readonly int s_KillsPerLane = Environment.GetEnvironmentVariable("CI") is null ? 2 : 25;

    [Fact]
    public void AKilledProcessLeavesTheFileOrItsBackupWhole() => Parallel.For(0, Lanes, lane =>
    {
        using var folder = new TempFolder();
        var random = new Random(lane);
        for (int kill = 0; kill < s_KillsPerLane; kill++)
        {
            var start = new ProcessStartInfo(Programs.Beside("Veyldrift.Engine.Tests")) { RedirectStandardOutput = true };
            start.Environment[FolderVariable] = folder.Location;
            using var writer = Process.Start(start)!;
            Assert.Equal("writing", writer.StandardOutput.ReadLine());
            Thread.Sleep(random.Next(6));
            writer.Kill();
            writer.WaitForExit();

            byte[][] left = [.. ((string[])["profile", "backup"]).Select(folder.PathOf).Where(File.Exists).Select(File.ReadAllBytes)];
            Assert.NotEmpty(left);
            Assert.All(left, file => Assert.True(file.Length == FileBytes && !file.AsSpan().ContainsAnyExcept(file[0])));
        }
    });

    /// <summary>The victim is this very test program, which with the variable set never gets as far as its tests.</summary>
    [ModuleInitializer]
    internal static void WriteUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;

        DataFolder.Open(folder);
        var content = new byte[FileBytes];
        for (int round = 0; ; round++)
        {
            Array.Fill(content, (byte)round);
            DataFolder.Write("profile", content, "backup");
            if (round == 1)
                Console.WriteLine("writing");
        }
    }
}
