/*
 * Checks the liquid tiles, which are chosen by style, a mask of the sides on which the liquid goes
 * on, an animation frame and a variant. The tests read single pixels to see that edges open only
 * where the mask says so, that animated styles move, and that the surface runs on across
 * neighbouring cells.
 */
using Veyldrift.Dungeon;
using static Veyldrift.Dungeon.LiquidStyle;

namespace Veyldrift.Tests;

public sealed class LiquidArtTests : GameTest
{
    [Fact]
    public void ArgumentsWrapAndTilesAreKeptUntilDestroyed()
    {
        // Each argument wraps into its range: mask 261 to 5 of 16, frame -1 to 7 of 8, variant -15
        // to 1 of 16. The name lists variant, mask and frame in that order.
        var tile = ProceduralArt.Liquid(Lava, mask: 256 + 5, frame: -1, variant: -15);
        Assert.Equal("vd_liq_Lava_1_5_7", tile.Name);
        Assert.Same(tile, ProceduralArt.LiquidAnim(Lava, mask: 5, variant: 1)[7]);

        tile.Destroy();
        Assert.True(ProceduralArt.Liquid(Lava, 5, 7, 1).Exists());
    }

    /// <summary>
    /// The last row is no defined style and has to come out as a still picture at the default
    /// speed.
    /// </summary>
    [Theory]
    [InlineData(Poison, 8, 4.5f)]
    [InlineData(Lava, 8, 5f)]
    [InlineData(Ice, 8, 3f)]
    [InlineData(Blood, 1, 4f)]
    [InlineData(Mana, 8, 4f)]
    [InlineData(LiquidStyle.Void, 8, 3.5f)]
    [InlineData(Carpet, 1, 4f)]
    [InlineData(Magma, 8, 5f)]
    [InlineData(Pit, 8, 3.5f)]
    [InlineData(Water, 8, 3.5f)]
    [InlineData((LiquidStyle)40, 1, 4f)]
    public void OpenLiquidFillsItsCellAndMovesIfItShould(LiquidStyle style, int frameCount, float fps)
    {
        var frames = Array.ConvertAll(ProceduralArt.LiquidAnim(style, mask: 15, variant: 0), frame => frame.GetPixels());
        Assert.Equal((frameCount, fps), (frames.Length, ProceduralArt.Fps(style)));
        Assert.All(frames.SelectMany(pixels => pixels), pixel => Assert.True(pixel.A >= 127));
        Assert.Equal(frameCount > 1, frames.Any(pixels => !pixels.SequenceEqual(frames[0])));
    }

    /// <summary>
    /// The mask's bits are 1 for up, 2 for right, 4 for down and 8 for left; x and y name a pixel
    /// in the middle of that edge.
    /// </summary>
    [Theory]
    [InlineData(1, 8, 15)]
    [InlineData(2, 15, 8)]
    [InlineData(4, 8, 0)]
    [InlineData(8, 0, 8)]
    public void LiquidReachesTheEdgeOnlyWhereItGoesOn(int side, int x, int y)
    {
        Assert.NotEqual(0, PixelOf(Mana, side, x, y).A);
        // 15 - side opens the three other sides, so only the missing bit can close this edge.
        Assert.Equal(0, PixelOf(Mana, 15 - side, x, y).A);
    }

    [Fact]
    public void ALonePoolIsRoundAndALoneHoleShowsItsFarWall()
    {
        Assert.Equal(0, PixelOf(Mana, mask: 0, 2, 2).A);
        Assert.Equal(0, PixelOf(Mana, mask: 0, 13, 13).A);
        // Goes down column 7 from the top row. The far wall has to darken steadily with depth.
        int[] downTheWall = [.. new[] { 15, 14, 12, 8, 4 }.Select(y => (int)PixelOf(Pit, mask: 0, 7, y).R)];
        Assert.Equal(downTheWall.OrderDescending(), downTheWall);
        Assert.True(downTheWall[0] > 200 && downTheWall[^1] < 60);
    }

    [Fact]
    public void TheSurfaceGoesOnFromCellToCell()
    {
        // Across a seam, neighbouring pixels differ no more than inside a cell.
        int widestStep = 0, widestSeam = 0;
        // Starts below zero so that negative cells are covered as well.
        for (int cellX = -3; cellX < 3; cellX++)
        {
            var (left, right) = (OpenBlood(cellX), OpenBlood(cellX + 1));
            for (int y = 0; y < 16; y++)
            {
                widestStep = Math.Max(widestStep, Math.Abs(left.GetPixel(14, y).G - left.GetPixel(15, y).G));
                widestSeam = Math.Max(widestSeam, Math.Abs(left.GetPixel(15, y).G - right.GetPixel(0, y).G));
            }
        }

        Assert.InRange(widestSeam, 0, 2 * widestStep);
        // An area of 8 by 8 cells around the origin has to use all 16 variants.
        Assert.Equal(16, new RectInt(-4, -4, 8, 8).Cells().Select(cell => ProceduralArt.VariantOf(cell.X, cell.Y)).Distinct().Count());

        // The variant comes from the cell's position, which is what lets neighbours continue each
        // other's pattern.
        static Texture OpenBlood(int cellX) => ProceduralArt.Liquid(Blood, mask: 15, frame: 0, ProceduralArt.VariantOf(cellX, 0)).Texture!;
    }

    private static Color32 PixelOf(LiquidStyle style, int mask, int x, int y) =>
        ProceduralArt.Liquid(style, mask, 0, 0).Texture!.GetPixel(x, y);
}
