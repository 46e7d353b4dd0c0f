/*
 * Reports a dash's direction; here the hero is always named.
 */
namespace Veyldrift.Contracts;

public readonly record struct PlayerDashedEvent(Vector2 Direction, IPlayer Player) : IHeroEvent;
