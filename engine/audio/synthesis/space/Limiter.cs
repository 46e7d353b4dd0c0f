using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Holds stereo sound below a ceiling. It looks four blocks ahead, so it turns down before a peak comes.</summary>
internal sealed class Limiter(float ceiling)
{
    public const int Ahead = 4;
    public const float MinusOneDecibel = 0.89f;

    private const float ReleaseSeconds = 0.15f;
    private const float Recovery = Block.Seconds / ReleaseSeconds;

    // A share of the distance alone would never arrive at full gain.
    private const float LeastRecovery = 0.0005f;

    private readonly float[][] m_Left = [.. Enumerable.Range(0, Ahead + 1).Select(_ => new float[Block.Size])];
    private readonly float[][] m_Right = [.. Enumerable.Range(0, Ahead + 1).Select(_ => new float[Block.Size])];
    private readonly float[] m_Wanted = [.. Enumerable.Repeat(1f, Ahead + 1)];
    private int m_Next;
    private float m_Gain = 1;

    /// <summary>Takes a block in and gives back the one from four blocks ago.</summary>
    public void Run(Span<float> left, Span<float> right)
    {
        left.CopyTo(m_Left[m_Next]);
        right.CopyTo(m_Right[m_Next]);
        float peak = MathF.Max(Block.Peak(left), Block.Peak(right));
        m_Wanted[m_Next] = peak > ceiling ? ceiling / peak : 1;
        m_Next = (m_Next + 1) % m_Wanted.Length;

        // The gain at the end of the outgoing block must suit it and the one after; a peak further ahead pulls it down in steps.
        float target = MathF.Min(1, m_Gain + Recovery * (1 - m_Gain) + LeastRecovery);
        for (int ahead = 0; ahead <= Ahead; ahead++)
        {
            float wanted = m_Wanted[(m_Next + ahead) % m_Wanted.Length];
            int steps = Math.Max(1, ahead);
            target = MathF.Min(target, wanted >= m_Gain ? wanted : m_Gain + (wanted - m_Gain) / steps);
        }
        float slope = (target - m_Gain) / Block.Size;
        Apply(m_Left[m_Next], left, slope);
        Apply(m_Right[m_Next], right, slope);
        m_Gain = target;
    }

    private void Apply(ReadOnlySpan<float> from, Span<float> to, float slope)
    {
        var input = Block.Vectors(from);
        var output = Block.Vectors(to);
        for (int i = 0; i < output.Length; i++)
            output[i] = input[i] * (new Vector<float>(m_Gain) + Block.Index[i] * slope);
    }
}
