using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>A companion that follows the hero with a small light and a small bonus.</summary>
public sealed class PetDef : Def
{
    public override string Prefix => "pet";

    public string SpriteSet { get; init; } = "";
    public Color LightColor { get; init; } = new(1f, 0.85f, 0.6f);
    public IReadOnlyList<StatMod> Bonus { get; init; } = [];
    public CurrencyCost Cost { get; init; }
    public int SortOrder { get; init; }

    /// <summary>"shop", "pass", "starter" or "secret"; empty counts as "shop".</summary>
    public string Source { get; init; } = "";
}
