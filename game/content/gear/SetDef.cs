namespace Veyldrift.Data;

/// <summary>A class's suit of armour, whose bonuses grow with the pieces worn.</summary>
public sealed class SetDef : Def
{
    public override string Prefix => "set";

    public string ClassId { get; init; } = "";

    /// <summary>Helm, armour, gloves, boots.</summary>
    public IReadOnlyList<string> PieceIds { get; init; } = [];

    public IReadOnlyList<SetBonusDef> Bonuses { get; init; } = [];

    /// <summary>The aura of the full set.</summary>
    public Color Tint { get; init; } = Color.White;
}
