/*
 * Chooses the profile of a boss from its id, or from its biome where the id has no row. For copies
 * one of the static bases with the boss's own changes, or starts from the record's defaults, and
 * hands ids without a row to OfBiome, which returns a base or a recoloured copy. The id comes
 * first: osric keeps his bones in the frost biome, as his row doesn't look at biomeId. A base
 * returned without changes is the shared object itself, so nothing that belongs to a single fight
 * may be kept in a profile. Both switches match exact, case-sensitive strings.
 */
#nullable enable

using Veyldrift.Combat;

namespace Veyldrift.Bosses;

internal sealed partial record BossProfile
{
    /// <summary>
    /// Holds the record's defaults, such as PhysicalColor, proj.enemy_orb and a preferred range of
    /// 3. OfBiome falls back to it for a null biome or one without an arm, so a new biome works
    /// before it is given an arm, but its bosses then share this one look.
    /// </summary>
    private static readonly BossProfile s_Plain = new();

    /// <summary>
    /// SpawnFx isn't set, so poisonous bosses appear in the default fx.smoke unless their own row
    /// says otherwise, as old_gullet's does. Changes here reach each copy, except for what the copy
    /// sets itself: blightroot has its own colour and projectile, but still takes the poison, its 4
    /// seconds and both effects from here. StatusChance is for hits; the chance for a single bullet
    /// is PatternStatusChance, which stays at 0.12.
    /// </summary>
    private static readonly BossProfile s_Poisonous = new()
    {
        Element = Element.Poison, AttackColor = new(0.55f, 0.95f, 0.3f), ProjectileKey = "proj.poison",
        Status = StatusType.Poison, StatusDuration = 4, StatusChance = 0.45f, StatusPower = 1.5f,
        HazardFx = "fx.poison", BlastFx = "fx.poison",
    };

    /// <summary>
    /// BlastFx is left at fx.explosion, and glacier_golem sets fx.ice for itself. A copy keeps what
    /// it doesn't name: rift_veil turns the element to Arcane, yet still has Chill as its status
    /// and ice shards as its shots. In the same way, a copy that changed only Status would keep
    /// this chance, power and duration, and a power of 0.35 is far from the 2.5 that goes with
    /// Burn.
    /// </summary>
    private static readonly BossProfile s_Icy = new()
    {
        Element = Element.Ice, AttackColor = new(0.55f, 0.85f, 1), ProjectileKey = "proj.ice_shard",
        Status = StatusType.Chill, StatusDuration = 2.5f, StatusChance = 0.5f, StatusPower = 0.35f,
        HazardFx = "fx.ice", SpawnFx = "fx.ice",
    };

    /// <summary>
    /// BlastFx has the same value as the record's default, but written here it stays fx.explosion
    /// for fiery bosses if that default changes. The wastes copy swaps it for fx.dust. SpawnFx
    /// stays fx.smoke, except where stillborn, rift_searing_eye, necropolis and rift_wound set
    /// fx.shadow.
    /// </summary>
    private static readonly BossProfile s_Fiery = new()
    {
        Element = Element.Fire, AttackColor = new(1, 0.45f, 0.15f), ProjectileKey = "proj.fireball",
        Status = StatusType.Burn, StatusDuration = 3, StatusChance = 0.4f, StatusPower = 2.5f,
        HazardFx = "fx.fire", BlastFx = "fx.explosion",
    };

    /// <summary>
    /// No Status is named, so it has the enum's default value, while chance, power and duration
    /// keep the record's 0.3, 2 and 3. A copy that names a Status gets those numbers along with it
    /// unless it sets its own. The arms rift_rainbow and rift_astral turn the element to Arcane but
    /// keep proj.holy and fx.holy.
    /// </summary>
    private static readonly BossProfile s_Holy = new()
    {
        Element = Element.Holy, AttackColor = new(1, 0.82f, 0.45f), ProjectileKey = "proj.holy",
        HazardFx = "fx.holy", BlastFx = "fx.holy",
    };

    /// <summary>
    /// The only base that sets HazardFx, SpawnFx and BlastFx together, so a copy that changes just
    /// its colours keeps the shadow effects: vesk attacks in green, but with proj.shadow and
    /// fx.shadow. The chance of the curse is one in five, the lowest among the bases.
    /// </summary>
    private static readonly BossProfile s_Void = new()
    {
        Element = Element.Shadow, AttackColor = new(0.68f, 0.36f, 1), ProjectileKey = "proj.shadow",
        Status = StatusType.Curse, StatusDuration = 3, StatusChance = 0.2f, StatusPower = 0.2f,
        HazardFx = "fx.shadow", SpawnFx = "fx.shadow", BlastFx = "fx.shadow",
    };

