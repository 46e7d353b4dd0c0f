/*
 * Names the completed mission by id; it carries no reward.
 */
namespace Veyldrift.Contracts;

public readonly record struct MissionCompletedEvent(string MissionId);
