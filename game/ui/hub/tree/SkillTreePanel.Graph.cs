/*
 * Draws the class's skill nodes in three branches with tiers running downwards, and lines from
 * required nodes to those that need them. BuildGraph makes the boxes, marks and pools; ShowGraph
 * then updates counts, states and colours, and calls PlaceNodes first if the class has changed.
 * PlaceNodes fills m_ById, which the lines, the selection and the pad links read, so nodes must be
 * placed before those. Select changes m_Selected, which PlaceNodes also keeps valid.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// The tree itself: a column for each branch, a row for each tier.
public sealed partial class SkillTreePanel
{
    private const int Branches = 3;
    private const int Tiers = 6;
    private const int Columns = 3;
    private const float BranchWidth = 128f;
    private const float BranchStep = BranchWidth + 6f;
    private const float HeaderHeight = 26f;
    private const float RowHeight = 38f;
    private const float NodeRowShare = 0.42f;
    private const float LineWidth = 2f;

    /// <summary>
    /// Three steps of 134 less the gap after the last box give 396. The header and six rows take 26
    /// + 6 * 38 = 254 of the 258.
    /// </summary>
    private static readonly Vector2 s_GraphSize = new((Branches * BranchStep) - 6f, 258f);

    private readonly CanvasText[] m_BranchNames = new CanvasText[Branches];
    /// <summary>
    /// Tier 0 gets no mark, so its entries stay null and loops over the marks start at 1.
    /// </summary>
    private readonly CanvasText[,] m_TierMarks = new CanvasText[Branches, Tiers];
    private readonly Dictionary<string, SkillTreeNode> m_ById = [];
    private UIRect m_Graph = null!;
    private HubViewPool<SkillTreeNode> m_Nodes = null!;
    private HubViewPool<Line> m_Lines = null!;
    private CanvasText m_EmptyTree = null!;
    /// <summary>
    /// The class whose nodes are placed now; null at first, so the first ShowGraph places them.
    /// </summary>
    private string? m_BuiltFor;

    /// <summary>
    /// Measured from the graph's top left corner, with y negative going down. Values out of range
    /// are clamped to the nearest branch, column or tier. Branch 1, column 1, tier 2 gives x = 134
    /// + 1.5 * 128 / 3 = 198, half of the graph's width, and y = -26 - 2.42 * 38 = -117.96.
    /// </summary>
    private static Vector2 PlaceOf(SkillNodeDef node)
    {
        float x = (Math.Clamp(node.Branch, 0, Branches - 1) * BranchStep) + ((Math.Clamp(node.Column, 0, Columns - 1) + 0.5f) * BranchWidth / Columns);
        return new Vector2(x, -HeaderHeight - ((Math.Clamp(node.Tier, 0, Tiers - 1) + NodeRowShare) * RowHeight));
    }

    private void BuildGraph(UIRect area)
    {
        m_Graph = UIKit.Rect(area, "Graph");
        HubFitScale.Attach(m_Graph, s_GraphSize, maxScale: 1.35f);
        for (int branch = 0; branch < Branches; branch++)
            BuildBranch(branch);

        var lines = UIKit.Rect(m_Graph, "Lines");
        var nodes = UIKit.Rect(m_Graph, "Nodes");
        m_Lines = new HubViewPool<Line>(() => new Line(lines), static line => line.Image.SceneObject);
        m_Nodes = new HubViewPool<SkillTreeNode>(() => new SkillTreeNode(nodes, Select), static node => node.Root.SceneObject);
        // Hangs from the area, not from m_Graph, because it has to appear when PlaceNodes has
        // switched m_Graph off.
        m_EmptyTree = UIKit.LocText(area, "ui.hub.tree.empty", 12f, UITheme.TextDim, TextAlignment.Center, "Empty");
    }

    private void BuildBranch(int branch)
    {
        float left = branch * BranchStep;
        HubUI.Box(m_Graph, $"Branch{branch}", alpha: 0.9f).Rect.Place(Vector2.Up, new(BranchWidth, s_GraphSize.Y), new(left, 0f));
        m_BranchNames[branch] = UIKit.FitLine(HubUI.Line(m_Graph, "", 10f, UITheme.Ember, TextAlignment.Center, "BranchName"), min: 7f)!;
        m_BranchNames[branch].Rect.Place(Vector2.Up, new(BranchWidth - 8f, 22f), new(left + 4f, -2f));
        for (int tier = 1; tier < Tiers; tier++)
        {
            var mark = HubUI.Number(m_Graph, "", 8f, UITheme.TextDim, name: "TierMark");
            mark.Rect.Place(Vector2.Up, new(20f, 10f), new(left + 3f, 2f - HeaderHeight - (tier * RowHeight)));
            m_TierMarks[branch, tier] = mark;
        }
    }

    private void ShowGraph(ClassDef? hero)
    {
        if (m_BuiltFor != m_ClassId)
            PlaceNodes();

        for (int branch = 0; branch < Branches; branch++)
        {
            int spent = SpentIn(branch);
            m_BranchNames[branch].Text = $"{BranchName(hero, branch)}  {UIKit.Colorize($"({spent})", UITheme.Gold)}";
            for (int tier = 1; tier < Tiers; tier++)
            {
                int needed = SkillNodeDef.TierPointRequirement(tier);
                m_TierMarks[branch, tier].Text = spent < needed ? needed.ToString(Loc.Culture) : "";
            }
        }

        foreach (var node in m_Nodes.Shown)
        {
            bool canRank = CanRank(node.Def.Id, out string? reasonKey);
            // Only these refusals, or failing IsReachable, make a node look shut. One refused for
            // another reason is shown as open but not rankable.
            bool isShut = reasonKey is "msg.meta.node_tier_locked" or "msg.meta.node_requires" or "msg.meta.class_locked";
            node.Show(RankOf(node.Def.Id), canRank, isShut || !IsReachable(node.Def), isSelected: node.Def.Id == m_Selected);
        }

        foreach (var line in m_Lines.Shown)
        {
            line.Image.Color = RankOf(line.To) > 0 ? UITheme.Gold
                : RankOf(line.From) > 0 ? UITheme.Ember.WithAlpha(0.85f)
                : Color.White.WithAlpha(0.16f);
        }
    }

    private bool IsReachable(SkillNodeDef node) =>
        SpentIn(node.Branch) >= SkillNodeDef.TierPointRequirement(node.Tier) && node.Requires.All(needed => RankOf(needed) > 0);

    private void PlaceNodes()
    {
        m_BuiltFor = m_ClassId;
        m_ById.Clear();
        m_Nodes.Begin();
        foreach (var def in ContentDB.Nodes.All.Where(node => node.ClassId == m_ClassId))
        {
            var node = m_Nodes.Next();
            node.Place(def, PlaceOf(def));
            m_ById[def.Id] = node;
        }

        m_Nodes.End();
        m_Graph.Active = m_Nodes.Count > 0;
        m_EmptyTree.Rect.Active = m_Nodes.Count == 0;

        m_Lines.Begin();
        foreach (var node in m_Nodes.Shown)
        {
            // Requirements outside this class's tree have no place here, so they get no line.
            foreach (string needed in node.Def.Requires.Where(m_ById.ContainsKey))
                m_Lines.Next().Join(m_ById[needed].Def, node.Def);
        }

        m_Lines.End();
        // After this m_Selected is either null, in an empty tree, or a key of m_ById, which
        // LinkForPads relies on when it looks the node up.
        if (m_Selected is null || !m_ById.ContainsKey(m_Selected))
            m_Selected = FirstInteresting()?.Id;
        LinkForPads();
    }

    /// <summary>What can be learned now, or else where the tree begins.</summary>
    private SkillNodeDef? FirstInteresting()
    {
        // With nothing to rank, the lowest tier wins and the lower branch breaks a tie. An empty
        // tree gives null.
        var nodes = m_Nodes.Shown.Select(static node => node.Def).ToList();
        return nodes.Find(node => CanRank(node.Id, out _)) ?? nodes.MinBy(static node => (node.Tier, node.Branch));
    }

    private void Select(SkillTreeNode node)
    {
        if (PressesAgain(node.Def.Id, m_Learn))
            return;

        m_Selected = node.Def.Id;
        CorePunch.On(node.Root).Punch(0.15f, HubUI.PunchSeconds);
        HubUI.ScrollToTop(m_DetailScroll);
        BeginPadWith(node.Button);
        MarkDirty();
    }

    /// <summary>A pad's focus stays in its branch and walks along the tiers.</summary>
    private void LinkForPads()
    {
        foreach (var node in m_Nodes.Shown)
        {
            node.Button.Navigation = new Navigation(
                NavigationMode.Explicit, Left: Beside(node.Def, -1), Right: Beside(node.Def, 1), Up: Beyond(node.Def, -1), Down: Beyond(node.Def, 1));
        }

        BeginPadWith(m_Selected is null ? null : m_ById[m_Selected].Button);
    }

    /// <summary>
    /// Multiplying by way makes distances on the wanted side positive, so MinBy picks the nearest
    /// column there; no neighbour gives null.
    /// </summary>
    private Button? Beside(SkillNodeDef from, int way) => m_Nodes.Shown
        .Where(node => node.Def.Branch == from.Branch && node.Def.Tier == from.Tier && way * (node.Def.Column - from.Column) > 0)
        .MinBy(node => way * (node.Def.Column - from.Column))?.Button;

    /// <summary>
    /// A tier counts 10 and a column 1, so among columns 0 to 2 the nearest tier wins: two columns
    /// off in the next tier scores 12, the same column two tiers on scores 20.
    /// </summary>
    private Button? Beyond(SkillNodeDef from, int way) => m_Nodes.Shown
        .Where(node => node.Def.Branch == from.Branch && way * (node.Def.Tier - from.Tier) > 0)
        .MinBy(node => Math.Abs(node.Def.Column - from.Column) + (10 * way * (node.Def.Tier - from.Tier)))?.Button;

    /// <summary>A line from a node to one that needs it.</summary>
    private sealed class Line(UIRect parent)
    {
        public Image Image { get; } = UIKit.Solid(parent, Color.White, "Line");

        public string From { get; private set; } = "";

        public string To { get; private set; } = "";

        public void Join(SkillNodeDef from, SkillNodeDef to)
        {
            From = from.Id;
            To = to.Id;
            var way = PlaceOf(to) - PlaceOf(from);
            // The line starts at the first node and turns about that end. A node straight below in
            // the next tier gives way = (0, -38): length 38, rotation -90 degrees.
            Image.Rect.Place(Vector2.Up, new(way.Length, LineWidth), PlaceOf(from), new(0f, 0.5f));
            Image.Rect.Rotation = MathF.Atan2(way.Y, way.X) * Maths.RadiansToDegrees;
        }
    }
}
