namespace Veyldrift.Engine;

/// <summary>What becomes of the characters that do not fit. The first line is never left out for its height.</summary>
public enum TextOverflow { Show, Cut, Ellipsis }
