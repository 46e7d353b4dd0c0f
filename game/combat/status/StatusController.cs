using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>The statuses on one body: how long each lasts, what it does meanwhile, and what two of them do together.</summary>
public sealed partial class StatusController : Component, IStatusReceiver
{
    private const float MovingSpeed = 0.35f;
    private const float TickSeconds = 0.5f;
    private const float RegenSeconds = 1f;
    private const float StunImmuneSeconds = 0.5f;
    private const float FreezeImmuneSeconds = 1.5f;

    private const float ShockVulnerability = 1.25f;
    private const float StrongestSlow = 0.8f;
    private const float StrongestHaste = 1.5f;
    private const float SlowPerFurtherChill = 0.25f;
    private const float MovingBleedFactor = 2.5f;
    private const float RegenShareOfMax = 0.03f;

    private static readonly int s_TypeCount = Enum.GetValues<StatusType>().Length;
    private static readonly Guard s_Guard = new("Combat");

    private readonly Ailment[] m_Ailments = new Ailment[s_TypeCount];

    // A bit for each active status, by its number.
    private int m_Active;
    private double m_FreezeImmuneUntil;
    private double m_StunImmuneUntil;
    private Interval m_DamageTick = new(TickSeconds, TickSeconds);
    private Interval m_RegenTick = new(RegenSeconds, RegenSeconds);
    private Vector2 m_LastPosition;
    private bool m_IsMoving;

    // How strong each stack of poison is.
    private readonly List<float> m_Doses = new(MostPoisonStacks);

    /// <summary>0 to 5.</summary>
    public int PoisonStacks => m_Doses.Count;

    /// <summary>0 to 3; the third one freezes.</summary>
    public int ChillStacks { get; private set; }

    public bool IsDisabled => HasStatus(StatusType.Freeze) || HasStatus(StatusType.Stun);

    public float SpeedMultiplier
    {
        get
        {
            if (IsDisabled)
                return 0f;

            float slow = PowerOf(StatusType.Chill) * (1f + SlowPerFurtherChill * Math.Max(0, ChillStacks - 1));
            return (1f - Maths.Clamp(slow, 0f, StrongestSlow)) * (1f + Maths.Clamp(PowerOf(StatusType.Haste), 0f, StrongestHaste));
        }
    }

    public float IncomingDamageMultiplier =>
        (HasStatus(StatusType.Shock) ? ShockVulnerability : 1f) * (1f + Maths.Clamp01(PowerOf(StatusType.Curse)));

    public float OutgoingDamageMultiplier => Maths.Clamp(1f - PowerOf(StatusType.Weaken), 0.1f, 1f);

    private Vector2 Center =>
        SceneObject.Get<Collider>().OrNone() is { Enabled: true } body ? body.Bounds.Center : Transform.Position + CombatUtil.FeetToBody;

    private Team OwnTeam => Health.OrNone()?.Team ?? (SceneObject.Layer == Layers.Player ? Team.Player : Team.Enemy);

    private Team Attacker => CombatUtil.Opposite(OwnTeam);

    /// <summary>It may be added to the body later than the controller.</summary>
    private Health? Health => field.Exists() ? field : field = SceneObject.Get<Health>();

    private bool HasDamageOverTime => HasStatus(StatusType.Burn) || HasStatus(StatusType.Poison) || HasStatus(StatusType.Bleed);

    /// <summary>
    /// Foes suffer each stack as the strongest. For a hero it counts for what it is, or a step through a puddle would make five of one blast.
    /// </summary>
    private float PoisonPower => OwnTeam == Team.Player ? m_Doses.Sum() : PoisonStacks * PowerOf(StatusType.Poison);

    private bool IsDead => Health.OrNone() is { IsAlive: false };

    public bool HasStatus(StatusType type) => type != StatusType.None && (m_Active & 1 << (int)type) != 0;

    public void ClearStatus(StatusType type)
    {
        if (!IsKnown(type))
            return;

        m_Ailments[(int)type] = default;
        m_Active &= ~(1 << (int)type);
        if (type == StatusType.Chill)
            ChillStacks = 0;
        else if (type == StatusType.Poison)
            m_Doses.Clear();
    }

    public void ClearFrom(SceneObject source)
    {
        for (var type = StatusType.Burn; IsKnown(type); type++)
        {
            if (HasStatus(type) && m_Ailments[(int)type].Source == source)
                ClearStatus(type);
        }
    }

