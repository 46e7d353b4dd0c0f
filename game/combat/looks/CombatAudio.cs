namespace Veyldrift.CombatSystems;

/// <summary>Plays the sounds of a fight, but drops a repeat that comes too soon: twenty hits at once should sound like one.</summary>
public static class CombatAudio
{
    private static readonly Dictionary<string, double> s_Last = new(64);

    /// <summary>The interval is in real seconds and counts for each key apart.</summary>
    public static void Play(string? key, Vector2 position, float volume, float minInterval)
    {
        if (string.IsNullOrEmpty(key) || (s_Last.TryGetValue(key, out double last) && Clock.PreciseRealTime - last < minInterval))
            return;

        s_Last[key] = Clock.PreciseRealTime;
        Cue.Sfx(key, position, volume);
    }

    internal static void ResetStatics() => s_Last.Clear();
}
