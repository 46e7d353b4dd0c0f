namespace Veyldrift.Engine;

/// <summary>A size in pixels that a display can show, at one refresh rate in hertz.</summary>
public readonly record struct DisplayMode(Vector2Int Size, double RefreshRate);
