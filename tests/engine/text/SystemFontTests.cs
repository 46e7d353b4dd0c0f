/*
 * Checks the search for installed fonts with Chinese and Japanese characters. The host is given a
 * fresh temporary folder as its font folder, and the tests write small made-up fonts there before
 * they search. Search starts the work and waits for its end; one test starts it without waiting,
 * to see a text in the meantime. Fonts are judged by the hundred characters of s_Wanted.
 */
namespace Veyldrift.Engine.Tests;

public sealed class SystemFontTests() : TextTest(new HostOptions { FontFolders = [Directory.CreateTempSubdirectory("fonts").FullName] })
{
    private static readonly string s_Wanted = string.Concat(Enumerable.Range('一', 100).Select(code => (char)code));

    private static string Folder => App.Options.FontFolders![0];

    public override void Dispose()
    {
        // Folder reads App.Options, so the options must still be there after the base has been
        // disposed.
        base.Dispose();
        TestFont.RemoveFolder(Folder);
    }

    // Files pile up, so each row must beat the earlier ones. With 97 of 100 characters a font is
    // refused, with 98 it is taken. Full coverage beats the Chinese code page, which in turn
    // decides between full fonts; then upright beats italic and the default weight beats 700. The
    // last row wins by its name, despite its weight and missing mark.
    [Fact]
    public void EachFontBeatsThoseBeforeIt()
    {
        var plain = new TestFont("", s_Wanted);
        var marked = plain with { CodePages = TestFont.ChineseCodePage };
        (string File, TestFont Font, string Winner)[] installs =
        [
            ("a.ttf", marked with { Name = "Sparse", Characters = s_Wanted[3..] }, ""),
            ("b.ttf", marked with { Name = "Nearly", Characters = s_Wanted[2..] }, "Nearly"),
            ("c.otf", plain with { Name = "Whole", CodePages = TestFont.JapaneseCodePage }, "Whole"),
            ("d.ttf", marked with { Name = "Marked", IsItalic = true, Weight = 500 }, "Marked"),
            ("e.TTF", marked with { Name = "Upright", Weight = 700 }, "Upright"),
            ("deep/g.ttf", marked with { Name = "Regular" }, "Regular"),
            ("f.ttf", marked with { Name = "Earlier" }, "Earlier"),
            ("h.ttf", plain with { Name = "宋", NameLanguage = 0x804, Weight = 900 }, "宋"),
        ];

        foreach (var (file, font, winner) in installs)
        {
            TestFont.Save(Path.Combine(Folder, file), font);
            // Searching again replaces the earlier result, so one SystemFont serves the whole
            // list.
            Assert.Equal(winner, Search(FontLibrary.Chinese, "zh-CN").FoundName);
            Assert.Equal(winner == "" ? SystemFontStatus.Missing : SystemFontStatus.Found, FontLibrary.Chinese.Status);
        }
    }

    [Fact]
    public void EachLanguageTakesItsOwnFontOfACollectionAndTheGlobalOrderDecides()
    {
        TestFont.Save(
            Path.Combine(Folder, "both.ttc"),
            new TestFont("Japanese", s_Wanted) { CodePages = TestFont.JapaneseCodePage },
            new TestFont("Chinese", s_Wanted) { CodePages = TestFont.ChineseCodePage });
        SystemFont chinese = Search(FontLibrary.Chinese, "zh"), japanese = Search(FontLibrary.Japanese, "ja");
        var text = Make("一");

        Assert.Equal(("Chinese", "Japanese"), (chinese.FoundName, japanese.FoundName));
        // With no global order set by the test, the Chinese font supplies the shared character;
        // the same text must follow once the order is changed.
        Assert.Same(chinese.GetCharacter('一')?.Glyph, GlyphOf(text));
        FontLibrary.GlobalFallbacks = [japanese, chinese];
        Assert.Same(japanese.GetCharacter('一')?.Glyph, GlyphOf(text));
    }

