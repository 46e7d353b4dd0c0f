using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>One or several periodic waves side by side: a single tone, a detuned group, or clashing metal.</summary>
internal sealed class Oscillator<TWave> : Source where TWave : struct, IWave
{
    private readonly float[] m_Ratios;
    private readonly float[] m_Phases;
    private readonly float m_Width;
    private readonly float m_Gain;

    private Oscillator(float[] ratios, float width)
    {
        m_Ratios = ratios;
        m_Phases = new float[ratios.Length];
        m_Width = width;
        m_Gain = 1 / MathF.Sqrt(ratios.Length);
    }

    /// <summary>A group of equal players, spread evenly over the given cents to both sides.</summary>
    public static Oscillator<TWave> Group(int players, float cents, float width)
    {
        var ratios = new float[players];
        for (int i = 0; i < players; i++)
            ratios[i] = players == 1 ? 1 : MathF.Pow(2, cents / 1200 * (2f * i / (players - 1) - 1));
        return new(ratios, width);
    }

    /// <summary>Six waves without a common pitch, as in cymbals and sheet metal.</summary>
    public static Oscillator<TWave> Metal() => new([1, 1.483f, 1.800f, 2.546f, 2.630f, 3.897f], 0.5f);

    public override void Start(float step, float strength, uint seed)
    {
        var dice = new Dice(seed);
        for (int i = 0; i < m_Phases.Length; i++)
            m_Phases[i] = m_Phases.Length == 1 ? 0 : dice.Next();
    }

    public override void Fill(Span<float> block, float from, float to)
    {
        var output = Block.Vectors(block);
        output.Clear();
        for (int k = 0; k < m_Ratios.Length; k++)
        {
            float step = MathF.Min(from * m_Ratios[k], 0.45f);
            float bend = (MathF.Min(to * m_Ratios[k], 0.45f) - step) / (2 * Block.Size);
            var phase = new Vector<float>(m_Phases[k]);
            for (int i = 0; i < output.Length; i++)
            {
                var index = Block.Index[i];
                var turn = phase + index * (new Vector<float>(step) + index * bend);
                output[i] += m_Gain * TWave.At(turn - Vector.Floor(turn), new Vector<float>(step), new Vector<float>(m_Width));
            }
            float end = m_Phases[k] + Block.Size * (step + Block.Size * bend);
            m_Phases[k] = end - MathF.Floor(end);
        }
    }
}
