namespace Veyldrift.Playtest;

/// <summary>What somebody does who comes into a room for the first time.</summary>
internal enum Manner { RunsOn, StopsInTheMiddle, HugsTheWalls, TurnsBack, UsesAtOnce, FleesIntoCorners, DashesAtAll, StandsOnIt }
