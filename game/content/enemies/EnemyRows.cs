/*
 * Builds the definitions of all ordinary foes and puts them into ContentDB.Enemies. Register is
 * the entry point: it first runs the two tables of numbers, whose rows go through Foe, either
 * directly or by way of Rift, and then the methods that add attacks, habits and looks to the same
 * definitions by id. Foe combines the figures of a row with four values that follow from the tier
 * alone. The database is the only state the steps share, so the registrations have to come first.
 */
#nullable enable

using static Veyldrift.Data.EnemyArchetype;
using static Veyldrift.Data.EnemyTier;

namespace Veyldrift.Data;

/// <summary>Every ordinary foe's numbers and homes. Their attacks and their looks follow in the files beside this one.</summary>
internal static partial class EnemyRows
{
    /// <summary>A biome that does not exist, for a foe that is only ever called up.</summary>
    private const string Nowhere = "";

    /// <summary>
    /// Works in two stages: the first two calls create definitions, and the last three look them up
    /// by id and complete them. A new foe therefore needs a Foe or Rift row before an Attack, Habit
    /// or Looks row can name it.
    /// </summary>
    public static void Register()
    {
        RegisterEnemies();
        RegisterRiftEnemies();
        // Attacks, habits and looks write different fields, so these three calls do not depend on
        // each other's order. None of them may move above the two registrations.
        AddAttacks();
        AddHabits();
        // Besides setting names and sprites, this step multiplies the ColliderRadius that Foe has
        // set, so it needs the finished numbers and not just the id.
        AddLooks();
    }

