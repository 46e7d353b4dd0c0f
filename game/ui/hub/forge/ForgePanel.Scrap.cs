/*
 * Salvages all spare items of one rarity, or of all rarities, with a question in between.
 * ShowScrap fills the rows at each refresh, AskToSalvage puts the question, and Salvage acts once
 * it is confirmed. All three get their items from ScrapOf anew, so no list is carried from one
 * step to the next. The bag is that of m_ClassId, which Refresh must have set before.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

// Everything of one rarity at once, except what the player would miss.
public sealed partial class ForgePanel
{
    private void ShowScrap()
    {
        if (CoreRefs.Inventory is not { } inventory)
            return;

        foreach (var row in m_ScrapRows)
            row.Show(ScrapOf(row.Rarity, inventory), inventory);
    }

    /// <param name="rarity">None stands for all.</param>
    private List<ItemInstance> ScrapOf(Rarity? rarity, IInventoryService inventory) =>
    [
        .. inventory.BagOf(m_ClassId).Where(item => (rarity is null || item.Rarity == rarity) && IsScrap(item, inventory)),
    ];

    /// <summary>
    /// The one rule for what may go: not locked, not special and not worn by any hero, whatever
    /// class is being shown.
    /// </summary>
    private static bool IsScrap(ItemInstance item, IInventoryService inventory) =>
        !item.Locked && !ItemMath.IsSpecial(inventory.DefOf(item)) && !inventory.IsEquippedByAnyone(item.Uid);

    private void AskToSalvage(ScrapRow row)
    {
        if (CoreRefs.Inventory is not { } inventory)
            return;

        // The button is off for an empty row, but the bag may have changed since the row was
        // drawn, so the count is checked again.
        var scrap = ScrapOf(row.Rarity, inventory);
        if (scrap.Count == 0)
        {
            Deny(row.Salvage.Root);
            return;
        }

        string kind = row.Rarity is { } rarity ? UIKit.Colorize(HubFormat.RarityName(rarity), row.Color) : Loc.T("ui.hub.forge.bulk_all_word");
        // Rare and above, and the row for everything, are marked as dangerous. The comparison
        // relies on the order of the Rarity values.
        Confirm(
            Loc.T("ui.hub.forge.bulk_title"), Loc.T("ui.hub.forge.bulk_body", scrap.Count, kind, Loc.Num(scrap.Sum(inventory.SalvageValue))),
            Loc.T("ui.hub.forge.bulk_btn"), () => Salvage(row, inventory), danger: row.Rarity is null or >= Rarity.Rare);
    }

    /// <summary>What has been locked or put on since the question is left alone.</summary>
    private void Salvage(ScrapRow row, IInventoryService inventory)
    {
        // Sum does the work here: it calls Salvage for each item and adds up the shards returned.
        // ScrapOf has already copied the items into a list, so the loop does not walk the bag
        // while items leave it.
        int shards = ScrapOf(row.Rarity, inventory).Sum(inventory.Salvage);
        if (shards < 1)
        {
            Deny(row.Salvage.Root);
            return;
        }

        Burst.EmitAt(row.Salvage.Root, row.Color, 30, speed: 140f, gravity: -240f);
        Floaters.ShowAt(row.Salvage.Root, Loc.T("ui.hub.inventory.shards_gain", Loc.Num(shards)), UITheme.Shield, size: 16f, rise: 28f);
    }

    private sealed class ScrapRow
    {
        private readonly CanvasText m_Name;
        private readonly CanvasText m_Count;

        public ScrapRow(UIRect parent, Rarity? rarity, Action<ScrapRow> salvage)
        {
            Rarity = rarity;
            Color = rarity is { } known ? RarityColors.Of(known) : Color.White;
            var row = HubUI.Row(parent, height: 17f, spacing: 3f, name: "Scrap");
            m_Name = UIKit.FitLine(HubUI.Line(row, "", 8f, Color, name: "Name"), min: 6f)!;
            UIKit.Layout(m_Name, prefW: 52f);
            m_Count = HubUI.Number(row, "", 8f, UITheme.TextDim, name: "Count");
            UIKit.Layout(m_Count, prefW: 18f);
            Salvage = HubCostButton.Create(row, () => salvage(this), ButtonStyle.Danger, height: 16f, name: "Salvage");
        }

        public Rarity? Rarity { get; }

        public Color Color { get; }

        public HubCostButton Salvage { get; }

        public void Show(List<ItemInstance> scrap, IInventoryService inventory)
        {
            m_Name.Text = Rarity is { } rarity ? HubFormat.RarityName(rarity) : Loc.T("ui.hub.forge.bulk_all");
            m_Count.Text = $"{scrap.Count}";
            // The button shows a gain and not a price, so it always counts as affordable; only an
            // empty list turns it off.
            Salvage.Set(Loc.T("ui.hub.forge.bulk_btn"), CurrencyType.Shards, scrap.Sum(inventory.SalvageValue), isAffordable: true);
            Salvage.SetEnabled(scrap.Count > 0);
        }
    }
}
