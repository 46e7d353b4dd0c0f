/*
 * Pins down the shared ring and disc sprites of RoundShapes through their texture sizes, their
 * scale and their alpha values.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class RoundShapesTests : GameTest
{
    [Theory]
    [InlineData(0f,    2)]
    [InlineData(1f,    16)]
    [InlineData(2.25f, 32)]
    [InlineData(2.4f,  40)]
    [InlineData(10f,   128)]
    public void LargeRingsComeInStepsAndCanBeScaledToEveryRadius(float radius, int pixels)
    {
        var ring = RoundShapes.Ring(radius);
        // The rows give half the width, so radius 2.4 with its 40 pixels means a texture 80 wide.
        Assert.Equal(2 * pixels, ring.Rect.Width);
        Assert.Same(ring, RoundShapes.Ring(radius));
        Assert.Equal(radius, RoundShapes.Scale(ring, radius) * ring.Bounds.Extents.X, 0.001f);
    }

    [Fact]
    public void ARingHasAHardRimAndADiscThreeSteps()
    {
        var ring = RoundShapes.Ring(0.1f).Texture!;
        // Row 0 jumps from clear to opaque with no alpha between, so the rim is not smoothed.
        Assert.Equal([0, 255, 255, 0], Enumerable.Range(0, 4).Select(x => (int)ring.GetPixel(x, 0).A));
        Assert.Equal(
            [128, 191, 255],
            RoundShapes.Disc(1f).Texture!.Pixels.ToArray().Select(pixel => (int)pixel.A).Where(alpha => alpha > 0).Distinct().Order());
    }
}