    /// <summary>
    /// Columns are matched by position, and the six from hp to range are all floats, so two swapped
    /// numbers would still compile. The gold pair runs from the lower to the higher amount in each
    /// row. Whatever follows the floor is taken as a biome, and there may be several.
    /// </summary>
    private static void RegisterEnemies()
    {
        //  id                 archetype   tier      hp  touch hit speed pause range xp  gold      weight floor biomes
        Foe("skeleton",        Chaser,     Regular,  26,    6,  6, 2.6f, 2.0f,    6,  4, ( 1,  3),  1.0f,    0, "crypts", "frost");
        // Tier is chosen apart from the archetype. Both this foe and the skeleton are Chasers, but
        // as a Heavy one it gets a knockback resistance of 0.6 and a radius of 0.45, against 0.2
        // and 0.30.
        Foe("zombie",          Chaser,     Heavy,    46,    8,  8, 1.6f, 2.4f,    5,  6, ( 2,  4),  1.0f,    0, "crypts", "sewers");
        // Weights are relative numbers, not percentages. The four crypts foes with floor 0 and a
        // weight above zero add up to 4.3, so by weight alone this one's share is 1.3 / 4.3, about
        // 30 percent.
        Foe("tiny_zombie",     Swarmer,    Fodder,   12,    5,  5, 3.6f, 1.5f,    4,  2, ( 0,  2),  1.3f,    0, "crypts");
        Foe("grave_skull",     Shooter,    Regular,  22,    5,  6, 2.2f, 2.2f,    7,  5, ( 1,  3),  1.0f,    0, "crypts");
        Foe("wraith",          Teleporter, Regular,  28,    6,  6, 2.4f, 2.6f,    8,  6, ( 2,  4),  1.0f,    1, "crypts");
        Foe("necro_acolyte",   Summoner,   Regular,  34,    5,  6, 2.0f, 3.0f,    7,  9, ( 3,  6),  0.6f,    1, "crypts");
        // Turrets have a speed of 0 and a touch damage of 0, here and in the rift table, so the
        // hit column and the pattern from AddAttacks carry their threat.
        Foe("bone_turret",     Turret,     Regular,  40,    0,  6, 0.0f, 2.6f,    9,  7, ( 2,  5),  0.5f,    1, "crypts");

        Foe("plague_rat",      Swarmer,    Fodder,   10,    5,  5, 4.2f, 1.4f,    3,  2, ( 0,  1),  1.4f,    0, "sewers");
        Foe("goblin",          Chaser,     Regular,  20,    6,  6, 3.2f, 1.8f,    5,  4, ( 1,  3),  1.0f,    0, "sewers");
        Foe("slug",            Splitter,   Regular,  30,    6,  6, 1.4f, 2.0f,    4,  5, ( 1,  3),  1.0f,    0, "sewers");
        // Has its own place in the sewers at 0.2, the lowest weight above zero in either table.
        // Its id is also the slug's SummonId, so renaming it means changing AddHabits too.
        Foe("tiny_slug",       Swarmer,    Fodder,    8,    4,  4, 2.8f, 1.6f,    3,  1, ( 0,  1),  0.2f,    0, "sewers");
        Foe("swampy",          Shooter,    Regular,  26,    5,  7, 2.0f, 2.4f,    7,  6, ( 2,  4),  1.0f,    0, "sewers");
        Foe("muddy",           Tank,       Heavy,    60,    9,  8, 1.3f, 3.0f,    5,  9, ( 3,  6),  1.0f,    1, "sewers");
        Foe("plague_doctor",   Caster,     Regular,  30,    5,  9, 2.2f, 3.0f,    8,  8, ( 3,  6),  1.0f,    1, "sewers");
        // The Bombers share a shape: no touch damage, a pause of 1.0 and a range of 2, with the
        // damage in the hit column. Their status chance of 1.0 is set in AddAttacks.
        Foe("bloat_larva",     Bomber,     Fodder,   14,    0, 12, 3.0f, 1.0f,    2,  3, ( 0,  2),  1.0f,    1, "sewers");

        Foe("dire_wolf",       Charger,    Regular,  32,    7,  9, 3.4f, 3.0f,    7,  6, ( 2,  4),  1.0f,    0, "wood");
        Foe("blight_bear",     Tank,       Heavy,    80,   11, 11, 1.8f, 3.0f,    5, 12, ( 4,  8),  1.0f,    1, "wood");
        Foe("gnoll_scout",     Shooter,    Regular,  26,    6,  8, 2.6f, 2.2f,    8,  6, ( 2,  4),  1.0f,    0, "wood");
        Foe("gnoll_brute",     Chaser,     Heavy,    58,   10, 11, 2.2f, 2.4f,    5,  9, ( 3,  6),  1.0f,    0, "wood");
        Foe("gnoll_shaman",    Healer,     Regular,  30,    5,  7, 2.2f, 3.0f,    7,  8, ( 3,  5),  0.6f,    1, "wood");
        Foe("sporeling",       Bomber,     Fodder,   14,    0, 12, 3.0f, 1.0f,    2,  3, ( 0,  2),  1.2f,    0, "wood");
        Foe("fungal_lurker",   Turret,     Regular,  44,    0,  7, 0.0f, 2.6f,    8,  7, ( 2,  5),  1.0f,    1, "wood");
        // Two biomes after the floor make one definition that belongs to both, so a change to its
        // health or weight is felt in the wood and in the citadel alike.
        Foe("brigand",         Chaser,     Regular,  30,    7,  8, 3.0f, 2.0f,    5,  6, ( 3,  6),  1.0f,    0, "wood", "citadel");
        Foe("adder",           Swarmer,    Fodder,   12,    5,  5, 3.8f, 1.5f,    3,  2, ( 0,  2),  0.8f,    0, "wood", "sewers");

        Foe("ice_zombie",      Chaser,     Regular,  40,    8,  8, 2.0f, 2.2f,    5,  6, ( 2,  4),  1.0f,    0, "frost");
        Foe("frost_skeleton",  Shooter,    Regular,  28,    6,  8, 2.4f, 2.4f,    8,  6, ( 2,  4),  1.0f,    0, "frost");
        Foe("frost_wolf",      Charger,    Regular,  36,    8, 10, 3.6f, 3.0f,    7,  7, ( 2,  5),  1.0f,    0, "frost");
        Foe("rime_wraith",     Teleporter, Regular,  32,    6,  8, 2.4f, 2.8f,    8,  8, ( 3,  5),  1.0f,    1, "frost");
        // Snipers have the longest ranges, 12 or 13 where no other foe goes above 9, and the
        // longest pauses, 3.2 or 3.4. The large hit is spread over that pause: 12 / 3.4 is about
        // 3.5 a second, close to the 8 / 2.4, about 3.3, of frost_skeleton.
        Foe("frost_eye",       Sniper,     Regular,  26,    5, 12, 1.6f, 3.4f,   12,  8, ( 3,  5),  1.0f,    1, "frost");
        Foe("frost_golemling", Tank,       Heavy,    84,   11, 11, 1.4f, 3.0f,    5, 12, ( 4,  8),  1.0f,    1, "frost");
        // Also listed for the hollow, where its 10 health stands beside foes with 56 or more.
        // Raising it for that biome would raise it in the frost too.
        Foe("ice_bat",         Swarmer,    Fodder,   10,    5,  5, 4.2f, 1.2f,    3,  2, ( 0,  1),  1.0f,    0, "frost", "hollow");

        Foe("imp",             Swarmer,    Fodder,   14,    6,  6, 4.0f, 1.4f,    4,  3, ( 1,  2),  1.3f,    0, "cinder");
        Foe("chort",           Charger,    Regular,  38,    8, 11, 3.2f, 3.0f,    7,  7, ( 2,  5),  1.0f,    0, "cinder");
        Foe("wogol",           Shooter,    Regular,  32,    7,  8, 2.4f, 2.6f,    8,  7, ( 2,  5),  1.0f,    0, "cinder");
        Foe("masked_orc",      Chaser,     Regular,  44,    9, 10, 2.8f, 2.0f,    5,  7, ( 2,  5),  1.0f,    0, "cinder");
        Foe("orc_warrior",     Tank,       Heavy,    90,   12, 12, 1.8f, 2.6f,    5, 12, ( 4,  8),  1.0f,    1, "cinder");
        Foe("orc_shaman",      Caster,     Regular,  36,    6, 12, 2.2f, 3.0f,    8,  9, ( 3,  6),  1.0f,    1, "cinder");
        Foe("ember_spirit",    Bomber,     Fodder,   16,    0, 14, 3.4f, 1.0f,    2,  3, ( 0,  2),  1.0f,    0, "cinder");
        // The only foe with a floor of 2; all other rows use 0 or 1.
        Foe("flame_totem",     Turret,     Regular,  46,    0,  8, 0.0f, 2.4f,    9,  8, ( 2,  5),  1.0f,    2, "cinder");

        Foe("fallen_knight",   Chaser,     Regular,  44,    9, 10, 2.6f, 2.0f,    5,  7, ( 3,  6),  1.0f,    0, "citadel");
        Foe("heavy_knight",    Tank,       Heavy,    96,   12, 12, 1.6f, 2.8f,    5, 12, ( 4,  9),  1.0f,    0, "citadel");
        Foe("elite_knight",    Charger,    Regular,  52,   10, 14, 3.0f, 3.0f,    8,  9, ( 3,  7),  1.0f,    1, "citadel");
        Foe("citadel_archer",  Shooter,    Regular,  34,    6,  9, 2.6f, 2.4f,    9,  8, ( 3,  6),  1.0f,    0, "citadel");
        // The gold is high for a Fodder foe, the same (4, 8) as the Heavy butcher. The tier still
        // decides the drops, so its gear chance is 0.010 and not 0.045.
        Foe("cutpurse",        Teleporter, Fodder,   22,    6,  8, 3.6f, 2.0f,    6,  5, ( 4,  8),  1.0f,    0, "citadel");
        Foe("war_mage",        Caster,     Regular,  38,    6, 12, 2.2f, 3.0f,    9, 10, ( 4,  7),  1.0f,    1, "citadel");
        Foe("corrupt_bishop",  Healer,     Regular,  40,    6,  9, 2.0f, 3.0f,    8, 10, ( 4,  8),  0.6f,    1, "citadel");
        Foe("butcher",         Chaser,     Heavy,    70,   12, 12, 2.2f, 2.2f,    5, 11, ( 4,  8),  1.0f,    0, "citadel");

        // The hollow's own foes all start at floor 0, and their strength is in the numbers
        // themselves: this Shooter has 68 health, twice that of citadel_archer.
        Foe("fallen_seraph",   Shooter,    Regular,  68,   11, 14, 2.6f, 2.4f,    9, 13, ( 5,  9),  1.0f,    0, "hollow");
        Foe("void_eye",        Sniper,     Regular,  56,    8, 18, 1.6f, 3.2f,   13, 13, ( 5,  9),  1.0f,    0, "hollow");
        Foe("veyl_wraith",     Teleporter, Regular,  66,   11, 14, 2.6f, 2.6f,    9, 13, ( 5,  9),  1.0f,    0, "hollow");
        Foe("void_skull",      Shooter,    Regular,  56,   10, 14, 2.4f, 2.2f,    9, 11, ( 4,  8),  1.0f,    0, "hollow");
        // Holds the highest health and the highest xp of both tables, which makes it the upper
        // mark to compare a new foe with. AddLooks later widens its body by 1.1.
        Foe("veyl_golem",      Tank,       Heavy,   170,   15, 14, 1.4f, 3.0f,    6, 18, ( 6, 10),  1.0f,    0, "hollow");

        Foe("mire_kappa",      Chaser,     Regular,  50,    9, 11, 3.0f, 2.0f,    5,  9, ( 3,  6),  1.0f,    0, "mire");
        Foe("mire_spitter",    Shooter,    Regular,  40,    7, 11, 2.2f, 2.4f,    8,  9, ( 3,  6),  1.0f,    0, "mire");
        Foe("mire_shell",      Tank,       Heavy,   100,   12, 13, 1.4f, 3.0f,    5, 13, ( 5,  9),  1.0f,    1, "mire");
        Foe("mire_ooze",       Swarmer,    Fodder,   16,    6,  6, 3.6f, 1.4f,    3,  3, ( 1,  2),  1.3f,    0, "mire");
        Foe("mire_lizard",     Charger,    Regular,  46,    9, 13, 3.4f, 3.0f,    7,  9, ( 3,  6),  1.0f,    0, "mire");
        Foe("mire_hexer",      Caster,     Regular,  42,    6, 13, 2.2f, 3.0f,    8, 10, ( 4,  7),  1.0f,    1, "mire");
        Foe("mire_adder",      Swarmer,    Fodder,   14,    6,  6, 4.0f, 1.4f,    3,  3, ( 0,  2),  1.0f,    0, "mire");

        Foe("cath_zealot",     Chaser,     Regular,  48,    9, 11, 2.8f, 2.0f,    5,  9, ( 3,  6),  1.0f,    0, "cathedral");
        Foe("cath_inquisitor", Caster,     Regular,  44,    6, 14, 2.2f, 3.0f,    9, 10, ( 4,  7),  1.0f,    1, "cathedral");
        Foe("cath_abbot",      Tank,       Heavy,   105,   12, 13, 1.5f, 3.0f,    5, 13, ( 5,  9),  1.0f,    0, "cathedral");
        // Healers are given less weight than most foes, 0.6 in this table and 0.5 for the one in
        // the rifts, so they make up a smaller share of their biome.
        Foe("cath_sister",     Healer,     Regular,  42,    6,  9, 2.2f, 3.0f,    8, 10, ( 4,  7),  0.6f,    0, "cathedral");
        Foe("cath_choir",      Shooter,    Regular,  40,    7, 11, 2.4f, 2.4f,    9,  9, ( 3,  6),  1.0f,    0, "cathedral");
        // A Heavy Charger: the archetype matches the Regular reach_wyrmling, but the tier brings
        // the larger body, the stronger knockback resistance and about twice the gear chance,
        // 0.045 against 0.022.
        Foe("cath_paladin",    Charger,    Heavy,    92,   12, 14, 2.6f, 3.0f,    7, 13, ( 5,  9),  1.0f,    1, "cathedral");
        Foe("cath_cherub",     Swarmer,    Fodder,   14,    6,  6, 4.0f, 1.3f,    3,  3, ( 0,  2),  1.2f,    0, "cathedral");

        Foe("reach_drake",     Shooter,    Regular,  56,   10, 13, 2.6f, 2.4f,    9, 12, ( 5,  9),  1.0f,    0, "reach");
        Foe("reach_wyrmling",  Charger,    Regular,  60,   11, 15, 3.4f, 3.0f,    7, 12, ( 5,  9),  1.0f,    0, "reach");
        Foe("reach_cyclops",   Tank,       Heavy,   135,   14, 15, 1.5f, 3.0f,    5, 16, ( 6, 10),  1.0f,    1, "reach");
        Foe("reach_beast",     Chaser,     Regular,  62,   11, 13, 3.0f, 2.0f,    5, 11, ( 4,  8),  1.0f,    0, "reach");
        Foe("reach_lantern",   Turret,     Regular,  58,    0, 11, 0.0f, 2.4f,    9, 11, ( 4,  7),  1.0f,    1, "reach");
        Foe("reach_spider",    Swarmer,    Fodder,   18,    7,  7, 4.2f, 1.3f,    3,  4, ( 1,  2),  1.3f,    0, "reach");
        Foe("reach_reaver",    Teleporter, Regular,  54,   10, 13, 2.8f, 2.6f,    8, 12, ( 5,  8),  1.0f,    1, "reach");

        Foe("garden_thrall",   Chaser,     Regular,  60,   11, 13, 3.0f, 2.0f,    5, 11, ( 4,  8),  1.0f,    0, "garden");
        Foe("garden_cap",      Tank,       Heavy,   126,   13, 14, 1.5f, 3.0f,    5, 15, ( 6, 10),  1.0f,    0, "garden");
        Foe("garden_spore",    Bomber,     Fodder,   18,    0, 16, 3.2f, 1.0f,    2,  4, ( 1,  2),  1.2f,    0, "garden");
        Foe("garden_lancer",   Charger,    Regular,  64,   11, 15, 3.6f, 3.0f,    8, 12, ( 5,  9),  1.0f,    0, "garden");
        Foe("garden_huntress", Shooter,    Regular,  52,    9, 13, 2.8f, 2.2f,    9, 12, ( 5,  9),  1.0f,    0, "garden");
        Foe("garden_witch",    Caster,     Regular,  50,    7, 15, 2.2f, 3.0f,    9, 12, ( 5,  9),  1.0f,    1, "garden");
        Foe("garden_owl",      Sniper,     Regular,  44,    8, 17, 1.8f, 3.2f,   12, 12, ( 5,  9),  1.0f,    1, "garden");
        Foe("garden_warden",   Chaser,     Heavy,   110,   13, 14, 2.0f, 2.4f,    5, 14, ( 6, 10),  1.0f,    1, "garden");

        Foe("wastes_raider",   Chaser,     Regular,  64,   11, 13, 3.1f, 2.0f,    5, 12, ( 5,  9),  1.0f,    0, "wastes");
        Foe("wastes_burrower", Teleporter, Regular,  58,   10, 13, 2.8f, 2.6f,    8, 12, ( 5,  9),  1.0f,    1, "wastes");
        Foe("wastes_viper",    Swarmer,    Fodder,   18,    7,  7, 4.2f, 1.3f,    3,  4, ( 1,  2),  1.3f,    0, "wastes");
        Foe("wastes_spider",   Swarmer,    Fodder,   19,    7,  7, 4.2f, 1.3f,    3,  4, ( 1,  2),  1.1f,    0, "wastes");
        Foe("wastes_bat",      Shooter,    Regular,  48,    9, 13, 2.8f, 2.3f,    9, 12, ( 5,  9),  1.0f,    0, "wastes");
        Foe("wastes_stalker",  Charger,    Regular,  64,   11, 15, 3.6f, 3.0f,    8, 12, ( 5,  9),  1.0f,    0, "wastes");
        Foe("wastes_seer",     Caster,     Regular,  54,    7, 15, 2.2f, 3.0f,    9, 12, ( 5,  9),  1.0f,    1, "wastes");
        Foe("wastes_golem",    Tank,       Heavy,   138,   14, 15, 1.4f, 3.0f,    6, 16, ( 6, 10),  1.0f,    1, "wastes");

        Foe("spire_acolyte",   Caster,     Regular,  54,    7, 15, 2.2f, 3.0f,    9, 12, ( 5,  9),  1.0f,    0, "stormspire");
        Foe("spire_wisp",      Turret,     Regular,  60,    0, 12, 0.0f, 2.4f,    9, 12, ( 4,  8),  1.0f,    1, "stormspire");
        Foe("spire_owl",       Sniper,     Regular,  46,    8, 18, 1.8f, 3.2f,   12, 12, ( 5,  9),  1.0f,    0, "stormspire");
        Foe("spire_knight",    Charger,    Heavy,   104,   13, 15, 2.6f, 3.0f,    7, 14, ( 6, 10),  1.0f,    1, "stormspire");
        Foe("spire_sentinel",  Tank,       Heavy,   140,   14, 15, 1.4f, 3.0f,    6, 16, ( 6, 10),  1.0f,    0, "stormspire");
        Foe("spire_imp",       Swarmer,    Fodder,   18,    7,  7, 4.2f, 1.3f,    3,  4, ( 1,  2),  1.3f,    0, "stormspire");
        Foe("spire_harpy",     Shooter,    Regular,  50,    9, 13, 2.8f, 2.3f,    9, 12, ( 5,  9),  1.0f,    0, "stormspire");

        Foe("trench_kappa",    Chaser,     Regular,  68,   11, 13, 3.1f, 2.0f,    5, 13, ( 5,  9),  1.0f,    0, "trench");
        Foe("trench_squid",    Shooter,    Regular,  56,    9, 14, 2.4f, 2.4f,    9, 13, ( 5,  9),  1.0f,    0, "trench");
        Foe("trench_crab",     Tank,       Heavy,   146,   15, 15, 1.4f, 3.0f,    5, 17, ( 6, 11),  1.0f,    1, "trench");
        Foe("trench_jelly",    Swarmer,    Fodder,   20,    7,  7, 3.8f, 1.4f,    3,  4, ( 1,  2),  1.2f,    0, "trench");
        Foe("trench_larva",    Swarmer,    Fodder,   20,    7,  7, 4.2f, 1.3f,    3,  4, ( 1,  2),  1.2f,    0, "trench");
        Foe("trench_serpent",  Charger,    Regular,  66,   12, 15, 3.6f, 3.0f,    8, 13, ( 5,  9),  1.0f,    0, "trench");
        Foe("trench_siren",    Caster,     Regular,  56,    7, 15, 2.2f, 3.0f,    9, 13, ( 5,  9),  1.0f,    1, "trench");

        Foe("necro_ghoul",     Chaser,     Regular,  68,   11, 13, 3.1f, 2.0f,    5, 13, ( 5,  9),  1.0f,    0, "necropolis");
        Foe("necro_wraith",    Teleporter, Regular,  60,   11, 14, 2.6f, 2.6f,    9, 13, ( 5,  9),  1.0f,    0, "necropolis");
        Foe("necro_skull",     Shooter,    Regular,  52,    9, 14, 2.4f, 2.2f,    9, 12, ( 5,  9),  1.0f,    0, "necropolis");
        Foe("necro_templar",   Charger,    Heavy,   108,   13, 16, 2.6f, 3.0f,    7, 15, ( 6, 10),  1.0f,    1, "necropolis");
        Foe("necro_ogre",      Tank,       Heavy,   148,   15, 15, 1.5f, 3.0f,    5, 17, ( 6, 11),  1.0f,    0, "necropolis");
        Foe("necro_rat",       Swarmer,    Fodder,   20,    7,  7, 4.4f, 1.3f,    3,  4, ( 1,  2),  1.3f,    0, "necropolis");
        Foe("necro_priest",    Caster,     Regular,  56,    7, 15, 2.2f, 3.0f,    9, 13, ( 5,  9),  1.0f,    1, "necropolis");

        // The weight of 0.0 gives it no share of a draw by weight, although it lists all fifteen
        // biomes used in this table. That list is written by hand, so a new biome has to be added
        // here as well. The rift biomes are not in it.
        Foe("mimic",           Mimic,      Heavy,    70,   10, 12, 3.0f, 2.0f,    4, 15, (10, 20),  0.0f,    0,
            "crypts", "sewers", "wood", "frost", "cinder", "citadel", "mire", "cathedral", "reach", "garden", "wastes", "stormspire",
            "trench", "necropolis", "hollow");
    }

