/*
 * Fills ContentDB.Items with the armour and jewellery that belong to no set, one row per item. The
 * builders Base, Unique, Relic and Rift each fix the rarity, drop weight and effect key of their
 * kind, and Unique and Relic share Legendary. Register adds every row first and only then attaches
 * names and icons by id. How an item is obtained follows from its fields: a positive DropWeight
 * lets it be rolled, 0 leaves it to be granted, and ExclusiveTo ties it to one rift biome.
 */
#nullable enable

using Veyldrift.Stats;
using static Veyldrift.Data.GearSlot;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

/// <summary>All gear but the pieces of sets. Loot rolls walk the table in this order.</summary>
internal static partial class ItemRows
{
    /// <summary>
    /// A tenth of the 1f that base items keep by default. The 20 uniques weigh 2 together against
    /// 24 for the 24 base items, before any limit by slot, class or level.
    /// </summary>
    private const float UniqueDropWeight = 0.1f;

    /// <summary>
    /// Each call adds the rows again, so it is meant to run once.
    /// </summary>
    public static void Register()
    {
        // The five calls that add rows also set the table order that loot rolls walk, so swapping
        // them or inserting a row in the middle can change what a given roll lands on.
        RegisterBaseItems();
        RegisterUniques();
        RegisterSecretRelics();
        RegisterFixedItems();
        RegisterRiftRelics();
        // Has to stay last, because it looks up by id the items added above.
        AddIconsAndTexts();
    }

    /// <summary>
    /// The ordinary gear, open to every class. Each slot has at least one row at level 1, so a slot
    /// is never without a candidate at the lowest item level. Higher rows don't replace lower ones:
    /// the level is a minimum, and a hood from level 1 stays eligible beside a great_helm from 22.
    /// </summary>
    private static void RegisterBaseItems()
    {
        //   id                slot    level
        Base("hood",           Helm,      1, Flat(MaxShield, 4));
        Base("leather_cap",    Helm,      1, Flat(MaxShield, 5), Flat(MaxHealth, 3));
        Base("bascinet",       Helm,      8, Flat(MaxShield, 8), Flat(MaxHealth, 5));
        // Shares and chances are written as fractions, so 0.015f is 1.5% damage reduction, while
        // shield and health are whole points.
        Base("barbute",        Helm,     14, Flat(MaxShield, 10), Flat(DamageReduction, 0.015f));
        Base("great_helm",     Helm,     22, Flat(MaxShield, 14), Flat(DamageReduction, 0.025f));
        Base("padded_coat",    Armor,     1, Flat(MaxHealth, 10));
        Base("chain_shirt",    Armor,     6, Flat(MaxHealth, 15), Flat(DamageReduction, 0.02f));
        Base("acolyte_robe",   Armor,     6, Flat(MaxHealth, 8), Flat(MaxEnergy, 20));
        Base("brigandine",     Armor,    14, Flat(MaxHealth, 20), Flat(DamageReduction, 0.03f));
        Base("plate_cuirass",  Armor,    22, Flat(MaxHealth, 28), Flat(DamageReduction, 0.04f));
        // Pct takes a fraction too: 0.03f is +3% attack speed.
        Base("wraps",          Gloves,    1, Pct(AttackSpeed, 0.03f));
        Base("leather_gloves", Gloves,    6, Pct(AttackSpeed, 0.04f), Flat(MaxShield, 3));
        Base("gauntlets",      Gloves,   14, Pct(Damage, 0.04f), Flat(MaxShield, 5));
        Base("war_gauntlets",  Gloves,   22, Pct(Damage, 0.06f), Flat(CritChance, 0.02f));
        Base("sandals",        Boots,     1, Flat(MoveSpeed, 0.1f));
        Base("leather_boots",  Boots,     6, Flat(MoveSpeed, 0.15f), Flat(MaxShield, 3));
        Base("greaves",        Boots,    14, Flat(MoveSpeed, 0.15f), Flat(MaxHealth, 8));
        Base("warboots",       Boots,    22, Flat(MoveSpeed, 0.2f), Flat(DamageReduction, 0.02f));
        Base("copper_ring",    Ring,      1, Flat(CritChance, 0.015f));
        Base("silver_ring",    Ring,      8, Flat(CritChance, 0.02f), Pct(GoldFind, 0.05f));
        Base("signet",         Ring,     18, Pct(Damage, 0.04f));
        Base("charm",          Amulet,    1, Flat(MaxEnergy, 10));
        Base("pendant",        Amulet,    8, Pct(SkillDamage, 0.05f));
        Base("reliquary",      Amulet,   18, Pct(SkillDamage, 0.06f), Flat(CooldownReduction, 0.02f));
    }

