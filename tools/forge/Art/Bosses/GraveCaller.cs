/*
 * Describes one boss as data: a hooded figure with a bone mask and a staff, set up as a Titan from
 * colour ramps, pose strings, letter drawings and a list of parts. The class draws nothing itself;
 * reading Pictures asks the shared Vesk for its pictures under a key. Parts are tied to the body
 * or to a hand, so that one set of them serves all the poses. Static fields are initialised in the
 * order they are written, so the ramps have to stay above Vesk, which reads them while it is being
 * built.
 */
namespace Forge.Art;

/// <summary>Grave-Caller Vesk, whose bone mask has grown on, and the three at the end of forgotten ways.</summary>
sealed class GraveCaller : IArtwork
{
    /// <summary>
    /// The Titan is built once, but As is called again at each read, so a caller that wants the
    /// pictures twice does better to keep the result.
    /// </summary>
    public IEnumerable<Picture> Pictures => Vesk.As("boss.vesk");

    /// <summary>
    /// Each ramp holds four colours from dark to light. Lining is not passed to the Titan, so no
    /// letter in the drawings can name it; the two Ball parts in the cuffs take it directly. Call
    /// colours the eyes, the Magic and the fading body at once, so a change to it shows in all
    /// three.
    /// </summary>
    static readonly Ramp
        Robe = new("1c1830 342c54 5c4e88 9888c4"), Lining = new("1c3428 2c6440 54b060 b0f08c"), Call = new("2c7c3c 5cd058 b4ff88 f8ffe0"), Stole = new("4c4428 847c44 c4b870 f0e8ac");

