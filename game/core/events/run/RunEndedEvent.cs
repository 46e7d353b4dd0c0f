namespace Veyldrift.Contracts;

/// <summary>A run is over and paid out.</summary>
/// <param name="FloorsCounted">The floors of which an online guest has told already, when it left the run and came back.</param>
public readonly record struct RunEndedEvent(RunResult Result, int FloorsCounted = 0);
