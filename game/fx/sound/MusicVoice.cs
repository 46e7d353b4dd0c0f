/*
 * Gives one SoundVoice a key and a fade, with loudness as the product of the fade, the entry's
 * volume and the player's level. Load prepares a piece but does not start it, which MusicPlayer
 * does after setting the level. FadeIn and FadeOut only set a goal and a speed, and Tick carries
 * them out.
 */
namespace Veyldrift.FX;

/// <summary>One of the two voices between which the music fades.</summary>
internal sealed class MusicVoice(SoundVoice source)
{
    private const float AtOnce = 1000f;

    public SoundVoice Source => source;

    /// <summary>None when it is free.</summary>
    public string? Key { get; private set; }

    /// <summary>
    /// Either 0 or 1: where the fade is heading, not where it stands.
    /// </summary>
    public float Goal { get; private set; }

    private float Fade { get; set; }

    private float FadePerSecond { get; set; }

    private float EntryVolume { get; set; }

    public bool Exists => source.Exists();

    public bool IsLooping => Exists && source.Loop && source.IsPlaying;

    /// <summary>
    /// Fades of 0.01 seconds or less count as instant. Two seconds give 0.5 per second.
    /// </summary>
    public static float SpeedOf(float fadeSeconds) => fadeSeconds > 0.01f ? 1f / fadeSeconds : AtOnce;

    public void Load(string key, SoundClip clip, float entryVolume, bool loop, float position, float fadeSeconds)
    {
        source.Stop();
        source.Clip = clip;
        source.Loop = loop;
        source.Position = position;
        Key = key;
        EntryVolume = Maths.Clamp01(entryVolume);
        Goal = 1f;
        FadePerSecond = SpeedOf(fadeSeconds);
        // An instant fade is loud from the first sample, without waiting for a tick.
        Fade = FadePerSecond >= AtOnce ? 1f : 0f;
    }

    public void Hold(bool held)
    {
        if (!source.Exists())
            return;

        if (held)
            source.Pause();
        else
            source.Resume();
    }

    public void FadeIn(float perSecond)
    {
        Goal = 1f;
        FadePerSecond = perSecond;
    }

    public void FadeOut(float perSecond)
    {
        // Fade keeps its value, so a piece turned round halfway goes on from there without a jump.
        Goal = 0f;
        FadePerSecond = perSecond;
    }

    /// <summary>The intro and its loop fade as one.</summary>
    public void FadeWith(MusicVoice other)
    {
        EntryVolume = other.EntryVolume;
        Fade = other.Fade;
        Goal = other.Goal;
        FadePerSecond = other.FadePerSecond;
    }

    /// <summary>True in the tick in which it has faded out.</summary>
    public bool Tick(float seconds, float level)
    {
        Fade = Maths.MoveTowards(Fade, Goal, FadePerSecond * seconds);
        SetLevel(level);
        // Clear takes the key away, so an empty voice does not report its end again.
        return Goal <= 0f && Fade <= 0f && Key is not null;
    }

    public void SetLevel(float level)
    {
        float volume = Fade * EntryVolume * level;
        if (source.Volume != volume)
            source.Volume = volume;
    }

    public void Clear()
    {
        source.Stop();
        source.Clip = null;
        Key = null;
        Goal = Fade = 0f;
    }
}