    [Fact]
    public void BrokenFilesAreSkippedWithOneLineEach()
    {
        string good = Path.Combine(Folder, "z.ttf");
        TestFont.Save(good, new TestFont("Good", s_Wanted));
        // The intact bytes are read once. The shortened file is written before the array is
        // altered, so each broken file has a single fault.
        byte[] bytes = File.ReadAllBytes(good);
        File.WriteAllBytes(Path.Combine(Folder, "cut.ttf"), bytes[..^40]);
        File.WriteAllBytes(Path.Combine(Folder, "empty.ttc"), []);

        // The end of the only glyph, which stands right before the table of limits, is moved far beyond its table.
        bytes[bytes.AsSpan().LastIndexOf((ReadOnlySpan<byte>)[0, 0, 0x50, 0, 0, 2]) - 2] = 0x7F;
        File.WriteAllBytes(Path.Combine(Folder, "glyph.ttf"), bytes);

        Assert.Equal("Good", Search(FontLibrary.Chinese, "zh").FoundName);
        // The third word of a warning is the file name. The good font gives no line and is still
        // found.
        Assert.Equal(["cut.ttf:", "empty.ttc:", "glyph.ttf:"], Warnings.Select(line => line.Split(' ')[2]));
    }

    [Fact]
    public void CharactersAreBlankWhileTheSearchRunsAndFollowWhenItEnds()
    {
        TestFont.Save(Path.Combine(Folder, "a.ttf"), new TestFont("A", s_Wanted));
        // Search is called directly because the helper would wait, and the text has to be seen
        // while the search runs.
        FontLibrary.Chinese.Search("zh", s_Wanted);
        var text = Make("一丁");
        // Two blanks of 10 each already take 20, the same width as the characters later, so the
        // text does not jump.
        Assert.Equal((SystemFontStatus.Searching, "", 20f), (FontLibrary.Chinese.Status, Shown(text), text.NaturalWidth));

        // The moment the search ends is unknown, so the host is stepped until the status changes,
        // for ten seconds at most.
        Assert.True(SpinWait.SpinUntil(() => { Step(); return FontLibrary.Chinese.Status == SystemFontStatus.Found; }, 10_000));

        Assert.Equal(("一丁", 20f), (Shown(text), text.NaturalWidth));
        Assert.Equal(-5f, Ink(text, 0).Center.Y, 0.11f);
        Assert.Empty(Warnings);
    }

    // The arms reach 4 to either side of their middle line. At (0.5, 0.5) the nearest outline
    // point is the inner corner (4, 4), at 3.5 times the root of two = 4.95; a single stroke would
    // give 3.5. At (23.5, 8.5) the outer corner (20, 4) is 5.7 away.
    [Theory]
    [InlineData(0.5f, 0.5f, 4.95f)]
    [InlineData(3.5f, 0.5f, 3.54f)]
    [InlineData(12.5f, 3.5f, 0.5f)]
    [InlineData(12.5f, 9.5f, -5.5f)]
    [InlineData(23.5f, 8.5f, -5.7f)]
    public void AnOutlineFieldHoldsTrueDistancesAlsoWhereStrokesOverlap(float x, float y, float texelsInside)
    {
        TestFont.Save(Path.Combine(Folder, "a.ttf"), new TestFont("A", s_Wanted));
        var cross = Search(FontLibrary.Chinese, "zh").Resolve('一', 10f);

        // From the middle of the cross, whose arms are 20 texels long and 8 thick.
        var texel = Vector2Int.Floor(new Vector2(24f + x, y) - ((Rect)cross.InkTexels.Grown(cross.FieldMargin)).Min);
        // The edge is stored as 127.5, and a full 255 would mean 19.2 texels inside.
        Assert.Equal(texelsInside, (cross.Field[texel.Y * cross.FieldSize.X + texel.X] / 127.5f - 1f) * 19.2f, tolerance: 0.25f);
    }

    private static SystemFont Search(SystemFont font, string languageTag)
    {
        font.Search(languageTag, s_Wanted);
        font.WaitForSearch();
        return font;
    }
}
