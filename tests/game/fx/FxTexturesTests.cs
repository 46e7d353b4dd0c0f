using Veyldrift.FX;

namespace Veyldrift.Tests;

public sealed class FxTexturesTests : GameTest
{
    [Theory]
    [InlineData(0f,    2)]
    [InlineData(1f,    16)]
    [InlineData(2.25f, 32)]
    [InlineData(2.4f,  40)]
    [InlineData(10f,   128)]
    public void LargeRingsComeInSteps(float radius, int pixels)
    {
        Assert.Equal(2 * pixels, FxTextures.Ring(radius).Rect.Width);
        Assert.Same(FxTextures.Ring(radius), FxTextures.Ring(radius));
    }

    [Fact]
    public void ShapesAreWhiteWithTheirFormInTheAlpha()
    {
        AssertRow("00 FF FF 00", FxTextures.Ring(0.1f).Texture!, row: 0);
        AssertRow("00 47 BF 47 00", FxTextures.Soft, row: 1);
        AssertRow("E6 FF 12 E6 E6", FxTextures.Bubble, row: 3);
        AssertRow("C8 FF C8", FxTextures.Plus, row: 1);
        AssertRow("FF FF FF FF 00 00 00 00 FF FF FF FF 00 00 00 00", FxTextures.Stripes.Texture!, row: 0);
        Assert.Equal([128, 191, 255], FxTextures.Disc(1f).Texture!.Pixels.ToArray().Select(pixel => (int)pixel.A).Where(alpha => alpha > 0).Distinct().Order());
    }

    private static void AssertRow(string alphas, Texture texture, int row) => Assert.Equal(
        alphas, string.Join(' ', Enumerable.Range(0, texture.Width).Select(x => texture.GetPixel(x, row).A.ToString("X2"))));
}
