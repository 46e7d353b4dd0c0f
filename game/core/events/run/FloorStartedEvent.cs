namespace Veyldrift.Contracts;

/// <summary>A floor is built and the hero stands in it. Acts and their floors count from 1, the global floor from 0.</summary>
public readonly record struct FloorStartedEvent(int Act, int FloorInAct, int GlobalFloor, string BiomeId, bool IsBossFloor, bool IsRift);
