namespace Veyldrift.Run;

/// <summary>What kind of foe struck a hero last; the results turn it into advice.</summary>
internal enum LastHit { None, Enemy, Elite, Boss, Reaper, Hazard }
