namespace Veyldrift.Engine;

internal enum WaitKind { NextFrame, GameTime, RealTime, Condition, Inner, Other }
