namespace Veyldrift.Data;

public static class RarityColors
{
    /// <summary>Shown instead of the rarity's colour on the pieces of a set.</summary>
    public static readonly Color Set = Color.FromRgb(0x40E6BE);

    public static Color Of(Rarity rarity) => Color.FromRgb(rarity switch
    {
        Rarity.Uncommon => 0x62D65C,
        Rarity.Rare => 0x4DA0FF,
        Rarity.Epic => 0xBE5CFF,
        Rarity.Legendary => 0xFF9C24,
        Rarity.Mythic => 0xFF4060,
        _ => 0xD6D6D6u,
    });

    /// <summary>"RRGGBB", for colour tags in rich text.</summary>
    public static string Hex(Rarity rarity) => Of(rarity).ToHex();
}
