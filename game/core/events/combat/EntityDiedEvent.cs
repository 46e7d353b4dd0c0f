namespace Veyldrift.Combat;

/// <summary>Follows the <see cref="DamageTakenEvent"/> of a killing hit.</summary>
public readonly record struct EntityDiedEvent(Health Target, SceneObject? Killer, DamageInfo Info);
