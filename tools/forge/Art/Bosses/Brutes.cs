/*
 * Draws five heavy figures from data: colour ramps, pose strings and character pictures, joined
 * into one Titan each. Pictures turns the Titans into pictures through As, under fixed ids. All
 * five start from one set of moves, and four share one death, while the glacier replaces its
 * attack and its death. The order of the static fields matters: ramps and poses must stand above
 * the Titans that take them, since static initialisers run from top to bottom and a Titan built
 * too early would be given unset values.
 */
namespace Forge.Art;

/// <summary>Those whom one hears coming: a headsman, a troll, a furnace slave, a pack leader and a walking glacier.</summary>
sealed class Brutes : IArtwork
{
    /// <summary>
    /// The ids are written out here and do not follow from the field names: Gnarl becomes
    /// enemy.troll, and Warlord becomes enemy.gnoll_overseer. A new field name thus leaves the id
    /// alone, while a changed string changes it. The prefix belongs to the id too: boss for the
    /// furnace brute and the glacier, enemy for the other three. The body runs again on each read,
    /// calling As anew for all five, so keep the result rather than read it twice. A new Titan
    /// needs its own entry here to be among the pictures.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
        [.. Headsman.As("enemy.executioner"), .. Gnarl.As("enemy.troll"), .. FurnaceBrute.As("boss.furnace_brute"), .. Warlord.As("enemy.gnoll_overseer"), .. Glacier.As("boss.glacier_golem")];

    /// <summary>
    /// Each ramp is four hex colours from dark to light, as Flesh from 6c3c38 up to fcd0ac, and the
    /// pictures rely on that order. A Titan takes five ramps, and its letters go through them in
    /// fours: a to d for the first, e to h for the second, and so on to q to t for the fifth. So g
    /// is the third shade of Hood on the headsman, but of Moss on the troll. The # belongs to no
    /// ramp, and a dot is an empty cell. Trousers is in no constructor and has no letters; the legs
    /// name it directly.
    /// </summary>
    static readonly Ramp
        Flesh = new("6c3c38 a86c58 dc9c7c fcd0ac"), Hood = new("16141e 2a2836 484658 7c7a90"), Trousers = new("1e2030 343850 585e80 9098b8"), Blood = new("4c0c20 8c1c30 c83c3c f08070"),
        Troll = new("24403c 447060 74a47c b8d48c"), Moss = new("2c4420 54742c 8cac40 ccdc70"), Rock = new("3c3a4c 646478 9898a8 ccccd4"), Hide = new("402a24 6c4830 a07444 d0a870"),
        Seared = new("5c2420 9c4430 dc7848 ffc080"), Glow = new("a82c18 e87020 ffb840 fff4b0"),
        Mane = new("2c2024 584034 8c6c48 c4a070"), Gnoll = new("5c4430 947048 c8a468 f0d8a0"),
        Berg = new("4c6c9c 80a8d0 c0e0f4 ffffff"), Deep = new("20407c 3c74b8 70b8e8 d0f4ff");

    /// <summary>
    /// A bar parts one pose from the next: four in Idle, six in Run, two in Hit, five in Attack.
    /// The wave values of Idle and Run come round at 6, as 4 steps of 1.5 and 6 steps of 1, so
    /// another pose in either needs new spacing. In Attack the double bar parts three poses of
    /// drawing back from two of striking: lean falls from -1 to -2.5, then jumps to 3, where arc150
    /// stands. No pose of Idle or Run has open1. Four Titans use this set whole, so a change here
    /// moves them together.
    /// </summary>
    static readonly Moves blows = new(
        Idle: "wave0 w-62 | dip.5 ay.5 by.5 wave1.5 w-62 | dip1 hy.5 ay1 by1 wave3 w-61 | dip.5 hy.5 ay.5 by.5 wave4.5 w-62",
        Run: "step1 lean1 trail1 ax1 bx-1 wave0 w-56 | step2 dip1 lean1 trail1.5 wave1 w-56 | step3 y-.5 lean1 trail2 ax-1 wave2 w-58 | " +
            "step4 lean1 trail1 ax-1 wave3 w-56 | step5 dip1 lean1 trail1.5 wave4 w-56 | step6 y-.5 lean1 trail2 ax1 bx-1 wave5 w-58",
        Hit: "x-1.5 lean-1.5 trail-1 hx-1 hy-.5 ax-1 ay-3 bx-1 by-4 w-36 wave1 open1 | x-.5 lean-.5 by-1 w-54 wave2",
        Attack: "x-1 dip1 lean-1 by-3 bx-2 w-94 wave0 | x-1.5 lean-2 trail-1 back1 ax3 ay-7 bx-5 by-13 w-130 wave1 open1 | " +
            "x-1.5 lean-2.5 trail-1 back1 ax3 ay-8 bx-6 by-15 w-148 wave2 open1 || x2 lean3 trail2 dip2.5 ax3 bx2 by2 w18 arc150 wave3 open1 | " +
            "x1.5 lean2 dip2 bx1 by2 w28 wave4");

