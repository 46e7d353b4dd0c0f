using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>What a set gives from a number of worn pieces on.</summary>
public sealed class SetBonusDef
{
    public int Pieces { get; init; }
    public IReadOnlyList<StatMod> Mods { get; init; } = [];
    public string? EffectKey { get; init; }
    public string DescKey { get; init; } = "";
}
