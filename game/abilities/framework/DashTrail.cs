/*
 * A dash opens a short window and leaves the first pool at once. While it is open, the tick leaves
 * another whenever the hero is far enough from the last one; subclasses decide in LeavePool what
 * that is.
 */
namespace Veyldrift.Abilities;

/// <summary>An effect that leaves something on the floor, step by step, when the hero dashes.</summary>
internal abstract class DashTrail : EffectBase
{
    private const float Seconds = 0.28f;
    private const float StepLength = 0.7f;

    private Countdown m_Left;
    private Vector2 m_LastStep;

    protected override void OnActivate()
    {
        OnOwnDash(_ =>
        {
            if (!Alive)
                return;

            m_Left.Start(Seconds);
            TakeStep();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        // Leaves at most one pool a tick, however far the hero has come.
        if (m_Left.IsRunning && Alive && Vector2.Distance(m_LastStep, Player.Position) >= StepLength)
            TakeStep();
        m_Left.Tick(deltaTime);
    }

    protected abstract void LeavePool(Vector2 at);

    private void TakeStep()
    {
        m_LastStep = Player.Position;
        LeavePool(m_LastStep);
    }
}
