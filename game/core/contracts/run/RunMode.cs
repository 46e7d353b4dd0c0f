/*
 * Tells kinds of run apart; a new config starts as Normal.
 */
namespace Veyldrift.Contracts;

public enum RunMode { Normal, Daily, Tutorial }
