/*
 * Builds the kit's pressable controls and restyles them later. Button and IconButton each make a
 * plate image and hand it to Pressable, which lets it take the pointer and wires the click; the
 * label or icon is a child of that plate. LocButton builds on Button and then binds the label to a
 * key. SetStyle and LabelOf find the label by searching the button's children, while
 * DropEmptyLabel looks for a child named LabelName.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

public static partial class UIKit
{
    private const string LabelName = "Label";
    private const float LabelShrinksTo = 0.6f;
    /// <summary>
    /// Share of the button's side left free around the icon: at the default size of 28 the inset is
    /// 28 * 0.18 = 5.04.
    /// </summary>
    private const float IconInsetShare = 0.18f;

    private static readonly Padding s_LabelInset = Padding.Symmetric(4f, 2f);

    public static Color StyleTint(ButtonStyle style) => style switch
    {
        ButtonStyle.Primary => new Color32(255, 196, 150),
        ButtonStyle.Danger  => new Color32(255, 140, 140),
        ButtonStyle.Ghost   => new Color32(150, 150, 160, 200),
        ButtonStyle.Gold    => new Color32(255, 230, 140),
        _                   => Color.White,
    };

    public static Button Button(
        UIRect parent, string? label, Action? onClick, ButtonStyle style = ButtonStyle.Normal, float fontSize = 12f, string? name = null)
    {
        var plate = Image(parent, "ui.button", StyleTint(style), sliced: true, name ?? "Btn " + label);
        var button = Pressable(plate, onClick);
        UIButtonAccent.Add(plate, button);

        var text = Text(plate.Rect, label, fontSize, LabelColor(style), name: LabelName);
        FitLine(text, LabelShrinksTo * fontSize).Rect.Stretch(s_LabelInset);
        text.Material = ShadowedInk;
        return button;
    }

    /// <summary>A <see cref="Button"/> whose label follows the language.</summary>
    public static Button LocButton(
        UIRect parent, string locKey, Action? onClick, ButtonStyle style = ButtonStyle.Normal, float fontSize = 12f, string? name = null)
    {
        // The name is given here because the label is still null, and Button would otherwise call
        // it just "Btn ".
        var button = Button(parent, null, onClick, style, fontSize, name ?? "Btn " + locKey);
        Localize(LabelOf(button)!, locKey);
        return button;
    }

    /// <summary>The first text in a button, shown or not.</summary>
    public static TextElement? LabelOf(Button? button) =>
        button.Exists() ? button.SceneObject.GetInChildren<TextElement>(includeInactive: true) : null;

    /// <summary>Gives a button another style; a faded label stays faded.</summary>
    /// <param name="withLabel">Also gives the label the style's colour.</param>
    public static void SetStyle(Button? button, ButtonStyle style, bool withLabel = true)
    {
        if (!button.Exists() || !button.TargetGraphic.Exists())
            return;

        button.TargetGraphic.Color = StyleTint(style);
        // Only the label keeps its present alpha; the plate takes the alpha of the style's tint,
        // such as 200 of 255 for Ghost.
        if (withLabel && LabelOf(button).OrNone() is { } label)
            label.Color = LabelColor(style).WithAlpha(label.Color.A);
    }

    /// <summary>A square button in the middle of its parent.</summary>
    public static Button IconButton(
        UIRect parent, string iconKey, Action? onClick, float size = 28f, string? name = null, bool withBackground = true)
    {
        name ??= "IconBtn " + iconKey;
        // Without a background a clear plate still stands there, since it is what takes the press.
        var plate = withBackground ? Image(parent, "ui.button", sliced: true, name: name) : Solid(parent, Color.Clear, name);
        PlaceSquare(plate.Rect, size);
        Image(plate.Rect, iconKey, name: "Icon").Rect.Stretch(size * IconInsetShare);
        return Pressable(plate, onClick);
    }

    /// <summary>Takes the empty label off a button that gets other content.</summary>
    public static void DropEmptyLabel(Button? button)
    {
        var label = button.Exists() ? button.SceneObject.FindChild(LabelName) : null;
        if (!label.Exists())
            return;

        var text = label.Get<TextElement>();
        // A child of that name without any text component goes too; a label with words stays.
        if (!text.Exists() || text.Text.Length == 0)
            label.Destroy();
    }

    public static void PlayClick() => GameServices.Get<IAudioService>()?.PlayUi("sfx.ui_click");

    internal static Color LabelColor(ButtonStyle style) => style == ButtonStyle.Ghost ? UITheme.TextDim : UITheme.Text;

    internal static UIRect PlaceSquare(UIRect rect, float side) => rect.Place(Vector2.Half, new Vector2(side, side));

    private static Button Pressable(Image plate, Action? onClick)
    {
        // Picture makes images that let the pointer through, so without Swallow the plate would
        // not take presses.
        var button = Swallow(plate).Rect.Add<Button>();
        plate.Rect.Add<UIPressFx>();
        // With no action there is no click sound either, so an owner that subscribes to Clicked
        // later has to call PlayClick itself. The sound is subscribed first and thus comes before
        // the action.
        if (onClick is not null)
        {
            button.Clicked += PlayClick;
            button.Clicked += onClick;
        }

        return button;
    }
}
