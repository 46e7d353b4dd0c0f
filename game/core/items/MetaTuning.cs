namespace Veyldrift.Data;

/// <summary>The balance tables of loot and progression.</summary>
public static class MetaTuning
{
    //                                                    Common Uncommon Rare   Epic  Legendary Mythic
    public static readonly int[] SalvageShards        = [ 1,     2,       4,     10,   25,       50   ];
    public static readonly float[] WeaponRarityDamage = [ 1f,    1.08f,   1.18f, 1.3f, 1.45f,    1.6f ];

    /// <summary>A rarity outside the table takes its nearest end.</summary>
    public static float RarityFactor(float[] table, Rarity rarity) => table[Math.Clamp((int)rarity, 0, table.Length - 1)];

    /// <inheritdoc cref="RarityFactor"/>
    public static int RarityInt(int[] table, Rarity rarity) => table[Math.Clamp((int)rarity, 0, table.Length - 1)];
}