    /// <summary>
    /// The seven times and the seven poses belong together, so add or remove both at once. The time
    /// reaches the lambda as t. It is 0 for the first two poses, which gives the factors 1 and 1
    /// and leaves the body whole while it reels. At .55 Squash gets 1 - .3025 = .6975 and 1.11, and
    /// at the end .45 and 1.2, so the figure sinks and spreads. The poses go on meanwhile: dip
    /// grows to 3 and then stays, and the last two poses drop open1. Four Titans share this death.
    /// </summary>
    static readonly Death fall = new((c, t) => c.Squash(1 - t * .55, 1 + t * .2), [0, 0, .1, .3, .55, .85, 1],
        "x-1.5 lean-2 hx-1 hy-1 ay-5 by-6 w-30 wave1 open1 | x-.5 hy-.5 ay-4 by-3 w-50 wave2 open1 | dip2 lean1 hx1 hy1 by2 w-60 wave3 open1 | " +
        "dip2.5 lean1.5 hx1 hy1.5 by2 w20 open1 | dip3 lean2 hx1.5 hy2 by2 w30 open1 | dip3 lean2 hx2 hy2.5 by2 w30 | dip3 lean2 hx2 hy3 by2 w30");

    /// <summary>
    /// Tool lists pieces along the shaft by start, end, width at either end, and ramp: wood from
    /// -20 to 28, a leather grip about 0, an iron cap from 24 to 31. Blade is an outline along the
    /// same shaft, reaching 20 to one side and 8 to the other, so move it with the cap. In Parts
    /// the order counts within a layer: the body's marks follow the body, and Held comes before the
    /// near arm and hand, which so close over the shaft. Hip goes with the last number of the legs,
    /// here -17 with 7; change them together.
    /// </summary>
    public static readonly Titan Headsman = new(Flesh, Hood, Blood, Iron, Leather)
    {
        Finer = 1.7, Hip = -17, Chest = (0, -16), Neck = (2, 0), Far = (-16, 12), Near = (17, 8), Moves = blows, Death = fall,
        Tool = [new(-20, 28, 2.8, 2.8, Wood), new(-3, 4, 3.8, 3.8, Leather), new(24, 31, 4, 4, Iron)],
        Blade = [(20, 1), (19, 6), (13, 14), (17, 18), (23, 20), (29, 18), (34, 13), (28, 6), (27, 1), (27, -6), (23, -8), (20, -6)],
        Head = """
            ......ffggff......
            ....ffgghhggff....
            ...ffgghhhggggf...
            ..ffgghhhggggggf..
            ..fggghhggggggff..
            .ffggghggggggggff.
            .fgggggggggggggff.
            .fggg####gg####gf.
            .fgg#k#k#gg#k#k#f.
            .ffgg####gg####ff.
            .ffgggggggfggggff.
            .effggggggfgggffe.
            .effgggg####ggffe.
            ..effggggggggffe..
            ..eeffgggggfffee..
            .eeefffffffffeeee.
            eeffggffffffggffee
            ..eeffee..eeffee..
            """,
        Bite = """
            ......ffggff......
            ....ffgghhggff....
            ...ffgghhhggggf...
            ..ffgghhhggggggf..
            ..fggghhggggggff..
            .ffggghggggggggff.
            .fgg##ggggggg##ff.
            .fgg####gg####ggf.
            .fgg#l##kgk##l##f.
            .ffgg#k##g##k##ff.
            .ffggggggfgggggff.
            .effggg######gffe.
            .effgg##kjjk##ffe.
            ..effgg######ffe..
            ..eeffgggggfffee..
            .eeefffffffffeeee.
            eeffggffffffggffee
            ..eeffee..eeffee..
            """,
        Parts =
        [
            new Leg(OverArm, -1, Trousers, (-6, 0, 5), -8, 4.4, 3.6, 7) { Foot = "..rrs..\n.rssssr\nqrrrrrr\nqqqqqqq", Bias = -.25, Stride = 5, Lift = 4 },
            new Leg(OverArm, 1, Trousers, (6, 0, 5), 9, 4.4, 3.6, 7) { Foot = "..rst..\n.rsttsr\nqrrsssr\nqqqqqqq", Stride = 5, Lift = 4 },
            new Arm(OverArm, FarHand, Flesh, (-13, 0, 5.4), 4, 3.4, 8, 1) { Bias = -.15 },
            new Stamp(OverArm, FarHand, -4, -3, "qrssrq.\nrsssrrq\n.bccb..\nbcddcb.\nb#cb#cb\n.b.bb..") { Join = true },
            new Poly(OverBody, Body, Flesh, (-15, -2), (-10, -7), (11, -7), (16, -2), (13, 8), (9, 17), (-8, 17), (-12, 8)) { Smooth = 1, Bevel = 6 },
            new Stamp(OverBody, Body, -11, -3, """
                .......................
                ...b......b............
                ....bbbbbb.bbbbbb......
                ..........b......b.....
                ..j.......b............
                .jkj......b.........b..
                ..jkj..b..b..b.....b...
                ...jkj..b.b.b.....b....
                ....jkj...b......b.....
                .....j..b.b.b..........
                .......b..b..b.........
                """) { Join = true, Decal = true },
            new Stamp(OverBody, Hip, -11, -5, "qrsrrssrrttrrssrrssrq\nqqrqqrrqqssqqrrqqrrqq\n....j.....j...j......\n.....j....kj..j......\n..........j..........") ,
            new Drape(OverBody, Hip, Leather, (-9, -3), (10, -3), (10, 6), (5, 9), (0, 7), (-5, 10), (-10, 6)) { Wave = 1, Bevel = 2, Lag = .5 },
            new Held(Front),
            new Arm(Front, NearHand, Flesh, (15, 0, 5.8), 4.4, 3.6, 8, -1),
            new Stamp(Front, NearHand, -3, -4, ".qrssrq\nqrrsssr\n..bccb.\n.bcddcb\n.bc#cb#\n..b.bb.") { Edge = Edge.Ink },
        ],
    };

