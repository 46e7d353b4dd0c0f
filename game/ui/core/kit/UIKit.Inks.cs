namespace Veyldrift.UI;

// The looks of the texts that the controls lay over something bright. All controls share them; a text that is given an effect
// of its own gets a copy first.
public static partial class UIKit
{
    // One pixel of the main font, in the units of the text effects.
    private const float InkPixel = 0.25f;

    private static readonly Color s_InkDark = new(0.04f, 0.03f, 0.06f);

    private static Material? s_ShadowedInk;
    private static Material? s_OutlinedInk;
    private static Material? s_BarInk;

    /// <summary>The ink of button labels.</summary>
    internal static Material ShadowedInk
    {
        get
        {
            if (s_ShadowedInk.Exists())
                return s_ShadowedInk;

            s_ShadowedInk = MainFont.Material.Copy("Shadowed ink");
            s_ShadowedInk.SetKeyword(TextEffects.UnderlaySwitch, true);
            s_ShadowedInk.Set(TextEffects.UnderlayColor, s_InkDark.WithAlpha(0.6f));
            s_ShadowedInk.Set(TextEffects.UnderlayOffsetY, -InkPixel);
            return s_ShadowedInk;
        }
    }

    /// <summary>The ink of numbers over an icon or a button.</summary>
    internal static Material OutlinedInk
    {
        get
        {
            if (s_OutlinedInk.Exists())
                return s_OutlinedInk;

            s_OutlinedInk = NumberFont.Material.Copy("Outlined ink");
            s_OutlinedInk.Set(TextEffects.OutlineColor, s_InkDark);
            s_OutlinedInk.Set(TextEffects.OutlineWidth, InkPixel);
            return s_OutlinedInk;
        }
    }

    /// <summary>For numbers over a bar, whose colour would show beside a slash and make it a per cent sign.</summary>
    internal static Material BarInk
    {
        get
        {
            if (s_BarInk.Exists())
                return s_BarInk;

            s_BarInk = OutlinedInk.Copy("Bar ink");
            s_BarInk.SetKeyword(TextEffects.UnderlaySwitch, true);
            s_BarInk.Set(TextEffects.UnderlayColor, s_InkDark.WithAlpha(0.8f));
            s_BarInk.Set(TextEffects.UnderlayDilate, 2f * InkPixel);
            return s_BarInk;
        }
    }
}
