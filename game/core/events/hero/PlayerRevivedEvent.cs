/*
 * Names the revived hero, but is not itself an IHeroEvent.
 */
namespace Veyldrift.Contracts;

public readonly record struct PlayerRevivedEvent(IPlayer Player);
