namespace Veyldrift.Gfx;

/// <summary>
/// Sprites, clips and fonts by key. <see cref="Sprite"/> warns once of a missing key; all other look-ups are silent, to probe for optional
/// art.
/// </summary>
public static class Art
{
    private const int PlaceholderSide = 8;

    private static readonly HashSet<string> s_Warned = [];
    private static Index? s_Index;
    private static Sprite? s_Placeholder;

    /// <summary>None when the game runs without its art.</summary>
    public static ArtRegistry? Registry => Loaded.Registry;

    /// <summary>The magenta checker that stands in for every missing sprite.</summary>
    public static Sprite Placeholder => s_Placeholder.Exists() ? s_Placeholder : s_Placeholder = DrawPlaceholder();

    private static Index Loaded => s_Index ??= Load();

    /// <summary>The still of the key, else the first frame of its clip, else the <see cref="Placeholder"/>.</summary>
    public static Sprite Sprite(string? key)
    {
        var sprite = TrySprite(key);
        if (sprite.Exists())
            return sprite;

        Warn(key);
        return Placeholder;
    }

    public static Sprite? TrySprite(string? key) => Loaded.Sprites.TryGetValue(key ?? "", out var sprite) ? sprite : Anim(key)?.Frames[0];

    /// <summary>The key by which <see cref="TrySprite"/> finds it; none for what was drawn at run time.</summary>
    public static string? KeyOf(Sprite? sprite)
    {
        if (!sprite.Exists())
            return null;

        // The frames of a clip are numbered.
        string[] keys = [sprite.Name, sprite.Name[..Math.Max(0, sprite.Name.LastIndexOf('_'))]];
        return Array.Find(keys, key => TrySprite(key) == sprite);
    }

    /// <summary>The sprite of the first key that has one.</summary>
    public static Sprite? FirstSprite(params ReadOnlySpan<string?> keys)
    {
        foreach (string? key in keys)
        {
            if (HasSprite(key))
                return TrySprite(key);
        }

        return null;
    }

    /// <summary>Whether a still or a clip has the key.</summary>
    public static bool HasSprite(string? key) => Loaded.Sprites.ContainsKey(key ?? "") || HasAnim(key);

    public static bool HasAnim(string? key) => Loaded.Anims.ContainsKey(key ?? "");

    public static AnimClip? Anim(string? key) => Loaded.Anims.GetValueOrDefault(key ?? "");

    public static AnimClip? AnimOr(string? key, string? fallbackKey) => Anim(key) ?? Anim(fallbackKey);

    public static Font? Font(string? key)
    {
        foreach (var entry in Registry?.Fonts ?? [])
        {
            if (entry.Key == key)
                return entry.FontAsset;
        }

        return null;
    }

    internal static void ResetStatics()
    {
        s_Index = null;
        s_Warned.Clear();
    }

    private static Index Load()
    {
        var index = new Index(Resources.Load<ArtRegistry>(ArtRegistry.ResourceName));
        if (index.Registry is not { } registry)
        {
            Log.Warning($"[Art] The resource '{ArtRegistry.ResourceName}' was not found. 'dotnet build' draws its sheets.");
            return index;
        }

        foreach (var (key, sprite) in registry.Sprites.Where(entry => entry is { Key.Length: > 0 } && entry.Sprite.Exists()))
            index.Sprites[key] = sprite!;
        foreach (var clip in registry.Anims.Where(clip => clip is { Key.Length: > 0, Frames.Length: > 0 }))
            index.Anims[clip.Key] = clip;
        return index;
    }

    private static void Warn(string? key)
    {
        if (key is not null && s_Warned.Add(key))
            Log.Warning("[Art] Missing key: " + key);
    }

    private static Sprite DrawPlaceholder()
    {
        Color32 magenta = new(255, 0, 255), darkPurple = new(30, 0, 30);
        var texture = new Texture(PlaceholderSide, PlaceholderSide, "vd_placeholder");
        for (int y = 0; y < PlaceholderSide; y++)
        {
            for (int x = 0; x < PlaceholderSide; x++)
                texture.SetPixel(x, y, (x + y) % 2 == 0 ? magenta : darkPurple);
        }

        return new Sprite(texture);
    }

    /// <summary>The registry by key. The empty key is never entered, so it stands for none in look-ups.</summary>
    private sealed record Index(ArtRegistry? Registry)
    {
        public Dictionary<string, Sprite> Sprites { get; } = [];

        public Dictionary<string, AnimClip> Anims { get; } = [];
    }
}
