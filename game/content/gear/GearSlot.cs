namespace Veyldrift.Data;

/// <summary>Saved and sent by number. The weapon slot holds weapons, never gear items.</summary>
public enum GearSlot
{
    Weapon = 0,
    Helm = 1,
    Armor = 2,
    Gloves = 3,
    Boots = 4,
    Ring = 5,
    Amulet = 6,
}
