using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>
/// The body of one enemy: senses, motor, attacks, damage and death. Its <see cref="Brain"/> decides, the <see cref="EnemyService"/> ticks it.
/// After its death it waits in a pool and comes back as another: whoever calls out of it compares <see cref="Generation"/> afterwards.
/// </summary>
public sealed partial class EnemyController : Component, IEnemy, IKnockbackable, IPaced
{
    private EliteVisuals? m_EliteVisuals;
    private GuardBarView? m_GuardBar;

    private PhysicsBody m_Body = null!;
    private CircleCollider m_Collider = null!;
    private SceneObject m_Visual = null!;
    private SceneObject m_Ground = null!;
    private SceneObject m_Overlay = null!;
    private SpriteRenderer m_Renderer = null!;
    private SpriteRenderer m_Shadow = null!;
    private SpriteAnimator m_Animator = null!;

    public EnemyService Svc { get; private set; } = null!;

    public EnemyDef Def { get; private set; } = null!;

    public Health Health { get; private set; } = null!;

    public IStatusReceiver? Status { get; private set; }

    public EnemyBrain Brain { get; private set; } = null!;

    public EnemySenses Senses { get; private set; } = null!;

    public EnemyMotor Motor { get; private set; } = null!;

    public EnemyEntrance Entrance { get; private set; } = null!;

    public EnemyWindup Windup { get; private set; } = null!;

    /// <summary>None for a plain enemy.</summary>
    public EliteAffixBehaviour? Elite { get; private set; }

    public EnemySpawnOptions Options { get; private set; }

    public SpawnVariant Variant { get; private set; }

    public bool IsElite => Options.Elite;

    public EliteAffix Affix => Options.Affix;

    public bool CountsForRoom => Options.CountsForRoom;

    /// <summary>Changes whenever the body enters or leaves the pool.</summary>
    public int Generation { get; private set; }

    /// <summary>It waits in the pool.</summary>
    public bool IsReleased { get; private set; } = true;

    public bool IsDying { get; private set; }

    public bool IsActive => !IsReleased && !IsDying;

    public bool IsLiving => IsActive && Health.Exists() && Health.IsAlive;

    public bool IsAlive => IsLiving;

    public bool IsTargetable => IsLiving && !IsHidden && Brain.IsTargetable;

    /// <summary>Under the ground or between two places: it can be neither seen nor hit.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>The newest place of the feet; the picture is a little behind it.</summary>
    public Vector2 Pos => m_Body.Position;

    public Vector2 Center => Transform.Position + CenterOffset;

    public float Radius { get; private set; } = 0.3f;

    /// <summary>The size of the picture.</summary>
    public float VisualScale { get; private set; } = 1f;

    /// <summary>How much larger than its definition it is, as an elite or a split half.</summary>
    public float ScaleMul { get; private set; } = 1f;

    public float HealthMulBase { get; private set; } = 1f;

    public float DamageMul { get; private set; } = 1f;

    /// <summary>How much harder the act makes it, from 0.</summary>
    public float Aggression { get; private set; }

    /// <summary>The factor that chill and haste put on its speed.</summary>
    public float StatusSpeed => Status.Exists() ? MathF.Max(0f, Status.SpeedMultiplier) : 1f;

    /// <summary>Moves, bends and grows with the body's picture.</summary>
    public SceneObject VisualRoot => m_Visual;

    /// <summary>Lies flat at the feet.</summary>
    public SceneObject GroundRoot => m_Ground;

    /// <summary>Carries what hovers over the head.</summary>
    public SceneObject OverlayRoot => m_Overlay;

    public SpriteRenderer BodyRenderer => m_Renderer;

    public SpriteAnimator Animator => m_Animator;

    public EnemyVoiceProfile Voice { get; private set; }

    /// <summary>The game time from which it may cry in pain again.</summary>
    public float VoiceNextHurt { get; set; }

    /// <summary>An empty body in the pool, which any enemy can come to life in.</summary>
    public static EnemyController CreateShell(SceneObject poolRoot, EnemyService svc)
    {
        var shell = new SceneObject("Enemy", poolRoot) { Active = false }.Add<EnemyController>();
        shell.Svc = svc;
        shell.Build();
        return shell;
    }

    /// <summary>A tuning number of the definition.</summary>
    public float Extra(string key, float fallback) => Def.GetExtra(key, fallback);

    /// <summary>A tuning number above 0.5 means yes.</summary>
    public bool ExtraFlag(string key, bool fallback) => Def.GetExtra(key, fallback ? 1f : 0f) > 0.5f;

    public float PreferredDistance(float fallback) => Def.PreferredDistance > 0f ? Def.PreferredDistance : fallback;

    public void Push(Vector2 velocity, float controlLoss) => Motor.Push(velocity, controlLoss);

    public void ApplyKnockback(Vector2 impulse)
    {
        if (IsActive)
            Motor.TakeKnockback(impulse);
    }

    public void SetHidden(bool hidden)
    {
        if (hidden == IsHidden)
            return;

        IsHidden = hidden;
        m_Renderer.Enabled = m_Shadow.Enabled = !hidden;
        RefreshCollider();
        if (hidden)
            Windup.End();
        Health.InvulnerableLocks += hidden ? 1 : -1;
        RefreshEliteVisibility();
        if (m_LightReserved && m_LightObject.Exists())
            m_LightObject.Active = !hidden;
    }

    /// <summary>An elite's marks would betray where it hides.</summary>
    public void RefreshEliteVisibility() => Elite?.SetVisible(!IsHidden && !Entrance.IsSummoning && Brain.IsTargetable);

    protected override void OnDestroyed() => ReleaseLight();

    /// <summary>Nothing touches one that hides, is dead or is still being called up.</summary>
    private void RefreshCollider() => m_Collider.Enabled = !IsHidden && !IsDying && !Entrance.IsSummoning;

    private void Build()
    {
        AttachStatus();
        Health = SceneObject.Add<Health>();
        Health.Damaged += OnHealthDamaged;
        Health.Died += OnHealthDied;
        Health.ShieldBroken += OnShieldBroken;
        Health.PreDamageFilter = OnPreDamage;

        m_Body = SceneObject.Add<PhysicsBody>();
        m_Body.Damping = EnemyMotor.Damping;
        m_Collider = SceneObject.Add<CircleCollider>();

        var sorted = new SceneObject("Sort", SceneObject);
        sorted.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Visual = new SceneObject("Visual", sorted);
        var body = new SceneObject("Body", m_Visual);
        m_Renderer = body.Add<SpriteRenderer>();
        m_Renderer.SortingLayer = DrawLayers.Entities;
        m_Animator = body.Add<SpriteAnimator>();

        m_Ground = new SceneObject("Ground", SceneObject);
        m_Shadow = new SceneObject("Shadow", m_Ground).Add<SpriteRenderer>();
        m_Shadow.Sprite = EnemySprites.Shadow;
        m_Shadow.Material = CombatSystems.CombatMaterials.Unlit;
        m_Shadow.SortingLayer = DrawLayers.Shadows;
        m_Overlay = new SceneObject("Overlay", SceneObject);
    }

    private void AttachStatus() =>
        Status = EnemyService.Guard.Ask(SceneObject, static body => GameServices.Get<ICombatComponents>()?.AttachStatus(body), "status", null);
}
