/*
 * Gives each foe its display name, sprite set, tint, light colour, flying flag and drawn size.
 * AddLooks is a table with one row per foe, and each row goes through Looks, which finds the foe
 * by id and writes those fields. Looks also multiplies the collider radius that Foe chose from the
 * tier, so the foes must be registered first and each may pass through here only once. Many foes
 * share a sprite set and are told apart by tint and light alone.
 */
#nullable enable

namespace Veyldrift.Data;

internal static partial class EnemyRows
{
    /// <summary>
    /// Each foe added by RegisterEnemies and RegisterRiftEnemies has exactly one row here, unlike
    /// the attack table, where a foe may be left out. The name and sprite set are set nowhere else
    /// in this class, so a new foe needs a row here as well. Tint and light come in that order by
    /// position, while flying, size and scale are passed by name.
    /// </summary>
    private static void AddLooks()
    {
        //    id                       name                 sprites                     tint      light
        Looks("skeleton",              "Risen Skeleton",    "enemy.skelet");
        Looks("zombie",                "Shambling Corpse",  "enemy.zombie");
        Looks("tiny_zombie",           "Grave Rat",         "enemy.tiny_zombie");
        // The null holds the place of the tint, so that the colour after it lands on the light.
        // Without it, 0x9FE0FF would tint the sprite and the foe would have no light.
        Looks("grave_skull",           "Grave Skull",       "enemy.qo.skull",           null,     0x9FE0FF, flying: true);
        Looks("wraith",                "Crypt Wraith",      "enemy.qo.spirit",          null,     0x8FB0FF, flying: true);
        Looks("necro_acolyte",         "Grave Acolyte",     "enemy.necromancer",        null,     0x7CFFB0);
        // Flying is stated per row and does not follow from the art. This foe and void_skull both
        // use enemy.qo.skull_blue, yet only void_skull flies; this one is a Turret with a move
        // speed of 0.
        Looks("bone_turret",           "Ossuary Idol",      "enemy.qo.skull_blue",      null,     0x6FD0FF);

        Looks("plague_rat",            "Plague Rat",        "enemy.qo.mouse_black");
        Looks("goblin",                "Sewer Goblin",      "enemy.goblin");
        Looks("slug",                  "Bile Slug",         "enemy.slug");
        Looks("tiny_slug",             "Slugling",          "enemy.tiny_slug");
        Looks("swampy",                "Sludge Spitter",    "enemy.swampy");
        Looks("muddy",                 "Muckheap",          "enemy.muddy");
        Looks("plague_doctor",         "Mad Physician",     "enemy.doc");
        Looks("bloat_larva",           "Bloat Larva",       "enemy.qo.larva");

        Looks("dire_wolf",             "Blighted Wolf",     "enemy.wolf");
        Looks("blight_bear",           "Rotten Bear",       "enemy.bear");
        Looks("gnoll_scout",           "Gnoll Scout",       "enemy.gnoll_scout");
        Looks("gnoll_brute",           "Gnoll Brute",       "enemy.gnoll_brute");
        Looks("gnoll_shaman",          "Gnoll Shaman",      "enemy.gnoll_shaman",       null,     0x9FFFA0);
        Looks("sporeling",             "Sporeling",         "enemy.small_mushroom");
        Looks("fungal_lurker",         "Fungal Lurker",     "enemy.normal_mushroom");
        Looks("brigand",               "Woodland Brigand",  "enemy.bandit");
        Looks("adder",                 "Swamp Adder",       "enemy.qo.snake");

        Looks("ice_zombie",            "Frozen Dead",       "enemy.ice_zombie");
        // The skeleton's sprite set again, told apart by tint. The same set also serves
        // necro_ghoul and ll_gilded_bones, so a change to that art shows on four foes.
        Looks("frost_skeleton",        "Rimebone Archer",   "enemy.skelet",             0xA8DCFF);
        Looks("frost_wolf",            "Winter Wolf",       "enemy.wolf",               0xE6F2FF);
        Looks("rime_wraith",           "Rime Wraith",       "enemy.qo.spirit2",         null,     0x9FE4FF, flying: true);
        // Tint and light are separate settings that happen to match here. Changing one leaves the
        // other as it is.
        Looks("frost_eye",             "Frozen Watcher",    "enemy.qo.eye",             0xA8DCFF, 0xA8DCFF, flying: true);
        // Size changes both the picture and the body. As a Heavy foe it starts with a radius of
        // 0.45, and 0.45 * 0.85 leaves 0.3825, with a Scale of 0.85.
        Looks("frost_golemling",       "Icebound Golem",    "enemy.golem",              0xBFE6FF, null,     size: 0.85f);
        // Flying is passed by name, so the two nulls before it only keep the columns in line; they
        // equal the defaults.
        Looks("ice_bat",               "Ice Bat",           "enemy.qo.blue_bat",        null,     null,     flying: true);

        Looks("imp",                   "Cinder Imp",        "enemy.imp",                null,     0xFF8A40);
        Looks("chort",                 "Chort",             "enemy.chort");
        Looks("wogol",                 "Wogol Spitter",     "enemy.wogol");
        Looks("masked_orc",            "Masked Orc",        "enemy.masked_orc");
        Looks("orc_warrior",           "Orc Warlord",       "enemy.orc_warrior");
        Looks("orc_shaman",            "Ashen Shaman",      "enemy.orc_shaman",         null,     0xFF7A30);
        Looks("ember_spirit",          "Ember Spirit",      "enemy.qo.flam",            null,     0xFF9A40, flying: true);
        Looks("flame_totem",           "Flame Totem",       "enemy.qo.flam2",           null,     0xFF6A20);

        Looks("fallen_knight",         "Fallen Knight",     "enemy.knight");
        Looks("heavy_knight",          "Iron Penitent",     "enemy.heavy_knight");
        Looks("elite_knight",          "Oathless Lancer",   "enemy.elite_knight");
        Looks("citadel_archer",        "Citadel Archer",    "enemy.archer");
        Looks("cutpurse",              "Cutpurse",          "enemy.thief");
        Looks("war_mage",              "Heretic Magister",  "enemy.mage",               null,     0xC08CFF);
        Looks("corrupt_bishop",        "Corrupted Bishop",  "enemy.bishop",             null,     0xFFE9A0);
        Looks("butcher",               "The Butcher's Boy", "enemy.butcher");

        Looks("fallen_seraph",         "Fallen Seraph",     "enemy.angel",              0xD0B0FF, 0xC28CFF, flying: true);
        Looks("void_eye",              "Void Watcher",      "enemy.qo.eye2",            0xC8A0FF, 0xA060FF, flying: true);
        // One of five foes drawn from enemy.qo.spirit, with wraith, necro_wraith, rift_torment and
        // ll_moon_wraith. Only wraith shows the set without a tint, so the tint here is what keeps
        // the two from looking alike.
        Looks("veyl_wraith",           "Veyl Wraith",       "enemy.qo.spirit",          0xB080FF, 0x9A50FF, flying: true);
        Looks("void_skull",            "Hollow Skull",      "enemy.qo.skull_blue",      0xC090FF, 0x8040FF, flying: true);
        // With size 1.1 the Heavy radius of 0.45 becomes 0.495. The same golem sprites on
        // wastes_golem and spire_sentinel keep the plain 0.45.
        Looks("veyl_golem",            "Veyl Colossus",     "enemy.golem",              0xA070FF, null,     size: 1.1f);

        Looks("mire_kappa",            "Mire Kappa",        "enemy.qo.kappa_green");
        Looks("mire_spitter",          "Bog Spitter",       "enemy.qo.octopus");
        Looks("mire_shell",            "Drowned Shell",     "enemy.qo.mollusc");
        Looks("mire_ooze",             "Mire Ooze",         "enemy.qo.slime2");
        Looks("mire_lizard",           "Marsh Stalker",     "enemy.qo.lizard");
        Looks("mire_hexer",            "Drowned Hexer",     "enemy.qo.green_octopus",   null,     0x70FFC0);
        Looks("mire_adder",            "Black Adder",       "enemy.qo.snake2");

        Looks("cath_zealot",           "Sunless Zealot",    "enemy.normal_cleric");
        Looks("cath_inquisitor",       "Blind Inquisitor",  "enemy.tall_cleric",        null,     0xFFE9A0);
        Looks("cath_abbot",            "Bloated Abbot",     "enemy.fat_cleric");
        Looks("cath_sister",           "Weeping Sister",    "enemy.normal_nun",         null,     0xFFE9A0);
        Looks("cath_choir",            "Choir Mistress",    "enemy.tall_nun");
        Looks("cath_paladin",          "Gilded Paladin",    "enemy.large_knight");
        Looks("cath_cherub",           "Ashen Cherub",      "enemy.fairy",              null,     0xFFE9A0, flying: true);

        Looks("reach_drake",           "Obsidian Drake",    "enemy.qo.dragon",          null,     0xFF5A30, flying: true);
        Looks("reach_wyrmling",        "Glass Wyrmling",    "enemy.qo.dragon_yellow");
        Looks("reach_cyclops",         "Slag Cyclops",      "enemy.qo.cyclope");
        Looks("reach_beast",           "Cinder Beast",      "enemy.qo.beast");
        Looks("reach_lantern",         "Ember Lantern",     "enemy.qo.lantern_red",     null,     0xFF4020);
        Looks("reach_spider",          "Magma Spider",      "enemy.qo.spider_red");
        Looks("reach_reaver",          "Obsidian Reaver",   "enemy.qo.reptile");

        Looks("garden_thrall",         "Harvest Thrall",    "enemy.pumpkin_dude");
        Looks("garden_cap",            "Bloodcap",          "enemy.large_mushroom");
        Looks("garden_spore",          "Rot Spore",         "enemy.qo.mushroom2");
        Looks("garden_lancer",         "Thorn Lancer",      "enemy.centaur_m");
        Looks("garden_huntress",       "Briar Huntress",    "enemy.centaur_f");
        Looks("garden_witch",          "Rose Witch",        "enemy.high_elf_f",         null,     0xFF5080);
        Looks("garden_owl",            "Dusk Owl",          "enemy.qo.owl",             null,     null,     flying: true);
        Looks("garden_warden",         "Garden Warden",     "enemy.forest_guardian");

        Looks("wastes_raider",         "Dune Raider",       "enemy.qo.lizard2",         0xF0D8B0);
        Looks("wastes_burrower",       "Sand Burrower",     "enemy.qo.mole");
        Looks("wastes_viper",          "Dune Viper",        "enemy.qo.snake3");
        Looks("wastes_spider",         "Sunscorch Spider",  "enemy.qo.spider_yellow");
        Looks("wastes_bat",            "Sun Bat",           "enemy.qo.yellows_bat",     null,     0xFFD060, flying: true);
        Looks("wastes_stalker",        "Dune Stalker",      "enemy.qo.beast2",          0xF0D0A0);
        Looks("wastes_seer",           "Sand Seer",         "enemy.qo.reptile2",        null,     0xFFB050);
        Looks("wastes_golem",          "Dust Golem",        "enemy.golem",              0xE8C890);

        // Sharing a sprite set carries over nothing but the art. The cleric sprites come from
        // cath_inquisitor, whose attack row is Holy, while this foe's row is Lightning with Shock.
        Looks("spire_acolyte",         "Storm Acolyte",     "enemy.tall_cleric",        0xB0D0FF, 0x90C0FF);
        Looks("spire_wisp",            "Thunder Wisp",      "enemy.qo.lantern_green",   0xA0E0FF, 0x80D0FF);
        Looks("spire_owl",             "Storm Owl",         "enemy.qo.owl2",            null,     null,     flying: true);
        Looks("spire_knight",          "Thunder Knight",    "enemy.large_knight",       0xB8C8FF);
        Looks("spire_sentinel",        "Rune Sentinel",     "enemy.golem",              0x90B0FF, 0x6090FF);
        Looks("spire_imp",             "Spark Imp",         "enemy.imp",                0xA0E0FF);
        Looks("spire_harpy",           "Gale Harpy",        "enemy.angel",              0xC8DCFF, 0xA0C8FF, flying: true);

        Looks("trench_kappa",          "Abyss Kappa",       "enemy.qo.kappa_red");
        Looks("trench_squid",          "Ink Squid",         "enemy.qo.red_octopus");
        Looks("trench_crab",           "Trench Crab",       "enemy.qo.mollusc2");
        Looks("trench_jelly",          "Abyssal Jelly",     "enemy.qo.slime3",          0x90C8FF, 0x60A0FF);
        Looks("trench_larva",          "Deep Larva",        "enemy.qo.larva2");
        Looks("trench_serpent",        "Sea Serpent",       "enemy.qo.snake4");
        Looks("trench_siren",          "Abyssal Siren",     "enemy.qo.octopus2",        0xC0A8FF, 0xA080FF);

        Looks("necro_ghoul",           "Ash Ghoul",         "enemy.skelet",             0xD0C4BC);
        Looks("necro_wraith",          "Cinder Wraith",     "enemy.qo.spirit",          0xFFB880, 0xFF8040, flying: true);
        Looks("necro_skull",           "Ember Skull",       "enemy.qo.skull_blue",      0xFFB070, 0xFF7030, flying: true);
        Looks("necro_templar",         "Burnt Templar",     "enemy.large_elite_knight", 0xA89C94);
        Looks("necro_ogre",            "Charnel Ogre",      "enemy.ogre",               0xB8ACA4);
        Looks("necro_rat",             "Ash Rat",           "enemy.qo.mouse",           0xC8BEB8);
        Looks("necro_priest",          "Pyre Priest",       "enemy.necromancer",        0xFFC8A0, 0xFF9050);

        // Drawn with the same sprite set as necro_ogre, so the tint is the only difference in
        // colour between the two.
        Looks("mimic",                 "Mimic",             "enemy.ogre",               0xC8A070);

        // Scale, not size, is used for the four teddies, so the sprite grows to 1.25 while the
        // body keeps the Regular radius of 0.30.
        Looks("rift_teddy_pink",       "Hugging Teddy",     "enemy.qo.teddy_pink",      null,     null,     scale: 1.25f);
        Looks("rift_teddy_honey",      "Honey Teddy",       "enemy.qo.teddy_honey",     null,     null,     scale: 1.25f);
        Looks("rift_teddy_lilac",      "Stitched Teddy",    "enemy.qo.teddy_lilac",     null,     0xD0A0FF, scale: 1.25f);
        // The largest drawn Scale in the table, on a body that stays at the Heavy radius of 0.45.
        // Passed as a size, the same 1.9 would widen the body to 0.855.
        Looks("rift_teddy_mint",       "Big Snuggle",       "enemy.qo.teddy_mint",      null,     null,     scale: 1.9f);
        Looks("rift_gumdrop",          "Gumdrop Slime",     "enemy.qo.gumdrop",         null,     0xFF90D0);
        // Sprite set, flying and the missing tint all match cath_cherub. Apart from the name, only
        // the light colour separates the two looks.
        Looks("rift_sugar_fairy",      "Sugar Fairy",       "enemy.fairy",              null,     0xFFF0A0, flying: true);
        // The one sprite set whose key does not start with "enemy.", so the keys have to be
        // written in full and the prefix cannot be assumed.
        Looks("rift_piglet",           "Piggy Bank",        "pet.pig_pink");

        Looks("rift_torment",          "Tormenting Shade",  "enemy.qo.spirit",          0xC8A0FF, 0xB070FF, flying: true);

        Looks("rift_glass_bat",        "Glass Bat",         "enemy.qo.blue_bat",        0xE8FCFF, 0x9FF6FF, flying: true);
        // A Regular body of 0.30 times 1.15 gives a radius of 0.345.
        Looks("rift_mirror_ooze",      "Mirror Ooze",       "enemy.qo.slime",           0xD8F6FF, 0x9FF6FF, size: 1.15f);
        Looks("rift_reflection",       "Hollow Reflection", "enemy.elf_m",              0xC8F0FF, 0x9FF6FF);
        Looks("rift_mirror_witch",     "Mirror Witch",      "enemy.elf_f",              0xD8F0FF, 0xA0E8FF);
        // Named arguments let flying and size be combined on one row. The radius becomes 0.30 *
        // 1.2, or 0.36.
        Looks("rift_starless_eye",     "Starless Eye",      "enemy.qo.eye",             0xF0FCFF, 0xC0F4FF, flying: true, size: 1.2f);
        Looks("rift_veiled_bride",     "Veiled Bride",      "enemy.princess",           0xE8F6FF, 0xC0F0FF);
        // A size below 1 shrinks the body too: 0.45 * 0.95 gives 0.4275, a little less than other
        // Heavy foes.
        Looks("rift_glass_sentinel",   "Glass Sentinel",    "enemy.golem",              0xDCF6FF, 0x80E0FF, size: 0.95f);

        Looks("rift_wound_imp",        "Wound Imp",         "enemy.imp",                0xFFB0E0, 0xFF3070);
        Looks("rift_seared_blister",   "Seared Blister",    "enemy.qo.larva",           0xFF90C0, 0xFF4080);
        Looks("rift_scarhound",        "Scarhound",         "enemy.wolf",               0xE0A0C8);
        Looks("rift_bleeding_lantern", "Bleeding Lantern",  "enemy.qo.lantern_red",     0xFF90D0, 0xFF3070);
        Looks("rift_ash_cantor",       "Ash Cantor",        "enemy.orc_shaman",         0xE8B0FF, 0xFF50A0);
        Looks("rift_lidless_spawn",    "Lidless Spawn",     "enemy.qo.cyclope2",        null,     0xFF3070, size: 1.15f);
        Looks("rift_stitched_brute",   "Stitched Brute",    "enemy.orc_warrior",        0xD8A0C8);

        Looks("rift_weepcap",          "Weepcap",           "enemy.qo.mushroom",        0xFFD0DC);
        Looks("rift_grove_leech",      "Grove Leech",       "enemy.qo.larva2",          0xFFB0C0);
        Looks("rift_rootgnawer",       "Rootgnawer",        "enemy.qo.mole2",           0xFFD8E0);
        Looks("rift_flesh_bud",        "Flesh Bud",         "enemy.qo.slime4",          0xFFE0E0);
        Looks("rift_thorn_mourner",    "Thorn Mourner",     "enemy.fat_nun",            0xE8B8C8, 0xB0FF70);
        // Shares its mushroom sprites with fungal_lurker, which is also a Turret firing
        // spore_burst, so the tint and the light are what mark this one as a different foe.
        Looks("rift_weeping_bulb",     "Weeping Bulb",      "enemy.normal_mushroom",    0xFFB8C8, 0xB0FF70);
        // The widest body in the table: 0.45 * 1.5 gives a radius of 0.675. The null light is only
        // a placeholder and leaves the foe unlit.
        Looks("rift_flayed_bear",      "Flayed Bear",       "enemy.qo.bear",            0xFFD0D0, null,     size: 1.5f);

        Looks("ll_star_wisp",          "Star Wisp",         "enemy.qo.flam2",           0xE0F0FF, 0x9AD4FF);
        Looks("ll_moon_wraith",        "Moon Wraith",       "enemy.qo.spirit",          0xC8DCFF, 0xA0C8FF, flying: true);
        Looks("ll_comet_hound",        "Comet Hound",       "enemy.wolf",               0xB0C0FF, 0x90B0FF);
        // The sprites also serve cath_paladin and spire_knight at their normal size. Here 1.35
        // enlarges the picture and takes the Heavy radius from 0.45 to 0.6075.
        Looks("ll_orrery_sentinel",    "Orrery Sentinel",   "enemy.large_knight",       0xA8C0FF, 0x80A8FF, size: 1.35f);
        Looks("ll_nebula_slime",       "Nebula Slime",      "enemy.qo.slime",           0xD0B8FF, 0xB090FF);
        // Tinted but unlit: the null in the light column ends up as Color.Clear, whatever the tint
        // is.
        Looks("ll_starling",           "Starling",          "enemy.qo.blue_bat",        0xE8F4FF, null,     flying: true);

        Looks("ll_gilt_drake",         "Gilt Drake",        "enemy.qo.dragon_yellow",   0xFFE090, 0xFFC850);
        Looks("ll_marble_seraph",      "Marble Seraph",     "enemy.angel",              0xFFF0C8, 0xFFE0A0, flying: true);
        Looks("ll_gilded_bones",       "Gilded Bones",      "enemy.skelet",             0xFFD870, 0xFFC040);
        Looks("ll_treasure_golem",     "Treasure Golem",    "enemy.golem",              0xFFD890, 0xFFB030, size: 1.1f);
        Looks("ll_coin_bat",           "Coin Bat",          "enemy.qo.yellows_bat",     0xFFE890, null,     flying: true);
        Looks("ll_gilt_crawler",       "Gilt Crawler",      "enemy.qo.spider_yellow",   0xFFE080);
    }

