/*
 * Holds the fixed colours that the screens share, so a change here reaches everything that reads
 * the entry. Text is what UIKit gives a text without a colour of its own, and Ember and Gold are
 * the two ends between which an ember field picks its colours.
 */
namespace Veyldrift.UI;

/// <summary>The palette of all screens.</summary>
public static class UITheme
{
    public static readonly Color Text      = Color.FromRgb(0xE8E0D0);
    public static readonly Color TextDim   = Color.FromRgb(0x968E84);
    public static readonly Color TextDark  = Color.FromRgb(0x28221E);
    public static readonly Color Ember     = Color.FromRgb(0xFF9438);
    public static readonly Color EmberDark = Color.FromRgb(0xA84A1C);
    public static readonly Color Gold      = Color.FromRgb(0xFFCE54);
    public static readonly Color Gem       = Color.FromRgb(0x78DCFF);
    public static readonly Color Good      = Color.FromRgb(0x6EDC78);
    public static readonly Color Bad       = Color.FromRgb(0xEB4848);
    public static readonly Color Health    = Color.FromRgb(0xD63038);
    public static readonly Color Shield    = Color.FromRgb(0xAAB4C4);
    public static readonly Color Energy    = Color.FromRgb(0x4096FF);
    public static readonly Color Xp        = Color.FromRgb(0xBA78FF);
    public static readonly Color Veyl      = Color.FromRgb(0x8C50DC);
    /// <summary>
    /// A part of this colour's strength is its alpha of 0.35; replacing the alpha makes the line
    /// stronger or fainter.
    /// </summary>
    public static readonly Color Line      = new(1f, 0.75f, 0.5f, 0.35f);
    public static readonly Color PanelTint = Color.White;
    public static readonly Color Overlay   = new(0.02f, 0.01f, 0.03f, 0.78f);
}
