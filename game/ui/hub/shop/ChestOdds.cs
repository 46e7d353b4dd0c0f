/*
 * Shows a table of the chances of each rarity for the chests opened in town. The constructor
 * builds the header, the scrolling list and the note; Show then fills in names and numbers and may
 * be called again at will. Show works out two things for the whole table, how many columns are
 * visible and the best rarity that can drop now, and hands both to each Row. Header and cells are
 * both made in the order of the Rarity values, so an index means the same rarity in either, and in
 * a chest's Odds.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>The chance of each rarity in each kind of chest, as far as the player has come.</summary>
internal sealed class ChestOdds
{
    /// <summary>
    /// Header names and cells share this width, and both strips use a spacing of 4, so the numbers
    /// stand under their names.
    /// </summary>
    private const float ColumnWidth = 42f;
    private const float RowHeight = 26f;

    /// <summary>The others stand in the dungeon only, and follow its odds.</summary>
    private static readonly string[] s_OpenedInTown = ["wood", "iron", "gold"];

    private readonly List<CanvasText> m_Header = [];
    private readonly HubViewPool<Row> m_Rows;

    public ChestOdds(UIRect area)
    {
        var box = HubUI.Box(area, "Table").Rect;
        HubUI.BoxCaption(box, "ui.hub.shop.odds");
        var header = HubUI.TopStrip(box, "Header", height: 12f, fromTop: 18f, sidePad: 6f);
        UIKit.HLayout(header, spacing: 4f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
        // The spacer takes up the room that icon and name fill in the rows, which pushes the
        // rarity names over to their columns.
        HubUI.Spacer(header);
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var name = UIKit.FitLine(HubUI.Line(header, "", 8f, RarityColors.Of(rarity), TextAlignment.Center, "Rarity"), min: 6f)!;
            UIKit.Layout(name, prefW: ColumnWidth, flexW: 0f);
            m_Header.Add(name);
        }

        var list = UIKit.Rect(box, "List").Stretch(new Padding(6f, 6f, Top: 32f, Bottom: 30f));
        var rows = HubUI.VScroll(list, out _, spacing: 2f, padding: 0f);
        m_Rows = new HubViewPool<Row>(() => new Row(rows), static row => row.Root.SceneObject);
        var note = UIKit.FitBlock(UIKit.LocText(box, "ui.compliance.shop.odds_note", 8f, UITheme.TextDim, TextAlignment.Center, "Note"), min: 6f)!;
        note.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(6f, 6f, Top: -28f, Bottom: 3f));
    }

    /// <summary>
    /// The texts are set here and not in the constructor, so each call picks up the present
    /// language and the player's progress.
    /// </summary>
    public void Show()
    {
        var chests = s_OpenedInTown.Select(id => ContentDB.Chests[id]).ToList();
        // The Mythic column appears only if at least one town chest has a chance for it. Taking
        // one off the count hides the last column, so this relies on Mythic being the last rarity.
        int columns = chests.Any(chest => chest.Odds.ElementAtOrDefault((int)Rarity.Mythic) > 0f) ? m_Header.Count : m_Header.Count - 1;
        foreach (var (index, name) in m_Header.Index())
        {
            name.Text = HubFormat.RarityName((Rarity)index);
            name.Rect.Active = index < columns;
        }

        // What is too rare for now counts towards the best that can drop.
        int best = (int)MetaTuning.RollCeiling(LootRoller.ProfileAct());
        m_Rows.Begin();
        foreach (var chest in chests)
            m_Rows.Next().Show(chest, columns, best);
        m_Rows.End();
    }

    private sealed class Row
    {
        private readonly Image m_Icon;
        private readonly CanvasText m_Name;
        private readonly List<CanvasText> m_Cells = [];

        public Row(UIRect list)
        {
            Root = HubUI.Row(list, RowHeight, spacing: 4f, name: "Odds");
            m_Icon = HubUI.Icon(Root, null, 24f);
            m_Name = UIKit.FitLine(HubUI.Line(Root, "", 8f, name: "Name"), min: 6f)!;
            UIKit.Layout(m_Name, prefW: 0f, flexW: 1f);
            // One cell is made for each rarity, also for a column that may be hidden, so Show only
            // has to switch cells on or off.
            foreach (var rarity in Enum.GetValues<Rarity>())
            {
                var cell = HubUI.Number(Root, "", 8f, RarityColors.Of(rarity), TextAlignment.Center, "Cell");
                UIKit.Layout(cell, prefW: ColumnWidth, prefH: RowHeight);
                m_Cells.Add(cell);
            }
        }

        public UIRect Root { get; }

        public void Show(ChestDef chest, int columns, int best)
        {
            CoreWidgets.SetIcon(m_Icon, HubArt.ChestIcon(chest));
            m_Name.Text = CoreText.Name(chest);
            foreach (var (index, cell) in m_Cells.Index())
            {
                // Below best, a cell shows the chest's own chance; at best, that chance plus all
                // the higher ones; above it, nothing. Odds of 0.5, 0.3, 0.15 and 0.05 with best at
                // 2 show 50, 30, 20 and a dash. A list shorter than the rarities counts as zero at
                // its end, and negative odds add nothing to the sum.
                float share = index < best ? chest.Odds.ElementAtOrDefault(index)
                    : index == best ? chest.Odds.Skip(best).Sum(odds => MathF.Max(0f, odds))
                    : 0f;
                // The share is a fraction, shown as a percentage with at most one decimal: 0.125
                // becomes 12.5 in the player's number format.
                cell.Text = share > 0f ? Loc.WithPercent((100f * share).ToString("0.#", Loc.Culture)) : "-";
                cell.Color = cell.Color.WithAlpha(share > 0f ? 1f : 0.4f);
                cell.Rect.Active = index < columns;
            }
        }
    }
}
