/*
 * Checks Loc against two small text files that WithTexts writes into a temporary folder. It covers
 * the steps a look-up falls back through, desktop variants, key names, warnings, the formats of
 * numbers, percentages and durations, and labels that follow the language. Loc is shared state
 * that belongs to the running host, so a test that needs other options has to dispose of the first
 * host before it starts its own.
 */
using Veyldrift.Localization;
using static Veyldrift.Localization.Language;

namespace Veyldrift.Tests;

public sealed class LocTests : GameTest
{
    private readonly TempFolder m_Folder;

    public LocTests() : this(WithTexts())
    {
    }

    /// <summary>
    /// The folder has to be written before the base constructor starts the host that reads it, so
    /// it is passed through a second constructor, which also keeps it for Dispose.
    /// </summary>
    private LocTests(TempFolder folder) : base(new() { ResourceFolder = folder.Location, IsDevelopment = true }) => m_Folder = folder;

    public override void Dispose()
    {
        base.Dispose();
        m_Folder.Dispose();
    }

    /// <summary>
    /// The order is the chosen language, then English, then the default from code, then the key
    /// itself, and null gives an empty text. Keys are matched with their case. A "#" starts a
    /// comment only as the first character of a line, so the indented one is a key, and spaces
    /// round keys and texts are trimmed. The second file replaces the whole row of "t.twice", so
    /// its Spanish is gone too.
    /// </summary>
    [Theory]
    [InlineData("t.both",      "Hola")]
    [InlineData("t.english",   "Only English")]
    [InlineData("t.blank",     "From code")]
    [InlineData("t.twice",     "Second file")]
    [InlineData("t.lines",     "One\nTwo")]
    [InlineData("# indented",  "No comment")]
    [InlineData("t.only_desk", "Desk")]
    [InlineData("#comment",    "#comment")]
    [InlineData("key",         "key")]
    [InlineData("T.BOTH",      "T.BOTH")]
    [InlineData(null,          "")]
    public void ALookUpFallsBackStepByStep(string? key, string text)
    {
        Loc.AddDefault("t.blank", "From code");
        // The file has English for this key, so the default from code must not be seen.
        Loc.AddDefault("t.english", "Loses to the file");
        Loc.SetLanguage(Spanish);

        Assert.Equal(text, Loc.T(key));
    }

    [Theory]
    [InlineData(false, English, "Tap")]
    [InlineData(false, Spanish, "Haz clic")]
    [InlineData(true, Spanish, "Toca")]
    public void ADesktopVariantSpeaksOnlyOnTheDesktopAndWhereItHasWords(bool phone, Language language, string text)
    {
        // The base class already runs a host, and it has to end before another one takes over the
        // shared state.
        Host.Dispose();
        using var host = new Host(App.Options with { IsPhoneForm = phone });
        Loc.SetLanguage(language);

        Assert.Equal(text, Loc.T("t.tap"));
    }

    [Fact]
    public void ATextNamesAKeyByWhatIsPrintedThere()
    {
        Loc.AddDefault("t.keys", "[Q], [M] and {0}");
        Assert.Equal("Q, M and Esc", Loc.T("t.keys", "Esc"));
        // The layout lists what is printed on the keys in the places of A to Z. Q's place now
        // holds "A" and M's holds a comma, and the names in brackets follow.
        SimulatedInput.SetLayout("QBCDEFGHIJKL,NOPARSTUVZXYW");
        Assert.Equal("A, , and Esc", Loc.T("t.keys", "Esc"));
    }

    [Fact]
    public void MissingAndDuplicateKeysAreReportedOnce()
    {
        Assert.Equal("spare", Loc.TOr("t.quiet", "spare"));
        // The row is there but has no words, so Has finds it while TOr still gives the spare text.
        // Neither call leaves a warning.
        Assert.Equal("spare", Loc.TOr("t.empty", "spare"));
        Assert.True(Loc.Has("t.empty") && !Loc.Has("t.quiet") && !Loc.Has(null));
        Loc.T("t.gone");
        Loc.T("t.gone");

        Assert.Equal(["[Loc] Duplicate key 't.twice' in texts/b", "[Loc] Missing key: t.gone"], Warnings);
    }

    [Fact]
    public void ArgumentsAreWrittenInTheLanguagesCultureAndABrokenTemplateIsShownAsItIs()
    {
        Loc.SetLanguage(Spanish);

        // The template falls back to English, but the numbers keep the Spanish form with a decimal
        // comma.
        Assert.Equal("1,5 of 07", Loc.T("t.count", 1.5, 7));
        // An argument is missing, so the template comes back unfilled rather than throwing.
        Assert.Equal("{0} of {1:00}", Loc.T("t.count", 1.5));
        Assert.Equal("1.234.567", Loc.Num(1234567));
    }

    /// <summary>
    /// Below 10,000 a number is rounded with halves going to the even side: 2.5 gives 2 and 9999.5
    /// gives 10,000. From there on digits are cut off, not rounded, so 99999 is 99.9K and never
    /// 100K. The decimal goes from 100 units up, as in 150K.
    /// </summary>
    [Theory]
    [InlineData(2.5, "2")]
    [InlineData(-0.3, "0")]
    [InlineData(9999.5, "10,000")]
    [InlineData(10000, "10K")]
    [InlineData(-12345, "-12.3K")]
    [InlineData(99999, "99.9K")]
    [InlineData(999999, "999K")]
    [InlineData(150400, "150K")]
    [InlineData(1234567, "1.2M")]
    [InlineData(2.5e9, "2.5B")]
    public void LargeNumbersShorten(double number, string text) => Assert.Equal(text, Loc.Short(number));