    /// <summary>Forgets the immunity after a stun or freeze as well, since the body may come back as another.</summary>
    public void ClearAll()
    {
        Array.Clear(m_Ailments);
        m_Active = 0;
        m_Doses.Clear();
        ChillStacks = 0;
        m_PendingArc = m_PendingShatter = m_PendingPlague = null;
        m_FreezeImmuneUntil = m_StunImmuneUntil = 0;
        Show();
    }

    protected override void OnEnabled()
    {
        m_LastPosition = Transform.Position;
        m_DamageTick.DueIn(TickSeconds);
    }

    protected override void OnDisabled()
    {
        ClearAll();
        m_Visuals?.ClearMotes();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Active == 0 && !IsComboPending)
            return;

        if (IsDead)
        {
            ClearAll();
            return;
        }

        ResolvePending();
        if (deltaTime <= 0f || m_Active == 0)
            return;

        var position = Transform.Position;
        m_IsMoving = Vector2.Distance(position, m_LastPosition) > MovingSpeed * deltaTime;
        m_LastPosition = position;

        Age(deltaTime);
        if (m_Active != 0 && Health.OrNone() is { } health)
        {
            TickDamage(health, deltaTime);
            TickRegen(health, deltaTime);
        }
    }

    protected override void OnLateTick(float deltaTime) => Show();

    private static bool IsKnown(StatusType type) => type > StatusType.None && (int)type < s_TypeCount;

    private float PowerOf(StatusType type) => m_Ailments[(int)type].Power;

    /// <summary>The given source, or if it is gone, whoever caused the first of these statuses.</summary>
    private SceneObject? CreditFor(SceneObject? source, params ReadOnlySpan<StatusType> statuses)
    {
        foreach (var type in statuses)
            source = source.OrNone() ?? m_Ailments[(int)type].Source;
        return source.OrNone();
    }

    private void Age(float deltaTime)
    {
        for (var type = StatusType.Burn; IsKnown(type); type++)
        {
            if (!HasStatus(type) || (m_Ailments[(int)type].SecondsLeft -= deltaTime) > 0f)
                continue;

            ClearStatus(type);
            if (type == StatusType.Stun)
                m_StunImmuneUntil = Clock.PreciseTime + StunImmuneSeconds;
            else if (type == StatusType.Freeze)
                m_FreezeImmuneUntil = Clock.PreciseTime + FreezeImmuneSeconds;
        }
    }

    private void TickDamage(Health health, float deltaTime)
    {
        if (!HasDamageOverTime || !m_DamageTick.TickEvenly(deltaTime))
            return;

        // Each hit may kill, or set off what takes the next status away.
        if (HasStatus(StatusType.Burn))
            Hurt(health, StatusType.Burn, Element.Fire, PowerOf(StatusType.Burn));
        if (health.IsAlive && HasStatus(StatusType.Poison))
            Hurt(health, StatusType.Poison, Element.Poison, PoisonPower);
        if (health.IsAlive && HasStatus(StatusType.Bleed))
        {
            if (m_IsMoving)
                Drip();
            Hurt(health, StatusType.Bleed, Element.Physical, PowerOf(StatusType.Bleed) * (m_IsMoving ? MovingBleedFactor : 1f));
        }
    }

    private void Drip() => CombatFx.Sparks(
        Transform.Position, StatusRules.ColorOf(StatusType.Bleed), count: 2, speed: 1.2f, duration: 0.3f, coneDeg: 90f, coneAngle: -90f);

    private void Hurt(Health health, StatusType cause, Element element, float perSecond)
    {
        var source = CreditFor(null, cause);
        var hit = DamageInfo.Simple(perSecond * TickSeconds, Attacker, source, element: element);
        hit.Flags = DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback;

        if (m_Ailments[(int)cause].IsOfDungeon)
            hit.Flags |= DamageFlags.Hazard;
        HitApplier.Apply(hit, health, applyTargetMultipliers: true, Transform.Position, spawnFx: false);
    }

    private void TickRegen(Health health, float deltaTime)
    {
        if (!HasStatus(StatusType.Regen) || !health.IsAlive || !m_RegenTick.TickEvenly(deltaTime) || health.Current >= health.Max)
            return;

        float power = PowerOf(StatusType.Regen);
        health.Heal(power > 0f ? power : RegenShareOfMax * health.Max);
    }

    private struct Ailment
    {
        public float SecondsLeft;
        public float Power;

        /// <summary>Gets the credit for the damage.</summary>
        public SceneObject? Source;

        /// <summary>The source has no life of its own, as a pool on the floor, or a wall of fire that may have gone out since.</summary>
        public bool IsOfDungeon;
    }
}
