using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Behind a screen that hides the fight the game stands still or, in a world that is shared with an online partner, the hero does.</summary>
public sealed class WorldHalt
{
    private Action? m_GoOn;

    /// <summary>A partner who comes or goes meanwhile changes nothing about how it goes on.</summary>
    public void Begin()
    {
        if (m_GoOn is not null)
            return;

        if (SharedWorldHold.Shared)
        {
            SharedWorldHold.Hold(this, true);
            m_GoOn = () => SharedWorldHold.Hold(this, false);
        }
        else
        {
            var time = CoreRefs.Time;
            CoreRefs.Tell(time, this, static (time, owner) => time.PushPause(owner), "ITimeService.PushPause");
            m_GoOn = () => CoreRefs.Tell(time, this, static (time, owner) => time.PopPause(owner), "ITimeService.PopPause");
        }
    }

    public void End()
    {
        m_GoOn?.Invoke();
        m_GoOn = null;
    }
}
