namespace Veyldrift.Data;

/// <summary>A look for the heroes of one class.</summary>
public sealed class SkinDef : Def
{
    public override string Prefix => "skin";

    public string ClassId { get; init; } = "";
    public string SpriteSet { get; init; } = "";
    public Rarity Rarity { get; init; }
    public CurrencyCost Cost { get; init; }
    public int SortOrder { get; init; }

    /// <summary>"default", "shop" or "pass"; empty counts as "shop".</summary>
    public string Source { get; init; } = "";
}
