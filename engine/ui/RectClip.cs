namespace Veyldrift.Engine;

/// <summary>Cuts drawing and hits of everything below it to its rect, taken upright on the screen. Clips nest.</summary>
public sealed class RectClip : UIComponent;
