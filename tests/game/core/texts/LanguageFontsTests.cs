/*
 * Checks how the game chooses a language whose characters need a font from the computer. The tests
 * point the font search at an empty temporary folder and put a made-up font there when one should
 * be found. Searches finish on their own time, so a test calls WaitForSearch before it looks at
 * Loc.Current, the notice or the refusals. A language that is merely applied reports a missing
 * font through the notice, whereas one that is picked is also refused through PickRefused and
 * given back.
 */
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class LanguageFontsTests : GameTest
{
    private readonly string m_Folder;
    private readonly List<string> m_Refusals = [];

    public LanguageFontsTests() : base(new HostOptions { FontFolders = [Directory.CreateTempSubdirectory("fonts").FullName] })
    {
        // The folder is created inside the base call, before any field can be set, so its path is
        // read back from the options.
        m_Folder = App.Options.FontFolders![0];
        LanguageFonts.PickRefused += m_Refusals.Add;
    }

    public override void Dispose()
    {
        // The host goes first, so that nothing of it still uses the fonts when their folder is
        // deleted.
        base.Dispose();
        TestFont.RemoveFolder(m_Folder);
    }

    [Fact]
    public void WithoutAFontTheGameStaysInEnglishUntilOneIsInstalledAndTheLanguageIsPickedAgain()
    {
        LanguageFonts.Start();
        LanguageFonts.Apply(Language.Japanese);
        FontLibrary.Japanese.WaitForSearch();

        const string Notice = "No font with Japanese characters was found on this computer. " +
            "The game stays in English. Install one and choose the language again.";
        Assert.Equal((Language.English, Notice), (Loc.Current, LanguageFonts.Notice));
        Assert.Empty(m_Refusals);

        // Spanish makes the way back visible: a refused pick has to return to it, not to English.
        LanguageFonts.Apply(Language.Spanish);
        Pick(Language.Japanese);
        Assert.Equal(Language.Spanish, Loc.Current);
        Assert.Equal([Loc.T("ui.hub.settings.no_font_ja")], m_Refusals);

        // The font holds every character of the test text, and picking the language once more is
        // what makes the game search again.
        TestFont.Save(Path.Combine(m_Folder, "new.ttf"), new TestFont("New", LanguageFonts.TestText(Language.Japanese)));
        Pick(Language.Japanese);
        Assert.Equal((Language.Japanese, null), (Loc.Current, LanguageFonts.Notice));
        Assert.Single(m_Refusals);
    }

    [Fact]
    public void ALanguageWithoutAFontIsNotSetAgainWithEveryOtherSetting()
    {
        LanguageFonts.Start();
        Profile.Load();
        Profile.Data.Settings.Language = (int)Language.Japanese;
        SettingsApplier.ApplyCore();
        FontLibrary.Japanese.WaitForSearch();
        int changes = 0;
        // Counted only from here, so the first attempt with its search does not matter. Applying
        // the same settings again must not switch the language back and forth.
        Loc.Changed += () => changes++;

        SettingsApplier.ApplyCore();

        Assert.Equal(Language.English, Loc.Current);
        Assert.Equal(0, changes);
    }

    [Fact]
    public void AMissingFontIsNoMatterForAnotherLanguage()
    {
        LanguageFonts.Start();
        // Russian replaces this pick before its search ends, so its missing font must no longer
        // give anything back.
        LanguageFonts.Pick(Language.ChineseSimplified, giveBack: static () => Assert.Fail("Another was picked meanwhile."));
        LanguageFonts.Pick(Language.Russian, giveBack: static () => { });
        // The late result has to be in before the checks, or they would pass merely by being
        // early.
        FontLibrary.Chinese.WaitForSearch();

        Assert.Equal((Language.Russian, null), (Loc.Current, LanguageFonts.Notice));
        Assert.Empty(m_Refusals);
    }

    [Fact]
    public void OurOwnFontsDrawEveryTextOfTheSixOtherLanguages()
    {
        // Languages before ChineseSimplified in the enum have an empty test text, which means that
        // no font has to be searched for them.
        foreach (var language in Enum.GetValues<Language>().Where(language => language < Language.ChineseSimplified))
            Assert.Equal("", LanguageFonts.TestText(language));

        string chinese = LanguageFonts.TestText(Language.ChineseSimplified);
        Assert.StartsWith("简体中文", chinese);
        Assert.True(chinese.Length > 1000);
    }

    [Fact]
    public void TurkishTitlesKeepTheDotOnTheirI()
    {
        // The same font object is asked before and after the change. It draws small letters as
        // capitals, so its "i" has to follow the language: dotted in Turkish, plain in English.
        var title = FontLibrary.Title;
        LanguageFonts.Apply(Language.Turkish);
        Assert.Equal(title.GetCharacter('İ'), title.GetCharacter('i'));

        LanguageFonts.Apply(Language.English);
        Assert.Equal(title.GetCharacter('I'), title.GetCharacter('i'));
    }

    [Fact]
    public void DotsDashesAndQuotesComeFromTheFontOfTheCharactersRoundThem()
    {
        const string Marks = "…—“”";
        string characters = LanguageFonts.TestText(Language.ChineseSimplified) + LanguageFonts.TestText(Language.Japanese);
        TestFont.Save(Path.Combine(m_Folder, "all.ttf"), new TestFont("All", characters + Marks));
        // The list is filled now, in English. Left lazy, it would be worked out only in the last
        // comparison and would compare the font with itself.
        var narrow = Marks.Select(Main).ToList();
        LanguageFonts.Start();
        LanguageFonts.Apply(Language.Japanese);
        FontLibrary.Chinese.WaitForSearch();
        FontLibrary.Japanese.WaitForSearch();
        Assert.Equal(Marks.Select(mark => FontLibrary.Japanese.GetCharacter(mark)), Marks.Select(Main));

        LanguageFonts.Apply(Language.ChineseSimplified);
        Assert.Equal(Marks.Select(mark => FontLibrary.Chinese.GetCharacter(mark)), Marks.Select(Main));

        LanguageFonts.Apply(Language.English);
        Assert.Equal(narrow, Marks.Select(Main));

        static FontCharacter? Main(char mark) => FontLibrary.Main.GetCharacter(mark);
    }

    private static void Pick(Language language)
    {
        var before = Loc.Current;
        // Goes back to the language that was current before the pick, as a settings screen would.
        // It waits for the Japanese search only, so it suits picks of that language.
        LanguageFonts.Pick(language, giveBack: () => LanguageFonts.Apply(before));
        FontLibrary.Japanese.WaitForSearch();
    }
}
