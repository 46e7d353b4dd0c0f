/*
 * Gives the biomes their look: light, tints, props, floor tiles, accents and banners. The three
 * upper methods are tables, and each entry goes through a small helper that finds the row by id in
 * ContentDB.Biomes and writes its properties. The rows must therefore be registered first, which
 * Register sees to. No two helpers write the same property, so the three tables can run in any
 * order among themselves. What a biome is not given here keeps the default from BiomeDef.
 */
#nullable enable

using static Veyldrift.Data.AmbientKind;

namespace Veyldrift.Data;

internal static partial class BiomeRows
{
    /// <summary>
    /// Every biome and rift has one entry. The colours are packed as 0xRRGGBB, so the crypts'
    /// ambient 0x7D89B8 is red 125, green 137 and blue 184. A biome without an entry would raise no
    /// error and would keep BiomeDef's defaults, with a darkness of 0 and Dust as its particles.
    /// </summary>
    private static void AddLight()
    {
        // Where the place itself is green or blue, its torches are warm, so that the eye finds a warm and a cold.
        //    id              ambient   intensity torch     floor     wall      fog       darkness particles
        Light("crypts",       0x7D89B8,    0.42f, 0xFFB070, 0xC8C4D4, 0xA8A4B8, 0x0E0E18,   0.50f, Dust);
        Light("sewers",       0x7F9A6A,    0.40f, 0xFFB060, 0xB8C4A0, 0x94A080, 0x0C120A,   0.55f, Bubbles);
        Light("wood",         0x6A8A6A,    0.40f, 0xFFD890, 0xA8C498, 0x7A9468, 0x0A120C,   0.55f, Fireflies);
        Light("frost",        0x8AB4E0,    0.50f, 0xFFBE78, 0xD8ECFF, 0xB4CCE8, 0x0C1420,   0.45f, Snow);
        Light("cinder",       0xB07050,    0.42f, 0xFF8A40, 0xD8A890, 0xA87060, 0x1A0806,   0.50f, Embers);
        Light("citadel",      0x9A88B0,    0.48f, 0xFFD890, 0xD4C8DC, 0xB0A0C0, 0x120E18,   0.40f, Rain);
        Light("mire",         0x5A9A98,    0.40f, 0xFFB264, 0x9CC8C0, 0x78A8A0, 0x06120F,   0.60f, Bubbles);
        Light("cathedral",    0xB8A070,    0.50f, 0xFFE9A0, 0xCCC2A9, 0xCABD9C, 0x14100A,   0.40f, Dust);
        Light("reach",        0xA04838,    0.38f, 0xFF5A30, 0x8A6068, 0x5C4450, 0x120406,   0.60f, Embers);
        Light("garden",       0xA05868,    0.42f, 0xFFD08A, 0xC8A0A8, 0x9C7480, 0x12060A,   0.50f, Fireflies);
        Light("wastes",       0xDCB478,    0.56f, 0xFFC070, 0xF0D8A8, 0xD0B080, 0x1A1208,   0.30f, Sand);
        Light("stormspire",   0x7088B8,    0.45f, 0xFFC27A, 0xC0C8E0, 0xA0ACC8, 0x0A0E1A,   0.45f, Rain);
        Light("trench",       0x4A80A8,    0.44f, 0xFFA66A, 0x98C0D8, 0x7AA0B8, 0x040A14,   0.55f, Bubbles);
        Light("necropolis",   0x8A7068,    0.40f, 0xFF9050, 0xB0A098, 0x8C7C74, 0x100806,   0.55f, Embers);
        // From here on the torches need not be warm: this one is violet, and the next is a pale
        // cyan close to its own ambient colour.
        Light("hollow",       0x7A50B0,    0.35f, 0xC08CFF, 0xB4A0D8, 0x7A60A8, 0x08040E,   0.65f, Stars);
        // The darkest entry, with both the lowest ambient intensity and the highest darkness of
        // the table.
        Light("rift_veil",    0x8FE8FF,    0.34f, 0x9FF6FF, 0xB8D4EC, 0xC8E0FF, 0x02060C,   0.75f, Stars);
        Light("rift_wound",   0xB04080,    0.40f, 0xFF3070, 0xE0C0DC, 0x8A4060, 0x12030A,   0.60f, Embers);
        Light("rift_flesh",   0xC06080,    0.40f, 0xB0FF70, 0xF0C0C8, 0xA06070, 0x10040A,   0.55f, Spores);
        // The opposite extreme: intensity 0.90 and darkness 0.08.
        Light("rift_rainbow", 0xFFE0F4,    0.90f, 0xFFF0FF, 0xFFFFFF, 0xF4D4FF, 0x2A1838,   0.08f, Fireflies);
        // White floor and wall tints equal the defaults of BiomeDef; they are spelled out because
        // Light takes every column.
        Light("rift_astral",  0x5868C8,    0.50f, 0xA8DCFF, 0xFFFFFF, 0xFFFFFF, 0x04061A,   0.55f, Stars);
        Light("rift_gilded",  0xFFD890,    0.60f, 0xFFD070, 0xFFFFFF, 0xFFFFFF, 0x1A1206,   0.32f, Fireflies);
    }

