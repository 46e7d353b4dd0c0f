namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float ShortestThink = 0.1f;
    private const float LongestThink = 0.18f;

    private double m_NextThink;
    private double m_LastThink;
    private bool m_WasDisabled;
    private float m_FlinchSeconds;
    private Countdown m_Flinch;

    /// <summary>Stunned, frozen or with a broken guard, it neither thinks nor moves.</summary>
    private bool IsDisabled => Guard.IsBroken || (Status.Exists() && Status.IsDisabled && !Brain.IgnoresDisable);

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
        if (m_Spawning)
        {
            TickSpawn(deltaTime);
            if (IsStill(generation))
                TickVisuals(deltaTime, disabled: false);
            if (IsStill(generation))
                Elite?.Tick(deltaTime);
            return;
        }

        TickGuard(deltaTime);
        if (!IsStill(generation))
            return;

        bool disabled = IsDisabled;
        if (disabled && !m_WasDisabled)
        {
            Brain.Interrupt();
            if (!IsStill(generation))
                return;
            Stop();
        }

        m_WasDisabled = disabled;
        m_Flinch.Tick(deltaTime);
        if (!disabled)
        {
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

        if (IsDying || m_Spawning)
        {
            Drift(step);
            return;
        }

        int generation = Generation;
        StepMovement(step);
        CheckContact(step);
        if (IsStill(generation))
            Elite?.FixedTick(step);
    }

    /// <summary>It has neither died nor gone back to the pool since then, perhaps to come out as another.</summary>
    private bool IsStill(int generation) => generation == Generation && !IsDying;

    private void Think()
    {
        float elapsed = (float)(Clock.PreciseTime - m_LastThink);
        m_LastThink = Clock.PreciseTime;
        m_NextThink = Clock.PreciseTime + SharedRandom.Range(ShortestThink, LongestThink);

        int generation = Generation;
        bool notices = Perceive(elapsed);
        if (!IsStill(generation))
            return;

        if (Aggro && HasPlayer)
            Brain.Think(elapsed);
        else if (notices || Brain.State != BrainState.Idle)
            Brain.IdleThink(elapsed);
        else
            Stop();
        if (IsStill(generation))
            Steer(elapsed);
    }

    /// <summary>A body that arrives or dies only comes to rest; one that was thrown out of another slides on.</summary>
    private void Drift(float step)
    {
        if (m_Body.IsFrozen)
            return;

        if (m_Spawning && !m_SpawnFxActive)
            m_Knock.Tick(step);
        else
            m_Body.Velocity = Vector2.MoveTowards(m_Body.Velocity, Vector2.Zero, BrakePerSecond * step);
    }
}
