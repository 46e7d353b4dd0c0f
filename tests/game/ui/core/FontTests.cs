/*
 * Checks how text becomes glyphs: accented capitals in the title font, the order of the fallback
 * fonts and texts that follow the language. The title's preprocessor turns such a capital into a
 * plain letter and a shifted accent, which the tests read as markup, as geometry and as a
 * character count.
 */
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class FontTests : KitTest
{
    [Theory]
    [InlineData("ÁRBOL", 0f, "A<space=-1em><voffset=0.25em>´</voffset>RBOL")]
    [InlineData("Á", 10f, "A<space=-1.1em><voffset=0.25em>´</voffset>")]
    [InlineData("İ", 0f, "I<space=-0.875em><voffset=0.375em>·</voffset><space=-0.125em>")]
    [InlineData("Ğ", 0f, "G<space=-1em><voffset=0.25em><rotate=180>^</rotate></voffset>")]
    [InlineData("<Á>árbol", 0f, "<Á>árbol")]
    public void ATitlesAccentedCapitalsAreComposed(string words, float spacing, string composed)
    {
        Loc.SetLanguage(Language.Russian);
        var title = UIKit.Title(Root, "");
        // The same words are processed before and after the spacing changes, so a result
        // remembered by the words alone would be stale.
        title.Preprocessor!.Process(words);
        title.CharacterSpacing = spacing;

        Assert.Equal(composed, title.Preprocessor.Process(words));
    }

    [Theory]
    [InlineData("Á")]
    [InlineData("İ")]
    [InlineData("Ñ")]
    [InlineData("Й")]
    public void AnAccentStandsJustOverItsLetter(string capital)
    {
        // Each glyph has four vertices, so 0 to 3 are the letter and 4 to 7 the accent. Corners 0
        // and 2 lie opposite each other.
        var corners = UIKit.Title(Root, capital, 12f).Geometry.Vertices;
        var (letter, accent) = (Rect.FromCorners(corners[0], corners[2]), Rect.FromCorners(corners[4], corners[6]));

        Assert.InRange(accent.YMin - letter.YMax, 0.5f, 2.5f);
        Assert.Equal(letter.Center.X, accent.Center.X, 1f);
    }

    [Fact]
    public void OnlyTheTitleFontComposesCapitals()
    {
        var text = UIKit.Text(Root, "Ñ");
        Assert.Equal(1, text.CharacterCount);
        text.Font = UIKit.TitleFont;
        Step();
        Assert.Equal(2, text.CharacterCount);
        text.Font = UIKit.NumberFont;
        Step();
        Assert.Equal(1, text.CharacterCount);
    }

    [Fact]
    public void JapaneseIsAskedFirstExactlyWhileItIsChosen()
    {
        // Japanese is missing and Numbers stands first, so the list has to be completed and
        // reordered, not merely extended.
        FontLibrary.GlobalFallbacks = [FontLibrary.Numbers, FontLibrary.Chinese];
        Loc.SetLanguage(Language.Japanese);
        UIKit.Title(Root, "骨");
        Assert.Equal([FontLibrary.Japanese, FontLibrary.Chinese, FontLibrary.Numbers], FontLibrary.GlobalFallbacks);

        Loc.SetLanguage(Language.Russian);
        Assert.Equal([FontLibrary.Chinese, FontLibrary.Japanese, FontLibrary.Numbers], FontLibrary.GlobalFallbacks);
    }

    [Fact]
    public void ALocalizedTextFollowsTheLanguageAndAnEscapedNameStaysAsTyped()
    {
        var text = UIKit.LocText(Root, "ui.core.cancel");
        Assert.Equal("Cancel", text.Text);
        Loc.SetLanguage(Language.Russian);
        Assert.Equal("Отмена", text.Text);

        // The escaped tag counts as ten typed characters, while the colour tags around it count as
        // none.
        Assert.Equal("<size=90>X".Length, UIKit.Text(Root, UIKit.Colorize(RichText.Escape("<size=90>X"), UITheme.Gold)).CharacterCount);
    }
}