    /// <summary>
    /// Each entry sets the whole prop list of its biome, so a second entry for the same id would
    /// replace the first rather than add to it.
    /// </summary>
    private static void AddProps()
    {
        Props("crypts",       "prop.column", "prop.skull", "prop.candle", "prop.ombrel.sarcophagus_a", "prop.ombrel.urn_purple_a",
                              "prop.ombrel.coffin_upright_a");
        // A key need not begin with "prop."; the last one here names a tile.
        Props("sewers",       "prop.crate", "prop.ombrel.cauldron_a", "prop.ombrel.urn_green_a", "tile.duskit.wall_goo");
        Props("wood",         "prop.ombrel.post_tall", "prop.ombrel.stele", "prop.crate");
        Props("frost",        "prop.column", "prop.ombrel.sarcophagus_c", "prop.skull");
        Props("cinder",       "prop.lava.rock_1", "prop.lava.rock_2", "prop.ombrel.cauldron_b", "prop.crate");
        Props("citadel",      "prop.column", "prop.wall_banner_red", "prop.ombrel.post_chains", "prop.ombrel.chains_a");
        Props("mire",         "prop.crate", "prop.ombrel.urn_green_a", "prop.ombrel.post_broken", "prop.ombrel.cauldron_a");
        Props("cathedral",    "prop.column", "prop.wall_banner_yellow", "prop.ombrel.candles_a", "prop.ombrel.stele",
                              "prop.ombrel.sarcophagus_b");
        Props("reach",        "prop.lava.rock_1", "prop.lava.rock_2", "prop.ombrel.post_torch", "prop.ombrel.chains_b");
        Props("garden",       "prop.ombrel.post_tall", "prop.ombrel.urn_purple_a", "prop.ombrel.stele", "prop.crate");
        Props("wastes",       "prop.lava.rock_1", "prop.lava.rock_2", "prop.ombrel.urn_purple_a", "prop.ombrel.post_broken", "prop.skull");
        Props("stormspire",   "prop.column", "prop.wall_banner_blue", "prop.ombrel.stele", "prop.ombrel.post_chains",
                              "prop.ombrel.candles_a");
        Props("trench",       "prop.crate", "prop.ombrel.urn_green_a", "prop.ombrel.post_broken", "prop.ombrel.chains_a",
                              "prop.ombrel.cauldron_a");
        Props("necropolis",   "prop.column", "prop.skull", "prop.candle", "prop.ombrel.sarcophagus_b", "prop.ombrel.coffin_upright_a",
                              "prop.ombrel.post_torch");
        Props("hollow",       "prop.column", "prop.ombrel.stele", "prop.skull");
        Props("rift_veil",    "prop.ombrel.stele", "prop.ombrel.coffin_upright_b", "prop.ombrel.candles_c", "prop.column",
                              "prop.ombrel.sarcophagus_d", "prop.ombrel.urn_purple_c");
        Props("rift_wound",   "prop.lava.rock_1", "prop.lava.rock_2", "prop.ombrel.chains_c", "prop.ombrel.cauldron_b",
                              "prop.ombrel.urn_purple_d", "prop.ombrel.post_broken");
        Props("rift_flesh",   "prop.ombrel.urn_green_c", "prop.ombrel.urn_green_d", "prop.ombrel.post_tall", "prop.ombrel.sarcophagus_e",
                              "prop.ombrel.candles_d");
        Props("rift_rainbow", "prop.ombrel.urn_purple_a", "prop.ombrel.candles_a", "prop.ombrel.stele", "prop.ombrel.urn_green_a");
        Props("rift_astral",  "prop.ombrel.stele", "prop.ombrel.candles_c", "prop.column", "prop.ombrel.urn_purple_c");
        Props("rift_gilded",  "prop.ombrel.candles_a", "prop.ombrel.stele", "prop.ombrel.urn_purple_a", "prop.ombrel.candles_d");
    }

