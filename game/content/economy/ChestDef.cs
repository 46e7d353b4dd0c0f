namespace Veyldrift.Data;

public sealed class ChestDef : Def
{
    public override string Prefix => "chest";

    public string IconKey { get; init; } = "";
    public int Items { get; init; } = 1;

    /// <summary>The lowest rarity of the first item.</summary>
    public Rarity GuaranteedMin { get; init; }

    /// <summary>One weight for each rarity.</summary>
    public IReadOnlyList<float> Odds { get; init; } = [0.55f, 0.28f, 0.12f, 0.04f, 0.01f, 0f];

    public (int Min, int Max) Gold { get; init; }
    public (int Min, int Max) Shards { get; init; }
}
