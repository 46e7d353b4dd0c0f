using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>A piece of armour or jewellery.</summary>
public sealed class ItemDef : Def
{
    public override string Prefix => "item";

    public GearSlot Slot { get; init; }
    public string IconKey { get; internal set; } = "";

    /// <summary>The only class that may wear it; null for any.</summary>
    public string? ClassId { get; init; }

    /// <summary>The lowest that it rolls at, or its only one with <see cref="FixedRarity"/>.</summary>
    public Rarity Rarity { get; init; }

    public bool FixedRarity { get; init; }
    public int MinItemLevel { get; init; } = 1;

    /// <summary>At 0 it is never rolled, only granted.</summary>
    public float DropWeight { get; init; } = 1f;

    /// <summary>What every copy gives before its affixes.</summary>
    public IReadOnlyList<StatMod> Implicit { get; init; } = [];

    /// <summary>When present, every copy carries these instead of rolled ones.</summary>
    public IReadOnlyList<AffixRoll>? FixedAffixes { get; init; }

    public string? SetId { get; init; }

    /// <summary>The effect that runs while it is worn.</summary>
    public string? UniqueKey { get; init; }

    /// <summary>The rift biome that alone holds this relic.</summary>
    public string? ExclusiveTo { get; init; }

    public bool IsSet => !string.IsNullOrEmpty(SetId);
    public bool IsExclusive => !string.IsNullOrEmpty(ExclusiveTo);
    public bool IsFixedRoll => FixedAffixes is not null;
}
