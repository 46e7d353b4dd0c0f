/*
 * Describes two bosses as static Titan values and lists the pictures of both. Each Titan joins
 * ramps, pose strings, two heads and a list of parts, and the poses move the anchors on which the
 * parts hang, such as hip, body and hands. The first walks on two legs and swings a tool; the
 * second has neither and casts with bare hands, its body tapering upward from a base at the hip.
 * They share none of the ramps declared here, so either can be recoloured alone. Within a list the
 * order counts, as later parts go over earlier ones of the same layer.
 */
namespace Forge.Art;

/// <summary>Two who were left behind to guard a city and a tower.</summary>
sealed class Wardens : IArtwork
{
    /// <summary>
    /// The spread puts the pictures of Gaoler first and those of Spark after them, each set under a
    /// key of its own. The list is built anew on each read, while the two Titans are made once.
    /// Since this is a property and not a field, it may stand above the Titans without reading them
    /// too early.
    /// </summary>
    public IEnumerable<Picture> Pictures => [.. Gaoler.As("boss.bone_warden"), .. Spark.As("boss.storm_warden")];

    /// <summary>
    /// These must stay above Gaoler and Spark: static fields start in written order, and both
    /// initializers read the ramps at once. Shroud and Lantern belong to Gaoler, the rest to Spark.
    /// Gale is the one ramp here that no constructor takes, so stamp letters cannot reach it and it
    /// colours just the feelers and arms that name it. Bolt does the most work, as stamp letters,
    /// Magic, the bright core of the body and the colour of death.
    /// </summary>
    static readonly Ramp
        Shroud = new("2c2434 4c3e54 786880 b0a0b4"), Lantern = new("8c4020 e08030 ffc860 fff4c0"),
        Cloud = new("262c48 3c4a70 6478a4 a8bcdc"), Gale = new("3868c0 5c9cec 98d0ff e4f8ff"), Bolt = new("4c8ce0 80c4ff c8f0ff ffffff"), Tower = new("2a2c44 484c6c 767ca0 b4bcd8");

