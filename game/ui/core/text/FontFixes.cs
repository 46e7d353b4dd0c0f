using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Can fill gaps in a font's Cyrillic (our own fonts have none), and orders the fallback fonts for the language.</summary>
public static class FontFixes
{
    // By code, because they look like Latin letters and like each other.
    private const char CyrillicKje = '\u040C';
    private const char CyrillicKa = '\u041A';
    private const char CyrillicO = '\u041E';
    private const char CyrillicPe = '\u041F';
    private const char GreekPi = '\u03A0';

    private static bool s_CjkHooked;
    private static Language? s_CjkOrder;

    /// <summary>Lets Cyrillic capitals borrow the shapes of other letters. A font with a Cyrillic O of its own needs none.</summary>
    public static void PatchMain(Font? main, Font? pixelFallback)
    {
        if (!main.Exists() || main.GetCharacter('O') is not { } latinO)
            return;
        if (OwnCharacter(main, CyrillicO) is { } cyrillicO && cyrillicO.Glyph != latinO.Glyph)
            return;

        if (OwnCharacter(main, CyrillicKje) is { } kje)
            Alias(main, CyrillicKa, kje);
        Alias(main, CyrillicO, latinO);

        if (main.GetCharacter(CyrillicPe) is not null)
            return;
        if (OwnCharacter(main, GreekPi) is { } pi)
            Alias(main, CyrillicPe, pi);
        else if (pixelFallback.Exists() && pixelFallback != main && !main.Fallbacks.Contains(pixelFallback))
            main.Fallbacks = [pixelFallback, .. main.Fallbacks];
    }

    /// <summary>Makes a code point of the font draw the glyph of another character.</summary>
    public static void Alias(Font font, int code, FontCharacter source) => font.SetCharacter(code, source with { Owner = font });

    /// <summary>From now on the order of the fallback fonts follows the language.</summary>
    public static void EnsureCjk()
    {
        if (!s_CjkHooked)
            Loc.Changed += ApplyCjk;
        s_CjkHooked = true;
        if (s_CjkOrder != Loc.Current)
            ApplyCjk();
    }

    /// <summary>Chinese and Japanese share characters but draw many differently, so the chosen language's font comes first.</summary>
    public static void ApplyCjk()
    {
        var (chinese, japanese) = (Art.Font(FontLibrary.ChineseKey), Art.Font(FontLibrary.JapaneseKey));
        if (!chinese.Exists() && !japanese.Exists())
            return;

        Font?[] first = Loc.Current == Language.Japanese ? [japanese, chinese] : [chinese, japanese];
        FontLibrary.GlobalFallbacks = [.. first.OfType<Font>().Union(FontLibrary.GlobalFallbacks).Where(font => font.Exists())];
        s_CjkOrder = Loc.Current;
    }

    internal static void ResetStatics()
    {
        s_CjkHooked = false;
        s_CjkOrder = null;
    }

    private static FontCharacter? OwnCharacter(Font font, int code) =>
        font.GetCharacter(code) is { } character && character.Owner == font ? character : null;
}
