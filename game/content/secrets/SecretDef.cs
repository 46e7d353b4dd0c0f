namespace Veyldrift.Data;

/// <summary>Something to discover, or someone to rescue.</summary>
public sealed class SecretDef : Def
{
    public override string Prefix => "secret";

    /// <summary>The profile flag that marks it as found.</summary>
    public string Flag { get; init; } = "";

    public IReadOnlyList<RewardDef> Rewards { get; init; } = [];

    public string HintKey => TextKey("hint");
}
