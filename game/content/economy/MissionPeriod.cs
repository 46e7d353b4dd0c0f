/*
 * Tells how a mission recurs; MissionRows sets Daily or Weekly through its two helpers.
 */
namespace Veyldrift.Data;

public enum MissionPeriod
{
    Daily = 0,
    Weekly = 1,
    Achievement = 2,
}
