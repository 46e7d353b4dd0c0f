namespace Veyldrift.Engine;

/// <summary>How a gamepad's focus leaves a control: not at all, to whatever lies nearest, or by its links.</summary>
public enum NavigationMode { Automatic, None, Explicit }
