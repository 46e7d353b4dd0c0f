namespace Veyldrift.Engine;

/// <summary>A button of the mouse; a touch counts as the left one.</summary>
public enum MouseButton { Left, Right, Middle }
