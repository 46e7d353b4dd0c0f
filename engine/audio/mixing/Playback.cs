using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>
/// One run through a clip. The main thread sets it up, hands it to the mixer, and from then on only writes its settings, each a single
/// word that the mixer reads once a block. When it is over, it belongs to the main thread again.
/// </summary>
internal sealed class Playback
{
    /// <summary>What must be ready of an unfinished clip before it begins: a quarter of a second.</summary>
    public const int SamplesToStart = SoundSystem.Rate / 4;

    // Enough to fade out on, at the highest pitch.
    private const int SamplesToGoOn = (int)((Glide.Blocks + 2) * Block.Size * SoundVoice.MaxPitch);

    // An effect that comes later than this no longer belongs to what caused it.
    private const int LongestEffectWait = SoundSystem.Rate / 10;

    private volatile int m_Position;
    private volatile bool m_IsStopped;
    private volatile bool m_IsOver;

    // The mixer's alone.
    private Glide m_Left, m_Right, m_Pitch;
    private double m_Cursor;
    private int m_Waited;
    private bool m_HasBegun;
    private bool m_LacksSamples;

    public SoundVoice Owner { get; private set; } = null!;
    public SoundClip Clip { get; private set; } = null!;
    public ClipSamples Samples { get; private set; } = null!;

    /// <summary>The sample of the audio clock at which it begins; none means now.</summary>
    public long? StartAt { get; private set; }

    /// <summary>The part of its voice's volume that a one-shot has.</summary>
    public float Share { get; set; }

    public float Volume { get; set; }
    public float Pitch { get; set; }
    public float Pan { get; set; }
    public bool Loop { get; set; }
    public bool IsPaused { get; set; }

    public int Position => m_Position;

    public bool IsOver => m_IsOver;

    private bool IsSilent => m_Left.Value == 0f && m_Right.Value == 0f;

    public void Reset(SoundVoice owner, SoundClip clip, ClipSamples samples, int position, long? startAt)
    {
        (Owner, Clip, Samples, StartAt, Share, Loop) = (owner, clip, samples, startAt, 1f, false);
        (m_Position, m_Cursor, m_Waited) = (position, position, 0);
        m_IsStopped = m_IsOver = m_HasBegun = false;
        m_LacksSamples = true;
        m_Left = m_Right = default;
    }

    /// <summary>Lets go of the clip, so that a spare playback does not keep a piece of music in memory.</summary>
    public void Clear() => (Owner, Clip, Samples) = (null!, null!, null!);

    /// <summary>It fades out and then is over.</summary>
    public void Stop() => m_IsStopped = true;

    /// <summary>The mixer's last touch.</summary>
    public void End() => m_IsOver = true;

    /// <summary>Adds the block that begins at the clock's sample, or with empty spans only lets its time pass. False at the end.</summary>
    public bool Advance(long clock, Span<float> left, Span<float> right)
    {
        bool isStopped = m_IsStopped, isHeard = !left.IsEmpty;
        if (isStopped && IsSilent)
            return false;

        int delay = (int)Math.Clamp((StartAt ?? clock) - clock, 0, Block.Size);
        if (delay == Block.Size)
            return true;

        bool waits = LacksSamples() && isHeard;
        if (waits && !Clip.IsMusic && (m_Waited += Block.Size) > LongestEffectWait)
            return false;

        // A timed start keeps its time even without samples, or what is timed to follow it would come too early.
        bool isHeld = isStopped || IsPaused;
        bool stands = isHeld || (waits && StartAt is null);
        if (!isHeard)
            m_Left = m_Right = default;
        if (stands && IsSilent)
        {
            // The fade has run ahead of the place where it was held.
            m_Cursor = m_Position;
            return true;
        }

        float volume = isHeld || waits || !isHeard ? 0f : Volume;
        Sound(volume, delay, left, right);
        return stands || Publish();
    }

    private bool LacksSamples()
    {
        if (Samples.IsComplete)
            return false;

        Samples.Want(m_Position);
        return m_LacksSamples = Samples.Ready - m_Position < (m_LacksSamples ? SamplesToStart : SamplesToGoOn);
    }

    private void Sound(float volume, int delay, Span<float> left, Span<float> right)
    {
        float pan = Pan, leftGoal = volume * MathF.Min(1f, 1f - pan), rightGoal = volume * MathF.Min(1f, 1f + pan);
        if (!m_HasBegun)
            Begin(leftGoal, rightGoal);

        double step = (double)m_Pitch.Towards(Pitch).To * Clip.Rate / SoundSystem.Rate;
        if (volume > 0f || !IsSilent)
        {
            var resampler = new Resampler(Samples.Data, Clip.Channels, Loop);
            Span<float> block = stackalloc float[Block.Size];
            resampler.Read(channel: 0, m_Cursor, step, block[delay..]);
            Block.Mix(block, m_Left.Towards(leftGoal), left);
            if (Clip.Channels > 1)
                resampler.Read(channel: 1, m_Cursor, step, block[delay..]);
            Block.Mix(block, m_Right.Towards(rightGoal), right);
        }
        else
        {
            m_Left = m_Right = default;
        }

        m_Cursor += step * (Block.Size - delay);
    }

    /// <summary>A clip's own beginning would lose its attack by a fade. A loop, or any later place, is in full sound and needs one.</summary>
    private void Begin(float left, float right)
    {
        m_HasBegun = true;
        m_Pitch = new Glide(Pitch);
        if (StartAt is not null || (m_Position == 0 && !Loop))
            (m_Left, m_Right) = (new Glide(left), new Glide(right));
    }

    private bool Publish()
    {
        if (m_Cursor >= Clip.SampleCount)
        {
            if (!Loop)
                return false;

            m_Cursor %= Clip.SampleCount;
        }

        m_Position = (int)m_Cursor;
        return true;
    }
}
