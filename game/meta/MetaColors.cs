/*
 * Keeps one shared palette, written as six-digit hexadecimal values and converted when the class
 * is initialised. A change here reaches every reader of that colour: Veyl, for example, tints the
 * light, effect and text when a cursed boon is celebrated.
 */
namespace Veyldrift.Meta;

/// <summary>The colours in which loot and progression speak to the player.</summary>
public static class MetaColors
{
    public static readonly Color Good   = Color.FromRgb(0x6EDC78);
    public static readonly Color Bad    = Color.FromRgb(0xEB4848);
    public static readonly Color Gold   = Color.FromRgb(0xFFCE54);
    public static readonly Color Gem    = Color.FromRgb(0x78DCFF);
    public static readonly Color Ember  = Color.FromRgb(0xFF9438);
    public static readonly Color Energy = Color.FromRgb(0x4096FF);
    public static readonly Color Dim    = Color.FromRgb(0x968E84);
    public static readonly Color Text   = Color.FromRgb(0xE8E0D0);
    public static readonly Color Affix  = Color.FromRgb(0x96BEFF);
    public static readonly Color Holy   = Color.FromRgb(0xFFE296);
    public static readonly Color Veyl   = Color.FromRgb(0x8C50DC);
}
