/*
 * Runs the gear panel from its opening to each pick of an item. The choice is held twice, as an
 * instance in m_Selected and as a uid in the static SharedSelection, so it outlives one showing of
 * the panel. Inventory events and Select only mark the panel dirty; Refresh then looks the item up
 * anew and redraws worn gear, bag and detail from it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the hero wears, what lies in the bag, and all that can be done with it.</summary>
public sealed partial class InventoryPanel : HubPanelBase
{
    private const string BagTitleKey = "ui.core.inv.title";

    private bool m_IsBag;
    private string m_ClassId = "";
    private ItemInstance? m_Selected;

    /// <summary>It is being opened as the bag, and not at the smith's.</summary>
    public static bool OpenFromBag { get; set; }

    /// <summary>The item that is chosen at the smith's, here and at the forge; 0 for none.</summary>
    public static long SharedSelection { get; set; }

    protected override string TitleKey => "ui.hub.inventory.title";

    protected override HubPanel PanelId => HubPanel.Inventory;

    public static UIRect AddSmithTabs(UIRect parent, HubPanel current) => HubNav.Strip(
        parent, current, (HubPanel.Inventory, "ui.hub.inventory.tab"), (HubPanel.Forge, "ui.hub.forge.tab"));

    internal static ItemInstance? Find(string classId, long uid) => CoreRefs.Inventory?.BagOf(classId).FirstOrDefault(item => item.Uid == uid);

    internal static void ResetStatics()
    {
        OpenFromBag = false;
        SharedSelection = 0;
        s_Filter = null;
        s_Order = BagOrder.Power;
    }

    protected override void Subscribe(Subscriptions heard)
    {
        if (CoreRefs.Inventory is { } inventory)
        {
            // The handler is taken off the captured inventory, so the same instance is released
            // even if CoreRefs.Inventory holds another by then.
            inventory.Changed += MarkDirty;
            heard.AtEnd(() => inventory.Changed -= MarkDirty);
        }

        heard.Listen<ItemEquippedEvent>(_ => MarkDirty());
        heard.Listen<SkinChangedEvent>(_ => MarkDirty());
    }

    protected override void OnShow()
    {
        m_IsBag = OpenFromBag;
        SetTitle(m_IsBag ? BagTitleKey : null);
        m_Tabs.Active = !m_IsBag;
        // The bag has no tabs, so its body starts at the top; otherwise the body starts 4 units
        // below them.
        m_Body.Stretch(new Padding(0f, 0f, Top: m_IsBag ? 0f : TabsHeight + 4f, Bottom: 0f));
        m_Selected = Find(ClassId, SharedSelection);
        DropEmptyFilter();
        m_Stats.ForEach(static stat => stat.Forget());
        HubUI.ScrollToTop(m_BagScroll);
    }

    protected override void Refresh()
    {
        m_ClassId = ClassId;
        // Searching by uid drops an item that has left this class's bag. Find then gives null, and
        // the shared uid falls back to 0.
        m_Selected = Find(m_ClassId, m_Selected?.Uid ?? 0);
        SharedSelection = m_Selected?.Uid ?? 0;
        ShowWorn();
        ShowBag();
        ShowDetail();
    }

    protected override void Tick(float deltaTime)
    {
        foreach (var stat in m_Stats)
            stat.Tick(deltaTime);
    }

    private void Select(ItemInstance? item)
    {
        if (item is null)
            return;

        // A press that PressesAgain takes ends here, so selection, seen mark and scroll position
        // stay as they were.
        if (PressesAgain(item.Uid, m_Equip, isFree: true))
            return;

        m_Selected = item;
        SharedSelection = item.Uid;
        CoreRefs.Inventory?.MarkSeen(item);
        HubUI.ScrollToTop(m_TextScroll);
        CorePunch.On(m_DetailCell.Root).Punch(0.15f, HubUI.PunchSeconds);
        MarkDirty();
    }
}
