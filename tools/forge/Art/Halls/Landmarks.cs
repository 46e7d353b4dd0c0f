/*
 * Makes one wall picture for each place in the list. Pictures pairs a place with a drawing method,
 * and Of wraps the two into a named picture whose callback makes a canvas, hands it to that method
 * with the place's kit and returns it. The methods share nothing but the constants, sides and the
 * character charts at the end, so one can be changed without touching another. Within a method the
 * order of calls matters, since later shapes cover earlier ones.
 */
namespace Forge.Art;

/// <summary>
/// What stands in the middle of the north wall of some rooms, by which they are told from the next: one for each place. None of it may look
/// like a way out. The lower edge is the foot of the wall, and more than the lowest 32 rows are seldom seen.
/// </summary>
sealed class Landmarks : IArtwork
{
    /// <summary>
    /// Many drawings use literal coordinates made for 80 by 40, so changing these constants alone
    /// would not scale them. Shapes often end at y 41 or 42, beyond the last row, 39, so that their
    /// feet run off the edge.
    /// </summary>
    const int Width = 80, Height = 40, Middle = Width / 2;

    /// <summary>
    /// Signs for mirroring: a distance from Middle is multiplied by one of these, so that a single
    /// line of code draws both halves.
    /// </summary>
    static readonly int[] sides = [-1, 1];

