/*
 * Selects how a routine's wait ends; NextFrame stays first because default(Wait) means it.
 */
namespace Veyldrift.Engine;

internal enum WaitKind { NextFrame, GameTime, RealTime, OwnTime, Condition, Inner }
