using System.Collections.Concurrent;
using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>Sums all playbacks block by block and holds the sum below -1 dB. One thread mixes; any other may add.</summary>
internal sealed class Mixer
{
    // Room for 64 voices, each with the fading end of what it played before.
    private const int ExpectedPlaybacks = 128;

    private readonly ConcurrentQueue<Playback> m_Arriving = new();
    private readonly List<Playback> m_Playing = new(ExpectedPlaybacks);
    private readonly Limiter m_Limiter = new(Limiter.MinusOneDecibel);
    private readonly float[] m_Left = new float[Block.Size], m_Right = new float[Block.Size];
    private long m_Clock;

    /// <summary>Samples mixed so far.</summary>
    public long Clock => Volatile.Read(ref m_Clock);

    public void Add(Playback playback) => m_Arriving.Enqueue(playback);

    /// <summary>Fills a whole number of blocks, left and right in turns.</summary>
    public void Mix(Span<float> output)
    {
        for (; !output.IsEmpty; output = output[(2 * Block.Size)..])
        {
            Array.Clear(m_Left);
            Array.Clear(m_Right);
            Advance(m_Left, m_Right);
            m_Limiter.Run(m_Left, m_Right);
            for (int i = 0; i < Block.Size; i++)
                (output[2 * i], output[2 * i + 1]) = (m_Left[i], m_Right[i]);
        }
    }

    /// <summary>Lets one block pass that nobody hears. No samples are needed for it, so no voice waits for them.</summary>
    public void Skip() => Advance([], []);

    private void Advance(Span<float> left, Span<float> right)
    {
        while (m_Arriving.TryDequeue(out var arrived))
            m_Playing.Add(arrived);

        for (int i = m_Playing.Count - 1; i >= 0; i--)
        {
            var playback = m_Playing[i];
            if (playback.Advance(m_Clock, left, right))
                continue;

            m_Playing.RemoveAt(i);
            playback.End();
        }

        Volatile.Write(ref m_Clock, m_Clock + Block.Size);
    }
}
