using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>A hero: it turns its player's intent into movement, aim, attacks and everything else that a hero does.</summary>
public sealed partial class PlayerController : Component, IPlayer, IKnockbackable
{
    private const float MiddleOfBody = 0.7f;

    private PhysicsBody? m_Body;
    private bool m_Built;

    public Health Health { get; private set; } = null!;

    public StatSheet Stats { get; private set; } = null!;

    public string ClassId { get; private set; } = "";

    public ClassDef? Class { get; private set; }

    /// <summary>None in the hub.</summary>
    public RunState? Run { get; private set; }

    public bool IsHubMode => Run is null;

    /// <summary>The second hero of a party.</summary>
    public bool IsCompanion { get; private set; }

    public IWeaponHolder Weapons { get; private set; } = null!;

    public ISkillCaster Skill { get; private set; } = null!;

    public Vector2 Position => Transform.Position;

    public Vector2 Center => Position + new Vector2(0f, MiddleOfBody);

    public Vector2 Velocity => m_Body.Exists() ? m_Body.Velocity : Vector2.Zero;

    public bool IsAlive => m_Built && !IsDown && Health.Exists() && Health.IsAlive;

    public bool ControlsLocked { get; set; }

    public SceneObject VisualRoot => SceneObject;

    public SpriteRenderer? BodyRenderer => null;

    /// <summary>Makes the hero; called once, right after the component was added.</summary>
    public void Build(in PlayerSetup setup)
    {
        ClassId = setup.ClassId;
        Class = setup.Class;
        Run = setup.Run;
        IsCompanion = setup.Companion;
        Stats = setup.Stats ?? new StatSheet();
        m_Body = SceneObject.GetOrAdd<PhysicsBody>();
        Health = SceneObject.GetOrAdd<Health>();
        m_Built = true;
    }
}
