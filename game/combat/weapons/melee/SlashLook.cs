namespace Veyldrift.CombatSystems;

/// <summary>What flies off where a swing lands.</summary>
internal enum HitExtra { None, Embers, Sparkle, Hex, Blood, Chips, Dust, Thunder }

/// <param name="Key">The picture of the slash.</param>
/// <param name="TintRgb">Colours that picture.</param>
/// <param name="TrailRgb">Colours the slash that is drawn in code, and what flies off.</param>
/// <param name="UsesGlow">Both colours give way to the weapon's glow.</param>
internal readonly record struct SlashLook(string Key, uint TintRgb, float Size, uint TrailRgb, HitExtra Extra, bool UsesGlow = false)
{
    public Color Tint(Color glow) => UsesGlow ? glow : Color.FromRgb(TintRgb);

    public Color Trail(Color glow) => UsesGlow ? glow : Color.FromRgb(TrailRgb);
}
