/*
 * Cuts pictures from a list and an 8 by 4 sheet that are written to a temporary folder before the
 * host starts. The list gives places from the top of the sheet, while rectangles and pixels count
 * from the bottom, so the expected values are turned over. Rows with one key add up to one clip,
 * and keys with a path become textures under Resources instead of entries in Art.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

/// <summary>On a tiny folder of art whose every pixel is known.</summary>
public sealed class PictureSheetsTests() : GameTest(new HostOptions { ResourceFolder = WriteArt() })
{
    // Two rows are broken on purpose: prop.lost names a sheet that is not written, and prop.torn
    // has a word for its width.
    private const string Pictures = """
        headings
        Tutorials/a_1	tiny.png	0	0	2	3	1	0	0	1	1.5	0 0 0 0	1	0
        prop.gate	tiny.png	0	0	2	3	2	12	0	0.5	0	0 0 0 0	1	1
        prop.gate	tiny.png	6	1	2	3	1	12	0	0.5	0	0 0 0 0	1	0
        prop.lost	lost.png	0	0	2	3	1	0	0	1	0	0 0 0 0	1	0
        prop.torn	tiny.png	0	0	two	3	1	0	0	1	0	0 0 0 0	1	0
        ui.slot	tiny.png	3	0	2	3	1	0	0	1	1.5	1 2 3 4	2	0
        """;

    private const string Sheet = """
        ab..c...
        d.......
        .e......
        ........
        """;

    // The folder goes last, so that nothing the base does while closing finds it missing.
    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(App.Options.ResourceFolder, recursive: true);
    }

    [Fact]
    public void FramesAreCutWhereTheListSaysAndKeepTheirBytes()
    {
        var gate = Art.Anim("prop.gate")!;
        var slot = Art.Sprite("ui.slot");

        Assert.Equal((12f, false), (gate.Fps, gate.Loop));
        // The first gate row gives two frames and the second one more, numbered on from there.
        Assert.Equal(["prop.gate_0", "prop.gate_1", "prop.gate_2"], gate.Frames.Select(frame => frame.Name));
        Assert.Equal(gate.Frames[..1], gate.Lift.Frames);
        Assert.Equal(gate.Frames[1..], gate.Strike.Frames);
        // From the top, y 0 with height 3 on a sheet of 4 gives 4 - 0 - 3 = 1 from the bottom. The
        // second frame starts at 3 because one pixel lies between frames.
        Assert.Equal([new(0, 1, 2, 3), new(3, 1, 2, 3), new Rect(6, 0, 2, 3)], gate.Frames.Select(frame => frame.Rect));
        // The list holds the pivot in pixels: 0.5 of a width of 2 is 0.25.
        Assert.Equal(new Vector2(0.25f, 0f), gate.Frames[0].Pivot);
        // The rows from the top are "ab", "d." and ".e"; read from the bottom they give ".ed.ab".
        Assert.Equal(".ed.ab".Select(Paint), gate.Frames[0].GetPixels());
        Assert.Equal(("tiny|ui.slot", new SpriteBorder(1, 2, 3, 4), false), (SpriteFeet.Key(slot), slot.Border, Art.HasAnim("ui.slot")));
        // Two pixels are 2/16 of a unit for the gate; the slot's 2 in the list doubles the
        // density, which gives 2/32.
        Assert.Equal((new(0.125f, 0.1875f), new Vector2(0.0625f, 0.09375f)), (gate.Frames[0].Bounds.Size, slot.Bounds.Size));
    }

    // The second frame has only the c in its top row, so two empty rows lie below it. The third is
    // wholly empty and gives 0, not its height.
    [Fact]
    public void FeetAreCountedFromThePixelsAndAnEmptyFrameHasNone() =>
        Assert.Equal([0, 2, 0], Art.Anim("prop.gate")!.Frames.Select(SpriteFeet.GapPixels));

    [Fact]
    public void APictureWithAPathIsAResourceOnTheSheetOrATextureOfItsOwn()
    {
        Assert.Equal(".ed.ab".Select(Paint), Resources.Load<Texture>("Tutorials/a_1")!.Pixels.ToArray());
        Assert.Equal("tiny", Resources.Load<Sprite>("Tutorials/a_1")!.Texture!.Name);
        Assert.False(Resources.Has<Texture>("Tutorials/a_2") || Art.HasSprite("Tutorials/a_1"));

        // Releasing the picture cut from the sheet must leave the sheet itself alive for the
        // sprites that use it.
        Resources.Release<Texture>("Tutorials/a_1");
        Assert.True(Art.Sprite("ui.slot").Texture.Exists());
    }

    [Fact]
    public void ATornLineOrALostSheetCostsOnlyItsOwnPictures()
    {
        Assert.Equal((false, false, true), (Art.HasSprite("prop.torn"), Art.HasSprite("prop.lost"), Art.HasSprite("ui.slot")));
        Assert.Collection(Warnings, line => Assert.Contains("prop.torn", line), line => Assert.Contains("'lost'", line));
    }

    // Each sign gets its own red value. With an alpha as low as 3, multiplying the colour by it
    // and dividing again would lose the bytes.
    private static Color32 Paint(char sign) => sign == '.' ? default : new Color32((byte)sign, 7, 201, 3);

    // Static because it runs for the base constructor's argument, before the instance can be used.
    private static string WriteArt()
    {
        var folder = Directory.CreateTempSubdirectory("veyldrift-art");
        string art = folder.CreateSubdirectory("art").FullName;
        // The encoder is given the bottom row first, so the rows of the drawing are reversed.
        Color32[] pixels = [.. Sheet.Split('\n').Reverse().SelectMany(row => row.Select(Paint))];
        File.WriteAllText(Path.Combine(art, "pictures.tsv"), Pictures);
        File.WriteAllBytes(Path.Combine(art, "tiny.png"), Png.Encode(new Vector2Int(8, 4), pixels));
        return folder.FullName;
    }
}
