/*
 * Sets up a floating creature of pale flame with a starry sky showing inside it, as one static
 * Titan made from ramps, poses, two heads and a list of parts. The flame shapes are laid first,
 * sky shapes are set into them, and the starlight follows, so the order of the parts makes the
 * picture. Pictures only hands out what the Titan produces from this. Eater reads the ramps while
 * it is initialised and therefore has to come after them in the text.
 */
namespace Forge.Art;

/// <summary>The Star-Eater: a pale fire with the night sky that it has swallowed inside.</summary>
sealed class StarEater : IArtwork
{
    /// <summary>
    /// Reading this calls As afresh on the single shared Eater; the key passed here is the place to
    /// change the name its pictures go by.
    /// </summary>
    public IEnumerable<Picture> Pictures => Eater.As("boss.ll_star_eater");

    /// <summary>
    /// This Gold hides the shared one that RoseQueen uses without declaring it, so editing it
    /// leaves her necklace alone. Star does several jobs: the glints in the eyes, the tips of the
    /// flames, the Magic, the starlight and the colour of the death fade. Sky runs from nearly
    /// black upwards, and its first two shades are dark enough to set off the stars.
    /// </summary>
    static readonly Ramp
        Fire = new("3c4c98 6c8cdc b0d0fc f4fcff"), Sky = new("0e0a2c 1a1448 2c2470 4a3c9c"), Star = new("5880d0 a0c8ff e4f4ff ffffff"),
        Gold = new("8c6428 d8a840 ffe088 fffbe0");

