/*
 * Fills the bag column and changes what it lists. ShowBag reads the hero's bag, keeps what the
 * filter lets through, sorts it and binds one pooled cell to each item, then adds empty cells for
 * free room. The two buttons change only the shared filter or order, scroll to the top and mark
 * the panel dirty, and the lists are left to ShowBag.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The bag: what it shows, and in which order.
public sealed partial class InventoryPanel
{
    /// <summary>
    /// Limits the empty cells, not the count in the text: 20 items with room for 200 give 60 empty
    /// cells and still read 20/200.
    /// </summary>
    private const int MostEmptyPlaces = 60;

    /// <summary>None shows all.</summary>
    private static GearSlot? s_Filter;
    /// <summary>
    /// Static like the filter, so a new panel starts with the last order used.
    /// </summary>
    private static BagOrder s_Order;

    /// <summary>
    /// The bag after filter and sorting, as last shown. Salvage looks up the neighbour of a removed
    /// item here.
    /// </summary>
    private List<ItemInstance> m_Shown = [];

    /// <summary>A bag that is opened again with a filter that leaves nothing would look as if all gear were gone.</summary>
    private void DropEmptyFilter()
    {
        // With no filter set, either outcome leaves it null, so this may be called at any time.
        if (CoreRefs.Inventory is { } inventory && !inventory.BagOf(ClassId).Any(item => inventory.DefOf(item)?.Slot == s_Filter))
            s_Filter = null;
    }

    private void ShowBag()
    {
        var inventory = CoreRefs.Inventory;
        var items = inventory?.BagOf(m_ClassId) ?? [];
        // An item without a definition has no slot, so it shows only while there is no filter. The
        // unfiltered items are kept apart for the counts below.
        m_Shown = inventory is null ? [] : InOrder(items.Where(item => s_Filter is null || inventory.DefOf(item)?.Slot == s_Filter), inventory);
        m_BagCells.Begin();
        foreach (var item in m_Shown)
            m_BagCells.Next(item.Uid).Bind(item, inventory, m_ClassId, isSelected: item.Uid == m_Selected?.Uid);
        m_BagCells.End();
        // The pad starts on the chosen item if its cell is shown, otherwise on the first cell, and
        // on nothing in an empty list.
        BeginPadWith((m_BagCells.Shown.FirstOrDefault(cell => cell.Item == m_Selected) ?? m_BagCells.Shown.FirstOrDefault())?.Root);

        int capacity = inventory?.Capacity ?? 0;
        m_EmptyPlaces.Begin();
        // With room for 50, 47 items leave 3 empty cells, while 52 give -2 and the loop does not
        // run. Under a filter the gaps would say nothing about free room, so there are none.
        for (int free = s_Filter is null ? Math.Min(capacity - items.Count, MostEmptyPlaces) : 0; free > 0; free--)
            m_EmptyPlaces.Next();
        m_EmptyPlaces.End();

        m_BagEmpty.Rect.Active = m_Shown.Count == 0;
        m_BagEmpty.Text = Loc.T(items.Count > 0 ? "ui.hub.inventory.empty_filter" : "ui.hub.inventory.empty");
        m_Count.Text = $"{Loc.Num(items.Count)}/{Loc.Num(capacity)}";
        // A bag that is exactly full already has the warning color, but the notice below needs one
        // item more.
        m_Count.Color = items.Count < capacity ? UITheme.TextDim : UITheme.Bad;
        m_TooFull.Rect.Active = items.Count > capacity;
        HubUI.SetLabel(m_FilterButton, s_Filter is { } slot ? HubFormat.SlotName(slot) : Loc.T("ui.hub.inventory.filter_all"));
        HubUI.SetLabel(m_OrderButton, Loc.T($"ui.hub.inventory.sort_{s_Order.ToString().ToLowerInvariant()}"));
    }

    /// <summary>Of two that are alike, the newer one comes first.</summary>
    private static List<ItemInstance> InOrder(IEnumerable<ItemInstance> items, IInventoryService inventory)
    {
        var ordered = s_Order switch
        {
            BagOrder.Rarity => items.OrderByDescending(static item => item.Rarity).ThenByDescending(inventory.ItemPower),
            BagOrder.Newest => items.OrderByDescending(static item => item.AcquiredUtc),
            _               => items.OrderByDescending(inventory.ItemPower),
        };
        // The Uid settles ties last, so equal items keep their places from one refresh to the
        // next.
        return [.. ordered.ThenByDescending(static item => item.Uid)];
    }

    private void ChangeOrder()
    {
        // Steps through the enum and wraps: 2 becomes 3 % 3 = 0. This needs BagOrder values that
        // run from 0 without gaps.
        s_Order = (BagOrder)(((int)s_Order + 1) % Enum.GetValues<BagOrder>().Length);
        CorePunch.On(m_OrderButton).Punch(0.15f, HubUI.PunchSeconds);
        HubUI.ScrollToTop(m_BagScroll);
        MarkDirty();
    }

    private void AskForFilter()
    {
        var inventory = CoreRefs.Inventory;
        var items = inventory?.BagOf(m_ClassId) ?? [];
        List<HubChoice> choices = [Choice(Loc.T("ui.hub.inventory.filter_all"), items.Count, s_Filter is null)];
        choices.AddRange(GearSlots.Equipment.Select(slot =>
            Choice(HubFormat.SlotName(slot), items.Count(item => inventory?.DefOf(item)?.Slot == slot), s_Filter == slot)));

        Overlay.ShowChoices(Loc.T("ui.hub.inventory.filter"), null, choices, index =>
        {
            // Choice 0 is "all", so the slots are shifted by one: choice 3 means Equipment[2].
            s_Filter = index == 0 ? null : GearSlots.Equipment[index - 1];
            HubUI.ScrollToTop(m_BagScroll);
            MarkDirty();
        });

        static HubChoice Choice(string name, int count, bool isSelected) => new($"{name}  ({Loc.Num(count)})", Selected: isSelected);
    }
}
