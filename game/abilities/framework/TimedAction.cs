using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>What an ability does for a while. However it ends, <see cref="OnEnd"/> follows every start exactly once.</summary>
/// <param name="duration">In seconds of game time; below 0 it lasts until <see cref="Finish"/>.</param>
internal abstract class TimedAction(IPlayer player, float duration) : ITickable
{
    private bool m_IsDone;

    public bool Running { get; private set; }

    protected IPlayer Player => player;

    /// <summary>Seconds since it began, the running frame included.</summary>
    protected float Elapsed { get; private set; }

    /// <summary>Only the first call counts.</summary>
    public void Start()
    {
        if (Running || m_IsDone)
            return;

        Running = true;
        try
        {
            OnStart();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Finish();
        }

        if (Running)
            AbilityRunner.Add(this);
    }

    public void Finish()
    {
        if (!Running)
            return;

        Running = false;
        m_IsDone = true;
        AbilityRunner.Remove(this);
        Delivery.Deliver(static action => action.OnEnd(), this);
    }

    void ITickable.Tick(float deltaTime)
    {
        if (!PlayerUtil.Alive(player))
        {
            Finish();
            return;
        }

        using var seat = Party.Act(player);
        Elapsed += deltaTime;
        OnTick(deltaTime);
        if (duration >= 0f && Elapsed >= duration)
            Finish();
    }

    protected abstract void OnStart();

    protected virtual void OnTick(float deltaTime) { }

    protected abstract void OnEnd();
}
