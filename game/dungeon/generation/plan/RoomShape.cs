/*
 * Names the layouts of a room's floor; a new RoomPlan starts as Rect.
 */
namespace Veyldrift.Dungeon;

public enum RoomShape : byte { Rect, Chamfer, Cross, Notch, Pillars, Nave, Split, Quarters }
