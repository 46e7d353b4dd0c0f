/*
 * Tells a boss attack what to do, and so how `BossAttackDef` uses `Count`, `Radius` and `Speed`.
 */
namespace Veyldrift.Data;

public enum BossAttackKind
{
    Pattern = 0,
    Charge = 1,
    Slam = 2,
    Summon = 3,
    Teleport = 4,
    Laser = 5,
    Rain = 6,
    Hazard = 7,
    Jump = 8,
    Shield = 9,
}