    /// <summary>
    /// No boss has a row built on it: it is reached only through the stormspire biome. The few ids
    /// that For sends to OfBiome with changes of their own get them on top, so auriel in that biome
    /// is a copy with Floating set that keeps the shock and the lightning effects.
    /// </summary>
    private static readonly BossProfile s_Stormy = new()
    {
        Element = Element.Lightning, AttackColor = new(0.62f, 0.82f, 1), ProjectileKey = "proj.lightning",
        Status = StatusType.Shock, StatusDuration = 3, StatusChance = 0.3f, StatusPower = 0.25f,
        HazardFx = "fx.lightning", BlastFx = "fx.lightning",
    };

    /// <summary>
    /// Serves as both AttackColor and ShotColor of nhalgor, so that his blows and his bullets can't
    /// drift apart. He is the only boss here with a ShotColor. His rows in BossPatterns are written
    /// in Void, and a ShotColor takes the place of a pattern's own colour, so a new colour for his
    /// bullets belongs here and not there. His HazardFx, SpawnFx and BlastFx still come from
    /// s_Void.
    /// </summary>
    private static readonly Color s_EatenLight = new(1, 0.72f, 0.3f);

    /// <summary>A boss without a row of its own takes after its biome.</summary>
    public static BossProfile For(string? bossId, string? biomeId) => bossId switch
    {
        "osric" => new()
        {
            AttackColor = new(0.92f, 0.86f, 0.7f), ProjectileKey = "proj.bone",
            BlastFx = "fx.explosion_small", PreferredRange = 2.6f,
            SummonCandidates = ["skelet", "skeleton", "tiny_zombie", "zombie"],
            SpriteFallbacks = ["boss.skeleton_king", "enemy.skeleton_king", "enemy.skelet"],
        },
        "rotfather" => s_Poisonous with
        {
            PreferredRange = 2.8f, JumpHeight = 2,
            SummonCandidates = ["tiny_slug", "slug", "larva"],
            SpriteFallbacks = ["boss.big_zombie", "enemy.big_zombie"],
            FallbackTint = new(0.8f, 1, 0.7f),
        },
        "blightroot" => s_Poisonous with
        {
            ProjectileKey = "proj.spore", AttackColor = new(0.62f, 0.9f, 0.32f), Rooted = true, PreferredRange = 0,
            LaserWidth = 0.65f,
            SummonCandidates = ["small_mushroom", "normal_mushroom", "smallmushroom", "mushroom"],
            SpriteFallbacks = ["boss.forest_guardian", "enemy.forest_guardian", "boss.ent", "enemy.ent"],
        },
        "pale_widow" => s_Icy with
        {
            PreferredRange = 4.6f, Floating = true, BaseAlpha = 0.84f,
            SummonCandidates = ["spirit", "qo_spirit", "wraith", "spirit_blue"],
            SpriteFallbacks = ["boss.giant_spirit", "enemy.qo.giant_spirit", "enemy.giant_spirit"],
            FallbackTint = new(0.75f, 0.9f, 1),
        },
        "vharzul" => s_Fiery with
        {
            PreferredRange = 2.8f, LightIntensity = 1.35f,
            SummonCandidates = ["imp", "chort"],
            SpriteFallbacks = ["boss.big_demon", "enemy.big_demon"],
        },
        "caedric" => s_Holy with
        {
            PreferredRange = 2.4f, ShieldSeconds = 6.5f, LaserWidth = 0.6f,
            SummonCandidates = ["archer", "noxwell_archer", "knight_archer"],
            SpriteFallbacks = ["boss.large_elite_knight", "enemy.large_elite_knight", "enemy.elite_knight"],
        },
        // Violet would be lost in his hall: he glows with all the light that he has eaten.
        "nhalgor" => s_Void with
        {
            AttackColor = s_EatenLight, ShotColor = s_EatenLight,
            PreferredRange = 4.2f, HazardDuration = 8, JumpHeight = 9, JumpAirTime = 1.6f, LightIntensity = 1.3f,
            SummonCandidates = ["angel", "fallen_seraph", "eye", "spirit"],
            SpriteFallbacks = ["boss.dragon", "boss.dragon_green", "enemy.qo.dragon_green", "enemy.dragon_green"],
            FallbackTint = new(0.72f, 0.48f, 1),
        },
        "veyl_reaper" => s_Void with
        {
            Floating = true, BaseAlpha = 0.94f, PreferredRange = 2.2f, AttackColor = new(0.55f, 0.95f, 1),
            HazardDuration = 5, LaserWidth = 0.6f, LightIntensity = 1.3f,
            SummonCandidates = ["veyl_wraith"],
            SpriteFallbacks = ["boss.tithe_taker", "boss.skeleton_king"],
            FallbackTint = new(0.55f, 0.6f, 0.75f),
        },
        "vesk" => s_Void with
        {
            AttackColor = new(0.5f, 1, 0.6f), PreferredRange = 4.8f,
            SummonCandidates = ["skelet", "skeleton", "tiny_zombie", "zombie"],
            SpriteFallbacks = ["enemy.necromancer"],
            FallbackTint = new(0.72f, 1, 0.8f),
        },
        "sump_mother" => s_Poisonous with
        {
            PreferredRange = 2.5f, JumpHeight = 2.6f, JumpAirTime = 0.8f,
            SummonCandidates = ["tiny_slug", "slug", "slime", "muddy"],
            SpriteFallbacks = ["boss.king_slime", "enemy.king_slime", "enemy.slime_king", "enemy.swampy"],
            FallbackTint = new(0.65f, 0.9f, 0.4f),
        },
        "gnarl" => new()
        {
            AttackColor = new(0.85f, 0.66f, 0.42f), ProjectileKey = "proj.enemy_big", BlastFx = "fx.dust",
            PreferredRange = 2.2f,
            SummonCandidates = ["gnoll_scout", "gnollscout", "wolf", "bandit"],
            SpriteFallbacks = ["boss.troll", "enemy.troll"],
        },
        "glacier_golem" => s_Icy with
        {
            BlastFx = "fx.ice", PreferredRange = 2.2f, ShieldFraction = 0.3f,
            SummonCandidates = ["ice_zombie", "skelet"],
            SpriteFallbacks = ["boss.golem", "enemy.golem"],
            FallbackTint = new(0.7f, 0.9f, 1),
        },
        "furnace_brute" => s_Fiery with
        {
            PreferredRange = 2.2f,
            SummonCandidates = ["imp"],
            SpriteFallbacks = ["boss.ogre", "enemy.ogre"],
            FallbackTint = new(1, 0.78f, 0.62f),
        },
        "headsman" => new()
        {
            ProjectileKey = "proj.throwing_axe", AttackColor = new(0.9f, 0.18f, 0.2f), PreferredRange = 2.2f,
            Status = StatusType.Bleed, StatusChance = 0.5f, StatusPower = 2, StatusDuration = 4,
            SummonCandidates = ["thief", "knight"],
            SpriteFallbacks = ["boss.executioner", "enemy.executioner"],
            FallbackTint = new(0.92f, 0.78f, 0.78f),
        },
        "old_gullet" => s_Poisonous with
        {
            SpawnFx = "fx.dust", PreferredRange = 2.6f, JumpHeight = 2.6f, JumpAirTime = 0.8f, HazardDuration = 5,
            SummonCandidates = ["plague_rat"],
            SpriteFallbacks = ["boss.qo.giant_frog"],
            FallbackTint = new(0.42f, 0.25f, 0.31f),
        },
        "unblinking" => s_Holy with
        {
            SpawnFx = "fx.shadow", PreferredRange = 4.4f, LaserWidth = 0.5f,
            SpriteFallbacks = ["boss.qo.demon_cyclop"],
            FallbackTint = new(0.35f, 0.29f, 0.47f),
        },
        "stillborn" => s_Fiery with
        {
            SpawnFx = "fx.shadow", PreferredRange = 2.6f, LightIntensity = 1.2f,
            SummonCandidates = ["ember_spirit"],
            SpriteFallbacks = ["enemy.necromancer"],
            FallbackTint = new(0.35f, 0.3f, 0.3f),
        },
        "mother_hush" => s_Void with
        {
            PreferredRange = 4.6f, Floating = true, BaseAlpha = 0.88f, HazardDuration = 6,
            SummonCandidates = ["ice_bat"],
            SpriteFallbacks = ["boss.qo.giant_spirit"],
            FallbackTint = new(0.55f, 0.45f, 0.8f),
        },
        "tithe_taker" => new()
        {
            AttackColor = new(0.9f, 0.18f, 0.2f), ProjectileKey = "proj.throwing_axe",
            BlastFx = "fx.slash_big", SpawnFx = "fx.shadow", Status = StatusType.Bleed, StatusDuration = 4,
            StatusChance = 0.5f, StatusPower = 2, PreferredRange = 2.6f, Floating = true, BaseAlpha = 0.95f,
            SummonCandidates = ["veyl_wraith"],
            SpriteFallbacks = ["boss.skeleton_king"],
            FallbackTint = new(0.4f, 0.32f, 0.36f),
        },
        "rift_mirrorborn" => s_Icy with
        {
            Element = Element.Arcane, AttackColor = new(0.7f, 0.95f, 1), ProjectileKey = "proj.ice_shard",
            SpawnFx = "fx.ice", BaseAlpha = 0.85f, PreferredRange = 3.5f,
            SummonCandidates = ["rift_reflection"],
            SpriteFallbacks = ["enemy.elf_m"],
            FallbackTint = new(0.78f, 0.94f, 1),
        },
        "rift_weeping_maw" => s_Poisonous with
        {
            HazardDuration = 7, AttackColor = new(1, 0.45f, 0.6f),
            SummonCandidates = ["rift_weepcap", "rift_rootgnawer"],
            SpriteFallbacks = ["boss.qo.giant_slime2"],
            FallbackTint = new(1, 0.69f, 0.78f),
        },
        "rift_searing_eye" => s_Fiery with
        {
            SpawnFx = "fx.shadow", AttackColor = new(1, 0.3f, 0.6f), LaserWidth = 0.7f, JumpHeight = 2.4f,
            SummonCandidates = ["rift_wound_imp"],
            SpriteFallbacks = ["enemy.qo.cyclope2", "enemy.qo.cyclope", "boss.qo.demon_cyclop"],
            FallbackTint = new(1, 0.62f, 0.82f),
        },
        "hoard_wyrm" => s_Icy with { Floating = true, PreferredRange = 3.8f, LightIntensity = 1.2f },
        "ll_star_eater" => OfBiome(biomeId) with { Floating = true, BaseAlpha = 0.92f },
        "auriel" => OfBiome(biomeId) with { Floating = true },
        "bog_king" => OfBiome(biomeId) with { LandsFlat = true },
        _ => OfBiome(biomeId),
    };

