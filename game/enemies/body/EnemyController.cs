#pragma warning disable CS0169, CS0414, CS0649 // the fields that the other files are about to use
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>
/// The body of one enemy: senses, motor, attacks, damage and death. Its <see cref="Brain"/> decides, the <see cref="EnemyService"/> ticks it.
/// After its death it waits in a pool and comes back as another: whoever calls out of it compares <see cref="Generation"/> afterwards.
/// </summary>
public sealed partial class EnemyController : Component, IEnemy, IKnockbackable
{
    private PhysicsBody m_Body = null!;
    private CircleCollider m_Collider = null!;
    private SceneObject m_Visual = null!;
    private SceneObject m_Ground = null!;
    private SceneObject m_Overlay = null!;
    private SpriteRenderer m_Renderer = null!;
    private SpriteRenderer m_Shadow = null!;
    private SpriteAnimator m_Animator = null!;
    private Material m_DefaultMaterial = null!;

    private bool m_Active;
    private bool m_Dying;

    public EnemyService Svc { get; private set; } = null!;

    public EnemyDef Def { get; private set; } = null!;

    public Health Health { get; private set; } = null!;

    public IStatusReceiver? Status { get; private set; }

    public EnemyBrain Brain { get; private set; } = null!;

    /// <summary>None for a plain enemy.</summary>
    public EliteAffixBehaviour? Elite { get; private set; }

    public EnemySpawnOptions Options { get; private set; }

    public SpawnVariant Variant { get; private set; }

    public bool IsElite { get; private set; }

    public EliteAffix Affix { get; private set; }

    public bool CountsForRoom { get; private set; }

    /// <summary>Changes whenever the body enters or leaves the pool.</summary>
    public int Generation { get; private set; }

    public bool IsReleased { get; private set; } = true;

    public bool IsDying => m_Dying;

    public bool IsActive => m_Active && !m_Dying;

    public bool IsLiving => IsActive && Health.Exists() && Health.IsAlive;

    public bool IsAlive => IsLiving;

    public bool IsTargetable => IsLiving && !IsHidden && Brain.IsTargetable;

    public bool IsHidden { get; private set; }

    /// <summary>The newest place of the feet; the picture is a little behind it.</summary>
    public Vector2 Pos => m_Body.Position;

    public Vector2 Center => Transform.Position + m_CenterOffset;

    public float Radius { get; private set; } = 0.3f;

    /// <summary>The size of the picture.</summary>
    public float VisualScale { get; private set; } = 1f;

    /// <summary>How much larger than its definition it is, as an elite or a split half.</summary>
    public float ScaleMul { get; private set; } = 1f;

    public float HealthMulBase { get; private set; } = 1f;

    public float DamageMul { get; private set; } = 1f;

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

    public static EnemyController CreateShell(SceneObject poolRoot, EnemyService svc) => throw new NotImplementedException();

    public void Activate(
        EnemyService svc, EnemyDef def, Vector2 position, EnemySpawnOptions options, SpawnVariant variant, SceneObject? parent) =>
        throw new NotImplementedException();

    public void Deactivate(SceneObject poolRoot) => throw new NotImplementedException();

    /// <summary>A tuning number of the definition.</summary>
    public float Extra(string key, float fallback) => EnemyExtra.Get(Def, key, fallback);

    public bool ExtraFlag(string key, bool fallback) => EnemyExtra.Flag(Def, key, fallback);

    public float PreferredDistance(float fallback) => Def.PreferredDistance > 0f ? Def.PreferredDistance : fallback;

    public void SetHidden(bool hidden) => throw new NotImplementedException();

    public void RefreshEliteVisibility() => throw new NotImplementedException();

    public void SetAffixModifiers(float moveSpeed, float attackSpeed) => throw new NotImplementedException();
}
