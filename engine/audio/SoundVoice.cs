namespace Veyldrift.Engine;

/// <summary>Plays one clip at a time, and any number of one-shots beside it. It stops when it is switched off.</summary>
public sealed class SoundVoice : Component
{
    public const float MaxVolume = 4f;
    public const float MinPitch = 0.3f;
    public const float MaxPitch = 3f;

    private readonly List<Playback> m_OneShots = [];
    private Playback? m_Playback;
    private int m_StartPosition;
    private bool m_IsPaused;

    /// <summary>Another clip ends the one that plays, and begins at position 0.</summary>
    [TemplateValue]
    public SoundClip? Clip
    {
        get => Read(field);
        set
        {
            if (!CanWrite || ReferenceEquals(field, value))
                return;

            EndPlayback();
            m_StartPosition = 0;
            field = value;
        }
    }

    /// <summary>0 to 4; a limiter catches what gets too loud in the sum.</summary>
    [TemplateValue]
    public float Volume { get => Read(field); set => Change(ref field, value, 0f, MaxVolume); } = 1f;

    /// <summary>0.3 to 3; changes speed and pitch together.</summary>
    [TemplateValue]
    public float Pitch { get => Read(field); set => Change(ref field, value, MinPitch, MaxPitch); } = 1f;

    /// <summary>-1 is left, 1 is right; in the middle both sides have the full volume.</summary>
    [TemplateValue]
    public float Pan { get => Read(field); set => Change(ref field, value, -1f, 1f); }

    [TemplateValue]
    public bool Loop { get => Read(field); set => Change(ref field, value); }

    /// <summary>Only kept: every voice is mixed.</summary>
    [TemplateValue]
    public int Priority { get => Read(field); set => Change(ref field, value); } = 128;

    /// <summary>True from the play call on, also while a timed start is pending; false while paused.</summary>
    public bool IsPlaying => Read(!m_IsPaused) && (m_Playback is not null || m_OneShots.Count > 0);

    /// <summary>The place in the clip, in samples.</summary>
    public int SamplePosition => Read(m_Playback?.Position ?? m_StartPosition);

    /// <summary>In seconds of the clip. Set on a voice that stands, it is where the next play call begins.</summary>
    public float Position
    {
        get => Clip is { } clip ? (float)SamplePosition / clip.Rate : 0f;
        set
        {
            if (CanWrite && Clip is { } clip)
                Seek((int)Math.Clamp(Math.Round((double)value * clip.Rate), 0, clip.SampleCount - 1));
        }
    }

    /// <summary>Starts the clip; one that already plays fades out and starts again from its beginning.</summary>
    public void Play() => Begin(startAt: null);

    /// <summary>Starts the clip on the exact sample at which <see cref="SoundSystem.Time"/> reaches the given seconds.</summary>
    public void PlayAt(double time) => Begin((long)Math.Round(time * SoundSystem.Rate));

    /// <summary>Plays a clip once over whatever sounds. It keeps the pitch it starts with, and follows volume and pan.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1f)
    {
        if (!CanWrite || !IsLive || !clip.Exists() || !(volume > 0f))
            return;

        Resume();
        var shot = Rent(clip, position: 0, startAt: null);
        shot.Share = MathF.Min(volume, MaxVolume);
        m_OneShots.Add(shot);
        Tell(shot);
        SoundSystem.Start(shot);
        SimulatedSound.ReportPlayed(this, clip);
    }

    public void Pause() => Change(ref m_IsPaused, m_IsPaused || IsPlaying);

    public void Resume() => Change(ref m_IsPaused, false);

    /// <summary>Ends the clip and all one-shots, and goes back to position 0.</summary>
    public void Stop()
    {
        if (CanWrite)
            Silence();
    }

    internal override void OnLiveChanged(bool live)
    {
        if (!live)
            Silence();
    }

    internal void Forget(Playback ended)
    {
        if (ended == m_Playback)
            m_Playback = null;
        else
            m_OneShots.Remove(ended);
    }

    private void Begin(long? startAt)
    {
        var clip = Clip;
        if (!IsLive || !clip.Exists())
            return;

        EndPlayback();
        Resume();
        StartPlayback(clip, m_StartPosition, startAt);
        m_StartPosition = 0;
        SimulatedSound.ReportPlayed(this, clip);
    }

    private void Seek(int position)
    {
        if (m_Playback is not { } playback)
        {
            m_StartPosition = position;
        }
        else if (position != playback.Position && playback.Clip.Exists())
        {
            // The old place fades out while the new one fades in.
            EndPlayback();
            StartPlayback(playback.Clip, position, playback.StartAt > SoundSystem.MixedSamples ? playback.StartAt : null);
        }
    }

    private void StartPlayback(SoundClip clip, int position, long? startAt)
    {
        m_Playback = Rent(clip, position, startAt);
        Tell(m_Playback);
        SoundSystem.Start(m_Playback);
    }

    private Playback Rent(SoundClip clip, int position, long? startAt)
    {
        var playback = SoundSystem.Rent();
        playback.Reset(this, clip, SoundSystem.Clips.Ask(clip, position), position, startAt);
        playback.Pitch = Pitch;
        return playback;
    }

    private void EndPlayback()
    {
        m_Playback?.Stop();
        m_Playback = null;
    }

    private void Silence()
    {
        EndPlayback();
        foreach (var shot in m_OneShots)
            shot.Stop();
        m_OneShots.Clear();
        (m_StartPosition, m_IsPaused) = (0, false);
    }

    private void Change(ref float setting, float value, float least, float most) =>
        Change(ref setting, float.IsNaN(value) ? setting : Maths.Clamp(value, least, most));

    private void Change<T>(ref T setting, T value)
    {
        if (!CanWrite)
            return;

        setting = value;
        if (m_Playback is not null)
            Tell(m_Playback);
        foreach (var shot in m_OneShots)
            Tell(shot);
    }

    private void Tell(Playback playback)
    {
        (playback.Volume, playback.Pan) = (Volume * playback.Share, Pan);
        playback.IsPaused = m_IsPaused;
        if (playback == m_Playback)
            (playback.Pitch, playback.Loop) = (Pitch, Loop);
    }
}
