namespace Veyldrift.Playtest;

/// <summary>Whose hand does it: a player's who is alone, a friend's at the same device, or an online guest's.</summary>
internal enum Doer { Alone, Friend, Guest }
