namespace Veyldrift.Data;

public static class GearSlots
{
    /// <summary>The slots that hold gear items: all but the weapon's.</summary>
    public static readonly GearSlot[] Equipment =
        [GearSlot.Helm, GearSlot.Armor, GearSlot.Gloves, GearSlot.Boots, GearSlot.Ring, GearSlot.Amulet];

    public static bool IsEquipment(GearSlot slot) => slot is >= GearSlot.Helm and <= GearSlot.Amulet;
}