    /// <summary>
    /// Null, like a biome without an arm, gives s_Plain. None of these profiles names
    /// SummonCandidates or SpriteFallbacks, so without a valid wish BossSummons turns to the
    /// enemies of the biome. The Element chosen here also decides which generic pattern a boss
    /// shares, since BossPatterns builds the id from it: bosses of rift_veil and rift_rainbow both
    /// use boss_generic_Arcane, and whichever asks first gives it both colour and projectile,
    /// proj.ice_shard or proj.holy, until ResetStatics. Moving a biome to another element can
    /// therefore change its shots too.
    /// </summary>
    private static BossProfile OfBiome(string? biomeId) => biomeId switch
    {
        "sewers" or "wood"   => s_Poisonous,
        "trench"             => s_Poisonous with { AttackColor = new(0.4f, 0.85f, 0.95f) },
        "rift_flesh"         => s_Poisonous with { AttackColor = new(1, 0.45f, 0.6f) },
        "frost"              => s_Icy,
        "rift_veil"          => s_Icy with { Element = Element.Arcane, AttackColor = new(0.7f, 0.95f, 1) },
        "cinder"             => s_Fiery,
        "wastes"             => s_Fiery with { BlastFx = "fx.dust", AttackColor = new(1, 0.72f, 0.32f) },
        "necropolis"         => s_Fiery with { SpawnFx = "fx.shadow", AttackColor = new(1, 0.55f, 0.35f) },
        "rift_wound"         => s_Fiery with { SpawnFx = "fx.shadow", AttackColor = new(1, 0.3f, 0.6f) },
        "citadel"            => s_Holy,
        "rift_gilded"        => s_Holy with { AttackColor = new(1, 0.82f, 0.34f) },
        "rift_rainbow"       => s_Holy with { Element = Element.Arcane, AttackColor = new(1, 0.62f, 0.9f) },
        "rift_astral"        => s_Holy with { Element = Element.Arcane, AttackColor = new(0.62f, 0.8f, 1) },
        "crypts" or "hollow" => s_Void,
        "stormspire"         => s_Stormy,
        _                    => s_Plain,
    };
}
