/*
 * Fades music between two voices: Play loads one, lets the other fade out, and makes the new one
 * m_Current. Stop only sets the goals to zero, and Tick moves the fades and frees a voice once it
 * is silent. m_Left keeps the clip and position of looping pieces, so that Play can resume them.
 * An intro needs both voices, since its loop is scheduled on the other one, and TendIntro hands
 * over between them. Without regular calls of Tick, fades, playlists and that handover all stand
 * still.
 */
namespace Veyldrift.FX;

/// <summary>Fades from one piece of music to the next, and goes on with a piece where it was left.</summary>
internal sealed class MusicPlayer
{
    private const int HighestPriority = 0;
    private const float DuckPerSecond = 4f;
    private const float VoiceDuckPerSecond = 6f;
    private const float VoiceRecoveryPerSecond = 1.5f;
    private const float LastSecondsNotResumed = 0.5f;

    private const double IntroLeadSeconds = 0.4;
    private const double LoopLeadSeconds = 3;
    private const double IntroDriftSeconds = 0.1;
    private const double ShortestScheduleSeconds = 0.05;

    /// <summary>A lord comes in with the first blow of the piece, however often it was heard.</summary>
    private const string EntrancePrefix = "music.boss";

    private readonly MusicVoice m_A;
    private readonly MusicVoice m_B;
    /// <summary>
    /// The clip is kept beside the position, because a key may have several variants and the
    /// position fits only one.
    /// </summary>
    private readonly Dictionary<string, (SoundClip Clip, float Position)> m_Left = new(StringComparer.Ordinal);
    private MusicVoice? m_Current;
    private bool m_IsHeld;
    private float m_Duck = 1f;
    private float m_DuckGoal = 1f;
    private float m_VoiceDuck = 1f;
    private float m_VoiceDuckGoal = 1f;

    private SoundClip? m_LoopClip;
    private MusicVoice? m_Intro;
    private double m_IntroEnd;
    private bool m_IsLoopScheduled;

    public MusicPlayer(SceneObject parent)
    {
        m_A = MakeVoice(parent, "Music A");
        m_B = MakeVoice(parent, "Music B");
    }

    /// <summary>What follows a piece that does not loop; none ends the music.</summary>
    public Func<string, SoundClip, SoundClip?>? NextInPlaylist { get; init; }

    /// <summary>None while nothing plays, or while the last piece fades out.</summary>
    public string? CurrentKey => m_Current is { Goal: > 0f } ? m_Current.Key : null;

    public float Volume
    {
        get;
        set
        {
            // NaN leaves the old setting in place.
            if (!float.IsNaN(value))
                field = Maths.Clamp01(value);
            m_A.SetLevel(Level);
            m_B.SetLevel(Level);
        }
    }

    /// <summary>
    /// The two ducks multiply: at volume 0.5, with 0.3 for the pause and 0.35 for a lead, it is
    /// about 0.026.
    /// </summary>
    private float Level => Volume * Volume * m_Duck * m_VoiceDuck;

    public void Hold(bool held)
    {
        m_A.Hold(held);
        m_B.Hold(held);
        m_IsHeld = held;
    }

    public void SetDuck(float level) => m_DuckGoal = level;

    public void SetVoiceDuck(float level) => m_VoiceDuckGoal = level;

