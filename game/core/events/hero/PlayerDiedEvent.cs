/*
 * Reports a hero's death; the killer's name may be none.
 */
namespace Veyldrift.Contracts;

public readonly record struct PlayerDiedEvent(IPlayer Player, string? KillerName);
