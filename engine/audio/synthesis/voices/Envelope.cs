namespace Veyldrift.Engine.Synthesis;

/// <summary>Loudness over time: swells up, falls to the held level, dies away after the end of the note.</summary>
internal struct Envelope
{
    private const float Silence = 1e-4f;

    private float m_Attack, m_Sustain, m_Decay, m_Release, m_Age, m_Hold;

    public void Start(Layer layer, float hold, float stretch)
    {
        m_Attack = layer.Attack * stretch;
        m_Sustain = layer.Sustain;
        m_Decay = Fall(layer.Decay * stretch);
        m_Release = Fall(layer.Release * stretch);
        m_Age = 0;
        m_Hold = hold;
        Now = m_Attack > 0 ? 0 : 1;
    }

    public float Now { get; private set; }

    public readonly bool Over => m_Age > 0 && Now < Silence && (m_Age >= m_Hold || m_Age > m_Attack);

    /// <summary>Moves on by a quarter block.</summary>
    public void Step()
    {
        m_Age += Block.StepSeconds;
        if (m_Age > m_Hold)
            Now *= m_Release;
        else if (m_Age < m_Attack)
            Now = m_Age / m_Attack * (m_Age / m_Attack);
        else if (m_Age - Block.StepSeconds < m_Attack)
            Now = 1;
        else
            Now = m_Sustain + (Now - m_Sustain) * m_Decay;
    }

    /// <summary>Factor of one step that falls by 60 dB in the given time.</summary>
    private static float Fall(float seconds) => seconds > 0 ? MathF.Exp(-6.9f * Block.StepSeconds / seconds) : 0;
}
