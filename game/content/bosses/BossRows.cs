/*
 * Fills the boss table in two stages. Register first adds a row of stats for each boss, then runs
 * the steps that give those rows their fights. Lord builds and stores the basic row, and Mini,
 * Secret and Guard each take the row returned by the layer below and overwrite what differs.
 * Fight, Phase, LatePhase and Attack turn compact calls into phases, attacks and text keys on a
 * row that is already there. The table is therefore the shared state, and a row has to exist
 * before its fight is attached.
 */
#nullable enable

using Veyldrift.Localization;

namespace Veyldrift.Data;

/// <summary>Every boss's body and rewards. How each fights, and what it says, follows in the files beside this one.</summary>
internal static partial class BossRows
{
    private const string BossMusic = "music.boss";
    private const uint NoTint = 0xFFFFFF;
    /// <summary>
    /// Stands in for the line of a phase that has nothing to say. Fight still gives such a phase
    /// its EnterLineKey and hands the null to Loc.AddDefault.
    /// </summary>
    private const string? NoLine = null;

    public static void Register()
    {
        // Rows come before fights, because Fight gets its boss from the table by id. A new group
        // of bosses needs its rows added above the first fight step.
        RegisterBosses();
        RegisterSecretMinis();
        RegisterGuardians();
        RegisterReaper();
        AddLordFights();
        AddMiniBossFights();
        AddSecretFights();
        AddGuardianFights();
        AddReaperFight();
    }

