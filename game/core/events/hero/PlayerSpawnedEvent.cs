/*
 * Hands listeners the spawned hero, though not as an IHeroEvent.
 */
namespace Veyldrift.Contracts;

public readonly record struct PlayerSpawnedEvent(IPlayer Player);