    /// <summary>
    /// These rows have no floor column, because Rift passes 0 for each of them, and they take
    /// exactly one biome. A foe that needs several biomes or a later floor cannot be written as a
    /// Rift row.
    /// </summary>
    private static void RegisterRiftEnemies()
    {
        //   id                       archetype   tier      hp  touch hit speed pause range xp  gold      weight biome
        Rift("rift_teddy_pink",       Chaser,     Regular,  46,   10, 10, 3.1f, 2.2f,    2, 12, ( 4,  8),  1.0f, "rift_rainbow");
        Rift("rift_teddy_honey",      Charger,    Regular,  50,   11, 15, 3.7f, 2.8f,    7, 12, ( 4,  8),  1.0f, "rift_rainbow");
        Rift("rift_teddy_lilac",      Shooter,    Regular,  42,    7, 12, 2.4f, 2.4f,    9, 12, ( 4,  8),  1.0f, "rift_rainbow");
        Rift("rift_teddy_mint",       Tank,       Heavy,   112,   13, 13, 1.6f, 3.0f,    6, 16, ( 6, 10),  1.0f, "rift_rainbow");
        Rift("rift_gumdrop",          Splitter,   Fodder,   18,    6,  6, 2.6f, 2.0f,    3,  4, ( 1,  2),  1.2f, "rift_rainbow");
        Rift("rift_sugar_fairy",      Caster,     Regular,  40,    5, 14, 2.4f, 3.0f,    9, 13, ( 4,  8),  1.0f, "rift_rainbow");
        Rift("rift_piglet",           Swarmer,    Fodder,   16,    7,  7, 4.2f, 1.2f,    3,  4, ( 3,  6),  1.2f, "rift_rainbow");

        // Its weight is an ordinary 1.0, so it is the biome that sets it apart, unlike the mimic,
        // which has real biomes and no weight. Its 3 xp and at most 1 gold are the lowest rewards
        // of the rift table, so calling up many of them yields little.
        Rift("rift_torment",          Teleporter, Fodder,   22,    7,  9, 3.2f, 2.2f,    7,  3, ( 0,  1),  1.0f, Nowhere);

        Rift("rift_glass_bat",        Swarmer,    Fodder,   15,    6,  6, 4.4f, 1.2f,    3,  4, ( 1,  2),  1.3f, "rift_veil");
        Rift("rift_mirror_ooze",      Splitter,   Regular,  48,    8, 11, 2.0f, 2.2f,    5, 12, ( 4,  8),  1.0f, "rift_veil");
        Rift("rift_reflection",       Teleporter, Regular,  46,    8, 12, 2.8f, 2.4f,    8, 12, ( 4,  8),  1.0f, "rift_veil");
        Rift("rift_mirror_witch",     Caster,     Regular,  44,    6, 14, 2.2f, 3.0f,    9, 13, ( 4,  8),  1.0f, "rift_veil");
        Rift("rift_starless_eye",     Sniper,     Regular,  40,    7, 17, 1.6f, 3.4f,   13, 13, ( 4,  8),  1.0f, "rift_veil");
        // AddHabits gives this Healer a heal_targets of 3, a setting that the other Healers do not
        // have, and its weight is the lowest of the rift rows.
        Rift("rift_veiled_bride",     Healer,     Regular,  46,    6, 10, 2.2f, 3.0f,    8, 13, ( 5,  9),  0.5f, "rift_veil");
        Rift("rift_glass_sentinel",   Tank,       Heavy,   106,   12, 13, 1.4f, 3.0f,    6, 16, ( 6, 10),  1.0f, "rift_veil");

        Rift("rift_wound_imp",        Swarmer,    Fodder,   16,    7,  7, 4.3f, 1.3f,    3,  4, ( 1,  2),  1.3f, "rift_wound");
        Rift("rift_seared_blister",   Bomber,     Fodder,   17,    0, 15, 3.2f, 1.0f,    2,  4, ( 1,  2),  1.0f, "rift_wound");
        Rift("rift_scarhound",        Charger,    Regular,  48,    9, 14, 3.7f, 2.8f,    7, 12, ( 4,  8),  1.0f, "rift_wound");
        Rift("rift_bleeding_lantern", Turret,     Regular,  50,    0, 12, 0.0f, 2.2f,    9, 12, ( 4,  8),  1.0f, "rift_wound");
        Rift("rift_ash_cantor",       Caster,     Regular,  46,    6, 15, 2.2f, 3.0f,    9, 13, ( 4,  8),  1.0f, "rift_wound");
        Rift("rift_lidless_spawn",    Shooter,    Regular,  50,    8, 13, 2.4f, 2.4f,    9, 12, ( 4,  8),  1.0f, "rift_wound");
        Rift("rift_stitched_brute",   Tank,       Heavy,   108,   13, 14, 1.7f, 2.6f,    5, 16, ( 6, 10),  1.0f, "rift_wound");

        Rift("rift_weepcap",          Bomber,     Fodder,   16,    0, 15, 3.1f, 1.0f,    2,  4, ( 1,  2),  1.2f, "rift_flesh");
        Rift("rift_grove_leech",      Swarmer,    Fodder,   16,    7,  7, 4.1f, 1.3f,    3,  4, ( 1,  2),  1.2f, "rift_flesh");
        // The only Burrower in either table. Its burrowing and emerging numbers have no column
        // here and are kept as three Habit rows under the same id.
        Rift("rift_rootgnawer",       Burrower,   Regular,  50,    9, 13, 2.6f, 2.6f,    6, 13, ( 4,  8),  1.0f, "rift_flesh");
        Rift("rift_flesh_bud",        Splitter,   Regular,  46,    8, 11, 2.0f, 2.2f,    5, 12, ( 4,  8),  1.0f, "rift_flesh");
        Rift("rift_thorn_mourner",    Caster,     Regular,  48,    6, 14, 2.0f, 3.0f,    9, 13, ( 5,  9),  1.0f, "rift_flesh");
        Rift("rift_weeping_bulb",     Turret,     Regular,  52,    0, 12, 0.0f, 2.6f,    8, 12, ( 4,  8),  1.0f, "rift_flesh");
        // The radius stored here is the Heavy 0.45, but it does not stay so: AddLooks applies a
        // size of 1.5 and the foe ends up with 0.675.
        Rift("rift_flayed_bear",      Charger,    Heavy,   104,   12, 15, 2.9f, 3.0f,    7, 16, ( 6, 10),  1.0f, "rift_flesh");

        Rift("ll_star_wisp",          Caster,     Regular,  40,    5, 13, 2.4f, 3.0f,    9, 12, ( 4,  8),  1.0f, "rift_astral");
        Rift("ll_moon_wraith",        Shooter,    Regular,  40,    6, 11, 2.6f, 2.4f,    9, 12, ( 4,  8),  1.0f, "rift_astral");
        Rift("ll_comet_hound",        Charger,    Regular,  46,   11, 14, 3.6f, 2.8f,    7, 12, ( 4,  8),  1.0f, "rift_astral");
        Rift("ll_orrery_sentinel",    Tank,       Heavy,   104,   12, 12, 1.5f, 3.0f,    6, 16, ( 6, 10),  1.0f, "rift_astral");
        // Matches rift_gumdrop in each number and differs only in id and biome. The two rows are
        // independent, so a change to one has to be repeated if they are to stay equal.
        Rift("ll_nebula_slime",       Splitter,   Fodder,   18,    6,  6, 2.6f, 2.0f,    3,  4, ( 1,  2),  1.2f, "rift_astral");
        Rift("ll_starling",           Swarmer,    Fodder,   15,    6,  6, 4.2f, 1.2f,    3,  4, ( 1,  3),  1.2f, "rift_astral");

        Rift("ll_gilt_drake",         Charger,    Regular,  48,   11, 14, 3.5f, 2.8f,    7, 12, ( 8, 14),  1.0f, "rift_gilded");
        Rift("ll_marble_seraph",      Shooter,    Regular,  42,    6, 12, 2.5f, 2.4f,    9, 12, ( 8, 14),  1.0f, "rift_gilded");
        // The same numbers as rift_teddy_pink except for the gold, (8, 14) in place of (4, 8). The
        // gilded rift pays more for a fight of the same strength.
        Rift("ll_gilded_bones",       Chaser,     Regular,  46,   10, 10, 3.1f, 2.2f,    2, 12, ( 8, 14),  1.0f, "rift_gilded");
        // Pays the most gold of all foes, up to 24, where the mimic stops at 20.
        Rift("ll_treasure_golem",     Tank,       Heavy,   108,   13, 13, 1.5f, 3.0f,    6, 16, (14, 24),  1.0f, "rift_gilded");
        // Equal to ll_starling but for the gold, (4, 8) in place of (1, 3), so even Fodder pays
        // here what a Regular foe pays in the other rifts.
        Rift("ll_coin_bat",           Swarmer,    Fodder,   15,    6,  6, 4.2f, 1.2f,    3,  4, ( 4,  8),  1.2f, "rift_gilded");
        Rift("ll_gilt_crawler",       Swarmer,    Fodder,   16,    7,  7, 4.0f, 1.2f,    3,  4, ( 4,  8),  1.2f, "rift_gilded");
    }