    /// <summary>
    /// Stamp letters run four to a ramp in constructor order: a to d Bone, e to h Iron, i to l
    /// Shroud, m to p Lantern, q to t Rust, so swapped ramps recolour the stamps. Run pairs step1
    /// to step6 with wave0 to wave5, and both legs share Stride and Lift to keep pace. In Tool the
    /// first two numbers run along the haft, as in -3 to 5 for the leather grip. Rust decals follow
    /// the plate they mark, and Held comes before the fingers that close over it. Three written
    /// poses and four from Hold match the seven times of Death.
    /// </summary>
    public static readonly Titan Gaoler = new(Bone, Iron, Shroud, Lantern, Rust)
    {
        Finer = 2.4, Hip = -17, Chest = (0, -14), Neck = (2, 1), Far = (-15, 14), Near = (16, 10), Magic = Lantern,
        Moves = new(
            Idle: "wave0 w-70 | dip.4 by.4 wave1 w-69 | dip.8 ay.4 by.8 wave2 w-68 | dip.4 ay.4 by.4 wave3 w-69",
            Run: "step1 lean1 ax1 bx-1 wave0 w-66 | step2 dip.8 lean1 wave1 w-66 | step3 y-.4 ax-1 wave2 w-68 | step4 lean1 ax-1 wave3 w-66 | " +
                "step5 dip.8 lean1 wave4 w-66 | step6 y-.4 ax1 bx-1 wave5 w-68",
            Hit: "x-1.5 lean-1.5 hx-1 hy-.6 ax-1 ay-2 bx-1 by-3 w-40 wave1 open1 | x-.6 lean-.6 by-1 w-60 wave2",
            Attack: "x-1 lean-1 by-3 bx-2 w-100 wave0 | x-1.5 lean-1.5 back1 ax3 ay-8 bx-4 by-10 w-135 wave1 open1 | " +
                "x-1.5 lean-2 back1 ax3 ay-9 bx-5 by-11 w-150 wave2 open1 || x2 lean2.5 dip2 ax3 bx3 by1 w24 arc150 dx2 wave3 open1 | " +
                "x1 lean1 dip1 bx1 by1 w0 dx1 wave4"),
        Death = new((c, t) => c.Crumble(t), [0, 0, 0, .2, .45, .75, 1],
            "x-1.5 lean-2 hx-1 hy-1 ay-3 by-4 w-30 wave1 open1 | x-.6 hy-.6 ay-2 by-2 w-50 wave2 open1 | dip1 hx.6 hy1 w-80 wave3 open1 | " +
            Pose.Hold(4, "dip1 hx.6 hy1 w-80 open1")),
        Tool = [new(-8, 27, 3.4, 3, Bone), new(-10, -7, 5, 5, Bone), new(-3, 5, 4.4, 4.4, Leather), new(17, 20, 6, 6, Rust), new(22, 25, 7, 9, Rust)],
        Tip = """
            ....ccddcc....
            ..bcdddddddc..
            .bcddddd#dddcb
            .bcddddd##ddcb
            bcdddddd#dddccb
            bc###ddd###ddcb
            bc####d####dccb
            .b#n##d##n#ccb.
            .abccc#cccccba.
            ..ab#c#c#ccb...
            ..rrrrrrrrrr...
            ...b#c#c#cb....
            ....bbbbbb.....
            """,
        Head = """
            ......bcccccb......
            ....bcdddddddccb...
            ...bcddddd#dddccb..
            ..bcddddd#ddddddcb.
            ..bcdddddd#ddddddcb
            ..cddddddd#ddddddcb
            .bcddddddd##dddddcb
            .bcdd#ddddddd#dddcb
            .bcd###ddddd###ddcb
            .bcc####ddd####dccb
            .abc##mn#d##mn##cba
            ..bc##no#c##no##cb.
            ..abc###cdc###ccba.
            ...abccc#c#cccccb..
            ....bccc#c#ccccb...
            ....ab#c#c#c#cba...
            .....b#c#c#c#cb....
            ....bcccccccccb....
            ....abccccccccb....
            .....abbbbbbbb.....
            """,
        Bite = """
            ......bcccccb......
            ....bcdddddddccb...
            ...bcddddd#dddccb..
            ..bcddddd#ddddddcb.
            ..bcdddddd#ddddddcb
            ..cddddddd#ddddddcb
            .bcddddddd##dddddcb
            .bcdd#ddddddd#dddcb
            .bcd###ddddd###ddcb
            .bcc#no#ddd#no#dccb
            .abc#op##d##op##cba
            ..bc#oo##c##oo##cb.
            ..abc###cdc###ccba.
            ...abccc#c#cccccb..
            ....bccc#c#ccccb...
            ....ab#c#c#c#cba...
            .....#c#c#c#c##....
            .....#########.....
            .....#########.....
            ....b#c#c#c#c#b....
            ....bcccccccccb....
            ....abccccccccb....
            .....abbbbbbbb.....
            """,
        Parts =
        [
            new Drape(Behind, Body, Shroud, (-11, -3), (10, -3), (14, 8), (16, 24), (11, 21), (8, 28), (3, 22), (-3, 29), (-8, 23), (-14, 28), (-15, 20),
                (-20, 22), (-15, 8)) { Wave = 2, Bevel = 4, Bias = -.25 },
            new Leg(OverArm, -1, Bone, (-4, 0, 2.4), -7, 2, 1.8, 8) { Foot = "...bcb...\n..bccccb.\nabcbcbcbb", Bias = -.25, Stride = 5, Lift = 4 },
            new Leg(OverArm, 1, Bone, (4, 0, 2.4), 7, 2, 1.8, 8) { Foot = "...ccb...\n..bcdccb.\nbccbcbccb", Stride = 5, Lift = 4 },
            new Arm(OverArm, FarHand, Bone, (-11, 2, 2.4), 2, 1.8, 8, 1) { Bias = -.2 },
            new Stamp(OverArm, FarHand, -5, -3, """
                ..bccb....
                .bcddcb...
                .cb#c#c...
                .b.rr.b...
                ..r..r....
                .r....r...
                .sr..r.r..
                .s.rr..s..
                .ss.s..ss.
                ..s.ss.s..
                """),
            new Stamp(OverBody, Hip, -9, -9, """
                .......cdc.......
                .......bcb.......
                .......cdc.......
                .......bcb.......
                ..ffggffggffggff.
                .eeffeemneeffeee.
                ..bccccbnbccccb..
                .bcdd##cdc##ddcb.
                ..bcc##bcb##ccb..
                ...abcccccccba...
                .....jjjkjjj.....
                .....jkjjkj......
                ......jkjj.......
                """),
            new Stamp(OverBody, Body, -11, -3, """
                ..bcccdcc.cdc.ccdcccb..
                .bc#######cdc#######cb.
                .c#ccccccc#b#cccccccc#b
                .bcddddcbcccdcbcddddccb
                .c##########b#########b
                .bcdddccc#cdc#cccdddcb.
                .b#####cbccccccb#####b.
                .bccddc##.bcb.##cddccb.
                ..b####cccdcdcccc###b..
                ..abccc###bcb###cccba..
                ...#b##ccc###ccc##b#...
                ....abbb#.cdc.#bbba....
                .........bcb...........
                """),
            new Poly(OverBody, Body, Iron, (-18, 5), (-17, -3), (-11, -7), (-5, -5), (-6, 1), (-12, 6)) { Smooth = 1, Bevel = 3, Bias = -.1 },
            new Stamp(OverBody, Body, -17, -4, "....q.....\n..q....r..\n.......q..\n.q........\n....r.....") { Join = true, Decal = true },
            new Arm(Front, NearHand, Bone, (12, 3, 2.5), 2.1, 2, 7, -1),
            new Poly(Front, Body, Iron, (6, -5), (12, -7), (18, -3), (20, 5), (13, 6), (7, 1)) { Smooth = 1, Bevel = 3 },
            new Stamp(Front, Body, 8, -4, "..q.......\n......r...\n.........q\n...q......\n.......r..") { Join = true, Decal = true },
            new Held(Front),
            new Stamp(Front, NearHand, -3, -3, ".bccb.\nbcddcb\ncd#c#c\nb#c#cb\n.b.b.b") { Edge = Edge.Ink },
        ],
    };

