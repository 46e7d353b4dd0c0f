/*
 * Checks how a pose is matched with the idle picture and how gear is painted onto it. The matching
 * tests use small figures made by Draw; the painting tests load real clips through BodyOf, paint
 * them in magenta and compare pixels with the bare body. PaintedZones turns those differences into
 * names of body zones, so the tests can say what was covered.
 */
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>On the heroes as they are drawn.</summary>
public sealed class GearPainterTests : GameTest
{
    /// <summary>
    /// Painted pixels are found by their difference from the body, so these colours must not be
    /// those of the drawn heroes.
    /// </summary>
    private static readonly Ramp s_Magenta = new(0x400040, 0x800080, 0xC000C0, 0xFF00FF, 0x00FF00);
    private static readonly PieceLook s_Piece = new() { Worn = true, Mat = s_Magenta };

    /// <summary>
    /// The last value lists, for each row of the pose from the top, the idle row it came from, with
    /// a dash for none. One step lower gives a seventh row and an empty first one.
    /// </summary>
    public static TheoryData<string, int, int, string> Poses => new()
    {
        { "as it stands",           0, 0, "0 1 2 3 4 5" },
        { "a step aside and lower", 1, 1, "- 0 1 2 3 4 5" },
        { "leaning back",          -2, 0, "0 1 2 3 4 5" },
    };

    [Theory, MemberData(nameof(Poses))]
    public void EveryRowOfAPoseIsFoundInTheIdlePicture(string name, int right, int down, string rows)
    {
        var idle = Draw("..a...", ".abb..", ".bccb.", ".ccc..", ".ddab.", ".e.e..");
        var pose = new GearFrame(6, 6 + down);
        // Some cells land outside the pose and are lost. Leaning back by 2, the leftmost pixel of
        // row 1 goes from x = 1 to -1, and the row must still be recognised.
        foreach (var (x, y) in idle.Area)
            pose[x + right, y + down] = idle[x, y];

        var match = PoseMatch.Find(idle, pose);

        Assert.Equal(rows, string.Join(' ', Enumerable.Range(0, pose.Height).Select(y => match.IdleRow(y)?.ToString() ?? "-")));
        // Row 2 of the idle picture lies at down + 2 in the pose, where the sideways shift must be
        // found again.
        Assert.True(match.Shift(down + 2) == right, name);
    }

    [Fact]
    public void ACrouchLeavesRowsOutAndAStretchRepeatsThem()
    {
        var idle = Draw("..a...", ".abb..", ".bccb.", ".ccc..", ".ddab.", ".e.e..");

        var crouch = PoseMatch.Find(idle, Draw("..a...", ".abb..", ".ccc..", ".ddab.", ".e.e.."));
        // Idle row 2 is left out, so pose row 2 is idle row 3 and pose row 4 is idle row 5.
        Assert.Equal((1, 3, 5), (crouch.IdleRow(1), crouch.IdleRow(2), crouch.IdleRow(4)));

        var stretch = PoseMatch.Find(idle, Draw("..a...", ".abb..", ".abb..", ".bccb.", ".ccc..", ".ddab.", ".e.e.."));
        // Idle row 1 appears twice, so the rows after it lag by one: pose row 3 is idle row 2, and
        // row 6 is row 5.
        Assert.Equal((1, 1, 2, 5), (stretch.IdleRow(1), stretch.IdleRow(2), stretch.IdleRow(3), stretch.IdleRow(6)));
    }

    [Theory]
    [InlineData(HelmCoverage.Open, "Head")]
    [InlineData(HelmCoverage.Head, "Head Hair")]
    [InlineData(HelmCoverage.Closed, "Head Hair Face Eyes")]
    public void AHelmCoversAsMuchOfTheHeadAsItsKindSays(HelmCoverage coverage, string covered)
    {
        var elf = BodyOf("hero.elf_m.idle");

        var painted = Paint(elf, new() { Helm = s_Piece with { Coverage = coverage } });

        Assert.Equal(covered.Split(' ').Order(), PaintedZones(elf, painted).Order());
    }

