namespace Veyldrift.UI;

public static partial class UIKit
{
    private const float FillInset = 2f;
    private const float SmallNumberSize = 8f;

    private static readonly Color s_TrailColor = new(1f, 0.92f, 0.85f, 0.9f);

    /// <summary>A bar that starts full.</summary>
    public static Bar CreateBar(UIRect parent, Color fillColor, bool withTrail = true, bool withLabel = false, string name = "Bar")
    {
        var background = Image(parent, "ui.bar_bg", sliced: true, name: name);
        var trail = withTrail ? AddFill(s_TrailColor, "Trail") : null;
        var fill = AddFill(fillColor, "Fill");
        var label = withLabel ? CoreWidgets.Label(background.Rect, "", SmallNumberSize, UITheme.Text, numbers: true) : null;
        if (label.Exists())
            label.Material = BarInk;
        return new Bar(background, fill, trail, label);

        Image AddFill(Color color, string fillName)
        {
            var image = Image(background.Rect, "ui.bar_fill", color, name: fillName);
            SetupFill(image);
            return image;
        }
    }

    /// <summary>Makes an image the full fill of the bar that is its parent.</summary>
    public static void SetupFill(Image image)
    {
        image.PreservesAspect = false;
        image.Type = ImageType.FilledHorizontal;
        image.FillAmount = 1f;
        image.Rect.Stretch(FillInset);
    }

    /// <summary>Shows a value from 0 to 1. A loss leaves a pale trail behind, which runs out while the owner ticks the bar.</summary>
    public sealed class Bar
    {
        private const float TrailPerSecond = 0.8f;

        internal Bar(Image background, Image fill, Image? trail, CanvasText? label)
        {
            Background = background;
            Fill = fill;
            Trail = trail;
            Label = label;
        }

        public UIRect Root => Background.Rect;

        public Image Background { get; }

        public Image Fill { get; }

        public Image? Trail { get; }

        public CanvasText? Label { get; }

        public void Set(float value01, bool instant = false)
        {
            // Nothing out of nothing, such as the shield of a hero who has none.
            float value = float.IsNaN(value01) ? 0f : Maths.Clamp01(value01);

            // Only a rise ends a trail; the same value again, from an owner that refreshes all its bars, does not.
            if (Trail.Exists() && (instant || value > Fill.FillAmount))
                Trail.FillAmount = value;
            Fill.FillAmount = value;
        }

        public void Tick(float deltaTime)
        {
            if (Trail.Exists())
                Trail.FillAmount = Maths.MoveTowards(Trail.FillAmount, Fill.FillAmount, TrailPerSecond * deltaTime);
        }
    }
}
