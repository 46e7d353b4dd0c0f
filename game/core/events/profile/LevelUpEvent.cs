namespace Veyldrift.Contracts;

/// <summary>Comes once for every level gained, in rising order, after the <see cref="XpGainedEvent"/>.</summary>
public readonly record struct LevelUpEvent(string ClassId, int NewLevel);
