namespace Veyldrift.UI;

public static partial class CoreWidgets
{
    private const float CloseSize = 22f;
    private const float CloseMargin = 6f;
    private const float IconTextGap = 3f;
    private const float IconLargerThanText = 2f;
    private const float IconTextShrinksTo = 0.7f;

    /// <summary>A button in the upper right corner of the frame.</summary>
    public static Button CloseButton(UIRect frame, Action? onClick, string name = "Close")
    {
        var button = UIKit.IconButton(frame, "ui.icon_close", onClick, CloseSize, name);
        button.Rect.Place(Vector2.One, Vector2.One * CloseSize, Vector2.One * -CloseMargin);
        return button;
    }

    /// <summary>A filled slot. Without an action it is only to be looked at, and lets the pointer through.</summary>
    public static UIKit.Slot RaritySlot(
        UIRect parent, float size, Sprite? icon, Color frameColor, string? corner = null, Action? onClick = null, string name = "Slot")
    {
        var slot = UIKit.CreateSlot(parent, size, onClick, name);
        UIKit.SetSlot(slot, icon, frameColor, corner);
        slot.Button.Enabled = slot.Background.IsPointerTarget = slot.Root.Get<UIPressFx>()!.Enabled = onClick is not null;
        return slot;
    }

    /// <summary>A button with an icon, if one is given, before its label; the two are centred together.</summary>
    public static Button IconTextButton(
        UIRect parent, Sprite? icon, string? label, Action? onClick, ButtonStyle style, float fontSize, out CanvasText labelText,
        string? name = null)
    {
        var button = UIKit.Button(parent, null, onClick, style, fontSize, name ?? "Btn " + label);
        UIKit.DropEmptyLabel(button);

        var row = UIKit.Rect(button.Rect, "Row").Stretch(IconTextGap);
        UIKit.HLayout(row, IconTextGap, padding: 0f, controlWidth: true).ExpandsHeight = false;
        float height = fontSize + IconLargerThanText;
        if (icon.Exists())
            UIKit.Layout(SpriteImage(row, icon, Color.White, "Icon"), height, height).MinWidth = height;

        labelText = UIKit.FitLine(Label(row, label, fontSize, UIKit.LabelColor(style)), IconTextShrinksTo * fontSize);
        labelText.Material = UIKit.ShadowedInk;
        UIKit.Layout(labelText, prefH: height);
        return button;
    }
}
