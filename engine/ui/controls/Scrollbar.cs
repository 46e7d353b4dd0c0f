namespace Veyldrift.Engine;

/// <summary>Marks a control as the bar of a list, which a gamepad's focus passes over.</summary>
public sealed class Scrollbar : Selectable;
