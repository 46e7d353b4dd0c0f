/*
 * Holds the six colours of one material and picks one by Shade, so that drawing code can name a
 * shade without knowing the colour.
 */
namespace Veyldrift.Player;

/// <summary>A material in four lit shades, with a trim colour and its shadow.</summary>
public record struct Ramp(Color32 Dark, Color32 Mid, Color32 Light, Color32 Shine, Color32 Accent, Color32 AccentDark)
{
    public Color32 Dark = Dark;
    public Color32 Mid = Mid;
    public Color32 Light = Light;
    public Color32 Shine = Shine;
    public Color32 Accent = Accent;
    public Color32 AccentDark = AccentDark;

    /// <summary>All colours as 0xRRGGBB.</summary>
    public Ramp(uint dark, uint mid, uint light, uint shine, uint accent)
        : this(Color.FromRgb(dark), Color.FromRgb(mid), Color.FromRgb(light), Color.FromRgb(shine), default, default) =>
        SetAccent(accent);

    /// <summary>
    /// Sets the trim and its shadow together; assigning Accent alone would leave AccentDark at the
    /// shadow of the former trim.
    /// </summary>
    public void SetAccent(uint rgb)
    {
        Accent = Color.FromRgb(rgb);
        AccentDark = Color.FromRgb(rgb).Scaled(0.68f);
    }

    /// <summary>
    /// The last arm serves AccentDark and also a value outside the enum, so no shade throws.
    /// </summary>
    public readonly Color32 At(Shade shade) => shade switch
    {
        Shade.Dark => Dark,
        Shade.Mid => Mid,
        Shade.Light => Light,
        Shade.Shine => Shine,
        Shade.Accent => Accent,
        _ => AccentDark,
    };
}
