/*
 * Shields a newly arrived hero with a single invulnerability lock, held from the first grant until
 * the countdown ends or ReleaseArrivalGrace drops it.
 */
namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    // A frame that hangs while the room is built must not use the grace up.
    private const float LongestGraceStep = 0.05f;

    private Countdown m_Grace;

    public void GrantArrivalGrace(float seconds)
    {
        if (!IsInPlay || seconds <= 0f)
            return;

        // A grant during a running grace only extends it; a second lock would never be given back.
        if (m_Grace.IsOver)
            Health.InvulnerableLocks++;
        m_Grace.Extend(seconds);
        if (!IsDown)
            m_Visuals.Blink(seconds);
    }

    private void TickArrivalGrace(bool isPaused)
    {
        if (!isPaused && m_Grace.Tick(MathF.Min(Clock.RealDeltaTime, LongestGraceStep)))
            Health.InvulnerableLocks--;
    }

    private void ReleaseArrivalGrace()
    {
        if (m_Grace.IsRunning)
            Health.InvulnerableLocks--;
        m_Grace.Stop();
    }
}
