using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Contracts;

/// <summary>A hero, as everything else sees it.</summary>
public interface IPlayer : ISceneThing
{
    /// <summary>Each one rewrites every hit of the hero on its way to the target, in the order in which they were added.</summary>
    event Func<DamageInfo, IDamageable?, DamageInfo>? OutgoingDamageModifiers;

    event Action<DamageInfo, DamageResult, IDamageable?>? HitLanded;

    Health Health { get; }

    StatSheet Stats { get; }

    string ClassId { get; }

    ClassDef? Class { get; }

    /// <summary>The position of the hero's feet.</summary>
    Vector2 Position { get; }

    Vector2 Velocity { get; }

    /// <summary>Always has length 1.</summary>
    Vector2 AimDirection { get; }

    /// <summary>What the aim assist has locked on to.</summary>
    Transform? AimTarget { get; }

    float Energy { get; }

    float MaxEnergy { get; }

    IWeaponHolder Weapons { get; }

    ISkillCaster Skill { get; }

    bool IsDashing { get; }

    /// <summary>A skill carries the hero along. Like a dash, it goes over whatever lies on the floor.</summary>
    bool IsCarried { get; set; }

    int DashCharges { get; }

    float DashCooldown01 { get; }

    /// <summary>Dash charges that effects grant on top of the hero's own.</summary>
    int BonusDashCharges { get; set; }

    bool IsAlive { get; }

    bool ControlsLocked { get; set; }

    /// <summary>What a press would use now.</summary>
    IInteractable? CurrentInteractable { get; }

    /// <summary>False while that hears no press yet, since it <see cref="IInteractable.IsForGood"/> and has only just been offered.</summary>
    bool IsUseReady { get; }

    SceneObject VisualRoot { get; }

    SpriteRenderer? BodyRenderer { get; }

    /// <summary>The body's picture once more, before all other figures.</summary>
    SpriteRenderer? FrontRenderer { get; }

    /// <summary>The point under the cursor, while the hero aims with the mouse.</summary>
    bool TryGetCursorAimPoint(out Vector2 point);

    bool TrySpendEnergy(float amount);

    void AddEnergy(float amount);

    /// <summary>Changes the bonus charges, and the ready ones with them.</summary>
    void AddDashCharges(int delta);

    /// <summary>Gives spent charges back; false when none was missing.</summary>
    bool RefundDash(int count);

    void Teleport(Vector2 position);

    /// <summary>A moment of invulnerability for a hero who has just arrived in a room.</summary>
    void GrantArrivalGrace(float seconds);

    /// <summary>Runs a hit through the <see cref="OutgoingDamageModifiers"/>.</summary>
    DamageInfo ModifyOutgoing(DamageInfo info, IDamageable? target);

    void NotifyHitLanded(DamageInfo info, DamageResult result, IDamageable? target);
}
