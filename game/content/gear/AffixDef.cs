using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>A random bonus on gear and weapons; its name is also a word of the weapon's name.</summary>
public sealed class AffixDef : Def
{
    public override string Prefix => "affix";

    public StatType Stat { get; init; }
    public ModOp Op { get; init; }
    public float Min { get; init; }
    public float Max { get; init; }

    /// <summary>Added once for every item level above the first.</summary>
    public float PerItemLevel { get; init; }

    /// <summary>Empty means every slot.</summary>
    public IReadOnlyList<GearSlot> Slots { get; init; } = [];

    public float Weight { get; init; } = 1f;
    public bool WeaponOnly { get; init; }

    /// <summary>The name stands before the weapon's ("Cruel"), not after it ("of Vigor").</summary>
    public bool IsPrefix { get; internal set; } = true;
}