    /// <summary>
    /// The biome column has to name a row of the biome table, or be null for a boss that belongs to
    /// no biome; ContentCheck.CheckBoss reports an unknown id. The order of the arguments is that
    /// of the header, so hp, scale and radius are easy to swap unnoticed.
    /// </summary>
    private static void RegisterBosses()
    {
        //   id                   biome           hp  scale  radius  xp  gems sprites                     light     tint
        Lord("osric",             "crypts",     1100, 1.25f, 0.80f, 220,   6, "boss.skeleton_king",       0x9FD0FF, NoTint);
        Lord("rotfather",         "sewers",     1250, 2.20f, 0.90f, 220,   6, "enemy.big_zombie",         0x9FE06A, NoTint);
        Lord("blightroot",        "wood",       1500, 1.60f, 0.90f, 260,   7, "enemy.ent",                0x8FFF7A, NoTint);
        Lord("pale_widow",        "frost",      1450, 1.40f, 0.80f, 260,   7, "boss.qo.giant_spirit",     0xBFE8FF, NoTint);
        Lord("vharzul",           "cinder",     1800, 2.20f, 1.00f, 300,   8, "enemy.big_demon",          0xFF7A30, NoTint);
        Lord("caedric",           "citadel",    1750, 1.90f, 0.90f, 300,   8, "boss.caedric",             0xFFE0A0, NoTint);
        // The last argument replaces BossMusic, which the other lords here get by default.
        Lord("nhalgor",           "hollow",     2850, 1.35f, 1.00f, 520,  16, "boss.qo.tengu_red",        0xFFB45A, NoTint,
            "music.boss_final");
        Lord("drowned_maw",       "mire",       2100, 1.40f, 1.00f, 340,   9, "boss.qo.squid_green",      0x60E0C0, NoTint);
        Lord("auriel",            "cathedral",  2050, 1.35f, 0.90f, 340,   9, "boss.qo.tengu_blue",       0xFFE9A0, NoTint);
        Lord("pyre_colossus",     "reach",      2350, 1.50f, 1.00f, 400,  11, "boss.qo.giant_flam",       0xFF5A20, NoTint);
        Lord("rose_queen",        "garden",     2300, 2.10f, 0.90f, 400,  11, "enemy.queen",              0xFF5080, NoTint);
        // A mini without a music argument ends up with a null MusicKey, not with the lords' music.
        Mini("vesk",              "crypts",      420, 1.80f, 0.50f,  90,   2, "boss.vesk",                0x7CFFB0, NoTint);
        Mini("sump_mother",       "sewers",      480, 1.10f, 0.70f,  90,   2, "boss.king_slime",          0x9FE06A, NoTint);
        Mini("gnarl",             "wood",        560, 1.50f, 0.60f, 100,   2, "enemy.troll",              0x9FFF90, NoTint);
        Mini("glacier_golem",     "frost",       620, 1.50f, 0.60f, 100,   2, "boss.glacier_golem",       0xBFE6FF, NoTint);
        Mini("furnace_brute",     "cinder",      700, 1.60f, 0.70f, 110,   3, "boss.furnace_brute",       0xFF8A40, NoTint);
        Mini("headsman",          "citadel",     680, 1.70f, 0.60f, 110,   3, "enemy.executioner",        0xFFB0A0, NoTint);
        Mini("bog_king",          "mire",        780, 1.10f, 0.70f, 120,   3, "boss.qo.giant_frog",       0x70E0A0, NoTint);
        Mini("penitent_king",     "cathedral",   760, 1.80f, 0.60f, 120,   3, "enemy.king",               0xFFE9A0, NoTint);
        Mini("slag_watcher",      "reach",       900, 1.10f, 0.70f, 130,   4, "boss.qo.demon_cyclop",     0xFF6A30, NoTint);
        Mini("sap_colossus",      "garden",      880, 1.10f, 0.70f, 130,   4, "boss.qo.giant_slime2",     0xFF80A0, NoTint);
        Lord("zahrak",            "wastes",     2450, 2.00f, 1.00f, 430,  12, "boss.zahrak",              0xFFB040, 0xFFF0D8);
        Lord("velkas",            "stormspire", 2450, 2.10f, 0.90f, 430,  12, "enemy.high_elf_m",         0xA0C8FF, 0xD8E4FF);
        Lord("abyssal_matriarch", "trench",     2600, 1.50f, 1.00f, 470,  13, "boss.qo.squid_red",        0xFF5070, NoTint);
        Lord("malgrave",          "necropolis", 2650, 2.10f, 0.95f, 470,  13, "enemy.mountain_king",      0xFF8040, 0xE8DCD4);
        Mini("gnoll_warlord",     "wastes",      960, 1.80f, 0.70f, 140,   4, "enemy.gnoll_overseer",     0xFFC060, NoTint);
        Mini("storm_warden",      "stormspire",  980, 2.20f, 0.70f, 140,   4, "boss.storm_warden",        0x90C0FF, 0xD8E8FF);
        Mini("abyssal_ooze",      "trench",     1020, 1.15f, 0.70f, 150,   4, "boss.qo.giant_slime",      0x60A0FF, 0xA8C8FF);
        Mini("bone_warden",       "necropolis", 1040, 2.40f, 0.70f, 150,   4, "boss.bone_warden",         0xFFB080, 0xE8DCD0);
        // This mini and the next have no biome, and they name their music because Mini's default
        // is null.
        Mini("hoard_wyrm",        null,         1400, 1.50f, 1.10f, 100,   2, "boss.qo.dragon_blue_head", 0x8FD8FF, NoTint,
            "music.miniboss");
        Mini("mirror_shade",      null,          900, 1.60f, 0.50f, 130,   4, "@hero",                    0xB48CFF, 0x7A68A2,
            "music.miniboss");
    }

    /// <summary>Only templates: what is fought is the copy that <see cref="SecretMinis.Build"/> scales to the act.</summary>
    private static void RegisterSecretMinis()
    {
        //     id             acts      hp  scale  radius sprites                  light     tint
        Secret("old_gullet",  (2, 4),  960, 1.15f, 0.70f, "boss.qo.giant_frog2",   0xB8FF60, 0xA07088);
        // Health is a share of 1000 here, not the health fought: Build multiplies it by the act's
        // base. In act 2 that gives 850 * 980 / 1000 = 833.
        Secret("unblinking",  (2, 5),  980, 1.10f, 0.70f, "boss.qo.demon_cyclop2", 0xFFD36A, 0x8A7AB4);
        Secret("stillborn",   (3, 6), 1000, 1.70f, 0.60f, "boss.stillborn",        0xFF8A3A, NoTint);
        Secret("mother_hush", (4, 8), 1020, 1.75f, 0.55f, "boss.mother_hush",      0xB48CFF, NoTint);
        // Acts 7 and 8 have just mother_hush and tithe_taker, and act 2 just old_gullet and
        // unblinking. Shortening one of those ranges at that end leaves a single hunter, which
        // CheckSecretMinis reports.
        Secret("tithe_taker", (5, 8), 1040, 1.80f, 0.60f, "boss.tithe_taker",      0xFF4058, NoTint);
    }