    /// <summary>
    /// Hip and Chest put the body 72 above the ground, and the longest flame point hangs 66 below
    /// it, so the figure hovers about 6 clear. Each sky drape shares the Wave of the flame around
    /// it, 5 behind and 4 in front, so that it sways along and stays inside. Starlight comes after
    /// the sky drapes, which would otherwise cover it. Attack has two poses before the double bar
    /// and three after, lunging from x-3 to x5. Bite is 25 rows against Head's 22, and its eyes
    /// start at row 8 instead of 11 to make room for the mouth.
    /// </summary>
    public static readonly Titan Eater = new(Fire, Sky, Star, Gold)
    {
        Finer = 2.1, Hip = -48, Chest = (2, -24), Neck = (5, 2), Far = (20, 24), Near = (38, 14), Magic = Star,
        Moves = new(
            Idle: "wave0 | wave1 y-1 ay-1 | wave2 y-2 hy1 ay-1 by-1 | wave3 y-2 hy1 by-1 | wave4 y-1 | wave5",
            Run: "wave0 lean3 trail4 ax1 bx2 | wave1 y-1 lean3 trail5 ax1 bx2 ay-1 | wave2 y-2 lean3 trail6 ax1 bx2 ay-1 by-1 | " +
                "wave3 y-2 lean3 trail6 ax1 bx2 by-1 | wave4 y-1 lean3 trail5 ax1 bx2 | wave5 lean3 trail4 ax1 bx2",
            Hit: "wave1 x-3 lean-3 trail-3 hy-1 ax-4 ay-6 bx-5 by-8 open1 | wave3 x-1 lean-1 ax-1 ay-2 bx-2 by-3",
            Attack: "wave0 x-2 lean-2 trail-2 ax-4 ay-16 bx-5 by-19 | wave1 x-3 y-1 lean-3 trail-2 hx-1 hy-1 ax-3 ay-26 bx1 by-30 open1 || " +
                "wave2 x5 lean6 trail7 hx1 hy1 ax6 bx7 by2 open1 | wave3 x6 lean5 trail6 hx1 hy2 ax4 ay5 bx5 by8 open1 | " +
                "wave4 x2 lean2 trail2 ay2 by3"),
        Death = new((c, t) => c.PassInto(Star, t), [0, 0, 0, .2, .4, .6, .8],
            "wave1 x-2 lean-3 hx-1 hy-2 ax-8 ay-14 bx-8 by-16 open1 | wave2 x-2 y-1 lean-3 hx-1 hy-3 ax-9 ay-17 bx-7 by-19 open1 | " +
            "wave3 y1 hy1 ay-4 by-4 open1 | " + Pose.Hold(4, "wave4 y1 hy1 ay-3 by-3 open1")),
        Head = """
            ...........l............
            ..l........kl.....l.....
            ..kl..l...lkl....kl..l..
            ...kl.kl..lkkl..lkl.lk..
            ....kkdkl.dkkd.lkkdkk...
            .....dddcdddddddddddd...
            ....cdddddddddddddddcc..
            ...ccdddddddddddddddcc..
            ...cdddddddddddddddddcb.
            ...cddddddddddddddddddb.
            ...cdd#####ddddd####dcb.
            ...cdd######ddd#####dcb.
            ...ccd##ff###d##ff##dcb.
            ...bcd##fkf##d##fkf#dcb.
            ....bcd##ff#ddd#ff##cb..
            ....bccd####ddd####dcb..
            .....bcddddddddddddcb...
            .....bccdddfffffddccb...
            ......bccdfffffffdcb....
            .......bccddfffddcb.....
            ........bbccdddcbb......
            ..........bbbbbb........
            """,
        Bite = """
            ...........l............
            ..l........kl.....l.....
            ..kl..l...lkl....kl..l..
            ...kl.kl..lkkl..lkl.lk..
            ....kkdkl.dkkd.lkkdkk...
            .....dddcdddddddddddd...
            ....cdddddddddddddddcc..
            ...ccdd###ddddddd###cc..
            ...cdd#####ddddd#####cb.
            ...cdd##kk##ddd##kk##db.
            ...cdd##kl##ddd##lk##cb.
            ...cddd####ddddd####dcb.
            ...ccdddddddddddddddddb.
            ...bcddd#########dddcb..
            ...bcdd###f###f###ddcb..
            ....cdd#f#####l##f#dcb..
            ....cd###l##kl###f##db..
            ....cd##f###lk##l###db..
            ....cdd###f####f##k#cb..
            ....bcd##l###f####f#cb..
            .....cdd##f####l###db...
            .....bcdd####f####dcb...
            ......bcdd#######dcb....
            .......bbccdddddcbb.....
            .........bbbbbbbb.......
            """,
        Parts =
        [
            new Drape(Behind, Body, Fire, (0, -20), (16, -20), (25, 0), (20, 28), (17, 56), (9, 48), (2, 62), (-6, 50), (-14, 64), (-22, 52), (-30, 60),
                (-37, 46), (-50, 50), (-34, 20), (-14, -8)) { Lag = 1, Wave = 5, Bevel = 9, Bias = -.25 },
            new Drape(Behind, Body, Sky, (2, -10), (10, -10), (14, 26), (6, 44), (-4, 44), (-14, 54), (-22, 46), (-36, 44), (-24, 18)) { Wave = 5, Flat = 1, Join = true },
            new Arm(OverArm, FarHand, Fire, (-5, 6, 4), 3.4, 2.6, 16, 1) { Bias = -.2 },
            new Stamp(OverArm, FarHand, -2, -2, "..ccc.....\n.cdddkl...\ncdddkkkkl.\n.cdk.kl...\n..kk..kkl.\n..kl...kl.\n...kl.....\n...kl.....") { Edge = Edge.None },
            new Drape(OverBody, Body, Fire, (-11, 0), (10, 0), (8, 18), (16, 38), (22, 60), (14, 52), (10, 66), (2, 54), (-6, 66), (-12, 54), (-20, 62),
                (-15, 38), (-7, 18)) { Wave = 4, Bevel = 8 },
            new Drape(OverBody, Body, Sky, (-5, 12), (4, 12), (3, 24), (10, 42), (13, 54), (8, 48), (3, 58), (-2, 50), (-7, 58), (-9, 50), (-14, 54),
                (-9, 36), (-3, 24)) { Wave = 4, Flat = 1, Join = true },
            new Drape(OverBody, Body, Sky, (-2, 16), (2, 16), (1, 28), (6, 44), (0, 52), (-6, 48), (-6, 36), (-1, 26)) { Wave = 4, Flat = 0, Join = true },
            new Starlight(OverBody, Sky, Star),
            new Arm(Front, NearHand, Fire, (10, 6, 4.4), 3.6, 2.8, 17, 1),
            new Stamp(Front, NearHand, -2, -3, "..cccc.....\n.cdddddkl..\ncddddkkkkl.\ncdddk......\n.cdkkkl....\n..kk..kkl..\n..kkl..kl..\n...kl......\n...kl......") { Edge = Edge.None },
        ],
    };
}
