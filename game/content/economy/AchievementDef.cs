namespace Veyldrift.Data;

public sealed class AchievementDef : Def
{
    public override string Prefix => "ach";

    public MissionType Type { get; init; }
    public long Target { get; init; } = 1;

    /// <summary>A tag that progress must carry to count, as for missions.</summary>
    public string? Param { get; init; }

    public IReadOnlyList<RewardDef> Rewards { get; init; } = [];
    public string IconKey { get; init; } = "";

    /// <summary>Shown as a placeholder until it is unlocked.</summary>
    public bool Hidden { get; init; }

    /// <summary>Its id at the platform's account service.</summary>
    public string PlatformKey { get; init; } = "";
}
