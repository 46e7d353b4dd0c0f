using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Enemies;

namespace Veyldrift.Bosses;

// What protects it, and how it takes a hit.
internal sealed partial class BossController
{
    private const float RecoveringDamage = 1.15f;
    private const float StunnedDamage = 1.25f;

    // Its introduction and its changes of phase take locks of one kind, jumps and teleports of the other, which end with the attack.
    private int m_LifeInvulnLocks;
    private int m_AttackInvulnLocks;

    private void AddLifeInvuln()
    {
        m_LifeInvulnLocks++;
        Health.InvulnerableLocks++;
    }

    private void RemoveLifeInvuln()
    {
        if (m_LifeInvulnLocks == 0)
            return;

        m_LifeInvulnLocks--;
        Health.InvulnerableLocks--;
    }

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

    /// <summary>Sees every hit before it counts.</summary>
    private DamageInfo FilterDamage(DamageInfo info)
    {
        if (State == BossState.Dead || m_IsRemoved)
            return info with { Amount = 0f };

        // The way in which the game itself ends a life.
        if (info.Has(DamageFlags.TrueDamage) && info.SourceTeam == Team.Neutral)
            return info;

        if (m_LifeInvulnLocks > 0 || State is BossState.Transition or BossState.Intro)
            return info with { Amount = 0f };

        if (Shield.IsUp)
        {
            Shield.Repel();
            return info with { Amount = 0f };
        }

        if (State == BossState.Recovering)
            info.Amount *= RecoveringDamage;
        else if (State == BossState.Stunned)
            info.Amount *= StunnedDamage;
        info = BossSvc.Guard.Ask((Flair, info), static it => it.Flair.FilterIncoming(it.info), "flair.filter", info);
        return info with { Amount = MathF.Min(info.Amount, MostDamage()) };
    }

    /// <summary>No single hit carries it past the start of its next phase.</summary>
    private float MostDamage()
    {
        if (Phase + 1 >= PhaseCount)
            return float.PositiveInfinity;

        float floor = MathF.Max(1f, m_Phases[Phase + 1].Threshold * Health.Max - 1f);
        float factor = (Status.OrNone()?.IncomingDamageMultiplier ?? 1f) * Health.VulnerabilityMultiplier;
        return (Health.Shield + MathF.Max(0f, Health.Current - floor)) / (factor > 0.01f ? factor : 1f);
    }

    private void OnHealthDamaged(DamageInfo info, DamageResult result)
    {
        if (!(result.Total > 0f) || State == BossState.Dead)
            return;

        if (State != BossState.Attacking)
            Figure.Punch(0.95f, 1.05f);
        if (!result.Killed && !info.Has(DamageFlags.DamageOverTime))
            EnemyVoices.PlayBossHurt(Def, Health, Center, m_Parts.VisualScale);
        BossSvc.Guard.Try((Flair, info, result), static it => it.Flair.OnDamaged(it.info, it.result), "flair.damaged");
    }

    private void OnArmorBroken()
    {
        if (State != BossState.Dead)
            TellFlair(static flair => flair.OnArmorBroken(), "flair.armor");
    }
}
