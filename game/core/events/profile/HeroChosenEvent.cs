namespace Veyldrift.Contracts;

/// <summary>The player has chosen another hero for the runs to come.</summary>
public readonly record struct HeroChosenEvent(string ClassId);
