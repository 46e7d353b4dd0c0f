using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// State-variable filter of two poles; its cutoff can be moved at any speed. A sample depends on the one before, which
/// would make a processor wait, so four are made at once: each is a fixed mix of the two states and the inputs so far.
/// </summary>
internal struct StateFilter
{
    private float m_First, m_Second, m_TunedTo;

    // How the two states after four samples, and the four samples, follow from the two states before and each input.
    private float m_FirstFromFirst, m_FirstFromSecond, m_SecondFromFirst, m_SecondFromSecond;
    private Vector128<float> m_FirstFromInput, m_SecondFromInput;
    private Vector128<float> m_OutFromFirst, m_OutFromSecond, m_Out0, m_Out1, m_Out2, m_Out3;

    public void Clear() => m_First = m_Second = m_TunedTo = 0;

    /// <param name="step">Cutoff as turns per sample.</param>
    /// <param name="resonance">0.7 is flat, higher values ring.</param>
    public void Tune(FilterKind kind, float step, float resonance)
    {
        if (step == m_TunedTo)
            return;
        m_TunedTo = step;
        float tangent = MathF.Tan(MathF.PI * Math.Clamp(step, 0.0002f, 0.46f)), damp = 1 / resonance;
        float direct = 1 / (1 + tangent * (tangent + damp)), once = tangent * direct, twice = tangent * once;
        var one = new OneSample
        {
            Keep = 2 * direct - 1, Cross = 2 * once, Feed = 1 - 2 * twice, Push = 2 * twice,
            OutFromFirst = kind switch { FilterKind.Low => once, FilterKind.Band => damp * direct, _ => -damp * direct - once },
            OutFromSecond = kind switch { FilterKind.Low => 1 - twice, FilterKind.Band => -damp * once, _ => damp * once - 1 + twice },
            OutFromInput = kind switch { FilterKind.Low => twice, FilterKind.Band => damp * once, _ => 1 - damp * once - twice },
        };
        (m_OutFromFirst, m_FirstFromFirst, m_SecondFromFirst) = one.Four(1, 0, 0);
        (m_OutFromSecond, m_FirstFromSecond, m_SecondFromSecond) = one.Four(0, 1, 0);
        (m_Out0, float first0, float second0) = one.Four(0, 0, 1);
        // A later input has the same effect, only later.
        m_Out1 = Vector128.Create(0, m_Out0[0], m_Out0[1], m_Out0[2]);
        m_Out2 = Vector128.Create(0, 0, m_Out0[0], m_Out0[1]);
        m_Out3 = Vector128.Create(0, 0, 0, m_Out0[0]);
        (float first3, float second3) = (one.Cross, one.Push);
        (float first2, float second2) = one.Next(first3, second3);
        (float first1, float second1) = one.Next(first2, second2);
        m_FirstFromInput = Vector128.Create(first0, first1, first2, first3);
        m_SecondFromInput = Vector128.Create(second0, second1, second2, second3);
    }

    public void Run(Span<float> samples)
    {
        float first = m_First, second = m_Second;
        foreach (ref var four in MemoryMarshal.Cast<float, Vector128<float>>(samples))
        {
            var input = four;
            four = m_OutFromFirst * first + m_OutFromSecond * second
                + (m_Out0 * input[0] + m_Out1 * input[1]) + (m_Out2 * input[2] + m_Out3 * input[3]);
            float firstPush = Vector128.Sum(m_FirstFromInput * input), secondPush = Vector128.Sum(m_SecondFromInput * input);
            (first, second) = (m_FirstFromFirst * first + m_FirstFromSecond * second + firstPush,
                m_SecondFromFirst * first + m_SecondFromSecond * second + secondPush);
        }
        (m_First, m_Second) = (first, second);
    }

    /// <summary>The filter as it moves by a single sample.</summary>
    private ref struct OneSample
    {
        public float Keep, Cross, Feed, Push, OutFromFirst, OutFromSecond, OutFromInput;

        public readonly (float First, float Second) Next(float first, float second) =>
            (Keep * first - Cross * second, Cross * first + Feed * second);

        public readonly (Vector128<float> Out, float First, float Second) Four(float first, float second, float input)
        {
            float out0 = OutFromFirst * first + OutFromSecond * second + OutFromInput * input;
            (first, second) = Next(first, second);
            (first, second) = (first + Cross * input, second + Push * input);
            float out1 = OutFromFirst * first + OutFromSecond * second;
            (first, second) = Next(first, second);
            float out2 = OutFromFirst * first + OutFromSecond * second;
            (first, second) = Next(first, second);
            float out3 = OutFromFirst * first + OutFromSecond * second;
            (first, second) = Next(first, second);
            return (Vector128.Create(out0, out1, out2, out3), first, second);
        }
    }
}
