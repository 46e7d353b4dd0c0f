/*
 * Gives registered foes their way of attacking, from two tables keyed by foe id. AddAttacks passes
 * its rows to Attack, which overwrites the pattern, element, status and status chance together,
 * while AddHabits passes its rows to Habit, which stores one named float per call in the foe's
 * Extra. AddHabits also sets the SummonId of two foes directly. Register in this class runs both
 * methods after the foes have been added, because the helpers find each foe by id and edit what
 * they find.
 */
#nullable enable

using Veyldrift.Combat;
using static Veyldrift.Combat.Element;
using static Veyldrift.Combat.StatusType;

namespace Veyldrift.Data;

internal static partial class EnemyRows
{
    /// <summary>Foes that are not listed fire no pattern and hit with plain physical damage.</summary>
    private static void AddAttacks()
    {
        //     id                       pattern           element         status             chance
        Attack("grave_skull",           "aimed_bone");
        // An element may stand without a status, in which case the row stores None and a chance of
        // 0. The pattern does not settle the element either: spread_3 goes with Shadow here, with
        // Fire on wastes_bat and with the Physical default on rift_teddy_lilac.
        Attack("wraith",                "spread_3",       Shadow);
        Attack("necro_acolyte",         "aimed_1");
        Attack("bone_turret",           "radial_6");
        // Poison is a member of both Element and StatusType, and both are imported with using
        // static, so the bare name would be ambiguous and has to be qualified. The null must be
        // written out because the pattern parameter has no default.
        Attack("plague_rat",            null,             Element.Poison, StatusType.Poison,  0.3f);
        Attack("slug",                  null,             Element.Poison, StatusType.Poison,  0.4f);
        Attack("swampy",                "spread_3_bile",  Element.Poison, StatusType.Poison,  0.5f);
        Attack("muddy",                 "wave_5");
        Attack("plague_doctor",         "flask_toss",     Element.Poison, StatusType.Poison,  0.8f);
        // A chance of 1.0 marks the Bomber foes, and all six have it: bloat_larva, sporeling,
        // ember_spirit, garden_spore, rift_seared_blister and rift_weepcap. None of them has a
        // pattern.
        Attack("bloat_larva",           null,             Element.Poison, StatusType.Poison,  1.0f);
        Attack("gnoll_scout",           "arrow_aimed");
        Attack("gnoll_shaman",          "wave_5");
        Attack("sporeling",             null,             Element.Poison, StatusType.Poison,  1.0f);
        Attack("fungal_lurker",         "spore_burst",    Element.Poison, StatusType.Poison,  0.5f);
        Attack("adder",                 null,             Element.Poison, StatusType.Poison,  0.4f);
        Attack("ice_zombie",            null,             Ice,            Chill,              0.5f);
        Attack("frost_skeleton",        "line_4",         Ice,            Chill,              0.4f);
        Attack("rime_wraith",           "radial_8_rime",  Ice,            Chill,              0.5f);
        Attack("frost_eye",             "sniper_bolt");
        Attack("frost_golemling",       "radial_8_rime");
        Attack("imp",                   null,             Fire,           Burn,               0.3f);
        Attack("wogol",                 "spread_5",       Fire,           Burn,               0.3f);
        Attack("orc_shaman",            null,             Fire,           Burn,               0.8f);
        Attack("ember_spirit",          null,             Fire,           Burn,               1.0f);
        Attack("flame_totem",           "spiral_small",   Fire,           Burn,               0.3f);
        Attack("citadel_archer",        "arrow_volley");
        Attack("cutpurse",              "burst_3");
        // The same pattern id serves veyl_golem and reach_cyclops, so a change to that pattern
        // reaches all three foes. Only this row adds an element and a status to it.
        Attack("war_mage",              "boss_radial_16", Arcane,         Curse,              0.4f);
        Attack("corrupt_bishop",        "radial_6");
        // Physical equals the default but has to be spelled out, because the status follows it by
        // position. The other Bleed rows do the same.
        Attack("butcher",               null,             Physical,       Bleed,              0.5f);
        Attack("fallen_seraph",         "radial_6");
        Attack("void_eye",              "sniper_bolt");
        Attack("veyl_wraith",           "ring_slow");
        Attack("void_skull",            "burst_3");
        Attack("veyl_golem",            "boss_radial_16");
        Attack("mire_spitter",          "spread_3_bile",  Element.Poison, StatusType.Poison,  0.5f);
        Attack("mire_shell",            "wave_5");
        Attack("mire_hexer",            null,             Element.Poison, StatusType.Poison,  0.8f);
        Attack("mire_adder",            null,             Element.Poison, StatusType.Poison,  0.4f);
        Attack("cath_inquisitor",       null,             Holy);
        Attack("cath_abbot",            "radial_8");
        Attack("cath_sister",           "radial_6");
        Attack("cath_choir",            "burst_3");
        Attack("reach_drake",           "spread_5",       Fire,           Burn,               0.4f);
        Attack("reach_cyclops",         "boss_radial_16");
        Attack("reach_lantern",         "spiral_small",   Fire,           Burn,               0.3f);
        Attack("reach_spider",          null,             Fire,           Burn,               0.3f);
        Attack("reach_reaver",          "burst_3");
        Attack("garden_cap",            "spore_burst");
        Attack("garden_spore",          null,             Element.Poison, StatusType.Poison,  1.0f);
        Attack("garden_huntress",       "arrow_volley");
        Attack("garden_witch",          null,             Element.Poison, StatusType.Poison,  0.6f);
        Attack("garden_owl",            "sniper_bolt");
        Attack("wastes_burrower",       "burst_3");
        Attack("wastes_viper",          null,             Element.Poison, StatusType.Poison,  0.4f);
        Attack("wastes_spider",         null,             Fire,           Burn,               0.3f);
        Attack("wastes_bat",            "spread_3",       Fire,           Burn,               0.3f);
        Attack("wastes_seer",           null,             Fire,           Burn,               0.5f);
        Attack("wastes_golem",          "radial_8");
        Attack("spire_acolyte",         null,             Lightning,      Shock,              0.5f);
        Attack("spire_wisp",            "spiral_small",   Lightning,      Shock,              0.3f);
        Attack("spire_owl",             "sniper_bolt");
        Attack("spire_knight",          null,             Lightning,      Shock,              0.3f);
        Attack("spire_sentinel",        "radial_8");
        Attack("spire_imp",             null,             Lightning,      Shock,              0.3f);
        Attack("spire_harpy",           "burst_3");
        Attack("trench_squid",          "wave_5",         Element.Poison, StatusType.Poison,  0.4f);
        Attack("trench_crab",           "wave_5");
        Attack("trench_larva",          null,             Element.Poison, StatusType.Poison,  0.4f);
        // Curse goes with Shadow here and with Arcane on war_mage, so a status cannot be worked
        // out from the element and each row has to state both.
        Attack("trench_siren",          null,             Shadow,         Curse,              0.4f);
        Attack("necro_wraith",          "burst_3",        Fire,           Burn,               0.3f);
        Attack("necro_skull",           "radial_6");
        Attack("necro_ogre",            "radial_8");
        Attack("necro_priest",          null,             Fire,           Burn,               0.5f);
        Attack("rift_teddy_lilac",      "spread_3");
        Attack("rift_teddy_mint",       "radial_8");
        Attack("rift_sugar_fairy",      null,             Arcane);
        Attack("rift_torment",          "spread_3",       Shadow);
        Attack("rift_glass_bat",        null,             Ice,            Chill,              0.2f);
        Attack("rift_mirror_ooze",      "radial_8_rime",  Ice,            Chill,              0.4f);
        Attack("rift_reflection",       "spread_3",       Arcane);
        Attack("rift_mirror_witch",     null,             Ice,            Chill,              0.5f);
        Attack("rift_starless_eye",     "sniper_bolt",    Arcane);
        Attack("rift_veiled_bride",     "radial_6");
        Attack("rift_glass_sentinel",   "radial_8_rime",  Ice,            Chill,              0.3f);
        Attack("rift_wound_imp",        null,             Fire,           Burn,               0.3f);
        Attack("rift_seared_blister",   null,             Fire,           Burn,               1.0f);
        Attack("rift_scarhound",        null,             Physical,       Bleed,              0.4f);
        Attack("rift_bleeding_lantern", "spiral_small",   Fire,           Burn,               0.3f);
        Attack("rift_ash_cantor",       null,             Fire,           Burn,               0.6f);
        Attack("rift_lidless_spawn",    "spread_5",       Shadow,         Weaken,             0.3f);
        Attack("rift_stitched_brute",   "spread_5",       Physical,       Bleed,              0.5f);
        Attack("rift_weepcap",          null,             Element.Poison, StatusType.Poison,  1.0f);
        Attack("rift_grove_leech",      null,             Element.Poison, StatusType.Poison,  0.4f);
        Attack("rift_rootgnawer",       "spore_burst",    Physical,       Bleed,              0.3f);
        Attack("rift_flesh_bud",        "spread_3_bile",  Element.Poison, StatusType.Poison,  0.4f);
        Attack("rift_thorn_mourner",    null,             Shadow,         Curse,              0.4f);
        Attack("rift_weeping_bulb",     "spore_burst",    Element.Poison, StatusType.Poison,  0.5f);
        Attack("rift_flayed_bear",      null,             Physical,       Bleed,              0.4f);
        Attack("ll_star_wisp",          null,             Arcane);
        Attack("ll_moon_wraith",        "spread_3",       Arcane);
        Attack("ll_orrery_sentinel",    "radial_8");
        Attack("ll_marble_seraph",      "spread_3",       Holy);
        Attack("ll_treasure_golem",     "radial_8");
    }

