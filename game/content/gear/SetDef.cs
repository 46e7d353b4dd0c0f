namespace Veyldrift.Data;

/// <summary>A class's suit of armour, whose bonuses grow with the pieces worn.</summary>
public sealed class SetDef : Def
{
    public override string Prefix => "set";

    public string ClassId { get; init; } = "";

    /// <summary>Its helm, armour, gloves and boots, in this order.</summary>
    public IReadOnlyList<string> PieceIds { get; init; } = [];

    public IReadOnlyList<SetBonusDef> Bonuses { get; init; } = [];

    /// <summary>The colour of the aura that the full set gives.</summary>
    public Color Tint { get; init; } = Color.White;
}
