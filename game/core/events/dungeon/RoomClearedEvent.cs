namespace Veyldrift.Contracts;

/// <summary>A fight room was won, after so many seconds of game time.</summary>
/// <param name="NoHit">This device's hero was not hurt.</param>
/// <param name="NoHitOfFriend">The friend's was not.</param>
public readonly record struct RoomClearedEvent(RoomType Type, int RoomIndex, bool NoHit, float Seconds, bool NoHitOfFriend = false);
