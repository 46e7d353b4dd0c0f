namespace Veyldrift.Engine;

/// <summary>What a draw with the canvas program can hold: anything, or only one kind of picture, for less work on each pixel.</summary>
internal enum CanvasPass { Mixed, Sharp, Smooth }