    /// <summary>A size grows the body with the sprite; a scale grows the sprite alone.</summary>
    private static void Looks(
        string id, string name, string sprites, uint? tint = null, uint? light = null, bool flying = false, float size = 1f,
        float scale = 1f)
    {
        // Stores the display name under the foe's id and hands back the definition that the lines
        // below edit. The foe must already have been added by Foe.
        var enemy = ContentDB.Enemies.Text(id, name);
        enemy.SpriteSet = sprites;
        // Only null means that no tint was given. A passed 0x000000 is a real value, so it would
        // tint the foe black and not fall back to white.
        enemy.Tint = tint is { } tintRgb ? Color.FromRgb(tintRgb) : Color.White;
        // The fallback differs from that of the tint: a foe without a light gets the fully
        // transparent Color.Clear, because white would count as a light colour.
        enemy.LightColor = light is { } lightRgb ? Color.FromRgb(lightRgb) : Color.Clear;
        enemy.Flying = flying;
        // The product lets either factor act alone, since the other one stays at 1. No row passes
        // both at present; one with size 1.2 and scale 1.5 would be drawn at 1.8 while its body
        // grew by 1.2 only.
        enemy.Scale = size * scale;
        // Multiplies the radius already there, unlike the lines above, which assign. Running
        // before Foe would lose the tier's radius, and a second row for the same foe would apply
        // the size again: 0.45 with size 1.5 gives 0.675 once, but 1.0125 twice. Scale is left out
        // on purpose of the product, so that it enlarges the sprite alone.
        enemy.ColliderRadius *= size;
    }
}
