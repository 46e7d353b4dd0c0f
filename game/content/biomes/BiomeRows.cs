/*
 * Registers the biomes of the acts and the rifts, then completes the same rows with looks and
 * English texts. Biome creates a row of either kind and works out its enemy pool; Rift builds on
 * it and sets the flags that only rifts use. Looks and texts find their rows again by id, so both
 * registering steps have to come first. It all runs once, inside ContentDB's fill, after the
 * enemies are in their table.
 */
#nullable enable

using static Veyldrift.Data.HazardKind;

namespace Veyldrift.Data;

/// <summary>Needs the finished enemy table, from which every biome collects its pool.</summary>
internal static partial class BiomeRows
{
    /// <summary>Lives everywhere, but only ever comes out of a chest.</summary>
    private const string Mimic = "mimic";

    /// <summary>
    /// Shared by all rifts, where the biomes of the acts have 2 or 3 floors.
    /// </summary>
    private const int RiftFloorsBeforeBoss = 9;

    // Spelled out, because the bare name would mean System.Void.
    private const HazardKind Void = HazardKind.Void;

    public static void Register()
    {
        // Acts before rifts: this is the order in which ContentDB.Biomes.All lists them.
        RegisterBiomes();
        RegisterRifts();
        // From here on rows are looked up by id, and a row not yet registered would throw.
        AddLight();
        AddProps();
        DressRifts();
        AddTexts();
    }

    /// <summary>
    /// Acts 1 to 7 have two biomes each and act 8 has one. The id does more than name the row:
    /// enemies list it in their Biomes, and the music key is built from it, so renaming one means
    /// changing those and the entries for looks and texts as well.
    /// </summary>
    private static void RegisterBiomes()
    {
        //    id            act floors boss                 mini-boss        hazards
        Biome("crypts",      1,     2, "osric",             "vesk",          [Spikes]);
        Biome("sewers",      1,     2, "rotfather",         "sump_mother",   [Poison, Spikes]);
        Biome("wood",        2,     2, "blightroot",        "gnarl",         [Thorns, Poison]);
        Biome("frost",       2,     2, "pale_widow",        "glacier_golem", [Ice, Spikes]);
        Biome("cinder",      3,     2, "vharzul",           "furnace_brute", [Lava, Fire]);
        Biome("citadel",     3,     2, "caedric",           "headsman",      [Spikes]);
        Biome("mire",        4,     2, "drowned_maw",       "bog_king",      [Poison, Pit]);
        Biome("cathedral",   4,     2, "auriel",            "penitent_king", [Spikes, Fire]);
        Biome("reach",       5,     2, "pyre_colossus",     "slag_watcher",  [Lava, Fire, Void]);
        Biome("garden",      5,     2, "rose_queen",        "sap_colossus",  [Thorns, Poison, Spikes]);
        Biome("wastes",      6,     2, "zahrak",            "gnoll_warlord", [Fire, Spikes, Pit]);
        Biome("stormspire",  6,     2, "velkas",            "storm_warden",  [Spikes, Void]);
        // The two biomes of act 7 are one floor longer than the others.
        Biome("trench",      7,     3, "abyssal_matriarch", "abyssal_ooze",  [Poison, Pit]);
        Biome("necropolis",  7,     3, "malgrave",          "bone_warden",   [Fire, Spikes, Void]);
        // Without a mini-boss, the only such row in either table.
        Biome("hollow",      8,     2, "nhalgor",           null,            [Void, Spikes]);
    }

    /// <summary>
    /// The second column is the guardian, which Rift stores as the row's MiniBossId. Arguments left
    /// out mean no hazard bonus, not whimsical and no lifeline.
    /// </summary>
    private static void RegisterRifts()
    {
        Rift("rift_veil",    "rift_mirrorborn",  [Void, Ice],           hazardBonus: 0.15f);
        Rift("rift_wound",   "rift_searing_eye", [Lava, Fire, Void],    hazardBonus: 0.15f);
        Rift("rift_flesh",   "rift_weeping_maw", [Poison, Thorns, Pit], hazardBonus: 0.15f);
        // An empty hazard list is allowed, and the last rift has one too.
        Rift("rift_rainbow", "rift_grand_teddy", [],                    whimsical: true);
        Rift("rift_astral",  "ll_star_eater",    [Void],                lifeline: true);
        Rift("rift_gilded",  "ll_hoardmaw",      [],                    lifeline: true);
    }

