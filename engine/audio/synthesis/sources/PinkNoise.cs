/*
 * Filters the white noise of its base class through three running averages of different speed and
 * adds some of the raw noise. Their state carries over between blocks, and Start clears it.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Noise that loses 3 dB an octave: wind, breath, far rumble.</summary>
internal sealed class PinkNoise : WhiteNoise
{
    private float m_Slow, m_Middle, m_Fast;

    public override void Start(float step, float strength, uint seed)
    {
        base.Start(step, strength, seed);
        m_Slow = m_Middle = m_Fast = 0;
    }

    public override void Fill(Span<float> block, float from, float to)
    {
        // The white noise must be in the block first, as the loop replaces it in place.
        base.Fill(block, from, to);
        foreach (ref float sample in block)
        {
            m_Slow = 0.99765f * m_Slow + 0.0990460f * sample;
            m_Middle = 0.96300f * m_Middle + 0.2965164f * sample;
            m_Fast = 0.57000f * m_Fast + 1.0526913f * sample;
            sample = 0.3f * (m_Slow + m_Middle + m_Fast + 0.1848f * sample);
        }
    }
}
