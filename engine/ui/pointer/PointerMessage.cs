namespace Veyldrift.Engine;

/// <summary>What a pointer can tell the components of a rect.</summary>
public enum PointerMessage { Enter, Exit, Down, Up, Click, Grab, DragStart, Drag, DragEnd, Wheel }
