namespace Veyldrift.Engine;

/// <summary>Lines its children up from top to bottom.</summary>
public sealed class VerticalGroup() : LineGroup(Axis.Vertical);
