/*
 * Defines one boss as a static Titan value and hands out its pictures under a single key. The
 * Titan holds it all as data: pose strings for each move, the haft and blade of the weapon, two
 * heads drawn as text, and a list of parts hung on body, head and near hand. No part here is a leg
 * or a far arm, so the swaying cloth, the smoke strands and the lean of the poses have to carry
 * the motion.
 */
namespace Forge.Art;

/// <summary>Who comes for those that stay too long: smoke below, a lit rib cage, a skull deep in its hood.</summary>
sealed class VeylReaper : IArtwork
{
    /// <summary>
    /// Each read calls As on the shared Reaper again, so the Titan is built once while its pictures
    /// are asked for anew. The key is a plain string, so the compiler will not catch a mismatch if
    /// it is renamed.
    /// </summary>
    public IEnumerable<Picture> Pictures => Reaper.As("boss.reaper");

    /// <summary>
    /// Static fields start in the order they are written, so these ramps must stay above Reaper,
    /// whose initializer reads them; below it they would still be unset when it runs. Night, Soul
    /// and Haft go into its constructor, while Lining does not and reaches the picture only through
    /// the parts that name it. Soul serves three ends at once: letters in the stamps, Magic, and
    /// the colour that PassInto takes in death.
    /// </summary>
    static readonly Ramp
        Night = new("141728 2a3150 4c5a84 8098c4"), Soul = new("1e6484 38a8c4 7fe0ff e4fcff"), Lining = new("0e1020 1a1f38 2a3254 46548a"),
        Haft = new("33242e 5c3f3c 8a6246 bf9460");

