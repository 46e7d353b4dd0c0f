namespace Veyldrift.Gfx;

/// <summary>How things of one rarity glow.</summary>
/// <param name="Active">Whether they glow at all.</param>
/// <param name="Rim">Channels above 1 bloom.</param>
/// <param name="ShinePeriod">Seconds from one gleam to the next.</param>
/// <param name="Cycle">Whether the colour runs through all hues.</param>
/// <param name="Light">The intensity of their light; 0 for none.</param>
public readonly record struct RarityLook(
    bool Active, Color Rim, float RimAlpha, float Shine, float ShinePeriod, bool Cycle, int Motes, float Light);
