namespace Veyldrift.Gfx;

/// <summary>One sound or piece of music by its key, with the alternatives that the players choose among.</summary>
public sealed class AudioEntry
{
    public string? Key;
    public SoundClip?[]? Clips;
    public float Volume = 1f;
    public bool Loop;
}
