namespace Veyldrift.UI;

public static partial class UIKit
{
    private const float SlotInset = 2f;
    private const float SlotIconInsetShare = 0.1f;
    private const float NewBadgeSize = 5f;

    /// <summary>An empty slot in the middle of its parent.</summary>
    public static Slot CreateSlot(UIRect parent, float size, Action? onClick = null, string name = "Slot")
    {
        var background = Image(parent, "ui.slot", sliced: true, name: name);
        var root = PlaceSquare(background.Rect, size);

        var icon = Image(root, null, name: "Icon");
        icon.Enabled = false;
        PixelFit(icon, box: Vector2.Zero, inset: MathF.Max(SlotInset, MathF.Round(size * SlotIconInsetShare)));

        var frame = Frame(root, Color.White.WithAlpha(0f), "RarityFrame");
        var corner = Text(root, "", SmallNumberSize, align: TextAlignment.BottomRight, name: "Corner", font: NumberFont);
        corner.Rect.Stretch(SlotInset);
        corner.Material = OutlinedInk;

        var badge = Picture(root, CoreSprites.Circle, UITheme.Ember, "New");
        badge.Rect.Place(Vector2.One, Vector2.One * NewBadgeSize, Vector2.One * -SlotInset);
        badge.Enabled = false;

        return new Slot(background, icon, frame, corner, Pressable(background, onClick), badge);
    }

    public static void SetSlot(Slot slot, Sprite? icon, Color frameColor, string? corner = null)
    {
        CoreWidgets.SetIcon(slot.Icon, icon);
        slot.Frame.Color = frameColor;
        slot.Corner.Text = corner;
    }

    /// <summary>An item's icon in the frame of its rarity, with a count in the corner and a dot to switch on while it is new.</summary>
    public sealed record Slot(Image Background, Image Icon, Image Frame, CanvasText Corner, Button Button, Image NewBadge)
    {
        public UIRect Root => Background.Rect;
    }
}