    /// <summary>Where a foe departs from the usual numbers of its archetype's behaviour.</summary>
    private static void AddHabits()
    {
        // Habit takes a float, so a whole number such as this 7 widens without a suffix. The key
        // is a plain string that the compiler cannot check: a misspelled one would be stored under
        // its own name and leave the intended setting untouched.
        Habit("zombie",                "lunge_speed",        7);
        Habit("necro_acolyte",         "summon_count",       2);
        Habit("plague_doctor",         "aoe_radius",         1.6f);
        // The aoe_count rows all belong to Casters whose attack row has a null pattern. Two more
        // such Casters, rift_sugar_fairy and ll_star_wisp, have no row here and so keep the usual
        // number.
        Habit("orc_shaman",            "aoe_count",          3);
        Habit("mire_hexer",            "aoe_count",          3);
        Habit("cath_inquisitor",       "aoe_count",          3);
        Habit("garden_witch",          "aoe_count",          3);
        Habit("wastes_seer",           "aoe_count",          3);
        Habit("spire_acolyte",         "aoe_count",          3);
        Habit("trench_siren",          "aoe_count",          3);
        Habit("necro_priest",          "aoe_count",          3);
        Habit("rift_glass_bat",        "zigzag",             0.6f);
        Habit("rift_mirror_ooze",      "split_count",        2);
        // Set for the two Splitters that have a pattern id, this one and rift_flesh_bud. The other
        // Splitters are given none by AddAttacks.
        Habit("rift_mirror_ooze",      "hop_pattern_every",  2);
        Habit("rift_reflection",       "teleport_on_hit",    0.6f);
        Habit("rift_reflection",       "extra_bullets",      2);
        Habit("rift_mirror_witch",     "aoe_count",          3);
        Habit("rift_veiled_bride",     "heal_targets",       3);
        Habit("rift_glass_sentinel",   "front_block",        0.85f);
        Habit("rift_seared_blister",   "blast_radius",       1.8f);
        Habit("rift_scarhound",        "charge_stun",        0.6f);
        // The number sits on this foe and not on the pattern, because spiral_small is shared with
        // flame_totem, reach_lantern and spire_wisp, which must not change with it.
        Habit("rift_bleeding_lantern", "pattern_speed",      1.15f);
        Habit("rift_ash_cantor",       "aoe_count",          4);
        Habit("rift_stitched_brute",   "slam_radius",        1.6f);
        // This foe is the only Burrower, so its three keys appear on no other row.
        Habit("rift_rootgnawer",       "burrow_time",        2);
        Habit("rift_rootgnawer",       "emerge_radius",      1.4f);
        Habit("rift_rootgnawer",       "emerge_damage_mult", 1.3f);
        Habit("rift_flesh_bud",        "split_count",        3);
        Habit("rift_flesh_bud",        "hop_pattern_every",  3);
        Habit("rift_thorn_mourner",    "aoe_count",          3);
        Habit("rift_weeping_bulb",     "extra_bullets",      2);

        // A SummonId is a foe's id, which the float value of Habit cannot hold, so it is assigned
        // directly. It belongs with the summon_count of 2 given to the same foe above.
        ContentDB.Enemies["necro_acolyte"].SummonId = "skeleton";
        // The slug is a Splitter with 30 health, and tiny_slug is a foe in its own right, a
        // Swarmer with 8. No other Splitter is given a SummonId here.
        ContentDB.Enemies["slug"].SummonId = "tiny_slug";
    }

    /// <summary>
    /// All four fields are written on each call, so the defaults count as values. A second row for
    /// the same id would replace the first, and if it named only a pattern it would put the element
    /// back to Physical, the status to None and the chance to 0. Chances are fractions, and the
    /// rows that set one run from 0.2 to 1.0.
    /// </summary>
    private static void Attack(string id, string? pattern, Element element = Physical, StatusType status = None, float chance = 0f)
    {
        // The foe has to be registered before this lookup. Nothing writes the result back, so the
        // edits count on the indexer handing out the stored definition itself.
        var enemy = ContentDB.Enemies[id];
        (enemy.PatternId, enemy.Element, enemy.Status, enemy.StatusChance) = (pattern, element, status, chance);
    }

    /// <summary>
    /// Repeating an id and key replaces the earlier number, while different keys sit side by side,
    /// which is how rift_rootgnawer holds three settings.
    /// </summary>
    private static void Habit(string id, string key, float value) => ContentDB.Enemies[id].Extra[key] = value;
}
