/*
 * Registers the names and descriptions of the weapons in English, plus a gender mark for
 * translations. AddTexts passes literal strings, row by row, to Text, which hands them to
 * ContentDB.Weapons and asks the result for the key of one more text, the gender, whose default
 * becomes NoGender. The nesting fixes the order: name and description are handed over before
 * Loc.AddDefault is called. Nothing here reads a weapon's figures, so wording that mentions counts
 * or effects has to be kept in step by hand.
 */
#nullable enable

using Veyldrift.Localization;

namespace Veyldrift.Data;

internal static partial class WeaponRows
{
    /// <summary>
    /// Goes in for every weapon in AddTexts, since Text has no parameter for another gender.
    /// Anything that compares a gender text with this mark has to change along with it.
    /// </summary>
    private const string NoGender = "-";

    /// <summary>
    /// The id is the link to the weapon and must match AddLooks letter for letter; the name is free
    /// text for the player and often differs from it. Option names such as "Rapid" get no gender in
    /// WeaponOptionRows, because the form they take depends on the weapon they are joined to.
    /// </summary>
    private static void AddTexts()
    {
        Text("w_rusty_sword", "Rusty Sword",
            "A pitted blade from the crypt racks. It still remembers how to bite.");
        Text("w_regular_sword", "Watchman's Sword",
            "Thirty years on the night watch. Now there is something to watch for.");
        Text("w_knight_sword", "Oathsworn Blade",
            "Its oath was spoken at the Saint's altar. The ground still answers to it.");
        Text("w_duel_sword", "Duelist's Rapier",
            "Made to settle matters of honor. It has never lost an argument.");
        Text("w_saw_sword", "Saw-Toothed Blade",
            "Designed by a surgeon, improved by a butcher.");
        Text("w_red_gem_sword", "Embersteel Sword",
            "Quenched in embers instead of water. It never quite cooled.");
        Text("w_golden_sword", "Gilded Reliquary Blade",
            "Too holy to be drawn, said the priests. The priests are dead.");
        Text("w_lavish_sword", "Sovereign's Edge",
            "Kings were crowned with it. A few were uncrowned, too.");
        // Shown as Veylcleaver, while the id and the sprite key both say anime_sword. A new name
        // needs only the second argument changed; a new id would have to follow in AddLooks as
        // well.
        Text("w_anime_sword", "Veylcleaver",
            "Forged to cut the mist. Some of the mist got in.");
        Text("w_katana", "Pale Moon Katana",
            "Patient as moonlight. The first cut is the one that counts.");
        Text("w_twin_daggers", "Twin Fangs",
            "Stalker's daggers. Fast enough to strike twice per breath.");
        Text("w_machete", "Grave Machete",
            "For cutting back what grows on graves. Lately, what climbs out.");
        Text("w_venom_fang", "Venom Fang",
            "Its first owner had four legs and did not miss it for long.");
        // "Three" is a word in a literal and is not read from ProjectileCount. The text belongs to
        // the id and not to a single roll, so an option that adds a shot leaves it as it is.
        Text("w_throwing_knives", "Throwing Knives",
            "Three at a time. One of them always means it.");
        Text("w_iron_axe", "Iron Axe",
            "Heavy, honest, brutal.");
        Text("w_cleaver", "Butcher's Cleaver",
            "It has cut worse meat than this.");
        Text("w_double_axe", "Twin-Headed Axe",
            "Two edges, so the way back counts as well.");
        Text("w_waraxe", "Ashen Waraxe",
            "It burned with its owner. Only one of them is still hot.");
        // Two weapons are called a hatchet: this one, whose id says throwing_axe, and w_hatchet,
        // the Woodsman's Hatchet. Go by the id when looking for either.
        Text("w_throwing_axe", "Returning Hatchet",
            "Throw it as far as you like. It knows the way home.");
        Text("w_hammer", "Smith's Hammer",
            "It shaped half the swords in Emberhold. Skulls are softer.");
        Text("w_mace", "Penitent's Mace",
            "Made for beating one's own breast. It works on others.");
        Text("w_spiked_baton", "Spiked Flail",
            "Wood, iron and a bad mood.");
        Text("w_big_hammer", "Mountain Breaker",
            "The dwarves opened mountains with it. Doors are no trouble.");
        Text("w_spear", "Pilgrim's Spear",
            "It began the road as a walking staff. The road got worse.");
        // Tells the player how to fire, so it must be revised if the weapon's Attack or ChargeTime
        // changes. That a full draw pierces is likewise only stated here, not brought about.
        Text("w_hunting_bow", "Hunting Bow",
            "Hold to draw, release to loose. A full draw pierces.");
        Text("w_longbow", "Yew Longbow",
            "Cut from a churchyard yew. It is used to funerals.");
        Text("w_shortbow", "Raven Shortbow",
            "Three arrows at a time. The ravens have learned to follow the sound.");
        Text("w_crossbow", "Heavy Crossbow",
            "Slow to load, quick to end a conversation.");
        Text("w_frost_bow", "Rimebound Bow",
            "Strung with a thread of winter. Wear gloves.");
        Text("w_ember_staff", "Ember Staff",
            "Spits embers that burn what they touch.");
        Text("w_thorn_staff", "Briar Staff",
            "It is still growing. Water it with whatever is at hand.");
        Text("w_frost_staff", "Staff of the Pale Widow",
            "A bride's last breath, caught in ice. She wants it back.");
        Text("w_storm_wand", "Storm Wand",
            "A small piece of bad weather. It likes company.");
        Text("w_veyl_tome", "Tome of the Hollow",
            "Do not read it aloud. It reads itself.");
        Text("w_toxic_flask", "Toxic Flask",
            "Lobbed vials that burst into poison pools.");
        Text("w_fire_flask", "Greek Fire Flask",
            "Water only makes it laugh.");
        // The seven is a literal too, like the three of w_shortbow above and of w_hexpistol below.
        // A change to how many shots these weapons fire does not reach their texts.
        Text("w_blunderbuss", "Witch-Hunter's Blunderbuss",
            "Seven verdicts at once, and not one acquittal.");
        Text("w_hexpistol", "Inquisitor's Hexpistol",
            "Three questions, asked very quickly.");
        // A mortar to the player, a bomb launcher by its id. Its shot uses prop.bomb, as does that
        // of w_powder_kegs, the other weapon with Powder in its name, so the two are easily mixed
        // up.
        Text("w_bomb_launcher", "Powder Mortar",
            "Aim high, then be somewhere else.");
        Text("w_falchion", "Gravedigger's Falchion",
            "For the roots, he said. It does its best work on what is nearly dead.");
        Text("w_claymore", "Barrow Claymore",
            "Taken from the hands of a winter king. It took three men to open them.");
        Text("w_scimitar", "Ashwind Scimitar",
            "Light as ash on the wind, and it gets everywhere.");
        Text("w_hexed_blade", "Hexed Blade",
            "Whoever cursed it was thorough. It drinks, and it shares.");
        Text("w_hatchet", "Woodsman's Hatchet",
            "Good for firewood. In the Blighted Wood, the firewood runs.");
        Text("w_greataxe", "Executioner's Greataxe",
            "One stroke was the custom. It keeps to the custom.");
        Text("w_warclub", "Troll Club",
            "Half a tree. Somewhere a troll has the other half.");
        Text("w_morningstar", "Morningstar",
            "The last star many a sinner saw.");
        Text("w_halberd", "Citadel Halberd",
            "Spear, axe and hook in one. The citadel could only pay for one guard.");
        Text("w_trident", "Drowned Trident",
            "It lay in the Mire for a hundred years. The cold came up with it.");
        // The id and the sprite key point to a knife, but the player reads of a lash. Judge how
        // the weapon strikes by its Attack and Signature, not by its id.
        Text("w_stiletto", "Gravebinder's Lash",
            "Made to tie the restless down. The tip does most of the talking.");
        Text("w_recurve", "Recurve Bow",
            "Short draw, quick hand, no speeches.");
        Text("w_ember_bow", "Emberstring Bow",
            "Every arrow leaves the string already burning.");
        Text("w_bone_staff", "Bone Staff",
            "Somebody's leg. It still kicks.");
        Text("w_reliquary_staff", "Reliquary Staff",
            "A finger of the Saint is sealed inside. It likes to point.");
        Text("w_whisper_wand", "Wand of Whispers",
            "It whispers a name, and the shot goes looking.");
        Text("w_repeater", "Witch-Hunter's Repeater",
            "For hunters who never trusted the first shot. Or the tenth.");
        Text("w_long_rifle", "Pilgrim's Long Rifle",
            "A long road calls for a long reach.");
        // Promises three bounces. The Bouncing option takes only weapons with a Bounce below 2, so
        // a weapon that does have three cannot roll it, and the number in the text is not
        // overtaken.
        Text("w_ricochet_arbalest", "Ricochet Arbalest",
            "Its bolts skip off stone like flat pebbles on a pond. Three times.");
        Text("w_ossuary_scepter", "Ossuary Scepter",
            "The skull spits out its teeth, then calls them back. They bite both ways.");
        Text("w_smoldering_censer", "Smoldering Censer",
            "Swung on its chain, it rains holy embers that keep on burning.");
        Text("w_gravewarden_sawdisc", "Gravewarden's Sawdisc",
            "A toothed disc for cutting coffin lids. It always comes home.");
        Text("w_hornet_hive", "Hornet Hive",
            "A paper nest on a crooked stick. Shake it and something angry comes out.");
        Text("w_ironknuckle", "Ironknuckle",
            "A gravedigger's gauntlet. Every punch cracks the flagstones.");
        Text("w_whalers_harpoon", "Whaler's Harpoon",
            "Spears the first thing it meets and reels it in. Bigger catches reel you in.");
        Text("w_moonglaive", "Moonglaives",
            "Three blades that dance around you before they fly.");
        Text("w_powder_kegs", "Sapper's Powder Kegs",
            "Roll them out and wait. The dead never look where they step.");
        Text("w_grave_cannon", "Grave Cannon",
            "Loads skulls from the ossuary. They bounce, they cackle, they burst.");
        Text("w_tempest_rod", "Tempest Rod",
            "A lightning rod torn from the citadel spire. The storm still remembers it.");
        Text("w_sporebloom_bough", "Sporebloom Bough",
            "A branch from the Blighted Wood, heavy with spores. Breathe out, never in.");
        Text("w_rimefrost_blunderbuss", "Rimefrost Blunderbuss",
            "Packed with hail from the Frostbarrow. Whatever it hits forgets how to run.");
        // Hints that wide sweeps heal the wielder, so it has to change if the weapon stops doing
        // that.
        Text("w_crimson_harvest", "Crimson Harvest",
            "A reaper's scythe. Every wide sweep feeds its wielder.");
        Text("w_sunlance_staff", "Sunlance Staff",
            "A shard of the Saint's dawn, bound to wood. It does not stop at the first sinner.");
        Text("w_mimic_maw", "Mimic's Maw",
            "Pried from a mimic's jaws. It still spits out the gold it swallowed.");
        // The special third swing is told here in words only. w_thunderhead_maul speaks of a third
        // blow in the same way; if either rhythm changes, its text must follow.
        Text("w_bonebreaker", "Bonebreaker",
            "A slab of iron on a femur. Its third swing goes all the way round.");
        Text("w_hand_cannon", "Penitent's Hand Cannon",
            "One shot, one sermon. The recoil is the penance.");
        Text("w_thunderhead_maul", "Thunderhead Maul",
            "Forged in the Stormspire. Its third blow brings the sky down.");
        Text("w_doomherald", "Doomherald",
            "Its rockets do not land. They arrive. Then the rest of them arrives.");
        Text("w_dragons_breath", "Dragon's Breath",
            "Point it. Hold it. Everything in front of you learns about fire.");
        Text("w_veyl_gatling", "Veyl Gatling",
            "It takes a moment to wake up. Then it does not stop.");
        Text("w_starfall", "Starfall Scepter",
            "Where its fire lands, the sky follows.");
        Text("w_dying_star", "Dying Star",
            "Hold it until it cannot hold itself.");
        Text("w_gravelord_rail", "Gravelord Railgun",
            "It does not miss. It does not stop. Walls are a suggestion it respects.");
        Text("w_event_horizon", "Event Horizon",
            "Its shots fall into themselves, and take the room with them.");
        // The seven w_rift_ rows take the same path as the others. What makes a weapon exclusive
        // to a rift is ExclusiveTo in WeaponDef, which IsExclusive tests, and not the prefix of
        // its id.
        Text("w_rift_shardglass", "Shardglass Blade",
            "Ground from the glass between worlds. Every swing leaves its reflection behind.");
        // Speaks of bouncing and bursting, which Bounce and SplitCount describe in figures; the
        // wording does not follow them.
        Text("w_rift_refraction", "Refraction Rod",
            "Its bolts bend off every wall and shatter into light.");
        Text("w_rift_woundcleaver", "Woundcleaver",
            "Its teeth were never forged. They grew in the wound and were pulled out.");
        Text("w_rift_cauterizer", "Cauterizer",
            "A surgeon's ray from the other side. Every wound it opens closes one of yours.");
        Text("w_rift_tearvine", "Tearvine Staff",
            "It weeps when raised. Wherever its tears fall, the ground is cursed.");
        Text("w_rift_gnawblade", "Gnawblade",
            "A blade of living flesh. It bites on its own and is never full.");
        Text("w_rift_lollipop", "Lollipop Maul",
            "A treat the size of a head. It tastes of sugar, then of stars, then of nothing at all.");
        // One of two scythes by their texts; the other is w_crimson_harvest, whose id does not say
        // so.
        Text("w_veyl_scythe", "Scythe of the Veyl",
            "The Reaper's own. It remembers every soul it took, and it wants more.");
    }

    /// <summary>Languages that bend "Rapid" or "Cruel" to the weapon's name give its gender; English has none.</summary>
    private static void Text(string id, string name, string desc) =>
        Loc.AddDefault(ContentDB.Weapons.Text(id, name, desc).TextKey("gender"), NoGender);
}
