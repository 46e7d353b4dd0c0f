/*
 * Builds a pale queen with a crown of thorns and a gown of overlapping petals, wholly from data
 * handed to one static Titan. The skirts hang from the hip, the bodice, collar and necklace from
 * the body, and the sleeves from the hands, so a pose that shifts one joint carries its own pieces
 * along. Pictures then asks that Titan for its frames. The ramps are written above Isaure because
 * static initialisers run from top to bottom and hers reads them.
 */
namespace Forge.Art;

/// <summary>Queen Isaure, whose gown is a rose that never closes.</summary>
sealed class RoseQueen : IArtwork
{
    /// <summary>
    /// The key begins with enemy, where the two other titans here use boss, so code that picks out
    /// bosses by that prefix would pass her by.
    /// </summary>
    public IEnumerable<Picture> Pictures => Isaure.As("enemy.queen");

    /// <summary>
    /// Heart is left out of the constructor call, so letters cannot reach it; the collar behind the
    /// shoulders and the rearmost skirt are given it by name. Pallor is both the skin of the face
    /// and the Sleeve of the two arms, and Gown is also the colour she passes into at death, so
    /// neither can be changed for one use alone.
    /// </summary>
    static readonly Ramp
        Pallor = new("74607c b89cac e8d0cc fff4ec"), Gown = new("4c1030 981c44 d8405c ff9090"), Locks = new("140f22 2a2140 4a3c68 8474a8"),
        Thorn = new("182c2c 305038 58844c a0c46c"), Heart = new("3c0c28 701838 a82c48 dc5868");

    /// <summary>
    /// Three Stamp parts on the skirts share this rose, so an edit alters them together. Its e to h
    /// fall in Gown and its m to o in Thorn, because Isaure passes those ramps second and fourth.
    /// As a const it does not depend on the order of the static fields. The rows are padded with
    /// dots to six columns.
    /// </summary>
    const string Bloom = """
        ..ff..
        .fhgf.
        fhgehf
        fgehgf
        .fggf.
        n.ff.o
        .nmno.
        """;

