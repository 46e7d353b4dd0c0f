/*
 * Turns short node descriptions into rows of ContentDB.Nodes. Register runs one routine per class.
 * Branch pairs its nodes by position with s_Layout, so the order of the arguments decides tier,
 * column and id. Stat, Unlock, Upgrade and Keystone build the Node values, and the fields they
 * leave null tell Branch what to write for cost, requirement and modifiers.
 */
#nullable enable

using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>Lays out the eighteen branches, which all have the same shape.</summary>
internal static partial class SkillTreeRows
{
    private const string IconPrefix = "icon.496.s_";
    /// <summary>
    /// With a cost of 1 per rank, a full upgrade takes 3; a keystone has one rank and takes 2.
    /// </summary>
    private const int UpgradeRanks = 3;
    private const int KeystoneCost = 2;

    // Ids are part of the save. The fourth node, the branch's skill, brings its own.
    private static readonly (string? Id, int Tier, int Column)[] s_Layout =
    [
        ("a",        0, 0),
        ("b",        0, 2),
        ("c",        1, 0),
        (null,       1, 2),
        ("e",        2, 1),
        ("f",        3, 0),
        ("g",        4, 2),
        ("keystone", 5, 1),
    ];

    public static void Register()
    {
        RegisterKnight();
        RegisterRanger();
        RegisterWitch();
        RegisterStalker();
        RegisterBerserker();
        RegisterPlague();
    }

    private static void Branch(string classId, int branch, params Node[] nodes)
    {
        string idPrefix = $"{classId}_b{branch}_";
        for (int i = 0; i < s_Layout.Length; i++)
        {
            // Node 0 takes place 0, and so on up to place 7. Fewer than eight nodes throw an index
            // error here, after the earlier ones were added; nodes past the eighth are not read.
            var (place, node) = (s_Layout[i], nodes[i]);
            bool isKeystone = node.KeystoneKey is not null;
            // Branch("knight", 1, ...) gives its first node the id "knight_b1_a". The place's id
            // wins over the node's own, which counts only where the place has null. A keystone
            // requires the "g" node of its own branch, so that place must keep its id.
            var row = ContentDB.Nodes.Add(new()
            {
                Id = idPrefix + (place.Id ?? node.Id),
                ClassId = classId,
                Branch = branch,
                Tier = place.Tier,
                Column = place.Column,
                IconKey = IconPrefix + node.Icon,
                MaxRank = node.Ranks,
                CostPerRank = isKeystone ? KeystoneCost : 1,
                Requires = isKeystone ? [idPrefix + "g"] : [],
                ModsPerRank = node.Mod is { } mod ? [mod] : [],
                UnlockSkillId = node.UnlockSkillId,
                UpgradeSkillId = node.UpgradeSkillId,
                KeystoneKey = node.KeystoneKey,
            });
            ContentDB.Nodes.Text(row.Id, node.Name, node.Desc);
        }
    }

    /// <summary>It has no description: the tree shows its modifier instead.</summary>
    private static Node Stat(string name, string icon, int ranks, StatMod mod) => new(name, "", icon, ranks, Mod: mod);

    private static Node Unlock(string name, string icon, string id, string skillId) =>
        new(name, $"Unlocks the {name} skill.", icon, Ranks: 1, id, UnlockSkillId: skillId);

    private static Node Upgrade(string name, string icon, string id, string skillId, string desc) =>
        new(name, desc, icon, UpgradeRanks, id, UpgradeSkillId: skillId);

    /// <param name="desc">The player reads the text of the effect instead. This one stands in where that is missing.</param>
    private static Node Keystone(string name, string icon, string key, string desc) => new(name, desc, icon, Ranks: 1, KeystoneKey: key);

    private readonly record struct Node(
        string Name, string Desc, string Icon, int Ranks, string? Id = null, StatMod? Mod = null,
        string? UnlockSkillId = null, string? UpgradeSkillId = null, string? KeystoneKey = null);
}