    /// <summary>
    /// Class-bound uniques come first, then those with a null class, which anyone may wear. The id
    /// must begin with "u_", because Unique cuts off its first two characters unchecked to build
    /// the effect key: "u_galeheart" becomes "unique.galeheart". Renaming an id therefore also
    /// changes which effect it asks for.
    /// </summary>
    private static void RegisterUniques()
    {
        //     id                      slot    class        level
        Unique("u_hearthguard_aegis",  Armor,  "knight",      10, Flat(MaxShield, 30), Flat(MaxHealth, 20));
        Unique("u_saints_ember",       Amulet, "knight",      20, Pct(HolyDamage, 0.25f), Flat(MaxHealth, 15));
        Unique("u_galeheart",          Boots,  "ranger",       8, Flat(MoveSpeed, 0.4f));
        Unique("u_huntsmans_mark",     Ring,   "ranger",      16, Flat(CritChance, 0.06f));
        Unique("u_phoenix_cinder",     Amulet, "witch",       14, Pct(FireDamage, 0.25f));
        Unique("u_frostfang_circlet",  Helm,   "witch",       12, Pct(IceDamage, 0.2f), Flat(MaxShield, 15));
        Unique("u_stormcallers_eye",   Ring,   "witch",       18, Pct(LightningDamage, 0.25f));
        Unique("u_widows_kiss",        Gloves, "stalker",     10, Pct(PoisonDamage, 0.2f), Flat(StatusChance, 0.06f));
        Unique("u_cloak_of_shades",    Armor,  "stalker",     18, Flat(DodgeChance, 0.08f), Flat(MaxHealth, 15));
        Unique("u_cleaver_of_kings",   Gloves, "berserker",   18, Pct(BossDamage, 0.2f), Flat(CritDamage, 0.25f));
        Unique("u_titans_grip",        Gloves, "berserker",   10, Pct(AreaSize, 0.25f), Pct(Knockback, 0.4f));
        Unique("u_rotting_censer",     Amulet, "plague",      12, Pct(PoisonDamage, 0.25f));
        Unique("u_pied_piper",         Ring,   "plague",      14, Pct(SkillDamage, 0.15f));
        Unique("u_philosophers_vial",  Armor,  "plague",      18, Pct(PotionPower, 0.4f), Flat(MaxHealth, 20));
        // From here on classId is null, so every class can wear these.
        Unique("u_ember_heart",        Amulet, null,          16, Flat(MaxHealth, 25), Pct(FireDamage, 0.1f));
        Unique("u_veyl_eater",         Ring,   null,          20, Pct(ShadowDamage, 0.2f), Flat(Lifesteal, 0.02f));
        Unique("u_wardens_lantern",    Helm,   null,           8, Pct(LightRadius, 0.5f), Pct(MagicFind, 0.15f));
        Unique("u_hollow_crown_band",  Ring,   null,          24, Pct(Damage, 0.12f), Flat(CooldownReduction, 0.06f));
        Unique("u_gravediggers_spade", Boots,  null,           6, Pct(GoldFind, 0.3f), Flat(MoveSpeed, 0.15f));
        Unique("u_mimics_tongue",      Gloves, null,          10, Pct(MagicFind, 0.2f), Flat(Luck, 2));
    }

