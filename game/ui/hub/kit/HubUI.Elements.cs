namespace Veyldrift.UI;

public static partial class HubUI
{
    private const float DividerHeight = 3f;
    private const float CaptionSize = 10f;
    private const float DisabledLabelAlpha = 0.55f;

    /// <summary>A dark plate that takes no press.</summary>
    public static Image Box(UIRect parent, string name = "Box", float alpha = 1f) =>
        UIKit.Image(parent, "ui.panel_dark", Color.White.WithAlpha(alpha), sliced: true, name);

    /// <summary>A line between two elements of a column.</summary>
    public static Image Divider(UIRect parent, string name = "Divider")
    {
        var divider = UIKit.Divider(parent, UITheme.Line, name);
        UIKit.Layout(divider, prefH: DividerHeight, flexW: 1f);
        return divider;
    }

    /// <summary>One line that ends in an ellipsis where it is too long.</summary>
    public static CanvasText Line(
        UIRect parent, string? text, float size, Color? color = null, TextAlignment align = TextAlignment.Left, string name = "Line") =>
        OnOneLine(UIKit.Text(parent, text, size, color, align, name));

    public static CanvasText Number(
        UIRect parent, string? text, float size, Color? color = null, TextAlignment align = TextAlignment.Left, string name = "Number") =>
        OnOneLine(UIKit.Text(parent, text, size, color, align, name, UIKit.NumberFont));

    /// <summary>The heading of a part of a panel.</summary>
    public static CanvasText Caption(UIRect parent, string locKey, TextAlignment align = TextAlignment.Left, string name = "Caption") =>
        OnOneLine(UIKit.LocText(parent, locKey, CaptionSize, UITheme.Ember, align, name));

    /// <summary>The heading of a box, along its upper edge.</summary>
    public static CanvasText BoxCaption(UIRect box, string locKey, TextAlignment align = TextAlignment.Left, float side = 6f) =>
        Band(Caption(box, locKey, align), 4f, 17f, side);

    /// <summary>A square icon, of the same size in a row or column and outside.</summary>
    public static Image Icon(UIRect parent, Sprite? sprite, float size, string name = "Icon")
    {
        var icon = CoreWidgets.SpriteImage(parent, sprite, Color.White, name);
        icon.Enabled = sprite.Exists();
        UIKit.PlaceSquare(icon.Rect, size);
        UIKit.Layout(icon, prefW: size, prefH: size);
        return icon;
    }

    /// <param name="width">A negative one takes a share of the room that a row has to spare.</param>
    public static Button Button(
        UIRect parent, string? text, Action? onClick, ButtonStyle style, float fontSize, float width, float height, string? name = null)
    {
        var button = UIKit.Button(parent, text, onClick, style, fontSize, name);
        UIKit.Layout(button, prefW: width, prefH: height, flexW: width < 0f ? 1f : 0f);
        return button;
    }

    /// <summary>The tabs of one panel, whose labels follow the language. See <see cref="UIKit.Tabs"/>.</summary>
    public static IReadOnlyList<Button> Tabs(UIRect parent, IReadOnlyList<string> locKeys, Action<int> onSelect, int initial)
    {
        var tabs = UIKit.Tabs(parent, locKeys, onSelect, initial);
        foreach (var (index, tab) in tabs.Index())
            UIKit.Localize(UIKit.LabelOf(tab)!, locKeys[index]);
        return tabs;
    }

    public static void SetLabel(Button? button, string? text) => UIKit.LabelOf(button).OrNone()?.Text = text;

    /// <summary>Also fades the label of a button that cannot be pressed.</summary>
    public static void SetEnabled(Button? button, bool enabled)
    {
        if (!button.Exists())
            return;

        button.Interactable = enabled;
        if (UIKit.LabelOf(button).OrNone() is { } label)
            label.Color = label.Color.WithAlpha(enabled ? 1f : DisabledLabelAlpha);
    }

    private static CanvasText OnOneLine(CanvasText text)
    {
        text.Wraps = false;
        return text;
    }
}
