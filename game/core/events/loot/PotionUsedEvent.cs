using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The hero of the acting seat drank a potion.</summary>
public readonly record struct PotionUsedEvent(PotionDef Potion);
