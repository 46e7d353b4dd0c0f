/*
 * Kills a process in the middle of its writes and checks that a whole file is left. Crashes.Cause
 * hands the folder to the check, and the module initializer plays the victim when VictimFolder is
 * set.
 */
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine.Tests;

public sealed class SafeWriteCrashTests
{
    private const int FileBytes = 200_000;

    [Fact]
    public void AKilledProcessLeavesTheFileOrItsBackupWhole() => Crashes.Cause((folder, _) =>
    {
        byte[][] left = [.. ((string[])["profile", "backup"]).Select(folder.PathOf).Where(File.Exists).Select(File.ReadAllBytes)];
        Assert.NotEmpty(left);
        // Each round fills the file with one byte value, so a mix of two rounds or a short file
        // fails here.
        Assert.All(left, file => Assert.True(file.Length == FileBytes && !file.AsSpan().ContainsAnyExcept(file[0])));
    });

    [ModuleInitializer]
    internal static void BeTheVictim()
    {
        // A module initializer runs in ordinary test runs too, which have to leave here.
        if (Crashes.VictimFolder is not { } folder)
            return;

        DataFolder.Open(folder);
        var content = new byte[FileBytes];
        Crashes.WriteUntilKilled(round =>
        {
            Array.Fill(content, (byte)round);
            DataFolder.Write("profile", content, "backup");
        });
    }
}
