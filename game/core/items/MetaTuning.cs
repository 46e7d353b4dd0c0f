namespace Veyldrift.Data;

/// <summary>The balance tables of loot and progression.</summary>
public static class MetaTuning
{
    //                                                      Common Uncommon Rare   Epic   Legendary Mythic
    public static readonly int[] SalvageShards          = [ 1,     2,       4,     10,    25,       50    ];
    public static readonly int[] AffixCount             = [ 0,     1,       2,     3,     3,        4     ];
    public static readonly float[] PowerRarityMult      = [ 1f,    1.25f,   1.55f, 1.9f,  2.4f,     3f    ];
    public static readonly float[] UpgradeRarityFactor  = [ 1f,    1.25f,   1.6f,  2f,    2.6f,     3.2f  ];
    public static readonly float[] WeaponRarityDamage   = [ 1f,    1.08f,   1.18f, 1.3f,  1.45f,    1.6f  ];
    public static readonly float[] WeaponOptionChance   = [ 0f,    0f,      0f,    0.3f,  0.6f,     1f    ];
    public static readonly float[] BlessingRarityWeight = [ 1f,    0.65f,   0.35f, 0.15f, 0.06f,    0.02f ];

    //                                                      to +6  +7    +8     +9    +10
    public static readonly float[] RiskyUpgradeChance   = [ 0.85f, 0.7f, 0.55f, 0.4f, 0.3f ];

    //                                                      Weapon Helm Armor Gloves Boots Ring  Amulet
    public static readonly float[] SlotWeights          = [ 0f,    1f,  1f,   1f,    1f,   0.7f, 0.6f ];

    //                                                      act 1  2   3      4     5     6     7     8
    /// <summary>A factor on the chance that a kill drops healing.</summary>
    public static readonly float[] KillHealingByAct     = [ 1f,    1f, 0.65f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f ];

    /// <summary>The hero levels that give one skill point more.</summary>
    private static readonly int[] s_BonusPointLevels = [ 10, 20, 30 ];

    /// <summary>The shop room adds the surcharge of high gloom to its prices by itself, so its stands must not.</summary>
    public static readonly bool CallerShopPricesIncludeCursedGold = true;

    // A row for each act. The weights are relative; Mythic comes from rifts alone.
    public static readonly float[][] GearRarityWeights =
    [
        // Common Uncommon Rare Epic Legendary
        [ 70f,    30f,     8f,  1.5f, 0.2f ],
        [ 55f,    33f,    12f,  3f,   0.5f ],
        [ 42f,    36f,    18f,  5f,   1f   ],
        [ 32f,    35f,    23f, 10f,   2f   ],
        [ 26f,    33f,    27f, 14f,   3f   ],
        [ 22f,    30f,    29f, 15f,   4f   ],
        [ 18f,    28f,    31f, 17f,   6f   ],
        [ 15f,    27f,    31f, 19f,   8f   ],
    ];

    public static readonly float[][] WeaponRarityWeights =
    [
        [ 62f,    38f,    10f,  2f,   0.5f ],
        [ 48f,    36f,    16f,  4f,   1f   ],
        [ 36f,    36f,    22f,  8f,   2f   ],
        [ 26f,    34f,    26f, 12f,   3f   ],
        [ 20f,    30f,    30f, 16f,   5f   ],
        [ 16f,    28f,    32f, 18f,   6f   ],
        [ 13f,    26f,    33f, 20f,   8f   ],
        [ 11f,    24f,    34f, 21f,  10f   ],
    ];

    private const float PriceGrowthPerFloor = 1.05f;
    private const float PriceRisePerFloor = 0.1f;
    private const float FirstPriceInFives = 50f;
    private const float XpOfFirstLevel = 80f;
    private const float XpExponent = 1.55f;
    private const int BestWeaponImprovement = 5;

    /// <summary>A rarity outside the table takes its nearest end.</summary>
    public static float RarityFactor(float[] table, Rarity rarity) => table[Math.Clamp((int)rarity, 0, table.Length - 1)];

    /// <inheritdoc cref="RarityFactor"/>
    public static int RarityInt(int[] table, Rarity rarity) => table[Math.Clamp((int)rarity, 0, table.Length - 1)];

    /// <summary>The best rarity that an ordinary roll gives.</summary>
    public static Rarity ActRarityCap(int act) => act switch
    {
        < 2 => Rarity.Uncommon,
        < 4 => Rarity.Rare,
        4 => Rarity.Epic,
        _ => Rarity.Legendary,
    };

    /// <summary>
    /// The best rarity that a roll gives in the act, however lucky. It binds neither a boss's own relic nor what a room has promised for
    /// what it took.
    /// </summary>
    public static Rarity RollCeiling(int act) => act < 5 ? Rarity.Epic : Rarity.Legendary;

    public static Rarity GloomRarityFloor(int tier) => tier switch
    {
        < 4 => Rarity.Common,
        < 8 => Rarity.Uncommon,
        _ => Rarity.Rare,
    };

    /// <summary>How often the run's smith can improve a weapon by then.</summary>
    public static int WeaponImproveCap(int act) => act < 4 ? Math.Max(1, act) : BestWeaponImprovement;

    public static float KillHealing(int act) => KillHealingByAct.AtAct(act);

    public static float RunPriceScale(int globalFloor)
    {
        int floor = Math.Max(0, globalFloor);
        return MathF.Pow(PriceGrowthPerFloor, floor) * (1f + PriceRisePerFloor * floor);
    }

    /// <summary>What a service costs in gold on that floor of the run; from 50 on in steps of 5.</summary>
    public static int RunPrice(float baseGold, int globalFloor)
    {
        float price = baseGold * RunPriceScale(globalFloor);
        return price >= FirstPriceInFives ? 5 * Maths.RoundToInt(price / 5f) : Math.Max(1, Maths.RoundToInt(price));
    }

    public static float XpToNext(int level) => MathF.Round(XpOfFirstLevel * MathF.Pow(Math.Max(1, level), XpExponent));

    /// <summary>All skill points that a hero of this level has ever got.</summary>
    public static int SkillPointsAt(int level) => Math.Max(0, level - 1) + s_BonusPointLevels.Count(bonus => bonus <= level);
}
