namespace Veyldrift.Engine;

/// <summary>Gives clips their samples. Effects keep them; beyond its budget, the music unused for longest loses them.</summary>
internal sealed class ClipStore(long musicBudgetBytes = 200_000_000)
{
    private readonly List<SoundClip> m_Music = [];
    private long m_Uses;

    public RenderQueue Queue { get; } = new();

    public long MusicBytes { get; private set; }

    /// <summary>Has the clip rendered when the workers have nothing more urgent to do.</summary>
    public ClipSamples Prepare(SoundClip clip)
    {
        if (clip.Samples is { } known)
            return known;

        var samples = clip.Samples = new ClipSamples(clip);
        if (clip.IsMusic)
        {
            MakeRoom(BytesOf(clip));
            m_Music.Add(clip);
            MusicBytes += BytesOf(clip);
        }

        Queue.Add(samples);
        return samples;
    }

    /// <summary>The samples for a voice that is about to play from the position; they stay until it has released them.</summary>
    public ClipSamples Ask(SoundClip clip, int position)
    {
        var samples = Prepare(clip);
        samples.Players++;
        samples.Want(position);
        samples.IsAskedFor = true;
        return samples;
    }

    public void Release(ClipSamples samples)
    {
        samples.Players--;
        samples.LastUse = ++m_Uses;
    }

    public void Drop(SoundClip clip)
    {
        if (clip.Samples is null)
            return;

        if (m_Music.Remove(clip))
            MusicBytes -= BytesOf(clip);
        Queue.Remove(clip.Samples);
        clip.Samples = null;
    }

    private static long BytesOf(SoundClip clip) => (long)clip.SampleCount * clip.Channels * sizeof(short);

    private void MakeRoom(long bytes)
    {
        while (MusicBytes + bytes > musicBudgetBytes)
        {
            var oldest = m_Music.Where(clip => clip.Samples!.Players == 0).MinBy(clip => clip.Samples!.LastUse);
            if (oldest is null)
                return;

            Drop(oldest);
        }
    }
}
