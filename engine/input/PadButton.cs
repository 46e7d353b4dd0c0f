namespace Veyldrift.Engine;

/// <summary>A button of a gamepad by its place; a trigger counts as one once it is pulled halfway.</summary>
public enum PadButton
{
    South, East, West, North,
    LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    Start, Select,
    Up, Down, Left, Right,
}
