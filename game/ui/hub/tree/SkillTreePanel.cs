/*
 * Lays out the skill tree panel, keeps it up to date and handles taking skill points back.
 * BuildContent calls the builders of the tree, the details and the skills; Refresh later calls
 * their Show methods, all working from m_ClassId. Events only mark the panel dirty, and the values
 * are read from Progression again when it is drawn. A respec runs from AskToRespec through a
 * confirmation to Respec.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>The rites of the selected hero: three branches of nodes to spend skill points on, and the skill to take along.</summary>
public sealed partial class SkillTreePanel : HubPanelBase
{
    private const float TreeShare = 0.66f;
    private const float SkillsHeight = 94f;

    private string m_ClassId = "";
    private string? m_Selected;
    private CanvasText m_ClassLine = null!;
    private CanvasText m_Points = null!;
    private Image m_PointsPill = null!;
    private HubCostButton m_Respec = null!;

    protected override string TitleKey => "ui.hub.tree.title";

    protected override HubPanel PanelId => HubPanel.SkillTree;

    protected override bool RefreshOnCurrencyChange => true;

    /// <summary>
    /// Looked up at each use and possibly null, so the helpers below fall back to rank 0, no points
    /// spent and nothing rankable.
    /// </summary>
    private static IProgressionService? Progression => CoreRefs.Progression;

    protected override void BuildContent(UIRect content)
    {
        BuildTopBar(HubUI.TopStrip(content, "TopBar", height: 18f));
        var body = UIKit.Rect(content, "Body").Stretch(new Padding(0f, 0f, Top: 22f, Bottom: 0f));
        BuildGraph(UIKit.Rect(body, "TreeArea").Stretch(Vector2.Zero, new(TreeShare, 1f), default));

        var right = UIKit.Rect(body, "Right").Stretch(new(TreeShare, 0f), Vector2.One, new Padding(4f, 0f, 0f, 0f));
        // The bottom padding of 98 is the height of the skill box, 94, and a gap of 4.
        BuildDetail(HubUI.Box(right, "Detail").Rect.Stretch(new Padding(0f, 0f, Top: 0f, Bottom: SkillsHeight + 4f)));
        BuildSkills(HubUI.Box(HubUI.BottomStrip(right, "Skills", SkillsHeight)).Rect);
    }

    protected override void Subscribe(Subscriptions heard)
    {
        heard.Listen<SkillNodeRankedEvent>(_ => MarkDirty());
        heard.Listen<LevelUpEvent>(_ => MarkDirty());
        heard.Listen<ClassUnlockedEvent>(_ => MarkDirty());
    }

    protected override void OnShow()
    {
        m_ShownSkill = null;
        // m_ClassId still holds the class of the last Refresh here. The selection survives
        // reopening for the same class; for another, PlaceNodes chooses a new one.
        if (m_ClassId != ClassId)
            m_Selected = null;
    }

    protected override void Refresh()
    {
        // Has to come first, since the lookups below use m_ClassId. ShowGraph follows because it
        // may replace m_Selected, which should be settled before the details are shown.
        m_ClassId = ClassId;
        var hero = ContentDB.Classes.Get(m_ClassId);
        ShowGraph(hero);
        ShowTopBar(hero);
        ShowDetail(hero);
        ShowSkills(hero);
    }

    /// <summary>The branch's own key; one without a name of its own goes by its number.</summary>
    private string BranchName(ClassDef? hero, int branch) =>
        Loc.T($"branch.{hero?.BranchIds.ElementAtOrDefault(branch) ?? $"{m_ClassId}_b{branch}"}.name");

    private int RankOf(string nodeId) => Progression?.NodeRank(m_ClassId, nodeId) ?? 0;

    private int SpentIn(int branch) => Progression?.PointsSpentInBranch(m_ClassId, branch) ?? 0;

    private bool CanRank(string nodeId, out string? reasonKey)
    {
        // Without a service the call is skipped and would leave the out parameter unassigned; the
        // answer is then false with no reason.
        reasonKey = null;
        return Progression?.CanRankNode(m_ClassId, nodeId, out reasonKey) ?? false;
    }

    private void BuildTopBar(UIRect bar)
    {
        m_ClassLine = UIKit.FitLine(HubUI.Line(bar, "", 10f, name: "Class"), min: 7f)!;
        m_ClassLine.Rect.Stretch(Vector2.Zero, new(0.3f, 1f), new Padding(4f, 4f, 0f, 0f));
        m_PointsPill = UIKit.Image(bar, "ui.bar_bg", UITheme.Ember, sliced: true, "PointsBg");
        m_PointsPill.Rect.Stretch(new(0.31f, 0f), new(0.47f, 1f), default);
        m_Points = UIKit.FitLine(HubUI.Line(m_PointsPill.Rect, "", 10f, align: TextAlignment.Center, name: "Points"), min: 7f)!;
        m_Points.Rect.Stretch(Padding.Symmetric(6f, 1f));
        m_Respec = HubCostButton.Create(bar, AskToRespec, ButtonStyle.Normal, height: 18f, name: "Respec");
        m_Respec.Root.Stretch(new(0.48f, 0f), new(0.8f, 1f), new Padding(0f, 4f, 0f, 0f));
    }

    private void ShowTopBar(ClassDef? hero)
    {
        int points = Progression?.SkillPoints(m_ClassId) ?? 0;
        m_ClassLine.Text = hero is null ? m_ClassId : Loc.T("ui.hub.tree.class_line", CoreText.Name(hero), Progression?.Level(m_ClassId) ?? 1);
        m_Points.Text = Loc.T("ui.hub.tree.points", points);
        // The pill pulses only while there are points to spend.
        HubPulse.On(m_PointsPill, speed: 3f, minAlpha: 0.4f).Set(points > 0, points > 0 ? UITheme.Ember : Color.White.WithAlpha(0.6f));

        int cost = Progression?.RespecCost(m_ClassId) ?? 0;
        if (cost > 0)
            m_Respec.Set(Loc.T("ui.hub.tree.respec"), CurrencyType.Gold, cost);
        else
            m_Respec.SetText(Loc.T("ui.hub.tree.respec_free"));
        // With nothing spent in the three branches there is nothing to give back, so the button is
        // off even when a respec is free.
        m_Respec.SetEnabled(Enumerable.Range(0, Branches).Any(branch => SpentIn(branch) > 0));
    }

    private void AskToRespec()
    {
        // The cost is read again at the press, and a player who cannot pay is turned away before
        // being asked to confirm.
        int cost = Progression?.RespecCost(m_ClassId) ?? 0;
        if (!Profile.CanAfford(CurrencyIds.Of(CurrencyType.Gold), cost))
        {
            Deny(m_Respec.Root, Loc.T("ui.hub.not_enough_gold"));
            return;
        }

        string body = cost > 0 ? Loc.T("ui.hub.tree.respec_body", Loc.Num(cost)) : Loc.T("ui.hub.tree.respec_body_free");
        Confirm(Loc.T("ui.hub.tree.respec_title"), body, Loc.T("ui.hub.tree.respec"), Respec, danger: true);
    }

    private void Respec()
    {
        // Comparing with true treats a missing service like a refusal: the button is denied and
        // nothing else changes.
        if (Progression?.Respec(m_ClassId) != true)
        {
            Deny(m_Respec.Root);
            return;
        }

        // The skill strip goes back to describing the equipped skill, as the one last pressed may
        // no longer fit the new ranks.
        m_ShownSkill = null;
        foreach (var node in m_Nodes.Shown)
            HubShake.On(node.Root).Shake(amplitude: 2f, duration: 0.3f);
        Burst.EmitAt(m_Graph, UITheme.Veyl, count: 40, speed: 200f, gravity: -60f);
        BeginPadAnew();
        MarkDirty();
    }
}
