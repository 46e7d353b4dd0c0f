/*
 * Carries the found item instance itself; the hero may be none.
 */
using Veyldrift.Save;

namespace Veyldrift.Contracts;

public readonly record struct ItemFoundEvent(ItemInstance Item, IPlayer? Player) : IHeroEvent;
