/*
 * Computes a modulator sine and adds it to the phase of a carrier sine, a vector of samples at a
 * time. Phases are counted in turns and carried from block to block, as is the age at which the
 * depth curve is read.
 */
using System.Numerics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>One sine bends the phase of another: bells, glass, growls.</summary>
internal sealed class FrequencyModulation(float ratio, Curve depth) : Source
{
    private float m_Carrier, m_Modulator, m_Age, m_Strength;

    public override void Start(float step, float strength, uint seed) =>
        (m_Carrier, m_Modulator, m_Age, m_Strength) = (0, 0, 0, 0.4f + 0.6f * strength);

    public override void Fill(Span<float> block, float from, float to)
    {
        var output = Block.Vectors(block);
        // Half the change per sample, since the phase is the sum of the steps: the slope from + 2
        // * n * bend reaches to at the block's end.
        float bend = (to - from) / (2 * Block.Size);
        // The depth is in radians and the phase in turns, hence the division by Tau.
        float depthNow = depth.At(m_Age) * m_Strength / MathF.Tau;
        m_Age += Block.Seconds;
        float depthStep = (depth.At(m_Age) * m_Strength / MathF.Tau - depthNow) / Block.Size;
        for (int i = 0; i < output.Length; i++)
        {
            var index = Block.Index[i];
            var turned = index * (new Vector<float>(from) + index * bend);
            var push = Sine.Of(new Vector<float>(m_Modulator) + turned * ratio) * (new Vector<float>(depthNow) + index * depthStep);
            output[i] = Sine.Of(new Vector<float>(m_Carrier) + turned + push);
        }
        float turn = Block.Size * (from + Block.Size * bend);
        m_Carrier += turn;
        m_Carrier -= MathF.Floor(m_Carrier);
        // The modulator keeps its own phase, because a wrapped carrier phase times a fractional
        // ratio would jump.
        m_Modulator += turn * ratio;
        m_Modulator -= MathF.Floor(m_Modulator);
    }
}
