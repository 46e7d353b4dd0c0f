using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// A plucked string: a short burst of noise runs round a loop as long as one period and loses its edge on the way.
/// Six taps read the loop between samples and dull it a little, so the pitch is exact and high notes fade first.
/// </summary>
internal sealed class PluckedString(float ring, float bright) : Source
{
    private const int Taps = 6, Lowest = 25;

    // The loop cannot be shorter than a vector. Narrower processors keep to the common width, so that the highest notes are alike on all.
    private const int CommonLanes = 8;
    private const int History = Block.Rate / Lowest + 2 * Taps;

    private readonly float[] m_String = new float[History * 4];
    private readonly float[] m_Taps = new float[Taps];
    private int m_End, m_Delay;

    public override void Start(float step, float strength, uint seed)
    {
        float period = Math.Clamp(1 / step, Math.Max(Vector<float>.Count, CommonLanes) + Taps, Block.Rate / Lowest);
        m_Delay = (int)period - 2;
        float part = period - m_Delay - 1;   // 1 to 2: the middle of the four reading taps
        float damp = 0.16f * (1 - bright) + 0.004f;
        float keep = MathF.Pow(10, -3 * period / (ring * Block.Rate));
        Span<float> read =
        [
            -(part - 1) * (part - 2) * (part - 3) / 6, part * (part - 2) * (part - 3) / 2,
            -part * (part - 1) * (part - 3) / 2, part * (part - 1) * (part - 2) / 6,
        ];
        Array.Clear(m_Taps);
        for (int i = 0; i < read.Length; i++)
        {
            m_Taps[i] += read[i] * damp * keep;
            m_Taps[i + 1] += read[i] * (1 - 2 * damp) * keep;
            m_Taps[i + 2] += read[i] * damp * keep;
        }
        Pluck((int)period, strength, seed);
    }

    private void Pluck(int period, float strength, uint seed)
    {
        var dice = new Dice(seed);
        m_End = History;
        Array.Clear(m_String, 0, m_End);
        var burst = m_String.AsSpan(m_End - period, period);
        float dull = MathF.Min(0.93f, 1.15f - 0.55f * bright - 0.4f * strength);
        float low = 0;
        foreach (ref float sample in burst)
            sample = low += (1 - dull) * (dice.Swing() - low);
        // Plucked at a seventh of its length, the string lacks its seventh overtone.
        int point = Math.Max(1, period / 7);
        float first = burst[0], mean = 0, power = 0;
        for (int i = period - 1; i >= 0; i--)
        {
            burst[i] -= i >= point ? burst[i - point] : first;
            mean += burst[i] / period;
        }
        foreach (ref float sample in burst)
        {
            sample -= mean;
            power += sample * sample / period;
        }
        float level = 0.5f / MathF.Sqrt(power + 1e-9f);
        foreach (ref float sample in burst)
            sample *= level;
    }

    public override void Fill(Span<float> block, float from, float to)
    {
        if (m_End + Block.Size > m_String.Length)
        {
            Array.Copy(m_String, m_End - History, m_String, 0, History);
            m_End = History;
        }
        for (int i = 0; i < Block.Size; i += Vector<float>.Count)
        {
            int at = m_End + i - m_Delay;
            var sum = Vector<float>.Zero;
            for (int k = 0; k < Taps; k++)
                sum += new Vector<float>(m_String, at - k) * m_Taps[k];
            sum.CopyTo(m_String, m_End + i);
            sum.CopyTo(block[i..]);
        }
        m_End += Block.Size;
    }
}
