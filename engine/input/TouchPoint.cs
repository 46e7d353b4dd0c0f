namespace Veyldrift.Engine;

/// <summary>A finger on the screen in this frame; it never begins and ends in the same one. Its id is never used again.</summary>
public readonly record struct TouchPoint(int Id, Vector2 Position, bool Began, bool Ended);
