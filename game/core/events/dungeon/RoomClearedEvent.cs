namespace Veyldrift.Contracts;

/// <summary>A fight room was won, after so many seconds of game time.</summary>
public readonly record struct RoomClearedEvent(RoomType Type, int RoomIndex, bool NoHit, float Seconds);
