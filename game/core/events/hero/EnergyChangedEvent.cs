namespace Veyldrift.Contracts;

/// <summary>Only for the hero steered on this device; regeneration is announced at most ten times a second.</summary>
public readonly record struct EnergyChangedEvent(float Energy, float Max);
