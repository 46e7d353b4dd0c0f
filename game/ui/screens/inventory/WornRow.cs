/*
 * Draws one line of worn gear: an item slot with a name and a smaller second line beside it. The
 * constructor builds and places the widgets once, for a fixed GearSlot. Show then refills them for
 * an item or for an empty place. The same widgets are used again on each call, so both branches
 * set what the other may have left behind.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the hero wears in one place.</summary>
internal sealed class WornRow
{
    public const float Height = 24f;

    private readonly GearSlot m_Place;
    private readonly UIKit.Slot m_Slot;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Sub;

    public WornRow(UIRect panel, GearSlot place, float top)
    {
        m_Place = place;
        m_Slot = CoreWidgets.RaritySlot(panel, 22f, null, Color.White);
        m_Name = UIKit.Text(panel, null, 10f, align: TextAlignment.Left, name: "Name");
        m_Sub = CoreWidgets.Label(panel, null, 7f, UITheme.TextDim, TextAlignment.Left, "Sub");

        // The distance top counts downwards and is negated here: with top = 24 the name sits at
        // -24 and the second line at -36.
        m_Slot.Root.Place(Anchor.TopLeft, m_Slot.Root.Size, new(14f, -top));
        m_Name.Rect.Place(Anchor.TopLeft, new(124f, 12f), new(40f, -top));
        m_Sub.Rect.Place(Anchor.TopLeft, new(124f, 9f), new(40f, -top - 12f));
        UIKit.FitLine(m_Name, min: 7f);
        UIKit.FitLine(m_Sub, min: 6f);
    }

    /// <param name="item">None shows the outline of what belongs there.</param>
    public void Show(ItemInstance? item, int power)
    {
        string place = HubFormat.SlotName(m_Place);
        if (item is null)
        {
            UIKit.SetSlot(m_Slot, CoreSprites.Try(OutlineKey(m_Place)), Color.Clear);
            // Without this, the badge of an item shown earlier could stay on the empty slot.
            CoreRiftBadge.Set(m_Slot, show: false);
            m_Slot.Icon.Color = Color.White.WithAlpha(0.9f);
            m_Name.Text = Loc.T("ui.core.inv.empty_slot");
            m_Name.Color = UITheme.TextDim;
            m_Sub.Text = place;
            return;
        }

        // An id that ContentDB does not know leaves definition null, and the item is still shown.
        var definition = ContentDB.Items.TryGet(item.DefId, out var known) ? known : null;
        // Takes back the 0.9 alpha that the empty outline was given.
        m_Slot.Icon.Color = Color.White;
        m_Name.Color = CoreWidgets.SetItem(m_Slot, item, definition);
        m_Name.Text = CoreText.Name(item, definition);
        m_Sub.Text = $"{place}  ·  {Loc.T("ui.core.pause.power", power)}";
    }

    private static string? OutlineKey(GearSlot place) => place switch
    {
        GearSlot.Armor  => "ui.eta.blank_equipment_icons_0",
        GearSlot.Amulet => "ui.eta.blank_equipment_icons_1",
        GearSlot.Ring   => "ui.eta.blank_equipment_icons_2",
        GearSlot.Boots  => "ui.eta.blank_equipment_icons_3",
        GearSlot.Gloves => "ui.eta.blank_equipment_icons_4",
        GearSlot.Helm   => "ui.eta.blank_equipment_icons_5",
        _               => null,
    };
}
