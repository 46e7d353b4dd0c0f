namespace Veyldrift.Data;

/// <summary>A page from a secret room; its title is the row's name, its text the description.</summary>
public sealed class LoreDef : Def
{
    public override string Prefix => "lore";

    /// <summary>The profile's mark that it was read.</summary>
    public string FoundFlag => "lore." + Id;

    public string BiomeId { get; init; } = "";

    /// <summary>Its place among the biome's pages, from 0.</summary>
    public int Order { get; init; }
}
