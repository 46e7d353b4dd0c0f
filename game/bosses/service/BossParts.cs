using Veyldrift.Combat;
using Veyldrift.Enemies;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>The body that the builder has made for a boss.</summary>
internal sealed record BossParts
{
    public required BossProfile Profile { get; init; }
    public required PhysicsBody Body { get; init; }
    public required CircleCollider Collider { get; init; }

    /// <summary>Bends, rises and grows with the picture.</summary>
    public required SceneObject VisualRoot { get; init; }

    public required SpriteRenderer Renderer { get; init; }
    public required SpriteAnimator Animator { get; init; }
    public required EnemyClipSet Clips { get; init; }
    public required SpriteRenderer Shadow { get; init; }

    /// <summary>Where it shoots from.</summary>
    public required SceneObject Muzzle { get; init; }

    public required Light? Light { get; init; }
    public required IStatusReceiver? Status { get; init; }
    public required Health Health { get; init; }

    public required Color Tint { get; init; }
    public required float VisualScale { get; init; }

    public required float SpriteHalfWidth { get; init; }
}
