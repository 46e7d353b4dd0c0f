namespace Veyldrift.Contracts;

/// <summary>The first owner took the pause, or the last one gave it back.</summary>
public readonly record struct PauseChangedEvent(bool Paused);
