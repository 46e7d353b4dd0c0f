/*
 * Wears down a guard meter with the hits that land and staggers the enemy once it is full.
 * SetupGuard needs Health.Max, so it runs after the health is set up; OnHealthDamaged feeds
 * WearGuard, and BreakGuard stuns the body and changes its vulnerability until TickGuard sees the
 * break end. ClearGuard restores the vulnerability at death and release, or the next life would
 * start with it.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

// Heavy and elite enemies stagger when enough has hit them.
public sealed partial class EnemyController
{
    private const float BarOverHead = 0.15f;

    public GuardMeter Guard { get; } = new();

    public bool IsGuardBroken => Guard.IsBroken;

    /// <summary>
    /// The order matters: a miniboss has no guard here even as an elite, and a heavy elite gets the
    /// elite guard.
    /// </summary>
    private GuardKind GuardKind => Def.Tier switch
    {
        EnemyTier.MiniBoss => GuardKind.None,
        EnemyTier.Elite => GuardKind.Elite,
        _ when IsElite => GuardKind.Elite,
        EnemyTier.Heavy => GuardKind.Heavy,
        _ => GuardKind.None,
    };

    private bool CanBreakGuard => IsTargetable && !Entrance.IsOn && !Brain.IgnoresDisable;

    private void SetupGuard()
    {
        Guard.Configure(GuardKind, Health.Max);
        if (!Guard.Enabled)
        {
            m_GuardBar?.Hide();
            return;
        }

        m_GuardBar ??= new GuardBarView(m_Overlay);
        // A radius of 0.3 gives 0.27 + 0.55 = 0.82.
        float width = Maths.Clamp(0.9f * Radius + 0.55f, 0.7f, 1.1f);
        m_GuardBar.Layout(GuardTuning.SegmentsOf(Guard.Kind), width, new Vector2(0f, HeadHeight + BarOverHead));
    }

    private void ClearGuard()
    {
        Guard.Reset();
        Health.VulnerabilityMultiplier = 1f;
        m_GuardBar?.Hide();
    }

    private void TickGuard(float deltaTime)
    {
        if (!Guard.Enabled)
            return;

        // True when a break has just ended. Otherwise a guard that filled up while the enemy could
        // not be staggered gets another try at each tick.
        if (Guard.Tick(deltaTime))
            Health.VulnerabilityMultiplier = 1f;
        else if (Guard.IsFull)
            BreakGuard();
        m_GuardBar?.Tick(Guard, deltaTime, visible: !IsHidden && Brain.IsTargetable);
    }

    private void WearGuard(DamageInfo info, float amount)
    {
        // A hit may add nothing, and then the bar does not react.
        float before = Guard.Value;
        Guard.AddHit(info, amount);
        if (Guard.Value > before)
            m_GuardBar?.OnHit();
        if (Guard.IsFull)
            BreakGuard();
    }

    /// <summary>A full guard waits until the enemy can be staggered.</summary>
    private void BreakGuard()
    {
        if (!CanBreakGuard)
            return;

        Guard.BeginBreak();
        Health.VulnerabilityMultiplier = GuardTuning.VulnerabilityOf(Guard.Kind);
        EnemyService.Guard.Tell(Status, Guard.BreakSeconds, static (status, seconds) => status.ApplyStatus(StatusType.Stun, 1f, seconds), "stun");
        Flash(Color.White, 0.12f);
        Punch(0.28f, -0.24f);
        m_GuardBar?.OnBreak();
        var overhead = Center + new Vector2(0f, OverheadShare * BodyHeight + 0.25f);
        GuardCues.PlayBreak(Center, overhead, MathF.Max(0.8f, VisualScale), miniBoss: false);
    }
}
