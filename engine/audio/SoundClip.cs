namespace Veyldrift.Engine;

/// <summary>Something to hear, mono or stereo. Its length is known from the start, also while its samples are not rendered yet.</summary>
public sealed class SoundClip : Asset
{
    private const int LowestRate = 8_000;

    /// <param name="samples">From -1 to 1; in stereo left and right take turns.</param>
    /// <param name="rate">Samples a second, from 8,000 to 48,000.</param>
    public SoundClip(string name, ReadOnlySpan<float> samples, int rate, int channels = 1)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(rate, LowestRate);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(rate, SoundSystem.Rate);
        ArgumentOutOfRangeException.ThrowIfLessThan(channels, 1);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(channels, 2);
        if (samples.IsEmpty || samples.Length % channels != 0)
            throw new ArgumentException("Every channel needs the same number of samples, and at least one.", nameof(samples));

        (Name, SampleCount, Rate, Channels) = (name, samples.Length / channels, rate, channels);
        Samples = new ClipSamples(this, samples);
    }

    /// <param name="slices">Renders the clip anew each time it is walked: one array a channel, piece by piece.</param>
    internal SoundClip(string name, int sampleCount, bool isMusic, IEnumerable<float[][]> slices)
    {
        (Name, SampleCount, Rate, Channels) = (name, sampleCount, SoundSystem.Rate, isMusic ? 2 : 1);
        (IsMusic, Slices) = (isMusic, slices);
    }

    /// <summary>Samples in each channel.</summary>
    public int SampleCount { get; }

    public int Rate { get; }

    public int Channels { get; }

    public float Seconds => (float)SampleCount / Rate;

    internal bool IsMusic { get; }

    internal IEnumerable<float[][]>? Slices { get; }

    /// <summary>None until somebody needs them, and none again when music had to make room.</summary>
    internal ClipSamples? Samples { get; set; }

    protected override void OnDestroyed() => SoundSystem.Forget(this);
}
