/*
 * Pins down when two requests to TileCache or RuntimeAnimatedTile yield the same tile object.
 * Sharing is tested by reference, with blank sprites as keys, so the tests show which differences
 * in sprite, tint, speed and synced flag count and which are rounded away.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class TileCacheTests : PaintTest
{
    [Fact]
    public void TilesAreSharedBySpriteAndRoundedTint()
    {
        Sprite stone = Blank("stone"), otherStone = Blank("stone");
        var tile = TileCache.Get(stone, Color.White)!;

        Assert.Same(tile, TileCache.Get(stone, Color.White.WithAlpha(0.999f)));
        Assert.NotSame(tile, TileCache.Get(stone, Color.White.Scaled(0.9f)));
        Assert.Same(otherStone, TileCache.Get(otherStone, Color.White)!.Sprite);
        Assert.Null(TileCache.Get(null, Color.White));

        // A destroyed tile must not be handed out again; the next request has to bring a living
        // one.
        tile.Destroy();
        Assert.True(TileCache.Get(stone, Color.White).Exists());
    }

    /// <summary>
    /// 0.87 of 20 levels is 17.4, which becomes 17, and 17 / 20 is 0.85. The three colors are
    /// multiplied by that, while alpha stays 0.8.
    /// </summary>
    [Fact]
    public void ShadesComeInSteps() =>
        Assert.Equal(new Color(0.85f, 0.425f, 0.2125f, 0.8f), TileCache.Shade(new Color(1f, 0.5f, 0.25f, 0.8f), 0.87f, levels: 20));

    /// <summary>
    /// Speeds are compared in tenths: 4.04 rounds to 4.0 and is shared, 4.06 rounds to 4.1 and is
    /// not. The first row also shows that alpha plays no part.
    /// </summary>
    [Theory]
    [InlineData(4.04f, 1f, 0.5f, false, true)]
    [InlineData(4.06f, 1f, 1f, false, false)]
    [InlineData(4f, 0.5f, 1f, false, false)]
    [InlineData(4f, 1f, 1f, true, false)]
    public void AnimatedTilesAreSharedByColorAndTenthsOfSpeed(float fps, float red, float alpha, bool synced, bool isShared)
    {
        Sprite[] frames = [Blank("a"), Blank("b")];
        var first = RuntimeAnimatedTile.Get(frames, Color.White, fps: 4f, synced: false);

        Assert.Equal(isShared, first == RuntimeAnimatedTile.Get(frames, new Color(red, 1f, 1f, alpha), fps, synced));
    }

    // Packed into one number, identities 256 apart and speeds a tenth apart would cancel out.
    [Fact]
    public void NoLiquidGetsTheTileOfAnother()
    {
        var texture = new Texture(16, 16);
        // 600 liquids are enough to include identities 256 apart. They differ only in their first
        // frame, which therefore tells whose tile came back.
        var liquids = Enumerable.Range(0, 600).Select(_ => new[] { new Sprite(texture), ProceduralSprites.White }).ToList();

        foreach (float fps in (float[])[4f, 4.1f, 4.2f])
            Assert.All(liquids, frames => Assert.Same(frames[0], RuntimeAnimatedTile.Get(frames, Color.White, fps, synced: false)!.Sprite));
    }

    [Fact]
    public void FewerThanTwoFramesDoNotAnimate()
    {
        var still = Blank("still");

        Assert.Same(TileCache.Get(still, Color.White), RuntimeAnimatedTile.Get([still], Color.White, 4f, synced: false));
        Assert.Null(RuntimeAnimatedTile.Get([], Color.White, 4f, synced: false));
        Assert.Null(RuntimeAnimatedTile.Get(null, Color.White, 4f, synced: false));
    }
}