    /// <summary>Loot finds a secret mini-boss's relic by its id, which starts with the boss's.</summary>
    private static void RegisterSecretRelics()
    {
        // The effect is spelled out because it can't be derived from an id without "u_". Relic
        // sets the drop weight to 0, so ordinary rolls never give these.
        Relic("old_gullet_hide",    Armor,  "berserker",  9, "unique.gorefeast",
              Flat(MaxHealth, 30), Flat(Thorns, 6));
        Relic("unblinking_hood",    Helm,   "ranger",     9, "unique.windpiercer",
              Flat(ProjectileSpeed, 0.15f), Flat(CritChance, 0.05f), Flat(LightRadius, 0.25f));
        Relic("stillborn_oath",     Ring,   "knight",    17, "unique.oathkeeper",
              Flat(FireDamage, 0.2f), Flat(MaxShield, 20));
        // Runs the same effect as the unique u_wardens_lantern, whose key is derived from its id.
        // A change to that effect reaches both items, though their slots and stats differ.
        Relic("mother_hush_candle", Amulet, null,        25, "unique.wardens_lantern",
              Flat(MaxHealth, 20), Flat(LightRadius, 0.3f), Flat(DamageReduction, 0.04f));
        Relic("tithe_taker_grasp",  Gloves, "stalker",   33, "unique.nightfang",
              Flat(CritChance, 0.06f), Flat(CritDamage, 0.25f), Flat(BossDamage, 0.1f));
    }

    /// <summary>
    /// A granted item whose copies are all alike: FixedRarity holds it at Epic, FixedAffixes
    /// replaces rolled affixes, and a weight of 0 keeps it out of the rolls. It has no ClassId, so
    /// any class may wear it, and no UniqueKey, so it gives stats alone. With the implicit 22
    /// health and 3% damage reduction, each copy also carries the three affixes at exactly these
    /// values.
    /// </summary>
    private static void RegisterFixedItems() =>
        ContentDB.Items.Add(new()
        {
            Id = "starter_emberwrought",
            Slot = Armor,
            Rarity = Rarity.Epic,
            FixedRarity = true,
            MinItemLevel = 10,
            DropWeight = 0f,
            Implicit = [Flat(MaxHealth, 22), Flat(DamageReduction, 0.03f)],
            FixedAffixes = [new("shield", 11), new("regen", 0.5f), new("energy", 20)],
        });

