namespace Veyldrift.Data;

public sealed class MissionDef : Def
{
    public override string Prefix => "mission";

    public MissionPeriod Period { get; init; }
    public MissionType Type { get; init; }
    public long Target { get; init; } = 1;

    /// <summary>A tag that progress must carry to count: a biome, class or boss, or "win", "nohit" or "flask".</summary>
    public string? Param { get; init; }

    public IReadOnlyList<RewardDef> Rewards { get; init; } = [];
    public int PassXp { get; init; }
    public float Weight { get; init; } = 1f;
}
