/*
 * Names the states of a guard; a default value is Building.
 */
namespace Veyldrift.Combat;

public enum GuardPhase
{
    Building,
    Broken,
    Cooldown,
}