    /// <summary>
    /// Drawing letters go four to a ramp in constructor order: a to d Robe, e to h Call, i to l
    /// Bone, m to p Stole; swapping two arguments recolours the art without an error. Idle steps
    /// wave by 1.5 over four frames and Run by 1 over six, closing a cycle of 6. Death needs one
    /// strength per frame: three poses plus Hold(4) make the seven listed. Bite keeps Head's first
    /// nine rows and adds a nineteenth for the dropped jaw. Parts run from back to front; Held
    /// stands before the near arm so the hand covers it.
    /// </summary>
    public static readonly Titan Vesk = new(Robe, Call, Bone, Stole, Wood)
    {
        Finer = 1.8, Hip = -13, Chest = (0, -12), Neck = (2, 2), Far = (-12, 7), Near = (13, 6), Magic = Call,
        Moves = new(
            Idle: "wave0 w-80 | hy.5 ay.5 wave1.5 w-80 | dip.5 hy.5 ay1 by.5 wave3 w-79 | dip.5 by1 wave4.5 w-80",
            Run: "wave0 lean1 trail1 w-72 | wave1 lean1 trail1.5 y-.5 w-72 | wave2 lean1 trail2 y-1 w-70 | wave3 lean1 trail2 y-1 w-70 | " +
                "wave4 lean1 trail1.5 y-.5 w-72 | wave5 lean1 trail1 w-72",
            Hit: "x-1.5 lean-1.5 trail-1 hx-1 ax-1 ay-3 bx-1 by-3 w-56 wave1 open1 | x-.5 lean-.5 ay-1 by-1 w-70 wave2",
            Attack: "dip.5 hy.5 ax2 ay1 bx-2 by1 w-84 wave0 | hy-.5 ax-1 ay-6 bx1 by-5 w-90 cast1 wave1 open1 | " +
                "dip-.5 hy-1 ax-2 ay-8 bx1 by-7 w-92 cast2 wave2 open1 || x1.5 lean2 trail2 dip1 hx1 hy.5 ax6 ay-1 bx4 w-42 wave3 open1 | " +
                "x.5 lean1 trail1 dip.5 ax2 bx2 w-64 wave4"),
        Death = new((c, t) => c.PassInto(Call, t), [0, 0, 0, .2, .4, .6, .8],
            "x-1.5 lean-2 trail-1 hx-1 hy-.5 ay-4 by-5 w-50 wave1 open1 | x-.5 hy-.5 ay-6 by-6 w-70 wave2 open1 | dip1 hx1 hy1 ay1 by1 w-80 wave3 open1 | " +
            Pose.Hold(4, "dip1.5 hx1 hy1.5 ay1 by1 w-80 wave4 open1")),
        Tool = [new(-15, 22, 2.2, 2.2, Wood), new(-2, 3, 3.2, 3.2, Stole), new(18, 21, 3.6, 3.6, Stole)],
        Tip = """
            ...f...e...
            .e..jkj..f.
            ..jkllkkj..
            .jklllllkj.
            .kl##l##kj.
            .k#f##f#kj.
            .jk##k##ji.
            ..jkk#kkj..
            ..i#k#k#i..
            ...jkkkj...
            """,
        Head = """
            .......bbbccb.......
            .....bbccddccbb.....
            ....bccddddccccb....
            ...bccddccccccccb...
            ..bccddcbbbbbbccbb..
            ..bcddcba####abcbb..
            .bccdcb#jkkkkj#bcbb.
            .bccdb#jklllkkj#bcb.
            .bccca#klllllkk#acb.
            .bccb#kl###ll##k#bb.
            .bccb#k##gf#l#gf#bb.
            .bbcb#kl###kll##j#b.
            ..bcb#jkllk##llkj#b.
            ..bcca#jkll#llkj#ab.
            ..bbcb#i#k#k#k#i#b..
            ...bbca#k#k#k#k#a...
            ....bbba######abb...
            .....abbbaaaabba....
            """,
        Bite = """
            .......bbbccb.......
            .....bbccddccbb.....
            ....bccddddccccb....
            ...bccddccccccccb...
            ..bccddcbbbbbbccbb..
            ..bcddcba####abcbb..
            .bccdcb#jkkkkj#bcbb.
            .bccdb#jklllkkj#bcb.
            .bccca#klllllkk#acb.
            .bccb#k####l####k#b.
            .bccb#k#gh##l#hg#bb.
            .bbcb#kl#h#kll#h#j#b
            ..bcb#jkllk##llkj#b.
            ..bcca#k#k#k#k#k#ab.
            ..bbcb########f##b..
            ...bbc##fggggf##a...
            ....bb#i#k#k#k#i#...
            .....ab#jkkkkkj#....
            ......a#######......
            """,
        Parts =
        [
            new Drape(Behind, Body, Robe, (-8, -2), (9, -2), (12, 10), (15, 24), (10, 22), (5, 26), (-1, 23), (-6, 27), (-11, 23), (-17, 25), (-12, 10))
                { Wave = 2, Bevel = 3, Lag = .5, Bias = -.3 },
            new Arm(OverArm, FarHand, Robe, (-7, 1, 3.4), 3.4, 4.4, 6, 1) { Bias = -.15 },
            new Ball(OverArm, FarHand, Lining, -1, 1, 2.8, 2.6) { Edge = Edge.None },
            new Stamp(OverArm, FarHand, -4, 0, "jk.k.\nklkkj\njkk#k\n.j.j.") { Edge = Edge.Ink },
            new Drape(OverBody, Body, Robe, (-7, -2), (8, -2), (9, 9), (12, 22), (9, 25), (3, 23), (-2, 26), (-7, 23), (-12, 25), (-9, 9)) { Wave = 1, Bevel = 4 },
            new Drape(OverBody, Body, Stole, (-4, 0), (-1, 0), (-1, 17), (-3, 20), (-5, 17)) { Wave = 1, Bevel = 1 },
            new Drape(OverBody, Body, Stole, (3, 0), (6, 0), (7, 17), (5, 20), (3, 17)) { Wave = 1, Bevel = 1 },
            new Stamp(OverBody, Body, -5, 4, "m..m.....m..m\n.mm.......mm.\n.mm.......mm.\nm..m.....m..m\n.............\n.mm.......mm.\nm.mm.....mm.m\n.mm.......mm.") { Join = true, Decal = true },
            new Stamp(OverBody, Body, -4, 5, """
                ..jkkj...
                .jk#k#j..
                .jkkkkj..
                ..k#k#...
                .........
                """),
            new Held(Front),
            new Arm(Front, NearHand, Robe, (8, 1, 3.6), 3.6, 4.6, 6, -1),
            new Ball(Front, NearHand, Lining, 1, 1, 2.8, 2.6) { Edge = Edge.None },
            new Stamp(Front, NearHand, -1, -1, "jkkj\nkllk\nk#kk\nj.j.") { Edge = Edge.Ink },
        ],
    };
}
