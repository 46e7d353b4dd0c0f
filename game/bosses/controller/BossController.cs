/*
 * Runs one boss from its building to its removal and owns the helpers that think, move, draw and
 * shield it. Init wires them up and must come before Begin, which starts listening, announces the
 * boss and starts its introduction. Each tick moves time and picture on first, then goes through
 * minions, shield, touch, flair, phase and enrage down to the brain, and stops early when the
 * state allows no more. The fixed tick turns the motor's wishes into the velocity of the physics
 * body.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>
/// A live boss. Its phase lists its attacks, the attack kinds carry them out with the tools of this class, and its
/// <see cref="Flair"/> makes it unlike all others.
/// </summary>
internal sealed partial class BossController : Component, IBoss, IKnockbackable, IPaced
{
    private const float MostAggression = 0.7f;

    private readonly Subscriptions m_Heard = new();
    private BossParts m_Parts = null!;
    private BossService m_Service = null!;
    /// <summary>
    /// Empty until Init fills it, so CurrentPhase throws before that.
    /// </summary>
    private List<BossRuntimePhase> m_Phases = [];
    private bool m_IsRemoved;

    public BossState State { get; internal set; }

    public BossDef Def { get; private set; } = null!;

    public Health Health => m_Parts.Health;

    public IStatusReceiver? Status => m_Parts.Status;

    public BossProfile Profile => m_Parts.Profile;

    public Color AttackColor => Profile.AttackColor;

    public float BaseAlpha => Profile.BaseAlpha;

    public SpriteRenderer Renderer => m_Parts.Renderer;

    public BossFlair Flair { get; private set; } = new NeutralFlair();

    public BossBrain Brain { get; private set; } = null!;

    public BossMotor Motor { get; private set; } = null!;

    public BossFigure Figure { get; private set; } = null!;

    public BossShield Shield { get; private set; } = null!;

    public Rng Rng { get; private set; } = null!;

    public int Phase { get; private set; }

    public int PhaseCount => m_Phases.Count;

    public BossRuntimePhase CurrentPhase => m_Phases[Phase];

    /// <summary>
    /// A removed boss does not count as alive, even with health left.
    /// </summary>
    public bool IsAlive => State != BossState.Dead && !m_IsRemoved && Health.Exists() && Health.IsAlive;

    public bool IsIntroPlaying => State == BossState.Intro;

    /// <summary>From 0 to 0.7: the higher, the sooner it attacks, the faster it moves and the farther it aims ahead.</summary>
    public float Aggression { get; private set; }

    /// <summary>Called once by the builder, before <see cref="Begin"/>.</summary>
    public void Init(BossDef def, Rect arena, BossService service, BossParts parts)
    {
        Def = def;
        m_Service = service;
        m_Parts = parts;
        Brain = new BossBrain(this);
        Motor = new BossMotor(this, parts.Body);
        Shield = new BossShield(this);

        // From the frame's time, so that a game that is played back meets the same boss again.
        Rng = new Rng((int)(Clock.PreciseRealTime * 1000) ^ Maths.StableHash(def.Id));
        m_ExtraBullets = BossSvc.GloomTier >= GloomOfBullets ? 1 : 0;
        m_Phases = BossRuntimePhase.Build(def, BossSvc.GloomTier);
        DamageScale = ResolveDamageScale(def);
        // A negative extra counts as 0, and the sum is cut: 0.5 from the difficulty and 0.3 from
        // the definition give 0.7, not 0.8.
        Aggression = MathF.Min(MostAggression, Difficulty.Boss(BossTuning.CurrentAct()) + MathF.Max(0f, def.ExtraAggression));
        SetArena(arena);
        // Comes after the phases, since its constructor reads the tint of CurrentPhase, which
        // indexes m_Phases.
        Figure = new BossFigure(this, parts);

        Health.PreDamageFilter = FilterDamage;
        Health.Damaged += OnHealthDamaged;
        Health.Died += OnHealthDied;
        Health.ShieldBroken += OnArmorBroken;

        Flair = FlairRegistry.Create(def.Id);
        Flair.Bind(this);
    }

    /// <summary>It appears, and introduces itself.</summary>
    public void Begin()
    {
        // All three are cleared again in OnDestroyed, so that no event reaches a boss that is
        // gone.
        m_Heard.Listen<DamageTakenEvent>(OnAnyDamageTaken);
        m_Heard.Listen<PlayerDiedEvent>(OnPlayerDied);
        m_Heard.Listen<PlayerRevivedEvent>(OnPlayerRevived);
        TellFlair(static flair => flair.OnSpawned(), "flair.spawned");
        EventBus.Publish(new BossSpawnedEvent(Def));
        StartRoutine(Introduce());
    }

    /// <summary>
    /// In the air, while hidden or after death nothing pushes it. Otherwise the motor takes 0.12 of
    /// the impulse, unless the boss is rooted or charging: an impulse of 10 adds a speed of 1.2,
    /// which Step brakes by 20 a second, so it is gone after 0.06 seconds.
    /// </summary>
    public void ApplyKnockback(Vector2 impulse)
    {
        if (!IsAirborne && !IsHidden && State != BossState.Dead)
            Motor.TakeKnockback(impulse);
    }

    protected override void OnTick(float deltaTime)
    {
        // Stands before the first return, because waits and the picture go on during the
        // introduction and after death.
        TickTime(deltaTime);
        Figure.Tick(deltaTime);
        if (State is BossState.Inactive or BossState.Intro or BossState.Dead)
            return;

        PruneSummons();
        Shield.Tick(deltaTime);
        TouchHeroes(deltaTime);
        // Between two phases it still prunes, shields and touches, but its flair and brain rest.
        if (State is BossState.Transition or BossState.Dead)
            return;

        BossSvc.Guard.Try((Flair, deltaTime), static it => it.Flair.Tick(it.deltaTime), "flair.tick");
        // Life is checked again after the flair's tick, which may have changed it. If the phase
        // check answers true, neither enrage nor brain gets this tick.
        if (!IsAlive || CheckPhaseTransition())
            return;

        CheckEnrage();
        Brain.Think(deltaTime);
    }

    protected override void OnFixedTick(float step)
    {
        // Zeroed in each step, or the body would drift on with its last velocity while the motor
        // rests.
        if (State is BossState.Inactive or BossState.Dead || IsAirborne || IsHidden)
        {
            m_Parts.Body.Velocity = Vector2.Zero;
            return;
        }

        Motor.Step(step);
    }

    protected override void OnLateTick(float deltaTime) => Brain.LateTick();

    protected override void OnDestroyed()
    {
        m_Heard.Clear();
        ReleasePlayer();
        // Only for a boss that vanishes while neither dead nor marked as removed: its bar and
        // patterns could otherwise outlast it.
        if (!m_IsRemoved && State != BossState.Dead)
        {
            HideBar();
            StopPatterns();
            TellFlair(static flair => flair.OnDespawn(), "flair.despawn");
        }

        m_Service.Unregister(this);
    }

    private void TellFlair(Action<BossFlair> news, string tag) => BossSvc.Guard.Try(Flair, news, tag);

    private void OnPlayerDied(PlayerDiedEvent died)
    {
        if (State != BossState.Dead)
            Brain.LosePlayer();
    }

    private void OnPlayerRevived(PlayerRevivedEvent revived)
    {
        if (State != BossState.Dead)
            Brain.RegainPlayer();
    }

    private void OnAnyDamageTaken(DamageTakenEvent taken)
    {
        // Written as not greater than 0, so that a NaN total is turned away as well.
        if (!m_FightStarted || State == BossState.Dead || !taken.Result.Landed || !(taken.Result.Total > 0f))
            return;

        var hurt = Party.WhoseIs(taken.Target);
        // This and the next flag move only one way here: once the own player is hurt, by whatever
        // source, NoHitSoFar stays false, and m_HasHurtFriend stays true once a friend is.
        NoHitSoFar &= hurt != Party.Own;
        m_HasHurtFriend |= hurt == Party.Friend;
        if (hurt is not null && taken.Info.Source == SceneObject)
            BossSvc.Guard.Try((Flair, taken), static it => it.Flair.OnPlayerHit(it.taken.Info, it.taken.Result), "flair.playerhit");
    }
}
