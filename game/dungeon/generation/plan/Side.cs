/*
 * Names the four directions that SideUtil turns into cell steps.
 */
namespace Veyldrift.Dungeon;

public enum Side { North, East, South, West }
