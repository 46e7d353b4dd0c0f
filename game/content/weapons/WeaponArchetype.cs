namespace Veyldrift.Data;

/// <summary>A weapon's family; every class prefers some.</summary>
public enum WeaponArchetype
{
    Sword = 0,
    Greatsword = 1,
    Axe = 2,
    Spear = 3,
    Dagger = 4,
    Hammer = 5,
    Scythe = 6,
    Bow = 7,
    Crossbow = 8,
    Staff = 9,
    Wand = 10,
    Tome = 11,
    Hexgun = 12,
    Throwing = 13,
    Fist = 14,
}
