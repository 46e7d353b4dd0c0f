/*
 * Checks the critter sheets that CritterArt draws for each CritterKind: which kinds fly, glow or
 * turn, and where single pixels of body, shadow and glow lie. Sheets are kept between calls, so
 * the last test also destroys a frame to see that the sheet is replaced.
 */
using Veyldrift.Dungeon;
using static Veyldrift.Dungeon.CritterKind;

namespace Veyldrift.Tests;

public sealed class CritterArtTests : GameTest
{
    [Fact]
    public void EachKindHasWhatItsNatureAsksFor()
    {
        // The expected lists have to follow the order of the enum's values, because KindsThat
        // keeps that order.
        Assert.Equal([Moth, PaleMoth, Butterfly, BlueButterfly, RainbowButterfly, Firefly], KindsThat(sheet => sheet.Flies));
        Assert.Equal([Crab, SnowMite, VioletMite], KindsThat(sheet => !sheet.Flies && sheet.Frames(1) == sheet.Side));
        Assert.Equal([SnowMite, VioletMite, EmberBeetle, RainbowButterfly, Firefly], KindsThat(sheet => sheet.HasGlow));
        Assert.Equal([VioletMite, EmberBeetle, Firefly], KindsThat(sheet => sheet.HasHalo));
        Assert.Equal(KindsThat(sheet => sheet.Flies), KindsThat(sheet => sheet.CenterY == 0f && sheet.Side[0].Pivot == Vector2.Half));
    }

    [Fact]
    public void ABeetleStandsOnItsShadowWhichItsLegsDoNotCast()
    {
        var sheet = CritterArt.Sheet(Beetle);
        var pixels = sheet.Side[0].GetPixels();
        // Frames are 12 pixels wide, so 24 to 35 is the third row from the bottom. Its 76s are
        // shadow and the 255 is an opaque pixel standing in it; the pivot of 2/12 lies at this
        // row's lower edge.
        Assert.Equal([0, 0, 0, 76, 76, 255, 76, 0, 0, 0, 0, 0], pixels[24..36].Select(pixel => (int)pixel.A));
        Assert.All(pixels[..24], pixel => Assert.Equal(0, pixel.A));
        Assert.Equal((2f / 12, 0.25f), (sheet.Side[0].Pivot.Y, sheet.CenterY));
    }

    [Theory]
    [InlineData(0, 3, 5, "vd_critter_EmberBeetle_glow_3_1")]
    [InlineData(1, 6, 3, "vd_critter_EmberBeetle_glow_4_1")]
    [InlineData(2, 5, 8, "vd_critter_EmberBeetle_glow_5_1")]
    public void TheGlowTurnsWithTheBody(int view, int x, int y, string name)
    {
        var sheet = CritterArt.Sheet(EmberBeetle);
        var (body, glow) = (sheet.Frames(view)[1], sheet.Glows(view)![1]);
        Assert.Equal((name, body.Pivot), (glow.Name, glow.Pivot));
        Assert.Equal(2, glow.GetPixels().Count(pixel => pixel.A > 0));
        // Rows lie one after another, so (3, 5) is pixel 63. Body and glow must have the same
        // colour there, or the glow would sit beside its spot.
        Assert.All([body, glow], frame => Assert.Equal(new Color32(255, 140, 46), frame.GetPixels()[12 * y + x]));
    }

    [Fact]
    public void AnUnknownKindIsABeetleAndADestroyedSheetIsDrawnAgain()
    {
        Assert.Same(CritterArt.Sheet(Beetle), CritterArt.Sheet((CritterKind)200));
        CritterArt.Sheet(Roach).Side[0].Destroy();
        Assert.True(CritterArt.Sheet(Roach).Side[0].Exists());
    }

    private static CritterKind[] KindsThat(Predicate<CritterSheet> holds) =>
        Array.FindAll(Enum.GetValues<CritterKind>(), kind => holds(CritterArt.Sheet(kind)));
}
