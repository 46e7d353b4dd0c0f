/*
 * Reports where a bullet was deflected; the hero may be none.
 */
namespace Veyldrift.Contracts;

public readonly record struct BulletDeflectedEvent(Vector2 Position, IPlayer? Player) : IHeroEvent;
