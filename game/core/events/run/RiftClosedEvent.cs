namespace Veyldrift.Contracts;

/// <summary>A rift that nobody took has closed.</summary>
public readonly record struct RiftClosedEvent(string BiomeId);
