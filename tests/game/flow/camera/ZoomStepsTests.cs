/*
 * Checks the arithmetic that picks a whole-number pixel scale for a screen and the zooms that keep
 * to whole pixels. Both tests ask ZoomSteps.For for the steps of one screen and need no running
 * game.
 */
using Veyldrift.Flow;

namespace Veyldrift.Tests;

public sealed class ZoomStepsTests
{
    /// <summary>
    /// The seen size is the screen divided by a whole scale and rounded down: 1280 by 720 at 3
    /// gives 426 by 240.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, false, 480, 270)]
    [InlineData(2560, 1440, false, 512, 288)]
    [InlineData(1280, 720, false, 426, 240)]
    [InlineData(1024, 768, false, 512, 384)]
    [InlineData(2340, 1080, true, 468, 216)]
    [InlineData(1600, 720, true, 533, 240)]
    [InlineData(1600, 756, true, 400, 189)]
    [InlineData(1600, 540, true, 800, 270)]
    public void TheScreenDecidesHowMuchIsSeen(int width, int height, bool handheld, int seenWidth, int seenHeight) =>
        Assert.Equal(new Vector2Int(seenWidth, seenHeight), ZoomSteps.For(new(width, height), handheld, !handheld).BaseReference);

    /// <summary>
    /// Zooms are whole pixels over the scale, plus about 0.001. At scale 5, 1.25 becomes 6 / 5 =
    /// 1.201 and the next step is 7 / 5 = 1.401. A wish of 9 at scale 4 is held to 5 / 4.
    /// </summary>
    [Theory]
    [InlineData(5, 1.25f, 1.201f, 1.401f)]
    [InlineData(5, 1.1f, 1.201f, 1.401f)]
    [InlineData(5, 1.05f, 1f, 1.201f)]
    [InlineData(4, 9f, 1.251f, 1.501f)]
    [InlineData(3, 1.25f, 1.334f, 1.334f)]
    [InlineData(2, 1.25f, 1f, 1.501f)]
    [InlineData(1, 1.25f, 1f, 2.001f)]
    public void ZoomsLieOnWholePixels(int scale, float wanted, float place, float above)
    {
        var steps = ZoomSteps.For(new(480 * scale, 270 * scale), isHandheld: false, isDesktop: true);

        Assert.Equal(place, steps.QuantizePlace(wanted), 0.0005f);
        Assert.Equal(above, steps.StepAbove(place), 0.0005f);
    }
}