    /// <summary>
    /// The zones are written in alphabetical order, because only the painted ones are sorted before
    /// comparing.
    /// </summary>
    [Theory]
    [InlineData("hero.knight_m.run", "Armor Boots Head Plume Visor")]
    [InlineData("hero.lizard_f.run", "Armor Boots Head")]
    [InlineData("hero.doc.hit", "Armor Boots Head")]
    public void EveryPieceIsPaintedInEveryPose(string clip, string zones)
    {
        for (int frame = 0; frame < Art.Anim(clip)!.Frames.Length; frame++)
        {
            var body = BodyOf(clip, frame);
            var painted = Paint(body, new() { Helm = s_Piece, Armor = s_Piece, Boots = s_Piece });
            Assert.Equal(zones.Split(' '), PaintedZones(body, painted).Order());
        }
    }

    [Fact]
    public void AHelmWithoutPlumeTakesTheKnightsOwnAndClosesTheOutline()
    {
        var painted = Paint(BodyOf("hero.knight_m.idle"), new() { Helm = s_Piece with { NoPlume = true } });

        int top = painted.FindRows().Top;
        // The painted picture has a margin around the body, so this is row 11 of the hero as
        // drawn. That top row may hold outline but no body pixel.
        Assert.Equal(GearPainter.Margin.Y + 11, top);
        Assert.DoesNotContain(painted.Area.Cells(), at => at.Y == top && painted.IsBody(at.X, at.Y));
    }

    [Fact]
    public void ACapeHangsBehindTheBackAndSwingsWithTheSteps()
    {
        var body = BodyOf("hero.knight_m.run");
        // The same armour without a cape, against which the caped pictures are compared.
        var bare = Paint(body, new() { Armor = s_Piece });
        var cape = s_Piece with { Cape = true, CapeColor = new(0, 0, 255) };
        int[] hems = [.. Enumerable.Range(0, 4).Select(Hem)];

        // Each number tells how far left of the last step the cape reaches. If it begins at x = 10
        // in step 3, it begins at 9, 8 and 9 in steps 0, 1 and 2.
        Assert.Equal([1, 2, 1, 0], hems.Select(hem => hems[3] - hem));

        int Hem(int step)
        {
            var caped = GearPainter.Paint(body, new() { Armor = cape }, CapeSwing.Running, step);
            // No body pixel may change when the cape is added, which proves that it hangs behind.
            Assert.DoesNotContain(bare.Area.Cells(), at => bare.IsBody(at.X, at.Y) && bare[at.X, at.Y] != caped[at.X, at.Y]);
            // The cape is recognised by its shades of pure blue, and its leftmost pixel counts as
            // the hem.
            return caped.Area.Cells().Where(at => caped[at.X, at.Y] is { R: 0, B: > 100 }).Min(at => at.X);
        }
    }

    /// <summary>
    /// A dot stays transparent and a letter becomes a colour: 'a' has red 0, 'e' has 160. Letters
    /// after 'g' would not fit into a byte. The first row sets the width.
    /// </summary>
    private static GearFrame Draw(params string[] rows)
    {
        var frame = new GearFrame(rows[0].Length, rows.Length);
        foreach (var (x, y) in frame.Area)
            frame[x, y] = rows[y][x] == '.' ? default : new Color32((byte)(40 * (rows[y][x] - 'a')), 100, 0);
        return frame;
    }

    private static PosedBody BodyOf(string clip, int frame = 0)
    {
        // Cuts off the last part of the name: "hero.knight_m.run" becomes "hero.knight_m", which
        // leads to the layout and the idle picture.
        string spriteSet = Path.ChangeExtension(clip, null);
        var layout = BodyLayout.Find(spriteSet)!;
        return new PosedBody(layout, GearFrame.Of(Art.Anim(spriteSet + ".idle")!.Frames[0]), GearFrame.Of(Art.Anim(clip)!.Frames[frame]));
    }

    private static GearFrame Paint(PosedBody body, GearLookSpec look) => GearPainter.Paint(body, look, CapeSwing.Still, 0);

    /// <summary>
    /// Body pixel (x, y) lies at (x, y) plus the margin in the painted picture. Changes outside the
    /// zones are not counted.
    /// </summary>
    private static IEnumerable<string> PaintedZones(PosedBody body, GearFrame painted) =>
        from at in body.Frame.Area.Cells()
        where painted[at.X + GearPainter.Margin.X, at.Y + GearPainter.Margin.Y] != body.Frame[at.X, at.Y]
        let zone = body.ZoneAt(at.X, at.Y).Zone
        where zone != BodyZone.None
        group zone by zone into zones
        select zones.Key.ToString();
}
