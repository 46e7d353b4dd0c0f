/*
 * Fills the theme's sprite lists by looking up string keys, mostly from the specific to the
 * general: the biome's own keys, its kit, the base tileset, then a drawn fallback. LoadBase does
 * the floors first, because whether they came from the kit decides how strongly the tints apply
 * and whether LoadKitPatches acts. LoadKitPatches and LoadContentAccents can clear accents
 * gathered earlier, so their order decides which remain. KitPrefix, Base and the palette's tints
 * need their values before LoadBase runs.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Where a theme finds its sprites.
public sealed partial class BiomeTheme
{
    private const string RiftPrefix = "rift_";
    private const string PropPrefix = "prop.";
    private const float LeastFloorWeight = 0.01f;
    private const float KitTintShare = 0.25f;
    private const float KitPatchAmount = 0.16f;
    private const float DefaultAccentAmount = 0.22f;
    private const float SlowestLavaFps = 2f;
    private const float LargestClutter = 1.05f;

    /// <summary>
    /// The length also sets how many numbered floors are looked up, so a ninth weight would add
    /// floor_9.
    /// </summary>
    private static readonly float[] s_KitFloorWeights = [40f, 14f, 14f, 6f, 6f, 6f, 3f, 3f];
    private static readonly float[] s_BaseFloorWeights = [64f, 6f, 6f, 3f, 3f, 4f, 1.5f, 1.5f];
    private static readonly string[] s_BreakableWords = ["crate", "barrel", "urn", "pot", "vase", "jar", "box", "cask"];
    private static readonly string[] s_BloodKeys = ["decal.blood_1", "decal.blood_2", "decal.blood_3", "decal.blood_4", "decal.blood"];
    private static readonly string[] s_DecalKeys =
    [
        "prop.bones", "prop.bones_1", "prop.bones_2", "prop.bones_3", "prop.skull_pile", "prop.rubble", "prop.rubble_1", "prop.rubble_2",
        "decal.crack_1", "decal.crack_2", "decal.crack_3",
    ];

    /// <summary>
    /// True only when LoadFloors took its floors from the kit, not merely when a kit exists.
    /// </summary>
    private bool m_KitFloors;

    /// <summary>None while the program draws the moving lava itself.</summary>
    internal static AnimClip? LavaClip => Art.AnimOr("tile.lava.lava", "tile.lava.burninglava") ?? Art.Anim("tile.lava.burning_lava");

    /// <summary>The sprites of all keys that have one.</summary>
    internal static IEnumerable<Sprite> AllOf(params IEnumerable<string?> keys) => keys.Where(Art.HasSprite).Select(Art.Sprite);

    /// <summary>
    /// A rift biome shares the kit of its plain namesake: both rift_frost and frost lead to the
    /// prefix tile.kit_frost with a closing dot. The kit counts as present only if its wall_mid has
    /// a sprite.
    /// </summary>
    private static string? KitPrefixFor(string id)
    {
        string prefix = $"tile.kit_{(id.StartsWith(RiftPrefix, StringComparison.Ordinal) ? id[RiftPrefix.Length..] : id)}.";
        return Art.HasSprite(prefix + "wall_mid") ? prefix : null;
    }

    private static IEnumerable<string> Numbered(string stem, int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(number => stem + number);

    /// <summary>
    /// Skips missing sprites and repeats, so callers can offer several spellings of a key and call
    /// it again on a list already filled.
    /// </summary>
    private static void AddIf(List<Sprite> list, params IEnumerable<Sprite?> sprites)
    {
        foreach (var sprite in sprites)
        {
            if (sprite.Exists() && !list.Contains(sprite))
                list.Add(sprite);
        }
    }

    private string? KitKey(string name) => KitPrefix is null ? null : KitPrefix + name;

    private Sprite? KitOrBase(string name) => Art.FirstSprite(KitKey(name), Base + name);

    /// <summary>The kit's own version of a column or a banner, which is made of the same stone as the walls around it.</summary>
    private string InKitStyle(string key)
    {
        string? own = key.StartsWith(PropPrefix, StringComparison.Ordinal) ? KitKey(key[PropPrefix.Length..]) : null;
        return own is not null && Art.HasSprite(own) ? own : key;
    }

    private void LoadBase()
    {
        LoadFloors();
        LoadWalls();

        // A kit is drawn in its own colours and wants only a hint of the biome's.
        if (m_KitFloors)
            (FloorTint, WallTint) = (Color.Lerp(Color.White, FloorTint, KitTintShare), Color.Lerp(Color.White, WallTint, KitTintShare));

        // Set before the decals, which fall back on it when decal.skull is missing.
        Skull = Art.FirstSprite("prop.skull", Base + "skull");
        FountainTops = [.. AllOf(["prop.wall_fountain_top", .. Numbered(Base + "wall_fountain_top_", 1, 3)])];
        // Only null BannerKeys bring in the colour table; an empty list means no banners. The
        // second key is the same name in the base set: prop.wall_banner_red becomes Base +
        // wall_banner_red.
        foreach (string key in Biome?.BannerKeys ?? [.. BannerColorsFor(BiomeId).Select(color => "prop.wall_banner_" + color)])
            AddIf(Banners, Art.FirstSprite(InKitStyle(key), key.Length > PropPrefix.Length ? Base + key[PropPrefix.Length..] : null));
        AddIf(Decals, [Art.TrySprite("decal.skull").OrNone() ?? Skull, .. AllOf(s_DecalKeys)]);
        AddIf(BloodDecals, AllOf(s_BloodKeys));
    }

    private void LoadFloors()
    {
        // Weights pair with keys by position, so a list of another length is ignored and each key
        // gets 1.
        if (Biome?.FloorKeys is { } keys)
            AddFloors(keys, Biome.FloorKeyWeights is { } weights && weights.Count == keys.Count ? weights : keys.Select(_ => 1f));

        if (Floors.Count == 0 && KitPrefix is not null)
        {
            AddFloors(Numbered(KitPrefix + "floor_", 1, s_KitFloorWeights.Length), s_KitFloorWeights);
            m_KitFloors = Floors.Count > 0;
        }

        if (Floors.Count == 0)
            AddFloors(Numbered(Base + "floor_", 1, s_BaseFloorWeights.Length), s_BaseFloorWeights);
        // The last resort: LoadLava reads Floors[0] when it finds no lava art, which needs a floor
        // here.
        if (Floors.Count == 0)
            AddFloor(ProceduralSprites.FallbackFloor, 1f);
    }

    private void AddFloors(IEnumerable<string> keys, IEnumerable<float> weights)
    {
        foreach (var (key, weight) in keys.Zip(weights))
            AddFloor(Art.TrySprite(key), weight);
    }

    private void AddFloor(Sprite? floor, float weight)
    {
        // Returning before either list is touched keeps each weight at the same index as its
        // floor.
        if (!floor.Exists() || Floors.Contains(floor))
            return;

        Floors.Add(floor);
        FloorWeights.Add(MathF.Max(weight, LeastFloorWeight));
    }

    private void LoadWalls()
    {
        foreach (var piece in Enum.GetValues<WallPiece>())
        {
            if (WallAutotiler.FrameName(piece) is { } name)
                Wall[(int)piece] = FindWall(piece, name);
        }

        AddIf(FaceVariants, KitSprite("wall_mid_b"), KitSprite("wall_mid_c"));
        Column = KitSprite("column");
        FaceCracked = KitOrBase("wall_hole_2");
        FaceSecretCrack =
            Art.FirstSprite(KitKey("wall_hole_1"), "prop.wall_hole_1", Base + "wall_hole_1", KitKey("wall_hole_2"), Base + "wall_hole_2");
        FaceGoo = KitOrBase("wall_goo");
        GooBase = KitOrBase("wall_goo_base");
    }

    /// <summary>
    /// A missing face borrows the plain wall_mid before the drawn face; other pieces go straight to
    /// a drawn line.
    /// </summary>
    private Sprite? FindWall(WallPiece piece, string name)
    {
        var sprite = KitOrBase(name);
        if (sprite.Exists())
            return sprite;
        if (!WallAutotiler.IsFace(piece))
            return ProceduralSprites.FallbackLine(piece);

        var plainFace = KitOrBase("wall_mid");
        return plainFace.Exists() ? plainFace : ProceduralSprites.FallbackFace;
    }

    private void LoadAccent(string? prefix)
    {
        if (prefix is null)
            return;

        // Three naming schemes are tried for each number: 3 looks for floor_3, floor3 and
        // ground_3.
        for (int number = 0; number <= 12; number++)
            AddIf(AccentFloors, AllOf($"{prefix}floor_{number}", $"{prefix}floor{number}", $"{prefix}ground_{number}"));
        AddIf(AccentFloors, AllOf(prefix + "floor"));
        if (AccentFloors.Count > 0)
            AccentAmount = DefaultAccentAmount;

        for (int number = 0; number <= 8; number++)
            AddIf(Decals, AllOf($"{prefix}decal_{number}", $"{prefix}rubble_{number}", $"{prefix}bones_{number}"));
    }

    private void LoadKitPatches()
    {
        if (!m_KitFloors)
            return;

        // Accents gathered so far are removed even when the kit has no patches; the amount is then
        // 0.
        AccentFloors.Clear();
        AddIf(AccentFloors, AllOf(Numbered(KitPrefix + "patch_", 1, 3)));
        AccentAmount = AccentFloors.Count > 0 ? KitPatchAmount : 0f;
    }

    private void LoadContentAccents()
    {
        // Earlier accents are cleared only once at least one of the new keys is known to have a
        // sprite.
        if (Biome?.AccentFloorKeys is { } keys && keys.Any(Art.HasSprite))
        {
            AccentFloors.Clear();
            AddIf(AccentFloors, AllOf(keys));
            AccentAmount = AccentAmount > 0f ? AccentAmount : DefaultAccentAmount;
        }

        // A negative amount in the definition means keep the one found so far; 0 is taken as given
        // and larger ones are capped at 1.
        if (Biome is { AccentAmount: >= 0f } && AccentFloors.Count > 0)
            AccentAmount = Maths.Clamp01(Biome.AccentAmount);
    }

    private void LoadLava()
    {
        if (LavaClip is { } clip)
        {
            (LavaFrames, LavaFps) = (clip.Frames, MathF.Max(clip.Fps, SlowestLavaFps));
            return;
        }

        var stills = Enumerable.Range(1, 8).Select(number => Art.FirstSprite($"tile.lava.lava_{number}", $"tile.lava.burninglava{number}"));
        LavaFrames = [.. stills.OfType<Sprite>()];
        LavaIsFallback = LavaFrames.Length == 0;
        if (LavaIsFallback)
            LavaFrames = [Floors[0]];
    }

    private void LoadThorns()
    {
        var thorns = Art.FirstSprite("prop.thorns", "tile.cave.thorns", "prop.bramble");
        ThornsAreFallback = !thorns.Exists();
        // Stands in with the last frame of the floor spikes, or null if that clip is missing too.
        ThornsSprite = ThornsAreFallback ? Art.Anim("prop.floor_spikes")?.Frames[^1] : thorns;
    }

    private void LoadBiomeProps()
    {
        foreach (string key in Biome?.PropKeys.Where(Art.HasSprite).Select(InKitStyle) ?? [])
        {
            // A banner or a slime stain brings its piece of wall along, and cannot stand on the floor.
            if (key.Contains(".wall_", StringComparison.Ordinal))
                continue;

            // Tested before size, so a tall urn is still breakable; the words match anywhere in
            // the key, in any case. Of the rest, a prop over 1.05 in either direction is solid:
            // 0.5 by 1.2 is, while 1 by 1 is clutter.
            if (s_BreakableWords.Any(word => key.Contains(word, StringComparison.OrdinalIgnoreCase)))
                BreakableProps.Add(key);
            else if (Art.Sprite(key).Bounds.Size is { X: > LargestClutter } or { Y: > LargestClutter })
                SolidProps.Add(key);
            else
                ClutterProps.Add(key);
        }
    }
}
