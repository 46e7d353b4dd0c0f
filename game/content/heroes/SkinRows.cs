/*
 * Fills ContentDB.Skins with the looks of six hero classes. Register runs in two passes: the Skin
 * calls add the rows, then the Text calls give the same ids a name and a description. The id
 * string is what joins the two passes, so a new skin needs a line in both, spelled alike. The
 * order column starts again at 0 for each class.
 */
#nullable enable

using static Veyldrift.Data.Rarity;

namespace Veyldrift.Data;

internal static class SkinRows
{
    public static void Register()
    {
        //   id                            class        sprites                   rarity     gems source     order
        Skin("skin_knight_default",        "knight",    "hero.knight_m",          Common,      0, "default",    0);
        // The second look of a class is "default" too, with its own sprites and order 1, so
        // "default" does not single out one skin per class.
        Skin("skin_knight_alt",            "knight",    "hero.knight_f",          Common,      0, "default",    1);
        // The secret "saints_altars" also grants this skin by its id, so a new id here has to be
        // carried over to SecretRows.
        Skin("skin_knight_ashen_saint",    "knight",    "npc.elite_knight",       Epic,        0, "pass",       2);
        // Order jumps from 2 to 4 here, as it does for the stalker's last skin: the numbers rank
        // the skins within a class and are no index into them.
        Skin("skin_knight_wyrmslayer",     "knight",    "npc.large_elite_knight", Legendary, 500, "shop",       4);
        Skin("skin_ranger_default",        "ranger",    "hero.elf_m",             Common,      0, "default",    0);
        Skin("skin_ranger_alt",            "ranger",    "hero.elf_f",             Common,      0, "default",    1);
        Skin("skin_ranger_ember_warden",   "ranger",    "enemy.ranger",           Epic,        0, "pass",       2);
        // The hero sets are spelled "wizzard" and the enemy set below "wizard". These strings name
        // sprite sets, so evening out the spelling would ask for a different one.
        Skin("skin_witch_default",         "witch",     "hero.wizzard_f",         Common,      0, "default",    0);
        Skin("skin_witch_alt",             "witch",     "hero.wizzard_m",         Common,      0, "default",    1);
        // Skins sold in the shop carry a price: 350 gems for an Epic one, 500 for the Legendary.
        Skin("skin_witch_cinder_oracle",   "witch",     "npc.mage",               Epic,      350, "shop",       2);
        // A "pass" skin costs 0 gems as a "default" one does, so the price alone does not tell
        // whether a skin is free to take; Source does.
        Skin("skin_witch_frostbound",      "witch",     "enemy.wizard",           Epic,        0, "pass",       3);
        Skin("skin_stalker_default",       "stalker",   "hero.lizard_m",          Common,      0, "default",    0);
        Skin("skin_stalker_alt",           "stalker",   "hero.lizard_f",          Common,      0, "default",    1);
        Skin("skin_stalker_ashveil",       "stalker",   "npc.thief",              Epic,      350, "shop",       2);
        Skin("skin_stalker_veyl_touched",  "stalker",   "enemy.gnoll_scout",      Legendary,   0, "pass",       4);
        Skin("skin_berserker_default",     "berserker", "hero.dwarf_m",           Common,      0, "default",    0);
        Skin("skin_berserker_alt",         "berserker", "hero.dwarf_f",           Common,      0, "default",    1);
        Skin("skin_berserker_bloodied",    "berserker", "npc.butcher",            Epic,      350, "shop",       2);
        Skin("skin_berserker_emberforged", "berserker", "npc.blacksmith",         Epic,        0, "pass",       3);
        // This class has one default look, so its pass skin takes order 1, where the other classes
        // have their second default.
        Skin("skin_plague_default",        "plague",    "hero.doc",               Common,      0, "default",    0);
        Skin("skin_plague_ash_mourner",    "plague",    "npc.tall_nun",           Epic,        0, "pass",       1);

        // By now the rows above are in ContentDB.Skins, and each id here repeats one of them. The
        // order of the lines within this block does not matter.
        Text("skin_knight_default",        "Ashen Knight",          "The armor he died in.");
        Text("skin_knight_alt",            "Ashen Dame",            "The armor she died in.");
        Text("skin_knight_ashen_saint",    "Ashen Saint",           "White as the day before the fire.");
        Text("skin_knight_wyrmslayer",     "Wyrmslayer",            "Armor of the knight who wounded Nhal'Gor.");
        Text("skin_ranger_default",        "Wayward Ranger",        "Leather and patience.");
        Text("skin_ranger_alt",            "Wayward Huntress",      "Leather and patience.");
        Text("skin_ranger_ember_warden",   "Ember Warden",          "Green, for woods that are green no more.");
        Text("skin_witch_default",         "Ember Witch",           "Singed robes, steady hands.");
        Text("skin_witch_alt",             "Ember Warlock",         "Singed robes, steady hands.");
        Text("skin_witch_cinder_oracle",   "Cinder Oracle",         "She saw the Veyl coming.");
        Text("skin_witch_frostbound",      "Frostbound",            "The fire is still in there. Somewhere.");
        Text("skin_stalker_default",       "Gloomstalker",          "Scales the color of swamp water.");
        Text("skin_stalker_alt",           "Gloomhuntress",         "Scales the color of swamp water.");
        Text("skin_stalker_ashveil",       "Ashveil",               "Hood up, blade out.");
        Text("skin_stalker_veyl_touched",  "Veyl-Touched",          "Stay in the mist long enough, and it stays in you.");
        Text("skin_berserker_default",     "Ironclad",              "Iron, beard and grudges.");
        Text("skin_berserker_alt",         "Ironclad Shieldmaiden", "Iron, braids and grudges.");
        Text("skin_berserker_bloodied",    "Bloodied",              "The apron is not for cooking.");
        Text("skin_berserker_emberforged", "Emberforged",           "Has stood closer to the fire than most.");
        Text("skin_plague_default",        "Plague Doctor",         "Beak full of herbs, heart full of spite.");
        Text("skin_plague_ash_mourner",    "Ash Mourner",           "Remembers every patient. The list is long.");
    }

    /// <summary>
    /// Takes the columns in the order of the table, which differs from that of the properties:
    /// source comes before order. The plain gem count becomes a CurrencyCost here, so a skin cannot
    /// be priced in another currency through this method.
    /// </summary>
    private static void Skin(string id, string classId, string sprites, Rarity rarity, int gems, string source, int order) =>
        ContentDB.Skins.Add(new()
        {
            Id = id,
            ClassId = classId,
            SpriteSet = sprites,
            Rarity = rarity,
            Cost = CurrencyCost.Gems(gems),
            Source = source,
            SortOrder = order,
        });

    private static void Text(string id, string name, string desc) => ContentDB.Skins.Text(id, name, desc);
}
