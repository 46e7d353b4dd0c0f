/*
 * Lists the behaviours that an EnemyDef can choose. One that sets no archetype gets Chaser, the
 * member with value 0.
 */
namespace Veyldrift.Data;

/// <summary>Which decision maker drives an enemy.</summary>
public enum EnemyArchetype
{
    Chaser = 0,
    Swarmer = 1,
    Shooter = 2,
    Sniper = 3,
    Charger = 4,
    Bomber = 5,
    Caster = 6,
    Summoner = 7,
    Turret = 8,
    Tank = 9,
    Teleporter = 10,
    Splitter = 11,
    Healer = 12,
    Mimic = 13,
    Burrower = 14,
}
