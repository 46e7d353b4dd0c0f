namespace Veyldrift.Abilities;

/// <summary>
/// Counts successes as long as each follows the last one soon enough; then it falls back to none. Keep it in a field that is not readonly.
/// </summary>
/// <param name="seconds">How long it lasts without another success, in game time.</param>
internal struct Streak(int most, float seconds)
{
    private Countdown m_Left;

    public int Count { get; private set; }

    /// <summary>True if the count has grown; at its highest only the time starts anew.</summary>
    public bool Grow()
    {
        m_Left.Start(seconds);
        if (Count == most)
            return false;

        Count++;
        return true;
    }

    /// <summary>True in the one tick in which it is lost.</summary>
    public bool Tick(float deltaTime)
    {
        if (!m_Left.Tick(deltaTime))
            return false;

        Count = 0;
        return true;
    }
}
