/*
 * Shows the chosen item and carries out the actions on it. ShowDetail switches between the empty
 * hint and the item, and sets texts and buttons by who wears it and whether it is locked. The
 * button handlers read m_Selected and the inventory again at each press and do nothing if either
 * they need is missing. Salvaging runs from AskToSalvage, through a question where one is due, to
 * Salvage, which also picks the next item.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The chosen item, and what can be done with it.
public sealed partial class InventoryPanel
{
    /// <summary>
    /// The lowest upgrade level that brings up the question before salvaging.
    /// </summary>
    private const int UpgradeWorthAQuestion = 5;

    private static readonly Color s_Scrap = new(0.75f, 0.78f, 0.85f);

    private void ShowDetail()
    {
        bool isChosen = m_Selected is not null;
        m_NothingChosen.Active = !isChosen;
        // The hint to pick something appears only if there is something to pick, in the shown bag
        // or on the hero.
        m_Pick.Rect.Active = m_Shown.Count > 0 || GearSlots.Equipment.Any(slot => CoreRefs.Inventory?.Equipped(m_ClassId, slot) is not null);
        m_Detail.Active = isChosen;
        if (m_Selected is not { } item || CoreRefs.Inventory is not { } inventory)
            return;

        bool isWorn = inventory.TryGetWearer(item.Uid, out string? wearer, out _);
        // An item can be worn by another hero. That counts as worn for the note and for salvaging,
        // but the main button still offers to equip it here.
        bool isWornHere = isWorn && wearer == m_ClassId;
        m_DetailCell.Bind(item, inventory, m_ClassId, isSelected: false);
        m_Head.Text = ItemDescriber.Head(item, m_ClassId);
        // A piece this hero already wears is described without a comparison.
        m_Text.Text = ItemDescriber.Body(inventory, item, m_ClassId, compare: !isWornHere);
        m_WornBy.Text = Loc.T(isWornHere ? "ui.hub.inventory.equipped" : "ui.hub.inventory.equipped_other");
        m_WornBy.Color = isWornHere ? UITheme.Good : UITheme.TextDim;
        m_WornBy.Rect.Active = isWorn;

        HubUI.SetLabel(m_Equip, Loc.T(isWornHere ? "ui.hub.inventory.unequip" : "ui.hub.inventory.equip"));
        UIKit.SetStyle(m_Equip, isWornHere ? ButtonStyle.Normal : ButtonStyle.Primary);
        HubUI.SetLabel(m_Lock, Loc.T(item.Locked ? "ui.hub.inventory.unlock" : "ui.hub.inventory.lock"));
        // The shards are gained, not paid, so the amount is marked as affordable whatever the
        // player owns.
        m_Salvage.Set(Loc.T("ui.hub.inventory.salvage"), CurrencyType.Shards, inventory.SalvageValue(item), isAffordable: true);
        m_Salvage.SetEnabled(!item.Locked && !isWorn);
        m_ToForge.Rect.Active = !m_IsBag && ItemMath.CanUpgrade(item);
    }

    private void WearOrTakeOff()
    {
        if (m_Selected is not { } item || CoreRefs.Inventory is not { } inventory)
            return;

        // Takes off only what this hero wears, from the slot the lookup reports. A piece worn by
        // another hero goes on to the equip branches.
        if (inventory.TryGetWearer(item.Uid, out string? wearer, out var slot) && wearer == m_ClassId)
        {
            inventory.Unequip(m_ClassId, slot);
            Cue.UiSound("sfx.ui_equip");
            CorePunch.On(PlaceOf(slot).Cell.Root).Punch(0.2f, HubUI.PunchSeconds);
        }
        else if (!inventory.CanEquip(m_ClassId, item, out string? reason))
        {
            // The reason is a text key, and a general one stands in when none is given.
            Deny(m_Equip.Rect, Loc.T(reason ?? "ui.hub.inventory.cannot_equip"));
        }
        else if (inventory.Equip(m_ClassId, item.Uid))
        {
            // Relies on an item that was just equipped having a definition, since its slot and
            // color are needed for the effects.
            var def = inventory.DefOf(item)!;
            var place = PlaceOf(def.Slot).Cell.Root;
            Cue.UiSound("sfx.ui_equip");
            Burst.EmitAt(place, CoreText.ItemColor(def, item.Rarity), 16, speed: 90f, gravity: -240f);
            CorePunch.On(place).Punch(0.3f, HubUI.PunchSeconds);
            CorePunch.On(m_Hero).Punch(0.08f, HubUI.PunchSeconds);
        }
        else
        {
            Deny(m_Equip.Rect);
        }
    }

    private void LockOrUnlock()
    {
        if (m_Selected is not { } item)
            return;

        CoreRefs.Inventory?.SetLocked(item, !item.Locked);
        CorePunch.On(m_Lock).Punch(0.2f, HubUI.PunchSeconds);
    }

    /// <summary>Only what the player would miss is asked about.</summary>
    private void AskToSalvage()
    {
        if (m_Selected is not { } item || CoreRefs.Inventory is not { } inventory)
            return;

        var def = inventory.DefOf(item);
        string name = def is null ? HubFormat.RarityName(item.Rarity) : MetaText.ColoredName(def, item.Rarity);
        // The lock is tested first, so an item both locked and worn is refused as locked. After
        // that, gear on this hero is refused, and gear on another hero can go after a question.
        if (item.Locked)
        {
            Deny(m_Salvage.Root, Loc.T("ui.hub.inventory.locked_item"));
        }
        else if (inventory.TryGetWearer(item.Uid, out string? wearer, out _))
        {
            if (wearer == m_ClassId)
                Deny(m_Salvage.Root, Loc.T("ui.hub.inventory.equipped_item"));
            else
                Ask("ui.hub.inventory.unequip_salvage_body", CoreText.Name(ContentDB.Classes.Get(wearer)), TakeFromWearer);
        }
        else if (item.Rarity > Rarity.Rare || item.Upgrade >= UpgradeWorthAQuestion || ItemMath.IsSpecial(def))
        {
            // A Rare item at upgrade 4 that is not special goes at once. At upgrade 5, or with a
            // rarity above Rare, it is asked about first.
            Ask("ui.hub.inventory.salvage_body", Loc.Num(inventory.SalvageValue(item)), () => Salvage(item, inventory));
        }
        else
        {
            Salvage(item, inventory);
        }

        // Both body texts get the item name first. The second value is the wearer's name or the
        // shards, depending on the key.
        void Ask(string bodyKey, string detail, Action salvage) => Confirm(
            Loc.T("ui.hub.inventory.salvage_title"), Loc.T(bodyKey, name, detail), Loc.T("ui.hub.inventory.salvage"), salvage, danger: true);

        void TakeFromWearer()
        {
            // The wearer is looked up again because the answer comes later than the question. The
            // item has to come off before it is salvaged.
            if (inventory.TryGetWearer(item.Uid, out string? hero, out var place))
                inventory.Unequip(hero, place);
            Salvage(item, inventory);
        }
    }

    /// <summary>The next item of the bag takes its place, so that one press after the other clears the bag.</summary>
    private void Salvage(ItemInstance item, IInventoryService inventory)
    {
        // Read before the item leaves the list, as its index would be lost afterwards. It is -1 if
        // the filter hides the item.
        int place = m_Shown.IndexOf(item);
        int shards = inventory.Salvage(item);
        // Less than one shard counts as a refusal: the list and the selection stay as they are.
        if (shards < 1)
        {
            Deny(m_Salvage.Root);
            return;
        }

        Burst.EmitAt(m_DetailCell.Root, s_Scrap, 22, speed: 120f, gravity: -240f);
        Floaters.ShowAt(m_DetailCell.Root, Loc.T("ui.hub.inventory.shards_gain", Loc.Num(shards)), UITheme.Shield, size: 12f, rise: 28f);
        m_Shown.Remove(item);
        // After removal the same index holds the following item. With five items, removing index 4
        // leaves four, and the clamp picks index 3; an index of -1 becomes 0.
        m_Selected = m_Shown.Count == 0 ? null : m_Shown[Math.Clamp(place, 0, m_Shown.Count - 1)];
        MarkDirty();
    }

    private void GoToForge()
    {
        // Hands the chosen item on by its Uid, with 0 for no choice.
        SharedSelection = m_Selected?.Uid ?? 0;
        HubNav.Go(HubPanel.Forge, replace: true);
    }
}
