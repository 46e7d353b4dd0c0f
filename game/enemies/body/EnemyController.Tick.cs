/*
 * Drives one enemy: Tick runs each frame's guard, motor, brain and visuals, and FixedTick the
 * movement and contact of a physics step. Thinking is rarer, at random intervals, and decides what
 * the ticks in between carry out. Many of these calls can kill the enemy or send its body back to
 * the pool, so the generation is noted first and IsStill is asked before going on.
 */
namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float ShortestThink = 0.1f;
    private const float LongestThink = 0.18f;

    private double m_NextThink;
    private double m_LastThink;
    private bool m_WasDisabled;

    /// <summary>Stunned, frozen or with a broken guard, it neither thinks nor moves.</summary>
    public bool IsDisabled => Guard.IsBroken || (Status.Exists() && Status.IsDisabled && !Brain.IgnoresDisable);

    /// <summary>It stands still while disabled. A slow stretches only what leads up to an attack.</summary>
    public float Pace => IsDisabled ? 0f : Brain.State == BrainState.Windup ? AttackSpeedMul : 1f;

    /// <summary>
    /// A running count, so code that remembers an earlier value can tell that an attack was broken
    /// off since.
    /// </summary>
    public int BrokenOff { get; private set; }

    /// <summary>What it has announced will not come.</summary>
    public void BreakOff()
    {
        Windup.End();
        BrokenOff++;
    }

    public void Tick(float deltaTime)
    {
        if (IsReleased)
            return;

        if (IsDying)
        {
            TickDeath(deltaTime);
            return;
        }

        int generation = Generation;
        // During its entrance it has neither guard, motor nor brain ticks, only its visuals and
        // elite affix.
        if (Entrance.IsOn)
        {
            TickEntrance(deltaTime);
            if (IsStill(generation))
                TickVisuals(deltaTime, disabled: false);
            if (IsStill(generation))
                Elite?.Tick(deltaTime);
            return;
        }

        // Comes before IsDisabled is read, because a broken guard counts as disabled.
        TickGuard(deltaTime);
        if (!IsStill(generation))
            return;

        bool disabled = IsDisabled;
        // Only on the frame where the disable begins, so the brain is interrupted once and not on
        // each frame of a stun.
        if (disabled && !m_WasDisabled)
        {
            Brain.Interrupt();
            if (!IsStill(generation))
                return;
            Motor.Stop();
        }

        m_WasDisabled = disabled;
        Motor.Tick(deltaTime);
        if (!disabled)
        {
            // The cooldown rests while disabled and otherwise runs at attack speed: a factor of
            // 0.5 doubles the wait.
            m_AttackCooldown.Tick(AttackSpeedMul * deltaTime);
            if (Clock.PreciseTime >= m_NextThink)
                Think();
            if (IsStill(generation))
                Brain.Tick(deltaTime);
        }

        if (IsStill(generation))
            Elite?.Tick(deltaTime);
        if (IsStill(generation))
            TickVisuals(deltaTime, disabled);
    }

    public void FixedTick(float step)
    {
        if (IsReleased)
            return;

        if (IsDying || Entrance.IsOn)
        {
            Motor.Drift(step, slides: !IsDying && !Entrance.IsSummoning);
            return;
        }

        int generation = Generation;
        Motor.Step(step);
        CheckContact(step);
        if (IsStill(generation))
            Elite?.FixedTick(step);
    }

    private void StartThinking()
    {
        m_WasDisabled = false;
        m_LastThink = Clock.PreciseTime;
        // The random first delay spreads enemies that spawn together over several frames.
        m_NextThink = Clock.PreciseTime + SharedRandom.Range(0f, LongestThink);
    }

    private void TickEntrance(float deltaTime)
    {
        // Goes on only once the entrance reports its end; collider and elite marks depend on its
        // state and must be refreshed then.
        if (!Entrance.Tick(deltaTime))
            return;

        RefreshCollider();
        RefreshEliteVisibility();
        if (Variant.StartAggro)
            Senses.SetAggro(alertOthers: false);
    }

    /// <summary>It has neither died nor gone back to the pool since then, perhaps to come out as another.</summary>
    private bool IsStill(int generation) => generation == Generation && !IsDying;

    private void Think()
    {
        // The real time since the last thought, which includes any time spent disabled.
        float elapsed = (float)(Clock.PreciseTime - m_LastThink);
        m_LastThink = Clock.PreciseTime;
        m_NextThink = Clock.PreciseTime + SharedRandom.Range(ShortestThink, LongestThink);

        int generation = Generation;
        bool notices = Senses.Perceive(elapsed);
        if (!IsStill(generation))
            return;

        // Without a hunt it still gets idle thoughts while it notices the hero or has a state to
        // leave; otherwise it just stops.
        if (Senses.Aggro && Senses.HasPlayer)
            Brain.Think(elapsed);
        else if (notices || Brain.State != BrainState.Idle)
            Brain.IdleThink(elapsed);
        else
            Motor.Stop();
        if (IsStill(generation))
            Motor.Steer(elapsed);
    }
}
