/*
 * Holds the small drawings that are laid over the recoloured hero, each written as rows of
 * characters of equal length. Set finds a named anchor on the body and draws the stamp there with
 * the worn piece's material, so one drawing serves pieces of different materials. Paint picks the
 * pauldron and the fist itself, while DrawOrnament picks the others by the helm's ornament.
 */
namespace Veyldrift.Player;

internal static partial class GearPainter
{
    private static readonly Stamp s_Pauldron = new(1, 1, """
        .#.
        #lm
        #md
        .#.
        """);

    private static readonly Stamp s_Fist = new(0, 1, """
        .#.
        ml#
        dm#
        .#.
        """);

    /// <summary>
    /// Drawn at hornB and once more, mirrored, at hornF, so a change here shows on both horns;
    /// s_BigHorn is used the same way.
    /// </summary>
    private static readonly Stamp s_Horn = new(2, 3, """
        ##..
        #s#.
        #ls#
        .#l.
        """);

    private static readonly Stamp s_BigHorn = new(3, 4, """
        ##...
        #s#..
        #ls#.
        .#ls#
        ..#ll
        """);

    private static readonly Stamp s_Wing = new(4, 3, """
        ##....
        #s##..
        #sss#.
        .#sll.
        ..##..
        """);

    private static readonly Stamp s_Feather = new(3, 4, """
        ##...
        #x#..
        #xx#.
        .#xX#
        ..#X.
        """);

    private static readonly Stamp s_Plumes = new(3, 4, """
        #.#..
        x#x#.
        #xXx#
        .#xX#
        ..#X.
        """);

    private static readonly Stamp s_Flame = new(2, 4, """
        ..#..
        .#g#.
        #gsg#
        #gsg#
        .#g#.
        """);

    private static readonly Stamp s_Crystal = new(2, 4, """
        .#...
        #s#.#
        #gs#g
        #ggsg
        .#g#.
        """);

    private static readonly Stamp s_Crown = new(4, 3, """
        .#..#..#.
        #x##g##x#
        #xxxxxxx#
        @@@@@@@@@
        """);

    private static readonly Stamp s_Leaves = new(3, 3, """
        .#...#.
        #x#.#x#
        #xX#Xx#
        .#X.X#.
        """);

    private static readonly Stamp s_BrimHat = new(6, 4, """
        ...#######...
        ..#mmmmmml#..
        ..#dmmmmmm#..
        ..#xxxxxxx#..
        @@@@@@@@@@@@@
        @dmmmmmmmmml@
        .@@@@@@@@@@@.
        """);
}
