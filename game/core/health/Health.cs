using Veyldrift.Stats;

namespace Veyldrift.Combat;

/// <summary>
/// The hit points and shield of all that can be hurt. Its maxima are its own (<see cref="Setup"/>), a hero's stats
/// (<see cref="BindStats"/>) or the co-op host's word (<see cref="SetMirrored"/>).
/// </summary>
public sealed partial class Health : Component, IDamageable
{
    private const float OwnShieldRegenDelaySeconds = 3f;
    private const float OwnShieldRegenPerSecond = 1f;

    private float m_MaxHealth = 10f;
    private float m_MaxShield;
    private float m_LastMax;
    private float m_InvulnerabilityOnHit;
    private float m_InvulnTimer;
    private double m_LastHitTime = double.NegativeInfinity;
    private IStatusReceiver? m_Status;

    /// <summary>After every applied hit; not after a dodged or ignored one.</summary>
    public event Action<DamageInfo, DamageResult>? Damaged;

    /// <summary>Raised with the health gained. Regeneration is no heal.</summary>
    public event Action<float>? Healed;

    public event Action<DamageInfo>? Died;

    public event Action? ShieldBroken;

    public event Action? Revived;

    /// <summary>Health, shield or one of their maxima changed.</summary>
    public event Action? Changed;

    public Team Team { get; set; } = Team.Enemy;

    public bool IsBoss { get; set; }

    public bool IsElite { get; set; }

    public float Current { get; private set; }

    public float Shield { get; private set; }

    public float Max => Mirrored ? m_MaxHealth : Stat(StatType.MaxHealth, m_MaxHealth);

    public float MaxShield => Mirrored ? m_MaxShield : Stat(StatType.MaxShield, m_MaxShield);

    public float Normalized => Max > 0f ? Current / Max : 0f;

    public bool IsAlive => Current > 0f;

    /// <summary>Whoever keeps the body invulnerable adds 1, and takes it off again afterwards.</summary>
    public int InvulnerableLocks { get; set => field = Math.Max(0, value); }

    public bool IsInvulnerable => InvulnerableLocks > 0 || m_InvulnTimer > 0f;

    /// <summary>Scales every incoming hit, as during a guard break; 0 or less stands for 1.</summary>
    public float VulnerabilityMultiplier { get; set => field = value > 0f ? value : 1f; } = 1f;

    public StatSheet? Stats { get; private set; }

    /// <summary>The values are the co-op host's, and nothing on this device changes them.</summary>
    public bool Mirrored { get; private set; }

    /// <summary>For an owner without stats: an enemy, a boss or a prop.</summary>
    public void Setup(Team team, float maxHealth, float maxShield = 0f, bool boss = false, bool elite = false)
    {
        Team = team;
        IsBoss = boss;
        IsElite = elite;
        m_MaxHealth = MathF.Max(1f, maxHealth);
        m_MaxShield = maxShield;
        VulnerabilityMultiplier = 1f;
        ListenTo(null);
        ResetFull();
    }

    public void BindStats(StatSheet? stats, float invulnerabilityOnHit)
    {
        m_InvulnerabilityOnHit = invulnerabilityOnHit;
        ListenTo(stats);
        ResetFull();
    }

    /// <summary>For a receiver that was added after this component; a living one is never replaced.</summary>
    public void BindStatus(IStatusReceiver receiver)
    {
        if (!m_Status.Exists())
            m_Status = receiver;
    }

    public void ResetFull()
    {
        Current = m_LastMax = Max;
        Shield = MaxShield;
        Changed?.Invoke();
    }

    /// <summary>Puts a living body at a share of its maximum, without healing or hurting it.</summary>
    public void SetShare(float share)
    {
        if (!IsAlive || Mirrored)
            return;

        Current = MathF.Max(1f, Maths.Clamp01(share) * Max);
        Changed?.Invoke();
    }

    public void Heal(float amount, bool showNumber = true)
    {
        if (!(amount > 0f) || !IsAlive || Mirrored)
            return;

        float healed = MathF.Min(Max, Current + amount * (1f + Stat(StatType.HealingReceived)));
        float gained = healed - Current;
        Current = healed;
        if (gained <= 0f)
            return;

        Changed?.Invoke();
        Healed?.Invoke(gained);
        if (showNumber)
            EventBus.Publish(new HealedEvent(this, gained));
    }

    public void RestoreShield(float amount)
    {
        if (Mirrored)
            return;

        Shield = MathF.Min(MaxShield, Shield + amount);
        Changed?.Invoke();
    }

    /// <summary>Brings the body back with a full shield and at least 1 health.</summary>
    public void Revive(float healthFraction, float invulnSeconds)
    {
        Current = MathF.Max(1f, Maths.Clamp01(healthFraction) * Max);
        Shield = MaxShield;
        m_InvulnTimer = invulnSeconds;
        Changed?.Invoke();
        Revived?.Invoke();
    }

    public void GrantInvulnerability(float seconds) => m_InvulnTimer = MathF.Max(m_InvulnTimer, seconds);

    /// <summary>Takes the host's values, from now on for good, and returns the health and shield lost since the last call.</summary>
    public float SetMirrored(float current, float max, float shield, float maxShield)
    {
        float oldCurrent = Current, oldShield = Shield;
        Mirrored = true;
        m_MaxHealth = m_LastMax = MathF.Max(1f, max);
        m_MaxShield = MathF.Max(0f, maxShield);
        Current = Maths.Clamp(current, 0f, m_MaxHealth);
        Shield = Maths.Clamp(shield, 0f, m_MaxShield);
        if (!Maths.NearlyEqual(Current, oldCurrent) || !Maths.NearlyEqual(Shield, oldShield))
            Changed?.Invoke();
        return MathF.Max(0f, oldCurrent - Current) + MathF.Max(0f, oldShield - Shield);
    }

    protected override void OnCreated()
    {
        if (!m_Status.Exists())
            m_Status = SceneObject.Get<IStatusReceiver>();
        if (!IsAlive)
            ResetFull();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_InvulnTimer > 0f)
            m_InvulnTimer -= deltaTime;
        if (!IsAlive || Mirrored)
            return;

        if (Shield < MaxShield && Clock.PreciseTime - m_LastHitTime >= Stat(StatType.ShieldRegenDelay, OwnShieldRegenDelaySeconds))
            RestoreShield(Stat(StatType.ShieldRegenPerSec, OwnShieldRegenPerSecond) * deltaTime);
        RegenerateHealth(deltaTime);
    }

    protected override void OnDestroyed() => ListenTo(null);

    private float Stat(StatType stat, float withoutStats = 0f) => Stats?.Get(stat) ?? withoutStats;

    private void RegenerateHealth(float deltaTime)
    {
        float perSecond = Stat(StatType.HealthRegenPerSec);
        if (perSecond <= 0f || Current >= Max)
            return;

        Current = MathF.Min(Max, Current + perSecond * deltaTime);
        Changed?.Invoke();
    }

    private void ListenTo(StatSheet? stats)
    {
        Stats?.Changed -= FollowMaxima;
        Stats = stats;
        Stats?.Changed += FollowMaxima;
    }

    /// <summary>A higher maximum leaves as much health missing as before; a lower one only cuts off what is above it.</summary>
    private void FollowMaxima()
    {
        if (IsAlive && m_LastMax > 0f && !Maths.NearlyEqual(Max, m_LastMax))
            Current = MathF.Min(Max, Current + MathF.Max(0f, Max - m_LastMax));
        m_LastMax = Max;
        Shield = MathF.Min(Shield, MaxShield);
        Changed?.Invoke();
    }
}
