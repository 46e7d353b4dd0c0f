/*
 * Identifies a skill node by class and id, with its rank.
 */
namespace Veyldrift.Contracts;

public readonly record struct SkillNodeRankedEvent(string ClassId, string NodeId, int Rank);
