using Veyldrift.Data;

namespace Veyldrift.FX;

/// <summary>How a loot beam looks: the rarer the find, the taller, brighter and busier.</summary>
internal readonly record struct BeamLook(
    float Height, float Light, float LightRadius, float Glow, float Sparks, float GlowWidth, float CoreWidth, bool Pulses)
{
    private static readonly BeamLook[] s_ByRarity =
    [
        //  height  light  radius  glow  sparks/s  widths   pulses
        new(1.1f,   0.45f, 1.1f,   0.9f, 0f,       6f, 1f,  false),
        new(1.7f,   0.6f,  1.4f,   1.2f, 3f,       6f, 1f,  false),
        new(2.3f,   0.75f, 1.6f,   1.5f, 5f,       6f, 1f,  false),
        new(2.9f,   0.9f,  1.9f,   1.8f, 8f,       6f, 2f,  false),
        new(3.7f,   1.1f,  2.4f,   2.4f, 12f,      8f, 2f,  true),
        new(4.2f,   1.2f,  2.6f,   2.6f, 14f,      8f, 2f,  true),
    ];

    public static BeamLook Of(Rarity rarity, bool isSet)
    {
        var look = s_ByRarity[Maths.Clamp((int)rarity, 0, s_ByRarity.Length - 1)];
        return isSet ? look with { Height = look.Height + 0.5f, Light = look.Light + 0.15f, Sparks = look.Sparks + 4f } : look;
    }
}
