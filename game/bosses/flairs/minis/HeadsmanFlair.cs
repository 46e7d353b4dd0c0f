/*
 * Counts stacks that speed the boss up. OnPlayerHit adds one for each hit that costs the hero
 * health, Tick takes them away again one by one, and the two multipliers are worked out from the
 * count whenever they are read. Separately, ModifyDamage strengthens slams against a hero low on
 * health, and from phase 1 on a slam also throws a fan of axes.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Headsman: every wound he deals makes him faster for a while, and his blows finish a weakened hero.</summary>
[Flair("headsman")]
internal sealed class HeadsmanFlair : BossFlair
{
    private const int MostStacks = 3;
    private const float FirstStackSeconds = 6f;
    private const float NextStackSeconds = 3f;
    private const float WeakHealth = 0.35f;
    private const float ExecuteDamage = 1.35f;
    private const float ExecutePause = 3f;

    private static readonly Color s_Blood = new(0.95f, 0.2f, 0.22f);

    private int m_Stacks;
    private Countdown m_StackTimer;
    private Countdown m_ExecutePause;

    /// <summary>
    /// With three stacks this is 0.7, and MoveMultiplier below is 1.18.
    /// </summary>
    public override float IntervalMultiplier => 1f - 0.1f * m_Stacks;

    public override float MoveMultiplier => 1f + 0.06f * m_Stacks;

    public override void OnPlayerHit(DamageInfo info, DamageResult result)
    {
        if (result.HealthDamage <= 0f)
            return;

        // Comes before the test for the most stacks, so that a hit at three stacks still renews
        // the full six seconds.
        m_StackTimer.Start(FirstStackSeconds);
        if (m_Stacks == MostStacks)
            return;

        SetStacks(m_Stacks + 1);
        Boss.Popup("ui.bosses.bloodlust", s_Blood, 0.9f + 0.1f * m_Stacks);
        Cue.LightFlash(Boss.Center, s_Blood, intensity: 1.4f, radius: 3f, seconds: 0.25f);
        Boss.Figure.Punch(1.1f, 0.9f);
    }

    public override void Tick(float deltaTime)
    {
        m_ExecutePause.Tick(deltaTime);
        // The timer does not advance without stacks. Otherwise its end takes one stack, and the
        // next goes after the shorter time: three stacks are lost 6, 9 and 12 seconds after the
        // last wound.
        if (m_Stacks == 0 || !m_StackTimer.Tick(deltaTime))
            return;

        SetStacks(m_Stacks - 1);
        m_StackTimer.Start(NextStackSeconds);
    }

    /// <summary>The new phase has another colour of its own.</summary>
    public override void OnPhaseEntered(int phase) => SetStacks(m_Stacks);

    public override void ModifyDamage(BossAttackDef? attack, ref DamageInfo info)
    {
        // A null attack counts as no slam and leaves the damage alone. Health must be strictly
        // below 35 percent.
        if (attack?.Kind != BossAttackKind.Slam || Boss.Player.OrNone() is not { IsAlive: true, Health.Normalized: < WeakHealth })
            return;

        // Applied before the pause is tested, so the pause limits only the popup. A slam of 20
        // becomes 27 each time.
        info.Amount *= ExecuteDamage;
        if (m_ExecutePause.IsRunning)
            return;

        m_ExecutePause.Start(ExecutePause);
        Boss.Popup("ui.bosses.execute", s_Blood, 1.15f);
    }

    public override void OnSlam(Vector2 center, float radius)
    {
        if (Boss.Phase < 1 || !Boss.PlayerAlive)
            return;

        Fan(16f, speed: 7.5f, "proj.throwing_axe", s_Blood, raw: 0.9f, lifetime: 3f, scale: 1.2f);
        Boss.Sfx("sfx.swing_heavy", 0.8f);
    }

    /// <summary>
    /// Count and glow change together here, so the glow always shows the current stacks: 0.42 at
    /// three, none at zero.
    /// </summary>
    private void SetStacks(int stacks)
    {
        m_Stacks = stacks;
        Glow(s_Blood, 0.14f * stacks);
    }
}
