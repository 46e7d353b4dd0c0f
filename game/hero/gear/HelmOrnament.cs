/*
 * Names the ornaments for which DrawOrnament picks stamp and anchor.
 */
namespace Veyldrift.Player;

public enum HelmOrnament : byte
{
    None,
    Horns,
    BigHorns,
    Wing,
    Crown,
    Feather,
    Flame,
    Crystal,
    BrimHat,
    Leaves,
    Plumes,
}