    /// <summary>
    /// Heights count upwards as negatives. Hip is 29 above the floor and the lowest hem points lie
    /// 29 below the hip, so they just touch the ground; change one and the other must follow. Chest
    /// counts from the hip, which puts the body at -41: the bodice reaches down to -31 and so
    /// overlaps the skirts, whose tops begin at -33. Her spell is under Cast, with Casts set, where
    /// the other titans fill Attack. Bite has Head's 24 rows and the same first twelve, so the
    /// crown stays still when the mouth opens. The held death pose drops open1.
    /// </summary>
    public static readonly Titan Isaure = new(Pallor, Gown, Locks, Thorn, Gold)
    {
        Finer = 2.1, Hip = -29, Chest = (0, -12), Neck = (1, -3), Far = (-17, 9), Near = (18, 7), Casts = true, Magic = Rose,
        Moves = new(
            Idle: "wave0 | hy.5 ay.5 wave1.5 | dip.5 hy.5 ay.5 by.5 wave3 | dip.5 by.5 wave4.5",
            Run: "wave0 lean1 trail1 | wave1 lean1 trail1.5 y-.5 ay-.5 | wave2 lean1 trail2 y-1 ay-1 by-.5 | wave3 lean1 trail2 y-1 ay-1 by-1 | " +
                "wave4 lean1 trail1.5 y-.5 by-1 | wave5 lean1 trail1 by-.5",
            Hit: "x-1.5 lean-1.5 trail-1.5 hx-1 ax-1 ay-3 bx-1 by-4 wave1 open1 | x-.5 lean-.5 ay-1 by-1 wave2",
            Cast: "dip.5 hy.5 ax3 ay-1 bx-3 by-1 wave0 | dip-.5 hy-.5 ax-1 ay-7 bx1 by-8 cast1 wave1 open1 | " +
                "dip-1 hy-1 ax-2 ay-9 bx2 by-11 cast2 wave2 open1 || x1.5 lean2 trail2 dip1 hx1 hy.5 ax7 ay-1 bx5 by-2 wave3 open1 | " +
                "x.5 lean1 trail1 dip.5 ax2 bx2 wave4"),
        Death = new((c, t) => c.PassInto(Gown, t), [0, 0, 0, .2, .4, .6, .8],
            "x-1.5 lean-2 trail-1.5 hx-1 hy-.5 ay-5 by-6 wave1 open1 | x-.5 hy-.5 ay-6 by-7 wave2 open1 | dip1 hx1 hy1 ay1 by1 wave3 open1 | " +
            Pose.Hold(4, "dip1.5 hx1 hy1.5 ay2 by2 wave4")),
        Head = """
            .....m....o..n....m.....
            ...n.mn..on.nm..nm..n...
            ...nmnnofgnonnnmfgonm...
            ....mnfhgfmngnnfhgfm....
            ....iigfeijjifeigfei....
            ...ijjjjjkkkkjjjjjjji...
            ..ijjkkkkllllkkkjjjjji..
            ..ijkkkkllllkkkkjjjjji..
            .ijjkkkkkkkjjjkkkkjjjji.
            .ijkkjjjjjccccjjjjjjjji.
            .ijkjjjjccddddccjjjjjji.
            .ijjjjjcddddddddccjjjji.
            .ijjjjccdddddddddccjjji.
            .ijjjccdddddddddddcjjji.
            .ijjjc####ddddd####cjji.
            .ijjccb#fe#ddd#fe#bcjji.
            ..ijjccdffddddddffdcji..
            ..ijjccddddddddddddcji..
            ..ijjjccddddddbddddjji..
            .ijjijbccddddddddccjji..
            .ijjiijbccdeffeddcbijji.
            .ijjii..bccdffddcb.ijji.
            .ijjki...bbcddccb..iijji
            ijjkj......bbccb....ijji
            """,
        Bite = """
            .....m....o..n....m.....
            ...n.mn..on.nm..nm..n...
            ...nmnnofgnonnnmfgonm...
            ....mnfhgfmngnnfhgfm....
            ....iigfeijjifeigfei....
            ...ijjjjjkkkkjjjjjjji...
            ..ijjkkkkllllkkkjjjjji..
            ..ijkkkkllllkkkkjjjjji..
            .ijjkkkkkkkjjjkkkkjjjji.
            .ijkkjjjjjccccjjjjjjjji.
            .ijkjjjjccddddccjjjjjji.
            .ijjjjjcddddddddccjjjji.
            .ijjjjcc##ddddd##ccjjji.
            .ijjjccddd##d##dddcjjji.
            .ijjjc####ddddd####cjji.
            .ijjccbghg#ddd#ghgbcjji.
            ..ijjccdggddddddggdcji..
            ..ijjccddddddddddddcji..
            ..ijjjccddddddbddddjji..
            .ijjijbccddddddddccjji..
            .ijjiijbccd####ddcbijji.
            .ijjii..bcc#ff#dcb.ijji.
            .ijjki...bb#ee#cb..iijji
            ijjkj.....bbc##b....ijji
            """,
        Parts =
        [
            new Drape(Behind, Head, Locks, (-10, -16), (10, -16), (13, 0), (14, 16), (10, 26), (5, 20), (-2, 28), (-8, 21), (-13, 27), (-15, 12), (-13, 0))
                { Wave = 2, Bevel = 4, Lag = .5 },
            new Poly(Behind, Body, Heart, (-14, -11), (-17, -4), (-12, 3), (12, 3), (18, -4), (15, -11), (9, -6), (4, -9), (0, -5), (-4, -9), (-9, -6))
                { Bevel = 2 },
            new Arm(OverArm, FarHand, Gown, (-7, 0, 3.6), 2.6, 2.4, 8, 1) { Bias = -.15, Sleeve = Pallor },
            new Stamp(OverArm, FarHand, -3, -2, ".bcc.\nbccdc\ncbcbc\nb.b.b") { Join = true },
            new Drape(OverBody, Hip, Heart, (-7, -3), (8, -3), (15, 8), (21, 29), (12, 27), (4, 29), (-4, 27), (-12, 29), (-20, 28), (-14, 8))
                { Wave = 1.5, Bevel = 4 },
            new Drape(OverBody, Hip, Gown, (-8, -3), (-1, -3), (-2, 8), (-4, 21), (-11, 25), (-17, 18), (-13, 6)) { Wave = 1.5, Bevel = 5 },
            new Drape(OverBody, Hip, Gown, (2, -3), (9, -3), (15, 7), (19, 19), (13, 25), (5, 21), (2, 8)) { Wave = 1.5, Bevel = 5 },
            new Drape(OverBody, Hip, Gown, (-5, -4), (6, -4), (9, 6), (7, 16), (1, 21), (-6, 16), (-8, 6)) { Wave = 1.5, Bevel = 6, Bias = .1 },
            new Stamp(OverBody, Hip, -19, 20, Bloom),
            new Stamp(OverBody, Hip, 12, 21, Bloom),
            new Stamp(OverBody, Hip, -4, 19, Bloom),
            new Stamp(OverBody, Hip, -12, 24, "..n...n....\nnn.mnn.n.nn\n..n..m..n..") { Join = true, Decal = true },
            new Poly(OverBody, Body, Gown, (-9, -2), (-4, -5), (0, -2), (5, -5), (10, -2), (8, 5), (6, 10), (-5, 10), (-7, 5)) { Smooth = 1, Bevel = 4 },
            new Poly(OverBody, Body, Pallor, (-4, -6), (5, -6), (4, -3), (1, 2), (-3, -3)) { Bevel = 2, Edge = Edge.None },
            new Stamp(OverBody, Body, -6, 6, """
                .....r.s.....
                ......t......
                qrrsstgtssrrq
                .qqqrsgsrqqq.
                ......r......
                """),
            new Arm(Front, NearHand, Gown, (9, 0, 3.8), 2.8, 2.4, 8, -1) { Sleeve = Pallor },
            new Stamp(Front, NearHand, -2, -2, ".ccc.\nccddc\ncdcdc\nb.c.b") { Join = true },
        ],
    };
}
