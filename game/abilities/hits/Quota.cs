namespace Veyldrift.Abilities;

/// <summary>
/// Lets only so many through in a stretch of game time, which begins with the first. Keep it in a field that is not readonly.
/// </summary>
internal struct Quota(int most, float seconds)
{
    private double m_EndsAt;
    private int m_Used;

    public bool TryUse()
    {
        if (Clock.PreciseTime >= m_EndsAt)
        {
            m_EndsAt = Clock.PreciseTime + seconds;
            m_Used = 0;
        }
        if (m_Used == most)
            return false;

        m_Used++;
        return true;
    }
}
