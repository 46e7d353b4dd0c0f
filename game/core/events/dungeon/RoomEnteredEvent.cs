namespace Veyldrift.Contracts;

/// <summary>The host's hero entered a room.</summary>
public readonly record struct RoomEnteredEvent(RoomType Type, int RoomIndex, bool FirstVisit);
