using System.Runtime.Intrinsics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>Four band filters side by side that let a tone or a hiss speak; the mouth can move between vowels.</summary>
internal struct Formants
{
    private Vector128<float> m_First, m_Second, m_Direct, m_Once, m_Twice, m_Gain;

    public void Clear() => m_First = m_Second = default;

    /// <param name="place">0 is the first vowel of the path, 1 the last.</param>
    /// <param name="size">Above 1 the throat is smaller and every resonance higher.</param>
    public void Tune(Vowel[] path, float place, float size)
    {
        float at = Math.Clamp(place, 0, 1) * (path.Length - 1);
        int from = Math.Min((int)at, path.Length - 1), to = Math.Min(from + 1, path.Length - 1);
        var part = Vector128.Create(at - from);
        var hertz = path[from].Hertz + (path[to].Hertz - path[from].Hertz) * part;
        m_Gain = path[from].Gain + (path[to].Gain - path[from].Gain) * part;

        var angle = Vector128.Min(hertz * (size * MathF.PI / Block.Rate), Vector128.Create(1.3f));
        var square = angle * angle;
        var tangent = angle * (Vector128.Create(15f) - square) / (Vector128.Create(15f) - 6 * square);
        var damp = Vector128.Create(0.16f, 0.1f, 0.07f, 0.07f);
        m_Direct = Vector128<float>.One / (Vector128<float>.One + tangent * (tangent + damp));
        m_Once = tangent * m_Direct;
        m_Twice = tangent * m_Once;
        m_Gain *= damp;
    }

    public void Run(Span<float> samples)
    {
        Vector128<float> first = m_First, second = m_Second;
        var keep = 2 * m_Direct - Vector128<float>.One;
        var cross = 2 * m_Once;
        var feed = Vector128<float>.One - 2 * m_Twice;
        foreach (ref float sample in samples)
        {
            var input = Vector128.Create(sample);
            var band = m_Direct * first + m_Once * (input - second);
            var next = keep * first - cross * second + cross * input;
            second = cross * first + feed * second + 2 * m_Twice * input;
            first = next;
            sample = 2.5f * Vector128.Sum(band * m_Gain);
        }
        (m_First, m_Second) = (first, second);
    }
}
