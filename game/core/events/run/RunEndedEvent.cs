namespace Veyldrift.Contracts;

/// <summary>A run is over and paid out.</summary>
public readonly record struct RunEndedEvent(RunResult Result);
