using Veyldrift.Data;
using Veyldrift.Gfx;
using static Veyldrift.Data.HazardKind;

namespace Veyldrift.Dungeon;

/// <summary>
/// The whole look of a floor: tiles, tints, banners and props. What the biome's own kit lacks comes from the default tile set,
/// and what that lacks is drawn in code, so that a theme can always be made.
/// </summary>
public sealed partial class BiomeTheme
{
    public const string Base = "tile.duskit.";

    private const float FaceVariantShare = 0.24f;
    private const string UsualTorch = "prop.torch";
    private const float MostHubAccents = 0.2f;
    private const int WallSlots = 16;

    private BiomeTheme(string biomeId) => BiomeId = biomeId;

    public string BiomeId { get; }

    public BiomeDef? Biome { get; private init; }

    public bool IsHub { get; private init; }

    /// <summary>None for a biome without a tile kit of its own.</summary>
    public string? KitPrefix { get; private init; }

    public Color FloorTint { get; private set; } = Color.White;

    public Color WallTint { get; private set; } = Color.White;

    public Color TorchColor { get; private set; } = s_DefaultTorch;

    public Color BackgroundColor { get; private set; } = new(0.035f, 0.03f, 0.045f);

    public Color MossTint { get; private set; } = new(0.55f, 0.72f, 0.45f);

    /// <summary>0..1: how far the thickest moss turns the floor to <see cref="MossTint"/>.</summary>
    public float MossAmount { get; private set; }

    /// <summary>0..1: about the share of the floor that lies in patches of <see cref="AccentFloors"/>.</summary>
    public float AccentAmount { get; private set; }

    /// <summary>Decals for each cell of a room.</summary>
    public float DecalDensity { get; private set; } = DefaultDecalDensity;

    /// <summary>Never empty.</summary>
    public List<Sprite> Floors { get; } = [];

    public List<float> FloorWeights { get; } = [];

    public List<Sprite> AccentFloors { get; } = [];

    /// <summary>Indexed by <see cref="WallPiece"/>.</summary>
    public Sprite?[] Wall { get; } = new Sprite?[WallSlots];

    public List<Sprite> FaceVariants { get; } = [];

    public List<Sprite> Banners { get; } = [];

    public List<Sprite> Decals { get; } = [];

    public List<Sprite> BloodDecals { get; } = [];

    /// <summary>Art keys, like <see cref="ClutterProps"/> and <see cref="SolidProps"/>.</summary>
    public List<string> BreakableProps { get; } = [];

    /// <summary>Small enough to be walked over.</summary>
    public List<string> ClutterProps { get; } = [];

    public List<string> SolidProps { get; } = [];

    public Sprite? Column { get; private set; }

    public Sprite? FaceCracked { get; private set; }

    public Sprite? FaceSecretCrack { get; private set; }

    public Sprite? FaceGoo { get; private set; }

    /// <summary>The puddle on the floor below <see cref="FaceGoo"/>.</summary>
    public Sprite? GooBase { get; private set; }

    public Sprite? Skull { get; private set; }

    public Sprite[] FountainTops { get; private set; } = [];

    public Sprite[] LavaFrames { get; private set; } = [];

    public float LavaFps { get; private set; } = 6f;

    /// <summary>There is no lava art: the only frame is the first floor.</summary>
    public bool LavaIsFallback { get; private set; }

    public Sprite? ThornsSprite { get; private set; }

    /// <summary>There is no thorn art: the sprite shows floor spikes.</summary>
    public bool ThornsAreFallback { get; private set; }

    public HazardKind[] Hazards => Biome is { Hazards.Count: > 0 } ? [.. Biome.Hazards] : BiomeId switch
    {
        "hollow" => [HazardKind.Void],
        "wood"   => [Thorns, Poison],
        "sewers" => [Poison, Spikes],
        "cinder" => [Lava, Fire],
        "frost"  => [Ice, Spikes],
        _        => [Spikes],
    };

    public static BiomeTheme For(BiomeDef? biome)
    {
        string id = biome?.Id ?? "crypts";
        var theme = new BiomeTheme(id) { Biome = biome, KitPrefix = KitPrefixFor(id) };
        theme.ApplyPalette();
        theme.LoadBase();
        theme.LoadAccent(AccentPrefix(biome));
        theme.LoadKitPatches();
        theme.LoadContentAccents();
        theme.LoadLava();
        theme.LoadThorns();
        theme.LoadBiomeProps();
        if (theme.BloodDecals.Count == 0)
            theme.BloodDecals.AddRange(ProceduralArt.BloodSplat(0), ProceduralArt.BloodSplat(1), ProceduralArt.BloodSplat(2));
        return theme;
    }

    public static BiomeTheme ForHub()
    {
        var theme = new BiomeTheme("hub")
        {
            IsHub = true,
            KitPrefix = KitPrefixFor("hub"),
            MossAmount = 0.32f,
            DecalDensity = 0.02f,
            FloorTint = new Color(0.86f, 0.8f, 0.74f),
            WallTint = new Color(0.92f, 0.86f, 0.8f),
            TorchColor = new Color(1f, 0.66f, 0.34f),
            BackgroundColor = new Color(0.03f, 0.028f, 0.04f),
        };
        theme.LoadBase();
        theme.Decals.Clear();
        theme.LoadAccent("tile.cave.");
        theme.Decals.RemoveAll(static decal => decal.Name.Contains("bones"));
        theme.AccentAmount = MathF.Min(theme.AccentAmount, MostHubAccents);
        theme.BloodDecals.Clear();
        return theme;
    }

    /// <summary>Torches burn in the colour of their light, where that is not the colour of fire.</summary>
    public string TorchKey => KitKey("torch") is { } own && Art.HasSprite(own) ? own : UsualTorch;

    /// <summary>What lies between the rooms, cell by cell from the upper left corner of its picture; empty for the town.</summary>
    public Sprite[] Mass => KitKey("mass") is { } own ? Art.Anim(own)?.Frames ?? [] : [];

    public Sprite? KitSprite(string name) => Art.TrySprite(KitKey(name));

    public Sprite? WallSprite(WallPiece piece) => (int)piece < Wall.Length ? Wall[(int)piece] : null;

    /// <summary>A plain face or, now and then, one of its variants, for a roll in 0..1.</summary>
    public Sprite? FaceSprite(float roll)
    {
        const float PlainShare = 1f - FaceVariantShare;
        if (roll < PlainShare || FaceVariants.Count == 0)
            return WallSprite(WallPiece.Face);
        return FaceVariants[Math.Min((int)((roll - PlainShare) / FaceVariantShare * FaceVariants.Count), FaceVariants.Count - 1)];
    }

    /// <summary>A floor by its weight, for a roll in 0..1.</summary>
    public Sprite PickFloor(float roll)
    {
        float target = roll * FloorWeights.Sum();
        for (int i = 0; i < Floors.Count; i++)
        {
            target -= FloorWeights[i];
            if (target <= 0f)
                return Floors[i];
        }

        return Floors[0];
    }
}
