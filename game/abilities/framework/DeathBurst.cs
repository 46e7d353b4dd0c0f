using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>An effect that goes off wherever somebody with a certain status was slain.</summary>
/// <param name="mostAFrame">The rest waits for the next frames, so that a massacre does not make the game stutter.</param>
internal abstract class DeathBurst(int mostWaiting, int mostAFrame, params StatusType[] statuses) : EffectBase
{
    private readonly ProcQueue m_Fallen = new(mostWaiting);

    protected override void OnActivate()
    {
        TrackStatuses();
        OnKill(OnKilled);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        for (int left = mostAFrame; left > 0 && m_Fallen.TryDequeue(out var at); left--)
            Burst(at);
    }

    protected abstract void Burst(Vector2 at);

    private void OnKilled(KillInfo kill)
    {
        foreach (var status in statuses)
        {
            if (!StatusTracker.Has(kill.Target, status))
                continue;

            m_Fallen.Enqueue(kill.Position);
            return;
        }
    }
}
