/*
 * Checks that preferences outlive their host and that a damaged file costs neither the start nor
 * the evidence. The first test runs two hosts after each other on one folder, the second writes
 * bad text and calls Load by hand.
 */
namespace Veyldrift.Engine.Tests;

public sealed class PreferencesTests : HostedTest
{
    [Fact]
    public void ValuesAreSavedOnQuittingAndKeepTheirKind()
    {
        using var folder = new TempFolder();
        var options = App.Options with { DataFolder = folder.Location };
        Host.Dispose();
        using (new Host(options))
        {
            Preferences.Set("number", -3);
            Preferences.Set("text", "7");
            Preferences.Set("gone", 1);
            Preferences.Delete("gone");
        }

        using (new Host(options))
        {
            Assert.Equal((-3, "7", 0), (Preferences.GetInt("number"), Preferences.GetText("text"), Preferences.GetInt("gone")));
            // A value of the other kind counts as missing: the text "7" is not parsed, and the
            // fallback 9 is returned.
            Assert.Equal((9, "none"), (Preferences.GetInt("text", 9), Preferences.GetText("number", "none")));
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"kept":1,"cut""")]
    [InlineData("[1]")]
    [InlineData("""{"kept":1,"huge":99999999999}""")]
    public void ADamagedFileIsMovedAsideWithOneWarning(string text)
    {
        DataFolder.Write("preferences.json", text);

        Preferences.Load();

        // Two of the texts hold "kept" as 1 before their fault, so this shows that nothing is
        // taken from a damaged file.
        Assert.Equal(0, Preferences.GetInt("kept"));
        Assert.Single(Warnings);
        Assert.Equal(text, File.ReadAllText(Assert.Single(Directory.GetFiles(DataFolder.Location, "preferences.json.damaged*"))));
    }
}
