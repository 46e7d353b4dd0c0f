using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>
/// The run's own hero, which the run can keep safe and still. It holds at most one lock on the hero's health, and never frees controls
/// that somebody else has locked.
/// </summary>
internal sealed class RunHero
{
    private Health? m_LockedHealth;
    private bool m_HasLockedControls;
    private bool m_KeepSafe;
    private bool m_KeepStill;

    public IPlayer? Player { get; private set; }

    public Health? Health { get; private set; }

    public bool IsAlive => Health.Exists() && Health.IsAlive;

    /// <summary>What the run holds goes over from the old hero to the new one.</summary>
    public void Bind(IPlayer? hero)
    {
        if (ReferenceEquals(hero, Player) && Health.Exists() == hero.Exists())
            return;

        Release();
        Player = hero;
        Health = hero.Exists() ? hero.Health : null;
        Apply();
    }

    public void Hold(bool safe, bool still)
    {
        m_KeepSafe = safe;
        m_KeepStill = still;
        Release();
        Apply();
    }

    public void Free() => Hold(safe: false, still: false);

    private void Apply()
    {
        if (m_KeepSafe && Health.Exists())
        {
            Health.InvulnerableLocks++;
            m_LockedHealth = Health;
        }

        if (m_KeepStill && Player.Exists() && !Player.ControlsLocked)
            m_HasLockedControls = Player.ControlsLocked = true;
    }

    private void Release()
    {
        if (m_LockedHealth.Exists())
            m_LockedHealth.InvulnerableLocks--;
        m_LockedHealth = null;

        if (m_HasLockedControls && Player.Exists())
            Player.ControlsLocked = false;
        m_HasLockedControls = false;
    }
}
