namespace Veyldrift.CombatSystems;

public static class CombatAudio
{
    /// <summary>Drops a sound that comes too soon after the last one of its key; the interval is in real seconds.</summary>
    public static void Play(string? key, Vector2 position, float volume, float minInterval)
    {
        if (!string.IsNullOrEmpty(key) && Throttle.Passes(key, minInterval))
            Cue.Sfx(key, position, volume);
    }
}
