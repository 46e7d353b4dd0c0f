namespace Veyldrift.Net;

/// <summary>The places of the press counters in an intent.</summary>
internal enum GuestPress { Dash, Skill, Swap, Flask, Potion, Interact, Fire }
