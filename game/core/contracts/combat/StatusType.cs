/*
 * Names the status effects of combat; None is zero, so an unset field holds no status.
 */
namespace Veyldrift.Combat;

public enum StatusType
{
    None,
    Burn,
    Poison,
    Bleed,
    Chill,
    Freeze,
    Shock,
    Stun,
    Weaken,
    Curse,
    Haste,
    Regen,
}