    /// <summary>
    /// The club is three wooden pieces whose widths meet at the joints, 7 at 12 and 13 at 26;
    /// change one and its neighbour too, or a step shows. The moss band follows the middle piece:
    /// at 20 the wood is 7 + 6 * 8 / 14 = 10.4 wide, which is the band's first width. Bite has 19
    /// rows against 17 in Head, since the jaw drops, while the first five rows are the same in
    /// both, so keep them alike. The moss patch in Front comes after the near arm, so that it lies
    /// over the shoulder.
    /// </summary>
    public static readonly Titan Gnarl = new(Troll, Moss, Rock, Hide, Bone)
    {
        Finer = 1.5, Hip = -14, Chest = (0, -17), Neck = (6, 5), Far = (-18, 15), Near = (20, 12), Moves = blows, Death = fall,
        Tool = [new(-7, 12, 5, 7, Wood), new(12, 26, 7, 13, Wood), new(26, 29, 13, 10, Wood), new(-3, 3, 6, 6, Leather), new(20, 22, 10.4, 11.4, Moss)],
        Head = """
            ......fgg.ff......
            ....ffghhgghgf....
            ...fghhgghhggff...
            ..bbfggffggfffcb..
            .bccbffbbffbbcccb.
            bbccccccccccccccbb
            cbbc####cc####ccbc
            cabcc#tt#c#tt#ccac
            .abccc##ccc##ccca.
            ..bccccddddcccccb.
            ..bcccddddddcccbb.
            .t#cccbdccdbccc#t.
            .st##########ss#ts
            .ss#st######st##s.
            ..abcs######scbba.
            ..aabbccccccbbaa..
            ....aaabbbbaaa....
            """,
        Bite = """
            ......fgg.ff......
            ....ffghhgghgf....
            ...fghhgghhggff...
            ..bbfggffggfffcb..
            .bccbffbbffbbcccb.
            bb##cccccccccc##bb
            cbb###ccccccc###bc
            cabc#tt#cc#tt#ccac
            .abcc##cccc##ccca.
            ..bccccddddcccccb.
            ..bccccdccdccccbb.
            .t#ss########ss#t.
            .st#s########s##ts
            .ss############ss.
            ..b###b####b###b..
            ..b#st######st#b..
            ..abcs######scba..
            ..aabbccccccbbaa..
            ....aaabbbbaaa....
            """,
        Parts =
        [
            new Poly(Behind, Body, Rock, (-20, 4), (-22, -6), (-16, -15), (-7, -16), (-2, -8), (-4, 4)) { Bevel = 4 },
            new Stamp(Behind, Body, -20, -14, "....fggf.....\n..fghhggf....\n.fgg..fggf...\n.f......f....\n....i........\n...ii........\n....ii.......") { Join = true, Decal = true },
            new Leg(OverArm, -1, Troll, (-8, 0, 6), -10, 5.4, 4.6, 6) { Foot = "..bccb..\n.bccccbb\nbcbccbcb\nt.tt.tt.", Bias = -.25, Stride = 5, Lift = 4 },
            new Leg(OverArm, 1, Troll, (7, 0, 6), 10, 5.4, 4.6, 6) { Foot = "..bccd..\n.bccddcb\nbcbccbcb\nt.tt.tt.", Stride = 5, Lift = 4 },
            new Arm(OverArm, FarHand, Troll, (-14, -2, 6), 4.8, 4.6, 9, 1) { Bias = -.15 },
            new Stamp(OverArm, FarHand, -5, -2, ".bccccb.\nbcddcccb\nbcccccbb\nb#cb#cb#\nt.tt.t.t") { Join = true },
            new Poly(OverBody, Body, Troll, (-18, 2), (-14, -8), (-3, -11), (9, -8), (17, -1), (17, 11), (10, 19), (-9, 19), (-17, 12)) { Smooth = 2, Bevel = 8 },
            new Stamp(OverBody, Body, -15, -9, """
                .....fgg.fgf...................
                ...fghhgghhggf.................
                ..fghgfggfghgff................
                ..fgf...f..fg..................
                ...f........f..................
                .......................b.......
                ...bb.................bb.......
                .....b..........b..............
                ...............................
                .........bb.........bb.........
                .......b....bbbbbbbb...........
                ...............................
                .................b.............
                """) { Join = true, Decal = true },
            new Stamp(OverBody, Hip, -14, -3, "mnoonnoonnoonnoonnoonnoonnom\n.mnnnoonnnssnnnnoonnnnnnnm..\n..mn.nnn.ns.nnn.nnno.nn.mn..\n...m..n...n..n...n.n..m.....") ,
            new Held(Front),
            new Arm(Front, NearHand, Troll, (15, -1, 6.4), 5.2, 5, 9, -1),
            new Stamp(Front, Body, 9, -8, "...fggf...\n.fghhggff.\nfggf.fgf..\n.f........") { Join = true, Decal = true },
            new Stamp(Front, NearHand, -4, -3, "..bccccb\n.bcddccb\n.bccccbb\n.bc#cb#b\n..b.bb.b") { Edge = Edge.Ink },
        ],
    };

