namespace Veyldrift.Engine;

/// <summary>How a control looks; a later state beats an earlier one.</summary>
public enum ControlState { Normal, Selected, Highlighted, Pressed, Disabled }
