namespace Veyldrift.Data;

public sealed class SeasonDef : Def
{
    public override string Prefix => "season";

    /// <summary>When it begins, in seconds since 1970.</summary>
    public long StartUtc { get; init; }

    public int DurationDays { get; init; } = 42;
    public IReadOnlyList<PassTierDef> Tiers { get; init; } = [];
}
