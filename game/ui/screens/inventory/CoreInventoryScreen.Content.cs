/*
 * Builds the bag panel and refills it from the run: weapon cards along the top, worn gear down the
 * left, found loot in a scrolling list on the right. Build has to run first, because it creates
 * the cards, rows and pool that the show methods write into. Show redraws all three groups, on
 * opening and after a piece is put on, while a swap of weapons redraws the hands alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What it shows, and where.
public sealed partial class CoreInventoryScreen
{
    private const float HandsTop = 54f;
    /// <summary>
    /// The sections hang from each other: 54 + 60 + 16 puts the worn rows at 130 and the list at
    /// 119, so a taller HandCard pushes both down.
    /// </summary>
    private const float WornTop = HandsTop + HandCard.Height + 16f;
    private const float ListTop = WornTop - 11f;

    private readonly HandCard[] m_Hands = new HandCard[RunState.WeaponSlots];
    /// <summary>
    /// Row i belongs to GearSlots.Equipment[i]; Build and Show both index by that order.
    /// </summary>
    private readonly WornRow[] m_Worn = new WornRow[GearSlots.Equipment.Length];
    private HubViewPool<LootRow> m_Rows = null!;
    private Button m_Swap = null!;
    private UIPadDefault? m_PadDefault;
    private UIRect m_List = null!;
    private ScrollView m_Scroll = null!;
    private CanvasText m_NoLoot = null!;
    private Image m_EmptyBag = null!;

    protected override void Build()
    {
        BuildPanel(new(470f, 298f), "ui.core.inv.title", darkness: 0.55f);
        AddHeading("ui.core.inv.in_hand", top: 40f);
        for (int i = 0; i < m_Hands.Length; i++)
            m_Hands[i] = new HandCard(Panel, new(14f + i * (HandCard.Width + 4f), -HandsTop));
        m_Swap = UIKit.LocButton(Panel, "ui.core.inv.swap", Swap, fontSize: 10f, name: "Swap");

        AddHeading("ui.core.inv.worn", top: WornTop - 12f);
        for (int i = 0; i < m_Worn.Length; i++)
            m_Worn[i] = new WornRow(Panel, GearSlots.Equipment[i], WornTop + i * WornRow.Height);

        var separator = CoreWidgets.Solid(Panel, new Color(1f, 0.75f, 0.5f, 0.18f), "Separator");
        m_List = UIKit.ScrollList(Panel, out m_Scroll, name: "Found");
        UIKit.VLayout(m_List, spacing: 3f, padding: 0f, TextAnchor.UpperLeft, controlHeight: true);
        m_Rows = new HubViewPool<LootRow>(() => new LootRow(m_List, Equip), static row => row.Root.SceneObject);
        m_EmptyBag = CoreWidgets.SpriteImage(m_Scroll.Rect, CoreSprites.Try("ui.eta.menus_icons_2"), Color.White.WithAlpha(0.28f), "EmptyBag");
        m_NoLoot = UIKit.LocText(m_Scroll.Rect, "ui.core.inv.no_loot", 10f, UITheme.TextDim, TextAlignment.TopLeft, "None");

        // With two cards the last ends at 14 + 196 + 192 = 402, and this button, 50 wide and 14 in
        // from the right of 470, begins at 406. Its top at 54 + 18 = 72 centres it on the cards.
        m_Swap.Rect.Place(Anchor.TopRight, new(50f, 24f), new(-14f, -HandsTop - (HandCard.Height - 24f) / 2f));
        separator.Rect.Stretch(Anchor.BottomLeft, Anchor.TopLeft, new Padding(Left: 170f, Right: -171f, Top: ListTop, Bottom: 14f));
        m_Scroll.Rect.Stretch(new Padding(Left: 180f, Right: 12f, Top: ListTop, Bottom: 14f));
        m_EmptyBag.Rect.Place(Anchor.Middle, new(68f, 68f), new(0f, -14f));
        m_NoLoot.Rect.Stretch(2f);
        m_NoLoot.Style = TextStyle.Italic;
    }

    private void AddHeading(string key, float top)
    {
        var heading = UIKit.FitLine(UIKit.LocText(Panel, key, 10f, UITheme.Ember, TextAlignment.TopLeft, "Heading"), min: 7f);
        heading.Rect.Place(Anchor.TopLeft, new(150f, 12f), new(14f, -top));
    }

    private void Show(RunState run)
    {
        ShowHands();
        foreach (var (index, row) in m_Worn.Index())
        {
            var item = CoreRefs.Ask(
                CoreRefs.Inventory, inventory => inventory.Equipped(run.Config.ClassId, GearSlots.Equipment[index]), "IInventoryService.Equipped");
            row.Show(item, LootFit.PowerOf(item));
        }

        ShowLoot(run);
    }

    private void ShowHands()
    {
        var weapons = CoreRefs.Ask(Party.Own.Hero, static hero => hero.Weapons, "IPlayer.Weapons");
        int filled = 0;
        foreach (var (slot, hand) in m_Hands.Index())
        {
            // When weapons is null the comparison is false, so the card is shown empty.
            var weapon = slot < weapons?.SlotCount ? weapons.Get(slot) : null;
            hand.Show(weapon, slot == weapons?.ActiveSlot);
            filled += weapon is null ? 0 : 1;
        }

        m_Swap.Interactable = filled == m_Hands.Length;
    }

    /// <summary>The newest first, and last what can be put back on.</summary>
    private void ShowLoot(RunState run)
    {
        // A piece taken off is offered again only while the loaded profile still holds it, and not
        // when the bag lists the same Uid, which would show it twice.
        bool IsSpare(ItemInstance item) =>
            !run.LootBag.Exists(found => found.Uid == item.Uid) && Profile.IsLoaded && Profile.Data.FindItem(item.Uid) is not null;

        // AsEnumerable selects LINQ's Reverse, which leaves the bag's own order alone. A bag of A,
        // B, C with spare X lists C, B, A, X.
        ItemInstance[] items = [.. run.LootBag.AsEnumerable().Reverse(), .. m_Replaced.Where(IsSpare)];
        m_Rows.Begin();
        foreach (var item in items)
            m_Rows.Next(item).Show(item, LootFit.Of(item, run.Config.ClassId));
        m_Rows.End();

        // Has to follow the filling of the rows, since EquipButton is null where the piece is worn
        // or unfit. With none to press, the pad starts on Swap.
        UIPadDefault.Set(ref m_PadDefault, m_Rows.Shown.Select(static row => row.EquipButton).FirstOrDefault(static button => button.Exists()).OrNone() ?? m_Swap);
        m_NoLoot.Rect.Active = items.Length == 0;
        m_EmptyBag.Rect.Active = items.Length == 0;
    }
}
