/*
 * Shows one item in a slot that can be tapped, and marks whether it was kept, turned into shards
 * or made room for another. Show settles the fate and the look, and leaves the cell at scale 0 for
 * the tween from Pop to enlarge. Touch answers a look at the item and clears its mark as new.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A piece of gear that the run brought.</summary>
internal sealed class SpoilCell
{
    public const float Size = 26f;

    private const float PopSeconds = 0.28f;

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Glow;
    private readonly Image m_Shard;

    public SpoilCell(UIRect grid, int index, Action<SpoilCell> onTap)
    {
        m_Slot = UIKit.CreateSlot(grid, Size, () => onTap(this), $"Item{index}");
        m_Glow = CoreWidgets.Glow(m_Slot.Root, Color.Clear, new(40f, 40f));
        // The glow is made after the slot's own parts, so it has to be moved ahead of them to lie
        // behind.
        m_Glow.SceneObject.MoveToFirst();
        m_Shard = UIKit.Image(m_Slot.Root, "ui.icon_shard", name: "Shard");
        m_Shard.Rect.Place(Anchor.BottomRight, new(11f, 11f), new(-1f, 1f));
    }

    public UIRect Root => m_Slot.Root;

    public ItemInstance? Item { get; private set; }

    public ItemDef? Definition { get; private set; }

    /// <summary>What has happened to it, as a text key; none if it lies in the bag.</summary>
    public string? Fate { get; private set; }

    /// <summary>The full bag had no room for it.</summary>
    public static bool BecameShards(ItemInstance item) => item.Uid > 0 && Profile.Data.FindItem(item.Uid) is null;

    /// <param name="wasAtHome">It is no find: it has made room for one.</param>
    public void Show(ItemInstance item, bool wasAtHome)
    {
        Item = item;
        Definition = ContentDB.Items.TryGet(item.DefId, out var known) ? known : null;
        bool becameShards = BecameShards(item);
        var color = CoreWidgets.SetItem(m_Slot, item, Definition, item.Upgrade > 0 && !becameShards ? $"+{item.Upgrade}" : null);
        // Having made room comes first: such an item keeps that text even when it is gone from the
        // profile, while its icon is still dimmed as shards.
        Fate = wasAtHome ? "ui.core.results.made_room" : becameShards ? "ui.core.results.became_shards" : null;
        ShowFate(becameShards);
        // Below epic the glow is there but fully clear.
        m_Glow.Color = color.WithAlpha(item.Rarity >= Rarity.Epic ? 0.5f : 0f);
        Grow(0f);
        Root.Active = true;
    }

    public IEnumerator<Wait> Pop(Func<bool> skip) => CoreTween.Run(PopSeconds, Grow, CoreEase.OutBack, skip);

    /// <summary>The player has looked at it.</summary>
    public void Touch()
    {
        CorePunch.On(Root).Punch(0.2f, 0.25f);
        // An empty cell, or an item that is not new, gets the punch and nothing more.
        if (Item is not { IsNew: true } item)
            return;

        CoreRefs.Tell(CoreRefs.Inventory, item, static (inventory, item) => inventory.MarkSeen(item), "IInventoryService.MarkSeen");
        m_Slot.NewBadge.Enabled = false;
    }

    private void ShowFate(bool becameShards)
    {
        m_Shard.Enabled = becameShards;
        m_Slot.Icon.Color = Color.White.WithAlpha(becameShards ? 0.35f : 1f);
        // Relies on Show having set Item just before; shards are not marked as new.
        m_Slot.NewBadge.Enabled = Item!.IsNew && !becameShards;
    }

    private void Grow(float scale) => Root.Scale = new(scale, scale);
}
