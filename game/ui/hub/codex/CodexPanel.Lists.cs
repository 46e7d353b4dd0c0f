/*
 * Builds the codex's tabs, its three lists and the reader beside them. Each list is an EntryList,
 * which pairs an area and a scroll view with a function that refills its pooled views from
 * CodexSection. Building fills nothing: the functions run later through EntryList.Fill, and only
 * then read Current to mark the chosen entry. A click on a lore row or a cell ends in Select with
 * the entry that the view shows at that moment.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// The left-hand page: one list for each tab, of which one is to be seen.
public sealed partial class CodexPanel
{
    /// <summary>
    /// The left page ends and the reader begins at this share of the width, so both move together.
    /// </summary>
    private const float ListShare = 0.44f;
    private const float CellSize = 32f;
    private const float CellGap = 3f;

    /// <summary>In the order of their tabs.</summary>
    private EntryList[] m_Lists = null!;

    private CanvasText m_Counts = null!;
    private CanvasText m_Empty = null!;
    private CodexReader m_Reader = null!;

    protected override void BuildContent(UIRect content)
    {
        var top = HubUI.TopStrip(content, "Top", height: 18f);
        HubUI.Tabs(
            UIKit.Rect(top, "Left").Stretch(Vector2.Zero, new(0.5f, 1f)), [.. s_Tabs.Select(static tab => tab.TitleKey)], Turn, s_Tab);
        m_Counts = UIKit.FitLine(HubUI.Line(top, "", 8f, UITheme.Gold, TextAlignment.Right, "Counts"), min: 6f)!;
        m_Counts.Rect.Stretch(new(0.5f, 0f), Vector2.One, Padding.Symmetric(4f, 0f));

        var body = UIKit.Rect(content, "Body").Stretch(new Padding(Top: 22f));
        var left = HubUI.Box(body, "Left").Rect.Stretch(Vector2.Zero, new(ListShare, 1f));
        // The place in the array ties a list to its tab, so a new list has to stand at the same
        // place in both.
        m_Lists = [BuildLore(AddArea(left, "Lore")), BuildBeasts(AddArea(left, "Beasts")), BuildRelics(AddArea(left, "Relics"))];
        m_Empty = UIKit.Text(left, "", 10f, UITheme.TextDim, name: "Empty");
        m_Reader = new CodexReader(HubUI.Box(body, "Reader").Rect.Stretch(new(ListShare, 0f), Vector2.One, new Padding(Left: 6f)));
    }

    private static void LayCells(UIRect area, TextAnchor align) =>
        UIKit.Grid(area, new(CellSize, CellSize), new(CellGap, CellGap), padding: 2f).Alignment = align;

    /// <summary>
    /// All lists get the same space on the page and lie over one another, so only one area should
    /// be active at a time.
    /// </summary>
    private static UIRect AddArea(UIRect page, string name) => UIKit.Rect(page, name).Stretch(4f);

    private EntryList BuildLore(UIRect area)
    {
        var column = HubUI.VScroll(area, out var scroll, spacing: 1f, padding: 1f);
        // Headings and pages come from one pool, which keeps them in reading order in the column.
        // A row may thus be a heading in one fill and a page in the next.
        var rows = new HubViewPool<LoreRow>(() => new LoreRow(column, Select), static row => row.Root.SceneObject);
        return new EntryList(area, scroll, () =>
        {
            rows.Begin();
            foreach (var section in CodexSection.Lore())
            {
                rows.Next().ShowHeading(section);
                foreach (var entry in section.Entries)
                    rows.Next().ShowEntry(entry, isSelected: entry == Current.Selected);
            }

            rows.End();
            // Headings count as well, so two sections with three pages each give 8. Only a list
            // without sections gives 0.
            return rows.Count;
        });
    }

    private EntryList BuildBeasts(UIRect area)
    {
        var grid = UIKit.ScrollList(area, out var scroll);
        LayCells(grid, TextAnchor.UpperCenter);
        var cells = AddCells(grid);
        // The beasts have no headings, so one grid and one pool hold them all.
        return new EntryList(area, scroll, () => Fill(cells, CodexSection.Beasts()));
    }

    private EntryList BuildRelics(UIRect area)
    {
        var column = HubUI.VScroll(area, out var scroll, spacing: 4f, padding: 1f);
        // Each group makes a pool of cells for its own grid through AddCells, so cells never move
        // from one group to another.
        var groups = new HubViewPool<RelicGroup>(() => new RelicGroup(column, AddCells), static group => group.Root.SceneObject);
        return new EntryList(area, scroll, () =>
        {
            groups.Begin();
            foreach (var section in CodexSection.Relics())
            {
                var group = groups.Next();
                group.ShowHeading(section);
                Fill(group.Cells, section.Entries);
            }

            groups.End();
            // Counts the groups, not the relics in them.
            return groups.Count;
        });
    }

    private HubViewPool<CodexCell> AddCells(UIRect grid) =>
        new(() =>
        {
            // Declared before it is made because the click handler names it. The handler runs only
            // on a later click, when the variable has long been set.
            CodexCell cell = null!;
            cell = new CodexCell(grid, CellSize, entry =>
            {
                CorePunch.On(cell.Root).Punch(0.2f, HubUI.PunchSeconds);
                Select(entry);
            });
            return cell;
        }, static cell => cell.Root.SceneObject);

    /// <summary>
    /// Shared by the beasts and by each relic group. An empty sequence still goes through Begin and
    /// End, and gives 0.
    /// </summary>
    private int Fill(HubViewPool<CodexCell> cells, IEnumerable<Def> entries)
    {
        cells.Begin();
        foreach (var entry in entries)
            cells.Next().Show(entry, isSelected: entry == Current.Selected);
        cells.End();
        return cells.Count;
    }

    /// <summary>What a tab shows on the left-hand page.</summary>
    /// <param name="fill">Returns the number of its entries.</param>
    private sealed class EntryList(UIRect area, ScrollView scroll, Func<int> fill)
    {
        public UIRect Area { get; } = area;

        /// <summary>The entry that was chosen last.</summary>
        public Def? Selected { get; set; }

        public int Fill() => fill();

        public void ScrollToTop() => HubUI.ScrollToTop(scroll);
    }

    /// <summary>A row of the lore list: the heading of a place, or one of its pages.</summary>
    private sealed class LoreRow
    {
        private readonly Image m_Plate;
        private readonly Button m_Button;
        private readonly CanvasText m_Text;
        private readonly CanvasText m_Count;
        private readonly Image m_Lock;
        /// <summary>
        /// Null until the row first shows a page. A row that turns into a heading keeps its old
        /// entry, so it must not be clickable then.
        /// </summary>
        private Def? m_Entry;

        public LoreRow(UIRect column, Action<Def> select)
        {
            m_Plate = UIKit.Swallow(UIKit.Image(column, "ui.button", sliced: true, name: "Row"));
            UIKit.Layout(m_Plate, prefH: 18f, flexW: 1f);
            m_Button = UIKit.PlainButton(m_Plate)!;
            Root.Add<UIPressFx>();
            m_Button.Clicked += UIKit.PlayClick;
            // Reads the field at the time of the click, so a reused row selects its present entry.
            // The null is ruled out because ShowHeading turns the button off and only ShowEntry
            // turns it on.
            m_Button.Clicked += () => select(m_Entry!);

            m_Text = UIKit.FitLine(HubUI.Line(Root, "", 8f, name: "Text"), min: 6f)!;
            // The right padding keeps the text clear of the count and the lock, which share that
            // end of the row; a heading uses the one, an unknown page the other.
            m_Text.Rect.Stretch(new Padding(Left: 6f, Right: 30f));
            m_Count = HubUI.Number(Root, "", 8f, align: TextAlignment.Right, name: "Count");
            m_Count.Rect.Stretch(new(0.6f, 0f), Vector2.One, new Padding(Right: 5f));
            m_Lock = UIKit.Image(Root, "ui.icon_lock", Color.White.WithAlpha(0.6f), name: "Lock");
            m_Lock.Rect.Place(new(1f, 0.5f), new(8f, 8f), new(-6f, 0f));
        }

        public UIRect Root => m_Plate.Rect;

        /// <summary>
        /// Must undo whatever ShowEntry leaves behind: the plate becomes clear, the lock is hidden
        /// and the button is switched off. Anything new that one of the two sets has to be set by
        /// the other as well.
        /// </summary>
        public void ShowHeading(CodexSection section)
        {
            Write(section.Title, 10f, section.Color, Color.Clear);
            m_Count.Text = section.Count;
            m_Count.Color = section.IsComplete ? UITheme.Good : UITheme.Gold;
            m_Lock.Enabled = false;
            m_Button.Interactable = false;
        }

        public void ShowEntry(Def entry, bool isSelected)
        {
            m_Entry = entry;
            bool isKnown = CodexKnowledge.IsKnown(entry);
            Write(
                isKnown ? Loc.T(entry.NameKey) : Loc.T("ui.hub.unknown"), 8f, isKnown ? UITheme.Text : UITheme.TextDim,
                isSelected ? UIKit.StyleTint(ButtonStyle.Primary) : Color.White.WithAlpha(0.55f));
            // Clears the count that the row may still have from its time as a heading.
            m_Count.Text = "";
            m_Lock.Enabled = !isKnown;
            m_Button.Interactable = true;
        }

        private void Write(string text, float size, Color color, Color plate)
        {
            m_Text.Text = text;
            m_Text.Color = color;
            m_Plate.Color = plate;
            // The size is set each time because headings use 10 and pages 8, and the same row can
            // be either.
            TextScaler.SetSize(m_Text, size);
        }
    }

    private sealed class RelicGroup
    {
        private readonly CanvasText m_Title;
        private readonly CanvasText m_Count;

        /// <summary>
        /// The way to make cells is passed in, since a nested class has no panel instance whose
        /// AddCells it could call.
        /// </summary>
        public RelicGroup(UIRect column, Func<UIRect, HubViewPool<CodexCell>> addCells)
        {
            Root = UIKit.Rect(column, "RelicGroup");
            UIKit.VLayout(Root, spacing: 2f, padding: 0f, TextAnchor.UpperLeft, controlHeight: true);
            var head = HubUI.Row(Root, height: 14f, name: "Head");
            m_Title = UIKit.FitLine(HubUI.Line(head, "", 10f, name: "Title"), min: 7f)!;
            // The title asks for no width of its own and takes what the count's fixed 28 leaves,
            // so a long name shrinks instead of pushing the count out.
            UIKit.Layout(m_Title, prefW: 0f, flexW: 1f);
            m_Count = HubUI.Number(head, "", 8f, align: TextAlignment.Right, name: "Count");
            UIKit.Layout(m_Count, prefW: 28f);

            var grid = UIKit.Rect(Root, "Grid");
            LayCells(grid, TextAnchor.UpperLeft);
            Cells = addCells(grid);
        }

        public UIRect Root { get; }

        public HubViewPool<CodexCell> Cells { get; }

        /// <summary>
        /// Writes only the heading; the caller fills Cells with the entries of the same section
        /// right after.
        /// </summary>
        public void ShowHeading(CodexSection section)
        {
            m_Title.Text = section.Title;
            m_Title.Color = section.Color;
            m_Count.Text = section.Count;
            m_Count.Color = section.IsComplete ? UITheme.Good : UITheme.Gold;
        }
    }
}
