using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

// Pixel art stays crisp only while each of its pixels covers the same whole number of screen pixels.
public static partial class UIKit
{
    private const float RoundingSlack = 0.001f;

    /// <summary>The next scale down at which a unit covers whole screen pixels, unless that would shrink it too much.</summary>
    /// <param name="upTolerance">The share by which it may grow instead.</param>
    public static float SnapPixelScale(float scale, float maxShrink = 0.2f, float upTolerance = 0.02f)
    {
        float largest = (1f + MathF.Max(0f, upTolerance)) * scale;
        float snapped = WholePixels(largest * CanvasScale) / CanvasScale;
        return snapped <= 0f || snapped < (1f - maxShrink) * scale ? scale : MathF.Min(snapped, largest);
    }

    /// <summary>Keeps the image centred on its parent, and as large as whole pixels allow inside a box.</summary>
    /// <param name="box">Without an area it stands for the parent, less the inset on every side.</param>
    [return: NotNullIfNotNull(nameof(image))]
    public static UIPixelFit? PixelFit(Image? image, Vector2 box, float inset = 0f, Vector2 offset = default)
    {
        if (!image.Exists())
            return null;

        var fit = image.SceneObject.GetOrAdd<UIPixelFit>();
        fit.Setup(image, box, inset, offset);
        return fit;
    }

    /// <summary>Like <see cref="PixelFit"/>, for an image that is placed already: its present rect is the box.</summary>
    [return: NotNullIfNotNull(nameof(image))]
    public static UIPixelFit? PixelFitInPlace(Image? image)
    {
        if (!image.Exists())
            return null;

        var fit = image.SceneObject.GetOrAdd<UIPixelFit>();
        fit.SetupInPlace(image);
        return fit;
    }

    /// <summary>Rounds down, but not what falls short by a rounding error only.</summary>
    internal static float WholePixels(float pixels) => MathF.Floor(pixels + RoundingSlack);
}
