/*
 * Holds the state of the forge panel, which is the class shown and the item on the anvil, and
 * redraws everything from it. Pick and the inventory's Changed event only mark the panel dirty;
 * Refresh then reads the bag again, settles which item is selected and fills all blocks. The
 * selection is shared with InventoryPanel through SharedSelection, read in OnShow and written in
 * Refresh.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>The smith at work: better gear on the anvil, shards out of what nobody needs, and legends out of embers.</summary>
public sealed partial class ForgePanel : HubPanelBase
{
    private string m_ClassId = "";

    /// <summary>What lies on the anvil.</summary>
    private ItemInstance? m_Item;

    protected override string TitleKey => "ui.hub.forge.title";

    protected override HubPanel PanelId => HubPanel.Forge;

    protected override bool RefreshOnCurrencyChange => true;

    protected override void Subscribe(Subscriptions heard)
    {
        if (CoreRefs.Inventory is not { } inventory)
            return;

        inventory.Changed += MarkDirty;
        // The local variable is captured, so the handler is removed from the same service it was
        // added to.
        heard.AtEnd(() => inventory.Changed -= MarkDirty);
    }

    protected override void OnShow()
    {
        // Asks for ClassId because m_ClassId still holds the class of the last refresh.
        m_Item = InventoryPanel.Find(ClassId, InventoryPanel.SharedSelection);
        m_Hammer.Stop();
        HubUI.ScrollToTop(m_PickerScroll);
    }

    /// <summary>Nothing has been paid unless the last blow had fallen.</summary>
    protected override void OnHide() => m_Hammer.Stop();

    protected override void Refresh()
    {
        m_ClassId = ClassId;
        var items = ItemsWornFirst();
        // Matched by Uid, so m_Item becomes the instance from the fresh list. If the item is gone,
        // the first one that can be upgraded takes its place, then the first of all, and null for
        // an empty bag.
        m_Item = items.Find(item => item.Uid == m_Item?.Uid) ?? items.Find(ItemMath.CanUpgrade) ?? items.FirstOrDefault();
        if (m_Item is not null)
            InventoryPanel.SharedSelection = m_Item.Uid;

        ShowPicker(items);
        ShowAnvil();
        ShowScrap();
        ShowEmbers();
    }

    protected override void Tick(float deltaTime)
    {
        if (m_Hammer.Tick(deltaTime))
            MarkDirty();
    }

    /// <summary>
    /// Worn items come before stronger ones that are not worn. The Uid settles ties, so equal items
    /// keep their places when the bag's order changes.
    /// </summary>
    private List<ItemInstance> ItemsWornFirst() => CoreRefs.Inventory is not { } inventory ? [] :
    [
        .. inventory.BagOf(m_ClassId)
            .OrderByDescending(item => inventory.IsEquippedByAnyone(item.Uid)).ThenByDescending(inventory.ItemPower)
            .ThenByDescending(static item => item.Uid),
    ];

    private void ShowPicker(List<ItemInstance> items)
    {
        m_PickerCells.Begin();
        foreach (var item in items)
        {
            var cell = m_PickerCells.Next(item.Uid);
            cell.Bind(item, CoreRefs.Inventory, m_ClassId, isSelected: item == m_Item);
            cell.Icon.Color = Color.White.WithAlpha(ItemMath.CanUpgrade(item) ? 1f : 0.45f);
        }

        m_PickerCells.End();
        BeginPadWith(m_PickerCells.Shown.FirstOrDefault(cell => cell.Item == m_Item)?.Root);
        m_PickerEmpty.Rect.Active = items.Count == 0;
    }

    private void Pick(ItemInstance? item)
    {
        // The item cannot be changed while the hammer is at work.
        if (item is null || !m_Hammer.IsResting)
            return;

        if (PressesAgain(item.Uid, m_Upgrade))
            return;

        m_Item = item;
        CoreRefs.Inventory?.MarkSeen(item);
        CorePunch.On(m_Slot.Root).Punch(0.2f, HubUI.PunchSeconds);
        MarkDirty();
    }
}
