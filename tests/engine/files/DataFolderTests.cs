/*
 * Exercises DataFolder through its static methods and checks what the calls leave on disk. The
 * test for unfinished work ends the host it inherits, starts its own on a TempFolder and reads
 * with File, because that host is gone by then. The others work in the folder of the inherited
 * host and look back through DataFolder itself.
 */
using System.Runtime.ExceptionServices;

namespace Veyldrift.Engine.Tests;

public sealed class DataFolderTests : HostedTest
{
    [Theory]
    [InlineData("")]
    [InlineData("..")]
    [InlineData("../profile")]
    [InlineData("saves/profile")]
    [InlineData(@"saves\profile")]
    [InlineData("C:profile")]
    public void ANameThatIsNotPlainIsRefused(string name)
    {
        Assert.Throws<ArgumentException>(() => DataFolder.Write(name, "text"));
        Assert.Throws<ArgumentException>(() => DataFolder.Write("profile", "text", backupName: name));
    }

    [Fact]
    public void TheOldFileBecomesTheBackupOnlyOnRequest()
    {
        DataFolder.Write("profile", "first", "backup");
        // The first write finds no old file, so there is nothing to make a backup from.
        Assert.False(DataFolder.Has("backup"));

        DataFolder.Write("profile", "second", "backup");
        DataFolder.Write("profile", "third");

        // The third write names no backup, so "second" is lost and "first" stays where it was.
        Assert.Equal(("third", "first"), (DataFolder.ReadText("profile"), DataFolder.ReadText("backup")));
        Assert.False(DataFolder.Has("profile.tmp"));
    }

    [Fact]
    public void AFileThatIsStillBeingMadeIsWholeWhenTheHostHasEnded()
    {
        using var folder = new TempFolder();
        Host.Dispose();
        using (new Host(new HostOptions { HasWindow = false, DataFolder = folder.Location }))
        {
            DataFolder.WriteLater("profile", static () =>
            {
                // The pause lets the host's Dispose begin while the content is still being made.
                Thread.Sleep(50);
                return "text"u8.ToArray();
            });
        }

        Assert.Equal("text", File.ReadAllText(folder.PathOf("profile")));
    }

    [Fact]
    public void FilesMovedAsideInOneSecondAreAllKept()
    {
        string[] texts = ["one", "two", "three"];

        // Three moves follow each other at once, and each returned name must read back its own
        // text.
        string[] names = Array.ConvertAll(texts, text =>
        {
            DataFolder.Write("profile", text);
            return DataFolder.MoveAside("profile");
        });

        Assert.Equal(texts, names.Select(DataFolder.ReadText));
        Assert.False(DataFolder.Has("profile"));
    }

    [Fact]
    public void AFileInUseIsTriedAgainButNotForEver()
    {
        DataFolder.Write("profile", "text");
        using var scanner = File.Open(DataFolder.PathOf("profile"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // The lock outlasts the tries here, so the failure reaches the caller.
        Assert.Throws<IOException>(() => DataFolder.ReadText("profile"));

        // This event is raised before a catch block runs, so the lock is gone when ReadText tries
        // again.
        AppDomain.CurrentDomain.FirstChanceException += Release;
        Assert.Equal("text", DataFolder.ReadText("profile"));
        AppDomain.CurrentDomain.FirstChanceException -= Release;

        // The scanner is done right after the first try.
        void Release(object? sender, FirstChanceExceptionEventArgs failure) => scanner.Dispose();
    }
}
