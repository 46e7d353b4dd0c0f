namespace Veyldrift.Net;

/// <summary>So much of something may come from the other player at once, and so much more with each second that goes by.</summary>
internal sealed class PeerAllowance(double atOnce, double perSecond)
{
    private double m_Used;
    private double m_Since;

    /// <summary>Returns how much of it there is.</summary>
    public double Take(double wanted)
    {
        double taken = Math.Min(wanted, atOnce - Regain());
        m_Used += taken;
        return taken;
    }

    /// <summary>Takes nothing unless there is enough.</summary>
    public bool TryTake(double wanted)
    {
        if (atOnce - Regain() < wanted)
            return false;

        m_Used += wanted;
        return true;
    }

    private double Regain()
    {
        double now = Clock.PreciseRealTime;
        m_Used = Math.Max(0, m_Used - perSecond * (now - m_Since));
        m_Since = now;
        return m_Used;
    }
}