    /// <summary>
    /// Each id must already be registered, since the table reads the text keys from the row itself.
    /// For the crypts they are "biome.crypts.name" and "biome.crypts.desc". These are defaults in
    /// English, and the wording can change without touching any id.
    /// </summary>
    private static void AddTexts()
    {
        Text("crypts", "The Sunken Crypts",
            "Catacombs beneath the capital, where the faithful were buried — and refuse to stay so.");
        Text("sewers", "The Plague Sewers",
            "The city's filth flows here, and with it the sickness that killed half of Vaelmoor.");
        Text("wood", "The Blighted Wood",
            "A forest that drank the Veyl. The trees whisper. Some of them walk.");
        Text("frost", "The Frostbarrow",
            "Burial mounds of the old kings, buried now under a winter that never ends.");
        Text("cinder", "The Cinderdeep",
            "The forges beneath the mountain, where the Veyl set the very rock aflame.");
        Text("citadel", "The Fallen Citadel",
            "The Saint's own fortress, held now by the knights who betrayed him.");
        Text("mire", "The Drowned Mire",
            "A lake that swallowed three villages and kept their bells ringing underwater.");
        Text("cathedral", "The Sunless Cathedral",
            "The Saint's own cathedral, where the candles burn but give no light.");
        Text("reach", "The Obsidian Reach",
            "Black glass and open fire, where the mountain's heart was torn out.");
        Text("garden", "The Crimson Garden",
            "The queen's garden still blooms. Do not ask what feeds the roses.");
        Text("wastes", "The Sunscorched Wastes",
            "Dunes without end under a sun that never sets. Whatever the Veyl missed, the heat finished.");
        Text("stormspire", "The Stormspire",
            "A tower of black stone that drinks the lightning. Its stairs never seem to end.");
        Text("trench", "The Abyssal Trench",
            "Below the Mire the water goes down forever, and something down there is still breathing.");
        Text("necropolis", "The Ashen Necropolis",
            "The Saint's capital burned to the bone. Its dead still ring the bells and keep the hours.");
        Text("hollow", "The Hollow Crown",
            "The pit beneath the capital. Here the Veyl was born, and here it sleeps.");
        Text("rift_veil", "The Glass Veil",
            "Behind the mirror the Veyl keeps what it took: reflections that outlived their owners, and a cold that never melts.");
        Text("rift_wound", "The Ember Wound",
            "A gash in the world that never closed. The Veyl bleeds through it as violet fire, and the ground beats like a pulse.");
        Text("rift_flesh", "The Fleshgrove",
            "A grove that grew out of something still alive. The ground is warm, the trees weep, and the spores remember your name.");
        Text("rift_rainbow", "Rainbow's End",
            "A pocket of the Veyl that dreamed it was a nursery. Everything is soft, sweet and smiling, and it all wants a hug.");
        Text("rift_astral", "The Astral Orrery",
            "A clockwork sky the Veyl stole and wound backwards. The stars still turn here, and some of them have teeth.");
        Text("rift_gilded", "The Gilded Reverie",
            "A dream of endless wealth the Veyl keeps for itself. Every coin is warm, every statue is watching, " +
            "and greed is the floor you walk on.");
    }

    /// <summary>
    /// Builds and registers one row. The enemy pool is copied here and now, in the order of the
    /// enemy table: an enemy joins if its Biomes contain this id, and the mimic is left out even if
    /// it lists the biome. Enemies added later would not appear. EliteIds stays empty, so elites
    /// come from the same pool. Boss and mini-boss ids are stored as given, without a lookup. Ids
    /// must be unique: Add logs a duplicate and returns it unregistered.
    /// </summary>
    private static BiomeDef Biome(string id, int act, int floors, string? boss, string? miniBoss, HazardKind[] hazards) =>
        ContentDB.Biomes.Add(new()
        {
            Id = id,
            Act = act,
            FloorsBeforeBoss = floors,
            BossId = boss,
            MiniBossId = miniBoss,
            Hazards = hazards,
            EnemyIds = [.. ContentDB.Enemies.All.Where(enemy => enemy.Id != Mimic && enemy.Biomes.Contains(id)).Select(enemy => enemy.Id)],
            Tileset = "duskit",
            MusicKey = "music." + id,
            BossMusicKey = "music.boss",
        });

    /// <summary>
    /// A rift is a biome of act 0 without a boss, whose guardian takes the place of the mini-boss.
    /// Its enemies are chosen like any other biome's, by the rift's id in their Biomes.
    /// </summary>
    private static void Rift(
        string id, string guardian, HazardKind[] hazards, float hazardBonus = 0f, bool whimsical = false, bool lifeline = false)
    {
        var rift = Biome(id, act: 0, RiftFloorsBeforeBoss, boss: null, guardian, hazards);
        // These flags are set after the row has joined the table, which is fine only while the
        // fill is running; afterwards rows are shared and must not change.
        rift.IsRift = true;
        rift.HazardIntensityBonus = hazardBonus;
        rift.Whimsical = whimsical;
        rift.Lifeline = lifeline;
    }

    /// <summary>
    /// Biomes pass no flavor text, so that default is registered with null.
    /// </summary>
    private static void Text(string id, string name, string desc) => ContentDB.Biomes.Text(id, name, desc);
}
