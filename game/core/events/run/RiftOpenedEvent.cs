namespace Veyldrift.Contracts;

/// <summary>A rift is offered on the current floor.</summary>
public readonly record struct RiftOpenedEvent(string BiomeId, int GlobalFloor);
