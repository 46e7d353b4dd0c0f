using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Orders the fallback fonts for the language.</summary>
public static class FontFixes
{
    private static bool s_CjkHooked;
    private static Language? s_CjkOrder;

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
}
