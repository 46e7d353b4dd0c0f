using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>One node of a class's skill tree. The profile keeps ranks by node id.</summary>
public sealed class SkillNodeDef : Def
{
    private const int PointsPerTier = 3;

    public override string Prefix => "node";

    public string ClassId { get; init; } = "";
    public int Branch { get; init; }

    /// <summary>From 0 at the top to 5, the keystone.</summary>
    public int Tier { get; init; }

    public int Column { get; init; }
    public string IconKey { get; init; } = "";

    public int MaxRank { get; init; } = 1;
    public int CostPerRank { get; init; } = 1;

    /// <summary>Nodes that must hold a rank first.</summary>
    public IReadOnlyList<string> Requires { get; init; } = [];

    public IReadOnlyList<StatMod> ModsPerRank { get; init; } = [];
    public string? UnlockSkillId { get; init; }
    public string? UpgradeSkillId { get; init; }
    public string? KeystoneKey { get; init; }

    /// <summary>The points that a branch must already hold before a node of the tier opens.</summary>
    public static int TierPointRequirement(int tier) => PointsPerTier * tier;
}
