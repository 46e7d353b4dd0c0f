namespace Veyldrift.Engine;

/// <summary>A corner of a free shape: a point of the world, and a point of the picture from 0 to 1.</summary>
internal readonly record struct BrushPoint(Vector2 Position, Vector2 Uv, Color Color);
