/*
 * Builds and fills the detail box beside the skill tree and learns ranks for the selected node.
 * BuildDetail makes the parts once; ShowDetail looks up m_Selected in m_ById and shows either the
 * node or a hint to pick one. Describe puts together the text and WhyNot explains a shut button.
 * Learn asks CanRank and then the progression service, and calls MarkDirty so that the new rank is
 * drawn.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// What the selected node does, and the button to learn it.
public sealed partial class SkillTreePanel
{
    private UIRect m_Detail = null!;
    private Image m_DetailIcon = null!;
    private CanvasText m_DetailName = null!;
    private CanvasText m_DetailRank = null!;
    private CanvasText m_DetailText = null!;
    private CanvasText m_DetailState = null!;
    private ScrollView m_DetailScroll = null!;
    private Button m_Learn = null!;
    private CanvasText m_DetailHint = null!;

    /// <summary>
    /// An empty string comes back when the id names no known skill, so callers can add the result
    /// without testing it.
    /// </summary>
    private static string Teaches(string locKey, string? skillId) =>
        ContentDB.Skills.TryGet(skillId, out var skill) ? "\n\n" + UIKit.Colorize(Loc.T(locKey, CoreText.Name(skill)), UITheme.Gold) : "";

    private void BuildDetail(UIRect box)
    {
        m_Detail = UIKit.Rect(box, "Node");
        m_DetailIcon = HubUI.Icon(m_Detail, null, 26f);
        m_DetailIcon.Rect.Place(Vector2.Up, new(26f, 26f), new(6f, -6f));
        m_DetailName = UIKit.FitLine(HubUI.Line(m_Detail, "", 10f, UITheme.Ember, name: "Name"), min: 7f)!;
        m_DetailName.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(36f, 6f, Top: 5f, Bottom: -18f));
        m_DetailRank = UIKit.FitLine(HubUI.Line(m_Detail, "", 8f, UITheme.TextDim, name: "Rank"), min: 6f)!;
        m_DetailRank.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(36f, 6f, Top: 19f, Bottom: -30f));

        // The padding below leaves room for the state text, from 25 to 49 above the bottom edge,
        // and the button, from 4 to 24. Changing one of the three means moving the others.
        var body = UIKit.Rect(m_Detail, "Body").Stretch(new Padding(6f, 6f, Top: 36f, Bottom: 50f));
        m_DetailText = UIKit.Text(HubUI.VScroll(body, out m_DetailScroll, spacing: 0f, padding: 0f), "", 8f, align: TextAlignment.TopLeft, name: "Text");
        m_DetailState = UIKit.FitBlock(UIKit.Text(m_Detail, "", 8f, UITheme.Bad, TextAlignment.Bottom, "State"), min: 6f)!;
        m_DetailState.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(6f, 6f, Top: -49f, Bottom: 25f));
        m_Learn = UIKit.Button(m_Detail, "", Learn, ButtonStyle.Primary, 10f, "RankBtn");
        m_Learn.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(6f, 6f, Top: -24f, Bottom: 4f));
        // The hint hangs on the box and not on m_Detail, since it has to stay visible when the
        // details are hidden.
        m_DetailHint = UIKit.LocText(box, "ui.hub.tree.pick", 10f, UITheme.TextDim, TextAlignment.Center, "Hint");
        m_DetailHint.Rect.Stretch(8f);
    }

    private void ShowDetail(ClassDef? hero)
    {
        // The selected id may be missing from the nodes of this tree, and that is treated like no
        // selection.
        var node = m_Selected is not null && m_ById.TryGetValue(m_Selected, out var selected) ? selected.Def : null;
        m_Detail.Active = node is not null;
        m_DetailHint.Rect.Active = node is null;
        if (node is null)
            return;

        int rank = RankOf(node.Id);
        // At least one rank, by the same rule as in SkillTreeNode, so both show the same numbers.
        int most = Math.Max(1, node.MaxRank);
        string branch = BranchName(hero, node.Branch);
        CoreWidgets.SetIcon(m_DetailIcon, HubArt.NodeIcon(node));
        m_DetailName.Text = CoreText.Name(node);
        m_DetailName.Color = string.IsNullOrEmpty(node.KeystoneKey) ? UITheme.Ember : UITheme.Veyl;
        // Tiers count from zero in the data and from one on screen.
        m_DetailRank.Text = Loc.T("ui.hub.tree.rank_line", rank, most, branch, node.Tier + 1);
        m_DetailText.Text = Describe(node, rank);

        // CanRank also gives the key of the reason for a refusal, which WhyNot turns into text.
        // The rank is compared as well, so a full node can't be pressed.
        bool canRank = CanRank(node.Id, out string? reasonKey) && rank < most;
        // The field's own colour is the one for bad news, so the line for a full node carries its
        // own gold.
        m_DetailState.Text = rank >= most ? UIKit.Colorize(Loc.T("ui.hub.tree.maxed"), UITheme.Gold) : canRank ? "" : WhyNot(node, branch, reasonKey);
        HubUI.SetLabel(m_Learn, rank >= most ? Loc.T("ui.hub.max") : Loc.T("ui.hub.tree.rank_up_cost", Math.Max(1, node.CostPerRank)));
        HubUI.SetEnabled(m_Learn, canRank);
    }

    private static string Describe(SkillNodeDef node, int rank)
    {
        // One that teaches a skill says what the skill does.
        string text = ContentDB.Skills.TryGet(node.UnlockSkillId, out var skill) ? CoreText.Desc(skill) : CoreText.Desc(node);
        // For a keystone, the text of its effect replaces the description, which remains only if
        // the effect has none.
        if (!string.IsNullOrEmpty(node.KeystoneKey))
            text = UIKit.Colorize(Loc.T("ui.hub.tree.keystone"), UITheme.Veyl) + "\n" + Loc.TOr($"effect.{node.KeystoneKey}.desc", text);
        if (node.ModsPerRank.Count > 0)
            text += "\n\n" + Mods("ui.hub.tree.per_rank", UITheme.Gold, ranks: 1);
        // The present total appears only once something is learned; at rank 0 the line per rank
        // says enough.
        if (node.ModsPerRank.Count > 0 && rank > 0)
            text += "\n" + Mods("ui.hub.tree.current", UITheme.Good, rank);
        text += Teaches("ui.hub.tree.unlocks_skill", node.UnlockSkillId) + Teaches("ui.hub.tree.upgrades_skill", node.UpgradeSkillId);

        // A node may say it all by its numbers.
        return text.TrimStart();

        // Each bonus is scaled by the ranks given: 1 for the line per rank, the learned rank for
        // the present total.
        string Mods(string titleKey, Color color, int ranks) =>
            UIKit.Colorize(Loc.T(titleKey), color) + "\n" + HubFormat.ModList(node.ModsPerRank.Select(mod => mod.Scaled(ranks)));
    }

    /// <summary>
    /// The reason is itself a text key. Two of them are swapped for fuller texts with points or
    /// names filled in; others are translated as they are, and a missing one becomes a general
    /// "unavailable".
    /// </summary>
    private string WhyNot(SkillNodeDef node, string branch, string? reasonKey)
    {
        switch (reasonKey)
        {
            case "msg.meta.node_tier_locked":
                return Loc.T("ui.hub.tree.need_points", SkillNodeDef.TierPointRequirement(node.Tier), branch, SpentIn(node.Branch));
            case "msg.meta.node_requires":
                // Required ids that have no node in this tree are passed over, as there is no name
                // to look up through m_ById.
                var needed = node.Requires.Where(m_ById.ContainsKey).Select(id => CoreText.Name(m_ById[id].Def));
                return Loc.T("ui.hub.tree.need_nodes", string.Join(", ", needed));
            default:
                return Loc.T(reasonKey ?? "ui.hub.tree.unavailable");
        }
    }

    private void Learn()
    {
        if (m_Selected is null || !m_ById.TryGetValue(m_Selected, out var node))
            return;

        // RankNode is called only if CanRank agrees, and may still refuse. In that case there may
        // be no reason key, and Deny gets no text.
        if (!CanRank(m_Selected, out string? reasonKey) || !Progression!.RankNode(m_ClassId, m_Selected))
        {
            Deny(m_Learn.Rect, reasonKey is null ? null : Loc.T(reasonKey));
            return;
        }

        // A double click learns one rank.
        SecondClick.NoteChange();
        bool isKeystone = !string.IsNullOrEmpty(node.Def.KeystoneKey);
        Burst.EmitAt(node.Root, isKeystone ? UITheme.Veyl : UITheme.Ember, isKeystone ? 40 : 24, isKeystone ? 160f : 110f, gravity: -240f);
        Burst.EmitAt(node.Root, UITheme.Gold, count: 10, speed: 70f, gravity: -240f);
        CorePunch.On(node.Root).Punch(0.4f, HubUI.PunchSeconds);
        // RankOf is read after RankNode has succeeded, so the floating text shows the new rank,
        // such as 2/3 after learning the second of three.
        Floaters.ShowAt(node.Root, $"{RankOf(m_Selected)}/{Math.Max(1, node.Def.MaxRank)}", UITheme.Gold, size: 12f, rise: 22f);
        CorePunch.On(m_PointsPill).Punch(0.2f, HubUI.PunchSeconds);
        MarkDirty();
    }
}
