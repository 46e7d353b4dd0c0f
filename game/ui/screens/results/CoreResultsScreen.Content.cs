/*
 * Builds the widgets of the results screen once, in Build, and fills them anew from a RunResult
 * each time Show runs. Rows, item cells and record badges sit in lists that only grow. A run that
 * needs fewer of them turns the rest off through Root.Active, and the reveal later skips whatever
 * is turned off. Within Show the order matters: stats, records and advice have to be in place
 * before ArrangeRows can share out the height of the left panel. The Continue button stays hidden
 * until the reveal has run to its end.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What it shows. Rows, cells and badges are made as they are needed, and kept for the next run.
public sealed partial class CoreResultsScreen
{
    /// <summary>
    /// Counts lost pieces too: with 8 of those on show, 40 places are left for what the run
    /// brought.
    /// </summary>
    private const int MostItems = 48;
    private const int MostLosses = 8;
    private const int MostRecords = 4;

    private static readonly Color s_Defeat = new(0.9f, 0.25f, 0.22f);
    private static readonly Color s_Killer = new(1f, 0.45f, 0.4f);

    private readonly List<StatRow> m_Rows = [];
    private readonly List<SpoilCell> m_Cells = [];
    private readonly List<RecordBadge> m_Records = [];
    /// <summary>
    /// Rows in use for the run on show; those from this index on are spare. ArrangeRows divides by
    /// it, which works because ShowStats takes at least five rows before that.
    /// </summary>
    private int m_RowCount;

    private CoreScenery m_Scenery = null!;
    private CoreEmberField m_Embers = null!;
    private UIRect m_Banner = null!;
    private Image m_BannerGlow = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Subtitle = null!;
    private CoreSparkleBurst m_Burst = null!;

    private UIRect m_StatsPanel = null!;
    private UIRect m_RowColumn = null!;
    private UIRect m_RecordColumn = null!;
    private CanvasText m_Advice = null!;

    private UIRect m_LootPanel = null!;
    private CanvasText m_Spoils = null!;
    private UIRect m_Grid = null!;
    private ScrollView m_GridScroll = null!;
    private CanvasText m_NoSpoils = null!;
    private CanvasText m_Tooltip = null!;
    private ExperienceBlock m_Experience = null!;

    private Button m_Continue = null!;
    private CanvasText m_Hint = null!;

    protected override void Build()
    {
        // A tap on the backdrop only sets the skip flag. Leaving the screen goes through Continue.
        CoreWidgets.Dimmer(Rt, 0.9f, Skip);
        m_Scenery = CoreScenery.Create(Rt);
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.45f));
        m_Embers = CoreEmberField.Create(Rt, count: 26);

        var area = UIKit.SafeArea(Rt);
        BuildBanner(area);
        BuildStats(area);
        BuildLoot(area);
        m_Continue = UIKit.LocButton(area, "ui.core.continue", Continue, ButtonStyle.Primary, name: "Continue");
        m_Hint = UIKit.Text(area, null, 8f, UITheme.TextDim, TextAlignment.Bottom, "Hint");
        CorePadPrompt.Attach(m_Hint, pad: null, "ui.core.results.tap_skip");
        CorePulse.Add(m_Hint, speed: 0.8f, alphaMin: 0.4f, alphaMax: 1f);
        // Has to come last, since it positions the widgets made above and would meet null fields
        // any earlier.
        Place();
    }

    private void BuildBanner(UIRect area)
    {
        m_Banner = area.AddChild("Banner");
        m_BannerGlow = CoreWidgets.Glow(m_Banner, new Color(1f, 0.6f, 0.2f, 0.4f), new(460f, 90f));
        m_Title = CoreWidgets.Header(m_Banner, null, 34f, UITheme.Gold, "Title");
        m_Subtitle = CoreWidgets.Label(m_Banner, null, 10f, UITheme.TextDim, name: "Subtitle");

        // On a wide screen a blade stands behind it.
        CoreTextFx.Outline(m_Subtitle, Color.Black.WithAlpha(0.9f));
        m_Burst = CoreSparkleBurst.Create(m_Banner, count: 30);
    }

    private void BuildStats(UIRect area)
    {
        var panel = UIKit.Panel(area, "Stats", dark: true);
        panel.IsPointerTarget = false;
        m_StatsPanel = panel.Rect;
        m_RowColumn = UIKit.Rect(m_StatsPanel, "Rows");
        m_RecordColumn = UIKit.Rect(m_StatsPanel, "Records");
        // Made before any badge, so the advice is the first child of the column and stands above
        // the records.
        m_Advice = UIKit.Text(m_RecordColumn, null, 8f, align: TextAlignment.TopLeft, name: "Advice");
        m_Advice.Margins = new Padding(Left: 2f, Right: 2f);
    }

    private void BuildLoot(UIRect area)
    {
        var panel = UIKit.Panel(area, "Loot", dark: true);
        panel.IsPointerTarget = false;
        m_LootPanel = panel.Rect;
        m_Spoils = UIKit.LocText(m_LootPanel, "ui.core.results.spoils", 10f, UITheme.TextDim, TextAlignment.TopLeft, "Spoils");
        // Cells are added to m_Grid, the content that scrolls; m_GridScroll is the window around
        // it, which is what gets placed and scrolled back to the top.
        m_Grid = UIKit.ScrollList(m_LootPanel, out m_GridScroll, name: "Items");
        m_NoSpoils = UIKit.Text(m_LootPanel, null, 10f, UITheme.TextDim, name: "None");
        m_NoSpoils.Style = TextStyle.Italic;
        m_Tooltip = UIKit.Text(m_LootPanel, null, 8f, align: TextAlignment.TopLeft, name: "Tooltip");
        m_Experience = new ExperienceBlock(m_LootPanel);
    }

    private void Show(RunResult result)
    {
        ShowBanner(result);
        ShowStats(result);
        ShowRecords(result.NewRecords);
        m_Advice.Text = AdviceOf(result);
        // Reads the row count, the active badges and the height of the advice text, so it must
        // follow the calls that set them.
        ArrangeRows();
        ShowItems(result);
        m_NoSpoils.Text = Loc.T(result.Won ? "ui.core.results.no_spoils_won" : "ui.core.results.no_spoils");
        m_Experience.Show(result);
        m_Tooltip.Text = "";
        // The hint and the button take turns: the reveal swaps them back once everything is shown.
        m_Continue.Rect.Active = false;
        m_Hint.Rect.Active = true;
    }

    private void ShowBanner(RunResult result)
    {
        // The first match wins. A won tutorial must therefore stand before the general victory,
        // and a run that is marked both won and abandoned counts as won.
        var (key, color) = result switch
        {
            { Won: true, Mode: RunMode.Tutorial } => ("ui.core.results.learned", UITheme.Gold),
            { Won: true }                         => ("ui.core.results.victory", UITheme.Gold),
            { Abandoned: true }                   => ("ui.core.results.abandoned", UITheme.TextDim),
            _                                     => ("ui.core.results.defeat", s_Defeat),
        };
        m_Title.Text = Loc.T(key);
        CoreWidgets.PaintHeader(m_Title, color);
        m_Scenery.Show(result.Won ? "scenery.dawn" : "scenery.fallen");
        // Green and blue are lowered to warm the title's colour: the defeat red (0.9, 0.25, 0.22)
        // gives a glow of (0.9, 0.2, 0.132) at 0.35 alpha.
        m_BannerGlow.Color = new Color(color.R, 0.8f * color.G, 0.6f * color.B, 0.35f);
        m_Embers.Intensity = result.Won ? 1f : 0.45f;
        m_Embers.ColorA = result.Won ? UITheme.Ember : new Color(0.75f, 0.2f, 0.15f);

        // A part that is null or empty is left out before joining, so no separator dangles; gloom
        // tier 0 is such a part.
        string?[] parts =
        [
            NameOf(ContentDB.Classes, result.ClassId),
            NameOf(ContentDB.Biomes, result.BiomeId),
            result.GloomTier > 0 ? RunText.Gloom(result.GloomTier) : null,
        ];
        m_Subtitle.Text = string.Join("  ·  ", parts.Where(static part => !string.IsNullOrEmpty(part)));
    }

    /// <summary>
    /// An id the table does not know still gets a readable name, made from the id itself.
    /// </summary>
    private static string NameOf<T>(ContentDB.Table<T> table, string? id) where T : Def =>
        table.TryGet(id, out var known) ? CoreText.Name(known) : CoreText.Humanize(id);

    private void ShowStats(RunResult result)
    {
        m_RowCount = 0;
        // Act 0 would have no numeral or boss floor to show, so the lowest act is 1.
        int act = Math.Max(1, result.Act);
        int bossFloor = RunMath.BossFloorIndex(ContentDB.Biomes.TryGet(result.BiomeId, out var biome) ? biome : null, act);
        // The global floor is lowered by one for the lookup and the result raised by one again,
        // then held at the boss floor of the act. A lookup of 3 shows as 4, unless the boss floor
        // is lower.
        int floor = Math.Min(RunMath.FloorIndexInAct(result.GlobalFloorReached - 1) + 1, bossFloor);
        NextRow().Show("ui.core.stat.floor", Loc.T("ui.core.act_floor", RunMath.Roman(act), floor), UITheme.Text, UIKit.MainFont);
        NextRow().Show("ui.core.stat.kills", result.Kills, UITheme.Text, KillsOf(result));
        NextRow().Show("ui.core.stat.time", CoreText.Clock(result.Seconds), UITheme.Text);
        NextRow().Show("ui.core.stat.gold", result.GoldKept, UITheme.Gold, GoldOf(result));
        NextRow().Show("ui.core.stat.shards", result.ShardsKept, UITheme.Text);
        // From here on rows appear only when they have something to tell. NextRow hands out places
        // in sequence, so a row left out leaves no gap.
        if (result.GemsEarned > 0)
            NextRow().Show("ui.core.stat.gems", result.GemsEarned, UITheme.Gem);
        if (result.SecretMinisSlain > 0)
            NextRow().Show("ui.core.stat.hunters", result.SecretMinisSlain, UITheme.Veyl);
        if (result.Mode == RunMode.Daily)
            NextRow().Show("ui.core.stat.daily", result.DailyScore, UITheme.Ember);
        // Needs a real defeat and a killer with a name; an abandoned run names nobody.
        if (result is { Won: false, Abandoned: false, KilledBy: { Length: > 0 } killer })
            NextRow().Show("ui.core.stat.slain_by", killer, s_Killer, UIKit.MainFont);

        // Rows left over from a run with more to tell would otherwise show its old numbers and be
        // revealed again.
        foreach (var spare in m_Rows.Skip(m_RowCount))
            spare.Root.Active = false;
    }

    /// <summary>
    /// Reuses the row at m_RowCount, or makes one when the list is used up, then moves the count
    /// on. On a new screen the first call makes row 0 and leaves the count at 1. ShowStats must set
    /// the count to 0 first.
    /// </summary>
    private StatRow NextRow()
    {
        if (m_RowCount == m_Rows.Count)
            m_Rows.Add(new StatRow(m_RowColumn, m_RowCount));
        return m_Rows[m_RowCount++];
    }

    /// <summary>
    /// Null when neither elites nor bosses fell, so the row has no remark. Otherwise both are
    /// named: 0 elites and 1 boss use the "many" wording for the elites and the "one" wording for
    /// the boss.
    /// </summary>
    private static string? KillsOf(RunResult result)
    {
        if (result is { EliteKills: <= 0, BossKills: <= 0 })
            return null;

        string elites = Loc.T(result.EliteKills == 1 ? "ui.core.stat.elites_one" : "ui.core.stat.elites_many", result.EliteKills);
        string lords = Loc.T(result.BossKills == 1 ? "ui.core.stat.lords_one" : "ui.core.stat.lords_many", result.BossKills);
        return WithRemark(result.Kills, $"({elites} · {lords})");
    }

    /// <summary>
    /// A remark appears only when a run that was not won cost gold. With 200 earned and 120 kept,
    /// the row reads 120, followed by a dimmed remark that names the 200.
    /// </summary>
    private static string? GoldOf(RunResult result) => result.Won || result.GoldKept >= result.GoldEarned
        ? null
        : WithRemark(result.GoldKept, Loc.T("ui.core.results.gold_kept", Loc.Num(result.GoldEarned)));

    private static string WithRemark(long number, string remark) => $"{Loc.Num(number)} {CoreText.Colorize(remark, UITheme.TextDim)}";

    /// <summary>What the player keeps comes first, then the best of what is missed at home, then what had no room.</summary>
    private void ShowItems(RunResult result)
    {
        // Sorted by rarity before the cut, so the rarest eight survive it.
        var lost = result.MadeRoom.OrderByDescending(static item => item.Rarity).Take(MostLosses).ToList();
        // False sorts before true, so pieces that became shards are the first to fall to the
        // limit. With 45 kept, 5 turned to shards and 8 lost, 40 kept and 8 lost pieces are shown
        // and no shards. The lookup yields an empty group for a key it lacks, so neither group
        // needs a check.
        var finds = result.Items.OrderBy(SpoilCell.BecameShards).Take(MostItems - lost.Count).ToLookup(SpoilCell.BecameShards);
        ItemInstance[] shown = [.. finds[false], .. lost, .. finds[true]];
        // Each new cell is given LookAt, which writes the tooltip for the item the cell holds at
        // that time.
        while (m_Cells.Count < shown.Length)
            m_Cells.Add(new SpoilCell(m_Grid, m_Cells.Count, LookAt));

        // Whether a piece was at home is told by its presence among the lost ones, as the joined
        // array no longer keeps the groups apart.
        foreach (var (i, item) in shown.Index())
            m_Cells[i].Show(item, wasAtHome: lost.Contains(item));
        foreach (var spare in m_Cells.Skip(shown.Length))
            spare.Root.Active = false;
        // The words that nothing was found give way even if all that is shown is lost or turned to
        // shards.
        m_NoSpoils.Rect.Active = shown.Length == 0;
        HubUI.ScrollToTop(m_GridScroll);
    }

    private void ShowRecords(List<string> records)
    {
        // Records past the fourth are dropped in the order they came. The badges left active here
        // are what ArrangeRows counts.
        int count = Math.Min(records.Count, MostRecords);
        while (m_Records.Count < count)
            m_Records.Add(new RecordBadge(m_RecordColumn, m_Records.Count));

        for (int i = 0; i < count; i++)
            m_Records[i].Show(records[i]);
        foreach (var spare in m_Records.Skip(count))
            spare.Root.Active = false;
    }

    /// <summary>Whoever has fallen is told how to live longer.</summary>
    private static string AdviceOf(RunResult result) => result is { Abandoned: false, DeathTipKey: { Length: > 0 } tip }
        ? Loc.T("ui.core.sentences", CoreText.Colorize(Loc.T("ui.core.results.tip"), UITheme.Ember), Loc.T(tip))
        : "";
}
