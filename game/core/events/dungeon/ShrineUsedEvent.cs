namespace Veyldrift.Contracts;

/// <summary>The kind is "flask", "blood", "boon", "sacrifice", "offering" or "saint_altar".</summary>
public readonly record struct ShrineUsedEvent(string Kind);