    public void Play(string key, SoundClip clip, float entryVolume, bool loop, float fadeSeconds, SoundClip? loopAfter = null)
    {
        // A piece of the same key that has ended gets past this and is started again.
        if (CurrentKey == key && m_Current!.Source.IsPlaying)
            return;

        // Must come before the voice is chosen: a scheduled loop may sit on the very voice that is
        // needed next.
        CancelIntro();
        var next = m_Current is null ? m_A : OtherThan(m_Current);
        m_Current?.FadeOut(MusicVoice.SpeedOf(fadeSeconds));
        if (next.Key == key && next.IsLooping)
        {
            // It has not faded out yet: beginning it anew would leave a hole.
            next.FadeIn(MusicVoice.SpeedOf(fadeSeconds));
            m_Current = next;
            return;
        }

        // The wanted piece may still be fading out. Its place is noted now, so that the lookup
        // below finds the newest one.
        Remember(m_A, key);
        Remember(m_B, key);

        float position = 0f;
        // Only looping pieces resume. One with an intro goes straight on in its loop, and the
        // intro is left out.
        if (loop && m_Left.TryGetValue(key, out var left) && left.Clip.Exists())
        {
            clip = left.Clip;
            // With less than half a second left it starts over: 59.7 of 60 seconds becomes 0.
            position = left.Position < clip.Seconds - LastSecondsNotResumed ? left.Position : 0f;
            loopAfter = null;
        }

        bool isIntro = loopAfter.Exists() && !ReferenceEquals(loopAfter, clip);
        // Load overwrites this voice, and the piece still fading out on it would lose its place.
        Remember(next);
        next.Load(key, clip, entryVolume, loop && !isIntro, position, fadeSeconds);
        // Set before the start, or the first moment would sound at the volume of the voice's
        // previous piece.
        next.SetLevel(Level);
        m_Current = next;
        if (isIntro)
            StartIntro(next, clip, loopAfter!);
        else
            next.Source.Play();
    }

    /// <summary>
    /// m_Current stays until its voice is silent, but CurrentKey is null at once, as the goal is 0.
    /// </summary>
    public void Stop(float fadeSeconds)
    {
        CancelIntro();
        m_A.FadeOut(MusicVoice.SpeedOf(fadeSeconds));
        m_B.FadeOut(MusicVoice.SpeedOf(fadeSeconds));
    }

    public void Tick(float seconds)
    {
        // The ducks move even while the music is held, so the level is right when it goes on.
        m_Duck = Maths.MoveTowards(m_Duck, m_DuckGoal, DuckPerSecond * seconds);
        float voiceSpeed = m_VoiceDuckGoal < m_VoiceDuck ? VoiceDuckPerSecond : VoiceRecoveryPerSecond;
        m_VoiceDuck = Maths.MoveTowards(m_VoiceDuck, m_VoiceDuckGoal, voiceSpeed * seconds);

        // TendPlaylist must not take a held voice for one that has ended.
        if (m_IsHeld)
            return;

        // Comes before the voices' own ticks: the loop copies the intro's fade, and then both take
        // the same step.
        TendIntro();
        TendPlaylist();
        Tick(m_A, seconds);
        Tick(m_B, seconds);
    }

    private static MusicVoice MakeVoice(SceneObject parent, string name)
    {
        var source = new SceneObject(name, parent).Add<SoundVoice>();
        source.Priority = HighestPriority;
        source.Volume = 0f;
        return new MusicVoice(source);
    }

    private MusicVoice OtherThan(MusicVoice voice) => voice == m_A ? m_B : m_A;

    private void Tick(MusicVoice voice, float seconds)
    {
        if (!voice.Exists || !voice.Tick(seconds, Level))
            return;

        // Before Clear, which drops the key and the clip that are noted here.
        Remember(voice);
        voice.Clear();
        if (m_Current == voice)
            m_Current = null;
    }

    /// <summary>Where a looping piece stands, for its next time.</summary>
    private void Remember(MusicVoice voice, string? onlyKey = null)
    {
        var clip = voice.Exists ? voice.Source.Clip : null;
        bool isUnderWay = clip.Exists() && voice.Source.Loop && voice.Source.IsPlaying;
        // The prefix also covers "music.boss_final". "music.miniboss" does not begin with it and
        // is resumed.
        if (isUnderWay && voice.Key is { } key && (onlyKey ?? key) == key && !key.StartsWith(EntrancePrefix, StringComparison.Ordinal))
            m_Left[key] = (clip!, voice.Source.Position);
    }

