namespace Veyldrift.Contracts;

/// <summary>Waves count from 1; an open-ended trial has a total of 0.</summary>
public readonly record struct WaveStartedEvent(int Wave, int TotalWaves);
