/*
 * Lists what can be counted. Numbers are written out and 17 is not in use, so give a new member a
 * free number and leave the others alone. ReachFloor is the odd one: its targets are floor
 * numbers, not tallies.
 */
namespace Veyldrift.Data;

/// <summary>The counter that a mission or an achievement advances.</summary>
public enum MissionType
{
    KillEnemies = 0,
    KillElites = 1,
    KillBosses = 2,
    ClearFloors = 3,
    ClearRooms = 4,
    CompleteRuns = 5,
    OpenChests = 6,
    UseSkill = 7,
    CollectGold = 8,
    UpgradeGear = 9,
    SalvageItems = 10,
    FindSecrets = 11,
    UsePotions = 12,
    PlayClass = 13,
    ReachFloor = 14,
    NoHitRoom = 15,
    DeflectBullets = 16,
    LevelUp = 18,
    BuySomething = 19,
    CraftOrForge = 20,
    Revive = 21,
    DailyChallenge = 22,
}
