namespace Veyldrift.Server;

/// <summary>So much at once, and so much more with each second that goes by.</summary>
internal sealed class Allowance(double atOnce, double perSecond, TimeProvider time)
{
    private readonly Lock m_Lock = new();
    private double m_Used;
    private long m_Since = time.GetTimestamp();

    /// <summary>How long nobody has taken anything.</summary>
    public TimeSpan Idle
    {
        get
        {
            lock (m_Lock)
                return time.GetElapsedTime(m_Since);
        }
    }

    public bool Has(double weight)
    {
        lock (m_Lock)
            return atOnce - Regain() >= weight;
    }

    /// <summary>Takes nothing unless there is enough.</summary>
    public bool TryTake(double weight = 1)
    {
        lock (m_Lock)
        {
            if (atOnce - Regain() < weight)
                return false;

            m_Used += weight;
            return true;
        }
    }

    /// <summary>Takes what has been used already, if need be out of what is still to come.</summary>
    public void Charge(double weight)
    {
        lock (m_Lock)
            m_Used = Regain() + weight;
    }

    private double Regain()
    {
        long now = time.GetTimestamp();
        m_Used = Math.Max(0, m_Used - perSecond * time.GetElapsedTime(m_Since, now).TotalSeconds);
        m_Since = now;
        return m_Used;
    }
}
