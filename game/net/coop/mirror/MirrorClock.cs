namespace Veyldrift.Net.Mirror;

/// <summary>
/// The moment of the host's time that the guest sees: as little behind the host as the network's worst delays of the last seconds allow,
/// and never jumping for small errors. All times are in seconds.
/// </summary>
public sealed class MirrorClock
{
    /// <summary>Between two of the host's states, as long as nothing is known yet.</summary>
    public const float UsualGap = 1f / 30f;

    private const int MostSamples = 75;
    private const float Percentile = 0.95f;
    private const float Margin = 0.012f;
    private const float LeastDelay = 0.03f;
    private const float MostDelay = 0.7f;
    private const float FirstDelay = 0.12f;
    private const float LongestGap = 0.25f;

    // Seconds by which the delay changes in a second.
    private const float DelayGrowth = 0.5f;
    private const float DelayShrinkage = 0.07f;

    // The shown time runs so much faster or slower to catch up.
    private const float MostHaste = 0.07f;
    private const float MostIdling = 0.04f;
    private const float IgnoredError = 0.003f;
    private const float LongestCatchUp = 0.3f;

    // For each of the last arrivals, how far this device's time was ahead of the message's, and how much of the host's time it covered.
    private readonly double[] m_Offsets = new double[MostSamples];
    private readonly float[] m_Gaps = new float[MostSamples];
    private int m_Count;
    private int m_Next;
    private double m_LeastOffset;
    private double m_Newest = -1;
    private float m_WantedDelay = FirstDelay;

    public bool HasStarted { get; private set; }

    /// <summary>The moment that is shown.</summary>
    public double Shown { get; private set; }

    public float Delay { get; private set; } = FirstDelay;

    /// <summary>A state of that moment has arrived; the first one starts the clock.</summary>
    public void NoteArrival(double hostTime, double now)
    {
        float gap = m_Newest >= 0 && m_Newest < hostTime ? (float)Math.Min(hostTime - m_Newest, LongestGap) : UsualGap;
        if (hostTime > m_Newest)
            m_Newest = hostTime;
        else if (m_Count > 0)
            return;

        m_Offsets[m_Next] = now - hostTime;
        m_Gaps[m_Next] = gap;
        m_Next = (m_Next + 1) % MostSamples;
        m_Count = Math.Min(m_Count + 1, MostSamples);
        LearnDelay();
        if (HasStarted)
            return;

        HasStarted = true;
        Delay = m_WantedDelay;
        Shown = Wanted(now);
    }

    public void Tick(float deltaTime, double now)
    {
        if (!HasStarted)
            return;

        Delay += Maths.Clamp(m_WantedDelay - Delay, -DelayShrinkage * deltaTime, DelayGrowth * deltaTime);
        Shown += deltaTime;
        double error = Wanted(now) - Shown;
        if (Math.Abs(error) > LongestCatchUp)
            Shown += error;
        else if (Math.Abs(error) > IgnoredError)
            Shown += Math.Clamp(error - Math.Sign(error) * IgnoredError, -MostIdling * deltaTime, MostHaste * deltaTime);
    }

    private double Wanted(double now) => now - m_LeastOffset - Delay;

    /// <summary>So long that nearly every state came in time: how late it was beyond the fastest, and the gap that it had to fill.</summary>
    private void LearnDelay()
    {
        m_LeastOffset = m_Offsets[0];
        foreach (double offset in m_Offsets.AsSpan(0, m_Count))
            m_LeastOffset = Math.Min(m_LeastOffset, offset);

        Span<float> needs = stackalloc float[m_Count];
        for (int i = 0; i < needs.Length; i++)
            needs[i] = m_Gaps[i] + (float)(m_Offsets[i] - m_LeastOffset);
        needs.Sort();
        int index = Math.Max(0, Maths.CeilToInt(Percentile * m_Count) - 1);
        m_WantedDelay = Maths.Clamp(needs[index] + Margin, LeastDelay, MostDelay);
    }
}
