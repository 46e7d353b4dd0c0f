namespace Veyldrift.Player;

/// <summary>The colours that the hero's lights, effects and popups share.</summary>
public static class PlayerTuning
{
    public static Color AuraColor  => new(1f,    0.69f, 0.4f);
    public static Color Ember      => new(1f,    0.52f, 0.2f);
    public static Color GhostColor => new(1f,    0.55f, 0.25f, 0.55f);
    public static Color EnergyBlue => new(0.45f, 0.72f, 1f);
    public static Color WarnRed    => new(1f,    0.42f, 0.38f);
}
