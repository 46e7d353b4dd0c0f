namespace Veyldrift.Engine;

/// <summary>Whether a tiled sprite's last repeat is cut off, or all repeats are stretched so that they come out whole.</summary>
public enum SpriteTileMode { Continuous, Adaptive }
