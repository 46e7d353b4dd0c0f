namespace Veyldrift.Data;

/// <summary>A rift can open in several acts, so its foes and its weapons are scaled to where it is found.</summary>
public static class RiftTuning
{
    /// <summary>The lifeline's rifts have opened, and the hearth has yet to tell of them.</summary>
    public const string FlagLifelineAnnounce = "lifeline.announce";

    /// <summary>They opened to a player who came far, not to one who fell often.</summary>
    public const string FlagLifelineByDepth = "lifeline.by_depth";

    // The chances of the act in which a run's rift opens; factors on rift-scaled foes; and a guardian's health for every 1000 in its row.
    //                                                            act 1      2      3      4      5      6      7      8
    public static readonly IReadOnlyList<float> ActWeights         = [0,     30,    25,    20,    12,    8,     5,     0];
    public static readonly IReadOnlyList<float> LifelineActWeights = [0,     30,    35,    35,    0,     0,     0,     0];
    public static readonly IReadOnlyList<float> BandHp             = [0.64f, 0.73f, 0.91f, 1.00f, 1.27f, 1.25f, 1.36f, 1.41f];
    public static readonly IReadOnlyList<float> BandDamage         = [0.55f, 0.73f, 0.89f, 1.00f, 1.19f, 1.22f, 1.22f, 1.29f];
    public static readonly IReadOnlyList<float> GuardianBaseHp     = [540,   710,   830,   925,   1070,  1165,  1235,  1310];
    public static readonly IReadOnlyList<float> GuardianDamage     = [0.80f, 0.90f, 1.00f, 1.00f, 1.08f, 1.12f, 1.13f, 1.18f];

    private const float WeaponScaleBase = 0.74f;
    private const float WeaponScalePerLevel = 0.0095f;
    private const float MinWeaponScale = 0.8f;
    private const float MaxWeaponScale = 1.22f;

    public static float BandHpOf(int act) => BandHp.AtAct(act);
    public static float BandDamageOf(int act) => BandDamage.AtAct(act);
    public static float GuardianBaseHpOf(int act) => GuardianBaseHp.AtAct(act);
    public static float GuardianDamageOf(int act) => GuardianDamage.AtAct(act);

    /// <summary>The factor on a rift weapon's damage.</summary>
    public static float WeaponScale(int itemLevel) =>
        Maths.Clamp(WeaponScaleBase + WeaponScalePerLevel * itemLevel, MinWeaponScale, MaxWeaponScale);

    public static bool IsRiftBiome(string? biomeId) => ContentDB.Biomes.TryGet(biomeId, out var biome) && biome.IsRift;

    public static bool IsLifeline(string? biomeId) => ContentDB.Biomes.TryGet(biomeId, out var biome) && biome.IsRift && biome.Lifeline;

    public static bool IsRiftGuardian(BossDef? boss) => boss is { IsMiniBoss: true, IsSecret: false } && IsRiftBiome(boss.BiomeId);

    /// <summary>The text of the question at the portal. Of two heroes, one may fall and rise again.</summary>
    public static string QuestionKey(BiomeDef? rift, bool isForTwo) => rift is { Lifeline: true }
        ? isForTwo ? "ui.run.rift_body_lifeline_two" : "ui.run.rift_body_lifeline"
        : isForTwo ? "ui.run.rift_body_two" : "ui.run.rift_body";

    /// <summary>The profile's mark that a relic or weapon of a rift has been held once.</summary>
    public static string FlagFound(string id) => "rift.found." + id;

    /// <summary>The profile's mark of a rift that was ever entered.</summary>
    public static string FlagEntered(string biomeId) => "rift.entered." + biomeId;

    public static string FlagLifelineCleared(string biomeId) => "lifeline.cleared." + biomeId;

    public static string FlagLifelineFirstLoot(string biomeId) => "lifeline.first_loot." + biomeId;
}