    /// <summary>
    /// Only rifts are dressed, so the biomes of the acts keep a white bloom, their theme's banners
    /// and floor, and the accent share of -1 that leaves the theme's own. Rifts without a Floor or
    /// Accents entry, such as rift_astral and rift_gilded, keep the theme's tiles in the same way.
    /// </summary>
    private static void DressRifts()
    {
        // Both prefixes end just before the tile number, which Tiles appends.
        const string LavaTile = "tile.lava.lava_tileset_";
        const string CaveTile = "tile.cave.cave_tileset_";

        //    id              bloom     particles banners
        Dress("rift_veil",    0xA0F0FF, 0xC8F8FF, []);
        // Null in the particle column lets the particles keep their own colour.
        Dress("rift_wound",   0xFF4090, null,     ["prop.wall_banner_red"]);
        Dress("rift_flesh",   0xFF7090, null,     ["prop.wall_banner_green"]);
        Dress("rift_rainbow", 0xFFC0F0, 0xFFF0A0, []);
        Dress("rift_astral",  0xA0C8FF, 0xC8DCFF, ["prop.wall_banner_blue"]);
        Dress("rift_gilded",  0xFFD070, 0xFFF0B8, ["prop.wall_banner_yellow"]);

        // The weights match the tiles by position, fifteen of each, so a tile added or removed
        // needs its weight changed too. They sum to 30: each tile of the first five has a share of
        // 3 in 30, of the next five 2 in 30, and of the last five 1 in 30.
        Floor("rift_wound",
            tiles:   Tiles(LavaTile, 226, 227, 228, 229, 230, 282, 283, 284, 285, 286, 338, 339, 340, 341, 342),
            weights: [                 3,   3,   3,   3,   3,   2,   2,   2,   2,   2,   1,   1,   1,   1,   1]);
        // The numbers stand in order of weight, not of value: tile 10 takes 4 of 8, half the
        // floor, while 5 and 6 take a quarter each.
        Floor("rift_flesh", Tiles(CaveTile, 10, 5, 6), weights: [4, 2, 2]);
        // Without weights the twelve tiles count the same, one in twelve each.
        Floor("rift_rainbow", Tiles("tile.rainbow.rainbow_floor_", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11), weights: null);

        // The share is a fraction of the floor, so 0.30 makes about three tiles in ten accents.
        // This rift has no Floor entry, so its accents lie among the theme's own tiles.
        Accents("rift_veil",  0.30f, Tiles("tile.marrowby.cave_", 44, 45, 84, 85));
        Accents("rift_wound", 0.25f, Tiles(LavaTile, 450, 451, 452, 453, 454, 507, 508, 509));
        Accents("rift_flesh", 0.22f, Tiles(CaveTile, 1, 12, 13, 23));

        // The one rift with a lava hazard; cinder and reach have lava too but keep the default
        // false.
        ContentDB.Biomes["rift_wound"].MagmaLava = true;
    }

    private static void Light(
        string id, uint ambient, float intensity, uint torch, uint floor, uint wall, uint fog, float darkness, AmbientKind particles)
    {
        // The indexer throws on an unknown id, so a mistyped one stops the fill here instead of
        // leaving a biome unlit. The other helpers look up their row in the same way.
        var biome = ContentDB.Biomes[id];
        biome.AmbientColor = Color.FromRgb(ambient);
        biome.AmbientIntensity = intensity;
        biome.TorchColor = Color.FromRgb(torch);
        biome.FloorTint = Color.FromRgb(floor);
        biome.WallTint = Color.FromRgb(wall);
        biome.FogColor = Color.FromRgb(fog);
        biome.Darkness = darkness;
        biome.Ambient = particles;
    }

    private static void Props(string id, params string[] keys) => ContentDB.Biomes[id].PropKeys = keys;

    private static void Dress(string id, uint bloom, uint? particles, string[] banners)
    {
        var biome = ContentDB.Biomes[id];
        biome.BloomTint = Color.FromRgb(bloom);
        // BiomeDef takes Clear, not null, as the sign for untinted particles, so a missing colour
        // is turned into it here.
        biome.AmbientTint = particles is { } rgb ? Color.FromRgb(rgb) : Color.Clear;
        biome.BannerKeys = banners;
    }

    private static void Floor(string id, string[] tiles, float[]? weights)
    {
        var biome = ContentDB.Biomes[id];
        (biome.FloorKeys, biome.FloorKeyWeights) = (tiles, weights);
    }

    private static void Accents(string id, float share, string[] tiles)
    {
        var biome = ContentDB.Biomes[id];
        (biome.AccentAmount, biome.AccentFloorKeys) = (share, tiles);
    }

    /// <summary>
    /// Keeps the order of the numbers, on which the weights in Floor rely, and adds no leading
    /// zeros: 5 after the cave prefix gives "tile.cave.cave_tileset_5".
    /// </summary>
    private static string[] Tiles(string prefix, params int[] numbers) => Array.ConvertAll(numbers, number => prefix + number);
}
