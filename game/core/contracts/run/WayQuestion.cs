namespace Veyldrift.Contracts;

/// <summary>What the host alone decides about the way on, while the run waits.</summary>
public enum WayQuestion
{
    None,
    Rift,
    Gate,

    /// <summary>The way is fixed, and the party is about to leave.</summary>
    Answered,
}
