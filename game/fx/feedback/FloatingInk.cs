/*
 * Mixes one outlined material per font on first use and shares it among all texts in that font.
 */
namespace Veyldrift.FX;

/// <summary>The fonts' materials with a dark outline, without which a number would drown in the fight.</summary>
internal static class FloatingInk
{
    private const float OutlineWidth = 0.28f;
    private const float FaceDilate = 0.15f;

    private static readonly Color s_OutlineColor = new(0.05f, 0.02f, 0.04f);
    private static readonly Dictionary<Font, Material> s_ByFont = [];

    /// <summary>
    /// An entry whose material has been destroyed counts as missing and is mixed anew, replacing
    /// the dead one.
    /// </summary>
    public static Material Of(Font font) =>
        s_ByFont.TryGetValue(font, out var ink) && ink.Exists() ? ink : s_ByFont[font] = Mix(font);

    internal static void ResetStatics() => s_ByFont.Clear();

    private static Material Mix(Font font)
    {
        // The switches go onto a copy, so text that uses the font's own material keeps its look.
        var ink = font.Material.Copy($"{font.Name} (FX outline)");
        ink.SetKeyword(TextEffects.OutlineSwitch, true);
        ink.Set(TextEffects.OutlineWidth, OutlineWidth);
        ink.Set(TextEffects.OutlineColor, s_OutlineColor);
        ink.Set(TextEffects.FaceDilate, FaceDilate);
        return ink;
    }
}
