/*
 * Carries both states, so listeners can react to leaving or entering.
 */
namespace Veyldrift.Contracts;

public readonly record struct GameStateChangedEvent(GameState From, GameState To);
