/*
 * Names the unlocked class by id, leaving its details to listeners.
 */
namespace Veyldrift.Contracts;

public readonly record struct ClassUnlockedEvent(string ClassId);
