namespace Veyldrift.FX;

/// <summary>One of the few voices that share all sounds of a kind.</summary>
internal sealed class SfxVoice(SoundVoice source)
{
    private float m_BaseVolume;
    private bool m_IsHeld;

    public string Key { get; private set; } = "";

    public double StartedAt { get; private set; }

    public bool IsGone => source.IsDestroyed;

    public bool IsSounding => source.IsPlaying || m_IsHeld;

    public bool IsAudible => source.IsPlaying && !m_IsHeld;

    public void Start(string key, SoundClip clip, float volume, float level, float pitch, float pan)
    {
        source.Stop();
        Key = key;
        StartedAt = Clock.PreciseRealTime;
        m_BaseVolume = volume;
        m_IsHeld = false;
        source.Clip = clip;
        source.Pitch = pitch;
        source.Pan = pan;
        source.Volume = level * volume;
        source.Play();
    }

    /// <summary>How loud sounds of this kind are just now.</summary>
    public void SetLevel(float level)
    {
        if (IsSounding)
            source.Volume = level * m_BaseVolume;
    }

    public void Hold()
    {
        m_IsHeld = source.IsPlaying;
        if (m_IsHeld)
            source.Pause();
    }

    /// <summary>Lets a held sound go on, and does nothing to any other.</summary>
    public void Release()
    {
        if (m_IsHeld)
            source.Resume();
        m_IsHeld = false;
    }
}
