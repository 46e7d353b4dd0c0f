/*
 * Checks where props end up, how large their blockers are and how they are sorted, by building
 * single props through PropFactory and reading back their transforms, bounds and components.
 * Sprites are blank textures of a known pixel size, so the expected figures follow from 16 pixels
 * to the unit.
 */
using Veyldrift.Combat;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public class PropFactoryTests : PaintTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStandingPropRestsOnItsLowestVisibleRow(bool flipX)
    {
        var sprite = new Sprite(new Texture(16, 32, "urn"), pivot: new Vector2(0f, 0.5f));
        // Names row 2 as the lowest visible one. Two rows are 0.125 units, which is how far the
        // picture has to sink below y = 7.
        Resources.AddSource(SpriteFeet.ResourceName, () => $"{SpriteFeet.Key(sprite)}\t2");

        var prop = PropFactory.Standing(new SceneObject("far", null, Vector2.One), "Urn", sprite, new(4f, 7f), Color.White, 1.2f, flipX);

        var root = PropFactory.RootOf(prop)!;
        AssertNear(new Vector2(4f, 7f), root.Transform.Position);
        AssertNear(new Vector2(3.5f, 7f - 0.125f), prop.Bounds.Min);
        AssertNear(new Vector2(1.2f, 0.72f), root.FindChild("Shadow")!.Transform.LocalScale);
        Assert.Equal(DrawLayers.Entities, root.Get<SortingGroup>()!.SortingLayer);
    }

    /// <summary>
    /// Widths are 0.88 of the picture's for 32 and 64 pixels, while 8 pixels stop at 0.5. The row
    /// of zeros stands for no sprite. Lift is half the depth, which puts the box's lower edge at
    /// the prop's origin.
    /// </summary>
    [Theory]
    [InlineData(32, 16, 1.76f, 0.62f, 0.31f)]
    [InlineData(64, 64, 3.52f, 1.8f, 0.9f)]
    [InlineData(8, 16, 0.5f, 0.55f, 0.28f)]
    [InlineData(20, 8, 0.9375f, 0.55f, 0.28f)]
    [InlineData(22, 26, 0.95f, 0.55f, 0.28f)]
    [InlineData(0, 0, 0.9f, 0.5f, 0.25f)]
    public void AFootprintFitsItsSprite(int pixelsWide, int pixelsHigh, float width, float depth, float lift)
    {
        var box = PropFactory.FootprintBlocker(new SceneObject("prop"), pixelsWide > 0 ? Blank("prop", pixelsWide, pixelsHigh) : null)!;

        AssertNear(new Vector2(width, depth), box.Size);
        AssertNear(new Vector2(0f, lift), box.Offset);
        Assert.Equal(Layers.Walls, box.SceneObject.Layer);
    }

    [Fact]
    public void LoopsPlayOutOfStepAndAMissingClipShowsTheFallback()
    {
        var fallback = Blank("stub");
        SpriteAnimator Candle(string key) => PropFactory.StandingAnim(null, "Candle", key, fallback, default, Color.White);

        float[] speeds = [.. Enumerable.Range(0, 5).Select(_ => Candle("prop.candle").Speed)];

        Assert.All(speeds, speed => Assert.InRange(speed, 0.86f, 1.14f));
        // The range alone would also pass if the five candles shared one speed and flickered in
        // step.
        Assert.True(speeds.Distinct().Count() > 1);
        Assert.Same(fallback, Candle("prop.none").Renderer!.Sprite);
    }

    [Fact]
    public void WhatHangsOnAWallIsDrawnJustInFrontOfIt()
    {
        var banner = PropFactory.OnWall(null, "Banner", Blank("banner"), new(4, 7), Color.White, orderOffset: 2);

        Assert.Equal((new Vector2(4.5f, 7.5f), -29988), (banner.Transform.Position, banner.SortingOrder));
    }
}
