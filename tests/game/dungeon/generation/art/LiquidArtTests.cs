using Veyldrift.Dungeon;
using static Veyldrift.Dungeon.LiquidStyle;

namespace Veyldrift.Tests;

public sealed class LiquidArtTests : GameTest
{
    [Fact]
    public void ArgumentsWrapAndTilesAreKeptUntilDestroyed()
    {
        var tile = ProceduralArt.Liquid(Lava, mask: 21, frame: -1, variant: -3);
        Assert.Equal("vd_liq_Lava_1_5_7", tile.Name);
        Assert.Same(tile, ProceduralArt.LiquidAnim(Lava, mask: 5, variant: 1)[7]);

        tile.Destroy();
        Assert.True(ProceduralArt.Liquid(Lava, 5, 7, 1).Exists());
    }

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

    [Theory]
    [InlineData(1, 8, 15)]
    [InlineData(2, 15, 8)]
    [InlineData(4, 8, 0)]
    [InlineData(8, 0, 8)]
    public void LiquidReachesTheEdgeOnlyWhereItGoesOn(int side, int x, int y)
    {
        Assert.NotEqual(0, PixelOf(Water, side, x, y).A);
        Assert.Equal(0, PixelOf(Water, 15 - side, x, y).A);
    }

    [Fact]
    public void ALonePoolIsRoundAndALoneHoleShowsItsFarWall()
    {
        Assert.Equal(0, PixelOf(Mana, mask: 0, 2, 2).A);
        Assert.Equal(0, PixelOf(Mana, mask: 0, 13, 13).A);
        Assert.Equal(new Color32(133, 122, 128), PixelOf(Pit, mask: 0, 8, 15));
        Assert.Equal(new Color32(97, 87, 92), PixelOf(Pit, mask: 0, 8, 14));
        Assert.True(PixelOf(Pit, mask: 0, 8, 13).R > 2 * PixelOf(Pit, mask: 0, 8, 4).R);
    }

    [Fact]
    public void VariantsDifferInsideAndAgreeAtTheirCorner()
    {
        var variants = Enumerable.Range(0, 4).Select(variant => ProceduralArt.Liquid(Lava, 15, 0, variant).GetPixels()).ToList();
        Assert.Single(variants.Select(pixels => pixels[0]).Distinct());
        Assert.All(variants.Skip(1), pixels => Assert.NotEqual(variants[0], pixels));
        var cells = new RectInt(-20, -20, 40, 40).Cells();
        Assert.Equal([0, 1, 2, 3], cells.Select(cell => ProceduralArt.VariantOf(cell.X, cell.Y)).Distinct().Order());
    }

    private static Color32 PixelOf(LiquidStyle style, int mask, int x, int y) =>
        ProceduralArt.Liquid(style, mask, 0, 0).Texture!.GetPixel(x, y);
}
