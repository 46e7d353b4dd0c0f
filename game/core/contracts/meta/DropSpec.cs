using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>One drop, or one ware of a shop.</summary>
/// <param name="Kind">What it is.</param>
/// <param name="Amount">How much of it.</param>
/// <param name="Id">Which potion or weapon, or whose ember shard.</param>
/// <param name="Item">A ready piece of gear; without it, one is rolled.</param>
/// <param name="Burst">The pickups fly outwards.</param>
public readonly record struct DropSpec(PickupKind Kind, int Amount = 0, string? Id = null, ItemInstance? Item = null, bool Burst = false);
