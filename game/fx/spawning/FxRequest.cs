namespace Veyldrift.FX;

/// <summary>A keyed effect that somebody wants to see, turned by degrees. One that follows a body keeps its distance from it.</summary>
internal readonly record struct FxRequest(
    string Key, Vector2 Position, float Rotation = 0f, float Scale = 1f, Color? Tint = null, Transform? Follow = null);
