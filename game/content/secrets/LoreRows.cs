/*
 * Fills ContentDB.Lore with the pages found in the biomes. Register lists them, and Page makes
 * each into a row and then stores its title and text under the row's id. Biome and number together
 * form that id, which LoreDef.FoundFlag builds on, so both are bound to what a player's profile
 * remembers. Titles and texts take no part in it and can be reworded freely.
 */
#nullable enable

namespace Veyldrift.Data;

internal static class LoreRows
{
    public static void Register()
    {
        // Becomes the row "l_crypts_1" with Order 0, and its flag in the profile is
        // "lore.l_crypts_1". A changed biome or number would make a new flag, and a page already
        // read would count as unread.
        Page("crypts", 1, "A Mason's Note",
            "We sealed the lower vaults on the Saint's orders. Three days later we heard knocking. From the inside.");
        // The escaped quotes belong to the text and are shown to the player. The two strings are
        // joined as they stand, so the space at the end of the first keeps the sentences apart.
        Page("crypts", 2, "Osric's Decree",
            "\"Let no grave be opened, for the dead of Vaelmoor are the King's own.\" The ink is fresh. " +
            "The King has been dead for a century.");
        // Numbering starts again at 1 for each biome, so the number is unique only together with
        // the biome's id.
        Page("sewers", 1, "Physician's Journal",
            "The rats came first. Then the fever. Then the fevered began to walk. I have stopped writing names.");
        Page("sewers", 2, "Scrawled on a Pipe",
            "HE IS SO BIG NOW. HE LOVES US ALL.");
        Page("wood", 1, "Ranger's Tally",
            "Seventeen wolves this week. Their eyes glow violet. The trees moved closer to the camp last night.");
        Page("wood", 2, "Druid's Lament",
            "Mother Blightroot sang to the forest for a thousand years. Now she only screams.");
        // The dash is not an ASCII character, so this source must stay in an encoding that keeps
        // it.
        Page("frost", 1, "A Frozen Letter",
            "My love, I will be home before the first snow. — The letter was never sent.");
        Page("frost", 2, "Barrow Inscription",
            "Here lie the winter kings. May the cold keep them. May the cold keep us from them.");
        Page("cinder", 1, "Forgemaster's Ledger",
            "Vharzul demands more fuel. We gave him coal. We gave him iron. Tomorrow he wants the smiths.");
        Page("cinder", 2, "Dwarven Runes",
            "The mountain halls fell not to fire, but to the thing that taught fire to hate.");
        Page("citadel", 1, "Caedric's Confession",
            "The Order promised me the Saint's power. I opened the gate. I watched him burn. I did not get his power.");
        Page("citadel", 2, "Torn Banner",
            "The sun of Aurelion, stitched in gold. Someone has painted it black.");
        Page("mire", 1, "The Bell-Ringer's Vow",
            "Every night I ring the bell so the drowned know where the village was. Last night, something rang back.");
        Page("mire", 2, "A Fisherman's Warning",
            "Never cast past the third bell. What your net brings up will not be fish, and it will remember your face.");
        // A page's place among its biome's pages comes from its number and not from its line here,
        // so blocks can be moved about without changing an Order.
        Page("cathedral", 1, "The Choir Ledger",
            "Forty voices sang the dawn hymn. Thirty-nine came back. The fortieth still sings behind the altar, alone.");
        Page("cathedral", 2, "Auriel's Prayer",
            "Lord, I cannot see you. They tell me this is faith. They tell me you are still here.");
        Page("reach", 1, "A Miner's Last Shift",
            "We dug for the mountain's heart and found it beating. The glass walls hummed. Then the fire woke up.");
        Page("reach", 2, "A Glass Tablet",
            "The Colossus was carved to guard the forge of the world. No one told it the world had ended.");
        Page("garden", 1, "A Courtier's Note",
            "The queen invited us to admire her roses. The gardeners never left. Neither, I fear, shall we.");
        Page("garden", 2, "Isaure's Diary",
            "Red roses grow best in red soil. I have found a way to keep the soil red forever.");
        Page("wastes", 1, "A Crusader's Last Page",
            "We marched south to bring the Saint's light to the dunes. The sand drank our water, then our horses, then our prayers.");
        Page("wastes", 2, "Carved on a Sunstone",
            "Zahrak was king here before there were kings. He sleeps under the sand and dreams of crowns.");
        // The first argument has to be the biome's id exactly as its own row has it, because it is
        // copied to BiomeId unchecked; a misspelt one still makes a page, but for a biome of that
        // spelling.
        Page("stormspire", 1, "Apprentice's Log",
            "The master says the storm will answer if we climb high enough. Twelve of us went up. The lightning came down.");
        Page("stormspire", 2, "Velkas' Treatise",
            "Heaven is silent because heaven is empty. Only the storm is left up there. I mean to rule it.");
        Page("trench", 1, "Fisherman's Charm",
            "Tied to a rope that went down further than any rope should. On the other end: a tooth the size of a man.");
        Page("trench", 2, "Tide Hymn",
            "The Mother of the Deep had many children. The Maw was only the hungriest.");
        Page("necropolis", 1, "The Regent's Edict",
            "By order of Regent Malgrave, the dead of the capital remain subjects of the crown. Taxes will be collected.");
        Page("necropolis", 2, "Ash on a Gravestone",
            "Here lies the capital of Vaelmoor. It burned for nine days. On the tenth, it stood up.");
        Page("hollow", 1, "Mother Vesper's Hymn",
            "Dusk is mercy. Dusk is rest. Why do you cling to the burning?");
        Page("hollow", 2, "The Last Ember",
            "Seven shards. Seven lords. One Hearth that remembers how to burn.");
        // From here on the biomes have a single page each, with number 1 and Order 0. Their ids
        // hold an underscore themselves, as in "l_rift_veil_1", so a page's biome should be read
        // from BiomeId and not cut out of the id. The prefix does not make a biome a rift either:
        // RiftTuning.IsRiftBiome asks the biome's row.
        Page("rift_veil", 1, "A Note Left on the Glass",
            "I saw myself in the mirror and waved. My reflection did not wave back. It was busy. It had somewhere to be.");
        Page("rift_wound", 1, "A Surgeon's Oath",
            "I swore to close every wound. The Veyl showed me one that cannot close, and asked me to try.");
        Page("rift_flesh", 1, "A Gardener's Last Entry",
            "Watered the grove at dawn. It thanked me. I did not teach it to speak. Tomorrow I will plant myself.");
        Page("rift_rainbow", 1, "A Child's Drawing",
            "Mama, I found the rainbow door. The bears are so soft. They say I can stay forever. They say forever is not very long here.");
        // Here too the first string ends in a space, for the sentence that follows.
        Page("rift_astral", 1, "An Astronomer's Margin Note",
            "The orrery runs backwards now. Yesterday I watched a star set before it rose. " +
            "Tomorrow I will see it again for the first time.");
        Page("rift_gilded", 1, "A Merchant's Ledger",
            "Profit, profit, profit. The numbers will not stop rising. I have not eaten in a week. I am so rich.");
    }

    /// <summary>
    /// Numbers count from 1, since a 0 would give Order -1. Using a number twice within a biome
    /// would build the same id twice.
    /// </summary>
    private static void Page(string biome, int number, string title, string text)
    {
        // The row comes first because its id is needed for the text below.
        var page = ContentDB.Lore.Add(new() { Id = $"l_{biome}_{number}", BiomeId = biome, Order = number - 1 });
        ContentDB.Lore.Text(page.Id, title, text);
    }
}