    /// <summary>
    /// Glow is the third ramp, so the letters i to l are the fire. Between the bars of the belly
    /// they run i, j, l, l, k downward, brightest below the middle. Bite has the same 16 rows as
    /// Head: the jaw does not drop, but k and l take the place of # and h in the mouth's grate,
    /// which lights up. The hammer's head is three blocks, one within the other: iron 13 wide, Glow
    /// 8 and Ember 4. List the bigger before the smaller, or it covers them. The far hand's stamp
    /// has four more rows than the near one, for what dangles from it.
    /// </summary>
    public static readonly Titan FurnaceBrute = new(Seared, Iron, Glow, Leather, Bone)
    {
        Finer = 1.6, Hip = -12, Chest = (0, -15), Neck = (3, -4), Far = (-19, 13), Near = (21, 9), Moves = blows, Death = fall, Magic = Fire,
        Tool = [new(-8, 20, 4, 4, Iron), new(-3, 4, 5, 5, Leather), new(19, 31, 13, 13, Iron), new(21, 29, 8, 8, Glow), new(23, 27, 4, 4, Ember)],
        Head = """
            .....bcccccb.....
            ...bccddddccbb...
            ..bccddddccccbb..
            ..bcdddccccccbb..
            .bbcccccccccccbb.
            .bccb####cc###cb.
            .bcc##kl#c#kl#cb.
            .bbcc###ccc##ccb.
            .abcccccddccccba.
            ..fffffffffffff..
            ..fg#gg#gg#gg#f..
            ..fghhghhghhghf..
            ..ef#gg#gg#gg#e..
            ...effffffffffe..
            .effghhgghhgghffe
            ..eeffgffgffgfee.
            """,
        Bite = """
            .....bcccccb.....
            ...bccddddccbb...
            ..bccddddccccbb..
            ..bcdddccccccbb..
            .bb##ccccccc##bb.
            .bcc###ccc###ccb.
            .bcc#ll#c#ll#ccb.
            .bbcc##ccc##cccb.
            .abcccccddccccba.
            ..fffffffffffff..
            ..fgkggkggkggkf..
            ..fglhglhglhglf..
            ..efkggkggkggke..
            ...effffffffffe..
            .effghhgghhgghffe
            ..eeffgffgffgfee.
            """,
        Parts =
        [
            new Leg(OverArm, -1, Seared, (-8, 0, 6), -10, 5.4, 4.6, 5) { Foot = "..bccb..\n.bccccbb\nfgghhggf\neeeeeeee", Bias = -.25, Stride = 5, Lift = 3 },
            new Leg(OverArm, 1, Seared, (7, 0, 6), 10, 5.4, 4.6, 5) { Foot = "..bccd..\n.bccddcb\nfgghhggf\neeeeeeee", Stride = 5, Lift = 3 },
            new Arm(OverArm, FarHand, Seared, (-14, -5, 6.4), 5, 4.6, 9, 1) { Bias = -.15 },
            new Stamp(OverArm, FarHand, -5, -4, "effghgfe\nefghhgfe\n.bccccb.\nbcddcccb\nb#cb#cb#\n.b.bb.b.\n..g.....\n.gf.....\n..g.....\n.fg.....") { Join = true },
            new Poly(OverBody, Body, Seared, (-19, 1), (-16, -9), (-6, -12), (7, -12), (17, -9), (20, 1), (17, 12), (10, 17), (-9, 17), (-16, 12)) { Smooth = 2, Bevel = 8 },
            new Stamp(OverBody, Body, -16, -9, """
                .................................
                ..i............................i.
                ...j...........................j.
                ...kj.........................jk.
                ....j..........................j.
                ....i....b..........b...........i
                ..........bbb....bbb.............
                .............bbbb................
                .................................
                .......ffgffgffgffgffgf..........
                .....fg#i#i#i#i#i#i#i#gf.........
                .....gh#j#j#j#j#j#j#j#hg.........
                .....gh#l#l#l#l#l#l#l#hg.........
                .....gh#l#l#l#l#l#l#l#hg.........
                .....fg#k#k#k#k#k#k#k#gf.........
                ......fghhghhghhghhghgf..........
                ........ffffffffffffff...........
                """) { Join = true, Decal = true },
            new Stamp(OverBody, Hip, -14, 0, "mnnoonnnoonnnnoonnnoonnnoonm\n.mnnnnnnnnnoonnnnnnnnnnnnm..\n...mnnn.nnnnnnnn.nnnnnnm....\n.....mn..nnnnnn...nnm.......") ,
            new Held(Front),
            new Arm(Front, NearHand, Seared, (16, -5, 6.8), 5.2, 4.8, 9, -1),
            new Stamp(Front, NearHand, -4, -5, ".effghgfe\n.efghhgfe\n..bccccb.\n.bcddcccb\n.bc#cb#cb\n..b.bb.b.") { Edge = Edge.Ink },
        ],
    };