    private void TendPlaylist()
    {
        // An intro that waits for its scheduled start, or has just ended, would look like a
        // finished clip.
        if (m_Intro is not null || m_Current is not { Goal: > 0f, Key: { } key } voice || !voice.Exists)
            return;

        var ended = voice.Source.Clip;
        if (!ended.Exists() || voice.Source.Loop || voice.Source.IsPlaying)
            return;

        var next = NextInPlaylist?.Invoke(key, ended);
        if (!next.Exists())
            return;

        // The same voice goes on with key, fade and volume unchanged, so there is no crossfade
        // between clips.
        voice.Source.Clip = next;
        voice.Source.Position = 0f;
        voice.Source.Play();
    }

    private void StartIntro(MusicVoice voice, SoundClip intro, SoundClip loop)
    {
        double start = SoundSystem.Time + IntroLeadSeconds;
        voice.Source.PlayAt(start);
        m_Intro = voice;
        m_LoopClip = loop;
        // The length comes from whole samples: 441000 at a rate of 44100 end exactly 10 seconds
        // after the start.
        m_IntroEnd = start + (double)intro.SampleCount / intro.Rate;
        m_IsLoopScheduled = false;
    }

    /// <summary>The loop is set to begin on the very sample after the intro's last.</summary>
    private void TendIntro()
    {
        if (m_Intro is not { } intro)
            return;

        // An intro that is fading out needs no loop any more.
        if (!intro.Exists || intro.Goal <= 0f || !intro.Source.Clip.Exists() || !m_LoopClip.Exists())
        {
            CancelIntro();
            return;
        }

        var loop = OtherThan(intro);
        if (!m_IsLoopScheduled)
        {
            // The loop is loaded only in the last 3 seconds. For a shorter intro that is the first
            // tick.
            if (SoundSystem.Time < m_IntroEnd - LoopLeadSeconds)
                return;

            CorrectIntroEnd(intro.Source);
            Remember(loop);
            // The volume and fade given here are placeholders until FadeWith copies the intro's in
            // the next line.
            loop.Load(intro.Key!, m_LoopClip, entryVolume: 1f, loop: true, position: 0f, fadeSeconds: 0f);
            loop.FadeWith(intro);
            loop.SetLevel(Level);
            // Never earlier than 0.05 seconds from now, even if the intro's end is already past.
            loop.Source.PlayAt(Math.Max(m_IntroEnd, SoundSystem.Time + ShortestScheduleSeconds));
            m_IsLoopScheduled = true;
        }

        loop.FadeWith(intro);
        // The intro is cleared a little after its end, so that its last samples are not cut.
        if (SoundSystem.Time < m_IntroEnd + IntroDriftSeconds)
            return;

        m_Current = loop;
        m_Intro = null;
        m_LoopClip = null;
        intro.Clear();
    }

    /// <summary>
    /// A held intro ends later than was reckoned. With 44100 samples left at that rate the end is
    /// one second from now, and differences up to 0.1 seconds are ignored.
    /// </summary>
    private void CorrectIntroEnd(SoundVoice source)
    {
        var clip = source.Clip!;
        if (!source.IsPlaying || source.SamplePosition <= 0)
            return;

        double end = SoundSystem.Time + (double)(clip.SampleCount - source.SamplePosition) / clip.Rate;
        if (Math.Abs(end - m_IntroEnd) > IntroDriftSeconds)
            m_IntroEnd = end;
    }

    private void CancelIntro()
    {
        // The other voice may instead hold an older piece that is fading out, so it is cleared
        // only if the loop was scheduled and the key matches. The intro itself plays on, for the
        // caller to fade.
        if (m_Intro is { } intro && m_IsLoopScheduled && OtherThan(intro) is { Exists: true } loop && loop.Key == intro.Key)
            loop.Clear();
        m_Intro = null;
        m_LoopClip = null;
        m_IsLoopScheduled = false;
    }
}
