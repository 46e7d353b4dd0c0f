using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>A hero's spell has hit the ground.</summary>
internal readonly record struct SpellImpactEvent(IPlayer Player, Vector2 Position, Element Element, float Radius) : IHeroEvent;

/// <summary>Stealth, or an effect like it, has turned a hit on the hero into nothing.</summary>
internal readonly record struct EvadedEvent(IPlayer Player) : IHeroEvent;
