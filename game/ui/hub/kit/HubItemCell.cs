using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A place for one piece of gear, with marks for what is worn, locked or new.</summary>
public sealed class HubItemCell
{
    private static readonly Color s_SelectedTint = new(1f, 0.88f, 0.7f);
    private static readonly Color s_WornByOther = new(1f, 0.62f, 0.2f, 0.95f);

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_WornMark;
    private readonly Image m_LockMark;

    /// <param name="parent">What the cell stands in.</param>
    /// <param name="size">The side of the square.</param>
    /// <param name="onClick">None makes a cell that is only to be looked at.</param>
    public HubItemCell(UIRect parent, float size, Action<HubItemCell>? onClick = null)
    {
        m_Slot = CoreWidgets.RaritySlot(parent, size, null, Color.Clear, onClick: onClick is null ? null : () => onClick(this), name: "Item");
        m_WornMark = AddMark("ui.icon_check", UITheme.Good, "Worn", size: 8f, corner: Vector2.Up);
        m_LockMark = AddMark("ui.icon_lock", Color.White, "Locked", size: 7f, corner: Vector2.Zero);
        Bind(null, null, null, isSelected: false);
    }

    public UIRect Root => m_Slot.Root;

    public Image Icon => m_Slot.Icon;

    public ItemInstance? Item { get; private set; }

    /// <param name="item">None empties the cell.</param>
    /// <param name="inventory">Knows who wears the item.</param>
    /// <param name="classId">The hero whose own gear has a green mark; that of others has an orange one.</param>
    /// <param name="isSelected">Lights the cell up.</param>
    public void Bind(ItemInstance? item, IInventoryService? inventory, string? classId, bool isSelected)
    {
        Item = item;
        SetSelected(isSelected);
        var def = ContentDB.Items.Get(item?.DefId);
        var icon = item is null ? null : ItemDescriber.Icon(def, item.DefId);
        var frame = item is null ? Color.Clear : CoreText.ItemColor(def, item.Rarity);
        UIKit.SetSlot(m_Slot, icon, frame, item is { Upgrade: > 0 } ? "+" + item.Upgrade : null);
        CoreRiftBadge.Set(m_Slot, def);
        m_Slot.NewBadge.Enabled = item is { IsNew: true };
        m_LockMark.Enabled = item is { Locked: true };
        ShowWearer(inventory, classId);
    }

    public void SetSelected(bool isSelected)
    {
        m_Slot.Background.Sprite = CoreSprites.Or(isSelected ? "ui.slot_selected" : "ui.slot", m_Slot.Background.Sprite);
        m_Slot.Background.Color = isSelected ? s_SelectedTint : Color.White;
    }

    private void ShowWearer(IInventoryService? inventory, string? classId)
    {
        string? wearer = Item is null ? null : CoreRefs.Ask(
            inventory, bag => bag.TryGetWearer(Item.Uid, out string? hero, out _) ? hero : null, "IInventoryService.TryGetWearer");
        m_WornMark.Enabled = wearer is not null;
        m_WornMark.Color = wearer == classId ? UITheme.Good : s_WornByOther;
    }

    private Image AddMark(string key, Color color, string name, float size, Vector2 corner)
    {
        var mark = UIKit.Image(Root, key, color, name: name);
        mark.Rect.Place(corner, new(size, size), new(1f, corner.Y > 0f ? -1f : 1f));
        return mark;
    }
}
