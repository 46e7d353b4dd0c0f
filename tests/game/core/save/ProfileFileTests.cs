/*
 * Works on real files in a data folder to show when a Profile is saved and what is left after
 * damage, locks and failed writes. Saving rotates two files: the former main file becomes the
 * backup. Profile.Tick starts a write that is due and FinishWriting waits for it, so tests call
 * both before they read a file. The helpers at the end save a known amount of gold, read it back
 * from either file, spoil a file or let time pass.
 */
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class ProfileFileTests : GameTest
{
    private const string Main = SaveFiles.Main, Backup = SaveFiles.Backup;

    public static TheoryData<string, string> Damages =>
        new MatrixTheoryData<string, string>([Main, Backup], ["flip", "header", "cut", "empty"]);

    [Fact]
    public void AFirstStartSavesAtOnceAndTheNextOneFindsIt()
    {
        Profile.Add("gold", 70, "test");
        // The first save of a new profile is due without any delay.
        Profile.Tick();
        Profile.FinishWriting();
        string player = Profile.Data.PlayerId;
        Assert.Equal("VDS\u0001"u8, DataFolder.ReadBytes(Main).AsSpan(0, 4));
        Assert.False(DataFolder.Has(Backup));

        Profile.Load();

        var found = Profile.Data;
        Assert.Equal((player, 70, 2, 3), (found.PlayerId, Profile.Get("gold"), found.SessionCount, found.ProgressEpoch));
    }

    [Fact]
    public void ABurstIsSavedTwoSecondsAfterItsFirstChange()
    {
        SaveWithGold(1);
        Profile.Add("gold", 1, "test");
        Pass(1.5);
        Profile.Add("gold", 1, "test");
        // Exactly 2 seconds are not yet enough. The change at 1.5 does not start the wait again,
        // or the save would come much later than 2.01.
        Pass(0.5);
        Assert.Equal(1, GoldIn(Main));

        Pass(0.01);
        Assert.Equal(3, GoldIn(Main));
    }

    [Theory, MemberData(nameof(Damages))]
    public void WhenOneFileIsDamagedTheOtherServesAndBecomesTheBackup(string damaged, string how)
    {
        SaveWithGold(1);
        SaveWithGold(2);
        Damage(damaged, how);
        // After two saves the main file holds 2 and the backup 1.
        long surviving = damaged == Main ? 1 : 2;

        Profile.Load();
        Assert.Equal(surviving, Profile.Get("gold"));

        SaveWithGold(3);
        // The file that could be read becomes the backup; rotating the damaged one there would
        // lose the last good state.
        Assert.Equal((3, surviving), (GoldIn(Main), GoldIn(Backup)));
    }

    [Fact]
    public void ALockedFileIsPassedOverAndKept()
    {
        SaveWithGold(1);
        SaveWithGold(2);
        // FileShare.None keeps Load from opening the main file, so it falls back to the backup
        // with 1 gold.
        using (File.Open(DataFolder.PathOf(Main), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Profile.Load();
        Assert.Equal(1, Profile.Get("gold"));

        Profile.SaveNow();
        // The file could not be read, so the save puts it aside with its 2 gold instead of
        // replacing it.
        Assert.Equal(2, GoldIn(Assert.Single(SetAside())));
    }

    [Fact]
    public void FilesUnderAnotherPhraseAreUnreadableButNotOverwritten()
    {
        AppContext.SetData(SaveKeys.PhraseSetting, "another phrase");
        try
        {
            SaveWithGold(1);
            SaveWithGold(2);
        }
        finally
        {
            // The setting belongs to the whole process and would otherwise reach other tests.
            AppContext.SetData(SaveKeys.PhraseSetting, null);
        }

        Profile.Load();
        Profile.SaveNow();

        Assert.Equal(0, Profile.Get("gold"));
        Assert.Equal(2, SetAside().Length);
        Assert.Contains("[Profile] Save signature mismatch (tampered/corrupt).", Warnings);
    }

    [Fact]
    public void AFailedSaveIsTriedAgainAfterTheDelay()
    {
        // A folder under the name of the temporary file makes the write fail.
        var obstacle = Directory.CreateDirectory(DataFolder.PathOf(Main + ".tmp"));
        SaveWithGold(5);
        // One second in 60 frames must give one error, not one for each frame.
        for (int frame = 0; frame < 60; frame++)
            Pass(1.0 / 60);
        Assert.StartsWith("[Profile] Save failed: ", Assert.Single(Errors));
        Assert.True(Profile.IsSaveFailing);

        obstacle.Delete();
        // Brings the wait to 2.1 seconds, past the delay of 2.
        Pass(1.1);
        Assert.Equal(5, GoldIn(Main));
        Assert.False(Profile.IsSaveFailing);
    }

    [Fact]
    public void WhatChangesWhileASaveIsWrittenIsSavedWithTheNext()
    {
        Profile.Add("gold", 1, "test");
        // Starts writing the state with 1 gold; what is added next must not slip into that file or
        // be forgotten.
        Profile.Tick();
        Profile.Add("gold", 1, "test");
        Profile.FinishWriting();
        Assert.Equal(1, GoldIn(Main));

        Pass(2.01);
        Assert.Equal((2, 1), (GoldIn(Main), GoldIn(Backup)));
    }

    [Fact]
    public void ADataFolderThatVanishedIsMadeAgain()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "The folder's lock keeps it from being deleted there.");
        SaveWithGold(1);
        Directory.Delete(DataFolder.Location, recursive: true);
        SaveWithGold(2);

        Assert.Empty(Errors);
        Assert.Equal(2, GoldIn(Main));
    }

    private static void SaveWithGold(long gold)
    {
        Profile.Data.Currencies["gold"] = gold;
        Profile.SaveNow();
    }

    /// <summary>
    /// Unseal gives null for an unreadable file, so this fails there instead of returning an
    /// amount.
    /// </summary>
    private static long GoldIn(string file) => SaveFormat.Unseal(DataFolder.ReadBytes(file))!.Currencies["gold"];

    private static string[] SetAside() =>
        [.. Directory.GetFiles(DataFolder.Location, "*.damaged-*").Select(path => Path.GetFileName(path))];

    private static void Damage(string file, string how)
    {
        byte[] bytes = DataFolder.ReadBytes(file);
        // Flips one bit, in byte 3 right after the letters VDS for "header", otherwise in byte 30.
        // The file must be longer than 100 bytes, or "cut" could not shorten it.
        bytes[how == "header" ? 3 : 30] ^= 1;
        File.WriteAllBytes(DataFolder.PathOf(file), how switch { "cut" => bytes[..100], "empty" => [], _ => bytes });
    }

    /// <summary>
    /// Moves the clock first, so that Tick sees the new time, and waits for the write, so that the
    /// files can be read on return.
    /// </summary>
    private void Pass(double seconds)
    {
        Step(1, seconds);
        Profile.Tick();
        Profile.FinishWriting();
    }
}
