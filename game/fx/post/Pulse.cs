namespace Veyldrift.FX;

/// <summary>Something that flares up on the screen and fades, in real time. A weaker one does not cut off a stronger.</summary>
internal struct Pulse
{
    private Countdown m_Left;
    private float m_Peak;

    public readonly float Strength => m_Left.IsRunning ? m_Peak * (1f - m_Left.Progress) * (1f - m_Left.Progress) : 0f;

    /// <summary>False when a stronger one still shows.</summary>
    public bool TryStart(float peak, float seconds)
    {
        if (peak < Strength)
            return false;

        m_Peak = peak;
        m_Left.Start(seconds);
        return true;
    }

    public void Tick(float realDeltaTime) => m_Left.Tick(realDeltaTime);

    public void Stop() => m_Left.Stop();
}
