using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The hero of the acting seat collected something.</summary>
public readonly record struct LootPickedEvent(LootKind Kind, int Amount, string? Id, Rarity Rarity);