    /// <summary>
    /// The sign is chosen after rounding, so -0.0001 shows as a plain 0%. Turkish puts the percent
    /// sign between the sign and the number.
    /// </summary>
    [Theory]
    [InlineData(English, 0.125f, "+12.5%")]
    [InlineData(English, -0.05f, "-5%")]
    [InlineData(English, 0f, "0%")]
    [InlineData(English, -0.0001f, "0%")]
    [InlineData(Turkish, 0.125f, "+%12,5")]
    [InlineData(Turkish, -0.05f, "-%5")]
    public void ThePercentSignStandsWhereTheLanguageWantsIt(Language language, float fraction, string text)
    {
        Loc.SetLanguage(language);

        Assert.Equal(text, Loc.Percent(fraction, signed: true));
    }

    /// <summary>
    /// Smaller units are dropped, not rounded. Minutes and seconds in second place get two digits,
    /// hours do not, and below a minute the zero minutes stay.
    /// </summary>
    [Theory]
    [InlineData("1.03:05:00", "1d 3h")]
    [InlineData("02:05:00", "2h 05m")]
    [InlineData("01:00:00", "1h 00m")]
    [InlineData("00:01:15", "1:15")]
    [InlineData("00:00:09", "0:09")]
    public void ADurationShowsItsTwoLargestUnits(string span, string text) => Assert.Equal(text, Loc.Duration(TimeSpan.Parse(span)));

    /// <summary>
    /// Only the part before "-" or "_" decides. Unknown and empty tags give English.
    /// </summary>
    [Theory]
    [InlineData("uk-UA", Russian)]
    [InlineData("zh-Hant-TW", ChineseSimplified)]
    [InlineData("pt_BR", Portuguese)]
    [InlineData("ja", Japanese)]
    [InlineData("fr-FR", English)]
    [InlineData("", English)]
    public void ASystemLanguageMapsToTheNearestOfOurs(string tag, Language language) => Assert.Equal(language, Loc.LanguageOf(tag));

    [Fact]
    public void AHostRemembersWhereATextCameFromButNotForever()
    {
        Assert.False(Loc.TryOrigin(Loc.T("t.both"), out _, out _));

        Loc.Remember = true;
        Assert.True(Loc.TryOrigin(Loc.T("t.count", 3, 4), out string? key, out object?[]? args));
        Assert.Equal("t.count", key);
        Assert.Equal([3, 4], args);

        // Switching it off forgets what was noted. Otherwise the text from above would take up a
        // place and shift the count below.
        Loc.Remember = false;
        Loc.Remember = true;
        // One more than the 768 that are kept. The last one finds the store full and empties it,
        // so it alone is still known.
        string[] texts = [.. Enumerable.Range(0, 769).Select(number => $"text {number}")];
        Array.ForEach(texts, text => Loc.Note(text, "t.both"));
        Assert.Equal(["text 768"], texts.Where(text => Loc.TryOrigin(text, out _, out _)));
    }

    [Fact]
    public void ALabelFollowsTheLanguageAndCatchesUpAfterBeingHidden()
    {
        var label = new SceneObject("Label").Add<WorldText>();
        var localized = label.SceneObject.Add<LocalizedText>();
        localized.Key = "t.both";
        Assert.Equal("Hello", label.Text);

        Loc.SetLanguage(Spanish);
        Assert.Equal("Hola", label.Text);

        localized.UpperCase = true;
        // Hidden, the label keeps "HOLA" through the change to Turkish and catches up only when it
        // is enabled.
        localized.Enabled = false;
        Loc.SetLanguage(Turkish);
        Assert.Equal("HOLA", label.Text);

        localized.Enabled = true;
        // Capitals follow Turkish rules: "i" becomes "İ" and "ı" becomes "I".
        Assert.Equal("İYİ KIŞLAR", label.Text);

        localized.Key = "t.count";
        localized.SetArgs(1, 2);
        Assert.Equal("1 OF 02", label.Text);
    }

    [Fact]
    public void ALookUpAllocatesNothing() => Assert.Equal(0, Allocation.Of(() => Loc.T("t.both")));

    private static TempFolder WithTexts()
    {
        // A bar stands for a tab here and is replaced when the file is written. The first column
        // is the key, then come English and Spanish, and Turkish is the fifth language. Odd rows
        // are part of the tests: a comment, a header, a line without a tab and rows with empty
        // texts.
        string[] lines =
        [
            "#comment|Hidden",
            "t.both| Hello |Hola|||iyi kışlar",
            "key|en|es",
            "t.english|Only English",
            "t.blank||",
            "t.empty||",
            "t.twice|First file|Primero",
            @"t.lines|One\nTwo\n",
            " # indented|No comment",
            "no tab",
            "t.count|{0} of {1:00}",
            "t.tap|Tap|Toca",
            "t.tap.pc||Haz clic",
            "t.only_desk.pc|Desk",
        ];
        var folder = new TempFolder();
        folder.Put("texts/a.tsv", string.Join("\r\n", lines).Replace('|', '\t'));
        folder.Put("texts/b.tsv", "t.twice\tSecond file");
        return folder;
    }
}
