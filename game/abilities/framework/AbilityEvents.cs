using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>A hero has cast a skill. Unlike <see cref="SkillUsedEvent"/> it is published for the companion too.</summary>
internal readonly record struct SkillCastEvent(IPlayer Player, SkillDef Skill);

/// <summary>A hero's spell has hit the ground.</summary>
internal readonly record struct SpellImpactEvent(IPlayer Player, Vector2 Position, Element Element, float Radius);

/// <summary>Stealth, or an effect like it, has turned a hit on the hero into nothing.</summary>
internal readonly record struct EvadedEvent(IPlayer Player);
