namespace Veyldrift.Contracts;

/// <summary>A class gained experience, bonuses included; also at the level cap, where it is not kept.</summary>
public readonly record struct XpGainedEvent(string ClassId, long Amount);
