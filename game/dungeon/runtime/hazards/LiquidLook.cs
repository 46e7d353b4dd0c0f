using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>What fills the liquid pits of a biome; <see cref="LiquidStyle.Pit"/> stands for a dark hole.</summary>
internal readonly record struct LiquidLook(LiquidStyle Style, Color Tint, Color Splash, Color Glow = default)
{
    public static readonly Color Dust = new(0.4f, 0.3f, 0.5f, 0.8f);

    /// <summary>Acid shines dimly by itself: in red light it would look like mud, and in green light like moss.</summary>
    public static readonly Color AcidTint = new(0.52f, 0.54f, 0.5f);

    public bool Shines => Glow.A > 0f || Style == LiquidStyle.DeepPoison;

    public static LiquidLook Of(BiomeDef? biome) => biome?.Id switch
    {
        "mire"    => new(LiquidStyle.Water, new(0.78f, 1f,    0.74f), new(0.55f, 0.75f, 0.55f, 0.85f)),
        "trench"  => new(LiquidStyle.Water, new(0.72f, 0.9f,  1f),    new(0.55f, 0.8f,  1f,    0.85f)),
        "crypts"  => new(LiquidStyle.Water, new(0.82f, 0.86f, 1f),    new(0.6f,  0.7f,  0.85f, 0.85f)),
        "frost"   => new(LiquidStyle.Water, new(0.92f, 1f,    1f),    new(0.8f,  0.95f, 1f,    0.9f)),
        "hollow"  => new(LiquidStyle.Void,  Color.White,              new(0.6f,  0.4f,  0.9f,  0.85f)),
        "garden" or "wood" or "sewers"
                  => new(LiquidStyle.DeepPoison, AcidTint,            new(0.5f,  0.9f,  0.3f,  0.85f)),
        "reach" or "cinder"
                  => new(LiquidStyle.DeepLava, new(0.86f, 0.8f, 0.78f),  new(1f,    0.5f,  0.2f,  0.9f), new(1f, 0.45f, 0.15f)),
        _         => new(LiquidStyle.Pit,   Color.White,              Dust),
    };
}
