/*
 * Throws bits, stains and rings through Fx and the debris service, lets time run, and inspects the
 * scene objects they became. The sorting layer tells the phases of a chip apart: FX while it
 * flies, FloorDecal once it lies. Throw launches from the origin to the right at height 0.5, so
 * places can be checked against fixed ranges.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class DebrisTests : FxTest
{
    [Fact]
    public void ChipsFlyTheWayOfTheBlowAndEndUpLyingOnTheFloor()
    {
        Throw(count: 10, glow: false);
        Assert.All(Shown("Debris"), bit => Assert.Equal(DrawLayers.FX, Renderer(bit).SortingLayer));

        StepSeconds(1.2);
        // By 1.2 s each chip has landed to the right of the start, with Y back at exactly the
        // ground line of the blow. By 2.7 s they have all gone.
        Assert.Equal(10, Shown("Debris").Count);
        Assert.All(Shown("Debris"), bit =>
        {
            Assert.Equal(DrawLayers.FloorDecal, Renderer(bit).SortingLayer);
            Assert.InRange(bit.Transform.Position.X, 0.1f, 3f);
            Assert.Equal(0f, bit.Transform.Position.Y);
        });
        StepSeconds(1.5);
        Assert.Empty(Shown("Debris"));
    }

    [Fact]
    public void SparksBurnOutInTheAir()
    {
        Throw(count: 10, glow: true);
        // Sparks are still in the flying layer at 0.24 s and gone by 0.54 s, well before a chip
        // would leave the floor.
        StepSeconds(0.24);
        Assert.All(Shown("Debris"), bit => Assert.Equal(DrawLayers.FX, Renderer(bit).SortingLayer));
        StepSeconds(0.3);
        Assert.Empty(Shown("Debris"));
    }

    [Fact]
    public void OverTheBudgetABitThatLiesGoesBeforeOneThatFlies()
    {
        // At the lowest quality 140 bits fit: 40 that lie and 100 that fly.
        SetQuality(0);
        Throw(count: 40, glow: false);
        StepSeconds(1.2);
        var lying = Shown("Debris");
        Throw(count: 100, glow: false);
        var flying = Shown("Debris").Except(lying).ToList();
        Assert.Equal(140, Shown("Debris").Count);

        // Forty more must push out the forty on the floor, so the total stays at 140 and each of
        // the hundred in flight is still active.
        Throw(count: 40, glow: false);
        Assert.Equal(140, Shown("Debris").Count);
        Assert.All(flying, bit => Assert.True(bit.Active));
    }

    [Fact]
    public void StainsComeInTwoSizesAndTheOldestGives()
    {
        SetQuality(0);
        // The X of each stain is its number, which makes the order of age readable from its place.
        // Only the last one is larger than 1.5.
        for (int stain = 0; stain < 14; stain++)
            Service.Debris.Splat(new Vector2(stain, 0f), Color.White, size: stain < 13 ? 1.5f : 1.6f, seconds: 9f);
        // A clear color leaves no stain; otherwise one more old stain would have to go.
        Service.Debris.Splat(default, Color.Clear, size: 1f, seconds: 9f);

        var stains = Shown("DebrisShape").OrderBy(stain => stain.Transform.Position.X).ToList();
        Assert.Equal(12, stains.Count);
        // Fourteen stains with room for twelve cost numbers 0 and 1. Size 1.5 still gets the scale
        // 1, while 1.6 gets 2.
        Assert.Equal(2f, stains[0].Transform.Position.X);
        Assert.Equal([1f, 2f], stains[^2..].Select(stain => stain.Transform.LocalScale.X));
    }

    [Fact]
    public void ARingRunsOutToItsRadius()
    {
        Fx.Shockwave(default, Color.White, radius: 2.25f, seconds: 0.5f);
        // Looks just before the end of the half second, when the ring is almost at full size but
        // not yet gone. Its height is 0.62 of its width, here about 1.4.
        StepSeconds(0.49);
        var ring = Renderer(Shown("DebrisShape")[0]).Bounds.Extents;
        Assert.Equal(2.25f, ring.X, 0.02f);
        Assert.Equal(2.25f * 0.62f, ring.Y, 0.02f);
    }

    [Fact]
    public void NothingFliesOutOfSightOrWhileTheClockStands()
    {
        Fx.Debris(new(new Vector2(40f, 0f), 1f, Vector2.Right, 10, Color.White, Color.White, Glows: false, Power: 1f, Spread: 0f));
        Throw(count: 0, glow: false);
        Assert.Empty(Shown("Debris"));

        Clock.TimeScale = 0f;
        Step();
        Throw(count: 1, glow: false);
        var place = Shown("Debris")[0].Transform.Position;
        // Three seconds is longer than a chip lasts in running time, so the bit neither moves nor
        // ages.
        StepSeconds(3);
        Assert.Equal(place, Shown("Debris")[0].Transform.Position);
    }

    private static SpriteRenderer Renderer(SceneObject bit) => bit.Get<SpriteRenderer>()!;

    private void Throw(int count, bool glow) =>
        Fx.Debris(new(default, Height: 0.5f, Vector2.Right, count, Color.White, Color.White, Glows: glow, Power: 1f, Spread: -5f));
}
