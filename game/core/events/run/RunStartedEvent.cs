namespace Veyldrift.Contracts;

/// <summary>A new or resumed run begins; its first floor is not built yet.</summary>
public readonly record struct RunStartedEvent(RunState Run, bool IsResumed = false);
