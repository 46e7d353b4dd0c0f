/*
 * Runs the skill trees: what a node costs, whether it may be ranked, and how all ranks are given
 * back. The ranks in the class save are the truth; points are always worked out as those earned by
 * level less those spent, and SyncSkillPoints writes the result into the save as a copy. RankNode
 * asks WhyNot first, then raises the rank, syncs and publishes. Respec pays, clears the ranks, and
 * picks a skill that is still available.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// The skill tree of each class.
public sealed partial class ProgressionService
{
    private const int RespecStep = 500;

    private static readonly List<SkillNodeDef> s_NoNodes = [];

    private Dictionary<string, List<SkillNodeDef>> m_NodesByClass = [];
    /// <summary>
    /// No count can be -1, so the first call of NodesOf builds the lookup.
    /// </summary>
    private int m_NodesSeen = -1;

    /// <summary>
    /// Held at 0, as a save may have more points spent than its level gives.
    /// </summary>
    public int SkillPoints(string? classId) =>
        Math.Max(0, MetaTuning.SkillPointsAt(Level(classId)) - (Saved(classId) is { } saved ? SpentPoints(classId!, saved) : 0));

    public int NodeRank(string? classId, string? nodeId) => nodeId is null ? 0 : Saved(classId)?.Rank(nodeId) ?? 0;

    public int PointsSpentInBranch(string? classId, int branch)
    {
        int spent = 0;
        // Counts points, not ranks: rank 2 at cost 3 and rank 1 at cost 1 make 7. Only nodes in
        // the content count here, unlike in SpentPoints.
        foreach (var node in NodesOf(classId))
            spent += node.Branch == branch ? NodeRank(classId, node.Id) * CostOf(node) : 0;
        return spent;
    }

    public bool CanRankNode(string? classId, string? nodeId, out string? reasonKey)
    {
        reasonKey = WhyNot(classId, nodeId);
        return reasonKey is null;
    }

    public bool RankNode(string? classId, string? nodeId)
    {
        if (!CanRankNode(classId, nodeId, out _))
        {
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        var saved = Profile.Data.GetClass(classId);
        // The rank is raised before the sync, which counts the points from the ranks.
        int rank = saved.NodeRanks[nodeId!] = saved.Rank(nodeId!) + 1;
        SyncSkillPoints(classId!, saved);
        Profile.MarkDirty();
        Cue.UiSound("sfx.ui_node");
        EventBus.Publish(new SkillNodeRankedEvent(classId!, nodeId!, rank));
        // Only the first rank opens the node's skill, so later ones bring no message.
        if (rank == 1 && ContentDB.Skills.TryGet(ContentDB.Nodes[nodeId!].UnlockSkillId, out var skill))
            Cue.Tell(Loc.T("msg.meta.skill_unlocked", MetaText.Name(skill)), Art.TrySprite(skill.IconKey), MetaColors.Good);
        return true;
    }

    /// <summary>The first time is free.</summary>
    public int RespecCost(string? classId)
    {
        long times = Profile.Data.Counter("respec." + classId);
        // After one respec the next costs 500, after three 1500. If the flag is set but the
        // counter is at 0, the price is that of one.
        return times > 0 || Profile.Data.HasFlag("respec.free." + classId) ? RespecStep * (int)Math.Max(1, times) : 0;
    }

    public bool Respec(string? classId)
    {
        // Checked before the price, so a tree without spent points costs nothing to refuse.
        if (Saved(classId) is not { } saved || SpentPoints(classId!, saved) == 0)
            return Refuse("msg.meta.respec_nothing");

        int cost = RespecCost(classId);
        if (cost > 0 && !Profile.TrySpend("gold", cost, "respec"))
            return Refuse("msg.meta.not_enough_gold", Art.TrySprite("icon.496.i_gold_coin"), MetaColors.Bad);

        saved.NodeRanks.Clear();
        Profile.Data.AddCounter("respec." + classId, 1);
        Profile.Data.SetFlag("respec.free." + classId);
        // Has to follow the clearing: EquippedSkill then no longer finds skills from the tree, and
        // falls back to one that is still available.
        saved.EquippedSkill = EquippedSkill(classId)?.Id;
        SyncSkillPoints(classId!, saved);
        Profile.MarkDirty();
        Cue.UiSound("sfx.ui_confirm");
        Cue.Tell(Loc.T("msg.meta.respec_done"));
        MetaRefs.Track("respec", ("class", classId), ("cost", (long)cost));
        return true;
    }

    /// <summary>The nodes of a class, in the order of the content.</summary>
    public IReadOnlyList<SkillNodeDef> NodesOf(string? classId)
    {
        // The lookup is kept until the number of nodes in the content changes, which spares the
        // grouping on each of the many calls.
        if (m_NodesSeen != ContentDB.Nodes.Count)
        {
            m_NodesSeen = ContentDB.Nodes.Count;
            m_NodesByClass = ContentDB.Nodes.All.GroupBy(static node => node.ClassId).ToDictionary(static tree => tree.Key, static tree => tree.ToList());
        }

        return classId is not null && m_NodesByClass.TryGetValue(classId, out var nodes) ? nodes : s_NoNodes;
    }

    private static int CostOf(SkillNodeDef node) => Math.Max(1, node.CostPerRank);

    /// <summary>Ranks in nodes that no longer exist keep their points until the next respec.</summary>
    private static int SpentPoints(string classId, ClassSave saved) => saved.NodeRanks.Where(static rank => rank.Value > 0).Sum(rank =>
        rank.Value * (ContentDB.Nodes.TryGet(rank.Key, out var node) && node.ClassId == classId ? CostOf(node) : 1));

    private static void SyncSkillPoints(string classId, ClassSave saved) => saved.SkillPoints =
        Math.Max(0, MetaTuning.SkillPointsAt(Maths.Clamp(saved.Level, 1, HighestLevel)) - SpentPoints(classId, saved));

    /// <summary>
    /// Returns false so that a caller can refuse and leave in one statement.
    /// </summary>
    private static bool Refuse(string messageKey, Sprite? icon = null, Color? color = null)
    {
        Cue.Tell(Loc.T(messageKey), icon, color);
        Cue.UiSound("sfx.ui_error");
        return false;
    }

    private string? WhyNot(string? classId, string? nodeId)
    {
        // Comes first because the later tests need the node. The first test that fails names the
        // reason, so the order also settles what the player is told.
        if (!ContentDB.Nodes.TryGet(nodeId, out var node) || node.ClassId != classId)
            return "msg.meta.node_unknown";
        if (!IsClassUnlocked(classId))
            return "msg.meta.class_locked";
        if (NodeRank(classId, nodeId) >= Math.Max(1, node.MaxRank))
            return "msg.meta.node_maxed";
        if (PointsSpentInBranch(classId, node.Branch) < SkillNodeDef.TierPointRequirement(node.Tier))
            return "msg.meta.node_tier_locked";
        // One rank in each required node is enough; blank entries are ignored.
        if (node.Requires.Any(needed => needed.Length > 0 && NodeRank(classId, needed) == 0))
            return "msg.meta.node_requires";
        return SkillPoints(classId) < CostOf(node) ? "msg.meta.no_skill_points" : null;
    }
}
