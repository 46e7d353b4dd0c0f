using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>How much of a set a class wears, and the bonuses that this earns, the smallest first.</summary>
public readonly record struct SetBonusState(SetDef Set, int PiecesEquipped, IReadOnlyList<SetBonusDef> ActiveBonuses);
