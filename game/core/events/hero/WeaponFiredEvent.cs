/*
 * Reports a shot's weapon and direction, with its hero always named.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct WeaponFiredEvent(WeaponDef Weapon, Vector2 Direction, IPlayer Player) : IHeroEvent;
