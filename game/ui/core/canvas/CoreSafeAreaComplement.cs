/*
 * Stretches one solid image over each margin around the safe area. The base class calls Fit with
 * new corners when the area or the screen size changes; a margin without width or height leaves
 * its strip inactive.
 */
namespace Veyldrift.UI;

/// <summary>Paints what lies outside the safe area with four strips, which also swallow the presses there.</summary>
public sealed class CoreSafeAreaComplement : SafeAreaWatcher
{
    private const float ThinnestStrip = 0.0001f;

    /// <summary>
    /// Built on first use, whether SetColor or Fit asks first; Fit relies on this order.
    /// </summary>
    private Image[] Strips => field ??= [AddStrip("L"), AddStrip("R"), AddStrip("T"), AddStrip("B")];

    /// <summary>The parent must cover the screen.</summary>
    public static CoreSafeAreaComplement Create(UIRect parent, Color color, string name = "SafeComplement")
    {
        var complement = UIKit.Rect(parent, name).Add<CoreSafeAreaComplement>();
        complement.SetColor(color);
        return complement;
    }

    public void SetColor(Color color)
    {
        foreach (var strip in Strips)
            strip.Color = color;
    }

    protected override void Fit(Vector2 min, Vector2 max)
    {
        // The sides take the full height, top and bottom only the span between them, so a
        // translucent colour does not double in the corners.
        Cover(Strips[0], new(0f, 0f), new(min.X, 1f));
        Cover(Strips[1], new(max.X, 0f), new(1f, 1f));
        Cover(Strips[2], new(min.X, max.Y), new(max.X, 1f));
        Cover(Strips[3], new(min.X, 0f), new(max.X, min.Y));
    }

    private static void Cover(Image strip, Vector2 min, Vector2 max) =>
        strip.Rect.Stretch(min, max).Active = max - min is { X: > ThinnestStrip, Y: > ThinnestStrip };

    private Image AddStrip(string name)
    {
        var strip = UIKit.Swallow(CoreWidgets.Solid(Rect, Color.Black, name));
        strip.Rect.Active = false;
        return strip;
    }
}