    /// <summary>
    /// The second column becomes BiomeId, and that rift's MiniBossId has to name the guardian in
    /// return, or CheckRift reports the pair. Gold is given for each row because it replaces the 30
    /// to 60 that Mini sets.
    /// </summary>
    private static void RegisterGuardians()
    {
        //    id                  rift              hp  scale  radius  xp  gold        sprites                   light     tint
        Guard("rift_mirrorborn",  "rift_veil",    1000, 2.00f, 0.55f, 200, (60, 110),  "@hero",                  0x9FF6FF, 0xD8F6FF);
        Guard("rift_searing_eye", "rift_wound",   1050, 2.60f, 0.75f, 210, (60, 110),  "boss.rift_searing_eye",  0xFF3070, 0xFFE0EC);
        Guard("rift_weeping_maw", "rift_flesh",   1100, 1.15f, 0.80f, 220, (60, 110),  "boss.qo.giant_bamboo2",  0xFF6090, NoTint);
        Guard("rift_grand_teddy", "rift_rainbow", 1080, 3.40f, 0.80f, 215, (70, 130),  "boss.rift_grand_teddy",  0xFF9AD8, NoTint);
        Guard("ll_star_eater",    "rift_astral",  1000, 2.10f, 0.70f, 200, (60, 110),  "boss.ll_star_eater",     0x90B8FF, 0xC8DCFF);
        Guard("ll_hoardmaw",      "rift_gilded",  1000, 3.30f, 0.85f, 200, (140, 240), "boss.ll_hoardmaw",       0xFFC850, 0xFFE8A0);
    }

    private static void RegisterReaper()
    {
        // Lord returns the row it has added, so the assignments below change the table's entry:
        // contact damage 10 becomes 14, gold 90 to 160 becomes 240 to 380, and the Rare drop
        // becomes Legendary.
        var reaper = Lord("veyl_reaper", null, 4200, 2.4f, 0.6f, 600, 20, "boss.reaper", 0x7FE0FF, NoTint, "music.boss_reaper");
        reaper.ContactDamage = 14f;
        reaper.DamageScale = 1.45f;
        reaper.ExtraAggression = 0.22f;
        reaper.Gold = (240, 380);
        reaper.GuaranteedDrop = Rarity.Legendary;
    }

    /// <summary>
    /// The base of every kind of boss. The values set here without a parameter (contact damage,
    /// gold, guaranteed drop) are those of a lord, so changing them leaves minis alone, since Mini
    /// overwrites all three.
    /// </summary>
    private static BossDef Lord(
        string id, string? biome, float hp, float scale, float radius, int xp, int gems, string sprites, uint light, uint tint,
        string? music = BossMusic) =>
        ContentDB.Bosses.Add(new()
        {
            Id = id,
            BiomeId = biome,
            Health = hp,
            Scale = scale,
            ColliderRadius = radius,
            Xp = xp,
            Gems = gems,
            SpriteSet = sprites,
            LightColor = Color.FromRgb(light),
            Tint = Color.FromRgb(tint),
            MusicKey = music,
            ContactDamage = 10f,
            Gold = (90, 160),
            GuaranteedDrop = Rarity.Rare,
        });

    /// <summary>
    /// Passes its music on even when it is null; leaving the argument out would let Lord's default
    /// of BossMusic apply.
    /// </summary>
    private static BossDef Mini(
        string id, string? biome, float hp, float scale, float radius, int xp, int gems, string sprites, uint light, uint tint,
        string? music = null)
    {
        var boss = Lord(id, biome, hp, scale, radius, xp, gems, sprites, light, tint, music);
        boss.IsMiniBoss = true;
        boss.ContactDamage = 8f;
        boss.Gold = (30, 60);
        boss.GuaranteedDrop = Rarity.Uncommon;
        return boss;
    }

