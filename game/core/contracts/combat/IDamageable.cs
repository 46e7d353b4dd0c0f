/*
 * Whatever hits can hurt; TakeDamage reports what the hit really did.
 */
namespace Veyldrift.Combat;

public interface IDamageable : ISceneThing
{
    Team Team { get; }

    bool IsAlive { get; }

    DamageResult TakeDamage(DamageInfo info);
}
