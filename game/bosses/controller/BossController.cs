using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>
/// A live boss. Its phase lists its attacks, the attack kinds carry them out with the tools of this class, and its
/// <see cref="Flair"/> makes it unlike all others.
/// </summary>
internal sealed partial class BossController : Component, IBoss, IKnockbackable
{
    private const float MostAggression = 0.7f;

    private BossParts m_Parts = null!;
    private BossService m_Service = null!;
    private List<BossRuntimePhase> m_Phases = [];
    private bool m_Despawned = false;
    private bool m_FightStarted = false;
    private double m_FightStartTime = 0;

    public BossState State { get; private set; }

    public BossDef Def { get; private set; } = null!;

    public Health Health => m_Parts.Health;

    public IStatusReceiver? Status => m_Parts.Status;

    public BossProfile Profile => m_Parts.Profile;

    public BossFlair Flair { get; private set; } = new NeutralFlair();

    public Rng Rng { get; private set; } = null!;

    public int Phase { get; private set; }

    public int PhaseCount => m_Phases.Count;

    public BossRuntimePhase CurrentPhase => m_Phases[Phase];

    public bool IsAlive => State != BossState.Dead && !m_Despawned && Health.Exists() && Health.IsAlive;

    public bool IsIntroPlaying => State == BossState.Intro;

    /// <summary>From 0 to 0.7: it attacks sooner, moves faster and aims ahead.</summary>
    public float Aggression { get; private set; }

    /// <summary>Game time since the introduction ended.</summary>
    public float FightSeconds => m_FightStarted ? (float)(Clock.PreciseTime - m_FightStartTime) : 0f;

    /// <summary>The hero whom it hunts has not been hurt during the fight.</summary>
    public bool NoHitSoFar { get; private set; } = true;

    /// <summary>Called once by the builder, before <see cref="Begin"/>.</summary>
    public void Init(BossDef def, Rect arena, BossService service, BossParts parts)
    {
        Def = def;
        m_Service = service;
        m_Parts = parts;
        Rng = new Rng(Maths.RoundToInt((float)(Clock.PreciseRealTime * 1000)) ^ Maths.StableHash(def.Id));
        m_ExtraBullets = BossSvc.GloomTier >= GloomOfBullets ? 1 : 0;
        m_Phases = BossRuntimePhase.Build(def, BossSvc.GloomTier);
        DamageScale = ResolveDamageScale(def);
        Aggression = MathF.Min(MostAggression, Difficulty.Boss(BossTuning.CurrentAct()) + MathF.Max(0f, def.ExtraAggression));
        SetArena(arena);
        InitVisuals();

        Flair = BossFlair.Create(def.Id);
        Flair.Bind(this);
    }

    /// <summary>It appears, and introduces itself.</summary>
    public void Begin() => throw new NotImplementedException();

    protected override void OnTick(float deltaTime)
    {
        TickTime(deltaTime);
        UpdateVisual(deltaTime);
    }
}
