namespace Veyldrift.Contracts;

/// <summary>A floor inside a rift was cleared.</summary>
public readonly record struct RiftClearedEvent(string BiomeId);
