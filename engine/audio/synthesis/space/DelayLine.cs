namespace Veyldrift.Engine.Synthesis;

/// <summary>Remembers the last blocks, so that one can be read again from any distance.</summary>
internal sealed class DelayLine
{
    private const int Margin = Block.Size + 2;

    private readonly float[] m_Ring;
    private int m_At;

    /// <param name="longest">Longest distance in samples that will be read.</param>
    public DelayLine(int longest)
    {
        int size = 256;
        while (size < longest + 2 * Block.Size)
            size *= 2;
        m_Ring = new float[size + Margin];
    }

    private int Length => m_Ring.Length - Margin;

    /// <summary>The block that starts the given number of samples before the next one to be written (65 or more).</summary>
    /// <param name="extra">Samples wanted beyond the block, at most 2.</param>
    public ReadOnlySpan<float> Read(int distance, int extra = 0) =>
        m_Ring.AsSpan((m_At - distance) & (Length - 1), Block.Size + extra);

    public void Write(ReadOnlySpan<float> block)
    {
        block.CopyTo(m_Ring.AsSpan(m_At));
        if (m_At == 0)
            block.CopyTo(m_Ring.AsSpan(Length));
        else if (m_At == Block.Size)
            block[..2].CopyTo(m_Ring.AsSpan(Length + Block.Size));
        m_At = (m_At + Block.Size) & (Length - 1);
    }
}
