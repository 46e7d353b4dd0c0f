using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Quads that are gathered anew for each picture: four vertices in a row, going round.</summary>
internal abstract class QuadStream
{
    public int QuadCount { get; protected set; }

    public abstract Type VertexType { get; }

    public abstract ReadOnlySpan<byte> Bytes { get; }

    public void Clear() => QuadCount = 0;
}

/// <summary>
/// The fields of the vertex become the program's inputs, at locations counted from 0. Up to four floats, ints or bytes (read as 0..1)
/// in a struct of their own are one input; any other struct is taken apart.
/// </summary>
internal sealed class QuadStream<TVertex> : QuadStream where TVertex : unmanaged
{
    private TVertex[] m_Vertices = new TVertex[1024];

    public Span<TVertex> Vertices => m_Vertices.AsSpan(0, 4 * QuadCount);

    public override Type VertexType => typeof(TVertex);

    public override ReadOnlySpan<byte> Bytes => MemoryMarshal.AsBytes(Vertices);

    /// <summary>Room for more quads, which holds rubbish until it is filled.</summary>
    public Span<TVertex> Add(int quadCount = 1)
    {
        int first = 4 * QuadCount;
        QuadCount += quadCount;
        if (4 * QuadCount > m_Vertices.Length)
            Array.Resize(ref m_Vertices, 8 * QuadCount);
        return m_Vertices.AsSpan(first, 4 * quadCount);
    }
}
