using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>
/// Renders clips slice by slice: first those that voices have asked for, the one with least in hand before the others, so that even a
/// single worker starts a new piece at once. Workers are threads that live only while there is work.
/// </summary>
internal sealed partial class RenderQueue
{
    // A fifth of an ordinary thread's share of a contested core. The very lowest priority would let the music run dry on a busy machine.
    private const int WorkerNiceness = 7;

    private readonly Lock m_Lock = new();
    private readonly List<ClipSamples> m_Waiting = [];
    private readonly List<ClipSamples> m_Taken = [];
    private int m_MostWorkers;
    private int m_Workers;

    /// <summary>Leaves one core to the game and one to the mixer and the graphics driver.</summary>
    public static int UsualWorkers => Math.Max(1, Environment.ProcessorCount - 2);

    public bool IsIdle
    {
        get
        {
            lock (m_Lock)
                return m_Waiting.Count + m_Taken.Count == 0;
        }
    }

    /// <summary>Until this is called, nothing is rendered but by <see cref="RenderWhatIsDue"/>.</summary>
    public void HireWorkers(int count)
    {
        lock (m_Lock)
        {
            m_MostWorkers = count;
            CallWorkers();
        }
    }

    public void Add(ClipSamples samples)
    {
        lock (m_Lock)
        {
            m_Waiting.Add(samples);
            CallWorkers();
        }
    }

    public void Remove(ClipSamples samples)
    {
        lock (m_Lock)
        {
            m_Waiting.Remove(samples);
            m_Taken.Remove(samples);
        }
    }

    public void Clear()
    {
        lock (m_Lock)
        {
            m_Waiting.Clear();
            m_Taken.Clear();
        }
    }

    /// <summary>Renders on the calling thread just so much that no voice has to wait.</summary>
    public void RenderWhatIsDue()
    {
        lock (m_Lock)
        {
            while (MostUrgent() is { IsAskedFor: true, InHand: <= Playback.SamplesToStart } samples)
            {
                samples.RenderSlice();
                if (samples.IsComplete)
                    m_Waiting.Remove(samples);
            }
        }
    }

    [LibraryImport("libc", EntryPoint = "nice")]
    private static partial int BeNicer(int steps);

    private void CallWorkers()
    {
        for (; m_Workers < Math.Min(m_MostWorkers, m_Waiting.Count + m_Taken.Count); m_Workers++)
            new Thread(Work) { Name = "Sound renderer", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    private void Work()
    {
        // On Linux the runtime's thread priorities do nothing, and niceness belongs to the single thread.
        if (OperatingSystem.IsLinux())
            BeNicer(WorkerNiceness);

        for (var samples = Exchange(null); samples is not null; samples = Exchange(samples))
            samples.RenderSlice();
    }

    /// <summary>Takes back what a worker has worked on and gives it the next; none sends it home.</summary>
    private ClipSamples? Exchange(ClipSamples? last)
    {
        lock (m_Lock)
        {
            if (last is not null && m_Taken.Remove(last) && !last.IsComplete)
                m_Waiting.Add(last);

            if (MostUrgent() is not { } next)
            {
                m_Workers--;
                return null;
            }

            m_Waiting.Remove(next);
            m_Taken.Add(next);
            return next;
        }
    }

    private ClipSamples? MostUrgent()
    {
        ClipSamples? urgent = null;
        foreach (var samples in m_Waiting)
        {
            if (urgent is null || (samples.IsAskedFor && (!urgent.IsAskedFor || samples.InHand < urgent.InHand)))
                urgent = samples;
        }

        return urgent;
    }
}
