using Veyldrift.Data;

namespace Veyldrift.Bosses;

// How it moves, and which attack comes when.
internal sealed partial class BossController
{
    private Vector2 m_DesiredVelocity;
    private Vector2 m_KnockVelocity;

    /// <summary>How fast its own time runs: 0 while frozen or stunned, slower than 1 while chilled.</summary>
    public float ActionSpeed => Status.OrNone() is not { } status ? 1f : status.IsDisabled ? 0f : Maths.Clamp(status.SpeedMultiplier, 0.25f, 1.5f);

    /// <summary>Finished attacks.</summary>
    public int AttacksPerformed { get; private set; }

    /// <summary>This attack comes next, and soon.</summary>
    public void QueueAttack(BossAttackDef? attack) => throw new NotImplementedException();

    /// <summary>The current phase's first attack of the kind.</summary>
    public BossAttackDef? FindAttack(BossAttackKind kind) => throw new NotImplementedException();

    /// <summary>An attack that is under way ends first.</summary>
    public void Stun(float seconds) => throw new NotImplementedException();

    /// <summary>The longest request counts.</summary>
    public void RequestStunAfterAttack(float seconds) => throw new NotImplementedException();

    /// <summary>Where its own legs, or its charge, carry it.</summary>
    public void SetDesiredVelocity(Vector2 velocity) => m_DesiredVelocity = velocity;

    public void ApplyKnockback(Vector2 impulse) => throw new NotImplementedException();
}
