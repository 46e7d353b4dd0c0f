namespace Veyldrift.FX;

/// <summary>Stops and slows the clock where no time service runs, and gives it back as soon as one does.</summary>
internal sealed class OwnTimeScale
{
    private double m_StopEnd;
    private double m_SlowEnd;
    private float m_SlowScale = 1f;
    private bool m_IsDriving;

    public void HitStop(float seconds)
    {
        m_StopEnd = Math.Max(m_StopEnd, Clock.PreciseRealTime + seconds);
        Drive();
    }

    /// <summary>The slowest of overlapping requests holds until the last of them ends.</summary>
    public void SlowMo(float scale, float seconds)
    {
        if (Clock.PreciseRealTime >= m_SlowEnd || scale < m_SlowScale)
            m_SlowScale = scale;
        m_SlowEnd = Math.Max(m_SlowEnd, Clock.PreciseRealTime + seconds);
        Drive();
    }

    public void Tick(bool hasTimeService)
    {
        if (hasTimeService)
            m_IsDriving = false;
        else if (m_IsDriving)
            Drive();
    }

    public void End()
    {
        if (m_IsDriving)
            Clock.TimeScale = 1f;
        m_IsDriving = false;
    }

    private void Drive()
    {
        bool isStopped = Clock.PreciseRealTime < m_StopEnd, isSlowed = Clock.PreciseRealTime < m_SlowEnd;
        Clock.TimeScale = isStopped ? 0f : isSlowed ? m_SlowScale : 1f;
        m_IsDriving = isStopped || isSlowed;
    }
}
