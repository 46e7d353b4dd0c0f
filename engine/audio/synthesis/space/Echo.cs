namespace Veyldrift.Engine.Synthesis;

/// <summary>Repeats that go from side to side, each softer and duller than the one before.</summary>
internal sealed class Echo
{
    // How closely a repeat follows the one before; the rest is lost brightness.
    private const float Clarity = 0.45f;

    private readonly DelayLine m_Left, m_Right;
    private readonly int m_Distance;
    private readonly float m_Again;
    private readonly float[] m_FromLeft = new float[Block.Size], m_FromRight = new float[Block.Size];
    private float m_DullLeft, m_DullRight;

    public Echo(float seconds, float again)
    {
        m_Distance = Math.Max(Block.Size + 1, (int)(seconds * Block.Rate));
        m_Again = again;
        m_Left = new DelayLine(m_Distance);
        m_Right = new DelayLine(m_Distance);
    }

    public void Answer(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> toLeft, Span<float> toRight)
    {
        m_Left.Read(m_Distance).CopyTo(m_FromLeft);
        m_Right.Read(m_Distance).CopyTo(m_FromRight);
        Block.Mix(m_FromLeft, 1, toLeft);
        Block.Mix(m_FromRight, 1, toRight);
        for (int i = 0; i < Block.Size; i++)
        {
            m_DullLeft += Clarity * (m_FromLeft[i] - m_DullLeft);
            m_DullRight += Clarity * (m_FromRight[i] - m_DullRight);
            m_FromLeft[i] = m_DullRight * m_Again + (left[i] + right[i]) * 0.5f;
            m_FromRight[i] = m_DullLeft * m_Again;
        }
        m_Left.Write(m_FromLeft);
        m_Right.Write(m_FromRight);
    }
}
