/*
 * Each name prefixed with "On" is a hook's name; each value indexes Orders and s_Phases.
 */
namespace Veyldrift.Engine;

internal enum Phase { FixedTick, Tick, LateTick, DebugGui }
