/*
 * Names the affixes of elites; None is zero, so spawn options that set no affix ask for a rolled
 * one.
 */
namespace Veyldrift.Contracts;

public enum EliteAffix
{
    None,
    Vampiric,
    Shielded,
    Hasted,
    Explosive,
    Splitting,
    Frenzied,
    Arcane,
}
