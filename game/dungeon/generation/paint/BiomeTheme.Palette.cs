/*
 * Gives a biome its colours, banner colours and accent tileset from tables keyed by its id.
 * ApplyPalette takes a row first, then lets the definition's colours replace it wherever they
 * differ from the values that count as unset: white for tints, the default orange for torches.
 * LoadBase blends these tints towards white for kit floors, so ApplyPalette has to run before it.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// What a biome looks like where its definition says nothing.
public sealed partial class BiomeTheme
{
    private const float DefaultDecalDensity = 0.03f;
    private const float FogShareInBackground = 0.25f;
    private const float ColorTolerance = 0.01f;

    private static readonly Color s_DefaultTorch = new(1f, 0.7f, 0.4f);
    private static readonly Color s_Night = new(0.02f, 0.018f, 0.03f);

    /// <summary>
    /// A null or unlisted id gets the last row. Rows without a fourth value use the default
    /// density, whereas 0f asks for none.
    /// </summary>
    private static Palette PaletteFor(string? id) => id switch
    {
        //                    floor                     wall                      torch                     decals
        "crypts"       => new(new(0.78f, 0.80f, 0.92f), new(0.80f, 0.82f, 0.95f), new(1.00f, 0.68f, 0.38f), 0.045f),
        "citadel"      => new(new(0.82f, 0.74f, 0.90f), new(0.82f, 0.72f, 0.88f), new(1.00f, 0.74f, 0.42f), 0.035f),
        "hollow"       => new(new(0.56f, 0.46f, 0.76f), new(0.52f, 0.42f, 0.74f), new(0.72f, 0.45f, 1.00f)),
        "wood"         => new(new(0.62f, 0.74f, 0.58f), new(0.62f, 0.70f, 0.62f), new(1.00f, 0.68f, 0.38f)),
        "sewers"       => new(new(0.74f, 0.84f, 0.66f), new(0.72f, 0.82f, 0.64f), new(1.00f, 0.78f, 0.42f)),
        "cinder"       => new(new(0.86f, 0.60f, 0.54f), new(0.84f, 0.56f, 0.50f), new(1.00f, 0.55f, 0.25f)),
        "frost"        => new(new(0.84f, 0.93f, 1.00f), new(0.86f, 0.95f, 1.00f), new(1.00f, 0.72f, 0.45f)),
        "rift_veil"    => new(new(0.72f, 0.83f, 0.93f), new(0.78f, 0.88f, 1.00f), new(0.62f, 0.96f, 1.00f), 0.015f),
        "rift_wound"   => new(new(0.88f, 0.75f, 0.86f), new(0.54f, 0.25f, 0.38f), new(1.00f, 0.19f, 0.44f), 0.04f),
        "rift_flesh"   => new(new(0.94f, 0.75f, 0.78f), new(0.63f, 0.38f, 0.44f), new(0.69f, 1.00f, 0.44f)),
        "rift_astral"  => new(Color.White,              Color.White,              new(0.63f, 0.85f, 1.00f), 0f),
        "rift_rainbow" => new(Color.White,              new(0.95f, 0.84f, 1.00f), new(1.00f, 0.62f, 0.90f), 0f),
        "rift_gilded"  => new(Color.White,              Color.White,              new(1.00f, 0.82f, 0.44f), 0f),
        _              => new(new(0.85f, 0.82f, 0.86f), new(0.85f, 0.82f, 0.88f), new(1.00f, 0.68f, 0.38f)),
    };

    /// <summary>
    /// Each colour is looked up as a prop.wall_banner_ key. The empty list leaves hollow without
    /// banners, whereas an id not listed gets red and blue.
    /// </summary>
    private static string[] BannerColorsFor(string id) => id switch
    {
        "crypts"                 => ["blue", "red"],
        "stormspire"             => ["blue", "yellow"],
        "citadel" or "hub"       => ["red", "yellow"],
        "wood"                   => ["green", "yellow"],
        "wastes"                 => ["yellow"],
        "trench" or "sewers"     => ["green"],
        "cinder" or "necropolis" => ["red"],
        "frost"                  => ["blue"],
        "hollow"                 => [],
        _                        => ["red", "blue"],
    };

    /// <summary>
    /// A tileset named by the biome wins over its id, so crypts with the tileset snow gets the
    /// tile.snow prefix and not tile.ombrel. Null, as for a missing biome, makes LoadAccent do
    /// nothing.
    /// </summary>
    private static string? AccentPrefix(BiomeDef? biome) => biome?.Id switch
    {
        _ when biome is { Tileset: not ("" or "duskit") }                => $"tile.{biome.Tileset}.",
        "crypts" or "cathedral" or "stormspire" or "necropolis"          => "tile.ombrel.",
        "hollow" or "wood" or "wastes" or "mire" or "trench" or "garden" => "tile.cave.",
        "cinder" or "reach"                                              => "tile.lava.",
        "frost"                                                          => "tile.snow.",
        _                                                                => null,
    };

    private static bool IsWhite(Color color) => color is { R: > 0.99f, G: > 0.99f, B: > 0.99f };

    /// <summary>
    /// Compares channel by channel with a margin of 0.01 and ignores alpha: a green of 0.705 still
    /// counts as the default, 0.72 does not.
    /// </summary>
    private static bool IsDefaultTorch(Color color) => color - s_DefaultTorch is
        { R: > -ColorTolerance and < ColorTolerance, G: > -ColorTolerance and < ColorTolerance, B: > -ColorTolerance and < ColorTolerance };

    private void ApplyPalette()
    {
        (FloorTint, WallTint, TorchColor, DecalDensity) = PaletteFor(Biome?.Id);
        (MossAmount, MossTint) = BiomeId switch
        {
            "wood"       => (0.35f, new Color(0.45f, 0.7f, 0.4f)),
            "sewers"     => (0.18f, new Color(0.5f, 0.75f, 0.35f)),
            "rift_flesh" => (0.28f, new Color(0.78f, 0.32f, 0.42f)),
            _            => (MossAmount, MossTint),
        };
        // Without a definition the table's colours stand and BackgroundColor is left alone.
        if (Biome is null)
            return;

        // White in a definition reads as unset and keeps the table's tint, so frost stays at 0.84,
        // 0.93, 1.
        FloorTint = IsWhite(Biome.FloorTint) ? FloorTint : Biome.FloorTint;
        WallTint = IsWhite(Biome.WallTint) ? WallTint : Biome.WallTint;
        TorchColor = IsDefaultTorch(Biome.TorchColor) ? TorchColor : Biome.TorchColor;
        // A quarter of the way from night to fog: a fog red of 0.42 gives 0.02 + 0.25 * 0.40 =
        // 0.12.
        BackgroundColor = Color.Lerp(s_Night, Biome.FogColor, FogShareInBackground);
    }

    /// <summary>
    /// ApplyPalette unpacks this by position, so swapping Floor and Wall would swap the tints
    /// without a compile error.
    /// </summary>
    private readonly record struct Palette(Color Floor, Color Wall, Color Torch, float DecalDensity = DefaultDecalDensity);
}