    /// <summary>
    /// The order of the five ramps matters: stamp letters run four to a ramp, so the skull's i to l
    /// fall on Bone, the third. Idle and Run end on values close to their first, so the loop does
    /// not jump. In Attack the weapon turns from w-150 to w20, which is the 170 in arc170; change
    /// one angle and the arc must follow. Death pairs seven times with seven poses, the first three
    /// at 0, so it recoils before it dissolves. Bite is Head with a dropped jaw, four rows taller.
    /// </summary>
    public static readonly Titan Reaper = new(Night, Soul, Bone, Iron, Haft)
    {
        Finer = 2.4, Hip = -30, Chest = (0, -25), Neck = (8, -3), Far = (-14, 22), Near = (24, 20), Magic = Soul,
        Moves = new(
            Idle: "wave0 w-96 | wave1 y-1 w-96 | wave2 y-2 w-95 | wave3 y-2 by-1 w-95 | wave4 y-1 by-1 w-96 | wave5 w-96",
            Run: "wave0 lean3 trail4 w-150 bx-3 by2 | wave1 lean3 trail5 y-1 w-150 bx-3 by2 | wave2 lean3 trail6 y-2 w-148 bx-3 by2 | " +
                "wave3 lean3 trail6 y-2 w-148 bx-3 by2 | wave4 lean3 trail5 y-1 w-149 bx-3 by2 | wave5 lean3 trail4 w-150 bx-3 by2",
            Hit: "x-3 lean-3 trail-3 wave1 bx-3 by-2 w-90 open1 | x-1 lean-1 wave2 w-105",
            Attack: "x-2 lean-2 wave0 bx-5 by-8 w-120 back1 | x-3 lean-3 wave1 bx-6 by-13 w-150 back1 hx-1 open1 || " +
                "x5 lean5 trail6 wave2 bx5 by1 w20 arc170 hx1 open1 | x5 lean4 trail4 wave3 bx2 by4 w50 hx1 hy1 open1 | x1 lean1 wave4 w-60")
            { Airborne = true },
        Death = new((c, t) => c.PassInto(Soul, t), [0, 0, 0, .2, .4, .6, .8], "x-3 lean-4 trail-4 wave1 bx-4 by-6 w-70 hy-1 open1 | " +
            "x-2 lean-2 trail-2 wave2 bx-3 by-8 w-80 hy-1 open1 | y2 wave3 w-90 hy1 | wave4 w-92 hy1 | wave5 w-92 | wave0 w-92 | wave1 w-92"),
        Blade = [(42, -6), (54, -8), (61, 0), (63, 10), (60, 24), (50, 37), (36, 46), (46, 33), (50, 20), (48, 9), (43, 4)],
        Tool = [new(-24, 52, 3, 3, Haft), new(-26, -21, 5, 5, Iron), new(-3, 8, 4, 4, Night), new(38, 43, 5, 5, Iron), new(50, 55, 5, 2, Iron)],
        Head = """
            ....iklllkkj.....
            ..ijkllllllkkj...
            .ijkllllllllkkj..
            .jklllllllllllkj.
            ijklllllllllllkkj
            ijkllllllllllkkkj
            ijk###kkllkk###kj
            iij#####kk#####kj
            .ij##fh##k##fh##j
            .ij##gh##k##gh##j
            .iij####kll####kj
            ..iijjkkl##lkkkj.
            ...iijkkl##lkjj..
            ....iijkkkkkkj...
            ....#i#j#k#k#....
            ....ikjkkkkkj....
            .....ijkkkkj.....
            """,
        Bite = """
            ....iklllkkj.....
            ..ijkllllllkkj...
            .ijkllllllllkkj..
            .jklllllllllllkj.
            ijklllllllllllkkj
            ijkllllllllllkkkj
            ijk###kkllkk###kj
            iij#####kk#####kj
            .ij##gh##k##gh##j
            .ij##gh##k##gh##j
            .iij####kll####kj
            ..iijjkkl##lkkkj.
            ...iijkkl##lkjj..
            ....iijkkkkkkj...
            ....ikjkjkjkj....
            ....i##ee#e##....
            .....#eefee#.....
            .....##ee###.....
            ....ij#j#j#j.....
            ....iijkkkkj.....
            .....iijjj.......
            """,
        Parts =
        [
            new Feeler(Behind, Body, Lining, (-9, 32, 6), (-18, 46, 4), (-25, 51, 2.4), (-32, 52, .8)) { Wave = 5 },
            new Feeler(Behind, Body, Night, (0, 34, 6), (-4, 48, 4), (-12, 56, 2), (-20, 57, .8)) { Wave = 5, Ahead = 2, Bias = -.3 },
            new Feeler(Behind, Body, Lining, (8, 32, 5), (10, 46, 3), (5, 54, 1.6), (-1, 57, .7)) { Wave = 4, Ahead = 4 },
            new Drape(Behind, Body, Lining, (-9, -6), (10, -6), (20, 8), (19, 24), (24, 38), (17, 34), (14, 45), (6, 36), (0, 48), (-8, 37), (-15, 47),
                (-18, 36), (-27, 42), (-22, 22), (-19, 6)) { Wave = 4, Bevel = 5 },
            new Drape(OverBody, Body, Night, (-8, -6), (9, -6), (16, 3), (17, 18), (20, 30), (14, 29), (13, 40), (7, 32), (4, 44), (-1, 33), (-6, 45),
                (-9, 33), (-16, 40), (-16, 28), (-22, 32), (-18, 15), (-16, 3)) { Wave = 4, Bevel = 6 },
            new Drape(OverBody, Body, Lining, (-11, 8), (-9, 8), (-10, 34), (-14, 36)) { Wave = 4, Flat = 1, Join = true },
            new Drape(OverBody, Body, Lining, (11, 10), (12, 10), (13, 36), (10, 32)) { Wave = 4, Flat = 1, Join = true },
            new Drape(OverBody, Body, Lining, (-2, 26), (0, 26), (-1, 42), (-5, 43)) { Wave = 4, Flat = 1, Join = true },
            new Stamp(OverBody, Body, -10, 7, """
                ...a############a....
                ..a####lkk#kkj###a...
                .a##llk#lkk#kkkj##a..
                .a#lk####kj###kkj#a..
                .##l##ee#lk#ee#kj##..
                .#lkk#ef#kk#fe#jkj#..
                .#k#lkkfglkgfkkjkj#..
                .#k##ffgghhggff#jj#..
                .##lk#fghhhhgf#kj##..
                ..#k#lkkhlkhkkkjj#...
                ..#k##fghhhhgf#jj#...
                ..##lkfgglkggfkj##...
                ...#k#lkglkgkkjj#....
                ...##k#ffkkff#j##....
                ....#lkk#kj#kkj#.....
                ....a##k#lk#j##a.....
                .....a###kj###a......
                ......a##lk##a.......
                .......a#kj#a........
                ........a##a.........
                """),
            new Poly(OverBody, Head, Night, (-11, 9), (-16, -2), (-16, -15), (-10, -25), (0, -30), (8, -28), (14, -20), (15, -8), (13, 2), (7, 9),
                (-2, 12)) { Smooth = 2, Bevel = 6 },
            new Poly(OverBody, Head, Lining, (-7, 4), (-10, -6), (-9, -15), (-3, -22), (5, -22), (11, -16), (12, -6), (10, 2), (4, 6))
                { Smooth = 2, Flat = 0 },
            new Poly(OverHead, Head, Night, (-12, -6), (-11, -16), (-4, -24), (4, -25), (11, -20), (14, -10), (11, -14), (5, -18), (-2, -17), (-8, -11))
                { Smooth = 2, Bevel = 2, Bias = .15 },
            new Drape(OverHead, Body, Night, (-15, -3), (-7, -6), (1, 0), (9, -5), (17, -1), (21, 8), (15, 8), (13, 12), (8, 6), (1, 9), (-7, 7),
                (-12, 13), (-15, 8), (-22, 11), (-19, 3)) { Wave = 1.5, Bevel = 3 },
            new Held(Front),
            new Arm(Front, NearHand, Night, (14, 6, 5), 4.6, 5.5, 13, 1),
            new Stamp(Front, NearHand, -4, -4, """
                .jkk...
                jkllkj.
                kl#lkkj
                jk#k#kk
                .jk#k#j
                ..j.k.j
                """) { Edge = Edge.Ink },
        ],
    };
}
