namespace Veyldrift.Contracts;

/// <summary>Names the skin now in effect: the class's default one when the choice was cleared.</summary>
public readonly record struct SkinChangedEvent(string ClassId, string SkinId);
