using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>Turns a base damage into a finished hit.</summary>
public interface IDamageModel
{
    /// <summary>Applies the hero's stats and rolls the crit; a known target adds the boss and elite bonuses.</summary>
    DamageInfo FromPlayer(
        IPlayer? player, float baseDamage, Element element, DamageFlags flags, float extraCritChance = 0f, IDamageable? target = null);

    /// <summary>Applies the run's difficulty and the attacker's own weakness.</summary>
    DamageInfo FromEnemy(SceneObject? source, float baseDamage, Element element, DamageFlags flags);
}
