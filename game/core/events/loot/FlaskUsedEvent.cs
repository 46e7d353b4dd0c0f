/*
 * Reports a used flask with the charges that remain after it.
 */
namespace Veyldrift.Contracts;

public readonly record struct FlaskUsedEvent(int ChargesLeft, IPlayer? Player) : IHeroEvent;
