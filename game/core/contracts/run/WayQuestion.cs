namespace Veyldrift.Contracts;

/// <summary>What the host alone decides about the way on, while the run waits.</summary>
public enum WayQuestion { None, Rift, Gate }
