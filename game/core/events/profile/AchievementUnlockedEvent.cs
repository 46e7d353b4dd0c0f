/*
 * Names the unlocked achievement by id, leaving its details to listeners.
 */
namespace Veyldrift.Contracts;

public readonly record struct AchievementUnlockedEvent(string AchievementId);
