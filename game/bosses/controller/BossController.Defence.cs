using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

// What protects it.
internal sealed partial class BossController
{
    private int m_AttackInvulnLocks;

    /// <summary>A raised shield takes every hit.</summary>
    public bool ShieldActive { get; private set; }

    /// <summary>It breaks after that time, or as soon as the last of the minions that hold it up has died.</summary>
    public void RaiseShield(float seconds, IReadOnlyList<IEnemy>? adds = null) => throw new NotImplementedException();

    private void AddAttackInvuln()
    {
        m_AttackInvulnLocks++;
        Health.InvulnerableLocks++;
    }

    private void RemoveAttackInvuln()
    {
        if (m_AttackInvulnLocks == 0)
            return;

        m_AttackInvulnLocks--;
        Health.InvulnerableLocks--;
    }
}
