/*
 * Tells which RewardDef fields matter: Currency goes with a currency and amount, RandomGear with a
 * count and a lowest rarity.
 */
namespace Veyldrift.Data;

public enum RewardKind
{
    Currency = 0,
    Item = 1,
    RandomGear = 2,
    Skin = 3,
    Pet = 4,
    Chest = 5,
    PassXp = 6,
    Xp = 7,
    ClassUnlock = 9,
    Potion = 10,
}