    /// <summary>
    /// Two wooden poles stand behind the back, each with the same skull. A skull's corner lies 5 or
    /// 6 to the left of its pole's tip and 11 above: tip (-17, -17) with (-23, -28), tip (-10, -21)
    /// with (-15, -32). Move both together. The mace's iron joins end to end from 13 to 26, then
    /// pieces 12, 15 and 17 wide, each shorter than the last, step up to a thick middle. Bite has
    /// 21 rows against 18, for the dropped jaw. The iron ball in Front follows the near arm, whose
    /// shoulder it covers. The longest legs, 9, go with the highest Hip, -18.
    /// </summary>
    public static readonly Titan Warlord = new(Gnoll, Mane, Bone, Iron, Blood)
    {
        Finer = 1.8, Hip = -18, Chest = (0, -17), Neck = (8, -4), Far = (-17, 14), Near = (20, 11), Moves = blows, Death = fall,
        Tool = [new(-6, 14, 3.4, 3.4, Wood), new(-3, 3, 4.6, 4.6, Leather), new(13, 17, 5, 5, Iron), new(17, 20, 2, 2, Iron), new(20, 23, 4, 4, Iron), new(23, 26, 2, 2, Iron),
            new(26, 38, 12, 12, Iron), new(28, 36, 15, 15, Iron), new(30, 34, 17, 17, Iron)],
        Head = """
            ...ef......eff..........
            ..efgf....efggf.........
            ..efggf..effggf.........
            ..effggffffggffbb.......
            .effgggffgggfbccccb.....
            .efgggffgggbccdddccb....
            effgggfffbccddddcccb....
            efgggffbccc###dddcccbb..
            efggfffbcc##op##ddcccccb
            effgffbccccc###cccccc##c
            efggffbcbbccccccccccc#b#
            effggfbbccbcccccccccccb.
            .efggfbbbccccccccccccb..
            .effgffbb###l##l#l##l...
            ..effgfbbcl######l###...
            ...effffbbccl##l###l....
            ....efffabbbccccccb.....
            ......eefaabbbbbb.......
            """,
        Bite = """
            ...ef......eff..........
            ..efgf....efggf.........
            ..efggf..effggf.........
            ..effggffffggffbb.......
            .effgggffgggfbccccb.....
            .efgggffgggbccdddccb....
            effgggfffbccddddcccb....
            efgggffbcc####dddcccbb..
            efggfffbccc#pp##ddcccccb
            effgffbccccc###cccccc##c
            efggffbcbbccccccccccc#b#
            effggfbbccbccccccccccbb.
            .efggfbbbcc#l#l##l#ll...
            .effgffbb####l####l#l...
            ..effgfbb###rr######....
            ...effffb##rssr##.......
            ...eeffffb#rsssr##l.....
            ....effffbl##ss##l#b....
            .....effabbccl##lccb....
            .......eaabbccccccb.....
            ..........aabbbb........
            """,
        Parts =
        [
            new Limb(Behind, Body, Wood, (-9, 2, 1.4), (-17, -17, 1.2)),
            new Limb(Behind, Body, Wood, (-6, 2, 1.4), (-10, -21, 1.2)),
            new Stamp(Behind, Body, -23, -28, "..jkkj....\n.jkllkkj..\njkllllkkj.\nkl##l##kj.\nk###l##kj.\njkkk#kkji.\n.jkkkkji..\n.i#k#k#i..\n..ijkji...") ,
            new Stamp(Behind, Body, -15, -32, "..jkkj....\n.jkllkkj..\njkllllkkj.\nkl##l##kj.\nk###l##kj.\njkkk#kkji.\n.jkkkkji..\n.i#k#k#i..\n..ijkji...") ,
            new Leg(OverArm, -1, Gnoll, (-7, 0, 5.4), -9, 4.4, 3.2, 9) { Foot = "..bccb..\n.bcccccb\nbcbccbcb\nl.ll.ll.", Bias = -.3, Stride = 6, Lift = 4, Bend = -1 },
            new Leg(OverArm, 1, Gnoll, (7, 0, 5.4), 9, 4.4, 3.2, 9) { Foot = "..bccd..\n.bccddcb\nbcbccbcb\nl.ll.ll.", Bias = -.1, Stride = 6, Lift = 4 },
            new Arm(OverArm, FarHand, Gnoll, (-13, -1, 5.6), 4.2, 3.6, 9, 1) { Bias = -.2 },
            new Stamp(OverArm, FarHand, -5, -4, ".mnoonm.\nmnoppoom\n.bccccb.\nbccccccb\nl#lb#lb#\nl.ll.l.l") { Join = true },
            new Poly(OverBody, Body, Gnoll, (-16, 0), (-12, -9), (0, -11), (13, -7), (17, 1), (14, 11), (9, 19), (-8, 19), (-13, 11)) { Smooth = 2, Bevel = 7, Bias = -.05 },
            new Poly(OverBody, Body, Mane, (-17, 3), (-14, -9), (-4, -14), (8, -12), (12, -5), (4, -6), (1, 1), (-4, -4), (-8, 5), (-11, -1)) { Bevel = 3 },
            new Stamp(OverBody, Body, -10, 1, """
                ................a......
                ...a.........a.........
                ....aa..a.........a....
                ......aa........aa.....
                ..a............aa......
                ...a....a...a..........
                .........aaa......a....
                ..............a........
                .....a...........a.....
                """) { Join = true, Decal = true },
            new Ball(OverBody, Body, Iron, -14, -2, 6.6, 6) { Bias = -.1 },
            new Stamp(OverBody, Hip, -13, -4, "fggmnnopnnoppnonnnonnmggf\n.fggffnnffjkkjffnnfgggff.\n..fgf.ff.fk#k#gf.ff.fgf..\n...f..f...jkkjf...f..f...\n...........j.j...........") ,
            new Held(Front),
            new Arm(Front, NearHand, Gnoll, (15, 1, 5.8), 4.4, 3.8, 9, -1),
            new Ball(Front, Body, Iron, 15, 2, 5.6, 5),
            new Stamp(Front, Body, 11, 0, "....l...\n.l.....l\n........\n...l....") { Join = true, Decal = true },
            new Stamp(Front, NearHand, -4, -4, ".mnoonm.\nmnoppoom\n.bccccb.\nbcddcccb\nb#lb#lb#\nl.ll.l.l") { Edge = Edge.Ink },
        ],
    };

