/*
 * Kills a game again and again while it saves and looks for a readable profile afterwards. The
 * test examines the folder, and BeTheVictim plays the game that is killed.
 */
using System.Runtime.CompilerServices;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class ProfileCrashTests
{
    /// <summary>A profile that was lost and begun anew would count its sessions from 1 again.</summary>
    [Fact]
    public void AGameKilledWhileSavingKeepsItsProfile() => Crashes.Cause((folder, kills) =>
    {
        // The main file may be missing after a kill, in which case the backup has to serve.
        string newest = ((string[])[SaveFiles.Main, SaveFiles.Backup]).Select(folder.PathOf).First(File.Exists);
        Assert.Equal(kills, SaveFormat.Unseal(File.ReadAllBytes(newest))?.SessionCount);
    });

    /// <summary>
    /// Runs when the assembly is loaded, before its tests, and returns at once unless a victim
    /// folder is given.
    /// </summary>
    [ModuleInitializer]
    internal static void BeTheVictim()
    {
        if (Crashes.VictimFolder is not { } folder)
            return;

        using var host = new Host(new HostOptions { HasWindow = false, DataFolder = folder });
        Profile.Load();
        Crashes.WriteUntilKilled(_ => Profile.SaveNow());
    }
}
