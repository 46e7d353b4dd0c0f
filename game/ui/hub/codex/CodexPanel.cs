/*
 * The shared index s_Tab decides what is on display: the keys in s_Tabs, the list that is Current
 * and the way entries are counted. Turn and Select change that state and mark the panel dirty, and
 * Refresh derives the list, the counts and the right-hand page from it. m_Lists is read with the
 * same index as s_Tabs, so both must keep the same order.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The book of what the runs have uncovered: pages and secrets, beasts, and the relics of the rifts.</summary>
public sealed partial class CodexPanel : HubPanelBase
{
    private const int RelicTab = 2;

    /// <summary>The right-hand page begins with the prompt. The empty text is for a list without entries.</summary>
    private static readonly (string TitleKey, string PromptKey, string EmptyKey)[] s_Tabs =
    [
        ("ui.hub.codex.lore",     "ui.hub.codex.pick_lore",  "ui.hub.codex.no_lore"),
        ("ui.hub.codex.bestiary", "ui.hub.codex.pick_beast", "ui.hub.codex.no_beasts"),
        ("ui.hub.codex.relics",   "ui.hub.codex.pick_relic", "ui.hub.codex.no_relics"),
    ];

    /// <summary>The codex opens again at the tab where it was closed, until the game ends.</summary>
    private static int s_Tab;

    protected override string TitleKey => "ui.hub.codex.title";

    protected override HubPanel PanelId => HubPanel.Codex;

    protected override bool ShowCurrencies => false;

    private EntryList Current => m_Lists[s_Tab];

    internal static void ResetStatics() => s_Tab = 0;

    protected override void OnShow() => Array.ForEach(m_Lists, static list => list.ScrollToTop());

    protected override void Refresh()
    {
        var (titleKey, promptKey, emptyKey) = s_Tabs[s_Tab];
        foreach (var list in m_Lists)
            list.Area.Active = list == Current;
        m_Empty.Rect.Active = Current.Fill() == 0;
        m_Empty.Text = Loc.T(emptyKey);
        m_Counts.Text = s_Tab == RelicTab ? CountRelics() : CountAll();

        if (Current.Selected is { } entry)
            m_Reader.Show(entry);
        else
            m_Reader.Invite(titleKey, promptKey);
    }

    private static string CountRelics()
    {
        // AllRelics runs its query anew on each call, so one list serves both numbers: 3 known
        // relics out of 5 give 3 and 5.
        var relics = CodexSection.AllRelics().ToList();
        return Loc.T("ui.hub.codex.relic_counts", relics.Count(CodexKnowledge.IsKnown), relics.Count);
    }

    private static string CountAll()
    {
        var beasts = CodexSection.Beasts().ToList();
        return Loc.T(
            "ui.hub.codex.counts",
            ContentDB.Lore.All.Count(CodexKnowledge.IsKnown), ContentDB.Lore.All.Count,
            ContentDB.Secrets.All.Count(CodexKnowledge.IsKnown), ContentDB.Secrets.All.Count,
            beasts.Count(CodexKnowledge.IsKnown), beasts.Count);
    }

    private void Turn(int tab)
    {
        // The tab that is already open makes no sound and causes no refresh.
        if (tab == s_Tab)
            return;

        s_Tab = tab;
        Cue.UiSound("sfx.ui_tab");
        MarkDirty();
    }

    private void Select(Def entry)
    {
        // The choice is kept in the list itself, so each tab remembers its own entry.
        Current.Selected = entry;
        m_Reader.ScrollToTop();
        // The pattern covers pages and secrets alike before the && applies. An unknown one sounds
        // the error, yet it stays selected and is shown.
        if (entry is LoreDef or SecretDef && !CodexKnowledge.IsKnown(entry))
            Cue.UiSound("sfx.ui_error");
        MarkDirty();
    }
}