    /// <summary>
    /// Each relic names the rift that holds it and the effect it runs. The effect key is written
    /// out in full, since it doesn't follow from the id: rift_veil_helm runs "rift.glassborn_helm".
    /// </summary>
    private static void RegisterRiftRelics()
    {
        //   id                     slot    rift            effect
        Rift("rift_veil_helm",      Helm,   "rift_veil",    "rift.glassborn_helm",     Flat(MaxShield, 18), Flat(DamageReduction, 0.03f));
        Rift("rift_veil_mirror",    Amulet, "rift_veil",    "rift.mirror_of_echoes",   Flat(ArcaneDamage, 0.2f), Flat(MaxHealth, 15));
        Rift("rift_veil_boots",     Boots,  "rift_veil",    "rift.glasswalkers",
            Flat(MoveSpeed, 0.25f), Flat(DashCooldownReduction, 0.08f));
        Rift("rift_wound_armor",    Armor,  "rift_wound",   "rift.sutured_hauberk",    Flat(MaxHealth, 32), Flat(DamageReduction, 0.03f));
        Rift("rift_wound_gloves",   Gloves, "rift_wound",   "rift.cinderstitch",       Flat(FireDamage, 0.15f), Flat(AttackSpeed, 0.05f));
        Rift("rift_wound_ring",     Ring,   "rift_wound",   "rift.magma_band",         Flat(Damage, 0.08f), Flat(FireDamage, 0.1f));
        Rift("rift_flesh_crown",    Helm,   "rift_flesh",   "rift.weeping_thorncrown", Flat(MaxHealth, 20), Flat(Thorns, 8));
        Rift("rift_flesh_ring",     Ring,   "rift_flesh",   "rift.ninth_seed",         Flat(PoisonDamage, 0.15f), Flat(CritChance, 0.03f));
        Rift("rift_flesh_heart",    Amulet, "rift_flesh",   "rift.still_heart",        Flat(MaxHealth, 25), Flat(HealthRegenPerSec, 0.4f));
        Rift("rift_rainbow_band",   Ring,   "rift_rainbow", "rift.prism_band",         Flat(Damage, 0.06f), Flat(CritChance, 0.04f));
        Rift("rift_rainbow_locket", Amulet, "rift_rainbow", "rift.hug_locket",         Flat(MaxHealth, 30), Flat(DamageReduction, 0.03f));
        // The rift comes from the third column and not from the start of the id, so this ll_ item
        // belongs to rift_astral.
        Rift("ll_starchart",        Amulet, "rift_astral",  "rift.starchart",          Flat(ArcaneDamage, 0.15f), Flat(MaxHealth, 15));
        Rift("ll_comet_treads",     Boots,  "rift_astral",  "rift.comet_treads",
            Flat(MoveSpeed, 0.25f), Flat(DashCooldownReduction, 0.08f));
        Rift("ll_midas_grips",      Gloves, "rift_gilded",  "rift.midas_grips",        Flat(Damage, 0.06f), Flat(GoldFind, 0.2f));
        Rift("ll_crown_avarice",    Helm,   "rift_gilded",  "rift.crown_of_avarice",   Flat(MaxHealth, 20), Flat(GoldFind, 0.25f));
    }

    /// <summary>
    /// Leaves FixedRarity false, so Rarity, kept at its enum default, is only the lowest that the
    /// item rolls at. DropWeight stays at 1f, and without FixedAffixes the copies get rolled ones.
    /// </summary>
    private static void Base(string id, GearSlot slot, int level, params StatMod[] mods) =>
        ContentDB.Items.Add(new() { Id = id, Slot = slot, MinItemLevel = level, Implicit = mods });

    /// <summary>The item "u_name" runs the effect "unique.name".</summary>
    private static void Unique(string id, GearSlot slot, string? classId, int level, params StatMod[] mods) =>
        Legendary(id, slot, classId, level, "unique." + id["u_".Length..], UniqueDropWeight, mods);

    /// <summary>
    /// Takes the effect key as given and differs from a unique otherwise only in its weight of 0.
    /// </summary>
    private static void Relic(string id, GearSlot slot, string? classId, int level, string effect, params StatMod[] mods) =>
        Legendary(id, slot, classId, level, effect, dropWeight: 0f, mods);

    /// <summary>
    /// The common shape of uniques and secret relics: always Legendary, with one effect and rolled
    /// affixes on top of Implicit, as FixedAffixes stays null.
    /// </summary>
    private static void Legendary(string id, GearSlot slot, string? classId, int level, string effect, float dropWeight, StatMod[] mods) =>
        ContentDB.Items.Add(new()
        {
            Id = id,
            Slot = slot,
            ClassId = classId,
            Rarity = Rarity.Legendary,
            FixedRarity = true,
            MinItemLevel = level,
            DropWeight = dropWeight,
            UniqueKey = effect,
            Implicit = mods,
        });

    /// <summary>
    /// Sets neither level nor weight, so both keep their defaults of 1. It is ExclusiveTo, not a
    /// weight of 0, that sets these apart from ordinary loot. ClassId stays null, so any class may
    /// wear them.
    /// </summary>
    private static void Rift(string id, GearSlot slot, string rift, string effect, params StatMod[] mods) =>
        ContentDB.Items.Add(new()
        {
            Id = id,
            Slot = slot,
            Rarity = Rarity.Mythic,
            FixedRarity = true,
            ExclusiveTo = rift,
            UniqueKey = effect,
            Implicit = mods,
        });
}
