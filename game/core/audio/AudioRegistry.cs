namespace Veyldrift.Gfx;

/// <summary>All sounds and music by key, loaded at the first look-up. What is missing gives none, and no log line.</summary>
public sealed class AudioRegistry
{
    public const string ResourceName = "AudioRegistry";

    private static Dictionary<string, AudioEntry>? s_Map;

    public List<AudioEntry?> Entries { get; } = [];

    public static AudioEntry? Get(string? key)
    {
        s_Map ??= LoadMap();
        return key is null ? null : s_Map.GetValueOrDefault(key);
    }

    /// <summary>The next look-up reads the resource again. Clips that voices still hold play on.</summary>
    public static void Reload()
    {
        s_Map = null;
        Resources.Release<AudioRegistry>(ResourceName);
    }

    internal static void ResetStatics()
    {
        Resources.AddSource(ResourceName, FromRecipes);
        Reload();
        SoundRecipes.ReadAhead();
    }

    private static Dictionary<string, AudioEntry> LoadMap()
    {
        var map = new Dictionary<string, AudioEntry>(StringComparer.Ordinal);
        foreach (var entry in Resources.Load<AudioRegistry>(ResourceName)?.Entries ?? [])
        {
            if (entry is { Key.Length: > 0, Clips.Length: > 0 })
                map[entry.Key] = entry;
        }

        return map;
    }

    private static AudioRegistry FromRecipes()
    {
        var registry = new AudioRegistry();
        foreach (var set in SoundRecipes.Load())
            registry.Entries.Add(new AudioEntry { Key = set.Key, Clips = set.Clips, Volume = set.Volume, Loop = set.Loop });
        return registry;
    }
}
