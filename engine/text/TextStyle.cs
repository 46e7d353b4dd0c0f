namespace Veyldrift.Engine;

/// <summary>Bold and italic, alone or together.</summary>
[Flags]
public enum TextStyle { Normal = 0, Bold = 1, Italic = 2 }
