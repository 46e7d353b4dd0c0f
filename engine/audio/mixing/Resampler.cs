namespace Veyldrift.Engine;

/// <summary>Reads a clip between its samples, along a cubic through the nearest four. On a sample it gives exactly that sample.</summary>
internal readonly ref struct Resampler(ReadOnlySpan<short> data, int channels, bool loop)
{
    private readonly ReadOnlySpan<short> m_Data = data;

    /// <param name="step">Samples of the clip from one read to the next.</param>
    public void Read(int channel, double position, double step, Span<float> into)
    {
        var data = m_Data;
        int first = (int)position;
        float start = (float)(position - first), stride = (float)step;
        bool staysInside = first >= 1 && (position + step * into.Length + 3) * channels < data.Length;
        for (int i = 0; i < into.Length; i++)
        {
            float offset = start + i * stride;
            int whole = (int)offset, index = first + whole, at = index * channels + channel;
            into[i] = staysInside
                ? Between(data[at - channels], data[at], data[at + channels], data[at + 2 * channels], offset - whole)
                : Between(At(index - 1, channel), At(index, channel), At(index + 1, channel), At(index + 2, channel), offset - whole);
        }
    }

    private static float Between(float before, float from, float to, float after, float part)
    {
        float cubic = 3 * (from - to) + after - before, square = 2 * before - 5 * from + 4 * to - after;
        return (from + 0.5f * part * (to - before + part * (square + part * cubic))) * (1 / ClipSamples.FullScale);
    }

    /// <summary>Beyond its ends a loop goes round, and any other clip is silent.</summary>
    private float At(int index, int channel)
    {
        int length = m_Data.Length / channels;
        if (loop)
            index = (index + length) % length;
        return index >= 0 && index < length ? m_Data[index * channels + channel] : 0f;
    }
}
