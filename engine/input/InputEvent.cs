namespace Veyldrift.Engine;

/// <summary>One thing that the keyboard, the mouse or a finger did; only the members of its kind are set.</summary>
public readonly record struct InputEvent(InputEventKind Kind)
{
    public Key Key { get; init; }

    /// <summary><see cref="Mouse.PointerId"/> or the id of a touch.</summary>
    public int PointerId { get; init; }

    public MouseButton Button { get; init; }

    /// <summary>The place in picture pixels from the lower left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Notches, up positive.</summary>
    public float Wheel { get; init; }

    public string? Text { get; init; }

    public EditCommand Command { get; init; }

    /// <summary>Shift was held with the command, so a move of the caret selects.</summary>
    public bool Selects { get; init; }

    /// <summary>The shortcut key was held with the command, so it steps or deletes a whole word.</summary>
    public bool ByWord { get; init; }
}