    /// <summary>
    /// Secrets roam, so the biome is null, as CheckSecretMini demands. The acts are the first and
    /// last in which it may hunt, both included.
    /// </summary>
    private static void Secret(string id, (int, int) acts, float hp, float scale, float radius, string sprites, uint light, uint tint)
    {
        // The xp and gems given here never reach a fight built by SecretMinis.Build, which takes
        // both from its tables for the act.
        var boss = Mini(id, null, hp, scale, radius, xp: 150, gems: 4, sprites, light, tint, "music.secret_mini");
        boss.IsSecret = true;
        boss.SecretActs = acts;
    }

    /// <summary>
    /// A guardian stays a mini-boss with Mini's contact damage of 8 and Uncommon drop; only the
    /// music, gems and gold are its own.
    /// </summary>
    private static void Guard(
        string id, string rift, float hp, float scale, float radius, int xp, (int, int) gold, string sprites, uint light, uint tint) =>
        Mini(id, rift, hp, scale, radius, xp, gems: 5, sprites, light, tint, BossMusic).Gold = gold;

    /// <summary>
    /// The order of the phases matters: the position becomes part of the text key, and only phases
    /// from index 2 on may be limited to later acts.
    /// </summary>
    private static void Fight(string id, string name, string title, string intro, params (BossPhaseDef Phase, string? Line)[] phases)
    {
        var boss = ContentDB.Bosses.Text(id, name);
        Loc.AddDefault(boss.TitleKey, title);
        Loc.AddDefault(boss.IntroKey, intro);

        // The keyed phases go into a new array, and "with" copies each phase, so those passed in
        // keep their values.
        var keyed = new BossPhaseDef[phases.Length];
        for (int i = 0; i < phases.Length; i++)
        {
            // The key can only be made here, where both the boss and the index are known. The
            // first phase gets "phase0", so inserting a phase shifts the keys of those after it.
            keyed[i] = phases[i].Phase with { EnterLineKey = boss.TextKey($"phase{i}") };
            Loc.AddDefault(keyed[i].EnterLineKey, phases[i].Line);
        }

        boss.Phases = keyed;
    }

    /// <summary>
    /// Act 0 means no limit: the phase passes Build's test MinAct &lt;= act in every act. Bosses
    /// that are not secret must use this form, or CheckNoPhaseIsGated reports them.
    /// </summary>
    private static (BossPhaseDef, string?) Phase(
        float health, float pause, float speed, uint tint, string? line, params BossAttackDef[] attacks) =>
        LatePhase(act: 0, health, pause, speed, tint, line, attacks);

    /// <summary>A phase that the boss has only from the given act on.</summary>
    private static (BossPhaseDef, string?) LatePhase(
        int act, float health, float pause, float speed, uint tint, string? line, params BossAttackDef[] attacks)
    {
        // MinAct takes effect when SecretMinis.Build copies the phases. With 5, the phase is left
        // out of the copy for act 4 and kept in that for act 5.
        var phase = new BossPhaseDef
        {
            MinAct = act,
            HealthThreshold = health,
            AttackInterval = pause,
            MoveSpeed = speed,
            Tint = Color.FromRgb(tint),
            Attacks = attacks,
        };
        // The line travels beside the phase, which itself holds only a key, until Fight can
        // register it as that key's text.
        return (phase, line);
    }

    /// <summary>
    /// For secret mini-bosses, SecretMinis.Raw scales damage above 4 by act: 10 becomes 8.8 in act
    /// 2 and 11.8 in act 8, while the default of 2 stays. Pattern and summon ids are checked
    /// against their tables by CheckBoss, where null counts as no reference.
    /// </summary>
    internal static BossAttackDef Attack(
        BossAttackKind kind, float weight, int count = 1, float damage = 2f, float telegraph = 0.6f, float radius = 2f, float speed = 10f,
        float recovery = 0.8f, string? pattern = null, string? summon = null) => new()
    {
        Kind = kind,
        Weight = weight,
        Count = count,
        Damage = damage,
        Telegraph = telegraph,
        Radius = radius,
        Speed = speed,
        Recovery = recovery,
        PatternId = pattern,
        SummonId = summon,
    };
}
