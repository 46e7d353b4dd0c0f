namespace Veyldrift.Data;

public sealed class PotionDef : Def
{
    public override string Prefix => "potion";

    public PotionKind Kind { get; init; }
    public Rarity Rarity { get; init; }
    public string IconKey { get; init; } = "";
    public float DropWeight { get; init; } = 1f;

    /// <summary>A share of a maximum or a bonus, depending on the kind.</summary>
    public float Amount { get; init; }

    /// <summary>In seconds; 0 for a drink that acts at once or lasts for the floor.</summary>
    public float Duration { get; init; }
}
