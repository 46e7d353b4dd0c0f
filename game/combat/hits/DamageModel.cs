/*
 * Forwards its calls unchanged to the static methods of DamageCalc and holds no state, so a
 * formula changed there changes here too, and both ways of asking give hits built by the same
 * rules.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

/// <summary>The formulas of <see cref="DamageCalc"/>, as a service for the other subsystems.</summary>
public sealed class DamageModel : IDamageModel
{
    public DamageInfo FromPlayer(
        IPlayer? player, float baseDamage, Element element, DamageFlags flags, float extraCritChance = 0f, IDamageable? target = null) =>
        DamageCalc.FromPlayer(player, baseDamage, element, flags, extraCritChance, target);

    public DamageInfo FromEnemy(SceneObject? source, float baseDamage, Element element, DamageFlags flags) =>
        DamageCalc.FromEnemy(source, baseDamage, element, flags);
}
