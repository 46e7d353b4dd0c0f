/*
 * Kinds of damage; Physical is 0, so an unset DamageInfo has it.
 */
namespace Veyldrift.Combat;

public enum Element
{
    Physical,
    Fire,
    Ice,
    Lightning,
    Poison,
    Holy,
    Shadow,
    Arcane,
}
