namespace Veyldrift.Meta;

/// <summary>The six kinds of chest, by name. A name that is none of them means the plain wooden one.</summary>
public static class ChestTiers
{
    public const string Wood = "wood";
    public const string Iron = "iron";
    public const string Gold = "gold";
    public const string Boss = "boss";
    public const string Rift = "rift";
    public const string Mimic = "mimic";

    /// <summary>The name as the table has it, from one in any letter case.</summary>
    public static string Normalize(string? tier) =>
        tier?.ToLowerInvariant() is (Iron or Gold or Boss or Rift or Mimic) and var known ? known : Wood;

    public static Color GlowColor(string? tier) => Of(tier).Glow;

    //                                  key    glows  tint                             glow                            scale  shake
    internal static ChestTier Of(string? tier) => tier switch
    {
        Iron  => new ChestTier(false, false, new Color(0.68f, 0.76f, 0.92f), new Color(0.6f, 0.75f, 1f),   1f,    0.12f),
        Gold  => new ChestTier(true,  true,  new Color(1f, 0.84f, 0.38f),    new Color(1f, 0.82f, 0.35f),  1.1f,  0.18f),
        Boss  => new ChestTier(false, true,  new Color(1f, 0.58f, 0.36f),    new Color(1f, 0.5f, 0.2f),    1.35f, 0.3f),
        Rift  => new ChestTier(false, true,  new Color(0.82f, 0.62f, 1f),    new Color(0.85f, 0.55f, 1f),  1.25f, 0.3f),
        Mimic => new ChestTier(false, false, Color.White,                    new Color(0.9f, 0.15f, 0.2f), 1f,    0.08f),
        _     => new ChestTier(false, false, Color.White,                    new Color(1f, 0.75f, 0.45f),  1f,    0.08f),
    };
}
