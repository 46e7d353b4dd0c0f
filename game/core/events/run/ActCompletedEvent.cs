namespace Veyldrift.Contracts;

/// <summary>Follows the <see cref="FloorClearedEvent"/> of the act's last floor.</summary>
public readonly record struct ActCompletedEvent(int Act, string BiomeId);
