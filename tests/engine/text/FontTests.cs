/*
 * Checks the way from font sources to the glyph of a character: reading pixel faces, building
 * distance fields and bold shapes, and choosing among fonts. Tests of single shapes call the
 * reader, Resolve or PixelShape directly. Those about choice make a text and ask which glyph
 * stands at an index, comparing objects and not looks, since two fonts may draw a character alike.
 */
namespace Veyldrift.Engine.Tests;

public sealed class FontTests : TextTest
{
    [Fact]
    public void OurFontsLoadCleanlyAndTheSmallCutHasAllOfMain()
    {
        var faces = new[] { "main", "small", "numbers" }.Select(name => FontLibrary.LoadFace(name)).ToArray();
        // Title is read just for its loading, so that its warnings would be there for the next
        // check.
        _ = FontLibrary.Title;

        Assert.Empty(Warnings);
        Assert.Equal(faces[0].Glyphs.Keys.Order(), faces[1].Glyphs.Keys.Order());
        Assert.All(Enumerable.Range(' ', 95), code => Assert.Contains(code, faces[0].Glyphs));
    }

    [Fact]
    public void TheReaderComposesGlyphsAndNamesWhatIsWrong()
    {
        // The empty 'b' is dropped, which is why the composed 'ḃ' then reports it as missing. The
        // first 'a' is kept, as the width of 3 shows: the ink of 'ȧ' is two rows of 'a', one of
        // gap and one of dot, 4 in all.
        var face = PixelFontReader.Read(": a b a dot\nbase 1\n.#. .. # #\n### .. # .\n\n+ dot ȧa ḃb\n= аa", texelsPerPixel: 1);

        Assert.Equal(["glyph 'b' is empty", "glyph 'a' is there twice", "glyph 'b' is missing"], face.Faults);
        Assert.Equal(new RectInt(0, -1, 3, 4), face.Glyphs['ȧ'].InkTexels);
        // The two keys only look alike: one is Latin, the other Cyrillic, and the line with '='
        // lets them share a glyph.
        Assert.Same(face.Glyphs['a'], face.Glyphs['а']);
    }

    /// <summary>
    /// The dot reaches 2 texels from its middle. At (6.5, 6.5) both axes are 4.5 outside, and a
    /// square corner keeps 4.5 where a round one would give 6.36. At (10.5, 10.5) the value 10.03
    /// lies between the square 8.5 and the round 12.02.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1.5f, -0.5f)]
    [InlineData(2.5f, 2.5f, 0.5f)]
    [InlineData(6.5f, 6.5f, 4.5f)]
    [InlineData(14.5f, 5.5f, 12.5f)]
    [InlineData(10.5f, 10.5f, 10.03f)]
    public void APixelFieldHasSquareCornersAsFarAsOutlinesReachAndRoundOnesBeyond(float x, float y, float texelsOutside)
    {
        // From the middle of a dot of 4 x 4 texels.
        var dot = FontLibrary.Main.Resolve('.', 10f);
        var texel = Vector2Int.Floor((Vector2)dot.FieldSize / 2f + new Vector2(x, y));

        // The edge is stored as 127.5 and 16 texels outside as 0, so half a texel outside gives
        // about 123.5.
        Assert.Equal(127.5f - 127.5f * texelsOutside / 16f, dot.Field[texel.Y * dot.FieldSize.X + texel.X], tolerance: 0.6f);
    }

    /// <summary>The third is a row of "W", the last one of a narrow "N".</summary>
    [Theory]
    [InlineData("#..#", "##.##")]
    [InlineData("#.#", "#.##")]
    [InlineData("#.#.#", "##.#.##")]
    [InlineData("##.#", "###.##")]
    public void BoldThickensTheStrokesButKeepsNarrowGapsOpen(string row, string expected)
    {
        // "#..#" has strokes at 0 and 3, and the result has them at 0, 1, 3 and 4: the gap shrinks
        // from two to one. In "#.#" the gap is already one, so just the right stroke grows.
        var bold = new PixelShape([.. Enumerable.Range(0, row.Length).Where(x => row[x] == '#').Select(static x => new Vector2Int(x, 0))], row.Length)
            .Doubled();

        Assert.Equal(expected, string.Concat(Enumerable.Range(0, bold.Width).Select(x => bold.Pixels.Contains(new(x, 0)) ? '#' : '.')));
    }

    [Fact]
    public void CharactersAreLookedForInOrder()
    {
        var text = Make("7aŽ語\u0E01\u0E01");
        text.Font = FontLibrary.Numbers;
        Font numbers = FontLibrary.Numbers, main = FontLibrary.Main;
        Glyph Own(Font font, char code) => font.GetCharacter(code)!.Value.Glyph;

        Assert.Equal(
            [Own(numbers, '7'), Own(main, 'a'), Own(main, 'Z'), BuiltInSigns.Find('語'), BuiltInSigns.Box],
            Enumerable.Range(0, 5).Select(index => GlyphOf(text, index)));
        Assert.Equal(["[Fonts] No font has the character U+0E01."], Warnings);

        // A font that names itself as fallback must not send the search round in circles; it goes
        // on to the global fonts, where Title now comes before Main.
        FontLibrary.Numbers.Fallbacks = [FontLibrary.Numbers];
        FontLibrary.GlobalFallbacks = [FontLibrary.Title, FontLibrary.Main];
        Assert.Same(Own(FontLibrary.Title, 'a'), GlyphOf(text, 1));

        FontLibrary.Numbers.SetCharacter('7', FontLibrary.Numbers.GetCharacter('1')!.Value);
        Assert.Same(Own(FontLibrary.Numbers, '1'), GlyphOf(text, 0));
        Assert.Null(FontLibrary.Find("Main"));
    }

    [Fact]
    public void AWordAmongNumbersIsOfOneFont()
    {
        // Numbers has an 'M' and uses it in "12M", but it cannot supply all of "Máx", so that
        // whole word, its 'M' included, moves to Main.
        var text = Make("12M Máx");
        text.Font = FontLibrary.Numbers;

        Assert.Same(FontLibrary.Numbers.GetCharacter('M')!.Value.Glyph, GlyphOf(text, 2));
        Assert.Same(FontLibrary.Main.GetCharacter('M')!.Value.Glyph, GlyphOf(text, 4));
        Assert.Same(FontLibrary.Main.GetCharacter('x')!.Value.Glyph, GlyphOf(text, 6));
    }

    [Theory]
    [InlineData(9f, 0.7f)]
    [InlineData(8.95f, 0.75f)]
    public void BelowSizeNineMainTakesItsSmallCut(float size, float capHeightEm)
    {
        var text = Make("H");
        text.Size = size;

        Assert.Equal(capHeightEm, GlyphOf(text).Ink.Height, Decimals);
    }

    [Fact]
    public void ACopyForAShadowCanDropTheColoursOfItsRuns()
    {
        var text = Make("<color=#FF0000>H</color>");
        text.Color = Color.Black;
        Assert.Equal(new Color(1f, 0f, 0f), text.Quads(0f).Vertices[0].Color);

        text.IgnoresColorTags = true;
        Assert.Equal(Color.Black, text.Quads(0f).Vertices[0].Color);
    }
}
