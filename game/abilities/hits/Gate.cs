namespace Veyldrift.Abilities;

/// <summary>Lets something through once in a while. It is open at first; keep it in a field that is not readonly.</summary>
internal struct Gate
{
    private double m_ReadyAt;

    public readonly bool IsOpen => Clock.PreciseTime >= m_ReadyAt;

    /// <summary>True if it was open; it is then shut for so many seconds of game time.</summary>
    public bool TryUse(float seconds)
    {
        if (!IsOpen)
            return false;

        m_ReadyAt = Clock.PreciseTime + seconds;
        return true;
    }
}
