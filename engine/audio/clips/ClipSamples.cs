namespace Veyldrift.Engine;

/// <summary>The samples of a clip in 16 bits. One worker may still be writing them from the front while the mixer reads.</summary>
internal sealed class ClipSamples
{
    public const float FullScale = short.MaxValue;

    private readonly SoundClip m_Clip;
    private IEnumerator<float[][]>? m_Slices;
    private volatile int m_Ready;
    private volatile int m_Wanted;

    public ClipSamples(SoundClip clip) => m_Clip = clip;

    public ClipSamples(SoundClip clip, ReadOnlySpan<float> samples) : this(clip)
    {
        Data = new short[samples.Length];
        for (int i = 0; i < samples.Length; i++)
            Data[i] = Quantise(samples[i]);
        m_Ready = clip.SampleCount;
    }

    /// <summary>The channels take turns. Empty until the first samples are ready.</summary>
    public short[] Data { get; private set; } = [];

    /// <summary>How many samples of each channel may be read.</summary>
    public int Ready => m_Ready;

    public bool IsComplete => m_Ready == m_Clip.SampleCount;

    /// <summary>Samples that are ready beyond the furthest place that a voice has reached; below 0 while it waits.</summary>
    public int InHand => m_Ready - m_Wanted;

    /// <summary>A voice has asked for them, which puts them before those that are only prepared.</summary>
    public bool IsAskedFor { get; set; }

    public int Players { get; set; }

    public long LastUse { get; set; }

    public static short Quantise(float sample) => (short)MathF.Round(Math.Clamp(sample, -1f, 1f) * FullScale);

    public void Want(int position) => m_Wanted = Math.Max(m_Wanted, position);

    /// <summary>A recipe that fails is logged, and the rest of its clip is silence.</summary>
    public void RenderSlice()
    {
        if (m_Slices is null)
            (Data, m_Slices) = (new short[m_Clip.SampleCount * m_Clip.Channels], m_Clip.Slices!.GetEnumerator());

        try
        {
            m_Ready = m_Slices.MoveNext() ? Append(m_Slices.Current) : m_Clip.SampleCount;
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"[Audio] '{m_Clip.Name}' could not be rendered.", exception));
            m_Ready = m_Clip.SampleCount;
        }

        // The renderer holds tables of many megabytes.
        if (IsComplete)
            m_Slices = null;
    }

    private int Append(float[][] slice)
    {
        int start = m_Ready, count = Math.Min(slice[0].Length, m_Clip.SampleCount - start);
        for (int channel = 0; channel < slice.Length; channel++)
        {
            for (int i = 0; i < count; i++)
                Data[(start + i) * slice.Length + channel] = Quantise(slice[channel][i]);
        }

        return start + count;
    }
}