    /// <summary>
    /// The one Titan here without Tool and Held: it strikes with both fists, so its own Attack has
    /// no w values. The with expression keeps Idle, Run and Hit from blows, and a change there
    /// reaches the glacier too. Its death has seven times as well, matched by two written poses and
    /// a Hold of 5. Burst gets 0 for the first two, so the body is whole while it reels, and .04 on
    /// the third. The letters stay within a to h, which are Berg and Deep. Polys form the hands, so
    /// the near hand's marks must follow its Poly.
    /// </summary>
    public static readonly Titan Glacier = new(Berg, Deep, Rock, Snow, Ice)
    {
        Finer = 1.5, Hip = -10, Chest = (0, -12), Neck = (2, -4), Far = (-18, 9), Near = (19, 8), Magic = Ice,
        Moves = blows with { Attack = "x-1 y.5 dip1 ax2 ay-3 bx-2 by-3 wave0 | x-1.5 lean-2 dip-1 ax5 ay-14 bx-5 by-15 back1 wave1 open1 | " +
            "x-1.5 lean-2.5 dip-1.5 ax6 ay-16 bx-6 by-17 back1 wave2 open1 || x2 lean3 dip2.5 ax6 ay3 bx2 by3 wave3 open1 | x1 lean2 dip1.5 ax3 ay2 bx1 by2 wave4" },
        Death = new((c, t) => c.Burst(t, 7), [0, 0, .04, .16, .4, .7, 1], "x-1.5 lean-2 hx-1 hy-1 ay-5 by-6 wave1 open1 | x-.5 ay-2 by-2 wave2 open1 | " +
            Pose.Hold(5, "dip1 hx.5 hy.5 wave3 open1")),
        Head = """
            ...d...d....d....
            ..cdd.cdd..cdd...
            ..bcddbcddccddc..
            .bbccddddddcccbb.
            .bccdddddccccccb.
            .bcc####cc####cb.
            .bbc#hg##c#hg#cb.
            .abcc##cccc##cba.
            ..bcccccccccccb..
            ..abc##c##c##ba..
            ...aabbcccbbaa...
            """,
        Bite = """
            ...d...d....d....
            ..cdd.cdd..cdd...
            ..bcddbcddccddc..
            .bb##ddddddc##bb.
            .bcc###ccc###ccb.
            .bcc#hh##c#hh#cb.
            .bbcc##ccc##cccb.
            .abccccccccccccb.
            ..bc#########cb..
            ..ab#fgghhgg#ba..
            ..aa##f##g##baa..
            ...aabbbbbbbaa...
            """,
        Parts =
        [
            new Poly(Behind, Body, Deep, (-15, -4), (-19, -18), (-11, -11), (-8, -24), (-2, -12), (-3, 0)) { Bevel = 3 },
            new Poly(Behind, Body, Deep, (4, -5), (9, -19), (12, -10), (19, -16), (17, -2)) { Bevel = 3, Bias = -.1 },
            new Leg(OverArm, -1, Berg, (-7, 0, 5.4), -9, 5.4, 5.4, 4) { Foot = ".bcccccb.\nbccddcccb\nabcccccba\naabbbbbaa", Bias = -.3, Stride = 4, Lift = 3 },
            new Leg(OverArm, 1, Berg, (7, 0, 5.4), 9, 5.4, 5.4, 4) { Foot = ".bccddcb.\nbccdddccb\nabcccccba\naabbbbbaa", Bias = -.1, Stride = 4, Lift = 3 },
            new Arm(OverArm, FarHand, Berg, (-13, -3, 5), 4.6, 5, 7, 1) { Bias = -.2 },
            new Poly(OverArm, FarHand, Berg, (-7, -4), (-2, -7), (5, -5), (7, 1), (5, 7), (-4, 8), (-8, 3)) { Bevel = 3, Bias = -.1 },
            new Poly(OverBody, Body, Berg, (-16, -4), (-11, -11), (-1, -9), (10, -12), (17, -5), (15, 6), (9, 13), (-8, 13), (-14, 7)) { Bevel = 6 },
            new Stamp(OverBody, Body, -13, -9, """
                ...d.......................
                ..ddd..........f...........
                .ddd...f......fg......d....
                ..d....gf.....g......dd....
                ........g....fg.......d....
                ........gf..fghf...........
                .........gffghhgf..........
                .........fghhhhhgff........
                ........fghhhhhhhggf.......
                .......fg.ghhhhhg..gf......
                ......fg...ghhhg....f......
                ......f....fghg.....g......
                ...........fg.gf...........
                ..d........f...g.......d...
                .dd............f......dd...
                ..d....................d...
                """) { Join = true, Decal = true },
            new Arm(Front, NearHand, Berg, (15, -3, 5.4), 4.8, 5.2, 7, -1),
            new Poly(Front, NearHand, Berg, (-7, -5), (0, -8), (6, -5), (8, 2), (5, 8), (-4, 8), (-8, 3)) { Bevel = 3 },
            new Stamp(Front, NearHand, -5, -4, "...d.......\n..ddd...f..\n.ddd...fg..\n..d...fgg..\n......gf...\n.....fg....") { Join = true, Decal = true },
        ],
    };
}
