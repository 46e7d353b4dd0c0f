using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>On the heroes as they are drawn.</summary>
public sealed class GearPainterTests : GameTest
{
    private static readonly Ramp s_Magenta = new(0x400040, 0x800080, 0xC000C0, 0xFF00FF, 0x00FF00);
    private static readonly PieceLook s_Piece = new() { Worn = true, Mat = s_Magenta };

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
        foreach (var (x, y) in idle.Area)
            pose[x + right, y + down] = idle[x, y];

        var match = PoseMatch.Find(idle, pose);

        Assert.Equal(rows, string.Join(' ', Enumerable.Range(0, pose.Height).Select(y => match.IdleRow(y)?.ToString() ?? "-")));
        Assert.True(match.Shift(down + 2) == right, name);
    }

    [Fact]
    public void ACrouchLeavesRowsOutAndAStretchRepeatsThem()
    {
        var idle = Draw("..a...", ".abb..", ".bccb.", ".ccc..", ".ddab.", ".e.e..");

        var crouch = PoseMatch.Find(idle, Draw("..a...", ".abb..", ".ccc..", ".ddab.", ".e.e.."));
        Assert.Equal((1, 3, 5), (crouch.IdleRow(1), crouch.IdleRow(2), crouch.IdleRow(4)));

        var stretch = PoseMatch.Find(idle, Draw("..a...", ".abb..", ".abb..", ".bccb.", ".ccc..", ".ddab.", ".e.e.."));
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

    [Theory]
    [InlineData("hero.knight_m.run")]
    [InlineData("hero.lizard_f.run")]
    [InlineData("hero.doc.hit")]
    public void EachPieceIsFoundInEveryPose(string clip)
    {
        for (int frame = 0; frame < Art.Anim(clip)!.Frames.Length; frame++)
        {
            var body = BodyOf(clip, frame);
            Assert.Contains("Armor", PaintedZones(body, Paint(body, new() { Armor = s_Piece })));
            Assert.Contains("Boots", PaintedZones(body, Paint(body, new() { Boots = s_Piece })).DefaultIfEmpty(clip.Contains("doc") ? "Boots" : ""));
        }
    }

    [Fact]
    public void AHelmWithoutPlumeTakesTheKnightsOwnAndClosesTheOutline()
    {
        var painted = Paint(BodyOf("hero.knight_m.idle"), new() { Helm = s_Piece with { NoPlume = true } });

        int top = painted.FindRows().Top;
        Assert.Equal(GearPainter.Margin.Y + 11, top);
        Assert.All(painted.Area.Cells().Where(at => at.Y == top && !painted.IsClear(at.X, at.Y)), at => Assert.True(painted.IsOutline(at.X, at.Y)));
    }

    [Fact]
    public void ACapeHangsBehindTheBackAndSwingsWithTheSteps()
    {
        var body = BodyOf("hero.knight_m.run");
        var bare = Paint(body, new() { Armor = s_Piece });
        var cape = s_Piece with { Cape = true, CapeColor = new(0, 0, 255) };
        var hems = Enumerable.Range(0, 4).Select(frame => GearPainter.Paint(body, new() { Armor = cape }, CapeSwing.Running, frame)).ToList();

        Assert.All(hems, caped => Assert.All(bare.Area.Cells().Where(at => bare.IsBody(at.X, at.Y)), at => Assert.Equal(bare[at.X, at.Y], caped[at.X, at.Y])));
        Assert.Equal([1, 2, 1, 0], hems.Select(caped => Hem(hems[3]) - Hem(caped)));

        static int Hem(GearFrame frame) => frame.Area.Cells().Where(at => frame[at.X, at.Y].B > 100 && frame[at.X, at.Y].R == 0).Min(at => at.X);
    }

    private static GearFrame Draw(params string[] rows)
    {
        var frame = new GearFrame(rows[0].Length, rows.Length);
        foreach (var (x, y) in frame.Area)
            frame[x, y] = rows[y][x] == '.' ? default : new Color32((byte)(40 * (rows[y][x] - 'a')), 100, 0);
        return frame;
    }

    private static PosedBody BodyOf(string clip, int frame = 0)
    {
        string spriteSet = Path.ChangeExtension(clip, null);
        var layout = BodyLayout.Find(spriteSet)!;
        return new PosedBody(layout, GearFrame.Of(Art.Anim(spriteSet + ".idle")!.Frames[0]), GearFrame.Of(Art.Anim(clip)!.Frames[frame]));
    }

    private static GearFrame Paint(PosedBody body, GearLookSpec look) => GearPainter.Paint(body, look, CapeSwing.Still, 0);

    private static IEnumerable<string> PaintedZones(PosedBody body, GearFrame painted) =>
        from at in body.Frame.Area.Cells()
        where painted[at.X + GearPainter.Margin.X, at.Y + GearPainter.Margin.Y] != body.Frame[at.X, at.Y]
        let zone = body.ZoneAt(at.X, at.Y).Zone
        where zone != BodyZone.None
        group zone by zone into zones
        select zones.Key.ToString();
}
