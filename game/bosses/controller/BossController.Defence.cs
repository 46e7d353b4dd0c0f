using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Enemies;

namespace Veyldrift.Bosses;

// What protects it, and how it takes a hit.
internal sealed partial class BossController
{
    private const float RecoveringDamage = 1.15f;
    private const float StunnedDamage = 1.25f;
    private const float ShortestShieldSeconds = 0.5f;
    private const float ShieldStunSeconds = 1.5f;

    private static readonly Color s_ImmuneColor = new(0.8f, 0.9f, 1f);

    private readonly List<IEnemy> m_ShieldAdds = new(4);
    private BossShieldBubble? m_Bubble;
    private Countdown m_Shield;
    private Countdown m_ClangPause;
    private Countdown m_ImmunePause;

    // Its introduction and its changes of phase take locks of one kind, jumps and teleports of the other, which end with the attack.
    private int m_LifeInvulnLocks;
    private int m_AttackInvulnLocks;

    /// <summary>A raised shield takes every hit.</summary>
    public bool ShieldActive { get; private set; }

    /// <summary>It breaks after that time, or as soon as the last of the minions that hold it up has died.</summary>
    public void RaiseShield(float seconds, IReadOnlyList<IEnemy>? adds = null)
    {
        ShieldActive = true;
        m_Shield.Start(MathF.Max(ShortestShieldSeconds, seconds));
        m_ShieldAdds.Clear();
        foreach (var enemy in adds ?? [])
        {
            if (IsAliveEnemy(enemy))
                m_ShieldAdds.Add(enemy);
        }

        if (!m_Bubble.Exists())
            m_Bubble = BossShieldBubble.Create(SceneObject);
        float radius = MathF.Max(1.7f * BodyRadius, MathF.Max(1.25f * CenterHeight, 1.3f * SpriteHalfWidth));
        m_Bubble.Show(radius, new Vector2(0f, CenterHeight), AttackColor);
        Sfx("sfx.holy", 0.9f);
        Cue.LightFlash(Center, AttackColor, intensity: 1.5f, radius: 2.5f * radius, seconds: 0.35f);
        Popup("ui.bosses.shield_up", AttackColor, 1f);
    }

    private void UpdateShield(float deltaTime)
    {
        m_ClangPause.Tick(deltaTime);
        m_ImmunePause.Tick(deltaTime);
        if (!ShieldActive)
            return;

        m_Shield.Tick(deltaTime);
        bool wasHeld = m_ShieldAdds.Count > 0;
        for (int i = m_ShieldAdds.Count - 1; i >= 0; i--)
        {
            if (!IsAliveEnemy(m_ShieldAdds[i]))
                m_ShieldAdds.RemoveAt(i);
        }

        if (m_Shield.IsOver || (wasHeld && m_ShieldAdds.Count == 0))
            BreakShield(stagger: true);
    }

    private void BreakShield(bool stagger)
    {
        if (!ShieldActive)
            return;

        DropShield();
        Cue.Fx("fx.shield_break", Center, scale: 1.4f * MathF.Max(1f, CenterHeight), tint: AttackColor);
        Sfx("sfx.shield_break", 1f);
        Cue.Shake(0.35f);
        Cue.LightFlash(Center, Color.White, intensity: 2f, radius: 4f, seconds: 0.25f);
        Popup("ui.bosses.shield_broken", Color.White, 1.15f);
        TellFlair(static flair => flair.OnShieldBroken(), "flair.shield");
        if (stagger)
            Stun(ShieldStunSeconds);
    }

    private void DropShield()
    {
        ShieldActive = false;
        m_ShieldAdds.Clear();
        m_Bubble.OrNone()?.Hide();
    }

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

        if (ShieldActive)
        {
            ShowImmunity();
            return info with { Amount = 0f };
        }

        if (State == BossState.Recovering)
            info.Amount *= RecoveringDamage;
        else if (State == BossState.Stunned)
            info.Amount *= StunnedDamage;
        info = BossSvc.Guard.Ask((Flair, info), static it => it.Flair.FilterIncoming(it.info), "flair.filter", info);
        return info with { Amount = MathF.Min(info.Amount, MostDamage()) };
    }

    private void ShowImmunity()
    {
        m_Bubble.OrNone()?.Hit();
        if (m_ClangPause.IsOver)
        {
            m_ClangPause.Start(0.15f);
            Sfx("sfx.hit_armor", 0.7f);
        }

        if (m_ImmunePause.IsOver)
        {
            m_ImmunePause.Start(0.6f);
            Popup("ui.bosses.immune", s_ImmuneColor, 0.9f);
        }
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

        Cue.Flash(Renderer, Color.White, 0.06f);
        if (State != BossState.Attacking)
            Punch(0.95f, 1.05f);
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
