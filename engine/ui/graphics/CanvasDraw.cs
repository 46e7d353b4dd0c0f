namespace Veyldrift.Engine;

/// <summary>A run of quads that the device draws in one go. No material means the canvas program, no texture the atlas.</summary>
internal readonly record struct CanvasDraw(Material? Material, Texture? Texture, CanvasPass Pass, int FirstQuad = 0, int QuadCount = 0);