    /// <summary>
    /// Nothing is held here, so there is no Tool, no Held part and no w in the poses; Attack lifts
    /// both hands with cast1 and cast2 and throws them down after the double bar. The two middle
    /// feelers share Wave 3 and Ahead 1, so the Bolt core sways with the Gale round it, and its
    /// radii stay smaller, 9 inside 11.4 at the widest; changing one alone could let the core slip
    /// out. Head and Bite hold just eyes and a mouth, with dots between them. In Death, PassInto
    /// gets 0 for three poses and .2 on the fourth.
    /// </summary>
    public static readonly Titan Spark = new(Cloud, Bolt, Tower, Gold, White)
    {
        Finer = 2.2, Hip = -11, Chest = (0, -13), Neck = (1, 3), Far = (-17, 2), Near = (17, 2), Mask = true, Magic = Bolt,
        Moves = new(
            Idle: "wave0 | wave1 hy-.4 ay-.5 | wave2 hy-.8 ay-1 by-.5 | wave3 hy-.8 ay-.5 by-1 | wave4 hy-.4 by-.5 | wave5",
            Attack: "wave0 dip1.5 ax3 ay2 bx-3 by2 | wave1 dip-1 hy-1 ax-2 ay-8 bx2 by-8 open1 cast1 | wave2 dip-1.5 hy-1 ax-3 ay-10 bx3 by-10 open1 cast2 || " +
                "wave3 dip1.5 ax-4 ay3 bx5 by3 open1 | wave4 ay1 by1",
            Hit: "wave1 x-1 dip1 ax-2 ay-3 bx2 by-3 open1 | wave3 x-.5"),
        Death = new((c, t) => c.PassInto(Bolt, t), [0, 0, 0, .2, .4, .6, .8],
            "wave1 x-1 dip1 ay-4 by-4 open1 | wave2 dip-1 ay-6 by-6 open1 | wave3 dip2 hy1 open1 | " + Pose.Hold(4, "wave4 dip3 hy1 open1")),
        Head = """
            ##..............##
            ####..........####
            .#####......#####.
            ..#####....#####..
            ..##ee##..##ee##..
            ...#efe#..#efe#...
            ....###....###....
            ..................
            .....########.....
            ....##......##....
            """,
        Bite = """
            ##..............##
            ####..........####
            .#####......#####.
            ..#gg###..###gg#..
            ..#ghhg#..#ghhg#..
            ...#gg#....#gg#...
            ....##......##....
            .....########.....
            .....##ffff##.....
            ......#ffff#......
            .......####.......
            """,
        Parts =
        [
            new Feeler(Behind, Hip, Gale, (-7, -6, 6), (-12, -17, 5.6), (-15, -27, 3.4), (-12, -37, .8)) { Wave = 3 },
            new Feeler(Behind, Hip, Gale, (7, -6, 6), (11, -16, 5.6), (14, -25, 3.2), (11, -34, .8)) { Wave = 3, Ahead = 3 },
            new Arm(OverArm, FarHand, Gale, (-8, 1, 3.4), 2.4, 2, 6, 1),
            new Stamp(OverArm, FarHand, -6, -6, Sparks) { Edge = Edge.None },
            new Feeler(OverBody, Hip, Gale, (0, -5, 11), (0, -15, 11.4), (1, -27, 6.6), (4, -44, .8)) { Wave = 3, Ahead = 1 },
            new Feeler(OverBody, Hip, Bolt, (0, -6, 8), (0, -15, 9), (1, -25, 4.4), (2, -35, .8)) { Wave = 3, Ahead = 1, Edge = Edge.None, Bias = -.1 },
            new Ball(OverHead, Hip, Cloud, -9, -5, 7, 5) { Bias = -.2 },
            new Ball(OverHead, Hip, Cloud, 10, -6, 7, 5) { Bias = -.1 },
            new Ball(OverHead, Hip, Cloud, -3, -3, 7, 5),
            new Ball(OverHead, Hip, Cloud, 5, -2, 6, 4),
            new Stamp(OverHead, Hip, -12, -8, """
                ........................ ...........f............ ........................
                .....................f.. ...........gf........... ..f.....................
                ....................fg.. ............hg.......... ..gf....................
                ...................gh... ...........gh........... ...hg...................
                ....................hf.. ..........hg............ ..gh....................
                .....................g.. ...........g............ .hg.....................
                ....................g... ........................ ..g.....................
                """) { Join = true, Decal = true },
            new Poly(Front, Hip, Tower, (-13, -1), (13, -1), (11, 4), (6, 6), (-6, 6), (-11, 4)) { Bevel = 2 },
            new Poly(Front, Hip, Tower, (-9, 5), (9, 5), (12, 11), (-12, 11)) { Bevel = 2 },
            new Stamp(Front, Hip, -12, 0, "..mnnoonnnnnooonnnnnm...\n....f......ff......f....\n...fgf....fghf....fgf...\n....f......ff......f....") { Join = true, Decal = true },
            new Arm(Front, NearHand, Gale, (9, 1, 3.4), 2.4, 2, 6, -1),
            new Stamp(Front, NearHand, -5, -6, Sparks) { Edge = Edge.None },
        ],
    };

    /// <summary>
    /// Three drawings of 10 by 8 stand side by side, parted by a space, and make the flicker round
    /// a hand. Each row must keep its three blocks of ten, or the drawings no longer line up. Both
    /// hands of Spark use this text, so an edit changes both. As a const it is fixed at compile
    /// time and can stand below the Titan that uses it, which the ramps cannot. Its letters f to h
    /// fall on Bolt, the second ramp passed to Spark.
    /// </summary>
    const string Sparks = """
        .f.....f.. ...f...... ......f...
        ..g...g... f..g...f.. .f...g....
        ...ggg..f. .g.gggg... ..ggggg.f.
        f.gghhhg.. ..gghhh.f. f.gghhh...
        ..ghhhhg.. .fghhhhgg. ..ghhhhgg.
        ..ghhhhg.g f.ghhhhg.. .gghhhhg.g
        ...gggg.f. ...ggggg.. g..gggg...
        .g..gg.g.. ..g.gg..f. ....gg.f..
        """;
}
