namespace Veyldrift.Contracts;

/// <summary>How the HUD draws one touch stick, in screen pixels; it is active while a finger holds it.</summary>
public readonly record struct StickVisualState(bool Active, Vector2 OriginScreen, Vector2 KnobScreen, float RadiusPx);