    /// <summary>
    /// Takes the columns of Foe without the floor, adds the foe through Foe and then sets
    /// RiftScaled on the definition that comes back. That flag is the only thing a Rift row has
    /// beyond a Foe row with floor 0. The named floor argument stands in its own position, which is
    /// why the biome may follow without a name and become the single entry of the biomes array.
    /// </summary>
    private static void Rift(
        string id, EnemyArchetype archetype, EnemyTier tier, float hp, float touch, float hit, float speed, float pause, float range,
        int xp, (int, int) gold, float weight, string biome) =>
        Foe(id, archetype, tier, hp, touch, hit, speed, pause, range, xp, gold, weight, floor: 0, biome).RiftScaled = true;

    /// <summary>
    /// Adds one foe and returns its definition. Rift needs that return value to set its flag, while
    /// RegisterEnemies ignores it. Pattern, element, extras, name and sprites are not set here, so
    /// they stay at the defaults of EnemyDef until the later steps of Register fill them in.
    /// </summary>
    private static EnemyDef Foe(
        string id, EnemyArchetype archetype, EnemyTier tier, float hp, float touch, float hit, float speed, float pause, float range,
        int xp, (int, int) gold, float weight, int floor, params string[] biomes)
    {
        // Four values depend on the tier alone, so they have no column and a change here moves all
        // foes of that tier. A Heavy foe has a gear chance of 0.045, four and a half times the
        // 0.010 of Fodder. The last arm covers tiers that no row here uses, with the body and
        // resistance of Regular and the gear chance of Heavy; without it, such a tier would throw
        // when the switch is evaluated.
        var (resist, radius, gearChance, potionChance) = tier switch
        {
            Fodder  => (0.0f, 0.30f, 0.010f, 0.02f),
            Regular => (0.2f, 0.30f, 0.022f, 0.04f),
            Heavy   => (0.6f, 0.45f, 0.045f, 0.04f),
            _       => (0.2f, 0.30f, 0.045f, 0.04f),
        };
        // The columns go in unchanged under the names of EnemyDef: touch becomes ContactDamage,
        // hit becomes AttackDamage, pause becomes AttackCooldown and floor becomes MinFloor. The
        // radius is only a starting value, since Looks multiplies it by the foe's size.
        return ContentDB.Enemies.Add(new()
        {
            Id = id,
            Archetype = archetype,
            Tier = tier,
            Health = hp,
            ContactDamage = touch,
            AttackDamage = hit,
            MoveSpeed = speed,
            AttackCooldown = pause,
            AttackRange = range,
            Xp = xp,
            Gold = gold,
            SpawnWeight = weight,
            MinFloor = floor,
            Biomes = biomes,
            KnockbackResist = resist,
            ColliderRadius = radius,
            GearDropChance = gearChance,
            PotionDropChance = potionChance,
        });
    }
}
