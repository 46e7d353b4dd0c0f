namespace Veyldrift.Net;

/// <summary>So much of something may come from the host at once, and so much more with each second that goes by.</summary>
internal sealed class HostAllowance(double atOnce, double perSecond)
{
    private double m_Used;
    private double m_Since;

    /// <summary>Returns how much of it there is.</summary>
    public double Take(double wanted)
    {
        double now = Clock.PreciseRealTime;
        m_Used = Math.Max(0, m_Used - perSecond * (now - m_Since));
        m_Since = now;
        double taken = Math.Min(wanted, atOnce - m_Used);
        m_Used += taken;
        return taken;
    }
}
