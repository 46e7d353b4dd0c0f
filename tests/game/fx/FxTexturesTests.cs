/*
 * Compares single pixel rows of the generated effect textures with expected alpha values.
 */
using Veyldrift.FX;

namespace Veyldrift.Tests;

public sealed class FxTexturesTests : GameTest
{
    [Fact]
    public void ShapesAreWhiteWithTheirFormInTheAlpha()
    {
        AssertRow("00 47 BF 47 00", FxTextures.Soft, row: 1);
        AssertRow("E6 FF 12 E6 E6", FxTextures.Bubble, row: 3);
        AssertRow("C8 FF C8", FxTextures.Plus, row: 1);
        AssertRow("FF FF FF FF 00 00 00 00 FF FF FF FF 00 00 00 00", FxTextures.Stripes.Texture!, row: 0);
    }

    /// <summary>
    /// Reads alpha only, left to right, as two hex digits per pixel, so the row's length also
    /// checks the texture's width.
    /// </summary>
    private static void AssertRow(string alphas, Texture texture, int row) => Assert.Equal(
        alphas, string.Join(' ', Enumerable.Range(0, texture.Width).Select(x => texture.GetPixel(x, row).A.ToString("X2"))));
}
