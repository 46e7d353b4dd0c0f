/*
 * Gives gear its names, descriptions, flavour lines and icons, keyed by the ids that Register has
 * put into ContentDB.Items. Register calls AddIconsAndTexts last, because Show reaches an item by
 * its id and then sets IconKey on it, so the row has to be in the table already. No stat, slot or
 * effect is set here: figures in the descriptions are plain words, and a change of balance has to
 * be made in the effect or row as well as in the text. Pieces of sets get their names and icons in
 * SetRows.
 */
#nullable enable

namespace Veyldrift.Data;

internal static partial class ItemRows
{
    /// <summary>
    /// Follows the order of the rows: base items, uniques, secret relics, the fixed item, rift
    /// relics. That order only helps reading, since nothing is added to the table here and loot is
    /// not affected. A new row needs its own Show call with exactly the same id, or it is left
    /// without an icon key.
    /// </summary>
    private static void AddIconsAndTexts()
    {
        // Base items pass neither desc nor flavor, so both reach Text as null.
        Show("hood",           "icon.teskel.hat_01a",      "Pilgrim's Hood");
        Show("leather_cap",    "icon.teskel.helmet_01a",   "Leather Cap");
        Show("bascinet",       "icon.teskel.helmet_01c",   "Bascinet");
        Show("barbute",        "icon.teskel.helmet_02b",   "Barbute");
        Show("great_helm",     "icon.teskel.helmet_02d",   "Great Helm");
        Show("padded_coat",    "icon.teskel.armor_01a",    "Padded Coat");
        Show("chain_shirt",    "icon.teskel.armor_01b",    "Chain Shirt");
        Show("acolyte_robe",   "icon.496.a_clothing02",    "Acolyte's Robe");
        Show("brigandine",     "icon.teskel.armor_01c",    "Brigandine");
        Show("plate_cuirass",  "icon.teskel.armor_01d",    "Plate Cuirass");
        Show("wraps",          "icon.teskel.gloves_01a",   "Hand Wraps");
        Show("leather_gloves", "icon.teskel.gloves_01b",   "Leather Gloves");
        Show("gauntlets",      "icon.teskel.gloves_01c",   "Iron Gauntlets");
        Show("war_gauntlets",  "icon.teskel.gloves_01d",   "War Gauntlets");
        Show("sandals",        "icon.teskel.boots_01a",    "Worn Sandals");
        Show("leather_boots",  "icon.teskel.boots_01b",    "Leather Boots");
        Show("greaves",        "icon.teskel.boots_01c",    "Greaves");
        Show("warboots",       "icon.teskel.boots_01d",    "Sabatons");
        Show("copper_ring",    "icon.teskel.ring_01a",     "Copper Ring");
        Show("silver_ring",    "icon.teskel.ring_02b",     "Silver Ring");
        Show("signet",         "icon.teskel.ring_03c",     "Signet Ring");
        Show("charm",          "icon.teskel.necklace_01a", "Bone Charm");
        Show("pendant",        "icon.teskel.necklace_02b", "Silver Pendant");
        Show("reliquary",      "icon.teskel.necklace_03c", "Reliquary Amulet");

        // For the uniques and the secret relics the single line of lore is the fourth argument, so
        // it is stored as desc and flavor stays null. The picture does not decide where an item is
        // worn: this shield sits in the Armor slot, as its row says.
        Show("u_hearthguard_aegis", "icon.teskel.shield_02e", "Hearthguard Aegis",
            "A shield that once guarded the Saint's altar.");
        Show("u_saints_ember", "icon.teskel.necklace_03e", "The Saint's Ember",
            "A coal from Aurelion's heart. It never cools.");
        Show("u_galeheart", "icon.teskel.boots_01e", "Galeheart",
            "Its wearer moves like a gust.");
        Show("u_huntsmans_mark", "icon.teskel.ring_03e", "Huntsman's Mark",
            "A brand that marks prey for death.");
        Show("u_phoenix_cinder", "icon.teskel.necklace_02e", "Phoenix Cinder",
            "Ash that remembers being a bird of flame.");
        Show("u_frostfang_circlet", "icon.teskel.helmet_01d", "Frostfang Circlet",
            "Cold enough to burn.");
        Show("u_stormcallers_eye", "icon.teskel.ring_02e", "Stormcaller's Eye",
            "Lightning sleeps inside the gem.");
        Show("u_widows_kiss", "icon.teskel.gloves_01e", "Widow's Kiss",
            "Rumored to be cursed. Rumors are true.");
        Show("u_cloak_of_shades", "icon.teskel.armor_01e", "Cloak of Shades",
            "Woven from the shadows of hanged men.");
        // Shares its icon with war_gauntlets. Icon keys are not unique, so an item can't be
        // identified by one.
        Show("u_cleaver_of_kings", "icon.teskel.gloves_01d", "Cleaver of Kings",
            "Three crowns were split by it.");
        Show("u_titans_grip", "icon.teskel.gloves_01c", "Titan's Grip",
            "Gauntlets forged for hands far larger than yours.");
        Show("u_rotting_censer", "icon.teskel.necklace_01e", "Rotting Censer",
            "It swings on its own, trailing sickness.");
        // A flute to look at, but worn as a Ring.
        Show("u_pied_piper", "icon.qo.item_pan_flute", "The Pied Piper's Flute",
            "The rats remember the tune.");
        // Uses the same icon key as the fortune potion, so a new picture under that key shows up
        // on both.
        Show("u_philosophers_vial", "item.flask_big_yellow", "Philosopher's Vial",
            "Turns poison into medicine. Mostly.");
        Show("u_ember_heart", "icon.496.i_ruby", "Ember Heart",
            "A shard of the Last Ember, still beating.");
        Show("u_veyl_eater", "icon.496.i_amethist", "Veyl-Eater",
            "It feeds on the dark — and on you.");
        Show("u_wardens_lantern", "icon.496.i_torch02", "Warden's Lantern",
            "Carried by the last watchman of Vaelmoor.");
        Show("u_hollow_crown_band", "icon.teskel.ring_01e", "Band of the Hollow Crown",
            "The Order's sigil. Wearing it feels like a betrayal.");
        // Worn as Boots, and drawn with the icon of the greaves.
        Show("u_gravediggers_spade", "icon.teskel.boots_01c", "Gravedigger's Spade",
            "Digs up gold where others find bones.");
        Show("u_mimics_tongue", "icon.496.i_tentacle", "Mimic's Tongue",
            "Ripped from a chest that bit back.");
        // The ids of secret relics lack the "u_" of the uniques because loot finds them through
        // the boss's id that they start with. Renaming one means changing the row and this call
        // together.
        Show("old_gullet_hide", "icon.oruvek.leather_armour", "Gullethide Jerkin",
            "Still warm on the inside. Do not ask why.");
        Show("unblinking_hood", "icon.oruvek.leather_helm", "Lidless Hood",
            "Wear it, and the dark has nowhere left to hide.");
        Show("stillborn_oath", "icon.oruvek.ring_of_fire", "Stillborn Oath",
            "It swore to guard the Hearth. It never woke to keep its word.");
        Show("mother_hush_candle", "icon.teskel.candle_01b", "Unsnuffed Candle",
            "The one candle she could not put out.");
        Show("tithe_taker_grasp", "icon.oruvek.leather_gauntlet", "Grasp of the Tithe",
            "It takes its toll in blood, one cut at a time.");

        // The argument is named to skip desc; given by position, the line would be stored as the
        // description.
        Show("starter_emberwrought", "icon.496.a_armor05", "Emberwrought Hauberk",
            flavor: "Forged at the Last Hearth for those who carry its flame.");

        // Rift relics fill both texts: desc explains the effect behind UniqueKey, flavor is lore.
        // The stats in Implicit are not repeated in the words. With 50 weapon damage, 120% comes
        // to 60 Arcane damage for each enemy nearby.
        Show("rift_veil_helm", "icon.perrin.helmet_diamond", "Glassborn Helm",
            "The first hit you take in each combat room shatters harmlessly into glass, " +
            "dealing 120% weapon damage as Arcane to nearby enemies and chilling them.",
            "Look closely: the face in the visor is not quite yours.");
        // Three hits of 100 give one echo of 60, a fifth more damage over the three, but only
        // while a second enemy is near.
        Show("rift_veil_mirror", "icon.oruvek.mirror", "Mirror of Echoes",
            "Every third weapon hit is mirrored: an Arcane echo strikes another nearby enemy for 60% of that hit.",
            "It shows the room as it will be a moment from now.");
        Show("rift_veil_boots", "icon.perrin.boots_diamond", "Glasswalkers",
            "After a dash, your next weapon hit within 2 seconds deals +60% damage and freezes the target (bosses are chilled instead).",
            "Every step rings like a struck bell, and leaves no print.");
        // Two limits work together: after losing 40 health the most that comes back is 24, which
        // at 25% takes 96 damage dealt within the 3 seconds.
        Show("rift_wound_armor", "icon.perrin.chestplate_shadow", "Sutured Hauberk",
            "For 3 seconds after you are hurt, each hit you land restores 25% of its damage as health, up to 60% of what you lost.",
            "Stitched with violet thread that is still warm.");
        Show("rift_wound_gloves", "icon.brindle.armor_hand_4", "Cinderstitch Grips",
            "Your hits have a 15% chance to burn. You deal +20% damage to burning enemies, " +
            "and when one dies its fire leaps to two nearby enemies.",
            "The seams glow when you clench your fists.");
        Show("rift_wound_ring", "icon.hue32.item_ring_gold_gem_red", "Magma Band",
            "Every fifth kill tears the ground open: violet magma erupts where the enemy fell, " +
            "dealing 150% weapon damage and burning the area for 3 seconds.",
            "The stone is cool. The ring is not.");
        Show("rift_flesh_crown", "icon.brindle.wizard_crown_7", "Weeping Thorncrown",
            "When you are hit, the crown weeps thorns: nearby enemies take 150% weapon damage and bleed. Once every 3 seconds.",
            "It weeps for you. It would rather weep for them.");
        Show("rift_flesh_ring", "icon.hue32.item_ring_gold_gem_green", "Ninth Seed",
            "Kills have a 25% chance to burst into spores: nearby enemies are poisoned and cursed, taking +15% damage for 5 seconds.",
            "Eight seeds were planted. The ninth planted itself.");
        // Per second this is 0.5% healing and 15% weapon damage. Below 40% health the interval
        // halves, so both double to 1% and 30%.
        Show("rift_flesh_heart", "icon.oruvek.heart", "Still-Beating Heart",
            "In battle it beats every 4 seconds (every 2 below 40% health): " +
            "you heal 2% of your health and enemies around you take 60% weapon damage as Poison.",
            "Nobody knows whose it was. It does not seem to mind.");
        // A fourth hit of 100 sends 40 to each of up to four others, 160 in all. There are four
        // colours for four targets, so no colour has to repeat.
        Show("rift_rainbow_band", "icon.hue32.item_ring_gold_gem_blue", "Prism Band",
            "Every fourth weapon hit splits into a rainbow: up to 4 other nearby enemies take 40% of that hit, " +
            "each in a different color (Fire, Ice, Poison, Arcane) with its status.",
            "Somewhere at the end of it there is gold. Nobody who went looking came back to say.");
        // With 200 maximum health it triggers below 70 and heals 30, so the wearer ends under half
        // health.
        Show("rift_rainbow_locket", "icon.hue32.item_pearl_necklace", "Hug-Me Locket",
            "Once per combat room, when you drop below 35% health a giant hug heals 15% of your health, " +
            "makes you invulnerable for 1 second and knocks nearby enemies away, weakened.",
            "Inside, a picture of a bear. It is smiling at you. It was not smiling yesterday.");
        // One strike of 220% every 6 seconds averages about 37% weapon damage per second.
        Show("ll_starchart", "icon.496.ac_necklace03", "Starchart Pendant",
            "Every 6 seconds, a falling star strikes the toughest enemy near you for 220% weapon damage as Arcane.",
            "The stars on it move. Tonight they are pointing at someone.");
        // Half-second ticks over 2 seconds make about four, or 160% weapon damage to an enemy that
        // stays on the trail throughout.
        Show("ll_comet_treads", "icon.hue32.armor_boots_platinum", "Comet Treads",
            "Dashing leaves a trail of stardust for 2 seconds: " +
            "enemies on it take 40% weapon damage as Arcane every half second and are chilled.",
            "Walk softly. Every step leaves a little sky behind.");
        Show("ll_midas_grips", "icon.brindle.armor_hand_10", "Midas Grips",
            "Your weapon hits have a 12% chance to gild the enemy for 2 seconds: it is stunned, " +
            "takes +30% damage from you and drops coins when the gold fades.",
            "Whatever you hold too long turns to gold. Hold on anyway.");
        // The tenth stack reaches the cap of +30% damage; further pickups add no more.
        Show("ll_crown_avarice", "icon.hue32.armor_helmet_gold_horns", "Crown of Avarice",
            "Every pickup of gold grants +3% damage for 8 seconds, stacking up to 10 times.",
            "Heavy is the head. Heavier still is the purse.");
    }

    /// <summary>
    /// Text stores the words and hands back the item, which lets the icon be set in the same
    /// expression. IconKey has an internal setter for this, while the other properties of the item
    /// can only be set as it is created.
    /// </summary>
    private static void Show(string id, string icon, string name, string? desc = null, string? flavor = null) =>
        ContentDB.Items.Text(id, name, desc, flavor).IconKey = icon;
}
