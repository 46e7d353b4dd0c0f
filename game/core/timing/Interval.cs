namespace Veyldrift.Core;

/// <summary>Something that comes due again and again. Keep it in a field that is not readonly, or it ticks a copy.</summary>
public struct Interval(float period, float firstAfter = 0f)
{
    private float m_Left = firstAfter;

    public float Period { get; set; } = period;

    public void DueIn(float seconds) => m_Left = seconds;

    /// <summary>True when it is due; the next period counts from this tick.</summary>
    public bool Tick(float deltaTime)
    {
        m_Left -= deltaTime;
        if (m_Left > 0f)
            return false;

        m_Left = Period;
        return true;
    }

    /// <summary>Like <see cref="Tick"/>, but lateness is taken off the next period, so the rate does not depend on the frame rate.</summary>
    public bool TickEvenly(float deltaTime)
    {
        m_Left -= deltaTime;
        if (m_Left > 0f)
            return false;

        m_Left += Period;
        return true;
    }
}
