/*
 * Names found lore by its id; listeners look up the rest.
 */
namespace Veyldrift.Contracts;

public readonly record struct LoreFoundEvent(string LoreId);