    /// <summary>
    /// The list is built anew at each read. A new place needs an entry here as well as a drawing
    /// method.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        Of(new SunkenCrypts(), Ossuary), Of(new PlagueSewers(), Cistern), Of(new BlightedWood(), HollowTrees), Of(new Frostbarrow(), FrozenGiant),
        Of(new Cinderdeep(), Crucible), Of(new FallenCitadel(), Tapestry), Of(new HollowCrown(), BrokenCrown), Of(new DrownedMire(), StrandedBoat),
        Of(new SunlessCathedral(), Organ), Of(new ObsidianReach(), DragonSkull), Of(new CrimsonGarden(), RoseArch), Of(new SunscorchedWastes(), Colossi),
        Of(new Stormspire(), Clock), Of(new AbyssalTrench(), DivingBell), Of(new AshenNecropolis(), FallenBell),
    ];

    /// <summary>
    /// The name comes from the place's key, so two entries for one place would claim the same name.
    /// </summary>
    static Picture Of(Place place, Action<Canvas, Kit> draw) => Flat(place.Key + ".landmark", () =>
    {
        var canvas = new Canvas(Width, Height);
        draw(canvas, place.Kit);
        return canvas;
    });

    /// <summary>An opening in the wall with a frame of its stone.</summary>
    static Canvas Arch(Canvas c, Kit kit, int half, int top, Rgba dark)
    {
        (double, double)[] Outline(double by) =>
            [(Middle - half - by, 41), (Middle - half - by, top + 9), (Middle - half * 0.6 - by * 0.7, top + 2 - by * 0.7), (Middle, top - by), (Middle + half * 0.6 + by * 0.7, top + 2 - by * 0.7), (Middle + half + by, top + 9), (Middle + half + by, 41)];
        // The frame is the same outline grown by 4. With half 20 and top 7 its feet stand at 16
        // and 64 and its tip at 3, around an opening from 20 to 60 with its tip at 7.
        c.Part(Night, part => part.Plate(kit.Wall, 2.4, 1, Outline(4)));
        // The opening is drawn on a canvas of its own so that its stone can be turned into one
        // flat dark without recolouring the frame.
        var hole = new Canvas(Width, Height).Plate(kit.Wall, 0, 0, Outline(0));
        return c.Draw(hole.Map(_ => dark), 0, 0);
    }

    static void Ossuary(Canvas c, Kit kit)
    {
        Arch(c, kit, 28, 5, Bone[1]);
        // Rows are stacked upwards from y 35. The steps of 7 and 6 leave one pixel between skulls
        // of 6 by 5, and odd rows shift by 3, half a skull, like bricks.
        for (int row = 0; row < 5; row++)
            for (int i = 0; i < 9; i++)
            {
                int x = 10 + i * 7 - row % 2 * 3, y = 35 - row * 6;
                // Compares the skull's centre with a limit that shrinks with the square of the
                // row, to keep the pile under the arch: row 0 allows 27 and keeps seven of the
                // nine, row 4 allows 15 and keeps four.
                if (Math.Abs(x + 3 - Middle) < 27 - row * row * 0.75) c.Text(x, y, Skull, [Bone]);
            }
        c.Part(Night, part => part.Plate(Bone, 3, 1, (31, 33), (29, 22), (33, 14), (40, 12), (47, 14), (51, 22), (49, 33), (45, 41), (35, 41)));
        foreach (int side in sides) c.Part(Bone[2], part => part.Ball(Soot, Middle + side * 5, 26, 3, 3.4, -3));
        c.Rect(39, 31, 2, 3, Night).Rect(35, 36, 10, 1, Night);
        for (int x = 36; x < 45; x += 2) c.Rect(x, 36, 1, 3, Night);
    }

    static void Cistern(Canvas c, Kit kit)
    {
        Arch(c, kit, 27, 4, Soot[1]);
        // The tops of the bars follow the arch: 5 near the middle, about 11.8 at x 17.
        for (int x = 17; x < 64; x += 7) c.Part(Night, part => part.Tube(Rust, 0, (x, 5 + Math.Abs(x - Middle) / 3.4, 1.2), (x, 40, 1.2)));
        c.Part(Night, part => part.Tube(Rust, 1, (14, 21, 1.3), (66, 21, 1.3)));
        // The slime starts no lower than y 32 and is 12 rows deep, so it reaches the bottom
        // whatever the noise gives. The kit of the place paired with this method must have Slime,
        // or the indexing throws.
        for (int x = 13; x < 67; x++) c.Rect(x, 32 - (int)(3 * Noise.Smooth(x, 1, 7, 3)), 1, 12, kit.Slime![x % 9 == 4 ? 6 : 4]);
        foreach (int side in sides) c.Ball(Toxic, Middle + side * 9, 28, 1.8, 1.6, 2);
    }

    static void HollowTrees(Canvas c, Kit kit)
    {
        foreach (int side in sides)
        {
            double X(double aside) => Middle + side * aside;
            // Both trunks end at X(0), which is the same point for either side, so the two trees
            // close into an arch from which the lantern hangs.
            c.Part(Night, part => part.Tube(kit.Wall, 0, (X(28), 42, 7), (X(25), 22, 5), (X(14), 9, 4), (X(0), 5, 3)));
            c.Part(Night, part => part.Tube(kit.Wall, 0, (X(25), 24, 3), (X(36), 12, 2)));
            foreach (var (aside, y) in new[] { (34, 11), (26, 6), (13, 4) }) c.Clump(Leaf, (int)X(aside), y, 4);
        }
        c.Part(Night, part => part.Tube(Wood, 0, (Middle, 6, 0.8), (Middle, 18, 0.8)).Block(Iron, Middle - 4, 18, 9, 1, 2).Block(Iron, Middle - 4, 30, 9, 1, 2));
        // The iron plates cover nine pixels, 36 to 44, so the extra half centres the flame between
        // them.
        c.Ball(Fire, Middle + 0.5, 25.5, 4, 4.6, 1);
        for (int i = 0; i < 5; i++) c.Ball(Toxic, 22 + i * 9, 36 + i % 2 * 2, 1.6, 1.3, 1);
    }

    static void FrozenGiant(Canvas c, Kit kit)
    {
        // The ice goes down first, as the ground for the giant; the cracks and the snow follow him
        // so that they lie over his body.
        c.Part(Night, part => part.Plate(Frost, 6, -1, (6, 41), (9, 18), (20, 6), (38, 1), (58, 4), (70, 16), (74, 41)));
        c.Part(Frost[2], part => part.Ball(kit.Wall, Middle, 13, 8, 8, -2).Plate(kit.Wall, 5, -2, (21, 41), (23, 24), (33, 19), (47, 19), (57, 24), (59, 41)));
        c.Part(Frost[2], part => part.Tube(Bone, -1, (31, 11, 2.4), (24, 7, 1.8), (22, 2, 1)).Tube(Bone, -1, (49, 11, 2.4), (56, 7, 1.8), (58, 2, 1)));
        c.Rect(36, 13, 3, 2, Glass[6]).Rect(42, 13, 3, 2, Glass[6]);
        // Whole-number division moves a crack one pixel right for every two down: the first runs
        // from 14, 20 to 19, 31. An alpha of 170 lets about a third of what lies beneath show
        // through.
        foreach (var (x, y, length) in new[] { (14, 20, 12), (24, 9, 9), (62, 14, 14), (50, 30, 8), (33, 33, 6) })
            for (int i = 0; i < length; i++) c.Blend(x + i / 2, y + i, Frost[6] with { A = 170 });
        c.Cover(Snow, 2);
    }

    static void Crucible(Canvas c, Kit kit)
    {
        foreach (int side in sides) c.Part(Night, part => part.Tube(Iron, 0, (Middle + side * 30, 0, 2), (Middle + side * 26, 17, 2)));
        c.Part(Night, part => part.Plate(Iron, 5, -1, (12, 14), (68, 14), (62, 36), (50, 42), (30, 42), (18, 36)));
        // The melt is 26 to each side where the rim is 28, which leaves a lip of iron around it.
        c.Part(Night, part => part.Ball(Fire, Middle, 14, 26, 5, 1)).Ball(Fire, Middle - 6, 13, 9, 2, 4);
        // The spill starts inside the rim, at x 62, and is drawn after the vessel so that it runs
        // over the edge.
        c.Part(Fire[1], part => part.Tube(Fire, 1, (62, 15, 3), (66, 24, 2.6), (66, 42, 3.6)));
        for (int x = 22; x < 60; x += 9) c.Rect(x, 27, 2, 2, Iron[6]).Rect(x, 29, 2, 1, Iron[1]);
    }

    static void Tapestry(Canvas c, Kit kit)
    {
        c.Part(Night, part => part.Tube(Gold, 0, (3, 5, 1.6), (77, 5, 1.6)));
        c.Part(Night, part => part.Plate(Blue, 0, -2, (7, 7), (73, 7), (73, 34), (66, 38), (58, 35), (49, 40), (40, 36), (30, 39), (22, 35), (14, 39), (7, 34)));
        // Two pixels of the lighter gold alternate with two of the darker, as in a woven border.
        // The rows 9 and 31 bound the figures: Rider, 13 rows from y 13, ends on 25.
        for (int x = 9; x < 72; x++) c.Rect(x, 9, 1, 1, Gold[x % 4 < 2 ? 5 : 3]).Rect(x, 31, 1, 1, Gold[x % 4 < 2 ? 5 : 3]);
        c.Text(17, 13, Rider, [White, Gold, Red]).Text(49, 12, Tower, [kit.Wall, Gold]);
    }

    static void BrokenCrown(Canvas c, Kit kit)
    {
        // Each entry gives the foot, the lean and the height of a spike, whose tip is at y - high.
        // The middle one reaches 28 - 32 = -4, so its point is cut off by the top edge.
        foreach (var (x, y, lean, high) in new[] { (12, 34, -5, 18), (26, 30, -2, 26), (Middle, 28, 0, 32), (54, 30, 2, 26), (68, 34, 5, 18) })
            c.Part(Night, part => part.Plate(Gold, 3, 0, (x - 6, y), (x + lean - 2, y - high * 0.7), (x + lean, y - high), (x + lean + 3, y - high * 0.7), (x + 6, y)))
                .Part(Night, part => part.Ball(Violet, x, y - 6, 2.6, 3, 1));
        // The band comes after the spikes to cover their feet. Its two pieces keep a jagged gap of
        // 6 to 7 pixels between them, which is the break in the crown.
        c.Part(Night, part => part.Plate(Gold, 3, -1, (4, 33), (22, 30), (37, 29), (33, 34), (38, 40), (22, 41), (6, 41)).Plate(Gold, 3, -1, (43, 29), (58, 30), (76, 33), (74, 41), (58, 41), (44, 40), (40, 34)));
    }

    static void StrandedBoat(Canvas c, Kit kit)
    {
        // Mast and sail precede the hull, whose planks then hide the foot of the mast at y 30.
        c.Part(Night, part => part.Tube(Wood, 0, (Middle + 4, 0, 1.6), (Middle, 30, 2))).Part(Night, part => part.Plate(Linen, 3, -2, (46, 3), (64, 15), (58, 24), (44, 22)));
        // Each plank sits 5 to 6 lower and 4 further in at both ends than the last, so the hull
        // narrows towards the keel.
        for (int plank = 0; plank < 3; plank++)
            c.Part(Night, part => part.Plate(Wood, 2, 1 - plank, (4 + plank * 4, 21 + plank * 6), (22, 25 + plank * 5), (58, 25 + plank * 5), (77 - plank * 4, 19 + plank * 6), (71 - plank * 4, 30 + plank * 5), (10 + plank * 4, 31 + plank * 5)));
        c.Part(Night, part => part.Ball(Soot, 30, 32, 5, 4, -3)).Text(6, 36, Weed, [Moss]).Text(58, 35, Weed, [Moss]);
        c.Part(Night, part => part.Ball(Fire, 73, 13, 2.6, 3, 1)).Rect(72, 16, 2, 5, Iron[3]);
    }

    static void Organ(Canvas c, Kit kit)
    {
        for (int i = 0; i < 13; i++)
        {
            // Pipe 6 of the 13 stands at x 40 and is the tallest, with its top at 1; the outermost
            // start at 13. Odd pipes are one shorter than the slope alone would make them, so 5
            // and 7 start at 4.
            int x = 4 + i * 6, top = 1 + Math.Abs(6 - i) * 2 + i % 2;
            c.Part(Night, part => part.Tube(Gold, i % 2 - 1, (x, top, 2.2), (x, 33, 2.2))).Rect(x - 1, 25, 3, 3, Night).Rect(x - 1, 28, 3, 1, Gold[6]);
        }
        // The case starts at y 31 and covers the feet of the pipes, which reach 33, so it has to
        // come after them.
        c.Part(Night, part => part.Block(Wood, 1, 31, 78, 2, 8)).Part(Night, part => part.Block(Bone, 25, 33, 30, 2, 2));
        for (int x = 27; x < 54; x += 3) c.Rect(x, 33, 1, 2, Night);
    }

    static void DragonSkull(Canvas c, Kit kit)
    {
        // Horns are drawn before the skull so that its plate covers their roots.
        foreach (int side in sides)
        {
            double X(double aside) => Middle + side * aside;
            c.Part(Night, part => part.Tube(Bone, -1, (X(12), 12, 4), (X(26), 8, 3.4), (X(36), 1, 1.4)));
            c.Part(Night, part => part.Tube(Bone, -2, (X(15), 20, 3), (X(30), 20, 2.4), (X(38), 13, 1)));
        }
        c.Part(Night, part => part.Plate(Bone, 5, 0, (20, 14), (30, 5), (50, 5), (60, 14), (57, 25), (51, 39), (29, 39), (23, 25)));
        foreach (int side in sides)
            c.Part(Bone[2], part => part.Plate(Soot, 0, -3, (Middle + side * 5, 18), (Middle + side * 15, 14), (Middle + side * 15, 21), (Middle + side * 7, 23))).Ball(Fire, Middle + side * 11, 18.5, 2, 2, 1)
                .Rect(Middle + side * 4 - 1, 30, 2, 4, Night);
        // Five teeth, 3 wide and 4 apart, hang from the jaw with each point halfway along its
        // base.
        for (int x = 30; x < 50; x += 4) c.Part(Night, part => part.Plate(Bone, 0, 2, (x, 37), (x + 3, 37), (x + 1.5, 41)));
    }

    static void RoseArch(Canvas c, Kit kit)
    {
        Arch(c, kit, 20, 7, Leaf[3]);
        // The remainders scatter the leaves in a fixed pattern without any noise: i = 7 gives x 24
        // + 35 % 33 = 26 and y 13 + 49 % 28 = 34. The statue is drawn afterwards, in front of
        // them.
        for (int i = 0; i < 14; i++) c.Clump(Leaf, 24 + i * 5 % 33, 13 + i * 7 % 28, 2 + i % 2);
        c.Part(Night, part => part.Ball(PlainStone, Middle, 16, 4, 4.4, 1).Plate(PlainStone, 3, 0, (32, 41), (34, 26), (37, 21), (43, 21), (46, 26), (48, 41)));
        // Dividing by 14 makes the 15 clumps span the half circle with both ends included: i = 0
        // lands on 68, 29 and i = 7 on 40, 4. Even ones carry a rose, so there is one at each foot
        // and one at the top.
        for (int i = 0; i < 15; i++)
        {
            var (s, cos) = Math.SinCos(Math.PI * i / 14);
            int x = (int)(Middle + 28 * cos), y = (int)(29 - 25 * s);
            c.Clump(Leaf, x, y, 3 + i % 2);
            if (i % 2 == 0) c.Part(Red[1], part => part.Ball(Red, x, y, 3, 2.8, i % 3)).Rect(x - 1, y - 1, 2, 1, Red[7]);
        }
    }

    static void Colossi(Canvas c, Kit kit)
    {
        // Only top varies in height. Head and shoulders hang from it at fixed distances while the
        // feet stay at 41, so a smaller top lengthens the body and leaves the head as it is.
        foreach (var (x, top) in new[] { (14, 10), (66, 10), (Middle, 3) })
        {
            c.Part(Night, part => part.Plate(kit.Wall, 3, 0, (x - 11, 41), (x - 10, top + 17), (x - 6, top + 12), (x + 6, top + 12), (x + 10, top + 17), (x + 11, 41)));
            c.Part(Night, part => part.Plate(kit.Wall, 2, -1, (x - 9, 41), (x - 8, top + 23), (x - 2, top + 23), (x - 2, 41)).Plate(kit.Wall, 2, -1, (x + 2, 41), (x + 2, top + 23), (x + 8, top + 23), (x + 9, 41)));
            c.Part(Night, part => part.Plate(Gold, 2, -1, (x - 9, top + 14), (x - 7, top), (x + 7, top), (x + 9, top + 14))).Part(Night, part => part.Ball(kit.Wall, x, top + 7, 5, 6, 1));
            c.Rect(x - 3, top + 6, 2, 1, Night).Rect(x + 1, top + 6, 2, 1, Night).Rect(x - 1, top + 10, 3, 1, kit.Wall[1]);
        }
        c.Part(kit.Wall[1], part => part.Tube(Soot, -2, (Middle - 6, 4, 0.6), (Middle - 1, 11, 0.8), (Middle - 4, 20, 0.6)));
        // Comes last to bury the feet. Twelve rows from a start between 31 and 37 always pass the
        // lower edge.
        for (int x = 1; x < 79; x++) c.Rect(x, 37 - (int)(6 * Noise.Smooth(x, 2, 14, 5)), 1, 12, kit.Growth[x % 7 == 3 ? 4 : 5]);
    }

    static void Clock(Canvas c, Kit kit)
    {
        c.Part(Night, part => part.Plate(kit.Wall, 3, 1, (15, 41), (16, 12), (27, 2), (53, 2), (64, 12), (65, 41)));
        c.Part(Night, part => part.Ball(kit.Growth, Middle, 20, 19, 18)).Part(kit.Growth[1], part => part.Ball(Bone, Middle, 20, 15.5, 14.5));
        for (int i = 0; i < 12; i++)
        {
            var (s, cos) = Math.SinCos(Math.Tau * i / 12);
            // Marks lie on an ellipse of 12.5 by 11.5, inside the dial of 15.5 by 14.5. Every
            // third is a 2 by 2 block, for the quarters.
            c.Rect((int)(Middle + 12.5 * cos), (int)(20 + 11.5 * s), i % 3 == 0 ? 2 : 1, i % 3 == 0 ? 2 : 1, Night);
        }
        c.Tube(Soot, 0, (Middle, 20, 1.1), (Middle - 1, 11, 0.8)).Tube(Soot, 0, (Middle, 20, 1.3), (Middle + 6, 22, 1));
        foreach (int side in sides) c.Part(Night, part => part.Ball(kit.Growth, Middle + side * 31, 32, 7, 7).Ball(Soot, Middle + side * 31, 32, 2.4, 2.4, -2));
    }

    static void DivingBell(Canvas c, Kit kit)
    {
        for (int y = 0; y < 8; y += 4) c.Part(Night, part => part.Ball(Iron, Middle, y, 2.4, 2.4));
        c.Part(Night, part => part.Plate(kit.Growth, 6, -2, (16, 41), (17, 22), (27, 9), (53, 9), (63, 22), (64, 41)));
        // The glass is smaller than the gold beneath it by about 2.5 all round, which leaves the
        // rim of the porthole; the glint and the fish must follow the glass.
        c.Part(Night, part => part.Block(Gold, 14, 33, 52, 2, 5)).Part(Night, part => part.Ball(Gold, Middle, 22, 10, 9)).Part(Gold[1], part => part.Ball(Glass, Middle, 22, 7.4, 6.6, -1));
        c.Rect(36, 19, 3, 2, Glass[7]).Text(38, 21, Fish, [Fire]);
        foreach (int x in new[] { 20, 29, 49, 58 }) c.Rect(x, 36, 2, 2, Gold[7]);
        foreach (int side in sides) c.Part(Night, part => part.Tube(Red, 0, (Middle + side * 30, 42, 3), (Middle + side * 33, 30, 2.4), (Middle + side * 29, 22, 1.4)).Tube(Red, 0, (Middle + side * 33, 32, 2), (Middle + side * 38, 25, 1.2)));
    }

    static void FallenBell(Canvas c, Kit kit)
    {
        // Posts and beam come before the bell so that it lies in front of its broken frame.
        foreach (int side in sides) c.Part(Night, part => part.Tube(Wood, -1, (Middle + side * 32, 42, 2.6), (Middle + side * 28, 3, 2.6)));
        c.Part(Night, part => part.Tube(Wood, -1, (8, 6, 2.8), (72, 3, 2.8)));
        c.Part(Night, part => part.Plate(Gold, 6, -1, (20, 41), (26, 33), (29, 18), (34, 11), (47, 11), (52, 18), (55, 32), (62, 41)));
        // The two bands are drawn over the crack, which therefore breaks off where it meets them.
        c.Tube(Soot, -2, (50, 14, 0.8), (47, 21, 0.9), (51, 27, 0.9), (47, 34, 0.9), (50, 41, 0.9)).Rect(27, 30, 28, 1, Gold[6]).Rect(26, 33, 30, 1, Gold[2]);
        c.Text(35, 19, Cross, [Gold]).Part(Night, part => part.Tube(Rust, 0, (Middle, 6, 1.3), (Middle, 11, 1.3)));
    }

    /// <summary>
    /// Six wide and five high; the spacing and the centring in Ossuary count on that size.
    /// </summary>
    const string Skull = """
        .5664.
        566665
        506605
        .5665.
        .5050.
        """;

    const string Cross = """
        ...11...
        ...16...
        .111111.
        .666666.
        ...16...
        ...16...
        ...16...
        ....6...
        """;

    /// <summary>
    /// Twenty wide. Apart from digits it uses the letters A, B and G, so it has to be kept in step
    /// with the order of the ramps that Tapestry passes.
    /// </summary>
    const string Rider = """
        ..........5...G.....
        .........566..G.....
        .........666..G.....
        ........ABBA5.G.....
        ........BBBB.5G.....
        ..55....BBBB..G.....
        .5666..655666.......
        56666666666666......
        .5.666666666666.....
        ...66666666666......
        ...66...5..66.......
        ..65.....5..65......
        .65......56...6.....
        """;

    const string Tower = """
        5.5.5.5.5
        555555555
        .5555555.
        .5566555.
        .5500555.
        .5500555.
        .5555555.
        .5666555.
        .5555555.
        .5500055.
        .5500055.
        .5500055.
        555555555
        """;

    /// <summary>
    /// Five rows high: placed at y 36 its last row falls below the canvas, at 35 it just fits.
    /// </summary>
    const string Weed = """
        ..5....5..5
        .55..5.55.5
        .5.5.55.555
        55.5555.5.5
        .5555.555..
        """;

    /// <summary>
    /// Small enough, at 6 by 3, to stay within the porthole of DivingBell.
    /// </summary>
    const string Fish = """
        5..56.
        565666
        5..56.
        """;
}
