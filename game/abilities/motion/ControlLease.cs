using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Holds the controls of one hero for a while. It gives back only what it has taken itself.</summary>
internal sealed class ControlLease : ITickable
{
    private static readonly ControlLease s_Lease = new();

    private IPlayer? m_Player;
    private double m_Until;

    /// <summary>Lengthens the lease of the same hero, and ends that of another.</summary>
    public static void Take(IPlayer player, float seconds)
    {
        double until = Clock.PreciseTime + seconds;
        if (ReferenceEquals(s_Lease.m_Player, player))
        {
            s_Lease.m_Until = Math.Max(s_Lease.m_Until, until);
            return;
        }

        s_Lease.GiveBack();
        if (player.ControlsLocked)
            return;

        player.ControlsLocked = true;
        s_Lease.m_Player = player;
        s_Lease.m_Until = until;
        AbilityRunner.Add(s_Lease);
    }

    internal static void ResetStatics() => s_Lease.m_Player = null;

    void ITickable.Tick(float deltaTime)
    {
        if (!m_Player.Exists() || Clock.PreciseTime >= m_Until)
            GiveBack();
    }

    private void GiveBack()
    {
        if (m_Player.Exists())
            m_Player.ControlsLocked = false;
        m_Player = null;
        AbilityRunner.Remove(this);
    }
}
