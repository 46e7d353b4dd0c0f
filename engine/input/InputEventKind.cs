namespace Veyldrift.Engine;

/// <summary>What an <see cref="InputEvent"/> tells of.</summary>
public enum InputEventKind
{
    KeyDown,
    KeyUp,
    PointerDown,
    PointerMoved,
    PointerUp,

    /// <summary>A press was broken off, by the system or by a loss of focus; it must not count as a click.</summary>
    PointerCancelled,
    Wheel,

    /// <summary>Finished text for the field that is edited.</summary>
    Text,

    /// <summary>An editing key for the field that is edited; it repeats while held.</summary>
    Edit,
}
