namespace Veyldrift.Data;

public sealed class SeasonDef : Def
{
    public override string Prefix => "season";

    /// <summary>In seconds.</summary>
    public long StartUtc { get; init; }

    public int DurationDays { get; init; } = 42;
    public IReadOnlyList<PassTierDef> Tiers { get; init; } = [];
}
