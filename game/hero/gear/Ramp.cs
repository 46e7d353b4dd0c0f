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
}
