using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>Keeps the sound device fed. Without one, or while it takes nothing, the mixer follows the real clock unheard.</summary>
internal sealed class MixerThread : IDisposable
{
    private const int ChunkSamples = 4 * Block.Size;
    private const int NapMilliseconds = 2;
    private const int SuspendedNapMilliseconds = 20;

    // Queued beyond what the device takes at once: 27 ms, which outlast a garbage collection that stops this thread for 20.
    private const int ReserveSamples = 5 * ChunkSamples;

    // A device that has taken nothing for so long is asleep or gone.
    private const double StallSeconds = 0.5;

    private readonly Mixer m_Mixer;
    private readonly Func<ISoundOutput?>? m_OpenOutput;
    private readonly Thread m_Thread;
    private readonly float[] m_Chunk = new float[2 * ChunkSamples];

    private volatile bool m_IsEnding;
    private volatile bool m_IsSuspended;
    private volatile bool m_HasDevice;
    private volatile bool m_HasNews;

    private ISoundOutput? m_Output;
    private double m_MixedUntil;
    private double m_FedAt;
    private bool m_IsFadedOut;
    private bool m_HasComplained;

    public MixerThread(Mixer mixer, Func<ISoundOutput?>? openOutput)
    {
        (m_Mixer, m_OpenOutput, m_MixedUntil) = (mixer, openOutput, Clock.ProcessTime);
        m_Thread = new Thread(() => Notice.Raise(Run)) { Name = "Sound mixer", IsBackground = true };
        m_Thread.Start();
    }

    public bool IsSuspended { set => m_IsSuspended = value; }

    /// <summary>The thread then opens the output if it has none, or gives it up if the last device has gone.</summary>
    public void ReportDevices(bool anyOutput)
    {
        m_HasDevice = anyOutput;
        m_HasNews = true;
    }

    public void Dispose()
    {
        m_IsEnding = true;
        m_Thread.Join();
        m_Output?.Dispose();
    }

    private void Run()
    {
        while (!m_IsEnding)
        {
            if (m_HasNews)
                FollowDevices();

            bool isSuspended = m_IsSuspended;
            if (isSuspended)
                StandStill();
            else
                KeepUp();
            Thread.Sleep(isSuspended ? SuspendedNapMilliseconds : NapMilliseconds);
        }
    }

    private void FollowDevices()
    {
        m_HasNews = false;
        if (m_HasDevice)
        {
            m_Output ??= m_OpenOutput?.Invoke();
        }
        else
        {
            m_Output?.Dispose();
            m_Output = null;
        }

        if (m_Output is null && !m_HasComplained)
            Log.Info("[Audio] No sound device; the game is silent until one appears.");
        m_HasComplained = m_Output is null;
    }

    private void StandStill()
    {
        if (m_Output is not null && !m_IsFadedOut)
            Feed(m_Output, fadeOut: true);
        m_MixedUntil = m_FedAt = Clock.ProcessTime;
    }

    private void KeepUp()
    {
        double now = Clock.ProcessTime;
        if (m_Output is { } output)
        {
            for (int queued = output.Queued; queued < output.Period + ReserveSamples; queued += ChunkSamples)
            {
                Feed(output, fadeOut: false);
                m_MixedUntil = m_FedAt = now;
            }

            if (now - m_FedAt < StallSeconds)
                return;
        }

        // A longer gap is a sleeping machine, in which no sound passes either.
        m_MixedUntil = Math.Max(m_MixedUntil, now - 2 * StallSeconds);
        for (; m_MixedUntil + Block.Seconds <= now; m_MixedUntil += Block.Seconds)
            m_Mixer.Skip();
    }

    private void Feed(ISoundOutput output, bool fadeOut)
    {
        m_Mixer.Mix(m_Chunk);
        if (fadeOut != m_IsFadedOut)
        {
            for (int i = 0; i < m_Chunk.Length; i++)
                m_Chunk[i] *= (float)(fadeOut ? m_Chunk.Length - 1 - i : i) / m_Chunk.Length;
        }

        m_IsFadedOut = fadeOut;
        output.Put(m_Chunk);
    }
}
