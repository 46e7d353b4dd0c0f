/*
 * Lists the curses and boons of the run in the pause menu, in a scrolling column. BuildBoons makes
 * the empty list once, inside m_RunInfo, which must exist by then. ShowBoons fills it and is
 * called again whenever the run's numbers are refreshed, so it reuses the rows in m_Rows and only
 * switches off those left over. Each BoonRow is bound to no boon: its two Show methods overwrite
 * everything that the row displays.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.UI;

// The boons that the hero carries, one row each. Rows are made as they are needed, and kept.
public sealed partial class CorePauseScreen
{
    private const float RowHeight = 28f;
    private const float SlotSize = 24f;

    private readonly List<BoonRow> m_Rows = [];
    private UIRect m_BoonList = null!;
    private CanvasText m_NoBoons = null!;

    /// <summary>What a boon does, in its own words, else as a list of its numbers.</summary>
    public static string BoonDescription(BlessingDef boon) =>
        CoreText.Desc(boon) is { Length: > 0 } words ? words : string.Join('\n', boon.Mods.Select(CoreText.FormatMod));

    private void BuildBoons()
    {
        m_BoonList = UIKit.ScrollList(m_RunInfo, out var scroll, name: "Boons");
        UIKit.VLayout(m_BoonList, spacing: 3f, padding: 0f, controlHeight: true);
        UIKit.Layout(scroll, flexH: 1f);
        // It hangs on the scroll view and not on m_BoonList, so the column's layout does not count
        // it as a row.
        m_NoBoons = UIKit.LocText(scroll.Rect, "ui.core.pause.no_boons", 10f, UITheme.TextDim, name: "None");
        m_NoBoons.Style = TextStyle.Italic;
    }

    private void ShowBoons(IReadOnlyDictionary<string, int> stacks, IReadOnlyCollection<StatMod> curses)
    {
        // Rows are added but never removed. With 2 curses and 3 boons there are 5; if 3 entries
        // remain later, rows 3 and 4 are only hidden.
        while (m_Rows.Count < stacks.Count + curses.Count)
            m_Rows.Add(new BoonRow(m_BoonList));

        int shown = 0;
        // Curses take the first rows, so they stand above the boons.
        foreach (var curse in curses)
            m_Rows[shown++].Show(curse);
        foreach (var (id, count) in stacks)
            m_Rows[shown++].Show(id, count);
        for (int spare = shown; spare < m_Rows.Count; spare++)
            m_Rows[spare].Root.Active = false;

        m_NoBoons.Rect.Active = shown == 0;
    }

    private sealed class BoonRow
    {
        private readonly UIKit.Slot m_Slot;
        private readonly CanvasText m_Name;
        private readonly CanvasText m_Description;

        public BoonRow(UIRect list)
        {
            Root = UIKit.Rect(list, "Boon");
            m_Slot = CoreWidgets.RaritySlot(Root, SlotSize, null, UITheme.Text);
            m_Name = CoreWidgets.Label(Root, null, 10f, UITheme.Text, TextAlignment.Left, "Name");
            m_Description = UIKit.Text(Root, null, 8f, UITheme.TextDim, TextAlignment.TopLeft, "Description");

            UIKit.Layout(Root, prefH: RowHeight);
            m_Slot.Root.Place(new(0f, 0.5f), new(SlotSize, SlotSize));
            // The anchors span only the top edge, and the negative bottom pulls the name down to a
            // strip 12 high. The description gets the 16 below it, and both start 4 to the right
            // of the slot.
            m_Name.Rect.Stretch(new(0f, 1f), Vector2.One, new Padding(Left: RowHeight, Bottom: -12f));
            m_Description.Rect.Stretch(new Padding(Left: RowHeight, Top: 12f));
            UIKit.FitLine(m_Name, min: 7f);
            UIKit.FitBlock(m_Description, min: 6f);
        }

        public UIRect Root { get; }

        public void Show(string id, int stacks)
        {
            // A boon that ContentDB does not know is still listed, with a name made from its id,
            // plain colour and no description.
            var boon = ContentDB.Blessings.TryGet(id, out var known) ? known : null;
            // Being cursed outweighs rarity in the choice of colour.
            var color = boon is null ? UITheme.Text : boon.Cursed ? UITheme.Veyl : RarityColors.Of(boon.Rarity);
            string name = boon is null ? CoreText.Humanize(id) : CoreText.Name(boon);
            string count = stacks > 1 ? "  " + CoreText.Colorize(Loc.T("ui.core.stacks", stacks), UITheme.TextDim) : "";

            UIKit.SetSlot(m_Slot, CoreSprites.Try(boon?.IconKey), color);
            (m_Name.Text, m_Name.Color) = (name + count, color);
            m_Description.Text = boon is null ? "" : BoonDescription(boon);
            // The row may have been switched off as a spare by an earlier call.
            Root.Active = true;
        }

        public void Show(StatMod curse)
        {
            UIKit.SetSlot(m_Slot, CoreSprites.Try("fx.sign_curse"), UITheme.Veyl);
            (m_Name.Text, m_Name.Color) = (Loc.TOr(KeyOf(curse.Stat), null) ?? CoreText.FormatMod(curse), UITheme.Veyl);
            m_Description.Text = Loc.T("ui.core.boon.lasts");
            Root.Active = true;
        }

        /// <summary>What was said when it was laid on the hero.</summary>
        private static string? KeyOf(StatType weakness) => weakness switch
        {
            StatType.MoveSpeed   => "ui.dungeon.event.curse.slow",
            StatType.Damage      => "ui.dungeon.event.curse.weak",
            StatType.LightRadius => "ui.dungeon.event.curse.dark",
            StatType.MaxShield   => "ui.dungeon.event.curse.frail",
            _                    => null,
        };
    }
}
