using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Decides where its body moves, and when and how it attacks. One is kept for each archetype that a pooled body has played.</summary>
public abstract class EnemyBrain
{
    public const int ArchetypeCount = 15;

    public BrainState State { get; set; }

    public virtual bool CanBeAggroed => true;

    public virtual bool SuppressContact => false;

    public virtual bool IsTargetable => true;

    public virtual bool IgnoresDisable => false;

    public virtual bool CanFlinch => true;

    public virtual bool LootOnDetonate => false;

    public virtual bool ResistsKnockbackWhileOverride => true;

    public virtual float AccelerationScale => 1f;

    protected EnemyController E { get; private set; } = null!;

    public static EnemyBrain Create(EnemyArchetype archetype) => throw new NotImplementedException();

    public void Bind(EnemyController body)
    {
        E = body;
        State = BrainState.Idle;
    }

    public virtual void OnSpawned() { }

    public virtual void OnAggro() { }

    public virtual void OnDeaggro() { }

    public virtual void OnDespawn() { }

    public virtual void IdleThink(float elapsed) { }

    public virtual void Think(float elapsed) { }

    public virtual void Tick(float deltaTime) { }

    public virtual void FixedTick(float step) { }

    public virtual void Interrupt() { }

    public virtual DamageInfo FilterDamage(DamageInfo info) => info;

    public virtual void OnDamaged(DamageInfo info, DamageResult result) { }

    public virtual void OnStrikeLanded() { }

    public virtual void OnDeathSpawns(DeathCause cause) { }

    public virtual void OnDeath(DeathCause cause) { }
}
