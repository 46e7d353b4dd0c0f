/*
 * Describes picked loot by kind, amount and rarity; id is optional.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct LootPickedEvent(LootKind Kind, int Amount, string? Id, Rarity Rarity, IPlayer? Player) : IHeroEvent;
