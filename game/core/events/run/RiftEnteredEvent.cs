/*
 * Reports entry into a rift, with its biome and the act.
 */
namespace Veyldrift.Contracts;

public readonly record struct RiftEnteredEvent(string BiomeId, int Act);
