/*
 * Checks sprites drawn in code: that they are kept until destroyed, that out-of-range variant
 * numbers wrap, and that chosen pixels have the expected shape and shade. Rows are counted from
 * the bottom of the picture.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class DrawnSpritesTests : GameTest
{
    [Fact]
    public void ASpriteIsDrawnOnceAndAgainAfterItsDestruction()
    {
        var vent = ProceduralArt.Vent;
        Assert.Same(vent, ProceduralArt.Vent);

        vent.Destroy();
        Assert.True(ProceduralArt.Vent.Exists());
    }

    [Fact]
    public void AnyNumberNamesAVariant()
    {
        Assert.Same(ProceduralArt.Thorns(1), ProceduralArt.Thorns(-3));
        Assert.Same(ProceduralArt.BloodSplat(1), ProceduralArt.BloodSplat(-4));
        // int.MinValue has no positive counterpart, so taking its absolute value would overflow.
        // Modulo 5 it gives 2, just as -4 gives 1.
        Assert.Same(ProceduralArt.BloodSplat(2), ProceduralArt.BloodSplat(int.MinValue));
    }

    [Theory]
    [InlineData(0, ".#####...#####..")]
    [InlineData(5, "################")]
    [InlineData(18, "################")]
    [InlineData(21, ".#####...#####..")]
    [InlineData(23, "...#.......#....")]
    public void AGateHasTwoPointedBarsAndTwoRails(int row, string shape) => Assert.Equal(
        shape, string.Concat(Enumerable.Range(0, 16).Select(x => ProceduralArt.GateBars.Texture!.GetPixel(x, row).A > 0 ? '#' : '.')));

    /// <summary>
    /// In a square of 32 pixels these points are half a turn apart: 31 - 28 = 3 and 31 - 17 = 14.
    /// </summary>
    [Theory]
    [InlineData(28, 17)]
    [InlineData(3, 14)]
    public void TheCircleHasTicksInBothHalves(int x, int y) => Assert.Equal(140, ProceduralArt.RitualCircle.Texture!.GetPixel(x, y).A);

    [Fact]
    public void AWallsShadowDarkensTowardsItsFace() => Assert.Equal(
        [0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 9, 20, 35, 55, 79, 107],
        Enumerable.Range(0, 16).Select(y => (int)ProceduralSprites.ShadowTop.Texture!.GetPixel(3, y).A));

    [Fact]
    public void ARimIsOutlinedOnlyOnItsOpenSide()
    {
        var cap = ProceduralSprites.FallbackLine(WallPiece.Cap)!.Texture!;

        // Row 4 is the dark outline. Row 0 keeps the fill colour, so that the rim joins its
        // neighbour without a line.
        Assert.Equal([184, 184, 184, 184, 31, 0], Enumerable.Range(0, 6).Select(y => (int)cap.GetPixel(0, y).R));
        Assert.Null(ProceduralSprites.FallbackLine(WallPiece.Face));
        Assert.Null(ProceduralSprites.FallbackLine((WallPiece)16));
    }
}
