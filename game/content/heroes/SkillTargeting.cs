/*
 * Says how a skill is aimed; SkillDef defaults to AimDirection, not to the zero value Self.
 */
namespace Veyldrift.Data;

public enum SkillTargeting
{
    Self = 0,
    AimDirection = 1,
    NearestEnemy = 2,
    Area = 3,
}
