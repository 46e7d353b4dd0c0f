namespace Veyldrift.Contracts;

/// <summary>The run moves past a floor; at most once a floor.</summary>
public readonly record struct FloorClearedEvent(int GlobalFloor, string BiomeId);
